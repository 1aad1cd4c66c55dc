/*
 * Cuts a tagged text into runs in one pass. Letters gather until a tag changes the look, and are
 * then closed off as a run with the values open at that moment. Each kind of look has its own
 * stack of open values, so tags of different kinds may overlap without being properly nested.
 */
#include "engine/ui/rich_text.h"

#include "engine/assets/words.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

struct RichTag {
    // In lower case, with the slash of a closing tag still in front.
    Text name;
    Text value;
};

Text Unquoted(TextView value) { return TrimEnd(TrimStart(value, "\"' "), "\"' "); }

// From what stands between < and >.
RichTag SplitRichTag(TextView inside) {
    // The first equals sign divides: "a href=page?id=5" gives the name "a" and the value
    // "page?id=5".
    size_t equals = inside.find('=');
    return {ToLower(inside.substr(0, inside.find_first_of("= "))),
            equals == TextView::npos ? Text() : Unquoted(inside.substr(equals + 1))};
}

// Without an equals sign rfind gives npos, and npos + 1 is 0, so the whole value counts.
Text EndOfValue(TextView value) { return Unquoted(value.substr(value.rfind('=') + 1)); }

std::optional<float> ReadRichLength(TextView value, float size) {
    std::optional<float> number = ParseFloat(TrimEnd(value, "%empx"));
    if (!number) return {};
    // The unit goes before the sign. At a size of 20, "150%" and "1.5em" give 30, "+4" gives 24,
    // and "+50%" gives 10, not 30.
    if (value.ends_with('%')) return size * *number / 100;
    if (value.ends_with("em")) return size * *number;
    return value.starts_with('+') || value.starts_with('-') ? size + *number : *number;
}

class RichTextReader {
public:
    explicit RichTextReader(float size) : size(size) {}

    std::vector<TextRun> Read(TextView text) {
        while (!text.empty()) {
            // The search skips the first character, so each turn takes at least one. It also stops
            // at a "<", so a stray one is plain text and the tag after it is still found.
            size_t end = std::min(text.find_first_of("<>", 1), text.size());
            bool mayBeTag = text[0] == '<' && end < text.size() && text[end] == '>';
            if (mayBeTag) ++end;
            if (!mayBeTag || !Follow(SplitRichTag(text.substr(1, end - 2)))) letters += text.substr(0, end);
            text.remove_prefix(end);
        }
        EndRun();
        // An empty text, or one of tags alone, still gives one run, with the look that is open at
        // the end.
        if (runs.empty()) runs.push_back(Present());
        return std::move(runs);
    }

private:
    // False when it is no tag that is known.
    bool Follow(const RichTag& tag) {
        if (tag.name == "br") {
            letters += '\n';
            return true;
        }
        if (tag.name == "sprite") {
            // The picture gets a run of its own, which inherits the open size and link.
            EndRun();
            runs.push_back(Present());
            runs.back().sprite = tag.value;
            return true;
        }
        TextView name = tag.name;
        bool closes = name.starts_with('/');
        std::vector<Text>* values = OpenValuesOf(name.substr(closes));
        if (!values) return false;
        // Before the stacks change, since the letters so far belong to the old look.
        EndRun();
        if (!closes) values->push_back(tag.value);
        // A closing tag with nothing to close is dropped from the text all the same.
        if (closes && !values->empty()) values->pop_back();
        return true;
    }

    std::vector<Text>* OpenValuesOf(TextView name) {
        if (name == "color") return &inks;
        if (name == "b") return &bolds;
        if (name == "size") return &sizes;
        if (name == "mspace") return &steps;
        return name == "a" || name == "link" ? &links : nullptr;
    }

    TextRun Present() const {
        TextRun run{.size = size, .bold = !bolds.empty()};
        if (!inks.empty()) run.colour = ReadColour(EndOfValue(inks.back()));
        // Reckoned from the base size, not from an enclosing tag: at a base of 20, 150% inside
        // <size=40> is 30.
        if (!sizes.empty()) run.size = std::max(1.0f, ReadRichLength(EndOfValue(sizes.back()), size).value_or(size));
        // Here em means the run's own size, which must be settled first: 0.6em at size 40 is 24.
        if (!steps.empty()) run.step = ReadRichLength(EndOfValue(steps.back()), run.size).value_or(0);
        if (!links.empty()) run.link = links.back();
        return run;
    }

    void EndRun() {
        if (letters.empty()) return;
        runs.push_back(Present());
        runs.back().text = std::exchange(letters, {});
    }

    float size;
    std::vector<Text> inks, bolds, sizes, steps, links;  // the values of the tags that are open, the innermost last
    std::string letters;
    std::vector<TextRun> runs;
};

}  // namespace

std::vector<TextRun> ReadRichText(TextView text, float size) { return RichTextReader(size).Read(text); }

}  // namespace engine
