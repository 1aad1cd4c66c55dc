// Covers for a change of scene that are no windows, but lie above them all. Touch is off from Show until the end of
// Hide. Both call back when their clip has ended, and at once when there is nothing to show or to hide.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace ui {

class TransitionOverlay : public Component {
protected:
    TransitionOverlay(TextView showName, TextView hideName) : showName(showName), hideName(hideName) {}

    static void ShowNew(const ComponentType& type, TextView path, Function<void()> callback);
    // Only the oldest of all overlays, if it is of this type. It waits until that has appeared.
    static void HideFirst(const ComponentType& type, Function<void()> callback);

private:
    Seconds PlayAni(TextView name);
    Routine Appear(Function<void()> callback);
    Routine Leave(Function<void()> callback);

    const TextView showName, hideName;
    bool isShowingNow = false;
};

class UITransitionToBrushController : public TransitionOverlay {
    COMPONENT(UITransitionToBrushController)
public:
    UITransitionToBrushController() : TransitionOverlay("Home_appear_loading", "Home_disappear_loading") {}

    static void Show(Function<void()> callback) {
        ShowNew(componentType, "Prefabs/UI/Cooking/Common/UITransition/UITransitionToBrush", callback);
    }
    static void Hide(Function<void()> callback) { HideFirst(componentType, callback); }
};

class UITransitionToCarController : public TransitionOverlay {
    COMPONENT(UITransitionToCarController)
public:
    UITransitionToCarController() : TransitionOverlay("CarLoading_appear", "CarLoading_disappear") {}

    static void Show(Function<void()> callback) {
        ShowNew(componentType, "Prefabs/UI/UITransition/UITransitionToCar", callback);
    }
    static void Hide(Function<void()> callback) { HideFirst(componentType, callback); }
};

}  // namespace ui
