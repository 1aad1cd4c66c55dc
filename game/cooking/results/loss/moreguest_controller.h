// Offers a lost level one more chance: more time, more customers or a mishap forgiven, from the stock, for gems
// or, a third as much, for a video. Refusing leads past the warnings of live events to the failed window.
#pragma once

#include "engine/ui/image.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/cooking/boost_type.h"
#include "game/cooking/screens/level_window.h"

namespace cooking {

struct MoreguestView : View {
    VIEW(MoreguestView, "Prefabs/UI/Cooking/Common/Moreguest")
    Bound<Node> gemBar{this, "DiamondNum"};
    Bound<LocalizeTextMeshUi> title{this, "Moreguest/Title/Title"};
    Bound<Button> close{this, "Moreguest/Title/close"};
    Bound<Node> middle{this, "Moreguest/MiddleGroup"};
    Bound<Image> picture{middle, "Picture/Icon"};
    Bound<LocalizeTextMeshUi> description{middle, "DescText"};
    Nested<LossView> loss{middle, "__Targets"};
    Bound<Button> fromStock{middle, "ButtonGroup/ContinueButton"};
    Bound<LocalizeTextMeshUi> fromStockText{fromStock, "BtnImage/ButtonText"};
    Bound<Image> stockIcon{fromStock, "BtnImage/icon"};
    Bound<LocalizeTextMeshUi> stock{fromStock, "BtnImage/Amount/AmountText"};
    Bound<Button> forGems{middle, "ButtonGroup/ContinueByDiamondButton"};
    Bound<LocalizeTextMeshUi> forGemsText{forGems, "BtnImage/ButtonText"};
    Bound<LocalizeTextMeshUi> price{forGems, "BtnImage/Diamond/AmountText"};
    Bound<Button> forVideo{middle, "ButtonGroup/ADContinueButton"};
    Bound<LocalizeTextMeshUi> forVideoText{forVideo, "BtnImage/ButtonText"};
};

class MoreguestController : public LevelWindow {
    COMPONENT(MoreguestController)
public:
    BoostTypeEnum BoostType{};  // what is on offer

    // Or the summer day's own.
    static void Open(Ref<cooking::LevelCollection> levelCollection);
    // Whether what it would offer can still win the level.
    static bool CanHelp(const cooking::LevelCollection& levelCollection);
    // An open one is filled anew.
    static void PlayAnim();
    void Init(Ref<cooking::LevelCollection> levelCollection);

    void OnClickContinueButton();
    void OnClickContinueWidthDiamondButton();
    void OnClickVideoButton();
    void OnClickCloseButton();
    bool OnBack() override;

protected:
    void PrivateAwake() override;

private:
    VideoPosition Placement() const;
    void GoOn();
    // What the button that gives so much says.
    Text GainText(int amount) const;
    void ShowTexts();
    void ShowButtons();
    void ExitCooking();

    MoreguestView view;
};

}  // namespace cooking
