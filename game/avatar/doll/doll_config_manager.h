// The tables of the player's figure. It wears one *part* of each type (hair, top, shoes); a part is drawn by *cells*,
// each a sprite in one slot of the skeleton; a *suit* is a list of parts. Read once at the launch. Look-ups answer null
// or an empty list for what is missing. content/dress/README.md tells how to add a part.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/map.h"
#include "engine/draw/atlas.h"
#include "game/config/tables/avatar_tables.h"
#include "game/core/singletons.h"

namespace avatar {

ENUM(ShopType, None, Suit, Dress, Body)
// The shop's pages.
ENUM(SubShopType, None, Suit = 8, HeadDeco, Cloth, Pants, Apron, Shoes, Deco, Face, Hair, Brow, Mouse, Nose, Eye, Beard)

// An outfit: the id of the part that is worn, by its type. Suits depend on its order.
using PartsMap = Map<int, int>;

class DollConfigManager : public Singleton<DollConfigManager> {
public:
    static constexpr const char *spriteAtlas = "DressSkins", *defaultSuit = "Normal", *defaultSkin = "default";

    // Of two parts, cells, pages or items with one id the first counts, with an error in the log.
    void InitConfig();

    const TableSkeletonConfig* GetSkeletonCfg(int gender) const { return skeletonCfgs.Find(gender); }
    const TableBodySlotConfig* GetPartConfig(int id) const { return partConfigs.Find(id); }
    const TableCorrespondConfig* GetCorrespondConfig(int id) const { return cells.Find(id); }
    // The cells that every doll of that gender has besides those of its parts.
    const List<TableExtensionConfig>& GetExtensionGroup(int gender) const { return Of(gender).extensions; }
    const TableConflictConfig* GetConflict(int gender, int type) const { return Of(gender).conflicts.Find(type); }

    // The parts that name exactly this suit.
    PartsMap GetSuit(int gender, TextView suitName) const { return Of(gender).suits.Get(suitName); }
    PartsMap GetDefaultSuit(int gender) const { return GetSuit(gender, defaultSuit); }
    const TableSetConfig* GetSuitConfig(int gender, int suitId) const { return Of(gender).suitConfigs.Find(suitId); }
    const TableSetConfig* GetSuitConfig(int gender, TextView nameInAnyCase) const;

    const Map<int, TableColourConfig>& GetAllColourConfig(int gender) const { return Of(gender).colors; }
    const TableColourConfig* GetColourConfig(int gender, int id) const { return Of(gender).colors.Find(id); }
    List<TableColourConfig> GetColorGroup(int gender, int type) const { return Of(gender).colorGroup.Get(type); }
    // By colour type.
    const Map<int, TableColourConfig>& GetDefaultColours(int gender) const { return Of(gender).defaultColor; }
    const TableColourConfig* GetDefaultColour(int gender, int type) const {
        return GetDefaultColours(gender).Find(type);
    }

    // Shops and their pages by rising number; a page's items in the table's order.
    List<ShopType> GetShopType() const;
    List<TableShopSetUpconfig> GetSubShopConfigList(ShopType shopType) const;
    const TableShopSetUpconfig* GetSubShopConfig(ShopType shopType, SubShopType subShop) const;
    List<const TableDressShopConfig*> GetSubShopConfigList(SubShopType page) const;
    const TableDressShopConfig* GetShopDress(int dressId) const { return dressShopDic.Find(dressId); }

    Ref<Sprite> GetSprite(TextView image) const;
    // Dolls that are dressed keep what they wear.
    void UnloadCachedSpriteInResourceManager();

private:
    struct GenderTables {
        Map<Text, PartsMap> suits;
        Map<int, TableSetConfig> suitConfigs;
        Map<int, TableColourConfig> colors, defaultColor;
        Map<int, List<TableColourConfig>> colorGroup;
        Map<int, TableConflictConfig> conflicts;
        List<TableExtensionConfig> extensions;
    };
    const GenderTables& Of(int gender) const { return genders.contains(gender) ? genders.at(gender) : ofNobody; }
    void AddToColor(const TableColourConfig& row);

    Map<int, TableBodySlotConfig> partConfigs;
    Map<int, TableCorrespondConfig> cells;
    Map<int, TableShopSetUpconfig> shopConfigDic;
    Map<int, TableDressShopConfig> dressShopDic;
    Map<int, TableSkeletonConfig> skeletonCfgs;
    Map<int, GenderTables> genders;
    GenderTables ofNobody;
};

}  // namespace avatar
