/*
 * Sends the question for the player's groups and spreads the answer. Both forms of Request fill a
 * message and hand it to AskForUserGroups, which tells the caller, then notes the groups in
 * StorageCommon and reports each to UserGroupNews. A failure is reported and logged before the
 * caller hears of it.
 */
#include "game/config/user_group_config_manager.h"

#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

static void AskForUserGroups(const CGetSegmentationConfig& request, UserGroupConfigManager::Answered callback) {
    APIManager::Instance().Send<CGetSegmentationConfig, SGetSegmentationConfig>(
        request,
        [callback, isOwn = request.configGroupId.empty()](const SGetSegmentationConfig& answer) {
            // The caller comes first, so in its callback RemoteGroupIdDatas still holds the former
            // groups; it should read the new ones from the answer.
            callback(true, &answer);
            StorageCommon& common = GetStorage<StorageCommon>();
            if (isOwn) common.CampaignTypeCode = answer.campaignTypeCode;
            for (const auto& [key, group] : answer.groupIdData) {
                common.RemoteGroupIdDatas.Set(key, group);
                UserGroupNews::GroupAssigned(key, group);
            }
        },
        [callback](ErrorCode, const Text& error, const auto&) {
            UserGroupNews::RequestFailed(error);
            DebugUtil::LogError("### SGetSegmentationConfig response Error ###{0}", error);
            callback(false, nullptr);
        });
}

void UserGroupConfigManager::Request(const List<Text>& configNames, Answered callback, bool onlyGroupConfig) {
    CGetSegmentationConfig request;
    request.configKey = configNames;
    request.onlyGroupConfig = onlyGroupConfig;
    AskForUserGroups(request, callback);
}

void UserGroupConfigManager::Request(const Map<Text, uint32_t>& configs, Answered callback, bool onlyGroupConfig) {
    if (configs.empty()) return;
    CGetSegmentationConfig request;
    request.configKey = configs.Keys();
    request.configGroupId = configs;
    request.onlyGroupConfig = onlyGroupConfig;
    AskForUserGroups(request, callback);
}

}  // namespace config
