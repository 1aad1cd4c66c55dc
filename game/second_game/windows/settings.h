// The host's settings in this game's dress. Music, sound and language are those of both games; the head is this game's.
// It can also restore purchases, and delete the account.
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/services/settings/choose_language_controller.h"
#include "game/services/settings/common_set_controller.h"

namespace second_game {

class BrenvikSetController : public CommonSetController {
    COMPONENT(BrenvikSetController)
public:
    static void Open();

private:
    struct AddedButtons : View {
        VIEW(AddedButtons, "Prefabs/UI/Tessart/BrenvikSet")
        Bound<Button> deleteAccount{this, "CommonSet/DeleteAccountButton"};
        Bound<Button> restore{this, "CommonSet/ButtonObject/ButtonRestore"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void OnHeadClicked() override;
    void RefreshHeadIcon() override;
    void SendOpenBi() override {}
    void OnLanguageClicked() override;
    void OnContactUsClicked() override;
    void OnAvatarChanged(const GameEvent::AvatarChangeEvent&) { RefreshHeadIcon(); }
    void OnRestoreClicked();

    AddedButtons added;
};

// The player stays on this side, whose lobby hears of the change by itself.
class BrenvikChooseLanguageController : public ChooseLanguageController {
    COMPONENT(BrenvikChooseLanguageController)
public:
    static void Open();

private:
    void AfterLocaleChanged() override {}
};

}  // namespace second_game
