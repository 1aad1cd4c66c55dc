// Game events: what the player owns has changed, or is on its way to a bar.
#pragma once

#include "game/core/events/event_dispatcher.h"
#include "game/core/res_host_ui.h"
#include "game/core/ui_item_data.h"

namespace core {

// Makes the bars count.
struct ResChangeEvent : NamedEvent<EventEnum::CURRENCY_CHANGED> {
    // Two arguments are enough: IgnoreNumber is then 0 and AnimateChange is true.
    ResChangeEvent(ResourceId currencyId, ResHostUI flyUI, int ignoreNumber = 0, bool animateChange = true)
        : CurrencyId(currencyId), FlyUI(flyUI), IgnoreNumber(ignoreNumber), AnimateChange(animateChange) {}
    ResourceId CurrencyId;
    ResHostUI FlyUI;
    int IgnoreNumber;
    bool AnimateChange;
};

// The parameter is a reference, so a name given here must be an object with static storage.
// Aliases with different names are unrelated types, though their fields are the same.
template <const EventName& name>
struct AmountChangedEvent : NamedEvent<name> {
    AmountChangedEvent(int current, int changed) : CurrentNumber(current), ChangedNumber(changed) {}
    int CurrentNumber;
    int ChangedNumber;
};
using DiamondChangedEventd = AmountChangedEvent<EventEnum::DIAMOND_CHANGED>;
using StarChangedEvent = AmountChangedEvent<EventEnum::STAR_CHANGED>;
using FSCrepeChangedEvent = AmountChangedEvent<EventEnum::FSCREPE_CHANGED>;
using FSStarChangedEvent = AmountChangedEvent<EventEnum::FSSTAR_CHANGED>;
using EndlessActivityEnergyChangedEvent = AmountChangedEvent<EventEnum::ENDLESS_ACTIVITY_ENERGY_CHANGED>;
using NoDieChallengeEnergyChangedEvent = AmountChangedEvent<EventEnum::NO_DIE_CHALLENGE_ENERGY_CHANGED>;

// A struct and not an alias, because it carries one more field. It still converts to a reference
// to its base, which lacks DisEvent.
struct CoinChangedEvent : AmountChangedEvent<EventEnum::COIN_CHANGED> {
    CoinChangedEvent(int current, int changed, bool disEvent = true)
        : AmountChangedEvent(current, changed), DisEvent(disEvent) {}
    bool DisEvent;
};

// The flag comes first, before the two numbers. Since bool and int convert into each other, a call
// in another order compiles too: (5, -1, true) gives IsEnergyUnlimited true, CurrentNumber -1 and
// ChangedNumber 1.
template <const EventName& name>
struct LivesChangedEvent : AmountChangedEvent<name> {
    LivesChangedEvent(bool isUnlimited, int current, int changed)
        : AmountChangedEvent<name>(current, changed), IsEnergyUnlimited(isUnlimited) {}
    bool IsEnergyUnlimited;
};
using EnergyChangedEvent = LivesChangedEvent<EventEnum::ENERGY_CHANGED>;
using FSEnergyChangedEvent = LivesChangedEvent<EventEnum::FSENERGY_CHANGED>;

struct UseItemEvent : NamedEvent<EventEnum::USE_ITEM> {
    explicit UseItemEvent(int itemType) : itemType(itemType) {}
    int itemType;
};

// Either several rewards, or one with its position.
struct FlyRewardsEvent : NamedEvent<EventEnum::FlyRewards> {
    // Leaves Reward empty and Position at 0. Position 0 can also come with a single reward, so a
    // handler must test Reward to tell the two forms apart.
    explicit FlyRewardsEvent(List<UIItemData> rewards) : Rewards(std::move(rewards)) {}
    // Rewards stays empty in this form, so a handler that only walks the list would miss the
    // reward.
    FlyRewardsEvent(UIItemData reward, int position) : Reward(reward), Position(position) {}
    List<UIItemData> Rewards;
    std::optional<UIItemData> Reward;
    int Position = 0;
};

// Has only the form with one reward, so Reward is a plain value that needs no test.
struct FoodAdventrueFlyRewardsEvent : NamedEvent<EventEnum::FoodAdventrueFlyRewards> {
    FoodAdventrueFlyRewardsEvent(UIItemData reward, int position) : Reward(reward), Position(position) {}
    UIItemData Reward;
    int Position;
};

}  // namespace core
