// A wrapper for a piece of a window: it finds children by their paths and binds buttons. What is missing is none; the
// forms without "Try" log it.
#pragma once

#include "engine/ui/button.h"
#include "game/framework/spare/scene_object_wrapper.h"

namespace framework {

class UISceneObjectWrapper : public SceneObjectWrapper {
public:
    using SceneObjectWrapper::SceneObjectWrapper;

    Ref<Node> TryGetItem(TextView key) const { return node ? node->Find(key) : nullptr; }
    Ref<Node> GetItem(TextView key) const;

    // A component of that node, or of the one at that path; without either, of the wrapped node.
    template <class T>
    Ref<T> TryGetItem(Ref<Node> item) const {
        return item ? item->Get<T>() : nullptr;
    }
    template <class T>
    Ref<T> TryGetItem(TextView key = {}) const {
        return TryGetItem<T>(TryGetItem(key));
    }
    template <class T>
    Ref<T> GetItem(Ref<Node> item) const {
        Ref<T> found = TryGetItem<T>(item);
        if (item && !found) ReportMissingComponent(*item, typeid(T));
        return found;
    }
    template <class T>
    Ref<T> GetItem(TextView key = {}) const {
        return GetItem<T>(key.empty() ? node : GetItem(key));
    }

    // The action becomes the button's only listener, for as long as the button is there.
    Ref<Button> BindButton(TextView key, Function<void()> action);
    Ref<Button> BindButton(Function<void()> action);

private:
    void ReportMissingComponent(const Node& item, const std::type_info& type) const;
};

}  // namespace framework
