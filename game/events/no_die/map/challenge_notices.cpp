/*
 * Lets the player into the challenge from the home screen and runs its small windows. The button
 * and the notice share one entry test and one way in, and both hold while the levels are open or
 * an egg waits. The egg window is filled right after it opens, either for an egg's cell on the map
 * or without one; leaving it claims the egg through the activity model, which keeps what has been
 * claimed.
 */
#include "game/events/no_die/map/challenge_notices.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/no_die/no_die_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"

namespace events::no_die {

static bool CanEnterChallenge() { return Challenge().IsActivityOpened() || Challenge().IsActivityInReward(); }

static void EnterChallengeFromHome() {
    ReportEntered();
    // When only eggs are left to claim, the flag is false, so the map opens without offering a
    // level.
    if (CanEnterChallenge()) EnterChallengeMap(Challenge().IsActivityOpened());
}

// --- the ways in -----------------------------------------------------------------------------------------------------

Ref<Node> NoDieChallengeButtonController::Create(Ref<Node> parent) {
    if (!CanEnterChallenge()) return nullptr;
    ReportButtonShown();
    return CreateFrom<NoDieChallengeButtonController>("Prefabs/UI/Cooking/NoDieChallenge/NoDieChallengeButton", parent)
        ->node;
}

bool NoDieChallengeButtonController::IsShown() const { return CanEnterChallenge(); }

Text NoDieChallengeButtonController::TimeText() const {
    if (Challenge().IsActivityOpened()) return Challenge().GetActivityLeftTimeString();
    return "<color=#FF5A4A>" + LocalizationManager::Instance().GetLocalizedString("&key.UI_common_ended") + "</color>";
}

void NoDieChallengeButtonController::OnTap() { EnterChallengeFromHome(); }

void NoDieChallengeNoticeController::Open(bool isAuto) {
    OpenOfChallenge<NoDieChallengeNoticeController>("NoDieChallengeNotice");
    ReportNoticeShown(isAuto);
}

void NoDieChallengeNoticeController::OnPlay() { EnterChallengeFromHome(); }

// The entity passed in is not asked: an unclaimed egg keeps the notice from being over even after
// the levels have closed.
bool NoDieChallengeNoticeController::IsOver(ActivityEntity&) const { return !CanEnterChallenge(); }

// --- on the map ------------------------------------------------------------------------------------------------------

void NoDieChallengeOverController::PrivateAwake() {
    for (const char* button : {"Root/CloseButton", "Root/PlayButton"}) BindEvent(button, [this] { Disappear(); });
}

void NoDieChallengeRewardController::Open(int eggIndex, Ref<NoDieChallengeEggController> cell) {
    Ref window = OpenOfChallenge<NoDieChallengeRewardController>("NoDieChallengeReward");
    window->eggIndex = eggIndex;
    window->mEggController = cell;
    window->FindObj("Root/Box/Closed")->Get<Image>()->sprite = EggSprite(eggIndex, false);
    window->FindObj("Root/Box/Open")->Get<Image>()->sprite = EggSprite(eggIndex, true);
    ShowRewards(window->FindObj("Root/Content"), ItemsOf(Challenge().RewardsOfEgg(eggIndex)));
    AudioLogicManager::Instance().PlaySound("sfx_endless_box_open");
    ReportEggShown(eggIndex, !cell);
}

void NoDieChallengeRewardController::PrivateAwake() {
    // The index is read when the button is tapped, not here, so this can be bound before Open has
    // set it.
    BindEvent("Root/Button", [this] { OnBack(); });
}

bool NoDieChallengeRewardController::OnBack() {
    ReportEggClaimed(eggIndex);
    // Saved before the cell is refreshed, so that the cell can find the egg opened. An egg that
    // cannot be opened is left as it is, so a second call grants nothing more.
    Challenge().GetReward(eggIndex);
    if (mEggController) mEggController->Refresh();
    Disappear();
    if (MyMain::myGame().IsInTinyGame()) EnterChallengeMap(true);
    return true;
}

}  // namespace events::no_die
