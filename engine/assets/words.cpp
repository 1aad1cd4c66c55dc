/*
 * Turns the text of a template value into numbers, colours and anchors. Words keeps the unread
 * part in `rest`: Peek looks at the next word, Skip drops it, and the Next functions skip only
 * what they could read. The Read functions want the whole text used up, so one word that doesn't
 * fit makes the answer none or empty.
 */
#include "engine/assets/words.h"

#include "engine/base/colour.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace engine {

static std::unordered_map<Text, Colour>& TemplateColours() {
    // Made on first use and never freed, so it is there for callers that run before main or during
    // exit.
    static auto* named = new std::unordered_map<Text, Colour>;
    return *named;
}

void NameColour(TextView name, Colour colour) { TemplateColours()[name] = colour; }

TextView Words::Peek() const {
    // In a text of blanks only, the search finds nothing and substr would throw; the minimum gives
    // an empty word at the end of `rest` instead.
    TextView word = rest.substr(std::min(rest.find_first_not_of(' '), rest.size()));
    return word.substr(0, word.find(' '));
}

void Words::Skip() {
    // The word is a view into `rest`, so the distance between the two counts the blanks before it:
    // of "  12 x", 2 + 2 characters go.
    TextView word = Peek();
    rest.remove_prefix(static_cast<size_t>(word.data() - rest.data()) + word.size());
}

std::optional<float> Words::NextNumber() {
    std::optional<float> number = ParseFloat(Peek());
    if (number) Skip();
    return number;
}

std::optional<Colour> Words::NextColour() {
    auto named = TemplateColours().find(Peek());
    std::optional<Colour> colour = named != TemplateColours().end() ? named->second : ParseColour(Peek());
    if (!colour) return {};
    Skip();
    TextView opacity = Peek();
    std::optional<float> percent = opacity.ends_with('%') ? ParseFloat(TrimEnd(opacity, "%")) : std::nullopt;
    // "shade 40%" gives an alpha of 0.4. In "shade 40" the second word stays unread, and
    // ReadColour then answers none.
    if (!percent) return colour;
    Skip();
    return colour->WithAlpha(*percent / 100);
}

std::vector<float> ReadNumbers(TextView text) {
    Words words(text);
    std::vector<float> numbers;
    while (std::optional<float> number = words.NextNumber()) numbers.push_back(*number);
    return words.AreOver() ? numbers : std::vector<float>();
}

std::optional<Colour> ReadColour(TextView text) {
    Words words(text);
    std::optional<Colour> colour = words.NextColour();
    return words.AreOver() ? colour : std::nullopt;
}

std::optional<Vec2> ReadAnchor(TextView text) {
    if (std::vector<float> numbers = ReadNumbers(text); numbers.size() == 2) return Vec2{numbers[0], numbers[1]};
    // An axis that no word names stays in the middle: "top" gives 0.5, 1.
    Vec2 anchor{0.5f, 0.5f};
    for (const Text& word : Split(text, " ", EmptyPieces::Drop)) {
        if (word == "left" || word == "right") {
            anchor.x = word == "right";
        } else if (word == "top" || word == "bottom") {
            anchor.y = word == "top";
        } else if (word != "centre") {
            return std::nullopt;
        }
    }
    return anchor;
}

}  // namespace engine
