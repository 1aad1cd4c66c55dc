// The values of templates, as words with blanks between them. Whatever doesn't fit is none.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/text.h"

namespace engine {

// Reads a value from left to right. A word that isn't what is asked for stays for the next question.
class Words {
public:
    explicit Words(TextView text) : rest(text) {}
    std::optional<float> NextNumber();
    // "#43B02E" or a name, and perhaps how opaque: "shade 40%".
    std::optional<Colour> NextColour();
    bool AreOver() const { return Peek().empty(); }

private:
    TextView Peek() const;
    void Skip();
    TextView rest;
};

// "12 0.5 -3"; empty unless all are numbers.
std::vector<float> ReadNumbers(TextView text);
std::optional<Colour> ReadColour(TextView text);
// A place in a rectangle: "top left", "centre", "0.5 1".
std::optional<Vec2> ReadAnchor(TextView text);

// Colours that templates call by name: "leaf", "cocoa".
void NameColour(TextView name, Colour colour);

}  // namespace engine
