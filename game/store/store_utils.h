// What windows outside the store ask about prices and about how much the player spends.
#pragma once

#include "engine/base/function.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {
struct TableShop;
}

namespace CommonUtils {

// In the player's money once the platform's store has told it, until then "$4.99". Empty without a row.
Text GetLocalizedPriceString(const TableShop* shop);

// The dialog that says that the store needs a network.
void TellThatStoreIsOffline();

// Whoever spends gems on something that lasts is asked first. Without a question of its own it has the usual one.
void AskBeforeGemsGo(int price, Function<void()> buy, Text question = {});

// The player's tier, by all that they have paid: 0, 5, 10 or 20.
int GetPaymentCap();

// Visits to the store since the last purchase. Both answer the new count.
int IncreaseOpenStoreTimesWithoutPayment();
int ResetOpenStoreTimesWithoutPayment();

}  // namespace CommonUtils
