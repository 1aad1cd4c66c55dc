// What ended events leave in the save goes when nothing can be paid out of it any more: so that the save stops growing.
#pragma once

#include "game/net/messages/activity.h"

namespace live {

// With each list from the server: notes since when an event of the save is no longer in it.
void NoteEndedEvents(const List<ResActivity>& listed);

// At the start, before anything refers to the records: those go that the server has not listed for two months. The
// player has been back since then, and has got what they still owed him.
void ForgetEndedEvents();

}  // namespace live
