/*
 * Fetches the settings as a JSON document, keeps them if they can be read, and then has the
 * application's version checked. Success and failure end in the same step, so whoever waits for
 * Ready isn't held up by a failed request.
 */
#include "game/services/gm_setting_model.h"

#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"

namespace services {

void GMSettingModel::Fetch() {
    // After a failure the check runs on the settings held so far, at first an empty object.
    auto finish = [this] {
        Ready = true;
        CheckAppVersion();
    };
    CGetConfig request;
    request.route = Route;
    APIManager::Instance().Send<CGetConfig, SGetConfig>(
        request,
        [this, finish](const SGetConfig& answer) {
            Take(answer.config ? answer.config->json : Text());
            finish();
        },
        [finish](ErrorCode code, const Text& text, const Maybe<SGetConfig>&) {
            DebugUtil::Log("[GMSettings] 请求失败 errno = {0} errmsg = {1}", NameOf(code), text);
            finish();
        });
}

void GMSettingModel::Take(const Text& document) {
    DebugUtil::Log("[GMSettings] {0}", document);
    if (document.IsEmpty()) return;
    // This text is for a document that parses but is, say, a list.
    Text problem = "it is no object";
    Json read = Json::Parse(document, &problem);
    if (read.GetKind() != Json::Kind::Object) return DebugUtil::LogError("[GMSettings] 解析失败：{0}", problem);
    Settings = read;
}

void GMSettingModel::CheckAppVersion() {
    const Json& supported = Instance().Settings["minSupportAppVer"];
    // Without such an object, as after a failed first fetch, the version check starts with no
    // requirements given.
    if (supported.GetKind() == Json::Kind::Object)
        VersionManager::Instance().ApplyMinSupportAppVer(supported.ToText());
    else
        VersionManager::Instance().CheckAppVersion({}, 0);
}

}  // namespace services
