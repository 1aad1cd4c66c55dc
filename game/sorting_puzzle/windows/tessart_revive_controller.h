// Offers to go on with a lost level, for coins or a video: with a place more on the belt, or with an order more.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/sorting_puzzle/windows/level_window.h"

namespace sorting_puzzle {

struct TessartReviveView : View {
    VIEW(TessartReviveView, "Prefabs/UI/Tessart/TessartRevive")
    Bound<Node> root{this, "Moreguest"};
    Bound<Button> close{root, "Title/close"};
    Bound<Label> title{root, "Title/Title"};
    Bound<Image> icon{root, "MiddleGroup/TessartIcon"};
    Bound<Label> description{root, "MiddleGroup/DescText"};
    Bound<Button> byCoins{root, "MiddleGroup/ButtonGroup/ContinueByDiamondButton"};
    Bound<Label> price{byCoins, "BtnImage/Diamond/AmountText"};
    Bound<Image> priceIcon{byCoins, "BtnImage/Diamond/Icon"};
    Bound<Button> byVideo{root, "MiddleGroup/ButtonGroup/ADContinueButton"};
};

class TessartReviveController : public TessartWindow {
    COMPONENT(TessartReviveController)
public:
    struct Data {
        bool OrderSlot = false;
    };
    static void Open(bool orderSlot) {
        BrenvikQv6Layer::Open<TessartReviveController>("Tessart/TessartRevive", Data{orderSlot});
    }

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    void OnLeave() override;
    void OnCoins();
    void OnVideo();

    TessartReviveView view;
};

}  // namespace sorting_puzzle
