/*
 * Decides on which side a start begins, and carries the player between the sides afterwards.
 * LaunchRoute reads the remembered user kind and last side, asks the server's switch if there is
 * no last side, and changes the state itself. Later moves go through Switch, which lets one run at
 * a time: RunSwitch covers the screen and changes the state, and the completion or the Watchdog
 * calls EndSwitch. A ticket number decides which of these two still counts. When a state was
 * entered but has nothing to show, the player is moved on, in the end to the restaurants.
 */
#include "game/second_game/bridge/brenvik_entry_model.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/outside/device.h"
#include "engine/scene/outside.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/core/debug_util.h"
#include "game/framework/my_main.h"
#include "game/progress/energy_model.h"
#include "game/second_game/bridge/brenvik_bi_mapper.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/bridge/state_brenvik_home.h"
#include "game/second_game/framework/launch_profiler.h"
#include "game/second_game/framework/ui_view.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/views/brenvik_transition.h"
#include "game/second_game/views/host_canvas.h"
#include "game/services/gm_setting_model.h"

namespace second_game {

static Fsm& States() { return MyMain::myGame().Fsm; }

// --- what is remembered ----------------------------------------------------------------------------------------------

HomeKind HomeKindMemory::Current() {
    auto stored = HomeKind(int(BrenvikEnv::Save().LastHomeKind));
    // The save holds a bare number. One that names no side reads as None, and the launch then
    // chooses as if for the first time.
    return stored == HomeKind::Qv6 || stored == HomeKind::Brenvik ? stored : HomeKind::None;
}

void HomeKindMemory::SetCurrent(HomeKind kind) {
    StorageBrenvik& save = BrenvikEnv::Save();
    // One bit for each side, and bits are only added. Counting None as 0, Qv6 sets 1 << 1 = 2 and
    // Brenvik 1 << 2 = 4, so 6 means that he has seen both. This stands before the early return
    // below, so the visit is noted even when the side is unchanged.
    save.VisitedHomeMask = save.VisitedHomeMask | 1 << int(kind);
    // Zero means not yet entered, so later visits keep the first time.
    if (kind == HomeKind::Brenvik && save.FirstBrenvikEnterMs == 0)
        save.FirstBrenvikEnterMs = BrenvikEnv::GetCurrentTimestampMs();
    if (save.LastHomeKind == int(kind)) return;
    save.LastHomeKind = int(kind);
    DebugUtil::Log("[主页记忆] 记下本次所在玩法侧：{0}", NameOf(kind));
}

bool HomeKindMemory::HasVisited(HomeKind kind) {
    // The shift binds before &, and & before &&. None has no visit to ask for, though its bit
    // could be tested.
    return kind != HomeKind::None && BrenvikEnv::Save().VisitedHomeMask & 1 << int(kind);
}

UserKind UserKindMemory::Current() {
    auto stored = UserKind(int(BrenvikEnv::Save().UserKind));
    return stored == UserKind::Old || stored == UserKind::New ? stored : UserKind::None;
}

void UserKindMemory::SetCurrent(UserKind kind) {
    auto stored = UserKind(int(BrenvikEnv::Save().UserKind));
    // Setting the same kind again does nothing. Another kind is logged and refused, so the first
    // one decided stays in the save.
    if (stored == kind) return;
    if (stored != UserKind::None)
        return DebugUtil::LogError("[身份记忆] 试图把身份从 {0} 改成 {1} —— 已拒绝。身份只能定一次", NameOf(stored),
                                   NameOf(kind));
    BrenvikEnv::Save().UserKind = int(kind);
    DebugUtil::Log("[身份记忆] 定下玩家身份：{0}", NameOf(kind));
}

// --- the launch ------------------------------------------------------------------------------------------------------

Task<bool> NewUserQv6Switch::FetchAsync() {
    GMSettingModel& server = GMSettingModel::Instance();
    // Looks once a frame until the settings are there, and doesn't wait at all if they already
    // are. The continue below still passes through NextFrame. After TimeoutSeconds the answer is
    // false, the same as no hit, so a slow server can't hold up the start for longer.
    for (RealSeconds deadline(TimeoutSeconds); !server.Ready; co_await NextFrame()) {
        if (!deadline.IsOver()) continue;
        DebugUtil::Log("[审核分流] 总配置 {0}s 未返回，照常", TimeoutSeconds);
        co_return false;
    }
    const Json& value = server.Settings[Key];
    int version = Outside<HostDevice>().Facts().versionCode;
    bool isHit = IsHit(value, version);
    DebugUtil::Log("[审核分流] {0} = {1}，本包 {2} → {3}", Key, value.IsNone() ? "" : value.ToText(), version,
                   isHit ? "新用户进 qv6" : "照常");
    co_return isHit;
}

// The platform's entry may be a list, or one text with commas: "12,15" hits for version 15 and not
// for 1, as whole pieces are compared. A lone number works too, since it is first turned into
// text. A piece that isn't a number matches no version.
bool NewUserQv6Switch::IsHit(const Json& config, int localVersion) {
    auto written = [](const Json& value) { return value.AsText(value.ToText()); };
    auto isLocal = [&](const Text& piece) { return ParseInt(piece) == localVersion; };
    const Json& versions = config[GMSettingModel::PlatformKey];
    if (versions.IsNone()) return false;
    if (versions.GetKind() == Json::Kind::List) return std::ranges::any_of(versions, isLocal, written);
    return std::ranges::any_of(Split(written(versions), ","), isLocal);
}

Task<> BrenvikEntryModel::LaunchRoute(FsmParamDecoration loginParam, bool wasNewInstall) {
    EventBus::Send(EVENT_UI_CLOSE_ALL_VIEW());  // who is sent back to the login may have had some open
    // Settled before the first co_await and before the kind is read below. A player who already
    // has a kind keeps it, whatever wasNewInstall says now.
    if (UserKindMemory::Current() == UserKind::None)
        UserKindMemory::SetCurrent(wasNewInstall ? UserKind::New : UserKind::Old);
    HomeKind last = HomeKindMemory::Current(), side = last;
    // Only a player without a remembered side gets here. An old one goes to the restaurants
    // without waiting, because && skips the fetch. A new one begins in the second game unless the
    // server's switch hits.
    if (last == HomeKind::None) {
        bool beginsInPuzzle = UserKindMemory::Current() == UserKind::New && !co_await NewUserQv6Switch::FetchAsync();
        side = beginsInPuzzle ? HomeKind::Brenvik : HomeKind::Qv6;
    }
    DebugUtil::Log("[启动分流] 身份={0} 上次={1} → {2}", NameOf(UserKindMemory::Current()), NameOf(last), NameOf(side));

    if (side == HomeKind::Qv6) {
        HomeKindMemory::SetCurrent(HomeKind::Qv6);
        BrenvikHostCanvas::Hide();
        Instance().pendingLoginParam = {};  // of an earlier login
        States().ChangeState(FsmStateType::Decoration, loginParam);
        co_return;
    }
    // Kept until he first leaves for the restaurants: ExitToQv6 takes it then.
    Instance().pendingLoginParam = loginParam;
    // The very first start goes straight into a level. Later ones do so only if ResumeNewbieLevel
    // agrees, and else open the lobby.
    Instance().LaunchIntoSecondGame(last == HomeKind::None || ResumeNewbieLevel(last));
}

// The state is the current one, but its entry has failed or was refused: it has nothing to show.
static bool IsStrandedIn(FsmStateType state) {
    if (States().CurrentType() != state) return false;
    if (state == FsmStateType::Tessart) return !PlayOne::GetCurrentActive();
    return state == FsmStateType::BrenvikHome && Brenvik::UIManager::Instance().OpenedCount() == 0;
}

static void TellThatLevelFailed() { GamePlayBridge::Instance().ShowNoticePopup("UI_state_failed_text"); }

// Such a state must not hold the player, at this start and every other. But he may have tried again meanwhile.
static Task<> LeaveUnlessEntered(FsmStateType state, Task<> entry) {
    bool isEntered = co_await DoneWithin(entry, BrenvikEntryModel::SwitchTimeout * 1000);
    if (!isEntered && IsStrandedIn(state)) BrenvikEntryModel::ExitToQv6();
}

// This doesn't go through Switch: the loading screen covers the change instead of the overlay, and
// IsSwitching stays false.
void BrenvikEntryModel::LaunchIntoSecondGame(bool intoLevel) {
    if (intoLevel) BrenvikHostRuntime::RefreshUserGroups();
    BrenvikBiMapper::SideSwitch(true, "launch");
    FsmStateType state = intoLevel ? FsmStateType::Tessart : FsmStateType::BrenvikHome;
    TaskSource<> entered;
    auto onEntered = [entered, state] {
        // An entry that shows nothing leaves the task open, so LeaveUnlessEntered waits out its
        // time and then acts. The loading screen goes in either case.
        if (!IsStrandedIn(state)) entered.Finish();
        UILoadingController::Hide(true);
        LaunchProfiler::Finish("首屏");
    };
    if (intoLevel)
        States().ChangeState(state, TessartFsmParam(BrenvikEnv::GetCurrentMainLevel()), false, onEntered);
    else
        States().ChangeState(state, {}, false, onEntered);
    LeaveUnlessEntered(state, entered.GetTask());
}

// Only for a new player whose last side was this one, while still in the newbie streak. A life
// still owed counts as spent: with 1 life and 1 owed, 1 > 1 fails and he starts in the lobby,
// while 2 lives are enough. Unlimited energy passes without counting.
bool BrenvikEntryModel::ResumeNewbieLevel(HomeKind last) {
    if (last != HomeKind::Brenvik || UserKindMemory::Current() != UserKind::New) return false;
    const EnergyModel& lives = EnergyModel::Instance();
    int owed = BrenvikEnv::OwesALife() ? 1 : 0;
    return BrenvikEnv::InNewbieStreak(BrenvikEnv::GetCurrentMainLevel()) &&
           (lives.IsEnergyUnlimited() || lives.EnergyNumber() > owed);
}

// --- changing sides --------------------------------------------------------------------------------------------------

void BrenvikEntryModel::Switch(SideChange change) {
    // A dropped change runs none of its callbacks, afterChange included, so callers can't count on
    // them.
    if (IsSwitching() || (!change.force && States().CurrentType() == change.target)) return;
    // Set before RunSwitch starts, as that first waits for the overlay. A second tap during this
    // wait is dropped.
    Instance().switching = true;
    Instance().RunSwitch(std::move(change));
}

Task<> BrenvikEntryModel::RunSwitch(SideChange change) {
    try {
        co_await BrenvikTransition::Show();
        if (change.beforeChange) co_await change.beforeChange();
        // Taken after the waits and just before the change. If this switch holds 5, EndSwitch
        // raises the counter to 6, and a completion that comes later finds 5 != 6 and returns.
        int ticket = ++switchTicket;
        auto complete = [this, ticket, target = change.target, afterChange = change.afterChange] {
            if (ticket != switchTicket) return;
            // Guarded, so that a failing callback can't keep EndSwitch from lifting the overlay.
            // The switch still counts as under way here, so a further Switch from inside
            // afterChange is dropped.
            Guarded("[玩法切换] what was to follow failed", afterChange);
            EndSwitch(target);
        };
        // lateParam is called only now, so a switch that was dropped or failed earlier hasn't used
        // up what it hands out.
        States().ChangeState(change.target, change.lateParam ? change.lateParam() : change.param, change.force,
                             complete);
        // If the completion has already run inside ChangeState, the ticket is stale and the loop
        // ends at its first test.
        Watchdog(change.target, ticket);
    } catch (...) {
        // A failure in the overlay, in beforeChange or in the change itself ends here. Without
        // EndSwitch the flag would stay set, and later moves would all be dropped.
        LogCaught(Format("[玩法切换] 切到 {0} 失败", NameOf(change.target)));
        EndSwitch(change.target);
    }
}

Task<> BrenvikEntryModel::Watchdog(FsmStateType target, int ticket) {
    constexpr double LongSeconds = 1;
    RealSeconds deadline(SwitchTimeout), isLong(LongSeconds);
    // Runs until the ticket changes. At the deadline it calls EndSwitch itself, which raises the
    // counter and so ends this loop too.
    for (bool isCovered = true; ticket == switchTicket; co_await NextFrame()) {
        // The restaurants may have much to fetch. Then their loading screen tells how far they are.
        if (isCovered && isLong.IsOver() && UILoadingController::IsShown()) {
            isCovered = false;
            BrenvikTransition::Hide();
        }
        if (!deadline.IsOver()) continue;
        DebugUtil::LogError("[玩法切换] 切到 {0} 超过 {1}s 没有完成（多半是新状态 PreEnter 抛了异常），强制撤遮罩",
                            NameOf(target), SwitchTimeout);
        EndSwitch(target);
    }
}

// If their files couldn't be fetched, he still belongs to this side, which needs no network: the next login leads here.
static void OnRestaurantsEntered() {
    EventBus::Send(EVENT_UI_CLOSE_ALL_VIEW());
    BrenvikHostCanvas::Hide();
    if (!UIManager::GetOpenedWindow<UINetworkErrorController>()) HomeKindMemory::SetCurrent(HomeKind::Qv6);
}

// From a level that has nothing to show he goes back to the lobby, and from such a lobby to the restaurants.
void BrenvikEntryModel::EndSwitch(FsmStateType target) {
    // Makes the pending completion and the Watchdog of this switch stale, whichever of them
    // called.
    ++switchTicket;
    // Cleared before the fallback below, which is a Switch of its own and would otherwise be
    // dropped.
    switching = false;
    // Asks for the state he is really in, not the target: a failed change may have left him
    // elsewhere.
    if (States().CurrentType() == FsmStateType::Decoration) OnRestaurantsEntered();
    BrenvikTransition::Hide();
    LaunchProfiler::Finish("首屏");
    if (!IsStrandedIn(target)) return;
    target == FsmStateType::Tessart ? BackToBrenvikHome(TellThatLevelFailed) : ExitToQv6();
}

void BrenvikEntryModel::EnterBrenvikHome() {
    // Reported only when no switch is running, since the move below would be dropped then.
    // ExitToQv6 does the same.
    if (!IsSwitching()) BrenvikBiMapper::SideSwitch(true, "qv6_home");
    BackToBrenvikHome();
}

void BrenvikEntryModel::ExitToQv6() {
    if (!IsSwitching()) BrenvikBiMapper::SideSwitch(false, "brenvik_home");
    auto arrival = [] {
        // Taken out as it is used: the first exit after a start on this side gets the login's
        // parameter, and later ones a default one.
        AnyFsmParam ofLogin = std::exchange(Instance().pendingLoginParam, {});
        return ofLogin ? ofLogin : FsmParamDecoration();
    };
    Switch({.target = FsmStateType::Decoration, .lateParam = arrival});
}

void BrenvikEntryModel::BackToBrenvikHome(Function<void()> afterChange) {
    Switch({.target = FsmStateType::BrenvikHome, .afterChange = afterChange});
}

void BrenvikEntryModel::EnterLevel(int levelId) { Switch({FsmStateType::Tessart, TessartFsmParam(levelId)}); }

// Waits at most two seconds for the views to close. Those still open then are only logged, and the
// lobby is rebuilt all the same.
static Task<> CloseAllBrenvikViews() {
    constexpr double LongestSeconds = 2;
    EventBus::Send(EVENT_UI_CLOSE_ALL_VIEW());
    Brenvik::UIManager& views = Brenvik::UIManager::Instance();
    for (RealSeconds deadline(LongestSeconds); views.OpenedCount() > 0 && !deadline.IsOver();) co_await NextFrame();
    if (views.OpenedCount() > 0)
        DebugUtil::Log("[Brenvik] 重建大厅：还有 {0} 个界面 2 秒内没关掉", views.OpenedCount());
}

void BrenvikEntryModel::ReloadBrenvikHome() {
    // Without force, Switch would drop this when the lobby is already the current state. The views
    // close behind the overlay, before the change.
    Switch({.target = FsmStateType::BrenvikHome, .beforeChange = CloseAllBrenvikViews, .force = true});
}

}  // namespace second_game
