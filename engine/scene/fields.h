// What a template may set on a component. A component names its fields once, and templates, copies and the inspector
// all work from that:
//
//     void Fields(FieldList& f) override { f("price", price); f("buy", buy); }
#pragma once

#include <initializer_list>
#include <optional>
#include <type_traits>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/text.h"
#include "engine/scene/object.h"
#include "engine/scene/picture.h"

namespace engine {

class Asset;
class Component;
class Node;

enum class FieldKind { Bool, Int, Float, Text, Vec2, Vec3, Vec4, Colour, Choice, Node, Component, Asset, Written };

struct Field {
    Text name;
    FieldKind kind;
    uint32_t offset;                     // from the start of the component
    std::vector<Text> choices;           // the names of a Choice, in the order of their numbers
    bool (*accepts)(Object*) = nullptr;  // whether a found component or asset is of the type that the field wants
    const char* assetType = nullptr;     // the stable name of the wanted type of asset
    // Of a Written value: from its text into its place, and from one component to another.
    std::function<bool(TextView text, void* place)> read;
    void (*copy)(const void* from, void* to) = nullptr;
};

class FieldList {
public:
    FieldList(Component* component, std::vector<Field>& fields) : component(component), fields(fields) {}

    void operator()(const char* name, bool& value) { Add(name, FieldKind::Bool, &value); }
    void operator()(const char* name, int& value) { Add(name, FieldKind::Int, &value); }
    void operator()(const char* name, float& value) { Add(name, FieldKind::Float, &value); }
    void operator()(const char* name, Text& value) { Add(name, FieldKind::Text, &value); }
    void operator()(const char* name, Vec2& value) { Add(name, FieldKind::Vec2, &value); }
    void operator()(const char* name, Vec3& value) { Add(name, FieldKind::Vec3, &value); }
    void operator()(const char* name, Vec4& value) { Add(name, FieldKind::Vec4, &value); }
    void operator()(const char* name, Colour& value) { Add(name, FieldKind::Colour, &value); }

    // An enumeration whose members count up from 0, with the names that templates use for them.
    template <class Enumeration>
        requires std::is_enum_v<Enumeration>
    void operator()(const char* name, Enumeration& value, std::initializer_list<const char*> choices) {
        static_assert(sizeof(Enumeration) == sizeof(int));
        Add(name, FieldKind::Choice, &value).choices.assign(choices.begin(), choices.end());
    }

    // A node or component of the same template, given by its path from this component's node; or an asset, by its path.
    template <class T>
    void operator()(const char* name, Ref<T>& value) {
        if constexpr (std::is_same_v<T, Node>) {
            Add(name, FieldKind::Node, &value);
        } else if constexpr (std::is_base_of_v<Asset, T>) {
            Add(name, FieldKind::Asset, &value).assetType = T::AssetType;
        } else {
            Add(name, FieldKind::Component, &value).accepts = [](Object* object) {
                return dynamic_cast<T*>(object) != nullptr;
            };
        }
    }

    // A value of any other type, with what reads it from a template: none when the text doesn't fit.
    template <class T, class Read>
    void operator()(const char* name, T& value, std::optional<Read> (*read)(TextView)) {
        Field& field = Add(name, FieldKind::Written, &value);
        field.read = [read](TextView text, void* place) {
            std::optional<Read> result = read(text);
            if (result) *static_cast<T*>(place) = *result;
            return result.has_value();
        };
        field.copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }

    template <class T>
    void operator()(const char* name, Shown<T>& value) {
        (*this)(name, value.stored);
    }
    template <class T>
    void operator()(const char* name, Shown<T>& value, std::initializer_list<const char*> choices) {
        (*this)(name, value.stored, choices);
    }

private:
    Field& Add(const char* name, FieldKind kind, void* value);
    Component* component;
    std::vector<Field>& fields;
};

}  // namespace engine
