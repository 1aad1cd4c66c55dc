/*
 * Moves pictures between files and memory. On the way in, bytes become floats whose colours are
 * multiplied by opacity; on the way out, BytesOf undoes that for the PNG and WebP writers alike,
 * since both formats keep plain colours.
 */
#include "tools/sprites/picture_file.h"

#include <webp/encode.h>
#include <zlib.h>

#include <algorithm>
#include <cstdlib>

// The picture library's own packing is slow and loose.
static unsigned char* PackPng(unsigned char* data, int size, int* packedSize, int) {
    // The worst case for this size, so compress2 can't run out of room. It then lowers `room` to
    // the bytes used.
    uLongf room = compressBound(uLong(size));
    // From malloc, because the picture library releases the result with free.
    unsigned char* packed = static_cast<unsigned char*>(std::malloc(room));
    compress2(packed, &room, data, uLong(size), 5);
    *packedSize = int(room);
    return packed;
}

// Has to stand before the include below, which compiles the library with it.
#define STBIW_ZLIB_COMPRESS PackPng
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

Picture ReadPicture(const std::string& file) {
    int width = 0, height = 0, parts = 0;
    stbi_uc* bytes = stbi_load(file.c_str(), &width, &height, &parts, 4);
    if (!bytes) return {};
    Picture picture(width, height);
    for (size_t i = 0; i < picture.pixels.size(); ++i) {
        const stbi_uc* rgba = bytes + i * 4;
        Pixel pixel = Pixel{float(rgba[0]), float(rgba[1]), float(rgba[2]), float(rgba[3])} / 255;
        pixel.rgb *= pixel.a;
        picture.pixels[i] = pixel;
    }
    stbi_image_free(bytes);
    return picture;
}

namespace {

std::vector<uint8_t> BytesOf(const Picture& picture) {
    std::vector<uint8_t> bytes(picture.pixels.size() * 4);
    for (size_t i = 0; i < picture.pixels.size(); ++i) {
        Pixel pixel = picture.pixels[i];
        // Stays four zero bytes; there is no colour to recover by dividing by zero.
        if (pixel.a <= 0) continue;
        pixel.rgb /= pixel.a;
        // Rounds to the nearest step: 0.5 gives 128. Values above 1 are held at 255 instead of
        // wrapping round.
        for (int part = 0; part < 4; ++part) bytes[i * 4 + part] = uint8_t(std::min(pixel[part], 1.0f) * 255 + 0.5f);
    }
    return bytes;
}

}  // namespace

bool WritePicture(const std::string& file, const Picture& picture) {
    return stbi_write_png(file.c_str(), picture.width, picture.height, 4, BytesOf(picture).data(), picture.width * 4);
}

std::string PackPicture(const Picture& picture) {
    uint8_t* packed = nullptr;
    size_t size =
        WebPEncodeLosslessRGBA(BytesOf(picture).data(), picture.width, picture.height, picture.width * 4, &packed);
    std::string content(reinterpret_cast<const char*>(packed), size);
    WebPFree(packed);
    return content;
}
