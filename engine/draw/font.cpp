/*
 * Turns spans of text into placed glyphs, and glyph numbers into outlines. LayOutInto decodes the
 * UTF-8, splits spans into runs by the font file that has the characters, and lets HarfBuzz shape
 * them into one row of letters. MarkLineEnds then notes where a line may end, and SetLines picks a
 * width and a rule for breaking and writes the lines into the block. Outline later hands the same
 * glyph numbers to FreeType. Fonts live by name in a registry that is never freed, so pointers to
 * them stay good.
 */
#include "engine/draw/font.h"

#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/scratch.h"
#include "engine/base/strings.h"
#include "engine/draw/line_ends.h"

namespace engine {

// One font file, opened twice: HarfBuzz shapes with it and FreeType gives the outlines. Both open
// the same face of the same file, so a glyph number from the one is good for the other. Lengths in
// font units are divided by em.
struct Font::Face {
    hb_font_t* shaping = nullptr;
    FT_Face drawing = nullptr;
    float em = 1000;
    float bold = 0;
};

namespace {

constexpr float Capitals = 0.74f;  // height of a capital, times the size
// Glyph 5 of the second file is 1 << 24 | 5. That leaves 24 bits for the glyph and 8 for the file.
constexpr int FaceShift = 24;      // a glyph's number carries its file above its number within that file

constexpr char32_t SomeSign = 0x3012;  // a line may end on either side of an inline picture, as of this

constexpr int MostEvenLines = 6;  // of text with a straight edge; a longer one fills its lines as a book does

struct ShapedLetter {
    PlacedGlyph glyph;
    char32_t character = 0;
    LineEnd lineEnd = LineEnd::Never;  // whether a line may end before it
};

// Decodes one UTF-8 character and moves `at` behind it; `at` must lie within the text. The bytes
// E4 B8 AD give 4, then 0x138, then 0x4E2D. A sequence that breaks off ends early, but at least
// one byte is always taken, so loops over a text come to an end.
char32_t NextCharacter(TextView text, size_t& at) {
    uint8_t lead = text[at++];
    int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
    char32_t character = more ? lead & (0x3F >> more) : lead;
    for (; more > 0 && at < text.size() && (text[at] & 0xC0) == 0x80; --more)
        character = character << 6 | (text[at++] & 0x3F);
    return character;
}

// Works on the whole row of letters at once, across spans, so that a word in two sizes is still
// seen as one. Entry i of `ends` belongs to letter i.
void MarkLineEnds(Scratch<ShapedLetter>& letters, const WordList* words) {
    Scratch<char32_t> text;
    Scratch<LineEnd> ends;
    for (const ShapedLetter& letter : letters) text.push_back(letter.character);
    FindLineEnds({text.data(), text.size()}, words, ends);
    for (size_t i = 0; i < letters.size(); ++i) letters[i].lineEnd = ends[i];
}

// Two results are equal only if their worst line end is the same too, so WidthOfEvenLines can't
// trade a good break for a bad one. The comparisons need LineEnd to rise from Never through
// WithinWord to BetweenWords.
struct Lines {
    int count = 0;
    LineEnd worst = LineEnd::BetweenWords;
    bool operator==(const Lines&) const = default;
};

// A line ends where it is wished, or else where it may. Calls `endLine` with its first letter and the one behind its
// last.
Lines BreakLines(const Scratch<ShapedLetter>& letters, float width, LineEnd wished, const auto& endLine) {
    Lines lines{1};
    size_t first = 0, good = 0, fit = 0;  // where the line begins, and where it was last allowed to end
    float x = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        char32_t character = letters[i].character;
        if (character == '\n') {
            endLine(first, i);
            ++lines.count;
            first = good = fit = i + 1;
            x = 0;
            continue;
        }
        // A line end before the line's own first letter is ignored, since it would make an empty
        // line.
        if (i > first && letters[i].lineEnd != LineEnd::Never) fit = i;
        if (i > first && letters[i].lineEnd >= wished) good = i;
        x += letters[i].glyph.advance;
        // Blanks may hang over the edge, and a line's first letter stays even if it is too wide,
        // so each line takes at least one letter and the loop gets on.
        if (width <= 0 || x <= width || IsBlank(character) || i == first) continue;
        size_t end = good > first  ? good
                     : fit > first ? fit
                                   : i;  // a word longer than the line is cut where it must be
        lines.worst = std::min(lines.worst, letters[end].lineEnd);
        endLine(first, end);
        ++lines.count;
        first = good = fit = end;
        // Letters behind the break are measured again for the next line. With a width of 4 and "ab
        // cd" at 1 a character, the d reaches 5, the line ends before the c at index 3, and i goes
        // back to 2 for the loop to raise.
        i = end - 1;
        x = 0;
    }
    endLine(first, letters.size());
    return lines;
}

Lines CountLines(const Scratch<ShapedLetter>& letters, float width, LineEnd wished) {
    return BreakLines(letters, width, wished, [](size_t, size_t) {});
}

// The narrowest that needs no more lines, so that none of them holds only the last word.
float WidthOfEvenLines(const Scratch<ShapedLetter>& letters, float width, LineEnd wished, const Lines& lines) {
    // Halves the range between a width that is known to do and one taken as too narrow, until they
    // are within a 32nd. From 320 the first try is 240; if that gives the same lines the next is
    // 200, else 280. `lines` must have been counted with the width and `wished` given here.
    for (float tooNarrow = width / 2; width - tooNarrow > width / 32;) {
        float middle = (width + tooNarrow) / 2;
        (CountLines(letters, middle, wished) == lines ? width : tooNarrow) = middle;
    }
    return width;
}

// Measures the widest stretch between places where a line may end at least as well as wished.
// Blanks at its end don't count.
float WidestWord(const Scratch<ShapedLetter>& letters, LineEnd wished) {
    float widest = 0, x = 0;
    for (const ShapedLetter& letter : letters) {
        if (letter.character == '\n' || letter.lineEnd >= wished) x = 0;
        x += letter.glyph.advance;
        if (!IsBlank(letter.character)) widest = std::max(widest, x);
    }
    return widest;
}

// A part of a span that one file has the letters of.
struct TextRun {
    const TextSpan& span;
    int index;
    size_t begin, end;
    int face;
};

void ShapeRun(const TextRun& run, hb_font_t* font, float em, float spacing, Scratch<ShapedLetter>& letters) {
    // One buffer serves every call and is emptied first, so two threads must not lay out text at
    // the same time.
    static hb_buffer_t* buffer = hb_buffer_create();
    const TextSpan& span = run.span;
    hb_buffer_reset(buffer);
    // HarfBuzz gets the whole span and the run's place in it, so clusters count from the start of
    // the span's text, as PlacedGlyph::source needs.
    hb_buffer_add_utf8(buffer, span.text.data(), int(span.text.size()), unsigned(run.begin), int(run.end - run.begin));
    hb_buffer_guess_segment_properties(buffer);
    // Overrides the guessed direction, because SetLines adds up the advances from left to right.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    // Letters stand apart, so that none may melt into one.
    const hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)},
                                     {HB_TAG('c', 'l', 'i', 'g'), 0, 0, unsigned(-1)}};
    hb_shape(font, buffer, features, 2);
    unsigned count = 0;
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* place = hb_buffer_get_glyph_positions(buffer, &count);
    // An advance of 500 in an em of 1000 becomes 10 at size 20, and 10.3 with a spacing of 0.015.
    float scale = span.size / em;
    for (unsigned i = 0; i < count; ++i) {
        size_t at = info[i].cluster;
        PlacedGlyph glyph{uint32_t(run.face) << FaceShift | info[i].codepoint, run.index, int(at), span.size};
        glyph.at = Vec2{float(place[i].x_offset), float(place[i].y_offset)} * scale;
        glyph.advance = place[i].x_advance * scale;
        if (span.step > 0) {
            // Centres the glyph in its step and needs the old advance for it, so this comes before
            // the advance is replaced: 10 wide in a step of 16 moves it by 3.
            glyph.at.x += (span.step - glyph.advance) / 2;
            glyph.advance = span.step;
        } else if (glyph.advance > 0) {
            // A glyph without an advance, such as a combining accent, gets no spacing and so stays
            // on its letter.
            glyph.advance += spacing * span.size;
        }
        letters.push_back({glyph, NextCharacter(span.text, at)});
    }
}

void SetLines(const Scratch<ShapedLetter>& letters, const std::vector<TextSpan>& spans, const TextLimits& limits,
              TextBlock& block) {
    block.glyphs.clear();
    block.lines.clear();
    block.width = block.height = 0;
    float baseline = 0;
    auto endLine = [&](size_t first, size_t end) {
        TextLine line{int(block.glyphs.size())};
        float size = 0, x = 0;
        for (size_t i = first; i < end; ++i) {
            x += letters[i].glyph.advance;
            size = std::max(size, letters[i].glyph.size);
            // The width stops at the last letter that isn't blank, so blanks at the end don't
            // shift a centred or right-aligned line.
            if (!IsBlank(letters[i].character)) line.width = x;
        }
        // An empty line takes the size of the line break at its place, or of the last letter if
        // the text ends with a break. Without letters the first span decides.
        if (size == 0)
            size = !letters.empty() ? letters[std::min(first, letters.size() - 1)].glyph.size
                   : spans.empty()  ? 0
                                    : spans[0].size;
        // The first baseline stays at 0; a later one goes down by the step of its own line, not of
        // the line above.
        if (block.lines.empty())
            block.capitals = size * Capitals;
        else
            baseline -= size * limits.lineStep;
        block.height += size * limits.lineStep;
        line.baseline = baseline;
        line.left = limits.align == TextAlign::Left    ? 0
                    : limits.align == TextAlign::Right ? -line.width
                                                       : -line.width / 2;
        x = line.left;
        for (size_t i = first; i < end; ++i) {
            PlacedGlyph glyph = letters[i].glyph;
            glyph.at += Vec2{x, baseline};
            x += glyph.advance;
            block.glyphs.push_back(glyph);
        }
        line.count = int(block.glyphs.size()) - line.first;
        block.width = std::max(block.width, line.width);
        block.lines.push_back(line);
    };

    float width = limits.width;
    LineEnd wished = LineEnd::BetweenWords;
    // Counts the lines with breaks allowed within words, the fewest to expect, to compare with
    // breaks between words only. If the latter takes 3 lines and this 2, words are broken, unless
    // the limits keep them whole.
    if (Lines fullest = width > 0 ? CountLines(letters, width, LineEnd::WithinWord) : Lines(); fullest.count > 1) {
        Lines expected = CountLines(letters, width, wished);
        if (!limits.keepsWords && expected.count > fullest.count) {
            wished = LineEnd::WithinWord;
            expected = fullest;
        }
        // Lines aren't evened out when a word had to be cut where no line may end, as narrowing
        // would only cut more.
        if (fullest.worst != LineEnd::Never && (limits.align == TextAlign::Centre || fullest.count <= MostEvenLines))
            width = WidthOfEvenLines(letters, width, wished, expected);
    }
    Lines lines = BreakLines(letters, width, wished, endLine);
    // Who has asked for too narrow lines sees that in the width.
    LineEnd least = limits.keepsWords ? LineEnd::BetweenWords : LineEnd::WithinWord;
    // A word 70 wide that was cut to fit 50 makes the block 70 wide, though its lines keep their
    // own widths.
    if (lines.worst < least) block.width = std::max(block.width, WidestWord(letters, least));
}

// Holds pointers, so a font stays where it is while the map grows.
struct FontRegistry {
    std::unordered_map<Text, std::unique_ptr<Font>> fonts;
};
FontRegistry& Fonts() {
    static auto* registry = new FontRegistry;  // outlives whoever still draws at the end
    return *registry;
}

// What FreeType's steps build up as they walk a glyph: the last point of the last contour is the
// pen, from which the next line or curve starts.
struct OutlineWalk {
    std::vector<std::vector<Vec2>> contours;
    float scale;
    Vec2 Point(const FT_Vector* v) const { return Vec2{float(v->x), float(v->y)} * scale; }
    Vec2& Last() { return contours.back().back(); }
    // A curve by its control points, in pieces short enough not to show.
    void Curve(Vec2 a, Vec2 b, Vec2 c) {
        Vec2 start = Last();
        float length = (a - start).Length() + (b - a).Length() + (c - b).Length();
        // The path over the control points is at least as long as the curve. At half an em it
        // gives 20 pieces.
        int pieces = std::clamp(int(length * 40), 4, 24);
        // Begins at 1 because the start is already in the contour; the last piece ends exactly on
        // c.
        for (int i = 1; i <= pieces; ++i) {
            float t = float(i) / pieces, s = 1 - t;
            contours.back().push_back(start * (s * s * s) + a * (3 * s * s * t) + b * (3 * s * t * t) +
                                      c * (t * t * t));
        }
    }
};

}  // namespace

bool HoldsFullWidth(TextView text) {
    for (size_t at = 0; at < text.size();)
        if (IsFullWidth(NextCharacter(text, at))) return true;
    return false;
}

float TextBlock::BaselineFromCentre() const { return (lines.empty() ? 0 : -lines.back().baseline / 2) - capitals / 2; }

Font::Font(const std::vector<FontFile>& files, TextView chinese) {
    if (!chinese.empty()) words = std::make_unique<WordList>(ToLetters(chinese));
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    // A file that can't be read is logged and skipped, so an index into `faces` counts only the
    // files that were opened.
    for (const FontFile& file : files) {
        FT_Face drawing = nullptr;
        hb_blob_t* bytes = hb_blob_create_from_file_or_fail(file.path.Chars());
        if (!bytes || FT_New_Face(library, file.path.Chars(), file.face, &drawing)) {
            hb_blob_destroy(bytes);
            LogWarning("No font in " + file.path);
            continue;
        }
        hb_face_t* face = hb_face_create(bytes, file.face);
        faces.push_back(new Face{hb_font_create(face), drawing, float(hb_face_get_upem(face)), file.bold});
        // The HarfBuzz font holds its own reference to the face, and the face to the bytes, so
        // both can be let go here.
        hb_face_destroy(face);
        hb_blob_destroy(bytes);
    }
    if (faces.empty()) throw Error("None of a font's files can be read");
}

Font::~Font() {
    for (Face* face : faces) {
        hb_font_destroy(face->shaping);
        FT_Done_Face(face->drawing);
        delete face;
    }
}

TextBlock Font::LayOut(TextView text, float size, const TextLimits& limits) const {
    return LayOut({{.text = text, .size = size}}, limits);
}

float Font::Width(TextView text, float size) const { return LayOut(text, size).width; }

TextBlock Font::LayOut(const std::vector<TextSpan>& spans, const TextLimits& limits) const {
    TextBlock block;
    LayOutInto(block, spans, limits);
    return block;
}

void Font::LayOutInto(TextBlock& block, const std::vector<TextSpan>& spans, const TextLimits& limits) const {
    Scratch<ShapedLetter> letters;
    // Turns one run into letters. An empty run, as between two line breaks, is skipped.
    auto shape = [&](int index, size_t begin, size_t end, int face) {
        TextRun run{spans[index], index, begin, end, face};
        if (begin < end) ShapeRun(run, faces[face]->shaping, faces[face]->em, limits.spacing, letters);
    };
    // Asked of all spans together, so that shared signs look alike throughout the block.
    const bool isFullWidth = std::ranges::any_of(spans, [](const TextSpan& span) { return HoldsFullWidth(span.text); });
    // The first that has the character. Blanks stay with the letters before them.
    auto faceFor = [&](char32_t character, int current) {
        if (IsBlank(character) && !IsFullWidth(character)) return current;
        hb_codepoint_t glyph = 0;
        // Begins at file 1 for a shared sign in Chinese or Japanese text, else at 0. If no file
        // searched has the character, file 0 is used.
        for (int face = isFullWidth && IsSharedSign(character); face < int(faces.size()); ++face)
            if (hb_font_get_nominal_glyph(faces[face]->shaping, character, &glyph)) return face;
        return 0;
    };

    for (int index = 0; index < int(spans.size()); ++index) {
        const TextSpan& span = spans[index];
        if (span.gap > 0) {
            letters.push_back({{0, index, 0, span.size, span.gap, {}, true}, SomeSign});
            continue;
        }
        size_t begin = 0;
        int current = 0;
        for (size_t at = 0; at < span.text.size();) {
            size_t start = at;
            char32_t character = NextCharacter(span.text, at);
            if (character == '\n') {
                // What came before the break is shaped first, to keep the letters in reading
                // order. The break becomes a letter without a width, which BreakLines looks for
                // and leaves out of the lines.
                shape(index, begin, start, current);
                letters.push_back({{0, index, int(start), span.size}, '\n'});
                begin = at;
            } else if (int face = faceFor(character, current); face != current) {
                shape(index, begin, start, current);
                // The character that needed another file opens the new run.
                begin = start;
                current = face;
            }
        }
        shape(index, begin, span.text.size(), current);
    }
    // Without a width the line ends stay Never, and only line breaks in the text begin a new line.
    if (limits.width > 0) MarkLineEnds(letters, words.get());
    SetLines(letters, spans, limits, block);
}

float Font::Bold(uint32_t glyph) const { return faces[glyph >> FaceShift]->bold; }

std::vector<std::vector<Vec2>> Font::Outline(uint32_t glyph) const {
    const Face& face = *faces[glyph >> FaceShift];
    // The mask takes the file's number off. Unscaled points come in font units, which 1 / em turns
    // into parts of the size.
    if (FT_Load_Glyph(face.drawing, glyph & ((1u << FaceShift) - 1), FT_LOAD_NO_SCALE | FT_LOAD_NO_HINTING)) return {};
    OutlineWalk walk{{}, 1 / face.em};
    FT_Outline_Funcs steps{};
    steps.move_to = [](const FT_Vector* to, void* user) {
        auto& walk = *static_cast<OutlineWalk*>(user);
        walk.contours.push_back({walk.Point(to)});
        return 0;
    };
    steps.line_to = [](const FT_Vector* to, void* user) {
        auto& walk = *static_cast<OutlineWalk*>(user);
        walk.contours.back().push_back(walk.Point(to));
        return 0;
    };
    steps.conic_to = [](const FT_Vector* by, const FT_Vector* to, void* user) {
        auto& walk = *static_cast<OutlineWalk*>(user);
        Vec2 start = walk.Last(), middle = walk.Point(by), end = walk.Point(to);
        // A curve with one control point as one with two, each two thirds of the way towards it:
        // from 0 by 3 to 6 becomes 0, 2, 4, 6.
        walk.Curve(start + (middle - start) * (2 / 3.0f), end + (middle - end) * (2 / 3.0f), end);
        return 0;
    };
    steps.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* user) {
        auto& walk = *static_cast<OutlineWalk*>(user);
        walk.Curve(walk.Point(a), walk.Point(b), walk.Point(to));
        return 0;
    };
    FT_Outline_Decompose(&face.drawing->glyph->outline, &steps, &walk);
    return std::move(walk.contours);
}

const Font* AddFont(const Text& name, const std::vector<FontFile>& files, TextView chinese) {
    // The entry is made before the font. If the constructor throws, it stays empty; FindFont then
    // treats the name as missing, and the next AddFont tries again.
    std::unique_ptr<Font>& font = Fonts().fonts[name];
    if (!font) font = std::make_unique<Font>(files, chinese);
    return font.get();
}

const Font* FindFont(TextView name) {
    auto found = Fonts().fonts.find(Text(name));
    if (found != Fonts().fonts.end() && found->second) return found->second.get();
    LogOnce(LogLevel::Warning, ("No font is called " + Text(name)).View());
    return nullptr;
}

}  // namespace engine
