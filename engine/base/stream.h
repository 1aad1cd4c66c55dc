// Bytes read piece by piece, from any place.
#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/bytes.h"

namespace engine {

class ByteStream {
public:
    virtual ~ByteStream() = default;
    virtual int64_t Size() const = 0;
    virtual int64_t Position() const = 0;
    // False, and nothing moves, for a place before the start or behind the end.
    virtual bool Seek(int64_t position) = 0;
    // Read up to count bytes and say how many came; 0 at the end.
    virtual size_t Read(char* into, size_t count) = 0;

    // All that is left.
    Bytes ReadRest();
};

std::unique_ptr<ByteStream> StreamOf(Bytes bytes);

// A stream whose bytes are deciphered as they are read. The cipher must be able to start anywhere.
class DecipheringStream : public ByteStream {
public:
    explicit DecipheringStream(std::unique_ptr<ByteStream> source) : source(std::move(source)) {}
    int64_t Size() const override { return source->Size(); }
    int64_t Position() const override { return source->Position(); }
    bool Seek(int64_t position) override { return source->Seek(position); }
    size_t Read(char* into, size_t count) override;

protected:
    // Turn enciphered bytes into plain ones, in place; the first one stands at this position of the stream.
    virtual void Decipher(char* bytes, size_t count, int64_t position) = 0;

private:
    std::unique_ptr<ByteStream> source;
};

}  // namespace engine
