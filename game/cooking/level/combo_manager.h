// Counts the combo of a level: every served food adds one and opens a window of time for the next. When the window
// runs out, the combo breaks.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/callbacks.h"
#include "game/rooms.h"

namespace cooking {

class Customer;
class LevelCollection;

class ComboManager : public Object {
public:
    // How an event's sign on the level screen is told the best combo.
    using OnAddCombo = Function<int(int currentComboCount, bool doesSoundPlay)>;

    int MaxComboRecord = 0;  // the best of this attempt

    // For who shows it: the count, and the share of the time that is left.
    Callbacks<int> CountChanged;
    Callbacks<float> TimeLeftChanged;

    void Init(Ref<LevelCollection> levelCollection) { level = levelCollection; }
    void ResetByGame();

    // One more food is served. Raises "Combo", also for the first.
    void AddCombo(Ref<Customer> customer);
    // 0 while there is none.
    int CurrentComboCount() const { return currentComboCount; }

    void Tick(float dt);
    // Only the window stands still: what is served meanwhile counts.
    void Pause() { isPause = true; }
    void Resume() { isPause = false; }

private:
    float WindowAfter(int comboCount) const;
    void Break();

    Ref<LevelCollection> level;
    bool isPause = false;
    int currentComboCount = 0;
    float secondsLeft = 0, windowSeconds = 0;
};

}  // namespace cooking
