// Draws any value of the running game as a tree in an ImmediateGui, and lets it be changed in place:
//
//     inspector.Inspect("Cook", "cook", Inspected(GetStorage<StorageCook>()));
//
// It goes only into what is unfolded, so values may refer to each other. A path names a place in the tree, and keeps
// what was unfolded and searched for there.
#pragma once

#include <variant>

#include "engine/base/inspect.h"
#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/debug/gui/gui_tools.h"

namespace debug {

// A vector or a colour: as many numbers as it has letters, "xyz".
struct EngineValue {
    float* numbers;
    TextView letters;
};

// A plain text is shown as it stands.
using Subject = std::variant<Text, Inspected, EngineValue, Ref<Node>, Ref<Component>>;

struct Element {
    Text key;
    Subject value;
};

struct InspectorOptions {
    int labelWidth = 330;
    int indentOffset = 15;
    int listBucketSize = 30;    // more elements than this are folded into groups
    int showSearchAtSize = 10;  // so many get a search box
    bool sortFields = false;
};

// Follows what is typed: half a second after the last key, and once a second while the typing goes on.
struct SearchInputState {
    Text text = "", filter = "";

    void Update(const Text& typed, double now);

private:
    std::optional<double> inputStart;
    double lastTextChange = 0, lastFilterChange = 0;
};

class Inspector {
public:
    InspectorOptions options;
    GUITools gui;

    // Each answers whether anything in it was changed.
    bool Inspect(const Text& name, const Text& path, Subject value);
    // The members of something, all of them.
    bool InspectMembers(const Text& path, List<Element> members);
    // The elements of a collection, behind a search box and in groups where they are many.
    bool EditDict(const Text& path, List<Element> elements);

    // "abcdefghijkl...opqrstuvwxyz"
    static Text CutName(const Text& key);
    // Numbers by their value, anything else by its letters.
    static void SortByKey(List<Element>& elements);

private:
    bool Unfolds(const Text& path, const Text& label);
    bool Traverse(const Text& path, const List<Element>& elements, int start, int end);
    Text FilterOf(const Text& path, int size);

    Map<Text, bool> isFoldout;
    Map<Text, SearchInputState> searches;
};

}  // namespace debug
