/*
 * Fetches the server's announcements and answers whether an update or a present is to be shown,
 * and with which words. Take turns each announcement into an EventContent; Process reads its
 * conditions as JSON, which decide whether it is open, its type and its version. GetOpenState and
 * GetCustomizeMsg then look only at the first entry of the type they are asked for.
 */
#include "game/services/new_event_model.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "game/account/account_manager.h"
#include "game/assets/text_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/net/api_manager.h"
#include "game/net/messages/common.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/services/server_texts.h"

namespace services {

namespace announcements {

// All are tested, so that the log names each one that fails.
static bool PlayerMeets(const Json& conditions) {
    const StorageCommon& player = GetStorage<StorageCommon>();
    bool meetsAll = true;
    auto test = [&](TextView name, TextView what, auto holds) {
        // A condition that isn't given counts as met.
        if (conditions[name].IsNone() || holds(conditions[name])) return;
        meetsAll = false;
        DebugUtil::Log("New Event : 获得是否可以弹出公告 - false - 筛选条件,{0};", what);
    };
    // Both ends of the range are included.
    test("createdTimeRange", "注册时间", [&](const Json& range) {
        return uint64_t(range[0].AsInt()) <= player.InstalledAt && player.InstalledAt <= uint64_t(range[1].AsInt());
    });
    test("isFacebook", "是否绑定facebook",
         [](const Json& wanted) { return wanted.AsBool() == AccountManager::Instance().HasBindFacebook(); });
    test("isPaid", "是否付费", [&](const Json& wanted) { return wanted.AsBool() == (player.RevenueUSDCents > 0u); });
    test("platform", "平台", [](const Json& wanted) { return wanted.AsInt(-1) == int(DeviceHelper::GetPlatform()); });
    return meetsAll;
}

// False where a platform or its version is no number.
static bool ReadVersion(const Json& byPlatform, NewEventType type, NewEventModel::EventContent& content) {
    // Without a version the type stays as it was, so an announcement with neither kind of version
    // remains None.
    if (byPlatform.IsNone()) return true;
    DebugUtil::Log("New Event : 获得是否可以弹出公告 - 有版本信息,开始按照平台筛选;");
    for (const Json& entry : byPlatform) {
        std::optional<int> platform = ParseInt(entry.Name());
        // An unreadable platform that comes before Google's entry spoils the whole announcement;
        // those after it aren't looked at.
        if (!platform) return false;
        if (Platform(*platform) != Platform::Google) continue;
        // A version that is no number becomes -1, which the return below reports as unreadable.
        content.version = int(entry.AsInt(-1));
        content.eventType = type;
        return content.version >= 0;
    }
    return true;
}

static bool Process(NewEventModel::EventContent& content) {
    if (content.announcement.playerCondition.IsEmpty()) return true;
    Json conditions = Json::Parse(content.announcement.playerCondition);
    if (conditions.GetKind() != Json::Kind::Object) return false;
    // Unmet conditions don't drop the announcement: it stays in the list, closed, and as the first
    // of its type it still hides later ones.
    content.open = PlayerMeets(conditions);
    // The present is read last, so an announcement that names both versions ends up as a Reward
    // with that version.
    return ReadVersion(conditions["maxNativeVersion"], NewEventType::Update, content) &&
           ReadVersion(conditions["nativeVersion"], NewEventType::Reward, content);
}

}  // namespace announcements

void NewEventModel::GetUpdateInfo() {
    APIManager::Instance().Send<CListAnnouncements, SListAnnouncements>(
        {}, [this](const SListAnnouncements& answer) { Take(answer); },
        [](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("New Event : 获取版本升级公告 - 失败, error code : {0}, string : {1}", NameOf(code), text);
        });
}

void NewEventModel::Take(const SListAnnouncements& answer) {
    EventContentList.clear();
    if (answer.announcement.empty()) DebugUtil::Log("New Event : 获取版本升级公告 - 获取成功,但内容为空,或0个公告");
    for (const Announcement& announcement : answer.announcement) {
        EventContent content{announcement};
        // One unreadable announcement is left out and the others still count.
        if (!announcements::Process(content)) {
            DebugUtil::LogError("The condition of announcement {0} can't be read", announcement.announcementId);
            continue;
        }
        // UpdateNoticeController compares this with the running version. It isn't cleared with the
        // list, so an answer without a present leaves the earlier value.
        if (content.eventType == NewEventType::Reward) LatestVersion = content.version;
        EventContentList.push_back(content);
    }
}

// The pointer leads into EventContentList and holds only until Take rebuilds it.
const NewEventModel::EventContent* NewEventModel::FirstOf(NewEventType eventType) const {
    auto found = std::ranges::find(EventContentList, eventType, &EventContent::eventType);
    return found == EventContentList.end() ? nullptr : &*found;
}

bool NewEventModel::GetOpenState(NewEventType eventType) {
    const EventContent* content = Instance().FirstOf(eventType);
    if (!content) DebugUtil::Log("New Event : 没有公告");
    if (!content || !content->open) return false;
    int running = CommonUtils::GetVersionCode();
    // With version 120 running, an update to 121 is shown but one to 120 isn't, while a present
    // needs exactly 120.
    return eventType == NewEventType::Update ? content->version > running
                                             : eventType == NewEventType::Reward && content->version == running;
}

// Doesn't ask whether the announcement is open; without one the text is empty.
Text NewEventModel::GetCustomizeMsg(NewEventType eventType) const {
    const EventContent* content = FirstOf(eventType);
    if (!content) return "";
    const Text* translated = InPlayersLanguage(content->announcement.localeMsgInfos);
    return translated ? *translated : content->announcement.msgText;
}

}  // namespace services
