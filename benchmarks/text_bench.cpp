/*
 * Times copying an engine Text beside copying a std::string of equal content, too long to avoid an
 * allocation.
 */
#include "benchmarks/figures.h"
#include "engine/base/text.h"

using engine::Text;

FIGURES(Text) {
    Text shared = "a text that is longer than what fits into a string without memory of its own";
    std::string copied = shared.ToString();
    bench::Compare(
        "copy a text, against std::string", 1.0, [&] { bench::Keep(Text(shared)); },
        [&] { bench::Keep(std::string(copied)); });
}
