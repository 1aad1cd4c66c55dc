// How the race is tied into the rooms below it.
#include "game/cooking/level/level_collection.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/events/race/windows/race_main_window.h"
#include "game/events/race/windows/race_notices.h"
#include "game/events/race/windows/race_widgets.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/net/api_manager.h"
#include "game/ui/res_util.h"

namespace events::race {

constexpr EActivityType RaceKind = EActivityType::OPS_EVENT_TYPE_EXPRESS_COMPETE;
constexpr int PointsThatFly = 3;

// Holds the object that the level start hook gets as its listener. It has to outlast the call to
// EnterAtLevels, so it can't be a local there.
struct RaceTies : Singleton<RaceTies> {
    Object listener;
};

static PopResult TryAutoOpenNotice(const HomeArrival&) {
    // A true answer also marks the notice as given, so the window must open on this very call; the
    // next arrival gets False.
    if (!Race().TakeNotice()) return PopResult::False;
    ExpressCompeteNoticeController::Open();
    return PopResult::Window;
}

static PopResult TryAutoOpenReward(const HomeArrival&) {
    // Offline the track can't tell the rank, and so pays nothing for it.
    bool canPay = Race().IsActivityOpened() || APIManager::Instance().HasNetwork();
    // While the race is open the red point stands for a score box, which needs no network here.
    // After the end it stands for the rank reward, which does.
    if (!canPay || !Race().CanShowRedPoint()) return PopResult::False;
    ExpressCompeteRankingListMainUIController::OpenMainUI();
    PopupManager::Instance().BreakPopupChecking();
    return PopResult::Window;
}

static std::optional<WinReward> PointsOfWin(const LevelCollection& level) {
    // Zero comes from a race that is over, a level not started during it, or a config that pays
    // nothing. The win window then gets no row at all.
    int64_t points = Race().GetPlayerScore(level.LevelId);
    if (points == 0) return std::nullopt;
    constexpr ResourceId Coin = ResourceId::ExpressCompeteCoin;
    return WinReward{ResUtil::GetIcon(Coin, ResourceIconType::Big), points,
                     [](Ref<Node> from) { ResUtil::FlyToResBar(ResHostUI::LevelWinUI, Coin, PointsThatFly, from); }};
}

static void EnterAtLevels() {
    LevelStartHooks::Instance().Entered.Add(&RaceTies::Instance().listener, [](int levelId) {
        // GetPlayerScore pays only for levels counted here, so one that was never started during
        // the race earns nothing.
        if (Race().IsActivityOpened()) Race().AddEnterGameTimes(levelId);
    });
    WinEntries& win = WinEntries::Instance();
    // Row and credit both ask GetPlayerScore, so the points shown are the points added.
    win.Credits[WinCredit::ExpressCompete] = [](const LevelCollection& level) {
        Race().AddPlayerScore(Race().GetPlayerScore(level.LevelId));
    };
    win.Rows[WinRow::ExpressCompeteCoin] = PointsOfWin;
    win.Pendants[RaceKind] = ExpressCompeteRankingFloatingObjectController::Create;
}

// Only registers functions, without asking whether the race is open; the notice, reward and win
// functions find that out when they are called.
void EnterFeature() {
    ActivityModel::Enter<ExpressCompete2021ActivityModel>({RaceKind},
                                                          &ExpressCompeteRankingListMainUIController::OpenMainUI);
    EventButtons::Enter({.kinds = {RaceKind}, .create = ExpressCompeteButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenExpressCompeteNotice, TryAutoOpenNotice);
    PopupManager::Enter(PopupStage::CheckAutoOpenExpressCompeteReward, TryAutoOpenReward);
    EnterAtLevels();
}

}  // namespace events::race
