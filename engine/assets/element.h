// XML as plain data, for content that is more than a component's fields: the states of an animator, a clip.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/text.h"

namespace engine {

class Assets;

struct Element {
    struct Attribute {
        Text name, value;
    };
    Text name;
    std::vector<Attribute> attributes;
    std::vector<Element> children;
    Text where;  // file, line and name, for messages

    // None when it isn't given.
    Text operator[](TextView attribute) const;
    // What is no number is complained of.
    float Number(TextView attribute, float otherwise = 0) const;
    void Complain(TextView what) const;
    // Complains of every other attribute.
    void Allow(std::initializer_list<TextView> known) const;
};

// The outermost element of a file, which must have this name; none, with a line in the log, when it is damaged.
std::optional<Element> ReadElement(TextView xml, TextView origin, TextView name);

// A component that has elements inside its own in a template. They come after its fields, with parameters filled in.
// What it makes of them it keeps in a field, since copies get nothing else.
class ElementReader {
public:
    virtual void ReadInside(const Element& element, Assets& assets) = 0;

protected:
    ~ElementReader() = default;
};

}  // namespace engine
