/*
 * Draws each value as a row and, where it is unfolded, the level below. Inspect asks GetVisualizer
 * how to draw a value; the visualizer's InspectChildren comes back through InspectMembers or
 * EditDict, which lead to Inspect again with a longer path. What must last from frame to frame,
 * the foldouts and searches, is kept under these paths. The answer whether anything changed
 * travels back up the same way.
 */
#include "game/debug/inspector/inspector.h"

#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/debug/inspector/visualizers.h"

namespace debug {

RECORD(InspectorOptions)

constexpr size_t LongestKey = 27, EndOfLongKey = 12;

// "+" makes what is missing, and "-" takes it away.
static bool InspectPresence(const Text& path, Subject& value) {
    Inspected* record = std::get_if<Inspected>(&value);
    if (!record || !record->CanBeNone()) return false;
    if (!GUITools::Button(path + "±", record->IsNone() ? "+" : "-")) return false;
    record->SetPresent(record->IsNone());
    return true;
}

bool Inspector::Unfolds(const Text& path, const Text& label) {
    return isFoldout[path] = gui.Foldout(path, isFoldout.Get(path), label);
}

bool Inspector::Inspect(const Text& name, const Text& path, Subject value) {
    // Set anew for every row, because the options can themselves be edited in the tree; a new
    // width counts from the next row on.
    gui.labelWidth = options.labelWidth;
    gui.indentOffset = options.indentOffset;
    const VisualizerBase& visualizer = GetVisualizer(name, value);
    Text label = name + visualizer.GetLabelPostfix();
    bool showsChildren = visualizer.AlwaysShowChildren();
    if (visualizer.HasChildren() && !showsChildren)
        showsChildren = Unfolds(path, label);
    else
        gui.LabelField(label);
    bool isChanged = visualizer.InspectSelf(path, value);
    isChanged |= InspectPresence(path, value);
    GUITools::EndRow();
    if (!showsChildren) return isChanged;
    auto deeper = gui.Indent();
    // The children stand first in the `||`, so they are drawn even in the frame in which the row
    // itself was changed.
    return visualizer.InspectChildren(*this, path, value) || isChanged;
}

bool Inspector::InspectMembers(const Text& path, List<Element> members) {
    if (options.sortFields) SortByKey(members);
    bool isChanged = false;
    for (const Element& member : members) isChanged |= Inspect(member.key, path + "." + member.key, member.value);
    return isChanged;
}

// --- collections -----------------------------------------------------------------------------------------------------

void SearchInputState::Update(const Text& typed, double now) {
    if (typed != text) {
        text = typed;
        lastTextChange = now;
        inputStart = inputStart.value_or(now);
    } else if (now - lastTextChange > 0.5) {
        inputStart.reset();
    }
    // After a single key at 0 s, the start is forgotten in the first frame past 0.5 s and the
    // filter follows at once. With keys at 0, 0.4, 0.8 and 1.2 s it stays, and the filter follows
    // in the first frame past 1 s.
    if (text == filter || (inputStart && now - std::max(*inputStart, lastFilterChange) <= 1)) return;
    filter = text;
    lastFilterChange = now;
}

Text Inspector::FilterOf(const Text& path, int size) {
    // A collection that has shrunk below the limit forgets its search, so no filter goes on hiding
    // elements without a box to clear it.
    if (size < options.showSearchAtSize) return searches.erase(path), "";
    SearchInputState& search = searches[path];
    gui.LabelField("Search: ");
    search.Update(GUITools::TextField(path + "?", search.text), Engine::Current().wallClock.RealSeconds());
    GUITools::EndRow();
    return search.text.IsEmpty() ? search.text : search.filter;
}

bool Inspector::EditDict(const Text& path, List<Element> elements) {
    Text filter = FilterOf(path, elements.size());
    elements.RemoveIf([&](const Element& element) { return !Contains(element.key, filter); });
    if (options.sortFields) SortByKey(elements);
    return Traverse(path, elements, 0, elements.size());
}

bool Inspector::Traverse(const Text& path, const List<Element>& elements, int start, int end) {
    // Finds the largest power of the bucket size below the count, or 1. With 30, 1000 elements
    // give step 900, so groups of 900 and 100; the 900 are then split by 30. A bucket of less than
    // 2 would never let the step grow, and the loop would not end.
    int64_t bucket = std::max(options.listBucketSize, 2), step = 1;
    while (step * bucket < end - start) step *= bucket;
    bool isChanged = false;
    for (int first = start; first < end; first += step) {
        const Element& element = elements[first];
        if (step == 1) {
            isChanged |= Inspect(CutName(element.key), path + "." + element.key, element.value);
            continue;
        }
        int last = std::min<int64_t>(end, first + step);
        bool isOpen =
            Unfolds(Format("{0}[{1}~{2}]", path, element.key, elements[last - 1].key), CutName(element.key) + ", ...");
        GUITools::EndRow();
        auto deeper = gui.Indent();
        // The elements keep the collection's path and not the group's, so what is unfolded in them
        // stays so when the grouping changes.
        if (isOpen) isChanged |= Traverse(path, elements, first, last);
    }
    return isChanged;
}

Text Inspector::CutName(const Text& key) {
    Text line = Replace(key, "\n", "");
    TextView all = line.View();
    if (all.size() <= LongestKey) return line;
    return Format("{0}...{1}", all.substr(0, EndOfLongKey), all.substr(all.size() - EndOfLongKey));
}

void Inspector::SortByKey(List<Element>& elements) {
    std::ranges::stable_sort(elements, {}, [](const Element& element) {
        // A key that is no number counts as INT64_MAX and so sorts behind the numbers: "2", "10",
        // "abc".
        return std::pair(ParseLong(element.key).value_or(INT64_MAX), element.key.View());
    });
}

}  // namespace debug
