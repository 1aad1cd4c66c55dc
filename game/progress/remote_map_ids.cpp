/*
 * Finds the settings row whose LocalId is the given restaurant and returns its RemoteId. Without a
 * row the id is returned unchanged, so a restaurant with its own files needs none.
 */
#include "game/progress/remote_map_ids.h"

#include "engine/base/record.h"
#include "game/config/cooking/find_row.h"
#include "game/core/settings/kept_settings.h"

RECORD(progress::QVMapInfo)
RECORD(progress::QVMapSetting)

namespace progress {

QVMapSetting& QVMapSetting::Instance() { return KeptSettings<QVMapSetting>(); }

}  // namespace progress

int CommonUtils::GetRemoteResMapId(int localId) {
    using progress::QVMapInfo;
    const QVMapInfo* info = FindRow(progress::QVMapSetting::Instance().MapInfos, &QVMapInfo::LocalId, localId);
    return info ? info->RemoteId : localId;
}
