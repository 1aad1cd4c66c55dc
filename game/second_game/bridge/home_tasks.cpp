/*
 * Runs the lobby's popups as a single routine that walks a table of checks. A check opens its
 * window and hands back a test of whether that is open, and the routine polls the test each frame
 * before it moves on. The routine's handle is kept in the singleton, so a new start ends the
 * earlier run. The same conditions are also given to UnlockSystem as popup checkers.
 */
#include "game/second_game/bridge/home_tasks.h"

#include "game/core/debug_util.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/unlock_system.h"
#include "game/second_game/windows/sign_in.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace second_game {

// A check shows its popup and answers how to tell that this is open; or it shows nothing and answers none.
using IsPopupOpen = Function<bool()>;

static IsPopupOpen CheckSevenSign() {
    if (!BrenvikHomeTasks::CanPopSevenSign()) return {};
    SevenSignModel::NotePopup();
    BrenvikSignInController::Open();
    // The reward window counts as part of the sign-in, so the next popup waits until both are
    // closed.
    return [] { return BrenvikSignInController::IsOpen() || UIManager::GetOpenedWindow<CommonGetRewardController>(); };
}

static IsPopupOpen CheckNewIceBreak() {
    if (!NewIceBreakSystem::TryPopup()) return {};
    NewIceBreakSystem::DoPopup();
    return BrenvikLuckyBundleController::IsOpen;
}

static Routine RunPopupChain() {
    constexpr double AppearTimeoutSeconds = 3;
    constexpr std::pair<const char*, IsPopupOpen (*)()> Chain[] = {{"CheckSevenSign", CheckSevenSign},
                                                                   {"CheckNewIceBreak", CheckNewIceBreak}};
    co_await NextFrame();
    for (auto [name, check] : Chain) {
        IsPopupOpen isOpen;
        // A check that throws leaves `isOpen` empty, so the chain goes on to the next one.
        Guarded(Format("[Brenvik大厅] 弹窗链 {0} 异常", name), [&] { isOpen = check(); });
        if (!isOpen) continue;
        // A window may need some frames to appear. Without the deadline, one that never opens
        // would hold the chain for good; after it, the wait below ends at once.
        for (RealSeconds deadline(AppearTimeoutSeconds); !isOpen() && !deadline.IsOver();) co_await NextFrame();
        if (!isOpen()) DebugUtil::LogError("[Brenvik大厅] {0} 的弹窗没能打开，放行弹窗链", name);
        while (isOpen()) co_await NextFrame();
    }
}

void BrenvikHomeTasks::Start() {
    Stop();
    Instance().run = DelayTool::Instance().StartRoutine(RunPopupChain());
}

bool BrenvikHomeTasks::CanPopSevenSign() {
    if (!SevenSignModel::IsUnlocked()) return false;
    // With UnlockPop at 1 and DayPop earlier today this is false; with DayPop yesterday it is
    // true.
    return SevenSignModel::UnlockPop() <= 0 ||
           !BrenvikTime::IsSameDay(BrenvikEnv::GetCurrentTimestamp(), SevenSignModel::DayPop());
}

void BrenvikHomeTasks::RegisterUnlockCheckers() {
    UnlockSystem::Instance().RegisterPopupChecker(CanPopSevenSign);
    UnlockSystem::Instance().RegisterPopupChecker([] { return NewIceBreakSystem::TryPopup(); });
}

}  // namespace second_game
