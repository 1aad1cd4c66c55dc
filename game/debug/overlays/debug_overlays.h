// Figures over the whole game: the frame rate, the device, the save's versions, the ads that are ready. They show while
// the DebugModel has neither CloseDebug nor CloseFPS, and never in a release.
#pragma once

#include "engine/scene/node.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/rooms.h"

namespace debug {

Ref<Node> CreateOverlays();

class ShowFPS : public Component {
    COMPONENT(ShowFPS)
public:
    void Fields(FieldList& f) override;
    void Created() override;
    void Frame() override;

private:
    Ref<Label> mFpsText, mAndroidIDText, mDeviceIDText;
    float fpsMeasuringDelta = 1;
    int mFrameCount = 30;
    float mTime = 1;
};

class ShowNetwork : public Component {
    COMPONENT(ShowNetwork)
public:
    void Fields(FieldList& f) override { f("text", mNetworkText); }
    void FirstFrame() override;
    void Frame() override;

private:
    void updateUI();

    Ref<Label> mNetworkText;
    float timer = 0;
};

// Hides the figures, and shows them again.
class FpsButtonController : public Component {
    COMPONENT(FpsButtonController)
public:
    void Fields(FieldList& f) override { f("button", RootButton); }
    void Created() override;
    void Frame() override;

private:
    Ref<Button> RootButton;
};

}  // namespace debug
