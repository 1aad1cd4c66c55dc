/*
 * Tells the player about trouble with his save and lets him decide when no copy can be read.
 * RescueLostSave repeats its question until a read succeeds or the player begins anew.
 * TellOfSaveTroubles is a routine without an end: it mentions an older copy once, then watches for
 * failed writes, and holds each notice back until MayInterrupt allows it.
 */
#include "game/launch/start/save_notices.h"

#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/account/account_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/my_main.h"
#include "game/save/storage_manager.h"
#include "game/sorting_puzzle/control/game_controller.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/ui/common_windows.h"

namespace launch {

constexpr int SaveNoticeOrder = 999;
constexpr float SecondsBetweenSaveNotices = 300;

static Text SaveText(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

// Only the two buttons finish the task, so the close button and the back key are off; otherwise
// RescueLostSave could wait forever. The callbacks hold copies of the source because this function
// has returned long before a button is pressed.
Task<bool> AskAboutLostSave() {
    TaskSource<bool> answer;
    CommonUtils::OpenCommonConfirmWindow({.DescString = SaveText("&key.UI_save_lost_text"),
                                          .OKCallback = [answer] { answer.Finish(true); },
                                          .OKButtonText = SaveText("&key.UI_BUTTON_Retry"),
                                          .HasCancelButton = true,
                                          .CancelCallback = [answer] { answer.Finish(false); },
                                          .CancelButtonText = SaveText("&key.UI_save_begin_anew"),
                                          .HasCloseButton = false,
                                          .IsLockSystemBack = true},
                                         SaveNoticeOrder);
    return answer.GetTask();
}

// True comes only after a successful read. False means either that nothing was lost and the loop
// never ran, or that the player began anew.
Task<bool> RescueLostSave() {
    Preferences& preferences = Engine::Current().preferences;
    while (preferences.Found() == SafeCopies::Lost) {
        if (!co_await AskAboutLostSave()) {
            preferences.BeginAnew();
            break;
        }
        // The storage is released before the read and reloaded after it even when the read failed,
        // so that it isn't left released while the question is asked again.
        StorageManager::Instance().Release();
        bool isBack = preferences.ReadAgain();
        StorageManager::Instance().Reload();
        if (!isBack) continue;
        AccountManager::Instance().ReadAgain();
        co_return true;
    }
    co_return false;
}

bool IsInLevel() {
    FsmStateType state = MyMain::myGame().Fsm.CurrentType();
    if (state != FsmStateType::Tessart) return state == FsmStateType::Cooking;
    // A new player goes from puzzle to puzzle. One that has just come waits for his first move.
    Ref puzzle = sorting_puzzle::StateTessart::Controller();
    // A puzzle counts as a level while its controller is missing, while it is not being played,
    // and from the first move on. Only one in play with 0 moves may be interrupted.
    return !puzzle || !puzzle->IsPlaying() || puzzle->Runtime()->Moves > 0;
}

static bool MayInterrupt() {
    FsmStateType state = MyMain::myGame().Fsm.CurrentType();
    // Relies on the order of the enum: Login and the states before it are ruled out by the
    // comparison, so a new state's place in the enum decides whether notices may appear in it.
    return state > FsmStateType::Login && state != FsmStateType::Transition && !IsInLevel();
}

void TellOfSave(TextView key) { CommonUtils::OpenCommonConfirmWindow({.DescString = SaveText(key)}, SaveNoticeOrder); }

Routine TellOfSaveTroubles() {
    Preferences& preferences = Engine::Current().preferences;
    if (preferences.Found() == SafeCopies::Older) {
        co_await Until(MayInterrupt);
        TellOfSave("&key.UI_save_older_text");
    }
    while (true) {
        // Both conditions must hold in the same look. A failure that is followed by a good write
        // before the player is free is therefore not mentioned.
        co_await Until([&] { return !preferences.LatestWrite() && MayInterrupt(); });
        bool isFull = preferences.LatestWrite().kind == FileResult::DiskFull;
        TellOfSave(isFull ? "&key.UI_storagefull_notice_text" : "&key.UI_save_failed_text");
        // While writing keeps failing, the notice comes back after 300 seconds at the earliest,
        // not at each failed write.
        co_await RealSeconds(SecondsBetweenSaveNotices);
    }
}

}  // namespace launch
