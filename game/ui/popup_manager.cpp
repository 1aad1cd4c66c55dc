/*
 * Gives each popup feature its turn after the player arrives at the home screen. A coroutine walks
 * through the stages in the order of the enum and waits, frame by frame, until the current one is
 * finished. FinishCurrentStage() is what lets it go on. When all have had their turn, it may offer
 * a gift or unlimited life.
 */
#include "game/ui/popup_manager.h"

#include "engine/base/error.h"
#include "engine/ui/pointer.h"

namespace ui {

void PopupManager::StartPopupChecking(bool playedStory, bool isAdPlayed, bool isFromLogin) {
    hasStory = playedStory;
    isIntersitialAdPlayed = isAdPlayed;
    fromLogin = isFromLogin;
    StartGlobally(checkPendingStage(HomeScreen::Opened()));
}

void PopupManager::FinishCurrentStage(bool endManualMode) {
    // In manual mode the stage stays open until a call with endManualMode set.
    if (endManualMode) manualMode = false;
    if (!manualMode) inAnyStage = false;
}

// A feature that fails loses its turn, and those after it still get theirs.
PopResult PopupManager::Run(PopupStage stage) {
    Ref<HomeScreen> worldMain = HomeScreen::Opened();
    if (!worldMain) return PopResult::False;
    HomeArrival arrival{worldMain->WindowData(), hasStory, hasPopup};
    PopResult outcome;
    Guarded("a stage of the home screen's popups", [&] { outcome = stages.Get(stage)(arrival); });
    return outcome;
}

Routine PopupManager::checkPendingStage(Ref<HomeScreen> worldMain) {
    auto isAtHome = [&] { return worldMain && worldMain->IsWindowOpened(); };
    co_await EndOfFrame();
    Tidying();
    hasPopup = inAnyStage = stopStageChecking = false;

    // A silent arrival has no turns, and marking a popup as present also withholds the gift in
    // OfferVideos().
    bool isSilent = hasStory && !fromLogin && IsBetweenWorlds();
    IsPopupWindownExist |= isSilent;
    List<PopupStage> turns = isSilent ? List<PopupStage>() : ValuesOf<PopupStage>();
    PopResult outcome;
    // A window that has closed for a claim comes back when the rewards have flown; until then touch is locked.
    auto isWindowComingBack = [&] { return outcome.isWindow && TouchLock::IsHeld(); };
    for (PopupStage stage : turns) {
        // The screen is checked again every frame, since it can close during the wait.
        while (isAtHome() && (inAnyStage || worldMain->Pausing || isWindowComingBack())) {
            if (stopStageChecking) co_return;
            co_await EndOfFrame();
        }
        if (!isAtHome() || stopStageChecking) co_return;
        outcome = Run(stage);
        inAnyStage = outcome.result;
        if (outcome.isWindow) HasPopped(NameOf(stage));
        hasPopup |= outcome.isWindow;
        // A story or an advert counts like a window here, but not for hasPopup, which tells later
        // stages whether one has been shown.
        IsPopupWindownExist |= outcome == PopResult::Window || hasStory || isIntersitialAdPlayed;
    }
    if (!isAtHome()) co_return;
    if (!isSilent) AllHadTheirTurn();
    OfferVideos(*worldMain);
}

void PopupManager::OfferVideos(const HomeScreen& worldMain) {
    bool hasOpenedGift = !IsPopupWindownExist && OpenMysteriousGift();
    // Cleared only after the gift has been decided, ready for the next arrival.
    IsPopupWindownExist = false;
    if (hasOpenedGift) return HasPopped("MysteriousGift");
    if (worldMain.WindowData().FromCookingLevel >= 1 && TryOpenUnlimitedLife()) HasPopped("UnlimitedLife");
}

}  // namespace ui
