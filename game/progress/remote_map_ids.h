// The number under which a restaurant's files are kept: its own, unless it uses the pictures and music of another.
#pragma once

#include "engine/base/list.h"
#include "game/rooms.h"

namespace progress {

struct QVMapInfo {
    int LocalId{};
    int RemoteId{};
};

struct QVMapSetting {
    static constexpr const char* Path = "Settings/QVMapSetting";
    static QVMapSetting& Instance();

    List<QVMapInfo> MapInfos;
};

}  // namespace progress

namespace CommonUtils {

int GetRemoteResMapId(int localId);

}  // namespace CommonUtils
