/*
 * The spot is on as soon as one listed mail has the stored state 0; an empty list turns it off.
 */
#include "game/ui/spare/red_spot_system.h"

#include "game/net/messages/mail.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace ui {

void RedSpotSystem::SetEmailRedSpot(const Map<Text, Mail>& listMail) {
    const auto& states = GetStorage<StorageGlobal>().Mail.MailState;
    emailRedSpotState = std::ranges::any_of(listMail.Keys(), [&](const Text& id) { return states.Get(id) == 0; });
    GetEmailRedSpot();
}

}  // namespace ui
