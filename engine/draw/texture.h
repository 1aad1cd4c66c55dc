// Pictures that can be drawn. Pixels are four bytes (red, green, blue, opacity), rows run from the bottom.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/function.h"
#include "engine/base/maths.h"
#include "engine/base/text.h"

namespace engine {

// Four bytes a pixel, or two: half the memory on the graphics card, and 16 steps from dark to light instead of 256. The
// pixels that go in and out have four bytes either way.
enum class TextureFormat { Full, Half };

// How a texture looks between its pixels and beyond its edges.
struct TextureSampling {
    bool smooth = true;    // else enlarged pixels stay sharp squares
    bool repeats = false;  // else the edge goes on
    friend bool operator==(const TextureSampling&, const TextureSampling&) = default;
};

// The widest and highest picture that can be drawn on this device.
int LargestTexture();

// Copies share one picture, which ends with its last owner. A texture that was never made, or was released, is none:
// drawing it draws nothing. Without a screen it keeps its size and pixels all the same.
class Texture {
public:
    Texture() = default;
    Texture(int width, int height, TextureFormat format = TextureFormat::Full);  // clear
    Texture(int width, int height, const uint8_t* pixels);
    Texture(const Texture& other);
    Texture(Texture&& other) noexcept : body(other.body) { other.body = nullptr; }
    Texture& operator=(Texture other) noexcept;
    ~Texture();

    // From the bytes of a PNG, JPEG or WebP; none when they are damaged or the picture is wider or higher than the
    // limit.
    static Texture Decode(TextView bytes, int limit = 4096);

    // A picture of a known size whose pixels are fetched once they are needed: when it is first drawn, read or written.
    static Texture Later(int width, int height, Function<Texture()> fetch);

    // One whose pixels can be fetched again and again: they stay only as long as it is drawn.
    static Texture Stored(int width, int height, Function<Texture()> read);

    bool IsNone() const;
    int Width() const;
    int Height() const;
    Vec2 Size() const { return {float(Width()), float(Height())}; }
    TextureFormat Format() const;
    TextureSampling Sampling() const;
    void SetSampling(TextureSampling sampling);
    size_t Bytes() const;  // memory that the pixels take

    // A block of pixels in or out. False, and nothing happens, when it doesn't lie within the picture.
    bool Write(int x, int y, int width, int height, const uint8_t* pixels);
    bool Read(int x, int y, int width, int height, uint8_t* pixels) const;
    std::vector<uint8_t> Pixels() const;
    // A block of another texture, to x and y of this one. False, and nothing happens, unless both hold all of it and
    // have one format.
    bool Copy(const Texture& from, int fromX, int fromY, int width, int height, int x, int y);
    // The bytes of a file that holds the picture. Quality is 1 to 100.
    std::string Png() const;
    std::string Jpeg(int quality = 90) const;

    // Give the memory back now, whoever still holds the texture.
    void Release();

    friend bool operator==(const Texture& a, const Texture& b) { return a.body == b.body; }

    struct Body;  // known to the drawing room only
    Body* Inside() const { return body; }

private:
    Body* body = nullptr;
};

// One picture within a texture. Clear margins may have been cut off when it was packed; they count in its size, so that
// nobody else has to know.
struct TextureRegion {
    Texture texture;
    Rect pixels;  // the part that is stored, from the lower left corner of the texture
    Vec2 size;    // of the whole picture, in the same pixels
    Vec2 margin;  // cut off at the left and at the bottom

    TextureRegion() = default;
    TextureRegion(Texture whole) : TextureRegion(whole, {0, 0, whole.Size().x, whole.Size().y}) {}
    TextureRegion(Texture texture, Rect pixels) : texture(std::move(texture)), pixels(pixels), size(pixels.Size()) {}
    bool IsNone() const { return texture.IsNone(); }
};

// Widths of the parts at a sprite's edges that keep their shape when it is stretched, in the picture's pixels.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool IsNone() const { return left <= 0 && bottom <= 0 && right <= 0 && top <= 0; }
    bool operator==(const Border&) const = default;
};

}  // namespace engine
