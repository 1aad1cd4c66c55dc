// The rows of the second game's tables, as they stand in content/Config/Brenvik/Game. Texts that are numbers are ids of
// the term table (services/brenvik_text.h).
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace second_game {

// clang-format off
enum class ItemDefine {
    Coin = 11, Live, Star, HomeCoin, PlotToken,
    InGameAddOneSlot = 100, InGameWind, InGameMagnet, InGameBroom,  // the puzzle's Undo, Shuffle, BeltCapacity, AddPlate
    ReviveClock = 124, ReviveAdClock, ReviveBroom, ReviveAdBroom = ReviveBroom,
    MarblesBall = 150, DailyTaskScore, CrazyOrder30 = 153, CrazyOrder60, BuildGift, SnakeLadder, MonopolyToken,
    MonopolyDice, SmallCoin = 663, MediumCoin, BigCoin, OmnipotentElement, UnknownElement,
    CoinKey = 1000, DiamondKey, Key = 4000, Exchange = 6001, LiveUnit = 8003, WeekLyBattleBuff = 99003,
};

enum class ShopTypeEnum {
    Coin = 1, Pack, NoAdPack, ReviveGift = 5, AccumulatedGiftPack, GoldenPass, IceGift, AdCoin, EndlessGift, TripleGift,
    LvUpGift, Exchange, FlopPack, ChooseGift, CardGift, TigerGift, CrazyOrderGift, BuildGift, SnakeLadder, SignGift,
    PiggyBank, DifficultLevelGift, SpecificItem, PushForward, BeginnerGift = 27, StartGiftPack, WeekPack,
    MoneyChallenge = 31, GiftBagSend4, GiftBagSend6, GiftBagSend5, Mapping = 999, MergeShopPack = 1011, MergePackAdd,
    MergeBpPack, MergeWeekPack, LimitPack, MergeEndlessPack, RFMSkill, Monopoly = 9000,
};
// clang-format on

// Where the icons of an item land: the column FlyTo.
enum class FlyItemPosition { None, Live, Coin, AddOneSlot = 5, Wind, Magnet, Broom };

enum class AvatarType { Avatar, Frame };
enum class AvatarUnlockType { Default, Level, Coin, WarOrder, Box, MergeBoard };

// An item's id, and how many.
using ItemAmount = std::pair<int, int>;
// By their places, as far as both reach.
List<ItemAmount> PairUp(const List<int>& ids, const List<int>& counts);

namespace Brenvik {

enum class ItemKind { Normal, Avatar, MergeDiamond, MergePiece, CardBag, Exchange, BuildGift, MixBox };
enum class ItemEffectType {
    None,
    Magnet,
    Broom,
    Wind,
    AddOneSlot,
    Magnifier = 6,
    Infinite,
    WeekLyBattleBuff,
    CoinConvert
};

// The one row of "brenvik_global". Levels are main levels; the file may hold settings that nothing reads.
struct Global {
    int LiveMaxValue{};  // when the host names no maximum
    int AddOneSlotUnlockLevel{}, WindUnlockLevel{}, MagnetUnlockLevel{}, BroomUnlockLevel{};
    int TargetAddPrice{};         // coins for a locked order slot
    List<int> ShopMarketText;     // for a shop row's Market, from 1
    List<int> LevelDiffMarkText;  // for a level's difficulty, from 1
    int BeginReward{};            // the item pack of a new player
    int RemoveAdPopupWhen{};      // ads that were played before their removal is offered
    int RemoveAdPopupTimeSpan{};  // seconds between two such offers
    List<Text> EntryOrder;
    int AvatarUnlockLv{}, DefaultAvatarIcon{}, DefaultAvatarFrame{};
    int MatchGuideMaxLevel{};  // up to here a hand points at Play,
    int MatchGuideTimeSpan{};  // after so many idle seconds
    // The first entry is what a video multiplies a win's coins by, for difficulty 1, 2 and 3.
    List<int> GameSuccessCoinAdMultiple1, GameSuccessCoinAdMultiple2, GameSuccessCoinAdMultiple3;
    int ContinueToNextLevelLimitation{};  // below it one level follows the other without the lobby
    List<int> TessartInitCoin;            // of two or more entries, the first replaces the new player's coins
};

struct Item {
    int Id{};
    Brenvik::ItemKind ItemKind{};
    Text ItemKindParam;  // of a card bag: "?,item,count"
    int Effect{};
    List<int> EffectParam;  // of Infinite: what becomes unlimited, and the seconds of one unit
    int Name{}, Description{};
    Text IconAtlas, Icon;
    int BuyCount{}, BuyPrice{};  // the price comes from the host's "lpitembuy"
    int FlyTo{};
    int BuyPrice_b{};

    ItemEffectType EffectType() const { return ItemEffectType(Effect); }
    bool IsUnlimitedTime() const { return EffectType() == ItemEffectType::Infinite && EffectParam.size() >= 2; }
};

// A head, or a frame around it. Its id is also that of the item that grants it.
struct Avatar {
    int Id{};
    AvatarType Type{};
    AvatarUnlockType UnlockType{};
    Text UnlockParam;    // the level
    int Localization{};  // what is said while it is locked
    int Sort{};
    Text IconAtlas, Icon;
};

// Made of a row of the host's shop table.
struct Shop {
    int Id{};
    Text Price;  // US dollars
    Text Product_id, Product_id_ios;
    int PurchaseType{}, ShopType{};
    List<int> ItemId, ItemCnt;
    Text Atlas, Icon;
    Text Name, Desc;    // terms
    int BgType{};       // 2: purple
    int Market{};       // its flag; 0 for none
    int LmtNumTotal{};  // 0: as often as one likes
    List<int> PreShop;  // rows that must have been bought
    int Game{};
    Text Real_id;
    int GlobalId{};  // in the host's table

    ShopTypeEnum GetShopType() const { return ShopTypeEnum(ShopType); }
    const Text& GetProductId() const { return Product_id; }
    Text GetName() const;
    Text GetDescription() const;
    Text GetMarketText() const;
    // The store's, or else the table's.
    Text GetLocalizedPrice() const;
    double GetLocalizedPriceValue() const;
    double GetUsdPriceValue() const;
    // Empty for the kinds whose features hand out their own contents.
    List<ItemAmount> GetRewards() const;
};

}  // namespace Brenvik

// Of the host's "lpitembuy".
struct ItemBuyRow {
    int ItemId{}, Price{};
};

// Of the host's "shopmapping": what a product of the shop table is called in each store.
struct ProductIdMappingRow {
    Text Prototype_product_id, Product_id_mapping_android, Product_id_mapping_ios;
};

struct ItemPack {
    int Id{};
    List<int> ItemID, ItemNums;
};

struct SevenSignBase {
    int Id{};
    int Type{};         // 1: of the first week
    int UnLockLevel{};  // that of row 1 counts for all
    List<int> ItemIds, ItemCounts;
    List<int> ItemIds_b, ItemCounts_b;  // for a test group
};

struct ThemeRestaurant {
    int Id{};
    List<int> LevelRange;  // the first and the last
    List<int> RewardItemIds, RewarditemCnt;
    int Title{};
    Text Bgm;
};

struct ShopList {
    int Id{};
    int Group{};
    List<int> Shops;
    List<int> PopUpShopsLE100, PopUpShopsGT100;  // when at most 1000 coins are lacking, and when more are
};

struct RobotName {
    int Id{};
    Text Name;
    int AvatorIcon{}, AvatorFrame{};
};

struct MainButtonControl {
    int Id{};
    Text ButtonName;
    Text ButtonPlace;  // "left" or "right"; anything else leaves it where it is
    int Sort{};
};

// The ice-break offer of one group of players. Each stage lasts its days and sells its row; one more row follows them.
struct NewIceBreak {
    int groupId{};
    int Id{};
    int UnlockLevel{};
    int PopCount{};  // a day
    int Cooldown{};  // seconds
    List<int> Days, ShopIds;
    List<int> Days_b, ShopIds_b, Days_c, ShopIds_c;  // for the test groups "1" and "2"
};

}  // namespace second_game
