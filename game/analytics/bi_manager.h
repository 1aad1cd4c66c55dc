// The queue of analytics events. It keeps and uploads none yet.
#pragma once

#include "game/core/singletons.h"

namespace analytics {

enum class CommonGameEventType {
    CheckUpdateStart = 5,
    CheckUpdateSuccess = 6,
    CheckUpdateFailure = 7,
    HeadFileStart = 9,
    HeadFileSuccess = 10,
    HeadFileFailure = 11,
    HeadFileAbort = 12,
    HeadFileTimeout = 13,
    DownloadFileStart = 14,
    DownloadFileSuccess = 15,
    DownloadFileFailure = 16,
    NativeVersionChanged = 22,
    ProfileConflict = 23,
    ProfileConflictResolved = 24,
    ProfileCreateStart = 25,
    ProfileCreateSuccess = 26,
    ProfileCreateFailure = 27,
    ProfileGetStart = 28,
    ProfileGetSucess = 29,
    ProfileGetFailure = 30,
    ProfileReplaced = 31,
};

class BIManager : public Manager<BIManager> {
    COMPONENT(BIManager)
public:
    void SendCommonGameEvent(CommonGameEventType, const List<Text>& /*args*/ = {}) {}
};

}  // namespace analytics
