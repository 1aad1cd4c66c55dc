// The window in which a piggy is looked at and broken, with its help and its word on what is missing. Both piggy banks
// use these classes, each with the templates of its own folder.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/piggy_bank/piggy_bank_model.h"
#include "game/events/shared/event_window.h"
#include "game/ui/tips/tip_window.h"

namespace events::piggy_bank {

// The whole piggy of that look, or a part of it: "_left", "_right".
Ref<Sprite> PiggySprite(const PiggyBank& bank, PiggyBankState look, TextView part = {});

// On a <piggy_bank.piggy>: the gems behind its glass rise as it fills.
class PiggyBankStateView : public Component {
    COMPONENT(PiggyBankStateView)
public:
    void Show(const PiggyBank& bank, PiggyBankState look, float filled);
    void Created() override;

private:
    struct PiggyView : View {
        VIEW(PiggyView, "piggy_bank/piggy")
        Bound<Button, Animator> button{this, ""};
        Bound<Image> body{this, "Body"};
        Bound<Node> gems{this, "Body/Glass/Gems"};
        Bound<Node> full{this, "FullState"};
    };
    PiggyView view;
};

class PiggyBankMainController : public EventWindow {
    COMPONENT(PiggyBankMainController)
public:
    // Nothing opens while that bank is closed.
    static void Open(PiggyBank& bank, PiggyBankSource source);

private:
    struct MainView : View {
        VIEW(MainView, "piggy_bank/main")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/MiddleGroup/PromptButton"};
        Bound<Button> canBuy{this, "Root/BottomGroup/LevelUpButton"};
        Bound<Button> canNotBuy{this, "Root/BottomGroup/CanNotLevelUpButton"};
        Bound<Label> price{canBuy, "PriceText"}, greyPrice{canNotBuy, "PriceText"};
        Bound<Button> canFree{this, "Root/BottomGroup/LevelUpFreeButton"};
        Bound<Button> canNotFree{this, "Root/BottomGroup/CanNotLevelUpFreeButton"};
        Bound<Node> tiers{this, "Root/MiddleGroup/LevelFlag"};
        Bound<Slider> bar{this, "Root/MiddleGroup/ProgressBar"};
        Bound<Label> count{bar, "NumText"};
        Bound<PiggyBankStateView> piggy{this, "Root/MiddleGroup/Piggy"};
        Bound<LocalizeTextMeshUi> description{this, "Root/MiddleGroup/DescriptionText"};
        Bound<Node> prize{this, "Root/MiddleGroup/RewardGroup"};
        Bound<Label> prizeCount{prize, "Text"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
    };

    void PrivateAwake() override;
    void Refresh();
    void ShowButtons(const PiggyBankActivityConfig& piggy);
    void OnFreeClick();
    void OnBuyClick();
    void OnHelpClick();

    MainView view;
    PiggyBank* bank = nullptr;
};

class PiggyBankLackOfResourcesNoticeController : public TipBoxWindow {
    COMPONENT(PiggyBankLackOfResourcesNoticeController)
public:
    static void Open(PiggyBank& bank, Ref<Node> target);

private:
    void PrivateAwake() override;
    void OnPlayClick();

    PiggyBank* bank = nullptr;
};

class PiggyBankHelpController : public EventWindow {
    COMPONENT(PiggyBankHelpController)
    void PrivateAwake() override { BindEvent("Root/BottomBtn", &PiggyBankHelpController::Close); }
};

}  // namespace events::piggy_bank
