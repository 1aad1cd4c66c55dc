// Shows one mail with its rewards, and closes when that is claimed.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/rich_label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/services/mail/mail_model.h"
#include "game/ui/ui_window_controller.h"

namespace services {

// One cell for one reward; RefreshUI makes it from the template under the group that fits the
// number of rewards.
struct MailRewardView : View {
    VIEW(MailRewardView, "Prefabs/UI/Mail/UIMailboxRewardCell")
    Bound<Image> icon{this, "Image"};
    Bound<Label> count{this, "NumberText"};
};

struct MailboxView : View {
    VIEW(MailboxView, "Prefabs/UI/Mail/UIMailbox")
    Bound<LocalizeTextMeshUi> title{this, "Root/TitleText"};
    Bound<RichLabel> body{this, "Root/TextScrollView/Viewport/Content/Text"};
    // Of this group, manyRewards and noRewards, RefreshUI shows exactly one.
    Bound<Node> fewRewards{this, "Root/RewardGroup"};
    Bound<Node> manyRewards{this, "Root/RewardScrollViewGroup"};
    // The path starts at manyRewards, not at the window's root, so the two have to move together
    // in the prefab.
    Bound<Node> shelf{manyRewards, "RewardScrollView/Viewport/Content"};
    Bound<Node> noRewards{this, "Root/Signature"};
    Bound<Button> claim{this, "Root/Button"};
    // Sits under the claim button and reads OK or collect, depending on whether there are rewards.
    Bound<LocalizeTextMeshUi> claimText{claim, "Text"};
    Bound<Button> close{this, "Root/CloseButton"};
};

class UIMailboxController : public UIWindowController {
    COMPONENT(UIMailboxController)
public:
    struct Data {
        SystemMail MailData;
    };

    // With the first mail; without one nothing opens.
    static void Open();

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void RefreshUI();
    void ReplaceIfGone();
    void OnClickOkButton();

    MailboxView view;
    SystemMail mail;
    // Set by the first press and cleared when the claim fails.
    bool isClaiming = false;
};

}  // namespace services
