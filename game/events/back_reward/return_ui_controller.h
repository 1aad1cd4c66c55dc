// The window for returning players, with its three tabs. Every claim closes it.
#pragma once

#include "engine/ui/toggle.h"
#include "game/events/back_reward/return_tabs.h"
#include "game/ui/ui_window_controller.h"

namespace events::back_reward {

// Owns the frame, the toggles and the clock; what a page shows is left to its tab component.
class ReturnUIController : public UIWindowController {
    COMPONENT(ReturnUIController)
public:
    // Opens the window on the given tab, without a click sound.
    static void Open(BackRewardType type);

    bool OnBack() override;

private:
    // One shape for all three toggles, whose root node carries the Toggle itself.
    struct TabView : View {
        Bound<Toggle> toggle{this, ""};
        Bound<Node> news{this, "RedPoint"};
    };
    struct ReturnView : View {
        VIEW(ReturnView, "Prefabs/UI/Return/ReturnUI")
        Bound<Node> signIn{this, "Root/ReturnSignIn"}, help{this, "Root/ReturnHelp"},
            bundle{this, "Root/ReturnGiftBag"};
        Nested<TabView> signInTab{this, "Root/ToggleGroup/SignInToggle"}, helpTab{this, "Root/ToggleGroup/HelpToggle"},
            bundleTab{this, "Root/ToggleGroup/GiftBagToggle"};
        Bound<Label> time{this, "Root/TimerGroup/TimerText"};
        Bound<Button> close{this, "Root/CloseButton"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    const TabView& TabOf(BackRewardType type) const;
    // Changes only which page is active; the toggles are left as they are.
    void Show(BackRewardType type);
    void Refresh();
    // Cheaper than Refresh: touches the time text alone, unless the time is up.
    void CountDown();

    ReturnView view;
    // Null until PrivateAwake has added them to their nodes.
    Ref<BackRewardSiginInView> signIn;
    Ref<BackRewardHelpView> help;
    Ref<BackRewardBundleView> bundle;
};

}  // namespace events::back_reward
