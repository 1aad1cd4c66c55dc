/*
 * Fetches the player's A/B tests and splits each: the group goes into the common save, the payload
 * into the device's preferences. Either outcome of the request ends in one event, and on success
 * all tests are kept before it fires, so its listeners can read them at once. GetConfig reads from
 * the preferences alone and never asks the server.
 */
#include "game/config/ab_test_manager.h"

#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/net/messages/abtest_api.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

// Writing and reading share this name, so a test "x" lies under "ABTEST_x"; another prefix would
// lose sight of what devices already hold.
static Text ABTestPreference(TextView key) { return Format("{0}{1}", ABTestManager::ABTEST_CONFIG_PREFIX, key); }

static void KeepABTest(const Text& key, const ABTestData& test) {
    GetStorage<StorageCommon>().Abtests.Set(key, test.group);
    // The cipher takes no empty text.
    if (test.payload.IsEmpty())
        Engine::Current().preferences.SetText(ABTestPreference(key), "");
    else
        Utils::SaveToLocal(ABTestPreference(key), test.payload);
    DebugUtil::Log("### GetABTestConfigRequest response Success ### {0} : {1}", key, test.group);
}

static void FinishABTestRequest(bool success) {
    EventManager::Instance().Trigger<ABTestRequestFinishEvent>().Data(success).Trigger();
}

void ABTestManager::Init() {
    APIManager::Instance().Send<CGetABTestConfig, SGetABTestConfig>(
        {},
        [](const SGetABTestConfig& answer) {
            DebugUtil::Log("### GetABTestConfigRequest response Success ###");
            for (const auto& [key, test] : answer.abtestConfig) KeepABTest(key, test);
            FinishABTestRequest(true);
        },
        [](ErrorCode code, const Text& text, const auto&) {
            Text line = "### GetABTestConfigRequest response Error ###" + text;
            code == ErrorCode::NetworkError ? DebugUtil::Log("{0}", line) : DebugUtil::LogError("{0}", line);
            FinishABTestRequest(false);
        });
}

Text ABTestManager::GetConfig(TextView key) const {
    // The raw text is checked first because KeepABTest stores an empty payload without the cipher,
    // and ReadFromLocal should only get what SaveToLocal wrote.
    if (key.empty() || Engine::Current().preferences.GetText(ABTestPreference(key)).IsEmpty()) return "";
    return Utils::ReadFromLocal(ABTestPreference(key));
}

}  // namespace config
