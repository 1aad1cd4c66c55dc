// The console's options for the device, the save and the log, and the ways to the other tools.
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/ads/offers/mysterious_gift_ad_c_model.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/debug/common_tools.h"
#include "game/debug/console/debug_options.h"
#include "game/debug/console/log_socket.h"
#include "game/debug/debug_model.h"
#include "game/debug/inspector/in_game_mem_inspector.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/debug/menus/debug_menus.h"
#include "game/debug/menus/debug_panels.h"
#include "game/deco/deco_manager.h"
#include "game/deco/scene/deco_streaming_system.h"
#include "game/home/daily/daily_bonus_model.h"
#include "game/net/api_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/friends/fb_model.h"
#include "game/services/mail/mail_model.h"
#include "game/ui/canvas_rebuilt_monitor.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/runtime_atlas/runtime_atlas_capability.h"
#include "game/ui/ui_manager.h"

namespace debug {

namespace {

// The order matters: the save is let go first, then the preferences are deleted, and quitting
// comes last, so that nothing goes on running with the old values.
void ClearLocalStorage() {
    StorageManager::Instance().Release();  // or it would write itself again at the end
    Engine::Current().preferences.DeleteAll();
    DebugCmdExecute::QiutApp();
}

// The server comes first, because its upload needs the StorageManager that ClearLocalStorage
// releases. The wait also ends when the server can't be reached, and the local save is deleted
// even then.
Task<> ClearServerStorage() {
    co_await ClearSaveOnServer();
    ClearLocalStorage();
}

// Null while there is no town. The pointer leads into the current town, so ask again for each use
// and don't keep it across frames.
DecoStreamingSystem* TownStreaming() {
    Ref<DecoManager> town = DecoManager::Current();
    return town ? &town->Streaming() : nullptr;
}

void ToggleDecoStreaming() {
    DecoStreamingSystem* streaming = TownStreaming();
    if (!streaming) return;
    streaming->SetEnabled(!streaming->Enabled());
    // Reads the state back after the switch, so the log tells what the system now reports.
    LogInfo(streaming->Enabled() ? "流式装修: 开启" : "流式装修: 关闭");
}

// Makes a plain function out of a window's type, so that it can be handed to an option directly.
// The type must offer its Path.
template <class Window>
void OpenTool() {
    UIManager::OpenWindow<Window>(Window::Path);
}

void EnterSaveOptions(OptionCategory common) {
    // The lambda drops the Task that ClearServerStorage returns, so the option doesn't wait for
    // the server.
    common.Action("ClearServerStorage", "清空服务器存档", [] { ClearServerStorage(); });
    common.Action("ClearLocalStorage", "清空本地存档", ClearLocalStorage);
    common.Action("StorageChoose", "存档选择", [] { SimulateProfileConflict(false); }).Closing();
    common.Action("ResetDailyBonus", "重置每日签到存档", [] { DailyBonusModel::Instance().ResetDailyBonus(); });
    common.Action("ResetMail", "重置邮箱存档", [] { MailModel::Instance().ResetMail(); });
    // Clears just the LikeUs part; the rest of the global record stays.
    common.Action("ResetFBLikeState", "清空FBLike存档", [] { ClearSaved(GetStorage<StorageGlobal>().LikeUs); });
    common.Action("FacebookLike", "FacebookLike", [] { FBModel::Instance().LikeUs(); });

    DebugOption& draws = common.Number("myteriousRewardCount", "神秘礼包抽奖次数设置");
    // The number is read when the option is used, not when it is entered. Capturing the reference
    // reaches the option itself, even after this function has returned, so the option must stay at
    // its address for as long as the action exists.
    common.Action("GetMysteriousReward", "神秘礼包抽奖开始",
                  [&] { MysteriousGiftAdCModel::Instance().GMGetReward(draws.Int()); });
    common.Action("ResetMysteriousGift", "重置神秘礼包", MysteriousGiftAdCModel::ResetMysterious);
}

// Enters options that act on the running game: quality, log, caches, streaming of the town and the
// runtime atlas. They look up their managers when used, so they can be entered before a town
// exists.
void EnterDeviceOptions(OptionCategory common) {
    DebugOption& level = common.Number("device_level", "设备等(0-4)");
    common.Action("setDeviceLevel", "设置设备等级", [&] {
        QualityMgr::Instance().Level = QualityMgr::QualityLevel(level.Int());
        // Takes no argument, so the level has to be stored first.
        QualityMgr::Instance().FitDeviceLevel();
    });
    common.Action("ShowOrHideLog", "开关Log输出", [] { DebugUtil::LogEnable = !DebugUtil::LogEnable; });
    common.Action("AreaIn1", "DownLoad下文件信息", ListDownloadedFiles).Closing();
    common.Action("DiskFullPopup", "磁盘空间已满", ShowDiskFullNotice).Closing();
    common.Action("unloadUnusedAssets", "释放资源", [] { ResourcesManager::Instance().UnLoadAllCache(); });
    common.Action("toggleDecoStreaming", "流式装修-开关(关=全部保持加载)", ToggleDecoStreaming);
    // The town is looked up at each use, and without one a fixed text is logged in place of the
    // statistics.
    common.Action("dumpDecoStreaming", "流式装修-打印统计",
                  [] { LogInfo(TownStreaming() ? TownStreaming()->DumpStats() : Text("流式装修: 未初始化")); });
    common.Action("disableGpuRuntimeAtlas", "动态图集-禁用GPU图集(重进装修生效)",
                  [] { RuntimeAtlasCapability::Disable("调试面板手动禁用"); });
    // Takes back both the static flag and the instance's own ForceDisable, so neither is left over
    // from earlier tests.
    common.Action("resetGpuRuntimeAtlas", "动态图集-恢复GPU图集", [] {
        RuntimeAtlasCapability::ResetDisableFlag();
        RuntimeAtlasCapability::Instance().ForceDisable = false;
    });
    // Only switches the check on; using the option again changes nothing.
    common.Action("enableCanbasRebuildCheck", "开启Canvas重建检测",
                  [] { CanvasRebuiltMonitor::Instance().ENABLE = true; });
}

void EnterTestTools(OptionCategory tools) {
    // The field starts with the example address, and what it holds at the time of use is what
    // Switch receives.
    DebugOption& address = tools.Words("AddressString", "socket地址", LogSocket::ExampleAddress);
    tools.Action("setSocket", "建立socket连接", [&] { LogSocket::Instance().Switch(address.Value()); }).Sorted(-1);
    tools.Action("OpenInspector", "Inspector", [] { InGameMemInspector::SetOn(true); }).Closing();
    tools.Action("SwitchFPS", "Frame rate and network", [] { DebugModel::Instance().SwitchFPS(); }).Closing();
    tools.Action("OpenDebugPanel", "Quick commands", OpenTool<UIDebugPanelController>).Closing();
    tools.Action("OpenCameraDebug", "Camera", OpenTool<UICameraDebugController>).Closing();
    tools.Action("OpenLocalizeDebug", "All texts", OpenTool<LocalizeDebugController>).Closing();
}

}  // namespace

// Fills the console with its options. The category is passed by value to two functions that both
// add to "Common", so a copy has to stand for the same category; the test tools get one of their
// own.
void EnterCommonOptions(DebugOptions& options) {
    OptionCategory common = options.Category("Common");
    common.Action("OpenDebugUI", "打开老的Debug界面", OpenTool<DebugUiController>).Closing();
    EnterDeviceOptions(common);
    EnterSaveOptions(common);
    EnterTestTools(options.Category("测试工具"));
}

}  // namespace debug
