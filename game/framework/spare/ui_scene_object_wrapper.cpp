/*
 * Finds the parts of a window piece and wires its buttons, logging what is missing. The BindButton
 * forms look the button up through GetItem, then hand it to one helper that stores the action in a
 * component beside the button. A failed binding by key therefore logs twice: once for the missing
 * node or component, and once for the binding itself.
 */
#include "game/framework/spare/ui_scene_object_wrapper.h"

#include <cxxabi.h>

#include "game/core/debug_util.h"

namespace framework {

namespace {

// Keeps a button's action, which may capture more than a listener can.
class BoundButtonAction : public Component {
    COMPONENT(BoundButtonAction)
public:
    Function<void()> action;
    void Run() { action(); }
};

Ref<Button> MakeOnlyListener(Ref<Button> button, Function<void()> action) {
    Ref<BoundButtonAction> bound = button->node->GetOrAdd<BoundButtonAction>();
    // Binding again reuses the component that is already on the node and overwrites its action, so
    // the old one can't run any more.
    bound->action = std::move(action);
    button->clicked.ReplaceAll(bound.Get(), &BoundButtonAction::Run);
    return button;
}

Text ReadableNameOf(const std::type_info& type) {
    // The demangler allocates its result with malloc, so it has to be given back with free, not
    // delete.
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                     &std::free);
    return name.get();
}

}  // namespace

Ref<Node> UISceneObjectWrapper::GetItem(TextView key) const {
    Ref<Node> item = TryGetItem(key);
    if (!item)
        DebugUtil::LogError("GetItem failed, window controller name : {0},  key = {1}", ReadableNameOf(typeid(*this)),
                            key);
    return item;
}

Ref<Button> UISceneObjectWrapper::BindButton(TextView key, Function<void()> action) {
    if (Ref<Button> button = GetItem<Button>(key)) return MakeOnlyListener(button, std::move(action));
    DebugUtil::LogError("BindButton failed, button key = {0}", key);
    return nullptr;
}

Ref<Button> UISceneObjectWrapper::BindButton(Function<void()> action) {
    // Without a key the search is on the wrapped node itself, not on its children.
    if (Ref<Button> button = GetItem<Button>()) return MakeOnlyListener(button, std::move(action));
    DebugUtil::LogError("BindButton failed. game object  = {0}", Name());
    return nullptr;
}

void UISceneObjectWrapper::ReportMissingComponent(const Node& item, const std::type_info& type) const {
    DebugUtil::LogError("GetItem failed, window controller name : {0},  game object name = {1}, Component type:{2}",
                        ReadableNameOf(typeid(*this)), item.Name(), ReadableNameOf(type));
}

}  // namespace framework
