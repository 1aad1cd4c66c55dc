// Tells of the player's lives, and when they are out offers one for a video and all for gems. The second game derives
// its own from it.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/hook.h"
#include "game/ui/ui_window_controller.h"

namespace progress {

// The folder of the running pass's windows, while its gold ticket is still to be bought; else none.
inline Hook<Text()> PassFolderWithoutTicket;
inline Hook<void()> OpenPassTicketPurchase;
// The player has come from the retry of a lost level.
inline Hook<bool()> IsRetryScreenShown;

// Below "notice", or in a pass's template below "Root/NoticeGroup".
struct EnergyNoticeParts : View {
    Bound<LocalizeTextMeshUi> title{this, "TitleText"};
    Bound<Button> close{this, "CloseButton"};
    Bound<Node> countDownGroup{this, "MiddleGroup/CountDownGroup"};
    Bound<LocalizeTextMeshUi> countDownText{countDownGroup, "CountDownText"};
    Bound<LocalizeTextMeshUi> timer{countDownGroup, "TimerBg/Timer"};
    Bound<Node> normalLives{this, "MiddleGroup/EnergyGroup/EnergyImage"};
    Bound<LocalizeTextMeshUi> number{normalLives, "Number"};
    Bound<Node> unlimitedLives{this, "MiddleGroup/EnergyGroup/EnergyImageMore"};
    Bound<LocalizeTextMeshUi> description{this, "MiddleGroup/DescribeText"};
    Bound<Button> video{this, "ButtonObject/Button1"};
    Bound<LocalizeTextMeshUi> videoText{video, "BtnImage/Text"};
    Bound<Button> shortRefill{this, "ButtonObject/Button2"};
    Bound<LocalizeTextMeshUi> shortRefillText{shortRefill, "BtnImage/Reward/LivesText"};
    Bound<LocalizeTextMeshUi> shortRefillPrice{shortRefill, "BtnImage/Reward/RewardImage/Text"};
    Bound<Button> ok{this, "ButtonObject/Button3"};
    Bound<Button> longRefill{this, "ButtonObject/Button4"};
    Bound<LocalizeTextMeshUi> longRefillText{longRefill, "BtnImage/LivesText"};
    Bound<LocalizeTextMeshUi> longRefillPrice{longRefill, "BtnImage/RewardImage/Text"};
};

class EnergyNoticeController : public UIWindowController {
    COMPONENT(EnergyNoticeController)
public:
    static void Open();

    void Frame() override;

protected:
    virtual Text EnergyPriceText() const;
    virtual bool CanShowVideo() const;
    virtual void BindRvMonitor(Ref<Node> rvButton);
    virtual void OnRVButtonClick();
    virtual void OnBuyWithDiamondButtonClick();
    virtual void TryPopPromotionOnClose();

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void Refresh();

    EnergyNoticeParts view;

private:
    void ShowOffers(bool areLivesOut);
    void OnCloseClick();
};

}  // namespace progress
