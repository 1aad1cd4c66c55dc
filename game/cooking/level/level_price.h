// What an attempt at a level costs: a life, a life or ticket of its event, or a use of the challenge mode. Whoever
// starts the level has seen that the player can pay.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/hook.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace cooking {

class LevelCollection;

// One of the event that is open, if the player has one.
inline Hook<void(const ItemChangeReasonArgs&)> CostEventTicket;

class LevelPrice : public Singleton<LevelPrice> {
public:
    // What the levels of an event cost in place of a life.
    struct OfEvent {
        Function<void(const LevelCollection&)> payEntry;
        Function<void(const LevelCollection&)> settleWin;  // none: as for any level
    };
    Map<EActivityType, OfEvent> OfEvents;

    // The price of a level in an event's restaurant.
    static void PayTicket(const LevelCollection& level);

    // Both also put the player's streaks at stake, but for the entry to an event's own level.
    static void PayEntry(const LevelCollection& level);
    static void PayRetry(const LevelCollection& level);
    // A won level costs no life.
    static void SettleWin(const LevelCollection& level);
};

}  // namespace cooking
