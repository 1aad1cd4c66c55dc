// Decodes an OGG file in memory, sample by sample.
#pragma once

#include <memory>

#include "engine/base/bytes.h"

struct OggVorbis_File;

namespace engine {

struct StereoSample {
    float left = 0, right = 0;
};

class OggReader {
public:
    // Reads the headers only. A damaged file has no samples.
    explicit OggReader(std::shared_ptr<const Bytes> ogg);
    ~OggReader();
    OggReader(const OggReader&) = delete;

    float Seconds() const;
    int SamplesPerSecond() const;

    // False at the end.
    bool Next(StereoSample& sample);
    void Rewind();

private:
    bool DecodeBlock();

    std::shared_ptr<const Bytes> ogg;
    size_t position = 0;
    std::unique_ptr<OggVorbis_File> file;  // null when it is damaged
    const float *left = nullptr, *right = nullptr;
    long samplesLeft = 0;  // of the block that was decoded last
};

}  // namespace engine
