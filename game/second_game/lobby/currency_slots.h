// The lobby's two bars. They are the host's in look and counting, and lead to the second game's windows. A slot puts
// one on its node, and makes its icon the place where rewards land.
#pragma once

#include "game/progress/bars/life_number.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/framework/ui_element.h"

namespace second_game {

class BrenvikLifeNumber : public LifeNumber {
    COMPONENT(BrenvikLifeNumber)
    void onAddButtonClick() override;
};

// On a <bars.diamond_num>.
class BrenvikCoinNum : public ResBar {
    COMPONENT(BrenvikCoinNum)
public:
    void HideAdd() override;
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    bool TypeTest(ResourceId) const override { return false; }
    int CurrentCount() const override;
    void onAddButtonClick() override;
    void OnBrenvikCurrencyChanged(int itemId);

    DiamondNumView view;
};

// What a bar's icon does when a reward lands on it.
void PunchOnArrival(Ref<Node> icon);

class Qv6CurrencySlot : public UIElement {
public:
    Ref<ResBar> Bar;

protected:
    virtual FlyItemPosition FlyPosition() const = 0;
    virtual Ref<ResBar> AttachBar() = 0;

    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnClose() override;
};

class Qv6LifeSlot : public Qv6CurrencySlot {
    COMPONENT(Qv6LifeSlot)
public:
    // The countdown, once a second at most.
    void Tick();

private:
    FlyItemPosition FlyPosition() const override { return FlyItemPosition::Live; }
    Ref<ResBar> AttachBar() override { return node->Add<BrenvikLifeNumber>(); }

    double nextTick = 0;
};

class Qv6CoinSlot : public Qv6CurrencySlot {
    COMPONENT(Qv6CoinSlot)
    FlyItemPosition FlyPosition() const override { return FlyItemPosition::Coin; }
    Ref<ResBar> AttachBar() override { return node->Add<BrenvikCoinNum>(); }
};

}  // namespace second_game
