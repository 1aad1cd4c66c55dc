// The merge game's own ways of drawing lots, and its short forms for nodes and labels. Missing nodes are harmless.
#pragma once

#include "engine/base/random.h"
#include "engine/ui/pointer.h"

// clang-format off
namespace engine { class Animator; }
namespace config { class LocalizeTextMeshUi; }
// clang-format on

namespace merge {

namespace ExtendMethods {

// An index by weight; -1 with a line in the log when there is none. Both ends of each share count, so the first gets
// one chance more and the last one fewer: give weights of 10 and more.
int GetRandomWithPower(const List<int>& powers);

// Every order is as likely.
template <class T>
void Shuffle(List<T>& list) {
    for (int i = 0; i < list.size(); ++i) std::swap(list[i], list[SharedRandom().IntBelow(i, list.size())]);
}

// From that place on; the default value of an empty list.
template <class T>
T RandomPickOne(const List<T>& list, int startIdx = 0) {
    if (list.empty()) return T();
    return list[SharedRandom().IntBelow(std::min(startIdx, list.size() - 1), list.size())];
}

// Of the child at that path, which gets one if it has none.
template <class T>
Ref<T> GetComponentDefault(Ref<Node> root, TextView path = {}) {
    Ref<Node> child = root ? root->Find(path) : nullptr;
    return child ? child->GetOrAdd<T>() : nullptr;
}

void SafeActive(Ref<Node> node, bool active);
// In place of the label's term.
void SetString(Ref<LocalizeTextMeshUi> label, TextView key);
void SetText(Ref<LocalizeTextMeshUi> label, const Text& text);
// Shows its node and plays the state; false when it has none of that name. `onComplete` runs at the end unless another
// state has cut in.
bool Play(Ref<Animator> animator, const Text& state, Function<void()> onComplete = {});

}  // namespace ExtendMethods

// Hands on the clicks on its node.
class CheckRayCast : public Component, public ClickHandler {
    COMPONENT(CheckRayCast)
public:
    Function<void()> OnClickAction;

    void OnClick(const PointerEvent&) override { OnClickAction(); }
};

// What the player reads for a key.
Text Localized(TextView key);

}  // namespace merge
