// The base of a plain object that drives one repeated part of a window: a day of a calendar, an item of a shop.
#pragma once

#include "engine/scene/node.h"
#include "game/core/debug_util.h"

namespace ui {

class WidgetBase : public Object {
public:
    void Create(Ref<Node> part) {
        root = part;
        if (!root) LogError("_root is null , please check");
        OnCreate();
    }
    // Its owner calls it when the data have changed, not in every frame.
    void Update(float deltaTime = 0) { OnUpdate(deltaTime); }
    void Destroy() { OnDestroy(); }

    static void Log(TextView message) { DebugUtil::Log("widget log : {0}", message); }
    static void LogError(TextView message) { DebugUtil::LogError("widget log : {0}", message); }

protected:
    virtual void OnCreate() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void OnDestroy() {}

    Ref<Node> root;
};

}  // namespace ui
