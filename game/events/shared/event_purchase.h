// How an event begins a purchase for money. What is bought comes back through its entry in ProductKinds.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/live/activity_entity.h"
#include "game/store/store_ui_model.h"

namespace events {

// Analytics are told the row's price and the event.
inline void PurchaseFor(const ActivityEntity& event, int shopId, MonetizationIAPEventPlacement placement,
                        RewardSource source = RewardSource::Other) {
    const TableShop* row = StoreUIModel::GetShopConfigById(shopId);
    StoreUIModel::Instance().Purchase(shopId, {placement, row ? ToText(row->price) : Text(""), event.ActivityId},
                                      source);
}

// Whether a payment that can't be used yet is worth waiting for: the event has not ended.
inline bool MayStillOpen(const ActivityEntity& event) { return !event.ManualEnd && event.GetActivityLeftTime() > 0; }

}  // namespace events
