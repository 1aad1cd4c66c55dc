// A guide that a feature puts together itself: a mask with holes, a hand, and a bubble. It ends when a window comes
// over what it points at.
#pragma once

#include "game/guide/guide_window.h"

namespace guide {

class TutorialMaskCustom;

class UIGuideCustomController : public GuideWindow {
    COMPONENT(UIGuideCustomController)
public:
    struct Data {
        List<Ref<Node>> TargetList;
        Text Description;  // a key
        Text NpcImageName{};
        GuideNpcPos NpcPos = GuideNpcPos::Auto;
        bool ShowHandArrow = false, ClickAnyWhereToClose = false, ClearMask = false;
    };

    static void Open(const Data& data);

    void OnClick(const PointerEvent&) override;
    void FixedFrame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    Ref<TutorialMaskCustom> mask;
    Ref<Node> handArrow, target;
};

}  // namespace guide
