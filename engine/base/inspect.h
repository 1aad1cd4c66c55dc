// Shows what a record holds, part by part, for tools that list values and let them be changed:
//
//     for (Inspected& field : Inspected(role).Parts()) Print(field.Name(), field.TypeName(), field.ValueText());
#pragma once

#include "engine/base/value_type.h"

namespace engine {

class Inspected {
public:
    explicit Inspected(AnyValue value) : value(value) {}

    // The name of a member, the number of an element, the key of an entry.
    const Text& Name() const { return name; }
    Text TypeName() const;
    // Numbers, texts and names of enumerations as they are; of anything that has parts, how many.
    Text ValueText() const;

    // Numbers, bools, texts and enumerations can be set from their text; false, and nothing changes, if it is no such
    // value. For saved members this is a change like any other.
    bool CanSet() const;
    bool Set(TextView text);

    List<Inspected> Parts() const;

    const ValueType& Type() const { return *value.type; }
    // Texts, lists, maps and what is boxed may be none. What becomes present is empty, or new.
    bool CanBeNone() const;
    bool IsNone() const;
    void SetPresent(bool isPresent);
    // Of a list: it loses its last elements, or gets new ones.
    void Resize(int size);

private:
    Inspected(Text name, AnyValue value, const Inspected& owner);
    void ReportChanged() const;

    AnyValue value;
    Text name;
    bool isSaved = false;
    bool writesNow = false;
};

}  // namespace engine
