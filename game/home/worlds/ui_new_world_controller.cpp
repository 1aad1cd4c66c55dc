/*
 * Leads the player through opening a new world: find keys, unlock, download, go. OnOpenWindow
 * picks the first step from the keys at hand, and ShowOnly keeps a single step's control visible
 * as the handlers move on. The download reports back to this window, which shows its rate.
 * Unlocking a world for the first time also opens the window that grants an hour of unlimited
 * lives.
 */
#include "game/home/worlds/ui_new_world_controller.h"

#include "engine/base/calendar.h"
#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/restaurants/restaurant_download.h"
#include "game/home/worlds/goto_next_world.h"
#include "game/home/worlds/world_reports.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/key_model.h"
#include "game/progress/start/restaurant_utils.h"

namespace home {

constexpr int64_t NewWorldFreeLivesMs = HourMs;

void UINewWorldController::Open(int nextWorldId, bool isGuide) {
    UIManager::OpenWindow<UINewWorldController>("Common/UINewWorld", Data{nextWorldId, isGuide});
}

void UINewWorldController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.find, &UINewWorldController::OnBtnFindKey);
    BindEvent(view.unlock, &UINewWorldController::OnBtnUnlock);
    BindEvent(view.download, &UINewWorldController::OnBtnDownload);
    BindEvent(view.go, &UINewWorldController::OnBtnGo);
    BindEvent(view.close, &UINewWorldController::Disappear);
}

void UINewWorldController::OnOpenWindow(const UIWindowData& opening) {
    data = opening.Get<Data>();
    ReportNewWorldOffered(data.WantWorldId);
    const WorldConfig* world = WorldConfigManager::Instance().GetWorldConfig(data.WantWorldId);
    // Later steps use the config and its first restaurant without checking, so a world that lacks
    // either closes the window here.
    if (!world || world->MapConfigs.empty()) return Disappear();

    view.picture->sprite = ResourcesManager::Instance().GetSpriteVariant("WorldCommonAtlas", world->NewWorldEntranceBg);
    view.name->SetText(Trim(LocalizationManager::Instance().GetLocalizedString(world->WorldName)));
    int keys = KeyModel::PlayerKeysRecord(), required = CommonUtils::KeysProducedBeforeWorld(data.WantWorldId);
    view.keyCount->SetText(Format("{0}/{1}", keys, required));
    // The window can be closed only while keys are lacking: at 12 of 15 the find and close buttons
    // show, at 15 of 15 only the unlock button.
    view.close.node->SetActive(keys < required);
    ShowOnly(keys < required ? view.find.node : view.unlock.node);
}

void UINewWorldController::ShowOnly(Ref<Node> step) {
    for (Ref<Node> each : {view.find.node, view.unlock.node, view.download.node, view.downloading.node, view.go.node})
        each->SetActive(each == step);
    // The key count belongs to the first two steps and disappears once the world is unlocked.
    view.keys->SetActive(step == view.find.node || step == view.unlock.node);
}

void UINewWorldController::OnBtnFindKey() {
    Disappear();
    RestaurantUtils::FindKey();
}

// The window may be opened again before the player has gone there.
void UINewWorldController::OnBtnUnlock() {
    // Read before unlocking, which may raise the highest world. With a highest of 1, world 2 is
    // new and brings the lives; once it is 2, a second unlock brings none.
    bool isNew = ClientMgr::Instance().WorldIdMax() < data.WantWorldId;
    ClientMgr::Instance().UnlockNewWorld(data.WantWorldId);
    if (isNew) RewardNWInfinityEnergyController::Open({ItemChangeReason::Debug, ToText(data.WantWorldId)});
    ShowOnly(view.download.node);
    AudioLogicManager::Instance().PlaySound("sfx_newmap_unlock");
}

void UINewWorldController::OnBtnDownload() {
    if (!CanDownloadRestaurant()) return TellOfNoNetwork();
    // Shows the bar at zero at once, before the download has reported anything.
    Prepare2Download(true);
    int mapId = WorldConfigManager::Instance().GetWorldConfig(data.WantWorldId)->MapConfigs[0].MapId;
    Start(RestaurantModel::DownloadRes(mapId, *this));
}

void UINewWorldController::Prepare2Download(bool) {
    OnDownloading(0);
    ShowOnly(view.downloading.node);
}

// `rate` is a fraction of one: 0.25 gives 25 for the label.
void UINewWorldController::OnDownloading(float rate) {
    view.downloading->SetValue(rate);
    view.percentage->SetText(Format("{0:F}%", rate * 100));
}

void UINewWorldController::OnBtnGo() {
    Disappear();
    // For the guide the train listens for this event and leaves with its animation before the
    // world changes. Otherwise the town is entered directly.
    if (data.isGuide)
        EventDispatcher::Instance().DispatchEvent(EventEnum::GUIDE_NEW_WORLD_UNLOCK);
    else
        GotoNextWorldHelper::GotoWorld(data.WantWorldId, true, "popup");
}

// -- The hour of lives ------------------------------------------------------------------------------------------------

void RewardNWInfinityEnergyController::Open(const ItemChangeReasonArgs& reason) {
    // The lives are granted before the window opens, so they don't depend on how the player closes
    // it.
    EnergyModel::Instance().SetEnergyUnlimitedTime(NewWorldFreeLivesMs, reason);
    UIManager::OpenWindow<RewardNWInfinityEnergyController>("Common/RewardNWInfinityEnergy");
}

void RewardNWInfinityEnergyController::PrivateAwake() {
    BindEvent("RewardNWInfinityEnergy/Button", &RewardNWInfinityEnergyController::Disappear);
    BindEvent("RewardNWInfinityEnergy/close", &RewardNWInfinityEnergyController::Disappear);
}

}  // namespace home
