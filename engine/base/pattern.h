// Patterns found in text (regular expressions). The time they take grows with the text and never explodes, so that they
// may meet whatever a player types or a server sends.
#pragma once

#include <memory>

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/base/text.h"

namespace engine {

enum class LetterCase { Exact, Any };

// \w and \d mean ASCII letters and digits; \pL is a letter and \p{Nd} a digit of any script, \x{4E00} a letter by
// number. Nothing is found in texts of more than 64 KiB.
class Pattern {
public:
    // An expression that is malformed raises an Error.
    explicit Pattern(TextView expression, LetterCase letterCase = LetterCase::Exact);
    ~Pattern();

    bool MatchesAll(TextView text) const;
    bool IsIn(TextView text) const;
    // The first group of every match, or the whole match if the pattern has no groups.
    List<Text> FindAll(TextView text) const;
    Text Replace(TextView text, const Function<Text(TextView match)>& by) const;

private:
    struct Body;
    std::unique_ptr<Body> body;
};

// Whether a text, without the white space around it, looks like an e-mail address.
bool IsEmail(TextView text);

// The text with something else in the place of each web address.
Text ReplaceWebLinks(TextView text, const Function<Text(TextView address)>& by);

// The names that a text refers to as "%{name}", in order.
List<Text> FindReferences(TextView text);

}  // namespace engine
