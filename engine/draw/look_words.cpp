/*
 * Reads the parts of a look from a template's text. Each function takes its words in order and
 * gives none if one that it needs is missing or some are left over. Names of tones are tried
 * before single colours, so "leaf" gives a whole tone or gradient rather than one colour.
 */
#include "engine/draw/look_words.h"

#include "engine/assets/words.h"
#include "engine/base/strings.h"

namespace engine {

std::optional<Tone> ReadTone(TextView text) {
    if (const Tone* tone = FindTone(text)) return *tone;
    Words words(text);
    std::optional<Colour> top = words.NextColour(), bottom = words.NextColour(), lip = words.NextColour();
    if (!lip || !words.AreOver()) return {};
    return Tone{*top, *bottom, *lip};
}

std::optional<Gradient> ReadGradient(TextView text) {
    if (const Tone* tone = FindTone(text)) return Gradient(tone->top, tone->bottom);
    Words words(text);
    std::optional<Colour> top = words.NextColour(), bottom = words.NextColour();
    if (!top || !words.AreOver()) return {};
    // A single colour fills both ends, which makes an even surface.
    return Gradient(*top, bottom.value_or(*top));
}

std::optional<Line> ReadLine(TextView text) {
    if (text == "0") return Line();
    Words words(text);
    std::optional<float> width = words.NextNumber();
    std::optional<Colour> colour = words.NextColour();
    if (!width || !colour || !words.AreOver()) return {};
    return Line{*width, *colour};
}

std::optional<SoftShadow> ReadShadow(TextView text) {
    // Not the same as none: this is a shadow that can't be seen, whereas none says that the text
    // didn't fit.
    if (text == "0") return SoftShadow{0, 0, Rgb(0, 0)};
    Words words(text);
    std::optional<float> down = words.NextNumber(), blur = words.NextNumber();
    std::optional<Colour> colour = words.NextColour();
    if (!blur || !colour || !words.AreOver()) return {};
    return SoftShadow{*down, *blur, *colour};
}

std::optional<Corners> ReadCorners(TextView text) {
    std::vector<float> n = ReadNumbers(text);
    if (n.size() == 4) return Corners(n[0], n[1], n[2], n[3]);
    // With one number, the last is the first as well. "12 0" rounds the upper corners by 12 and
    // leaves the lower ones square.
    if (n.size() == 1 || n.size() == 2) return Corners(n[0], n[0], n.back(), n.back());
    return {};
}

std::optional<Border> ReadBorder(TextView text) {
    std::vector<float> n = ReadNumbers(text);
    // The text goes left, top, right, bottom, but Border's fields go left, bottom, right, top, so
    // the second and fourth change places. Below, "10 4" gives 10 at the sides, 4 at top and
    // bottom.
    if (n.size() == 4) return Border{.left = n[0], .bottom = n[3], .right = n[2], .top = n[1]};
    if (n.size() == 1 || n.size() == 2) return Border{n[0], n.back(), n[0], n.back()};
    return {};
}

std::optional<std::vector<Vec2>> ReadPoints(TextView text) {
    std::vector<Vec2> points;
    for (const Text& pair : Split(text, ",")) {
        std::vector<float> n = ReadNumbers(pair);
        // One pair that doesn't fit voids the whole list.
        if (n.size() != 2) return {};
        points.push_back({n[0], n[1]});
    }
    return points;
}

}  // namespace engine
