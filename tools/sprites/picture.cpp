/*
 * Pixel work on pictures whose colours are already multiplied by their opacity, so that pixels can
 * be weighted, added and blended directly. Rows count downwards from the top, and bounds leave out
 * their right and bottom edges. Some functions return a new picture, others change the one they
 * are given. Resizing and sharpening work along rows and columns separately, which takes far fewer
 * steps than a square of weights for each pixel.
 */
#include "tools/sprites/picture.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

float Lanczos(float x) {
    x = std::abs(x);
    // At 0 the formula below would divide 0 by 0; its limit is 1.
    if (x < 1e-5f) return 1;
    if (x >= 3) return 0;
    float a = x * float(M_PI);
    return 3 * std::sin(a) * std::sin(a / 3) / (a * a);
}

// Which pixels of a row make one pixel of the resized row, and how much each counts.
struct Taps {
    int first = 0;
    std::vector<float> weights;
};

std::vector<Taps> TapsFor(int from, int to) {
    std::vector<Taps> all(to);
    // When shrinking, the filter widens with the step so that no pixel is passed over; when
    // enlarging, it stays 3 pixels to each side. From 100 to 50 the step is 2 and the reach 6: the
    // first new pixel has its centre at 1 and takes pixels 0 to 6.
    float step = float(from) / to, widening = std::max(step, 1.0f), reach = 3 * widening;
    for (int i = 0; i < to; ++i) {
        float centre = (i + 0.5f) * step;
        int first = std::max(0, int(centre - reach + 0.5f)), last = std::min(from, int(centre + reach + 0.5f));
        Taps& taps = all[i];
        taps.first = first;
        float sum = 0;
        for (int p = first; p < last; ++p) {
            taps.weights.push_back(Lanczos((p + 0.5f - centre) / widening));
            sum += taps.weights.back();
        }
        // Brings the sum to 1, also at the rims, where part of the filter is cut off and the
        // picture would otherwise change its brightness.
        for (float& weight : taps.weights) weight /= sum;
    }
    return all;
}

// Blur along rows and turn the picture over its diagonal: twice gives a blur in both directions.
Picture BlurredRowsTurned(const Picture& picture, const std::vector<float>& weights) {
    Picture out(picture.height, picture.width);
    // The first weight is for the pixel itself, the others for both neighbours at that distance.
    // Neighbours outside the picture add nothing, so opacity fades towards the rim.
    int reach = int(weights.size()) - 1;
    for (int y = 0; y < picture.height; ++y) {
        const Pixel* row = &picture.At(0, y);
        for (int x = 0; x < picture.width; ++x) {
            Pixel sum = row[x] * weights[0];
            for (int i = 1; i <= reach; ++i) {
                if (x >= i) sum += row[x - i] * weights[i];
                if (x + i < picture.width) sum += row[x + i] * weights[i];
            }
            out.At(y, x) = sum;
        }
    }
    return out;
}

Pixel Clamped(Pixel pixel) {
    // No colour may exceed its alpha, as it is multiplied by it. Filters with negative weights
    // overshoot in both directions.
    float a = std::clamp(pixel.a, 0.0f, 1.0f);
    return {std::clamp(pixel.r, 0.0f, a), std::clamp(pixel.g, 0.0f, a), std::clamp(pixel.b, 0.0f, a), a};
}

}  // namespace

Bounds Visible(const Picture& picture, float alpha) {
    Bounds around{picture.width, picture.height, 0, 0};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (picture.At(x, y).a < alpha) continue;
            // Rows come in rising order, so the latest hit is also the lowest. Right and bottom
            // lie one past the last pixel.
            around = {std::min(around.left, x), std::min(around.top, y), std::max(around.right, x + 1), y + 1};
        }
    // Right is still 0 only if nothing was found; a single pixel then stands in, so that the
    // bounds are never empty.
    return around.right ? around : Bounds{0, 0, 1, 1};
}

// Nothing is clipped here: the part must lie inside `from` and fit into `to` at x, y.
void Copy(const Picture& from, const Bounds& part, Picture& to, int x, int y) {
    for (int row = 0; row < part.Height(); ++row)
        std::copy_n(&from.At(part.left, part.top + row), part.Width(), &to.At(x, y + row));
}

Picture Resized(const Picture& picture, int width, int height) {
    Picture wide(width, picture.height), out(width, height);
    std::vector<Taps> columns = TapsFor(picture.width, width), rows = TapsFor(picture.height, height);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < width; ++x) {
            const Pixel* from = &picture.At(columns[x].first, y);
            Pixel sum = 0;
            for (float weight : columns[x].weights) sum += *from++ * weight;
            wide.At(x, y) = sum;
        }
    for (int y = 0; y < height; ++y) {
        Pixel* to = &out.At(0, y);
        int row = rows[y].first;
        for (float weight : rows[y].weights) {
            const Pixel* from = &wide.At(0, row++);
            for (int x = 0; x < width; ++x) to[x] += from[x] * weight;
        }
        // Clamped only after both passes; doing it between them would lose overshoot that the
        // second pass can still balance.
        for (int x = 0; x < width; ++x) to[x] = Clamped(to[x]);
    }
    return out;
}

Picture Mirrored(const Picture& picture) {
    Picture out = picture;
    for (int y = 0; y < out.height; ++y) std::reverse(&out.At(0, y), &out.At(0, y) + out.width);
    return out;
}

Picture Turned(const Picture& picture, float degrees) {
    float angle = degrees * float(M_PI) / 180, c = std::cos(angle), s = std::sin(angle);
    // The box around the turned picture, and 2 pixels more for its blended rim: at 0 degrees, 100
    // x 50 becomes 102 x 52.
    int width = int(std::ceil(std::abs(picture.width * c) + std::abs(picture.height * s))) + 2;
    int height = int(std::ceil(std::abs(picture.width * s) + std::abs(picture.height * c))) + 2;
    Picture out(width, height);
    auto pixel = [&](int x, int y) {
        bool inside = x >= 0 && y >= 0 && x < picture.width && y < picture.height;
        return inside ? picture.At(x, y) : Pixel(0);
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            float dx = x + 0.5f - width / 2.0f, dy = y + 0.5f - height / 2.0f;
            // Turns the centre of the new pixel back into the old picture. As y points down,
            // positive degrees turn clockwise.
            float fromX = dx * c + dy * s + picture.width / 2.0f - 0.5f;
            float fromY = dy * c - dx * s + picture.height / 2.0f - 0.5f;
            int left = int(std::floor(fromX)), top = int(std::floor(fromY));
            float u = fromX - left, v = fromY - top;
            out.At(x, y) = (pixel(left, top) * (1 - u) + pixel(left + 1, top) * u) * (1 - v) +
                           (pixel(left, top + 1) * (1 - u) + pixel(left + 1, top + 1) * u) * v;
        }
    return out;
}

void TightenEdges(Picture& picture, float slope) {
    for (Pixel& pixel : picture.pixels) {
        // Half opacity stays where it is and the rest moves away from it: with slope 2, 0.6
        // becomes 0.7 and 0.75 becomes 1. The slope must be at least 1, or a clear pixel would get
        // some alpha and be divided by its own 0.
        float alpha = std::clamp((pixel.a - 0.5f) * slope + 0.5f, 0.0f, 1.0f);
        pixel = alpha > 0 ? pixel * (alpha / pixel.a) : Pixel(0);
    }
}

void Sharpen(Picture& picture, float radius, float amount) {
    std::vector<float> weights;
    float sum = 0;
    for (int i = 0; i <= int(radius * 2.5f); ++i) {
        weights.push_back(std::exp(-i * i / (2 * radius * radius)));
        // The weights are one half of a bell curve, so all but the middle one count twice. Radius
        // 2 gives distances 0 to 5.
        sum += i ? 2 * weights.back() : weights.back();
    }
    for (float& weight : weights) weight /= sum;
    // The second pass blurs the other direction and also turns the picture upright again.
    Picture blurred = BlurredRowsTurned(BlurredRowsTurned(picture, weights), weights);
    for (size_t i = 0; i < picture.pixels.size(); ++i) {
        Pixel& pixel = picture.pixels[i];
        const Pixel& around = blurred.pixels[i];
        if (pixel.a <= 0) continue;
        // Compared as colours without opacity, so that edges get no dark or light seam.
        Pixel sharp = pixel + (pixel - around * (pixel.a / around.a)) * amount;
        sharp.a = pixel.a;
        pixel = Clamped(sharp);
    }
}

void Tint(Picture& picture, Pixel colour) {
    // The colour must be multiplied by its own alpha too: half-clear red is 0.5, 0, 0, 0.5.
    for (Pixel& pixel : picture.pixels) pixel *= colour;
}

void Lay(Picture& under, const Picture& over, float x, float y) {
    int left = int(std::lround(x - over.width / 2.0f)), top = int(std::lround(y - over.height / 2.0f));
    // x and y are where the centre of `over` goes, and what sticks out is skipped: 10 wide at x =
    // 3, left is -2 and the columns start at 2.
    for (int row = std::max(0, -top); row < std::min(over.height, under.height - top); ++row)
        for (int column = std::max(0, -left); column < std::min(over.width, under.width - left); ++column) {
            Pixel& pixel = under.At(left + column, top + row);
            const Pixel& above = over.At(column, row);
            pixel = above + pixel * (1 - above.a);
        }
}

void FillEllipse(Picture& picture, float x, float y, float radiusX, float radiusY, Pixel top, Pixel bottom,
                 float softness) {
    for (int row = 0; row < picture.height; ++row)
        for (int column = 0; column < picture.width; ++column) {
            float dx = (column + 0.5f - x) / radiusX, dy = (row + 0.5f - y) / radiusY;
            float distance = std::sqrt(dx * dx + dy * dy);
            // Distance to the edge in pixels: the value of the ellipse's equation divided by its steepness here.
            float steepness = distance > 0 ? std::hypot(dx / radiusX, dy / radiusY) / distance : 1;
            // Cover is one half on the edge and rises across `softness` pixels: for a circle of
            // radius 10 and softness 2, it is full 1 pixel inside.
            float cover = std::clamp((1 - distance) / steepness / softness + 0.5f, 0.0f, 1.0f);
            if (cover <= 0) continue;
            Pixel colour = top + (bottom - top) * std::clamp((dy + 1) / 2, 0.0f, 1.0f);
            // The two colours come without their opacity multiplied in, unlike the pixels they are
            // laid on.
            colour.rgb *= colour.a;
            colour *= cover;
            Pixel& pixel = picture.At(column, row);
            pixel = colour + pixel * (1 - colour.a);
        }
}

Pixel ParseColour(const char* text) {
    // Six digits, with or without #: "#ff8000" gives 1, 0.502, 0. Two more digits would push red
    // out of its place, so callers cut off an opacity first.
    unsigned value = unsigned(std::strtoul(text + (*text == '#'), nullptr, 16));
    return {float(value >> 16 & 255) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255, 1};
}
