// How the merge game is tied into the rooms below it.
#include "engine/draw/atlas.h"
#include "game/ads/ad_logic_manager.h"
#include "game/cooking/customers/avatar.h"
#include "game/cooking/results/result_hooks.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/screen/event_buttons.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/event/entry_windows.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/store/product_kinds.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace merge {

// The kind under which the bundle's grant and note are entered in ProductKinds.
constexpr int MergeBundleProduct = 26;

static std::optional<WinReward> TicketsOfWin(const LevelCollection&) {
    // Without a value there is no reward to show for the win. This just describes the tickets;
    // AddEventCoin credits them, with the same LevelProduce as its amount.
    if (!Activity().IsActivityOpened() || TaskModule().IsCompleteAllTask()) return std::nullopt;
    return WinReward{ResUtil::GetIcon(ResourceId::MergeEventCoin, ResourceIconType::Big), Activity().LevelProduce()};
}

static void EnterEvent() {
    ActivityModel::Enter<MergeActivityModel>(MergeActivityModel::Kinds(), &MergeButtonController::Enter);
    EventButtons::Enter({.kinds = MergeActivityModel::Kinds(), .create = MergeButtonController::Create});
    // Settles the tickets of events that have ended whenever the popups are tidied.
    PopupManager::Instance().Tidying.Add(&PopupManager::Instance(), [] { Activity().Clear(); });
    WinEntries::Instance().Credits[WinCredit::Merge] = [](const LevelCollection&) { Activity().AddEventCoin(); };
    WinEntries::Instance().Rows[WinRow::FoodDeliveryCoin] = TicketsOfWin;
    // The note is the bundle's reward as text. It comes back with the sale, so the grant goes by
    // what the note holds even if the bundle's row has changed since.
    ProductKinds::Instance().Enter(
        MergeBundleProduct,
        {.grant = [](const Sale& sale) { return Activity().PurchasedSuccessfully(sale.row.id, sale.note); },
         .note = [](const TableShop& row) { return MergeActivityModel::RewardOfBundle(row.id); },
         .isOfEvent = true});
}

void EnterFeature() {
    EnterEvent();
    // The name is looked up at each call, so it follows whatever configuration is loaded by then.
    MergeSoundName.Enter([](int soundId) { return GlobalConfigManager::Instance().GetSoundName(soundId); });
    MergeNpcPlace.Enter(MergeMainController::NPCTrans);
    AdLogicManager::GetPlatformUserGroupString.Enter(KD4::UserGroupManager::GetPlatformUserGroupString);
    // GetStorageActivityData makes a record where there is none, so without an event the ads get
    // null instead of causing one to be made.
    AdLogicManager::MergeRecord.Enter(
        [] { return Activity().ActivityId.IsEmpty() ? nullptr : &Activity().GetStorageActivityData(); });
}

}  // namespace merge
