// How the win streak is tied into the rooms below it.
#include "game/cooking/start/level_start_hooks.h"
#include "game/events/win_streak/win_streak_widgets.h"
#include "game/events/win_streak/win_streak_windows.h"
#include "game/live/activity_type.h"

namespace events::win_streak {

// Passes the calls from a level on to the streak's model, windows and widgets. It keeps no state
// of its own, so each answer is that of the model at that moment.
class StreakForLevels : public WinStreakInLevel {
    bool IsActivityOpened() const override { return Streak().IsActivityOpened(); }
    Text ActivityId() const override { return Streak().ActivityId; }
    List<BoostTypeEnum> GetActivedBuffs() const override { return Streak().GetActivedBuffs(); }
    void SaveCurrentWinCount() override { Streak().SaveCurrentWinCount(); }
    void RecoveryWinCount() override { Streak().RecoveryWinCount(); }
    void ResetSaveWinCount() override { Streak().ResetSaveWinCount(); }

    void OpenWarning(const FailWarning& warning) override { OpenStreakWarning(warning); }
    Ref<Node> CreateSmallFoodWidget(Ref<Node> parent) override { return CreateCakeWidget(parent); }
    Ref<Node> CreateBuffWidget(Ref<Node> parent, LevelCollection&, BoostTypeEnum boost, Ref<Node> icon) override {
        return WinStreakGameUIController::Create(parent, boost, icon);
    }
    void OpenStartPanel(Ref<Node> parent, int levelId, int) override {
        WinStreakStartUiScheduleController::Open(parent, levelId);
    }
};

// Holds the adapter for as long as the singleton lives, because EnterFeature hands out its
// address.
struct StreakTies : Singleton<StreakTies> {
    StreakForLevels forLevels;
};

void EnterFeature() {
    // The event's type is registered together with the function that opens its description window.
    ActivityModel::Enter<WinStreakActivityModel>({EActivityType::OPS_EVENT_TYPE_WIN_STREAK},
                                                 &WinStreakActivityDescriptionController::Open);
    InLevelEvents::Instance().WinStreak.Enter(&StreakTies::Instance().forLevels);
    // The hook can stay in place while the event is closed, since CreateHat checks for that each
    // time a panel is built. The singleton is passed along as the hook's owner.
    LevelStartHooks::Instance().PanelBuilt.Add(&StreakTies::Instance(), [](Ref<Node> anchor) { CreateHat(anchor); });
}

}  // namespace events::win_streak
