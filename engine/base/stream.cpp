/*
 * Serves bytes from memory as a stream, reads the rest of a stream in one go, and deciphers what
 * another stream delivers.
 */
#include "engine/base/stream.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

class BytesStream : public ByteStream {
public:
    explicit BytesStream(Bytes bytes) : bytes(std::move(bytes)) {}
    int64_t Size() const override { return static_cast<int64_t>(bytes.size()); }
    int64_t Position() const override { return position; }
    bool Seek(int64_t to) override {
        if (to < 0 || to > Size()) return false;
        position = to;
        return true;
    }
    size_t Read(char* into, size_t count) override {
        // Seek and Read keep the position between 0 and the size, so the difference can't be
        // negative. At 8 of 10 bytes, a request for 5 gets 2.
        count = std::min(count, static_cast<size_t>(Size() - position));
        std::memcpy(into, bytes.data() + position, count);
        position += static_cast<int64_t>(count);
        return count;
    }

private:
    Bytes bytes;
    int64_t position = 0;
};

}  // namespace

Bytes ByteStream::ReadRest() {
    Bytes rest(static_cast<size_t>(Size() - Position()), '\0');
    size_t filled = 0;
    while (filled < rest.size()) {
        size_t count = Read(rest.data() + filled, rest.size() - filled);
        // A stream may end before its stated size; the result is then cut to what came.
        if (count == 0) break;
        filled += count;
    }
    rest.resize(filled);
    return rest;
}

std::unique_ptr<ByteStream> StreamOf(Bytes bytes) { return std::make_unique<BytesStream>(std::move(bytes)); }

size_t DecipheringStream::Read(char* into, size_t count) {
    // Taken before the read, which moves it: Decipher needs the place of the first byte.
    int64_t position = source->Position();
    size_t read = source->Read(into, count);
    Decipher(into, read, position);
    return read;
}

}  // namespace engine
