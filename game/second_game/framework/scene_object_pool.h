// Copies of templates that are borrowed and given back. They are parked in the host's pools.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/core/singletons.h"

namespace second_game {

namespace Brenvik {

class SceneObjectPool : public Singleton<SceneObjectPool> {
public:
    // None when the template is missing; that one is not looked for again.
    static Ref<Node> Get(TextView templatePath, Ref<Node> parent, bool active = true);
    // False, with a warning, for what is not out.
    static bool Release(Ref<Node> instance);
    static void Clear(TextView templatePath);

private:
    List<Text> unavailableTemplates;
    List<Ref<Node>> handedOut;
};

}  // namespace Brenvik

}  // namespace second_game
