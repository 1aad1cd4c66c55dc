// The second game's tables. Each is read when it is first asked for, and kept for the run. One that can't be read is
// null, and is tried again the next time.
//
//     const Brenvik::Item* undo = BrenvikConfig::GameConfig().FindItem(100);
//     if (const auto* packs = BrenvikConfig::GameConfig().ItemPackConfig()) packs->GetById(1);
#pragma once

#include "game/core/singletons.h"
#include "game/second_game/config/config.h"
#include "game/second_game/config/game_rows.h"

namespace second_game {

namespace Brenvik {

class GameConfigManager : public Singleton<GameConfigManager> {
public:
    static constexpr int GameBrenvik = 2;           // its mark on rows of the host's shop table
    static constexpr int BrenvikIdOffset = 200000;  // from its own id of such a row to the host's
    static constexpr TextView BrenvikShopAtlas = "SpriteAtlasStore";

    const Global* GlobalConfig();
    // With the prices of the host's "lpitembuy".
    const Config<Item>* ItemConfig();
    // Null until the host has read its own tables.
    const Config<Shop>* ShopConfig();
    const Config<ShopList>* ShopListConfig();
    const Config<ItemPack>* ItemPackConfig();
    const Config<ThemeRestaurant>* ThemeRestaurantConfig();
    const Config<Avatar>* AvatarConfig();
    const Config<SevenSignBase>* SevenSignBaseConfig();
    const Config<RobotName>* RobotNameConfig();

    // Null, and no word, without the table or the row.
    const Item* FindItem(int itemId) { return ItemConfig() ? ItemConfig()->TryGetById(itemId) : nullptr; }
    // Null without the table; and with an error in the log, without the row.
    const Shop* GetShop(int shopId) { return ShopConfig() ? ShopConfig()->GetById(shopId) : nullptr; }
    // Of several rows that sell one product, the first.
    const Shop* GetItemByProductId(TextView productId);

    // The id under which the store knows a product of the tables; the same where "shopmapping" names none.
    static Text ToStoreProductId(const Text& prototypeId, bool ios);

private:
    struct StoreIds {
        Map<Text, Text> android, ios;
    };
    static StoreIds LoadProductIdMapping();

    std::optional<Config<Global>> globals;
    std::optional<Config<Item>> items;
    std::optional<Config<Shop>> shops;
    std::optional<Config<ShopList>> shopLists;
    std::optional<Config<ItemPack>> itemPacks;
    std::optional<Config<ThemeRestaurant>> themes;
    std::optional<Config<Avatar>> avatars;
    std::optional<Config<SevenSignBase>> signDays;
    std::optional<Config<RobotName>> robotNames;
    std::optional<StoreIds> productIdMapping;
};

}  // namespace Brenvik

struct BrenvikConfig {
    static Brenvik::GameConfigManager& GameConfig() { return Brenvik::GameConfigManager::Instance(); }
};

}  // namespace second_game
