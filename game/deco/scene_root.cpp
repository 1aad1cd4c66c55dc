/*
 * Creates the node for the town and the camera beside it, and shows or hides the current world
 * through the DecoManager.
 */
#include "game/deco/scene_root.h"

#include "engine/scene/layers.h"
#include "game/core/scene/hierarchy.h"
#include "game/deco/deco_manager.h"

namespace deco {

constexpr float TownDepth = 5000;  // in front of the camera, and behind it

void SceneRoot::InitImmediately() {
    mRoot = Node::Create("Root", node);
    Ref<Node> eye = Node::Create("SceneCamera", node);
    eye->SetTag("MainCamera");
    mSceneCamera = eye->Add<Camera>();
    // Starts switched off; whoever shows a world has to switch it on.
    mSceneCamera->SetEnabled(false);
    // A negative near plane keeps what lies behind the camera's position in the picture, so depths
    // from -5000 to 5000 are drawn.
    mSceneCamera->near = -TownDepth;
    mSceneCamera->far = TownDepth;
    mSceneCamera->layers = LayerBit("Default");
}

void SceneRoot::Fields(FieldList& f) {
    f("mRoot", mRoot);
    f("mSceneCamera", mSceneCamera);
}

void SceneRoot::Show(bool show) {
    Ref<DecoManager> town = DecoManager::Current();
    if (town && town->CurrentWorld) CommonUtils::SetVisible(town->CurrentWorld->SceneObject(), show);
}

}  // namespace deco
