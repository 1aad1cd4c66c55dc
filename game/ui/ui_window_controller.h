// The base of nearly all windows: one that looks up children which no view binds, and complains of missing ones.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/toggle.h"
#include "game/ui/ui_manager.h"

namespace ui {

class UIWindowController : public UIWindow {
public:
    // Below `parent`, or else below the window. What is missing is none, with an error in the log.
    Ref<Node> GetItem(TextView key, Ref<Node> parent = nullptr) const;
    template <class T>
    Ref<T> GetItem(TextView key, Ref<Node> parent = nullptr) const {
        return GetItem<T>(GetItem(key, parent));
    }
    template <class T>
    Ref<T> GetItem(Ref<Node> child) const {
        Ref<T> found = child ? child->Get<T>() : nullptr;
        if (child && !found) LogMissing(*child, T::componentType);
        return found;
    }
    // Without a complaint.
    bool TryGetItem(TextView key, Ref<Node>& child, Ref<Node> parent = nullptr) const {
        child = FindObj(key, parent);
        return bool(child);
    }

    // The lambda becomes the only listener of the toggle at that path.
    template <class Code>
    Ref<Toggle> BindValueChange(TextView key, Code onValueChanged, Ref<Node> parent = nullptr) {
        Ref<Toggle> toggle = GetItem<Toggle>(key, parent);
        if (!toggle) return nullptr;
        toggle->changed.Clear();
        toggle->changed.Add(this, onValueChanged);
        return toggle;
    }

private:
    void LogMissing(const Node& child, const ComponentType& wanted) const;
};

// The base of dialogs.
class UIPopWindowController : public UIWindowController {};

}  // namespace ui
