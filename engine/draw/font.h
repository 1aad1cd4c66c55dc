// Fonts, and the lines that text forms. Nothing here needs a screen: widths and line breaks are the same without one.
// Lengths are canvas units; y points up, and a text stands on its baseline.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/text.h"

namespace engine {

class WordList;

enum class TextAlign { Left, Centre, Right };

// A piece of text in one size. One that is set apart by `gap` holds no text: an inline picture of that width stands
// there.
struct TextSpan {
    TextView text;
    float size = 0;
    float step = 0;  // each character takes this width, if above 0
    float gap = 0;
};

struct TextLimits {
    float width = 0;  // lines are broken to fit; 0 is no limit
    TextAlign align = TextAlign::Left;
    float lineStep = 1.28f;   // from baseline to baseline, times the largest size
    float spacing = 0.015f;   // between letters, times the size
    bool keepsWords = false;  // a line that ends within a Chinese or Japanese word counts as too narrow
};

// A letter in its place. Its number is good for the font that gave it.
struct PlacedGlyph {
    uint32_t glyph = 0;
    int span = 0;    // which of the spans it belongs to
    int source = 0;  // where its character begins in that span's text
    float size = 0;
    float advance = 0;
    Vec2 at;             // left end on the baseline
    bool isGap = false;  // no letter, but the place of an inline picture
};

struct TextLine {
    int first = 0, count = 0;  // its glyphs
    float left = 0, width = 0, baseline = 0;
};

// Text set in lines. The first baseline lies at y 0; x 0 is the left edge, the middle or the right edge, as aligned.
struct TextBlock {
    std::vector<PlacedGlyph> glyphs;
    std::vector<TextLine> lines;
    float width = 0;     // of the longest line
    float height = 0;    // lines times their step
    float capitals = 0;  // height of the first line's capitals
    // How high the first baseline lies above the block's middle (or below, as with a single line), so that capitals
    // look centred.
    float BaselineFromCentre() const;
};

struct FontFile {
    Text path;
    int face = 0;    // of the several that a collection holds
    float bold = 0;  // added all around its letters, times their size
};

class Font {
public:
    // Signs that the first file doesn't have come from the next ones, and in Chinese and Japanese those that they share
    // with Latin. `chinese` lists words that no line should end within. Throws an Error when no file can be read.
    explicit Font(const std::vector<FontFile>& files, TextView chinese = {});
    ~Font();
    Font(const Font&) = delete;

    TextBlock LayOut(const std::vector<TextSpan>& spans, const TextLimits& limits = {}) const;
    TextBlock LayOut(TextView text, float size, const TextLimits& limits = {}) const;
    // In the memory of a block that was set before.
    void LayOutInto(TextBlock& block, const std::vector<TextSpan>& spans, const TextLimits& limits) const;
    float Width(TextView text, float size) const;

    // A letter's shape in parts of its size, as closed lines of many short pieces.
    std::vector<std::vector<Vec2>> Outline(uint32_t glyph) const;

    // What is added around this letter, times its size.
    float Bold(uint32_t glyph) const;

private:
    struct Face;
    std::vector<Face*> faces;
    std::unique_ptr<WordList> words;
};

// Whether there is Chinese or Japanese in it, signs included.
bool HoldsFullWidth(TextView text);

// Fonts are known by name and stay until the program ends. Adding one again gives the first; a missing one is none and
// leaves one line in the log.
const Font* AddFont(const Text& name, const std::vector<FontFile>& files, TextView chinese = {});
const Font* FindFont(TextView name);

}  // namespace engine
