// What ended events leave in the save goes when nothing can be paid out of it any more: so that the save stops growing.
#pragma once

#include "game/net/messages/activity.h"

namespace live {

// With each list from the server: notes since when an event of the save is no longer in it.
void NoteEndedEvents(const List<ResActivity>& listed);

// Home has paid what events still owed: the records that the server has not listed for two months may go.
void LetGoOfPaidEvents();

// At the start, before anything refers to the records: those go that may.
void ForgetEndedEvents();

}  // namespace live
