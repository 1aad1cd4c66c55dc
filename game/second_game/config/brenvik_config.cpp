/*
 * Loads the second game's tables when they are first asked for and keeps them in the manager. Most
 * are JSON files read through one shared loader, and the items then take their prices from a table
 * shared with the host. The shop is built from the host's own shop rows, filtered by game and with
 * ids and product ids translated. A getter answers null when its table cannot be had, and the load
 * is tried again on the next call.
 */
#include "game/second_game/config/brenvik_config.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/debug_util.h"
#include "game/net/messages/item_changes.h"
#include "game/second_game/services/brenvik_res.h"

namespace second_game {

// A missing file and an empty one look the same to the callers: both give an empty text.
Text LoadConfigText(TextView path) {
    Ref<TextAsset> file = BrenvikRes::Load<TextAsset>(path);
    return file ? Text(file->content) : Text("");
}

void LogMissingRow(TextView table, int id) {
    DebugUtil::LogError("{0}表中不存在id:{1}，请检查配置或重新导出配置数据。", table, id);
}

namespace Brenvik {

template <class Row>
static std::optional<List<Row>> ParseRows(const Text& text, TextView name) {
    // No text is passed over in silence, and callers that care log it themselves. A file holding
    // "[]" is different: it gives a list without rows, which counts as loaded.
    if (text.IsEmpty()) return std::nullopt;
    List<Row> rows;
    Text error;
    if (ReadJson(text, rows, {.anyCase = true}, &error)) return rows;
    DebugUtil::LogError("[GameConfigManager] 解析 {0} 失败: {1}", name, error);
    return std::nullopt;
}

template <class Row>
static const Config<Row>* Loaded(std::optional<Config<Row>>& table, TextView name,
                                 void (*complete)(List<Row>&) = nullptr) {
    // The optional is filled once and not reset here, so pointers handed out earlier stay good.
    if (table) return &*table;
    std::optional<List<Row>> rows = ParseRows<Row>(LoadConfigText(Text("Config/Brenvik/Game/") + name), name);
    // A failure is not remembered, so a broken file is parsed and logged again at each call.
    if (!rows) return nullptr;
    // Works on the rows before they become the table, so no caller sees them half done.
    if (complete) complete(*rows);
    return &table.emplace(std::move(*rows));
}

static void ApplySharedItemPrices(List<Item>& items) {
    Text text = LoadConfigText(BrenvikResPath::SharedItemBuy);
    if (text.IsEmpty())
        DebugUtil::LogError("[GameConfigManager] 读不到 Configs/GlobalAndDecoration/lpitembuy，道具价按 item.json");
    // Only items named in the shared table change; the rest keep the price of item.json. A row
    // with ItemId 5 and Price 900 sets both price fields of item 5 to 900. `value_or` returns a
    // list of its own, which the loop keeps alive.
    for (const ItemBuyRow& row : ParseRows<ItemBuyRow>(text, "lpitembuy").value_or(List<ItemBuyRow>())) {
        Item* item = std::ranges::find(items, row.ItemId, &Item::Id);
        if (item != items.end())
            item->BuyPrice = item->BuyPrice_b = row.Price;
        else
            DebugUtil::LogError("[GameConfigManager] lpitembuy 里的道具 {0} 在 item.json 里没有", row.ItemId);
    }
}

const Global* GameConfigManager::GlobalConfig() {
    const Config<Global>* table = Loaded(globals, "brenvik_global");
    // Only the first row counts. The check of the count keeps an empty table from giving a pointer
    // past its end.
    return table && table->Count() > 0 ? table->begin() : nullptr;
}

const Config<Item>* GameConfigManager::ItemConfig() { return Loaded(items, "item", ApplySharedItemPrices); }
const Config<ShopList>* GameConfigManager::ShopListConfig() { return Loaded(shopLists, "shoplist"); }
const Config<ItemPack>* GameConfigManager::ItemPackConfig() { return Loaded(itemPacks, "itempack"); }
const Config<ThemeRestaurant>* GameConfigManager::ThemeRestaurantConfig() { return Loaded(themes, "themerestaurant"); }
const Config<Avatar>* GameConfigManager::AvatarConfig() { return Loaded(avatars, "avatar"); }
const Config<SevenSignBase>* GameConfigManager::SevenSignBaseConfig() { return Loaded(signDays, "sevensignbase"); }
const Config<RobotName>* GameConfigManager::RobotNameConfig() { return Loaded(robotNames, "robotname"); }

// --- the shop --------------------------------------------------------------------------------------------------------

static int OwnIdOf(const TableShop& row) {
    // `real_id` wins over the computed id. For a row whose id is Offset + 7, "7" gives 7 quietly,
    // "9" gives 9 with a warning, and a text that is no number gives 7 with an error.
    constexpr int Offset = GameConfigManager::BrenvikIdOffset;
    std::optional<int> id = ParseInt(row.real_id);
    if (!id)
        DebugUtil::LogError("[GameConfigManager] 商品 id={0} 的 real_id=\"{1}\" 解析不出整数，暂按 {2} 用", row.id,
                            row.real_id, row.id - Offset);
    else if (row.id - *id != Offset)
        DebugUtil::LogWarning("[GameConfigManager] 商品 id={0} 的 real_id={1} 与约定的 +{2} 偏移不符，按 real_id 为准",
                              row.id, *id, Offset);
    return id.value_or(row.id - Offset);
}

static Shop FromSharedRow(const TableShop& row) {
    // Three ids are kept apart: `Id` is this game's number, `Real_id` the text it was read from,
    // and `GlobalId` the row's id in the shared table. The product ids are translated here, so
    // later look-ups compare store ids, not prototypes.
    return {.Id = OwnIdOf(row),
            .Price = ToText(row.price),
            .Product_id = GameConfigManager::ToStoreProductId(row.product_id, false),
            .Product_id_ios = GameConfigManager::ToStoreProductId(row.product_id_ios, true),
            .PurchaseType = row.purchaseType,
            .ShopType = row.productType,
            .ItemId = row.rewardId,
            .ItemCnt = row.amount,
            .Atlas = GameConfigManager::BrenvikShopAtlas,
            .Icon = row.icon,
            .Name = row.name,
            .Desc = row.desc,
            .BgType = row.bgType,
            .Market = row.best_deal,
            .PreShop = {},
            .Game = row.game,
            .Real_id = row.real_id,
            .GlobalId = row.id};
}

const Config<Shop>* GameConfigManager::ShopConfig() {
    if (shops) return &*shops;
    const List<TableShop>& shared = config::GameConfigManager::Instance().AllShopConfigs;
    // Nothing is stored in this case, so the shop can still be built once the host has loaded its
    // table.
    if (shared.empty()) {
        DebugUtil::LogError("[GameConfigManager] qv6 的 Shop 表还没加载或为空，Brenvik 商城将为空");
        return nullptr;
    }
    List<Shop> rows;
    for (const TableShop& row : shared)
        if (row.game == GameBrenvik) rows.push_back(FromSharedRow(row));
    if (rows.empty())
        DebugUtil::LogError("[GameConfigManager] 合表里没有 game=={0} 的商品，Brenvik 商城会是空的", GameBrenvik);
    // Stored even when no row was of this game; the shop then stays empty and the error is logged
    // just once.
    return &shops.emplace(std::move(rows));
}

const Shop* GameConfigManager::GetItemByProductId(TextView productId) {
    // The call also fills `shops`, which the next line reads directly.
    if (!ShopConfig()) return nullptr;
    return shops->Find([&](const Shop& row) { return row.GetProductId() == productId; });
}

Text GameConfigManager::ToStoreProductId(const Text& prototypeId, bool ios) {
    std::optional<StoreIds>& mapping = Instance().productIdMapping;
    // Read once and kept, even if it came out empty.
    if (!mapping) mapping = LoadProductIdMapping();
    // An id without an entry for the platform comes back unchanged. If "a" maps to "b" for android
    // only, asking for ios gives "a".
    return (ios ? mapping->ios : mapping->android).Get(prototypeId, prototypeId);
}

GameConfigManager::StoreIds GameConfigManager::LoadProductIdMapping() {
    using Row = ProductIdMappingRow;
    Text text = LoadConfigText(BrenvikResPath::SharedShopMapping);
    if (text.IsEmpty())
        DebugUtil::LogError(
            "[GameConfigManager] 读不到 Configs/GlobalAndDecoration/shopmapping，商品号将停在原型号上 —— "
            "商店里没有那些号，买不了");
    StoreIds ids;
    for (const Row& row : ParseRows<Row>(text, "shopmapping").value_or(List<Row>())) {
        const auto& [prototype, android, ios] = row;
        if (prototype.IsEmpty()) continue;
        // Blank ids are left out, so that the look-up falls back to the prototype instead of
        // finding an empty text. Of two rows with the same prototype the later one holds.
        if (!android.IsEmpty()) ids.android[prototype] = android;
        if (!ios.IsEmpty()) ids.ios[prototype] = ios;
    }
    return ids;
}

}  // namespace Brenvik

}  // namespace second_game
