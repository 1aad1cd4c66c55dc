// The bars of coins, gems, keys and their like. That of the lives is in life_number.h.
#pragma once

#include "game/ui/bars/bar_views.h"
#include "game/ui/bars/res_bar.h"

namespace progress {

// Of something that a level's box may hold: that part is left out until the home screen has flown it in.
class BoxRewardBar : public ResBar {
protected:
    int CurrentCount() const override;
};

class HomeCoinNum : public BoxRewardBar {
    COMPONENT(HomeCoinNum)
public:
    void Created() override;

private:
    HomeCoinNumView view;
};

class DiamondNum : public BoxRewardBar {
    COMPONENT(DiamondNum)
public:
    void HideAdd() override;
    void Created() override;

private:
    DiamondNumView view;
};

class DiamondRedNum : public BoxRewardBar {
    COMPONENT(DiamondRedNum)
public:
    // Points the player to this bar, if the guide about red gems is running.
    void ShowGuide();
    void HideAdd() override;
    void Created() override;

private:
    DiamondRedNumView view;
};

class GachaNum : public BoxRewardBar {
    COMPONENT(GachaNum)
public:
    void Show(bool isShow);
    void HideAdd() override;
    void Created() override;

private:
    GachaponNumView view;
};

class KeyNum : public ResBar {
    COMPONENT(KeyNum)
public:
    // Shows or hides the bar, by whether these keys are still in use.
    void CanShow();
    void Created() override;

private:
    KeyNumView view;
};

class NewKeyNum : public ResBar {
    COMPONENT(NewKeyNum)
public:
    void HideAdd() override { view.button->interactable = false; }
    void Created() override;

private:
    NewKeyNumView view;
};

class ModelPieceNum : public ResBar {
    COMPONENT(ModelPieceNum)
public:
    void Created() override;

private:
    ClipNumView view;
};

class SummerDayCurrencyNum : public ResBar {
    COMPONENT(SummerDayCurrencyNum)
public:
    void Created() override;

private:
    SummerDayCurrencyNumView view;
};

class HalloweenCurrencyNum : public ResBar {
    COMPONENT(HalloweenCurrencyNum)
public:
    void Created() override;

protected:
    void onAddButtonClick() override;

private:
    IconAndNumberView view;
};

}  // namespace progress
