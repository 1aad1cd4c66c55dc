/*
 * Two handlers take what the second game reports and pass it on through BiUtil. One rewrites game
 * events, putting in the running level or an item name where the host's event wants one. The other
 * turns local item changes into the host's items and reasons. Install sets both as hooks, and
 * nothing is reported through them before that. SideSwitch needs no hook, as the bridge calls it
 * directly when the player moves.
 */
#include "game/second_game/bridge/brenvik_bi_mapper.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/analytics/bi_util.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"

namespace second_game {

// Empty when no level is active, so an event sent from elsewhere still goes out, with a blank
// level.
static Text RunningLevel() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    return level ? ToText(level->LevelId()) : Text();
}

// The raw id goes through when it isn't a number or the ItemName hook isn't set, so the report is
// sent either way.
static Text BoosterName(TextView itemId) {
    std::optional<int> id = ParseInt(itemId);
    return id && PuzzleHooks::ItemName ? PuzzleHooks::ItemName(*id) : Text(itemId);
}

static void OnBrenvikGameEvent(BrenvikEvent type, TextView d1, TextView d2, TextView d3, TextView, TextView) {
    using enum BrenvikEvent;
    using Host = GameEventType;
    auto send = [](Host event, auto... data) { BiUtil::SendGameEvent(event, data...); };
    // Only the three coin shop cases use this. A shop opened from "space_relive" is reported as
    // "revive", and other origins keep their own word.
    TextView shopFrom = d1 == "space_relive" ? "revive" : d1;
    switch (type) {
        case GameEventStarMultipleRvShow:
            return send(Host::GameEventBrenvikStarMultipleRvShow, RunningLevel(), d1, d2, d3);
        case GameEventStarMultipleRvClick:
            return send(Host::GameEventBrenvikStarMultipleRvClick, RunningLevel(), d1, d2, d3);
        case GameEventStarMultipleRvSuccess:
            return send(Host::GameEventBrenvikStarMultipleRvSuccess, RunningLevel(), d1, d2, d3);
        case GameEventLackCoinShop:
            return send(Host::GameEventBrenvikLackCoinShop, shopFrom, d2);
        case GameEventLackCoinShopBuy:
            return send(Host::GameEventBrenvikLackCoinShopBuy, shopFrom, d2, d3);
        case GameEventLackCoinShopMore:
            return send(Host::GameEventBrenvikLackCoinShopMore, shopFrom, d2);
        case GameEventDailyGiftShow:
            return send(Host::GameEventBrenvikDailyGiftShow);
        case GameEventDailyGiftGet:
            return send(Host::GameEventBrenvikDailyGiftGet, d1, d2, d3);
        case GameEventGetHead:
            return send(Host::GameEventBrenvikGetHead, d1);
        case GameEventGetAvatarFrame:
            return send(Host::GameEventBrenvikGetAvatarFrame, d1);
        case GameEventUseAvatarFrame:
            return send(Host::GameEventBrenvikUseAvatarFrame, d1);
        case GameEventUseHead:
            return send(Host::GameEventBrenvikUseHead, d1);
        case GameEventBuyItemPop:
            return send(Host::GameEventBrenvikBuyItemPop, RunningLevel(), BoosterName(d1), d2);
        case GameEventGuideStart:
            return send(Host::GameEventBrenvikGuideStart, d1, d2);
        case GameEventGuideEnd:
            return send(Host::GameEventBrenvikGuideEnd, d1, d2);
        case GameEventNoadPage:
            return send(Host::GameEventBrenvikNoadPage, d1);
        // A type without a case above is dropped in silence, so a new event goes unreported until
        // it gets a case here.
        default:
            return;
    }
}

static ItemChangeReason ItemReason(const Text& reason) {
    using enum ItemChangeReason;
    // These are beginnings, not whole reasons: "LevelReward_12" counts as PassLevel. None is the
    // beginning of another, so their order doesn't matter. A new one must keep to that, or stand
    // before the shorter one.
    constexpr std::pair<TextView, ItemChangeReason> Kinds[] = {{"iap", Iap},
                                                               {"Ads", Ads},
                                                               {"DailyBonus", DailyBonus},
                                                               {"UserInit", CreateProfile},
                                                               {"LevelReward", PassLevel},
                                                               {"BuyItem", BuyInLevelBoost},
                                                               {"Debug", Debug}};
    for (auto [start, kind] : Kinds)
        if (StartsWith(reason, start)) return kind;
    // What matches no beginning counts as a change made by playing.
    return PlayLevel;
}

static void OnLocalItemChanged(int itemId, int delta, int balance, const Text& reason) {
    // The host's names differ from the second game's: AddOneSlot goes out as BrenvikUndo, for one.
    // An item without a row, such as Life, isn't reported here.
    constexpr std::pair<int, Item> HostItems[] = {{BrenvikItem::Coin, Item::BrenvikCoin},
                                                  {BrenvikItem::AddOneSlot, Item::BrenvikUndo},
                                                  {BrenvikItem::Wind, Item::BrenvikShuffle},
                                                  {BrenvikItem::Magnet, Item::BrenvikBelt},
                                                  {BrenvikItem::Broom, Item::BrenvikPlate}};
    // A negative balance is reported as 0, while the delta keeps its sign. The full reason goes
    // along behind "brenvik:", so what ItemReason folds into one kind can still be told apart.
    for (auto [id, item] : HostItems)
        if (id == itemId)
            BiUtil::SendItemChangeEvent(item, delta, std::max(0, balance), {ItemReason(reason), "brenvik:" + reason});
}

void BrenvikBiMapper::Install() {
    // Plain assignments: a second call sets the same handlers again, and a handler set by others
    // before is replaced.
    BrenvikBi::Instance().OnGameEvent = OnBrenvikGameEvent;
    BrenvikItem::Instance().OnLocalItemChanged = OnLocalItemChanged;
}

void BrenvikBiMapper::SideSwitch(bool toPortrait, TextView entry) {
    // The fields go by position. The empty one holds its place, so that the direction stays last:
    // "1" into the second game, "2" out of it.
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikSideSwitch, entry, ToText(BrenvikEnv::GetCurrentMainLevel()),
                          ToText(int(GetStorage<StorageCook>().MaxLevel)), {}, toPortrait ? "1" : "2");
}

}  // namespace second_game
