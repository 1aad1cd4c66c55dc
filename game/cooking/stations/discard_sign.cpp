#include "game/cooking/stations/discard_sign.h"

#include "engine/ui/label.h"
#include "game/core/utils/utils.h"
#include "game/services/set_model.h"

namespace cooking {

// The choice is made in the pause, over the kitchen.
void DiscardSign::Created() {
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshUI, this, &DiscardSign::Refresh);
}

void DiscardSign::Refresh() {
    node->Get<Label>()->text = Utils::TimesText(services::SetModel::Instance().TapsToDiscard());
}

}  // namespace cooking
