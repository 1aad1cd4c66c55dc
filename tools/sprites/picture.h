// Pictures while they are being worked on: four floats a pixel, colours multiplied by opacity, rows from the top.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

using Pixel = float __attribute__((ext_vector_type(4)));  // r, g, b, a

struct Picture {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}
    Pixel& At(int x, int y) { return pixels[size_t(y) * width + x]; }
    const Pixel& At(int x, int y) const { return pixels[size_t(y) * width + x]; }
};

struct Bounds {
    int left = 0, top = 0, right = 0, bottom = 0;
    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
};
Bounds Visible(const Picture& picture, float alpha);  // around all pixels at least as opaque
void Copy(const Picture& from, const Bounds& part, Picture& to, int x, int y);

Picture Resized(const Picture& picture, int width, int height);  // Lanczos
Picture Mirrored(const Picture& picture);
Picture Turned(const Picture& picture, float degrees);  // clockwise about the centre; grows so that nothing is cut

// Bitmaps enlarged by a filter have soft edges and soft insides: tighten the first, sharpen the second.
void TightenEdges(Picture& picture, float slope);
void Sharpen(Picture& picture, float radius, float amount);

void Tint(Picture& picture, Pixel colour);
// Lay one picture over another, its centre at x and y; what sticks out is cut.
void Lay(Picture& under, const Picture& over, float x, float y);

// An ellipse with a vertical gradient; softness is the width of its edge.
void FillEllipse(Picture& picture, float x, float y, float radiusX, float radiusY, Pixel top, Pixel bottom,
                 float softness = 1);

Pixel ParseColour(const char* text);  // "#RRGGBB"
