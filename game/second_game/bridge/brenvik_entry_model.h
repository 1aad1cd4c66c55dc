// The door between the two games. The player is always on one side: in the restaurants, or in the second game's lobby
// and levels. The launch chooses where he begins; every later move hides behind an overlay, one at a time.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/json.h"
#include "game/core/singletons.h"
#include "game/framework/fsm_param_decoration.h"

namespace second_game {

ENUM(HomeKind, None, Qv6, Brenvik)
ENUM(UserKind, None, Old, New)

// The side that he was on last.
struct HomeKindMemory {
    static HomeKind Current();
    static void SetCurrent(HomeKind kind);
    static bool HasVisited(HomeKind kind);
};

// Whether he was new when the game first had two sides. It is decided once.
struct UserKindMemory {
    static UserKind Current();
    static void SetCurrent(UserKind kind);
};

// The server may send the new players of some versions to the restaurants.
struct NewUserQv6Switch {
    static constexpr TextView Key = "newUserToQv6";
    static constexpr int TimeoutSeconds = 3;

    static Task<bool> FetchAsync();
    static bool IsHit(const Json& config, int localVersion);
};

class BrenvikEntryModel : public Singleton<BrenvikEntryModel> {
public:
    static constexpr int SwitchTimeout = 10;  // seconds

    struct SideChange {
        FsmStateType target;
        AnyFsmParam param{};
        Function<Task<>()> beforeChange{};    // behind the overlay
        Function<AnyFsmParam()> lateParam{};  // in place of the parameter, at the moment of the change
        Function<void()> afterChange{};
        bool force = false;  // also into the state that is current
    };

    static Task<> LaunchRoute(FsmParamDecoration loginParam, bool wasNewInstall);
    // Whether a start on this side goes straight into a level.
    static bool ResumeNewbieLevel(HomeKind last);

    // Each is dropped while another is under way.
    static void Switch(SideChange change);
    static void EnterBrenvikHome();
    static void ExitToQv6();
    static void BackToBrenvikHome(Function<void()> afterChange = {});
    static void EnterLevel(int levelId);
    // Closes all views, and enters the lobby anew.
    static void ReloadBrenvikHome();
    static bool IsSwitching() { return Instance().switching; }

private:
    void LaunchIntoSecondGame(bool intoLevel);
    Task<> RunSwitch(SideChange change);
    Task<> Watchdog(FsmStateType target, int ticket);
    void EndSwitch(FsmStateType target);

    bool switching = false;
    int switchTicket = 0;           // tells a switch's own completion from a late one
    AnyFsmParam pendingLoginParam;  // for the restaurants' first visit, after a start on this side
};

}  // namespace second_game
