// What both the developer menu and the console offer.
#pragma once

#include "engine/base/text.h"
#include "engine/base/value_type.h"
#include "engine/scene/task.h"
#include "game/core/resource_id.h"
#include "game/rooms.h"

namespace debug {

// By their names in the document; none before the save has been read.
Map<Text, AnyValue> RootsOfSave();

// The server gets an empty save, or it would hand the old one back. The log tells when it can't be reached.
Task<> ClearSaveOnServer();

void TellTester(const Text& message);
// The home screen shows what was changed beneath it: in its bars, or on its Play button and in the town.
void TellBars(const List<ResourceId>& changed);
void TellOfProgress();
// With the present save on both sides.
void SimulateProfileConflict(bool isForced);
// Into the log and the clipboard.
void ListDownloadedFiles();
void ShowDiskFullNotice();

}  // namespace debug
