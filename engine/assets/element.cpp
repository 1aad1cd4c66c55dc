/*
 * Reads the attributes of one element and warns of those that don't fit. Complaints only go to the
 * log, with the element's place, so reading goes on.
 */
#include "engine/assets/element.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace engine {

Text Element::operator[](TextView attribute) const {
    // The first of two attributes with one name counts; a missing one gives an empty text.
    auto found = std::ranges::find(attributes, attribute, [](const Attribute& given) { return given.name.View(); });
    return found == attributes.end() ? Text() : found->value;
}

float Element::Number(TextView attribute, float otherwise) const {
    Text value = (*this)[attribute];
    // Missing and empty both mean the default, without a warning; only text that can't be parsed
    // brings one.
    if (value.IsEmpty()) return otherwise;
    std::optional<float> number = ParseFloat(value);
    if (!number) Complain(Format("{0}=\"{1}\" is no number", attribute, value));
    return number.value_or(otherwise);
}

void Element::Complain(TextView what) const { LogWarning(Format("{0}: {1}", where, what)); }

void Element::Allow(std::initializer_list<TextView> known) const {
    for (const Attribute& attribute : attributes)
        if (std::ranges::find(known, attribute.name.View()) == known.end())
            Complain(Format("it has no \"{0}\"", attribute.name));
}

}  // namespace engine
