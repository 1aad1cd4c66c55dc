/*
 * Adds and takes the player's items, and sends each id to where it is kept. Lives go through the
 * hooks of BrenvikCurrency to the host; coins and boosters are counts in the save, changed by
 * ChangeCount, which also logs and tells OnLocalItemChanged. Add first asks the item table whether
 * a row stands for an effect, such as unlimited lives or a head. Cost announces a changed count
 * itself, while after Add that is left to the caller.
 */
#include "game/second_game/services/brenvik_item.h"

#include "engine/base/calendar.h"
#include "game/core/debug_util.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

// --- lives -----------------------------------------------------------------------------------------------------------

void BrenvikCurrency::AddLifeCount(int count, const Text& reason) {
    if (count < 1) return;
    if (!Instance().AddLife)
        DebugUtil::LogError("[BrenvikCurrency] 体力出口未注入，+{0} 丢失（原因={1}）", count, reason);
    Instance().AddLife(count, reason);
}

bool BrenvikCurrency::CostLifeCount(int count, const Text& reason) {
    // Nothing to pay counts as paid.
    if (count < 1) return true;
    if (!Instance().CostLife)
        DebugUtil::LogError("[BrenvikCurrency] 体力出口未注入，扣 {0} 失败（原因={1}）", count, reason);
    return Instance().CostLife(count, reason);
}

void BrenvikCurrency::AddInfiniteLifeSeconds(int64_t seconds, const Text& reason) {
    if (seconds <= 0) return;
    if (!Instance().AddInfiniteLife)
        DebugUtil::LogError("[BrenvikCurrency] 无限体力出口未注入，+{0}s 丢失（原因={1}）", seconds, reason);
    // The hook takes an int, so a longer time is cut to the largest one: 3,000,000,000 seconds
    // arrive as 2,147,483,647.
    Instance().AddInfiniteLife(int(std::min<int64_t>(seconds, std::numeric_limits<int>::max())), reason);
}

int BrenvikItem::GetMaxLive() {
    constexpr int UsualMaximum = 5;
    // The host's maximum goes first. 0 or less from it means that it has none to give; then the
    // table decides, and without a table the usual 5.
    if (int ofHost = BrenvikCurrency::MaxLife(); ofHost > 0) return ofHost;
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    return global ? global->LiveMaxValue : UsualMaximum;
}

void BrenvikItem::SetWarOrderMaxLive(int64_t endTsMs, int max) {
    // The end arrives in milliseconds and is saved in seconds, the unit GetWarOrderMaxLive
    // compares it with.
    BrenvikEnv::Save().WarOrderMaxLiveLimitTs = endTsMs / SecondMs;
    BrenvikEnv::Save().WarOrderMaxLiveLimit = max;
}

int BrenvikItem::GetWarOrderMaxLive() {
    // The end is noticed on reading: from that very second on, both saved values are set back to
    // 0. So this getter may write to the save.
    if (BrenvikEnv::GetCurrentTimestamp() >= BrenvikEnv::Save().WarOrderMaxLiveLimitTs) SetWarOrderMaxLive(0, 0);
    return BrenvikEnv::Save().WarOrderMaxLiveLimit;
}

// --- counts ----------------------------------------------------------------------------------------------------------

// Null for what the save doesn't count.
static SavedNow<int>* SavedCountOf(int itemId) {
    StorageBrenvik& save = BrenvikEnv::Save();
    // The pointer leads into the save, so writing through it changes the count. Life is absent
    // because the host keeps it. A new counted item needs a case here, or GetCount gives 0 for it
    // and ChangeCount logs an error.
    switch (itemId) {
        case BrenvikItem::Coin:
            return &save.Coin;
        case BrenvikItem::AddOneSlot:
            return &save.ItemAddOneSlot;
        case BrenvikItem::Wind:
            return &save.ItemWind;
        case BrenvikItem::Magnet:
            return &save.ItemMagnet;
        case BrenvikItem::Broom:
            return &save.ItemBroom;
        default:
            return nullptr;
    }
}

static void LogAfter(TextView sign, int count, int itemId, const Text& reason) {
    // Reads the balance itself, so it has to be called after the change.
    DebugUtil::Log("[BrenvikItem] {0}{1} id={2} 余={3} 因={4}{5}", sign, count, itemId, BrenvikItem::GetCount(itemId),
                   reason, BrenvikItem::IsSharedCurrency(itemId) ? "（与 qv6 共用）" : "");
}

static void ChangeCount(int itemId, int delta, const Text& reason) {
    if (SavedNow<int>* count = SavedCountOf(itemId))
        *count = int(std::clamp<int64_t>(int64_t(*count) + delta, 0, std::numeric_limits<int>::max()));
    else
        DebugUtil::LogError("[BrenvikItem] SetCount 不支持 id={0}（未知道具）", itemId);
    LogAfter(delta > 0 ? "+" : "-", std::abs(delta), itemId, reason);
    BrenvikItem::Instance().OnLocalItemChanged(itemId, delta, BrenvikItem::GetCount(itemId), reason);
}

// True when the row stands for something else than a count.
static bool TryAddEffect(const Brenvik::Item& row, int count, const Text& reason) {
    const List<int>& param = row.EffectParam;
    // The parameters are the item and the seconds for one piece: {12, 1800} with a count of 2
    // gives 3600 seconds of unlimited lives. The size is checked before either is read.
    if (row.EffectType() == Brenvik::ItemEffectType::Infinite && param.size() >= 2 && param[0] == BrenvikItem::Life) {
        BrenvikCurrency::AddInfiniteLifeSeconds(int64_t(count) * param[1], reason);
        LogAfter("+", count, row.Id, reason);
        return true;
    }
    // The count plays no part, since a head is either unlocked or not.
    if (row.ItemKind == Brenvik::ItemKind::Avatar) {
        AvatarSystem::Unlock(row.Id);
        DebugUtil::Log("[BrenvikItem] 解锁头像 id={0} 因={1}", row.Id, reason);
        return true;
    }
    if (row.ItemKind == Brenvik::ItemKind::MergeDiamond || row.ItemKind == Brenvik::ItemKind::MergePiece)
        DebugUtil::LogError("[Brenvik] 合成活动不移植，棋子 {0} 无处发放", row.Id);
    return false;
}

int BrenvikItem::GetCount(int itemId) {
    if (itemId == Life) return BrenvikCurrency::Life();
    const SavedNow<int>* count = SavedCountOf(itemId);
    return count ? int(*count) : 0;
}

void BrenvikItem::Add(int itemId, int count, const Text& reason) {
    if (count <= 0) return;
    // Lives leave before the table is asked, so a row for them has no say here.
    if (itemId == Life) {
        BrenvikCurrency::AddLifeCount(count, reason);
        return LogAfter("+", count, itemId, reason);
    }
    const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
    // An item without a row is still counted, so coins and boosters don't depend on the table.
    if (!row || !TryAddEffect(*row, count, reason)) ChangeCount(itemId, count, reason);
}

bool BrenvikItem::Cost(int itemId, int count, const Text& reason) {
    // While lives are unlimited, paying with them succeeds and the host isn't asked.
    if (count <= 0 || IsInfinite(itemId)) return true;
    if (itemId == Life) {
        if (!BrenvikCurrency::CostLifeCount(count, reason)) return false;
        LogAfter("-", count, itemId, reason);
        return true;
    }
    // This has to come first: ChangeCount stops at 0, so a price of 5 would take the last 3 and
    // still pass as paid.
    if (GetCount(itemId) < count) return false;
    ChangeCount(itemId, -count, reason);
    BrenvikCurrency::NotifyCurrencyChanged(itemId);
    return true;
}

void BrenvikItem::GrantBeginRewardOnce() {
    if (BrenvikEnv::Save().BeginRewardGranted) return;
    Brenvik::GameConfigManager& tables = BrenvikConfig::GameConfig();
    const Brenvik::Global* global = tables.GlobalConfig();
    int packId = global ? global->BeginReward : 0;
    const ItemPack* pack = tables.ItemPackConfig() ? tables.ItemPackConfig()->TryGetById(packId) : nullptr;
    // Leaves before the flag is set, so the gift is tried again at the next call.
    if (!pack || pack->ItemID.IsNone() || pack->ItemNums.IsNone())
        return DebugUtil::LogError("[BrenvikItem] 新人初始奖励 itempack id={0} 读不到，本次未发放", packId);

    // Set before anything is added: a listener of the changes below that calls this method again
    // finds the gift already given.
    BrenvikEnv::Save().BeginRewardGranted = true;
    for (auto [id, count] : PairUp(pack->ItemID, pack->ItemNums)) {
        // For coins, the first number of TessartInitCoin replaces the pack's, provided the list
        // has at least two: {300, 1} gives 300 whatever the pack says.
        bool isOverridden = id == Coin && global && global->TessartInitCoin.size() >= 2;
        Add(id, isOverridden ? global->TessartInitCoin[0] : count, "UserInit");
        BrenvikCurrency::NotifyCurrencyChanged(id);
    }
}

void BrenvikItem::DumpCounts() {
    for (int prop : AllProps) DebugUtil::Log("[BrenvikItem] prop {0} = {1}", prop, GetCount(prop));
    DebugUtil::Log("[BrenvikItem] life = {0} 无限剩余={1}s", GetCurrentLive(), GetInfiniteLifeLeftSeconds());
}

Text BrenvikItem::Bag::Reason(ReasonCode reason, const Text& from) {
    // A default code stands for none, and the text then goes through unchanged.
    return reason == ReasonCode() ? from : Format("{0}:{1}", NameOf(reason), from);
}

int64_t BrenvikItem::Bag::GetNextLiveRecoverTimestamp() {
    int64_t leftMs = IsLiveFull() || IsLiveInfinite() ? 0 : BrenvikCurrency::Instance().GetNextLifeRecoverLeftMs();
    // Part of a second is dropped: with 1500 ms left the result is one second from now, and with
    // 900 ms it is now.
    return leftMs > 0 ? BrenvikEnv::GetCurrentTimestamp() + leftMs / SecondMs : 0;
}

int64_t BrenvikItem::Bag::GetLiveInfiniteEndTimestamp() {
    int64_t left = GetInfiniteLifeLeftSeconds();
    return left > 0 ? BrenvikEnv::GetCurrentTimestamp() + left : 0;
}

Ref<Sprite> ItemSprite(int itemId) {
    // The puzzle's icon wins even if the item has a row; the table is asked just when there is no
    // such icon.
    if (Ref<Sprite> booster = PuzzleHooks::BoosterIcon(itemId)) return booster;
    const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
    return row ? ResTool::GetSprite(row->IconAtlas, row->Icon) : nullptr;
}

}  // namespace second_game
