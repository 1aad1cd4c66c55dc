// How Halloween's candy is tied into the rooms below it.
#include "game/cooking/results/result_hooks.h"
#include "game/events/candy/candy_in_level.h"
#include "game/events/candy/candy_windows.h"
#include "game/home/screen/event_buttons.h"

namespace events::candy {

// Gives the in-level part a lasting home, since InLevelEvents is handed only its address.
struct CandyTies : Singleton<CandyTies> {
    CandyInLevel inLevel;
};

void EnterFeature() {
    constexpr EActivityType Kind = HalloweenCandyInLevel::ActivityType;
    // The model gets its window's opener from here, so halloween_candy_model.h needs no knowledge
    // of the windows, which include it themselves.
    ActivityModel::Enter<HalloweenCandyModel>({Kind}, &HalloweenCandyCollectMainController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = HalloweenCandyButtonController::Create});
    InLevelEvents::Instance().HalloweenCandy.Enter(&CandyTies::Instance().inLevel);
    CreateCandyQuantity.Enter(CandyInLevel::CreateCompletedLine);
}

}  // namespace events::candy
