/*
 * Renders SVG text into a Picture: librsvg parses it, cairo paints it on a surface of the scaled
 * size, and PictureOf copies the pixels out. The first error stops the drawing and ends up in the
 * complaint.
 */
#include "tools/sprites/svg.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <memory>
#include <sstream>

namespace {

// Its words, once.
std::string TakeMessage(GError*& error) {
    // Copied first, because clearing frees the message; it also resets the pointer to null.
    std::string message = error->message;
    g_clear_error(&error);
    return message;
}

// Cairo's colours are already multiplied by opacity, as Picture wants them, so they are only
// divided by 255. Each pixel is one 32-bit number with alpha on top, then red, green and blue.
Picture PictureOf(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    for (int y = 0; y < picture.height; ++y) {
        auto row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) +
                                                     y * cairo_image_surface_get_stride(surface));
        for (int x = 0; x < picture.width; ++x) {
            auto channel = [&](int shift) { return float(row[x] >> shift & 255) / 255; };
            picture.At(x, y) = Pixel{channel(16), channel(8), channel(0), channel(24)};
        }
    }
    return picture;
}

}  // namespace

Picture DrawSvg(const std::string& svg, const std::string& layers, float scale, std::string& complaint) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, void (*)(void*)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    RsvgRectangle area{};
    // A missing size sets no error, hence the fixed complaint.
    if (!drawing || !rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &area.width, &area.height)) {
        complaint = error ? TakeMessage(error) : "its drawing needs a width and a height";
        return {};
    }

    std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::lround(area.width * scale),
                                   std::lround(area.height * scale)),
        cairo_surface_destroy);
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(surface.get()), cairo_destroy);
    // The area stays in the drawing's units; this makes 50 units cover 100 pixels at scale 2.
    cairo_scale(pen.get(), scale, scale);
    if (layers.empty()) rsvg_handle_render_document(drawing.get(), pen.get(), &area, &error);
    std::istringstream ids(layers);
    // "Lid Clasp" draws #Lid, then #Clasp over it. Given the whole area, each element keeps its
    // place in the drawing.
    for (std::string id; !error && ids >> id;)
        rsvg_handle_render_layer(drawing.get(), pen.get(), ("#" + id).c_str(), &area, &error);
    if (!error) return PictureOf(surface.get());
    complaint = TakeMessage(error);
    return {};
}
