// Game events: the stores and their sales.
#pragma once

#include "game/core/events/event_dispatcher.h"

namespace core {

using RefreshBoostStoreEvent = NamedEvent<EventEnum::REFRESH_BOOST_STORE>;
using RefreshPurchaseStoreEvent = NamedEvent<EventEnum::REFRESH_PURCHASE_STORE>;
using SaleUpdateEvent = NamedEvent<EventEnum::SALE_UPDATE>;
using StoreSaleUpdateEvent = NamedEvent<EventEnum::STORE_SALE_UPDATE>;
using ShowStoreMoreItemEvent = NamedEvent<EventEnum::ShowStoreMoreItem>;

}  // namespace core
