// The two cameras that features need most, and cameras of their own.
#pragma once

#include "engine/draw/camera.h"
#include "game/rooms.h"

namespace ui {

class CameraManager {
public:
    // The one tagged "MainCamera". Once found it stays the answer until it is destroyed, also while it is off.
    static Ref<Camera> MainCamera();
    static Ref<Camera> UICamera();

    static Ref<Camera> CreateCamera(TextView name);
    // With its node. None is harmless.
    static void DestroyCamera(Ref<Camera> camera);
    // Those with a target draw into it now, the others with this frame.
    static void ReRenderAll();
};

}  // namespace ui
