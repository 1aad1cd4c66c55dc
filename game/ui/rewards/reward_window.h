// What the windows that show rewards have in common: a title over two rows of items, of which one is used, and a tap
// anywhere that closes them once the player has had a moment to look.
#pragma once

#include "engine/ui/surface.h"
#include "game/ui/rewards/common_get_reward_item_controller.h"
#include "game/ui/ui_window_controller.h"

namespace ui {

struct RewardWindowView : View {
    VIEW(RewardWindowView, "Prefabs/UI/CommonGetReward/CommonGetReward")
    Bound<Button> anywhere{this, ""};
    Bound<Surface> cover{this, "Cover"};
    Bound<LocalizeTextMeshUi> title{this, "TitleText"};
    Bound<Node> rowForFew{this, "ContentGroup/Content1"};
    Bound<Node> rowForMany{this, "ContentGroup/Content2"};
};

class RewardWindow : public UIWindowController {
protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;

    virtual TextView RewardItemTemplate() const { return GlobalTemplatePath::CommonGetRewardItem; }
    // Empties both rows, and shows that one for the items that follow.
    void UseRow(Ref<Node> chosen);
    Ref<CommonGetRewardItemController> AddItem();
    // After the last item: makes the row smaller if the screen has no room for it.
    void FitRow();

    bool IsClosable() const { return closeEnable; }
    void OnCloseClick();

    RewardWindowView view;
    Function<void()> onClosed;

private:
    Ref<Node> row;
    bool closeEnable = false;
};

}  // namespace ui
