// The root of the home town's scene, with the camera that looks at the town.
#pragma once

#include "engine/draw/camera.h"
#include "game/core/singletons.h"

namespace deco {

class SceneRoot : public Manager<SceneRoot> {
    COMPONENT(SceneRoot)
public:
    static constexpr int GRID_COUNT = 30;
    static constexpr int GIRD_SIZE = 5;

    Ref<Node> mRoot;
    Ref<Camera> mSceneCamera;  // on while a world is shown

    // Shows or hides the town's present world, if there is one.
    void Show(bool show);

    void Fields(FieldList& f) override;

private:
    void InitImmediately() override;
};

}  // namespace deco
