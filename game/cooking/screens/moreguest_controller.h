// Offers a lost level one more chance: more time, more customers or a mishap forgiven, from the stock or for gems.
// Refusing leads to the failed window. It offers no video yet.
#pragma once

#include "engine/ui/image.h"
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
};

class MoreguestController : public LevelWindow {
    COMPONENT(MoreguestController)
public:
    BoostTypeEnum BoostType{};  // what is on offer

    static void Open(Ref<cooking::LevelCollection> levelCollection);
    void Init(Ref<cooking::LevelCollection> levelCollection);

    void OnClickContinueButton();
    void OnClickContinueWidthDiamondButton();
    void OnClickCloseButton();
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void ShowTexts();
    void ShowButtons();
    void ExitCooking();

    MoreguestView view;
};

}  // namespace cooking
