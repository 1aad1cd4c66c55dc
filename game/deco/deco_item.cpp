/*
 * Ties an item's table row to its saved record and to its figure in the scene. The record lies in
 * the storage of the item's node, and DecoItemData writes the status that the ownership questions
 * read back. Constructing an item enters it in the shared libraries, through which other code
 * finds it by id or by event. Loading and unloading the figure also adds it to the town's atlas
 * and releases it, if there is a town.
 */
#include "game/deco/deco_item.h"

#include "game/analytics/bi_util.h"
#include "game/config/town_defines.h"
#include "game/core/events/event_dispatcher.h"
#include "game/deco/deco_hooks.h"
#include "game/deco/deco_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"

namespace deco {

// Asking is enough to create a record: an item the save does not know gets an entry here, even
// through the const Storage().
StorageItem& DecoItemData::Record() const { return item.Node->Data.Storage().ItemsData.GetOrAdd(Config.id); }

EActivityType DecoItemData::GetActivityType() const {
    // A battle pass name that matches an event wins over the source. Without one, a festival item
    // whose sourceParam matches nothing gives NONE.
    if (std::optional pass = FindValue<EActivityType>(Config.battlePassActivityName)) return *pass;
    if (!IsFestivalItem()) return EActivityType::NONE;
    return FindValue<EActivityType>(Config.sourceParam).value_or(EActivityType::NONE);
}

void DecoItemData::buy() {
    // The status is saved before the event goes out, so that listeners already find the item
    // owned.
    Record().Status = int(DecoItem::Status::Owned);
    EventDispatcher::Instance().DispatchEvent(EventEnum::DECORATION_UNLOCK_ITEM, {Config.id});
}

void DecoItemData::Relock() { Record().Status = int(DecoItem::Status::Lock); }

DecoItem::DecoItem(const TableItem& config, DecoNode& node, bool isDefault)
    : DecoGraphicHost(*this), Id(config.id), Node(&node), IsDefault(isDefault), Data(*this, config) {
    // The libraries keep a bare pointer, so they have to be cleared before the item is destroyed,
    // as CleanAll does.
    DecoWorld::ItemLib()[Id] = this;
    if (EActivityType type = Data.GetActivityType(); type != EActivityType::NONE)
        DecoWorld::ActivityItemLib()[type].push_back(this);
}

bool DecoItem::IsOwned() const { return Storage().Status == int(Status::Owned); }

bool DecoItem::IsLocked() const { return Storage().Status == int(Status::Lock); }

bool DecoItem::IsFreeTrial() const { return DecoHooks::IsFreeTrial(Id); }

bool DecoItem::IsAdvanceUnlock() const { return Node->Area().Storage().AdvanceUnlockItems.Contains(Id); }

void DecoItem::Buy() {
    Data.buy();
    if (Config.price > 0) BiUtil::SendDecoEvent_PurcharseItem(Id);
}

void DecoItem::DEBUG_SET_LOCKED() {
    if (Node->IsOwned() && !Node->Config.itemList.empty()) Node->ChangeItem(Node->Config.itemList.front());
    Data.Relock();
}

void DecoItem::LoadGraphic(Ref<engine::Node> parentObj) {
    Graphic.Load(parentObj);
    // The streaming may have hidden it when it last stood there, and has watched another item since.
    Graphic.SetSpatialVisible(true);
    if (Ref<DecoManager> town = DecoManager::Current()) town->AppendItemToAtlas(*this);
}

void DecoItem::UnloadGraphic() {
    // The atlas lets go of the item while its graphic is still loaded, the reverse of the order in
    // LoadGraphic.
    if (Ref<DecoManager> town = DecoManager::Current()) town->ReleaseItemFromAtlas(*this);
    Graphic.Unload();
}

void DecoItem::Show(bool fromLogin) {
    Graphic.Show();
    if (fromLogin) PlayAnimation(BuildingAnimationDefine::NORMAL);
}

void DecoItem::PlayConfirmAnimation() {
    if (Node->Id != TownIds::HarbourNode) Graphic.PlayConfirmAnimation();
}

void DecoItem::PlayArea109NodeAnimation(Function<void()> onAnimationFinish) {
    if (Node->Area().Id == TownIds::HarbourArea) Graphic.PlayArea109NodeAnimation(onAnimationFinish);
}

}  // namespace deco
