#include "game/config/user_group_config_manager.h"

#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

static void SaveUserGroups(const SGetSegmentationConfig& answer) {
    StorageCommon& common = GetStorage<StorageCommon>();
    common.CampaignTypeCode = answer.campaignTypeCode;
    for (const auto& [key, group] : answer.groupIdData) common.RemoteGroupIdDatas.Set(key, group);
}

void UserGroupConfigManager::Request(const List<Text>& configNames, Answered callback, bool onlyGroupConfig) {
    CGetSegmentationConfig request;
    request.configKey = configNames;
    request.onlyGroupConfig = onlyGroupConfig;
    APIManager::Instance().Send<CGetSegmentationConfig, SGetSegmentationConfig>(
        request,
        [callback](const SGetSegmentationConfig& answer) {
            callback(true, &answer);
            SaveUserGroups(answer);
        },
        [callback](ErrorCode, const Text& error, const auto&) {
            DebugUtil::LogError("### SGetSegmentationConfig response Error ###{0}", error);
            callback(false, nullptr);
        });
}

}  // namespace config
