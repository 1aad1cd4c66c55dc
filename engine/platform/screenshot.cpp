/*
 * Draws the present state into a picture of the display's size, writes it to a file and tells
 * whether it has more than one colour.
 */
#include "engine/platform/screenshot.h"

#include <filesystem>

#include "engine/base/error.h"
#include "engine/draw/display.h"
#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"

namespace engine {

// Compares each byte with the one a pixel earlier. If none differs, each pixel equals its
// neighbour, and so all are alike.
static bool ShowsAnything(const Screen& picture) {
    constexpr size_t BytesOfPixel = 4;
    std::vector<uint8_t> bytes = picture.Pixels();
    return !std::equal(bytes.begin() + BytesOfPixel, bytes.end(), bytes.begin());
}

// Drawn anew: what a window has shown can't be read back.
bool SaveScreenshot(const Text& path) {
    Vec2 size = Display::Current().Size();
    Screen picture = Screen::Picture(static_cast<int>(size.x), static_cast<int>(size.y));
    Drawing& drawing = Drawing::Current();
    Screen* usual = drawing.ShownOn();
    drawing.ShowOn(&picture);
    drawing.Step();
    // Put back before the saving, which may throw.
    drawing.ShowOn(usual);

    std::error_code toldBySave;
    std::filesystem::create_directories(std::filesystem::path(path.View()).parent_path(), toldBySave);
    if (!picture.Save(path)) throw Error("The picture " + path + " can't be written");
    return ShowsAnything(picture);
}

}  // namespace engine
