/*
 * Lets vorbisfile read from memory through callbacks, with `position` as the place in the file.
 * Next hands out single samples of the last block and calls DecodeBlock when they are used up.
 * `left` and `right` point into the library's own buffers, which hold only until the next decode
 * or seek.
 */
#include "engine/audio/ogg_reader.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace engine {

constexpr int OggBlockSamples = 1024;

OggReader::OggReader(std::shared_ptr<const Bytes> bytes)
    : ogg(std::move(bytes)), file(std::make_unique<OggVorbis_File>()) {
    ov_callbacks memory{};
    memory.read_func = [](void* into, size_t size, size_t count, void* source) {
        auto& self = *static_cast<OggReader*>(source);
        // At the end of the file nothing is copied, and the 0 tells the library so. The copy would
        // throw beyond the end, which the seek below rules out.
        size_t copied = self.ogg->copy(static_cast<char*>(into), size * count, self.position);
        self.position += copied;
        return copied / size;
    };
    memory.seek_func = [](void* source, ogg_int64_t offset, int from) {
        auto& self = *static_cast<OggReader*>(source);
        // The sum is unsigned, so a place before the beginning wraps to a huge number and the one
        // comparison refuses both sides.
        size_t place = (from == SEEK_SET ? 0 : from == SEEK_CUR ? self.position : self.ogg->size()) + offset;
        if (place > self.ogg->size()) return -1;
        self.position = place;
        return 0;
    };
    memory.tell_func = [](void* source) { return static_cast<long>(static_cast<OggReader*>(source)->position); };
    // The library keeps `this` for its callbacks, so a reader must stay where it was made. After a
    // failed open there is nothing for ov_clear to do.
    if (ov_open_callbacks(this, file.get(), nullptr, 0, memory) != 0) file.reset();
}

OggReader::~OggReader() {
    if (file) ov_clear(file.get());
}

float OggReader::Seconds() const { return file ? static_cast<float>(ov_time_total(file.get(), -1)) : 0; }

int OggReader::SamplesPerSecond() const { return file ? static_cast<int>(ov_info(file.get(), 0)->rate) : 0; }

bool OggReader::Next(StereoSample& sample) {
    if (samplesLeft <= 0 && !DecodeBlock()) return false;
    --samplesLeft;
    sample = {*left++, *right++};
    return true;
}

void OggReader::Rewind() {
    samplesLeft = 0;
    if (file) ov_pcm_seek(file.get(), 0);
}

bool OggReader::DecodeBlock() {
    if (!file) return false;
    float** channels = nullptr;
    samplesLeft = ov_read_float(file.get(), &channels, OggBlockSamples, nullptr);
    if (samplesLeft <= 0) return false;
    left = channels[0];
    // A mono file plays its one channel on both sides; channels after the second aren't heard.
    right = channels[ov_info(file.get(), -1)->channels > 1 ? 1 : 0];
    return true;
}

}  // namespace engine
