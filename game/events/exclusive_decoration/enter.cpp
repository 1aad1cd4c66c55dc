// How the exclusive decoration is tied into the rooms below it.
#include "game/deco/deco_hooks.h"
#include "game/events/exclusive_decoration/exclusive_windows.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"

namespace events::exclusive_decoration {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_EXCLUSIVE_DECORATION;

// Ties in the model, the button and two pop-up stages. Each stage reports a window only if its Try
// method says that it has opened one.
void EnterFeature() {
    ActivityModel::Enter<ExclusiveDecorationActivityModel>({Kind}, &ExclusiveDressUpController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = ExclusiveDressUpButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenExclusiveDecoration,
                        [](const HomeArrival&) { return PopResult::WindowIf(Exclusive().TryAutoOpen()); });
    // This stage pays for events that have ended, so it must not be made to depend on the event
    // being open.
    PopupManager::Enter(PopupStage::CheckAutoClaimmExclusiveDecorationRewards,
                        [](const HomeArrival&) { return PopResult::WindowIf(Exclusive().TryAutoClaim()); });
    // The check is static and goes through the saved records itself, so it needs no running event.
    DecoHooks::IsFreeTrial.Enter(ExclusiveDecorationActivityModel::IsFreeTrial);
}

}  // namespace events::exclusive_decoration
