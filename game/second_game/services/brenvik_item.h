// The second game's bag. Coins and boosters are its own; lives are the host's.
//
//     BrenvikItem::Add(BrenvikItem::Coin, 20, "LevelReward");       // silent: whoever shows it announces it
//     BrenvikCurrency::NotifyCurrencyChanged(BrenvikItem::Coin);
//     if (!BrenvikItem::Cost(BrenvikItem::Wind, 1, "PlayLevel")) …
//
// How a reason begins tells analytics its kind: "iap", "Ads", "DailyBonus", "UserInit", "LevelReward", "BuyItem".
#pragma once

#include "engine/scene/callbacks.h"
#include "game/second_game/services/brenvik_bi.h"

namespace second_game {

// The way to the host's lives, which the bridge fills.
class BrenvikCurrency : public Singleton<BrenvikCurrency> {
public:
    Function<int()> GetLife, GetMaxLife;
    Function<void(int count, const Text& reason)> AddLife;
    Function<bool(int count, const Text& reason)> CostLife;
    Function<int64_t()> GetNextLifeRecoverLeftMs, GetInfiniteLifeLeftMs;
    Function<void(int seconds, const Text& reason)> AddInfiniteLife;

    // Whatever shows that item should look again.
    Callbacks<int> OnCurrencyChanged;
    static void NotifyCurrencyChanged(int itemId) { Instance().OnCurrencyChanged(itemId); }

    static bool Installed() { return bool(Instance().GetLife); }
    static int Life() { return Instance().GetLife(); }
    static int MaxLife() { return Instance().GetMaxLife(); }
    static bool IsLifeFull() { return MaxLife() >= 1 && Life() >= MaxLife(); }
    static bool IsLifeInfinite() { return Instance().GetInfiniteLifeLeftMs() > 0; }
    static int64_t InfiniteLifeLeftSeconds() { return std::max<int64_t>(Instance().GetInfiniteLifeLeftMs(), 0) / 1000; }
    static void AddLifeCount(int count, const Text& reason);
    static bool CostLifeCount(int count, const Text& reason);
    static void AddInfiniteLifeSeconds(int64_t seconds, const Text& reason);
};

class BrenvikItem : public Singleton<BrenvikItem> {
public:
    static constexpr int Coin = 11, Life = 12, HomeCoin = 14, AddOneSlot = 100, Wind = 101, Magnet = 102, Broom = 103;
    static constexpr int AllProps[] = {AddOneSlot, Wind, Magnet, Broom};

    // After each change of a count in the save.
    Function<void(int itemId, int delta, int balance, const Text& reason)> OnLocalItemChanged;

    static bool IsSharedCurrency(int itemId) { return itemId == Life; }
    static bool IsProp(int itemId) { return itemId >= AddOneSlot && itemId <= Broom; }

    static int GetCount(int itemId);
    // Also what a row of the item table stands for: unlimited lives, a head, a frame.
    static void Add(int itemId, int count, const Text& reason);
    // False, and nothing is taken, when there are too few. It announces the change. Unlimited lives cost nothing.
    static bool Cost(int itemId, int count, const Text& reason);
    static void GrantBeginRewardOnce();

    static bool IsInfinite(int itemId) { return itemId == Life && BrenvikCurrency::IsLifeInfinite(); }
    static bool IsLiveInfinite() { return IsInfinite(Life); }
    static int GetCurrentLive() { return GetCount(Life); }
    static int GetMaxLive();
    static bool IsLiveFull() { return GetCurrentLive() >= GetMaxLive(); }
    static int64_t GetInfiniteLifeLeftSeconds() { return BrenvikCurrency::InfiniteLifeLeftSeconds(); }
    static void AddInfiniteLife(int seconds) { BrenvikCurrency::AddInfiniteLifeSeconds(seconds, "brenvik"); }

    // A pass's higher maximum of lives, until it ends; 0 without.
    static void SetWarOrderMaxLive(int64_t endTsMs, int max);
    static int GetWarOrderMaxLive();
    static void DumpCounts();

    // The same with the reasons of analytics.
    struct Bag {
        using ReasonCode = BiEventBrenvikDornix3D1::ItemChangeReason;

        static int GetItemCount(int itemId) { return GetCount(itemId); }
        static void AddItem(int itemId, int count, ReasonCode reason, const Text& from) {
            Add(itemId, count, Reason(reason, from));
        }
        static bool CostItem(int itemId, int count, ReasonCode reason, const Text& from) {
            return Cost(itemId, count, Reason(reason, from));
        }
        // "DailyBonus:3"
        static Text Reason(ReasonCode reason, const Text& from);
        // In seconds; 0 when there is nothing to wait for.
        static int64_t GetNextLiveRecoverTimestamp();
        static int64_t GetLiveInfiniteEndTimestamp();
    };
};

// A booster's icon is the puzzle's, any other that of its row. May be none.
Ref<Sprite> ItemSprite(int itemId);

}  // namespace second_game
