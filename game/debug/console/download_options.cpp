// The console's options for what is downloaded on demand.
#include "engine/assets/packages.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/assets/package/zup_res.h"
#include "game/core/debug_util.h"
#include "game/debug/common_tools.h"
#include "game/debug/console/debug_options.h"
#include "game/debug/console/town_tools.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_world.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/progress/key_model.h"
#include "game/progress/new_world_model.h"
#include "game/save/storage_manager.h"

namespace debug {

namespace {

constexpr int MostAreasAdvanced = 30, KeysForAnArea = 20;

int TargetArea() { return DebugOptions::Instance()["zupTargetArea"].Int(); }
Text ChosenEventTag() { return ZupRes::ActivityTag(DebugOptions::Instance()["zupActivityDir"].Value()); }

Text StatusOfArea() {
    List<Text> tags;
    for (const auto& [file, tag] : AssetCheckManager::Instance().GetAreaResNeedToDownload(TargetArea()))
        if (!tag.IsEmpty() && !tags.Contains(tag)) tags.push_back(tag);
    return tags.empty() ? Text("已就绪")
                        : Format("待下 {0} 个标签 {1}KB", tags.size(), ZupRes::DownloadBytes(tags) / 1024);
}

Text StatusOfTag(const Text& tag) {
    if (!ZupRes::HasTag(tag)) return "清单里没有";
    if (auto task = ZupRes::GetTask({tag}); task && !task->Finished)
        return Format("下载中 {0}/{1}KB", task->DownloadedBytes / 1024, task->TotalBytes / 1024);
    return ZupRes::NeedDownload({tag}) ? Format("待下 {0}KB", ZupRes::DownloadBytes({tag}) / 1024) : Text("已就绪");
}

void RefreshDownloadStatus() {
    Text status = Format("区域{0}：{1}\n{2}：{3}\n资源版本 {4}", TargetArea(), StatusOfArea(), ChosenEventTag(),
                         StatusOfTag(ChosenEventTag()), ZupRes::Package() ? ZupRes::Package()->Version() : Text(""));
    DebugOptions::Instance()["zupStatus"].value = status;
    DebugUtil::Log("[调试] {0}", Replace(status, "\n", "；"));
}

// False when there is nothing more to do.
bool FinishNextArea() {
    Ref<DecoArea> next = FirstUnfinishedArea();
    if (!next || next->Id == TargetArea()) return false;
    DecoArea& area = *next;
    for (int mapId : area.Config.mapIds) ClientMgr::Instance().DebugFinishMap(mapId);
    KeyModel::Instance().AddKey(KeysForAnArea, {ItemChangeReason::Debug}, ResourceId::Key);
    BuyAllNodes(area);
    if (area.IsFinish() || area.TryFinish()) return true;
    DebugUtil::LogError("[调试] 区域 {0} 买完挂点仍未完成，停在这里", area.Id);
    return false;
}

void AdvanceToArea() {
    for (int finished = 0; finished < MostAreasAdvanced && FinishNextArea();) ++finished;
    DecoManager::Current()->CurrentWorld->RefreshAreaStatus();
    TellOfProgress();
    StorageManager::Instance().SaveToLocal();
    RefreshDownloadStatus();
}

void UnlockWorldList() {
    int levelId = NewWorldModel::Instance().UnlockLevel();
    ClientMgr::Instance().DebugFinishLevel(levelId);
    TellOfProgress();
    StorageManager::Instance().SaveToLocal();
    DebugUtil::Log("[调试] 已通过 {0}，回主页后世界列表按钮出现", levelId);
}

void DownloadActivity() {
    Text tag = ChosenEventTag();
    if (!ZupRes::HasTag(tag)) return DebugUtil::LogError("[调试] 清单里没有 {0}", tag);
    ZupRes::Download(
        {tag},
        [tag](bool hasCome) {
            DebugUtil::Log("[调试] {0} 下载{1}", tag, hasCome ? "完成" : "失败");
            RefreshDownloadStatus();
        },
        false);
    RefreshDownloadStatus();
}

void ClearCacheAndQuit() {
    bool isDeleted = bool(Engine::Current().files.Delete(ZupRes::SandboxRoot()));
    ZupRes::InvalidateDownloadCache();
    DebugUtil::Log("[调试] 已清 ZupAsset 缓存（{0}），退出", isDeleted ? "Succeed" : "Failed");
    DebugCmdExecute::QiutApp();
}

}  // namespace

void EnterDownloadOptions(DebugOptions& options) {
    OptionCategory downloads = options.Category("按需下载");
    downloads.Number("zupTargetArea", "目标区域", 103).Sorted(1);
    downloads.Action("zupAdvanceToArea", "推进到目标区域", AdvanceToArea).Sorted(2);
    downloads.Action("zupUnlockWorldList", "解锁世界列表(过 new_world_unlock_level)", UnlockWorldList).Sorted(3);
    downloads.Words("zupActivityDir", "活动目录", "PiggyBank").Sorted(4).WrittenBy([](const Text& name) {
        return Text(Trim(name));
    });
    downloads.Action("zupDownloadActivity", "下载活动资源", DownloadActivity).Sorted(5);
    downloads.Reading("zupStatus", "状态", {}).Sorted(6).value = "（点「刷新状态」）";
    downloads.Action("zupRefreshStatus", "刷新状态", RefreshDownloadStatus).Sorted(7);
    downloads.Action("zupClearCacheAndQuit", "清已下载缓存并退出(重启要联网)", ClearCacheAndQuit).Sorted(8);
}

}  // namespace debug
