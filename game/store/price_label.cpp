/*
 * Keeps a price label up to date by storing how to get the price, not the text. Refresh asks again
 * when the platform's store has started.
 */
#include "game/store/price_label.h"

#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/store/store_ui_model.h"

namespace store {

void PriceLabel::Show(Ref<Label> label, int shopId) {
    Show(label, [shopId] { return StoreUIModel::Instance().GetPrice(shopId); });
}

void PriceLabel::Show(Ref<Label> label, Function<Text()> price) {
    // A label keeps one PriceLabel however often Show is called. The new price must be in place
    // before Refresh, which calls it.
    Ref<PriceLabel> shown = label->node->GetOrAdd<PriceLabel>();
    shown->price = std::move(price);
    shown->Refresh();
}

void PriceLabel::Created() { EventManager::Instance().Subscribe<IAPInitialized>(this, &PriceLabel::Refresh); }

void PriceLabel::Refresh() { node->Get<Label>()->text = price(); }

}  // namespace store
