// The roulette's window. It closes after each spin for the reward, and comes back when that has reached home.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/roulette/windows/wheel_widgets.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::roulette {

// Both an event window and the place that tells resource bars where their coins sit. The wheel in
// use and the coin bar are held as references beside the bound view, so they must be set before
// other methods reach through them.
class RouletteDrawController : public EventWindow, public IResBarHost {
    COMPONENT(RouletteDrawController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    bool OnBack() override;

    ResHostUI HostKind() const override { return ResHostUI::RouletteDraw; }
    // The resource asked about makes no difference, since this window shows a single coin bar. It
    // reads through coins, so that must be set before anyone asks.
    Ref<Node> GetResTransform(ResourceId) override { return coins->Icon()->node; }
    Ref<Node> flyParentTransform() override { return node; }

private:
    // Spin and lack buttons are built alike, so one view serves both and ShowCost can fill either.
    // Members are set up in the order they are declared: cost has to stand before coin and count,
    // which are looked up beneath it.
    struct CostButtonView : View {
        Bound<Button> button{this, ""};
        Bound<Node> cost{this, "CurrencyGroup"};
        Bound<Image> coin{cost, "CurrencyIcon"};
        Bound<Label> count{cost, "CurrencyCount"};
        Bound<LocalizeTextMeshUi> text{this, "BurronText_Green"};
    };
    struct RouletteView : View {
        VIEW(RouletteView, "Prefabs/UI/Activities/RouletteDraw/RouletteDraw")
        Bound<LocalizeTextMeshUi> title{this, "Root/Title/TitleText"};
        Bound<Button> close{this, "Root/Close"};
        Bound<Label> timer{this, "Root/CurrencyGroup/TimerGroup/__TimerText"};
        Bound<Node> coins{this, "Root/CurrencyGroup/RouletteDrawNum"};
        Bound<Node> gemWheel{this, "Root/RouletteDrawGroup/DiamondGroup"};
        Bound<Node> boostWheel{this, "Root/RouletteDrawGroup/BoostGroup"};
        // Looked up beneath the gem wheel, so the boost wheel has no such effect here.
        Bound<Node> upgradeEffect{gemWheel, "ep_Common_click"};
        Nested<CostButtonView> spin{this, "Root/ButtonGroup/SpinButton"}, lack{this, "Root/ButtonGroup/LackButton"};
        Bound<Node> tipPlace{this, "Root/TipBoxPosition"};
    };

    void PrivateAwake() override;
    // Runs at each opening, so a window that returns after a reward shows the state of that
    // moment.
    void OnOpenWindow(const UIWindowData&) override { Refresh(); }
    // The balloon is a window of its own and would otherwise stay behind, pointing at nothing.
    void OnCloseWindow(bool) override { UIManager::CloseWindow<RouletteDrawTipBoxController>(); }
    void Refresh();
    void ShowSlot(int position, const RouletteDrawActivityModel::Slot& slot, int tier);
    void ShowCost(const CostButtonView& button, int cost);
    Routine ShowUpgrade();
    void OnSpinTapped();
    void Turn();

    RouletteView view;
    Ref<Wheel> wheel;
    Ref<RouletteDrawNum> coins;
    bool isSpinning = false;
};

}  // namespace events::roulette
