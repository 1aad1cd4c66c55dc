/*
 * Does the work behind tools for testers: it empties the save, lets the home screen know of
 * changes, stages a profile conflict and lists downloaded files. RootsOfSave gathers the top
 * records of the save, and ClearSaveOnServer clears each of them and waits for the server to
 * confirm. Most of the others send an event or open a window and return at once.
 */
#include "game/debug/common_tools.h"

#include "engine/base/files.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/home_events.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/sdk_events.h"
#include "game/net/login_state.h"
#include "game/net/messages/profile.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/events/storage_activity.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"

namespace debug {

constexpr float LongestWaitForUpload = 20;

template <class... Roots>
static Map<Text, AnyValue> Named() {
    // Expands to one pair for each type given, so a new root of the save needs only its type added
    // to the list in RootsOfSave.
    return {{RecordOf<Roots>().name, GetStorage<Roots>()}...};
}

Map<Text, AnyValue> RootsOfSave() {
    // The records are asked for only once the save has been read; until then the map is empty, and
    // there is nothing to clear.
    if (!StorageManager::Instance().Inited()) return {};
    return Named<StorageActivity, StorageBrenvik, StorageBrenvikSetting, StorageCommon, StorageCook, StorageCurrency,
                 StorageDecoration, StorageGlobal>();
}

Task<> ClearSaveOnServer() {
    StorageManager& save = StorageManager::Instance();
    for (const auto& [name, root] : RootsOfSave()) ClearSaved(root);
    save.SyncForceRemote = true;
    // Taken after the clearing, so that confirmation of an earlier version doesn't end the wait as
    // a success.
    uint64_t cleared = save.LocalVersion();
    Seconds limit(LongestWaitForUpload);
    // Ends when the server confirms this version or a later one, when the login is lost, or after
    // 20 seconds.
    co_await Until([&] { return save.RemoteVersionACK() >= cleared || !LoginState::HasLogin() || limit.IsOver(); });
    // The wait may have ended for any of the three reasons, so the confirmed version is compared
    // once more.
    if (save.RemoteVersionACK() < cleared) LogWarning("The server was not reached, and keeps the save that it has");
}

void TellTester(const Text& message) { CommonUtils::OpenCommonConfirmWindow({.DescString = message}); }

void TellBars(const List<ResourceId>& changed) {
    // One event for each resource, addressed to the main screen.
    for (ResourceId id : changed) EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::MainUI));
}

void TellOfProgress() {
    EventDispatcher::Instance().DispatchEvent(ShowBubbleEvent(true));
    TellBars({ResourceId::Key, ResourceId::NewKey});
}

void SimulateProfileConflict(bool isForced) {
    net::Profile profile;
    // The profile carries a copy of the current save as JSON, so the conflict can be shown without
    // a second save that differs.
    profile.json = StorageManager::Instance().ToJson();
    profile.force = isForced;
    EventManager::Instance().Trigger<ProfileConflictEvent>().Data(profile).Trigger();
}

void ListDownloadedFiles() {
    DebugUtil::Log("输出DownLoad下文件信息 开始");
    const TextView folder = FilePathTools::persistentDataPath_Platform;
    Text listing = "";
    for (const FileEntry& file : Engine::Current().files.ListAll(folder)) {
        if (file.isFolder || file.path.View().ends_with(".meta")) continue;
        // Cuts off the folder and the separator after it, which relies on listed paths beginning
        // with that folder. The time is shown by the local clock.
        Text line = Format("文件：{0}；上次修改时间：{1}；大小：{2}Byte；", file.path.View().substr(folder.size() + 1),
                           ToText(Engine::Current().wallClock.LocalAt(file.changed)), file.size);
        DebugUtil::Log("{0}", line);
        listing = listing + line + "\n";
    }
    // Copied once, after the loop, so the clipboard holds the whole listing and not just its last
    // line.
    VelmoraNativeBridge::Copy(listing);
    DebugUtil::Log("输出DownLoad下文件信息 结束");
    TellTester("输出完成，并且已复制到剪贴板。");
}

void ShowDiskFullNotice() {
    TellTester(LocalizationManager::Instance().GetLocalizedString("&key.UI_storagefull_notice_text"));
}

}  // namespace debug
