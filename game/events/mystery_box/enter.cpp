// How the mystery box is tied into the rooms below it.
#include "game/cooking/start/level_start_hooks.h"
#include "game/events/mystery_box/mystery_box_windows.h"
#include "game/events/shared/level_hat.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::mystery_box {

// Holds no state: it passes the level's questions and steps on to the one Box(), so the level code
// needs to know just the MysteryBoxInLevel interface.
class BoxInLevel : public MysteryBoxInLevel {
    bool IsActivityOpened() const override { return Box().IsActivityOpened(); }
    Text ActivityId() const override { return Box().ActivityId; }
    List<BoostTypeEnum> GetActivedBuffs() const override { return Box().GetActivedBuffs(); }
    int GetWinLevelContinuousAmount() const override { return Box().GetWinLevelContinuousAmount(); }
    void SaveCurrentWinCount() override { Box().SaveCurrentWinCount(); }
    void RecoveryWinCount() override { Box().RecoveryWinCount(); }
    void ResetSaveWinCount() override { Box().ResetSaveWinCount(); }
    void Reset() override { Box().Reset(); }

    void OpenWarning(const FailWarning& warning) override {
        OpenOfBox<MysteryBoxWarningUIController>("MysteryBoxWarningUI", warning);
    }
    void CreateTargetPanel(Ref<Node> parent, LevelCollection&) override {
        // This pendant shows the streak as it stands; the one for the win screen below starts one
        // win lower and grows.
        MysteryBoxScheduleUIController::Create(parent, MysteryBoxPosition::LevelTarget);
    }
    Ref<Node> CreateSmallFoodWidget(Ref<Node> parent) override {
        return CreateFrom<MysteryBoxGameUICakeController>(Box().GetResFolder() + "/MysteryBoxGameUI_cake", parent)
            ->node;
    }
};

// Ties the box to the activity list, the event buttons, the win screen, the running level and the
// level's start panel.
void EnterFeature() {
    constexpr EActivityType kind = EActivityType::OPS_EVENT_TYPE_MYSTERY_BOX;
    ActivityModel::Enter<MysteryBoxActivityModel>({kind}, [] { MysteryBoxUIController::Open(); });
    EventButtons::Enter({.kinds = {kind}, .create = MysteryBoxButtonController::Create});
    WinEntries::Instance().Pendants[kind] = [](Ref<Node> parent, LevelCollection&) {
        Ref pendant = MysteryBoxScheduleUIController::Create(parent, MysteryBoxPosition::LevelWin);
        // Create() gives null for a closed event, which becomes an empty optional, so the win
        // screen gets no widget.
        return pendant ? std::optional(pendant->AsWinWidget()) : std::nullopt;
    };
    BoxInLevel* inLevel = new BoxInLevel;
    // The object is used long after this function ends, so it is kept for the whole run.
    KeepForTheRun(inLevel);
    InLevelEvents::Instance().MysteryBox.Enter(inLevel);
    // The hook is added under the same object. Whether the event is open is asked when a panel is
    // built, not here, as that can change during the run.
    LevelStartHooks::Instance().PanelBuilt.Add(inLevel, [](Ref<Node> anchor) {
        if (Box().IsActivityOpened())
            CreateLevelHat(Box().GetResFolder() + "/MysteryBoxLevelHat", anchor, Box().GetWinLevelContinuousAmount());
    });
}

}  // namespace events::mystery_box
