/*
 * Runs RE2 expressions over texts of limited size. A Pattern compiles its expression once, in the
 * constructor; FindAll and Replace share one loop, ForEach, which hands over each match as views
 * into the text. The functions at the end each keep a static Pattern, compiled at the first call.
 */
#include "engine/base/pattern.h"

#include <re2/re2.h>

#include "engine/base/error.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

constexpr size_t LongestSearchedText = 64 * 1024;
constexpr int LongestEmail = 320;

RE2::Options PatternOptions(LetterCase letterCase) {
    RE2::Options options;
    options.set_log_errors(false);
    options.set_case_sensitive(letterCase == LetterCase::Exact);
    return options;
}

}  // namespace

struct Pattern::Body {
    Body(TextView expression, LetterCase letterCase) : expression(expression, PatternOptions(letterCase)) {}
    RE2 expression;

    // Calls back for each match with its place in the text: the whole of it, and its first group.
    template <class Code>
    void ForEach(TextView text, Code code) const {
        if (text.size() > LongestSearchedText) return;
        re2::StringPiece parts[2];
        // Without groups only the whole match is asked for, and parts[count - 1] is that one; with
        // three groups count is 2 and parts[1] is the first group.
        int count = std::min(expression.NumberOfCapturingGroups(), 1) + 1;
        for (size_t at = 0; at <= text.size();) {
            if (!expression.Match(text, at, text.size(), RE2::UNANCHORED, parts, count)) return;
            TextView whole(parts[0].data(), parts[0].size());
            code(whole, TextView(parts[count - 1].data(), parts[count - 1].size()));
            // An empty match moves on by one byte, or the loop would find it again forever.
            at = whole.data() + whole.size() - text.data() + whole.empty();
        }
    }
};

Pattern::Pattern(TextView expression, LetterCase letterCase) : body(new Body(expression, letterCase)) {
    if (!body->expression.ok())
        throw Error(Text("The pattern \"") + expression + "\" is malformed: " + body->expression.error());
}

// Stands here because the unique_ptr can delete a Body only where the struct is complete.
Pattern::~Pattern() = default;

bool Pattern::MatchesAll(TextView text) const {
    return text.size() <= LongestSearchedText && RE2::FullMatch(text, body->expression);
}

bool Pattern::IsIn(TextView text) const {
    return text.size() <= LongestSearchedText && RE2::PartialMatch(text, body->expression);
}

List<Text> Pattern::FindAll(TextView text) const {
    List<Text> found;
    body->ForEach(text, [&found](TextView, TextView group) { found.push_back(group); });
    return found;
}

Text Pattern::Replace(TextView text, const Function<Text(TextView)>& by) const {
    std::string out;
    size_t copied = 0;
    body->ForEach(text, [&](TextView match, TextView) {
        // Matches are views into the text, so the pointers give the offset: with "1" matched in
        // "ab1cd", at is 2 and copied becomes 3; "cd" follows after the loop.
        size_t at = match.data() - text.data();
        out.append(text, copied, at - copied).append(by(match).View());
        copied = at + match.size();
    });
    return out.append(text.substr(copied));
}

bool IsEmail(TextView text) {
    static const Pattern email(R"([0-9a-zA-Z]([-.\pL\p{Mn}\p{Nd}\p{Pc}]*[0-9a-zA-Z])?@)"
                               R"(([0-9a-zA-Z][-\pL\p{Mn}\p{Nd}\p{Pc}]*[0-9a-zA-Z]\.)+[a-zA-Z]{2,9})");
    Text address = Trim(text);
    return address.Length() <= LongestEmail && email.MatchesAll(address);
}

Text ReplaceWebLinks(TextView text, const Function<Text(TextView)>& by) {
    static const Pattern link(
        R"(https?://([-\pL\p{Mn}\p{Nd}\p{Pc}]+\.)+[-\pL\p{Mn}\p{Nd}\p{Pc}]+(/[-\pL\p{Mn}\p{Nd}\p{Pc}./?%&=]*)?)");
    return link.Replace(text, by);
}

List<Text> FindReferences(TextView text) {
    // The lazy +? ends at the first closing brace: "%{a} %{b}" gives "a" and "b", not "a} %{b".
    static const Pattern reference(R"(%\{(.+?)\})");
    return reference.FindAll(text);
}

}  // namespace engine
