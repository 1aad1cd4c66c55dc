// Two ways to keep what a camera sees.
#pragma once

#include "engine/base/bytes.h"
#include "engine/draw/camera.h"
#include "engine/draw/render_target.h"
#include "game/rooms.h"

namespace framework {

// Beside a camera. Once armed, it copies that camera's next picture.
class CameraTextureVisitor : public Component {
    COMPONENT(CameraTextureVisitor)
public:
    Ref<RenderTarget> RT;

    void SetCopyRTOnce(bool on);
    // Whether it is armed; asking disarms it.
    bool CopyRTOnce() { return std::exchange(armed, false); }

private:
    void Take(const Texture& picture);
    bool armed = false;
};

class PhotoGrapher {
public:
    // Of a camera that draws into a target.
    explicit PhotoGrapher(Ref<Camera> camera) : camera(camera) {}
    // What it sees now as a JPEG file, also while it is hidden. None, with an error in the log, without a target.
    std::optional<Bytes> CamCapture() const;

private:
    Ref<Camera> camera;
};

}  // namespace framework
