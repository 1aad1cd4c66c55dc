/*
 * Looks up children for windows and logs an error, naming the window's type, when one is missing.
 */
#include "game/ui/ui_window_controller.h"

#include "engine/base/format.h"
#include "engine/base/log.h"

namespace ui {

Ref<Node> UIWindowController::GetItem(TextView key, Ref<Node> parent) const {
    Ref<Node> child = FindObj(key, parent);
    // The error stops nothing: the caller still gets none and must test for it.
    if (!child) LogError(Format("GetItem failed, window controller name : {0},  key = {1}", Type().name, key));
    return child;
}

void UIWindowController::LogMissing(const Node& child, const ComponentType& wanted) const {
    LogError(Format("GetItem failed, window controller name : {0},  game object name = {1}, Component type:{2}",
                    Type().name, child.Name(), wanted.name));
}

}  // namespace ui
