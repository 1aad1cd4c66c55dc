/*
 * Keeps the player's standing in the shop and carries a purchase through. A theme's state is put
 * together from the saved record and from what the town shows as owned. Selected writes the choice
 * into the record, Purchase pays for that choice, and PurchasedSuccessfully marks the record,
 * gives the theme to the town and shows it there. Selected and PurchasedSuccessfully end with a
 * RefreshUI event, on which the window reads the themes anew.
 */
#include "game/events/decoration_shop/decoration_shop_model.h"

#include "engine/base/numbers.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/events/decoration_shop/decoration_shop_reports.h"
#include "game/events/decoration_shop/decoration_shop_windows.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/town_prizes.h"
#include "game/guide/guide_sub_system.h"
#include "game/live/activity_type.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::decoration_shop {

using State = DecorationShopModel::DecorationShopState;
using Theme = DecorationShopModel::DecorationShopUIModel;

// A reference, so that what is set or removed through it changes the stored records themselves.
static auto& Records() { return GetStorage<StorageActivity>().ActivityDecorationShop; }

// Null when the config has no such stage; IsOwned relies on that.
static const TableActivityAreaStage* StageRow(int themeId, int stageId) {
    return DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
}

bool DecorationShopModel::InitConfigs(TextView configJson) {
    return DecorationShopConfigManager::Instance().InitConfigs(configJson);
}

const DecorationShopActivityConfig* DecorationShopModel::ActivityConfig() {
    return DecorationShopConfigManager::Instance().GetActivityConfig();
}

StorageCookDecorationShopActivity& DecorationShopModel::GetStorageActivityData() {
    // InitThemeData must work on the record it is handed. Fetching it through this method again,
    // as GetState does, would enter the setup a second time.
    return RecordIn(Records(), [this](auto& record) { InitThemeData(record); });
}

// Also takes the selection back.
void DecorationShopModel::InitThemeData(StorageCookDecorationShopActivity& record) {
    const DecorationShopActivityConfig* config = ActivityConfig();
    // Without a config the loop ends at once and the record stays as it is.
    for (int index = 0; config && index < config->ThemeList.size(); ++index) {
        int themeId = config->ThemeList[index];
        // The bool is stored as 0 or 1, the values of Unowned and Owned, so a Selected (2) that
        // stood there is overwritten.
        record.ThemeStatusDict.Set(themeId, IsOwned(themeId, config->StageList[index]));
    }
}

// The purchase flag, the theme states and the marks of the day all live in this record and go with
// it.
void DecorationShopModel::Reset() { Records().Remove(StorageKey()); }

// --- whether it is open ----------------------------------------------------------------------------------------------

bool DecorationShopModel::IsActivityOpened() {
    // The order matters: AreThemesDownloaded starts downloads, so it is asked only after the
    // cheaper tests have passed. A shop that is closed or already paid for fetches nothing.
    return ActivityEntity::IsActivityOpened() && MeetsConditions(ActivityConfig()) &&
           !GetStorageActivityData().IsPurchased && AreThemesDownloaded() &&
           std::ranges::any_of(Models(), [](const Theme& theme) { return theme.State != State::Owned; });
}

// All that are missing are fetched.
bool DecorationShopModel::AreThemesDownloaded() {
    const DecorationShopActivityConfig& config = *ActivityConfig();
    bool areThere = true;
    for (int index = 0; index < config.ThemeList.size(); ++index) {
        auto kind = FindValue<EActivityType>(StageRow(config.ThemeList[index], config.StageList[index])->activityName);
        // A stage whose name matches no activity type has nothing to download here and doesn't
        // hold the shop back.
        if (!kind || ActivityModel::Instance().IsDownloadedActivityDecoRes(*kind)) continue;
        ActivityModel::Instance().DownloadActivityDecoRes(*kind);
        areThere = false;
    }
    return areThere;
}

void DecorationShopModel::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

bool DecorationShopModel::TryAutoOpen() {
    // OnceADay is reached only while the shop is open, so an attempt while it is closed can't use
    // up the day's opening.
    if (!IsActivityOpened() || !OnceADay(GetStorageActivityData().AutoOpenDay)) return false;
    DecorationShopController::Open();
    return true;
}

// --- the themes ------------------------------------------------------------------------------------------------------

bool DecorationShopModel::IsOwned(int themeId, int stageId) {
    const TableActivityAreaStage* stage = StageRow(themeId, stageId);
    Ref<DecoArea> area = stage ? DecoWorld::AreaLib().Get(stage->areaId) : nullptr;
    // A group without items has to leave here, since all_of is true for an empty list and the
    // theme would pass as owned.
    if (!area || stage->item_group.IsNone()) return false;
    // Either the area has the whole stage, or its items are owned one by one. An id that the
    // library doesn't know is passed over: with items 5 and 6, of which 6 is unknown, owning 5 is
    // enough.
    return area->ThemeStageOwned(themeId, stageId) || std::ranges::all_of(stage->item_group, [](int itemId) {
               Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
               return !item || item->IsOwned();
           });
}

State DecorationShopModel::GetState(int themeId, int stageId) {
    // The town's answer goes before the saved one. Only when it says no does the stored number
    // decide, cast straight to the enum, so the enum's values must keep their order.
    return IsOwned(themeId, stageId) ? State::Owned : State(GetStorageActivityData().ThemeStatusDict.Get(themeId));
}

List<Theme> DecorationShopModel::Models() {
    const DecorationShopActivityConfig* config = ActivityConfig();
    List<Theme> themes;
    for (const Text& icon : config ? config->Icons() : List<Text>()) {
        // The number of themes added so far is the index of the next one: at the second icon it is
        // 1. This holds because each pass adds exactly one, and the load check made the lists
        // equally long.
        int themeId = config->ThemeList[themes.size()], stageId = config->StageList[themes.size()];
        themes.push_back({GetState(themeId, stageId), icon, themeId, stageId});
    }
    return themes;
}

std::optional<Theme> DecorationShopModel::CurrentSelected() {
    for (const Theme& theme : Models())
        if (theme.State == State::Selected) return theme;
    return std::nullopt;
}

void DecorationShopModel::Selected(const Theme& selectedModel) {
    // An owned or already selected theme ends here, so neither the guide nor the windows are
    // disturbed.
    if (GetState(selectedModel.ThemeId, selectedModel.StageId) != State::Unowned) return;
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::DecorationShop);
    StorageCookDecorationShopActivity& record = GetStorageActivityData();
    // Takes the earlier choice back, so that at most one theme is Selected. If 7 was selected and
    // 9 is tapped, 7 goes from 2 to 0 and then 9 is set to 2.
    InitThemeData(record);
    record.ThemeStatusDict.Set(selectedModel.ThemeId, int(State::Selected));
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
}

// --- buying ----------------------------------------------------------------------------------------------------------

void DecorationShopModel::Purchase() {
    std::optional<Theme> theme = CurrentSelected();
    if (!theme) return;
    ReportPurchaseBegun(theme->ThemeId);
    // This only begins the payment. The theme is given in PurchasedSuccessfully, when the sale is
    // granted.
    PurchaseFor(*this, ActivityConfig()->ShopId, MonetizationIAPEventPlacement::PlacementDecorationShopBundle);
}

Text DecorationShopModel::NoteOfPurchase() {
    std::optional<Theme> theme = CurrentSelected();
    // Theme 7 at stage 3 gives "7,3," and the storage key. The key lets the grant find the record
    // of the event in which the payment began, even if another is running by then.
    return theme ? Format("{0},{1},{2}", theme->ThemeId, theme->StageId, StorageKey()) : Text("");
}

bool DecorationShopModel::PurchasedSuccessfully(const Text& note) {
    List<Text> paidFor = StringUtils::TryParse(note.IsEmpty() ? NoteOfPurchase() : note, ',');
    Ref<DecoManager> town = DecoManager::Current();
    // Whatever can refuse the purchase is tested before the first write. With no note and nothing
    // selected, the text is empty and can't yield the three parts.
    if (paidFor.size() < 3 || !town || !town->CurrentWorld) return false;
    int themeId = ParseInt(paidFor[0]).value_or(0), stageId = ParseInt(paidFor[1]).value_or(0);
    // Find, and not GetStorageActivityData, because the note may name another event's record. If
    // that record is gone, the theme is still given below.
    if (StorageCookDecorationShopActivity* record = Records().Find(paidFor[2])) {
        record->IsPurchased = true;
        record->ThemeStatusDict.Set(themeId, int(State::Owned));
    }
    town->RewardAreaTheme(themeId, stageId);
    List<int> items = TownPrizes::GetStageBuidingList(themeId, stageId);
    std::ranges::for_each(items, TownPrizes::UnlockDecoBuilding);

    UIManager::CloseWindow<DecorationShopController>();
    town->CurrentWorld->FocusOnModelRewardItems(items, DecoWorld::CAMERA_ACTIVITY_PREVIEW);
    // Sent after the record is marked, so that listeners already find the shop paid for.
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
    return true;
}

}  // namespace events::decoration_shop
