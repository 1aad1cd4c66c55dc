#include "game/deco/scene_root.h"

#include "game/deco/deco_manager.h"
#include "game/framework/my_main.h"

namespace deco {

void SceneRoot::Fields(FieldList& f) {
    f("mRoot", mRoot);
    f("mSceneCamera", mSceneCamera);
}

void SceneRoot::Show(bool show) {
    Ref<deco::DecoManager> town = MyMain::HasGame() ? MyMain::myGame().DecorationMgr : nullptr;
    Ref<deco::DecoWorld> world = town ? town->CurrentWorld : nullptr;
    if (world && world->SceneObject) world->SceneObject->SetActive(show);
}

}  // namespace deco
