// The font that all drawings come from.
#pragma once

#include <memory>
#include <string>

#include "tools/sprites/picture.h"

// One for each thread.
class EmojiFont {
public:
    explicit EmojiFont(const char* file);
    ~EmojiFont();
    // The drawing of one emoji, which may be a sequence (skin tones, joined people, flags). Empty when the font has no
    // single drawing for it.
    Picture Draw(const std::string& emoji) const;

private:
    struct Handles;
    std::unique_ptr<Handles> handles;
};
