// Shows a row of the guides' table: holes over its targets, an arrow beside each, and what the guide says.
//
// It never traps the player: while its target is hidden, off the screen or beneath another window, it steps aside.
#pragma once

#include "game/guide/guide_window.h"

namespace config {
struct TableGuide;
}

namespace guide {

class TutorialMask;

class UIGuidePortraitController : public GuideWindow {
    COMPONENT(UIGuidePortraitController)
public:
    enum class GuideArrowPosition { None, Left, Right, Top, Bottom };
    struct Data {
        const TableGuide* config;
    };

    static void Open(const Data& data);
    // It is kept for the next guide.
    static void Close();
    // Open, and not aside.
    static bool HoldsPlayer();
    // One guide may be started just as a level is.
    static bool IsBarredByLevel(const TableGuide& row);

    // Out of the back key's way, so that it reaches the window that the guide has stepped aside for.
    UIWindowType WindowType() const override { return UIWindowType::Fixed; }

    void OnClick(const PointerEvent&) override;
    void FixedFrame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override { arrowRoot->DestroyChildren(); }

    Ref<Node> FirstTarget() const;
    bool IsWithinReach(Ref<Node> target) const;
    Ref<Node> ElementUnder(Vec2 pixel) const;
    void StepAside(bool aside);
    void PointAtTargets();
    void AddArrow(const Node& target);

    const TableGuide* config = nullptr;
    Ref<TutorialMask> mask;
    Ref<Node> arrow, arrowRoot;
    Vec2 targetInitPos;           // of the first target, when the arrows were made
    float npcUpdateDuration = 0;  // for how long the bubble has followed it
    bool isAside = false;
};

}  // namespace guide
