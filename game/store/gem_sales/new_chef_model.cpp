/*
 * Runs a timed offer of bonus gems on listed packs. Its saved record holds the end time, the packs
 * already used and the last day of the notice. CheckIfCanOpen is both gate and starter: asking it,
 * even for a red point or a store cell, can set the end time. The table's first row chooses the
 * form, and with it the notice, the prefabs and the way the bonus is reckoned.
 */
#include "game/store/gem_sales/new_chef_model.h"

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "game/analytics/bi_util.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/framework/red_point_center.h"
#include "game/framework/red_point_controller.h"
#include "game/live/live_hooks.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/gem_sales/new_chef_windows.h"
#include "game/store/product_kinds.h"
#include "game/store/store_ui_model.h"

namespace store {

static StorageNewChef& NewChefRecord() { return GetStorage<StorageGlobal>().NewChef; }

const NewChefConfig* NewChefModel::GetConfig(int shopId) {
    const GameConfigManager& tables = GameConfigManager::Instance();
    if (shopId != 0) return tables.NewChefConfigsDic.Get(shopId);
    return tables.NewChefConfigs.empty() ? nullptr : &tables.NewChefConfigs[0];
}

bool NewChefModel::IsDead() const {
    int64_t end = NewChefRecord().NewChefEndTime;
    // An end of 0 means not yet started, and then any earlier revenue rules the offer out. Once it
    // runs, paying no longer ends it: time, a closed or empty table, or the use of every listed
    // pack does.
    bool isOver = end == 0 ? GetStorage<StorageCommon>().RevenueUSDCents != 0 : end < CommonUtils::GetTimeStamp();
    return isOver || !GetConfig(0) || GetConfig(0)->IsOpen == 0 ||
           std::ranges::all_of(GameConfigManager::Instance().NewChefConfigs,
                               [&](const NewChefConfig& row) { return GetBuyState(row.ShopItemId); });
}

bool NewChefModel::CheckIfCanOpen() {
    // A starter pack that can open goes first and keeps this clock from starting. IsDead also
    // makes sure that there is a first row, which the next step reads unchecked.
    if (LiveHooks::CanOpenStarterPack() || IsDead()) return false;
    if (NewChefRecord().NewChefEndTime == 0)
        NewChefRecord().NewChefEndTime = CommonUtils::GetTimeStamp() + GetConfig(0)->Duration * SecondMs;
    return true;
}

NewChefModel::UIType NewChefModel::GetUIType() const {
    const NewChefConfig* first = GetConfig(0);
    // Equal limits mean the double form, and so does an empty table.
    return first && first->LowLimit != first->UpLimit ? UIType::Random : UIType::Double;
}

bool NewChefModel::GetBuyState(int shopId) const { return NewChefRecord().NewChefBuyState.Get(shopId); }

void NewChefModel::SetBuyState(int shopId) {
    NewChefRecord().NewChefBuyState.Set(shopId, true);
    // Refreshed after the mark is saved, so using up the last pack also puts out the red point.
    UpdateRedPointData();
}

int NewChefModel::GetRandomnGemNum(int shopId) const {
    // The bonus equals the pack's own gems: 100 become 200 in all. The id must be in the shop
    // table, since the row is read unchecked.
    if (GetUIType() == UIType::Double) return FirstAmount(*StoreUIModel::GetShopConfigById(shopId));
    const NewChefConfig* row = GetConfig(shopId);
    // No row gives no bonus, and limits that leave no range give the lower one.
    return !row                           ? 0
           : row->UpLimit > row->LowLimit ? SharedRandom().IntBelow(row->LowLimit, row->UpLimit)
                                          : row->LowLimit;
}

bool NewChefModel::TryOpenDialog() {
    // Asked before CheckIfCanOpen, so a second try on the same day changes nothing.
    if (CommonUtils::IsToday(NewChefRecord().NewChefPopWindowTime)) {
        DebugUtil::Log("NewChef: 已经弹出过了");
        return false;
    }
    if (!CheckIfCanOpen()) return false;
    GetUIType() == UIType::Double ? NewChefDoubleNoticeController::Open() : NewChefRandomNoticeController::Open();
    BiUtil::SendGameEvent(GameEventType::GameEventNewChefAutopop, ToText(ClientMgr::Instance().MainMaxLevel()), {}, {},
                          {}, {}, 0, true);
    NewChefRecord().NewChefPopWindowTime = CommonUtils::GetTimeStamp();
    return true;
}

void NewChefModel::UpdateRedPointData() { RedPointCenter::Instance().Set("storeNewChef", CheckIfCanOpen()); }

// In the double form the part "Reminder" comes from
// "Prefabs/UI/Cooking/NewChef/NewChefDoubleReminder", so each part needs a prefab for both forms.
Ref<Node> NewChefModel::CreatePart(TextView part, Ref<Node> parent) const {
    Text path =
        Format("Prefabs/UI/Cooking/NewChef/NewChef{0}{1}", GetUIType() == UIType::Double ? "Double" : "Random", part);
    return ResourcesManager::Instance().LoadResource<Template>(path)->Create(parent);
}

void NewChefModel::TryAddRedPoint(Ref<Node> parent) {
    if (!CheckIfCanOpen()) return;
    CreatePart("Reminder", parent)->Add<RedPointController>()->SetData("storeNewChef");
    UpdateRedPointData();
}

void NewChefModel::TryAddItemCellDisplay(StorePurchaseItemController& cell, int shopId) {
    if (!HasBonusFor(shopId)) return;
    Ref<Node> root = CreatePart("StorePurchaseItemRoot", cell.view.reminderRoot);
    // The double form needs the cell itself, as it hides the cell's price group. The random one
    // only adds a mark.
    if (GetUIType() == UIType::Double) return root->Add<NewChefDoubleStorePurchaseItemRoot>()->SetData(cell, shopId);
    root->Add<NewChefRandomStorePurchaseItemRoot>()->SetData(shopId);
}

Text NewChefModel::GetCurrentLastTimeString() const {
    // Makes sense only once CheckIfCanOpen has set the end time.
    return CommonUtils::FormatLongToTimeStr(NewChefRecord().NewChefEndTime - CommonUtils::GetTimeStamp(), false);
}

// With the end time gone the offer can start afresh, though not for a player with revenue.
void NewChefModel::Debug_clear() { ClearSaved(NewChefRecord()); }

}  // namespace store
