/*
 * Runs the combo from serving to break. AddCombo raises the count and restarts the window with the
 * time from the level's combo table; Tick uses it up and calls Break at its end. Both tell the
 * listeners of count and time, while the best count stays until ResetByGame.
 */
#include "game/cooking/level/combo_manager.h"

#include "game/cooking/customers/customer.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"

namespace cooking {

constexpr int SmallestCombo = 2;

void ComboManager::ResetByGame() {
    currentComboCount = MaxComboRecord = 0;
    secondsLeft = windowSeconds = 0;
}

void ComboManager::AddCombo(Ref<Customer> customer) {
    ++currentComboCount;
    MaxComboRecord = std::max(MaxComboRecord, currentComboCount);
    secondsLeft = windowSeconds = WindowAfter(currentComboCount);
    CountChanged(currentComboCount);
    TimeLeftChanged(1);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_Combo, customer, currentComboCount);
}

// The time that the row of the next count allows; beyond the table, that of its last row.
float ComboManager::WindowAfter(int comboCount) const {
    const ComboConfig* last = level->GetLastComboConfig();
    if (!last) return 0;
    // After the first food this reads row 2. With a table that ends at 5, a count of 7 reads row
    // 5.
    const ComboConfig* next =
        level->GetComboConfig(std::max(std::min(comboCount + 1, last->ComboCount), SmallestCombo));
    return next ? next->Time : 0;
}

void ComboManager::Tick(float dt) {
    if (isPause || currentComboCount == 0) return;
    secondsLeft -= dt;
    // Breaking first also keeps a window of 0 out of the division below.
    if (secondsLeft <= 0) return Break();
    TimeLeftChanged(secondsLeft / windowSeconds);
}

void ComboManager::Break() {
    currentComboCount = 0;
    secondsLeft = 0;
    ++level->ComboBreakTimes;
    CountChanged(0);
    TimeLeftChanged(0);
}

}  // namespace cooking
