/*
 * Turns each attribute of a look's element, but for the pose, into a part with a word and a
 * colour, and finds parts by name.
 */
#include "engine/motion/look.h"

#include "engine/assets/element.h"
#include "engine/assets/words.h"
#include "engine/base/format.h"
#include "engine/base/strings.h"

namespace engine {

// Null for a part that the look doesn't name. The pointer leads into `parts`, so it holds only
// while that vector isn't changed.
const Look::Part* Look::Find(TextView part) const {
    auto found = std::ranges::find_if(parts, [&](const Part& one) { return one.name == part; });
    return found == parts.end() ? nullptr : &*found;
}

static Asset* ReadLook(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    std::optional<Element> element = xml ? ReadElement(*xml, request.path, "look") : std::nullopt;
    if (!element) return nullptr;
    auto look = std::make_unique<Look>();
    for (const auto& [name, value] : element->attributes) {
        if (name == "pose") {
            look->pose = value;
            continue;
        }
        Look::Part& part = look->parts.emplace_back(name);
        for (const Text& word : Split(value, " ", EmptyPieces::Drop)) {
            // "curls #4A3548" gives the word curls and that colour. A piece with # that can't be
            // read as a colour falls through and counts as a word.
            std::optional<Colour> colour = word.View().starts_with('#') ? ReadColour(word) : std::nullopt;
            if (colour)
                part.colour = *colour;
            else if (part.word.IsEmpty())
                part.word = word;
            else
                element->Complain(Format("{0} has one word and one colour", name));
        }
    }
    return look.release();
}
static const AssetKind lookAssets(Look::AssetType, &ReadLook);

}  // namespace engine
