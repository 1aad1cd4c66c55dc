// How the level rush is tied into the rooms below it.
#include "game/cooking/level/in_level_events.h"
#include "game/events/level_rush/level_rush_controller.h"
#include "game/events/level_rush/level_rush_schedule_ui_controller.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::level_rush {

// Lets levels ask about the rush through EventInLevel; each call asks the model anew.
class RushForLevels : public EventInLevel {
    bool IsActivityOpened() const override { return Rush().IsActivityOpened(); }
};

// A singleton owns the adapter, so the pointer given to InLevelEvents stays valid after
// EnterFeature returns.
struct RushTies : Singleton<RushTies> {
    RushForLevels forLevels;
};

void EnterFeature() {
    constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH;
    ActivityModel::Enter<LevelRushActivityModel>({Kind}, &LevelRushController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = LevelRushButtonController::Create});
    InLevelEvents::Instance().LevelRush.Enter(&RushTies::Instance().forLevels);
    // Needs no check here, since AddProgress returns at once while the event is closed.
    WinEntries::Instance().Credits[WinCredit::LevelRush] = [](const LevelCollection&) { Rush().AddProgress(); };
    // The pendant must be made before the credit above runs, as it forecasts the win from the
    // uncredited record.
    WinEntries::Instance().Pendants[Kind] = LevelRushScheduleUIController::Create;
}

}  // namespace events::level_rush
