// Tells what is new in a version. It leads to the store, or gives the present for having updated.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/ui/ui_window_controller.h"

namespace services {

struct UpdateNoticeView : View {
    VIEW(UpdateNoticeView, "Prefabs/UI/UpdateNotice/UpdateNotice")
    Bound<Button> update{this, "Root/ButtonGroup/UpdateBtnGroup/UpdateButton"};
    Bound<Button> receive{this, "Root/ButtonGroup/ReceiveButton"};
    Bound<Button> close{this, "Root/CloseBtn"};
    Bound<Label> text{this, "Root/UpdateNoticeContent/Scroll View/Viewport/Content/ContentText"};
    Bound<Image> rewardIcon{this, "Root/RewardGroup/icon"};
    Bound<Label> rewardCount{this, "Root/RewardGroup/Num"};
};

class UpdateNoticeController : public UIWindowController {
    COMPONENT(UpdateNoticeController)
public:
    static void Open();

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnUpdate();
    void OnReceive();

    UpdateNoticeView view;
};

}  // namespace services
