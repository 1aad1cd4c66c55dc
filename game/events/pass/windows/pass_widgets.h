// The pass outside of its windows: its button at home, and its bar among the currencies of the win window and the shop.
#pragma once

#include "engine/ui/slider.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/ui_manager.h"

namespace events::pass {

template <class Window>
Ref<Window> OpenOfPass(TextView name) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Pass().GetUIPath(), name));
}

class BattlePassButtonController : public EventButton {
    COMPONENT(BattlePassButtonController)
public:
    // None while the pass is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Pass(); }
    Text TimeText() const override;
    void OnTap() override;
};

// A <pass.progress>.
struct PassProgressView : View {
    Bound<Image> coin{this, "CurrencyImage"};
    Bound<Slider> slider{this, "ProgressBar"};
    Bound<Label> count{slider, "__ProgressText"};
    Bound<Node> disc{this, "StageGroup/Disc"}, star{this, "StageGroup/Star"};
    Bound<Label> level{this, "StageGroup/Text"};

    // All but the slider, which its owner may want to move.
    void ShowLevel(TextView keyWhenAllIsReached) const;
    static float Fraction();
};

class BattlePassProgressBar : public ResBar {
    COMPONENT(BattlePassProgressBar)
public:
    // None while the pass has no use for coins.
    static Ref<BattlePassProgressBar> Create(Ref<Node> parent);

    void UpdateNumber(bool playAnimation, const ResChangeEvent* change = nullptr) override;
    void Created() override;

private:
    struct BarView : PassProgressView {
        VIEW(BarView, "Prefabs/UI/Activities/BattlePass/BattlePassProgress")
    };

    void Refresh();
    void FillToWhatThereIs(float seconds);

    BarView view;
    int shownLevel = 0;
};

// The plain count of the pass's coins, on a <bars.res_bar>.
class BattlePassEventCoinNum : public ResBar {
    COMPONENT(BattlePassEventCoinNum)
public:
    void HideAdd() override;
    void Created() override;
};

}  // namespace events::pass
