// A guide that a feature puts together itself: a mask with holes, and a bubble. It has no template yet.
#pragma once

#include "game/core/hook.h"
#include "game/ui/ui_window_controller.h"

namespace guide {

enum class GuideNpcPos { Auto, TopLeft, Default };

class UIGuideCustomController : public UIWindowController {
    COMPONENT(UIGuideCustomController)
public:
    struct Data {
        List<Ref<Node>> TargetList;
        Text Description;  // a key
        Text NpcImageName{};
        GuideNpcPos NpcPos = GuideNpcPos::Auto;
        bool ShowHandArrow = false, ClickAnyWhereToClose = false, ClearMask = false;
    };

    inline static Hook<void(const Data&)> Open{NotYet};

private:
    void PrivateAwake() override {}
};

}  // namespace guide
