#include "game/assets/op_utils.h"

#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace assets {

void OpUtils::UnloadObjFromBundleManager(TextView path) {
    if (path.empty()) return;
    try {
        ResourcesManager::Instance().ReleaseRes(ToLower(path), true);
    } catch (const std::exception& failure) {
        DebugUtil::LogError("{0}", path);
        DebugUtil::LogError("{0}", failure.what());
    }
}

}  // namespace assets
