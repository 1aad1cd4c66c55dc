// Four texts under a key, for what has no record of its own in the save. Before the save is read there are none.
#pragma once

#include "game/save/meta/player_records.h"

namespace CommonUtils {

void SetExtensionData(TextView key, const Text& parm1, const Text& parm2, const Text& parm3, const Text& parm4);
// Null when there is none.
StorageExtensionData* GetExtensionData(TextView key);

}  // namespace CommonUtils
