// How this room is tied into those below it.
#include "game/live/ended_events.h"
#include "game/ui/popup_manager.h"

namespace live {

void EnterFeature() { PopupManager::Instance().AllHadTheirTurn.Add(&PopupManager::Instance(), &LetGoOfPaidEvents); }

}  // namespace live
