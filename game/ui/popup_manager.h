// When the player comes home, the features take turns: each may open a window, and the next waits until that is closed.
// A feature enters its stage in its enter.cpp:
//
//     PopupManager::Enter(PopupStage::CheckAutoOpenStepBundle, [](const HomeArrival&) {
//         return PopResult::WindowIf(StepBundleModel::Instance().TryAutoOpen());
//     });
//
// A stage ends when the home screen is on top again. One that leads through several windows starts the manual mode and
// ends itself; a window that leads away from home breaks the sequence. A stage that nobody has entered is passed over.
#pragma once

#include "engine/base/enum.h"
#include "game/core/hook.h"
#include "game/ui/home_screen.h"

namespace ui {

// In the order in which they run. Where it says no more, a stage lets its feature open the window that is due.
// clang-format off
ENUM(PopupStage,
     FlyLevelCompletedRewards,
     CheckDailyBonus,
     CheckRateLikeBind,
     CheckSystemMail,                                 // only asks the server
     CheckCoupon,                                     // one that is claimed and still owed
     CheckIfCanShowUpgradeFinishedPopup,
     CheckIfCanShowBeginnerBundlePopup,
     CheckIfCanShowBeginnerBundlePopupWhenQvFailured, // after a lost level without a story
     CheckIfCanShowBeginnerHelpPopup,
     CheckIfCanAutoOpenCookingStart,
     CheckIfCanShowSpringDay,
     CheckIfCanShowSummerDay,
     CheckAutoOpenBattlePassAnnouncement,             // or else its bundle
     CheckPlayBattlePassAnimation,                    // after a won level: home::PlayButtonStage, in manual mode
     checkUserReturn,
     checkFacebookBindReward,
     CheckNewEvent,
     checkKeyMissing,
     CheckMapUnlock,
     CheckAutoNewWorldNotice,                         // once ever, after a level that gave a key of the new kind
     CheckDailyLoginMission,                          // after a won level: home::PlayButtonStage
     CheckAutoOpenSpecialBundle,                      // starts the manual mode when it opens
     CheckAutoOpenHalloweenBundleOrNotice,            // the announcement, or else the bundle
     CheckAutoOpenUpgradeBundle,
     CheckChristmas2021,                              // starts the manual mode when it opens
     CheckUnlock109AreaStory,
     CheckAutoOpenLuckyBundle,                        // is told of a login and of a lost level
     CheckAutoOpenBackReward,                         // or else, after a won level, that level's reward
     CheckAutoOpenStepBundle,
     CheckAutoClaimBattlePassRewards,
     CheckAutoOpenEasterDayAnnouncement,
     CheckAutoOpenOldUserReward,
     CheckPlayEasterDayAnimation,                     // after a won level: home::PlayButtonStage, in manual mode
     CheckAutoOpenRouletteDrawNew,                    // after a won level
     CheckBeginnerSignIn,
     CheckAutoOpenExclusiveDecoration,
     CheckAutoClaimmExclusiveDecorationRewards,
     CheckAutoOpenDecorationShop,
     CheckAutoOpenContinuousPassNotice,
     CheckAutoOpenContinuousPassMainUI,               // takes ClientMgr's flag of that name
     CheckAutoOpenExpressCompeteNotice,
     CheckAutoOpenExpressCompeteReward,               // that of the score, or else that of the rank
     CheckCollectionRank,                             // a task that is reached, the result, or else the announcement
     CheckAutoClaimChristmasRewards,
     CheckAutoOpenPiggyBank,                          // the first bank when it is full, or else the second
     CheckSpecialSale,                                // these three only where nothing else has come
     CheckStoreGemDiscountGetCoupon,
     CheckGemDiscountNotice,
     CheckWorld2Guide)
// clang-format on

struct PopResult {
    bool result = false;    // something has begun, and the next stage waits for its end
    bool isWindow = false;  // the player has seen a popup

    static const PopResult False, Window, NoWindow;
    static constexpr PopResult WindowIf(bool hasOpened) { return {hasOpened, hasOpened}; }
    bool operator==(const PopResult&) const = default;
};
inline constexpr PopResult PopResult::False{false, false}, PopResult::Window{true, true},
    PopResult::NoWindow{true, false};

struct HomeArrival : HomeScreen::Data {
    bool hasStory = false;  // one has just played
    bool hasPopup = false;  // one has come before, on this way home
};

class PopupManager : public Singleton<PopupManager> {
public:
    using Stage = Function<PopResult(const HomeArrival&)>;

    static void Enter(PopupStage stage, Stage check) { Instance().stages[stage] = std::move(check); }
    bool IsEntered(PopupStage stage) const { return stages.contains(stage); }
    // Also out of turn, as long as the home screen is open.
    PopResult Run(PopupStage stage);

    // Before any stage: configs are asked for, coins of ended events cleared, unfulfilled payments verified, and the
    // returning player's reward begins when it is due.
    Callbacks<> Tidying;
    // Every stage has had its turn: what was to be paid out at home has been.
    Callbacks<> AllHadTheirTurn;
    // A window has come by itself: its stage, or what follows them.
    Callbacks<TextView> HasPopped;
    // Asked after a story that didn't follow the login: with true no stage runs.
    inline static Hook<bool()> IsBetweenWorlds;
    // After the last stage, the first that opens. The second is asked only after a level.
    inline static Hook<bool()> OpenMysteriousGift, TryOpenUnlimitedLife;
    // The player has had a popup, a story or an ad since the last complete sequence: no time for the mystery gift.
    bool IsPopupWindownExist = true;

    // Over the open home screen. A sequence that is still running goes on beside it; each ends with its home screen.
    void StartPopupChecking(bool playedStory, bool isIntersitialAdPlayed, bool fromLogin);
    // Without `endManualMode` it does nothing in manual mode.
    void FinishCurrentStage(bool endManualMode);
    void StartManualMode() { manualMode = true; }
    // Counts at the next wait.
    void BreakPopupChecking() { stopStageChecking = true; }

private:
    Routine checkPendingStage(Ref<HomeScreen> worldMain);
    void OfferVideos(const HomeScreen& worldMain);

    Map<PopupStage, Stage> stages;
    bool hasPopup = false, inAnyStage = false, stopStageChecking = false, manualMode = false;
    bool hasStory = false, fromLogin = false, isIntersitialAdPlayed = false;
};

}  // namespace ui
