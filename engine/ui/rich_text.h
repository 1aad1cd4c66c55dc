// Text with tags in it:
//
//     <color=green>, <color=#D52122>     also the palette's names
//     <b>                                bold
//     <size=40>, <size=+4>, <size=150%>
//     <mspace=32>, <mspace=0.6em>        every character takes this width
//     <a href=address>, <link=address>
//     <sprite=icons/coin>                a picture in the line
//     <br>                               a new line
//
// All but the last two hold until they are closed (</b>) or the text ends. Values may stand in quotes; of a garbled one
// ("mspace=32") the end counts. Anything else between < and > is text like any other.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/text.h"

namespace engine {

// A stretch of a text that looks alike.
struct TextRun {
    Text text;
    float size = 0;
    float step = 0;  // the width of each character, if above 0
    std::optional<Colour> colour;
    bool bold = false;
    Text sprite;  // the path of a picture that stands in place of text
    Text link;
};

// `size` is that of text outside all tags.
std::vector<TextRun> ReadRichText(TextView text, float size);

}  // namespace engine
