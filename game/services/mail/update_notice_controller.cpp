/*
 * Shows the update notice in one of two forms. If the present for the running version is owed, the
 * window offers to receive it; otherwise it leads to the store. NewEventModel supplies the text
 * and the version that brings a present, while the save tells whether the present is pending or
 * already given.
 */
#include "game/services/mail/update_notice_controller.h"

#include "game/assets/text_conversions.h"
#include "game/config/global_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/new_event_model.h"
#include "game/services/services_reports.h"
#include "game/ui/global.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace services {

// The same as for binding an account.
static List<UIItemData> UpdatePresent() {
    return StringUtils::StringToAwards(
        GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_bind_reward));
}

// All three must hold: the announced version is the running one, the present is pending, and this
// version hasn't had it. With version 120 running and 121 announced, nothing is owed yet.
static bool IsUpdatePresentOwed() {
    const StorageUpgradeReward& record = GetStorage<StorageGlobal>().UpgradeReward;
    int version = CommonUtils::GetVersionCode();
    return version == NewEventModel::Instance().LatestVersion && record.PendingUpgradeReward &&
           !record.RewardReceivedDic.Get(version);
}

void UpdateNoticeController::Open() { UIManager::OpenWindow<UpdateNoticeController>("UpdateNotice/UpdateNotice"); }

void UpdateNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UIWindow::Disappear);
    BindEvent(view.update, &UpdateNoticeController::OnUpdate);
    BindEvent(view.receive, &UpdateNoticeController::OnReceive);
}

void UpdateNoticeController::OnOpenWindow(const UIWindowData&) {
    // One answer decides the button and the text, so they can't disagree.
    bool isOwed = IsUpdatePresentOwed();
    view.update.node->SetActive(!isOwed);
    view.receive.node->SetActive(isOwed);
    view.text->text = NewEventModel::Instance().GetCustomizeMsg(isOwed ? NewEventType::Reward : NewEventType::Update);

    List<UIItemData> present = UpdatePresent();
    if (present.empty()) return;
    // The window has room for one reward and shows the first, while OnReceive gives them all.
    view.rewardIcon->sprite = ResUtil::GetIcon(present.front().id);
    view.rewardCount->text = Utils::FormatNumber(present.front().count);
}

void UpdateNoticeController::OnUpdate() {
    ReportUpdateFetched();
    Global::OpenAppStore();
    Disappear();
}

void UpdateNoticeController::OnReceive() {
    // Asked again at the press, so a second press finds the present given and does nothing.
    if (!IsUpdatePresentOwed()) return;
    StorageUpgradeReward& record = GetStorage<StorageGlobal>().UpgradeReward;
    // Both marks are set before the rewards are added. The second is kept by version, so a later
    // version can bring its own present.
    record.PendingUpgradeReward = false;
    record.RewardReceivedDic.Set(CommonUtils::GetVersionCode(), true);

    List<UIItemData> present = UpdatePresent();
    for (auto [id, count] : present) CommonUtils::AddReward(id, count, {ItemChangeReason::UpdateReward}, true);
    CommonGetRewardController::Open(present);
    EventDispatcher::Instance().DispatchEvent(EventEnum::REFRESH_UPDATE_APP_ICON);
    Disappear();
}

}  // namespace services
