// For tests that look at pixels: a game on a screen of 60 x 40. They are skipped on a machine that can't draw.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"
#include "tests/support/test_game.h"

namespace engine {

// Something to draw on. On a machine that can't draw there is none, and the test counts as skipped: return then.
inline std::unique_ptr<Screen> ScreenOrSkip(int width = 60, int height = 40) {
    try {
        return std::make_unique<Screen>(Screen::Picture(width, height));
    } catch (const Error& error) {
        [&] { GTEST_SKIP() << error.Message().Chars(); }();
        return nullptr;
    }
}

class SmallScreenTest : public testing::Test {
protected:
    static constexpr Colour Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

    void SetUp() override {
        screen = ScreenOrSkip();
        if (screen) Drawing::Current().ShowOn(screen.get());
    }

    // The colour at a pixel as "RGB", a digit for each from 0 to 9.
    std::string At(int x, int y) { return Digits(screen->Pixels(), y * 60 + x); }
    static std::string At(const Texture& picture, int x, int y) {
        return Digits(picture.Pixels(), y * picture.Width() + x);
    }

    TestGame game{{60, 40}};
    std::unique_ptr<Screen> screen;

private:
    static std::string Digits(const std::vector<uint8_t>& pixels, int index) {
        std::string text;
        for (int i = 0; i < 3; ++i) text += std::to_string((pixels.at(static_cast<size_t>(index * 4 + i)) + 14) / 28);
        return text;
    }
};

}  // namespace engine
