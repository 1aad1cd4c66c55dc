#include "game/ui/res_util.h"

#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/currency_type.h"

namespace ui {
namespace {

struct ResourceIcons : Singleton<ResourceIcons> {
    struct Known {
        Ref<Sprite> sprite;
        bool isMissing = false;  // told apart from one whose atlas was unloaded since
    };
    Map<ResourceId, Known> byType[3];
};

const Text& IconNameOf(const TableGlobalItem& item, ResourceIconType type) {
    if (type == ResourceIconType::Normal) return item.pic_res;
    return type == ResourceIconType::Big ? item.pic_res_big : item.pic_res_special;
}

struct ReportedItem {
    ResourceId first, last;
    Item item;
    constexpr ReportedItem(ResourceId first, ResourceId last, Item item) : first(first), last(last), item(item) {}
    constexpr ReportedItem(ResourceId only, Item item) : ReportedItem(only, only, item) {}
};

constexpr ReportedItem ReportedItems[] = {
    {ResourceId::SupperCook, ResourceId::AutoServe, Item::Boost},
    {ResourceId::SupperCook_Unlimite, ResourceId::AutoServe_Unlimite, Item::BoostUnlimited},
    {ResourceId::Gem, Item::Diamond},
    {ResourceId::Coin, Item::Coin},
    {ResourceId::Energy, Item::Energy},
    {ResourceId::Energy_Infinity, Item::EnergyInfinite},
    {ResourceId::Key, Item::Key},
    {ResourceId::NewKey, Item::NewKey},
    {ResourceId::RedGem, Item::Crystal},
    {ResourceId::GachaCoin, Item::GachaCoin},
    {ResourceId::ModelPiece, Item::ModelPiece},
    {ResourceId::SpringDayTicket, Item::Ticket},
    {ResourceId::SummerDayTicket, Item::Ticket},
    {ResourceId::SpringDayTicket_Infinity, Item::TicketInfinite},
    {ResourceId::SummerDayTicket_Infinity, Item::TicketInfinite},
    {ResourceId::BattlePassEventCoin, ResourceId::BattlePassEventCoin_12, Item::BattlepassCoin},
    {ResourceId::RouletteDrawDiamondCoin, Item::RouletteDrawDiamondCoin},
    {ResourceId::RouletteDrawBoostCoin, Item::RouletteDrawBoostCoin},
    {ResourceId::SummerDayCoin, Item::SummerCoin},
    {ResourceId::HalloweenCoin, Item::HalloweenCoin},
    {ResourceId::FoodAdventureCoin, Item::FoodAdventrueCoin},
    {ResourceId::MergeEventCoin, Item::MergeCoin},
};

}  // namespace

Ref<Sprite> ResUtil::GetIcon(ResourceId resouceId, ResourceIconType iconType) {
    ResourceIcons::Known& known = ResourceIcons::Instance().byType[int(iconType)][resouceId];
    if (known.sprite || known.isMissing) return known.sprite;

    const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigById(int(resouceId));
    if (!item) {
        DebugUtil::LogError("GetIcon Error resouceId:{0}", NameOf(resouceId));
        return {};
    }
    known.sprite = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", IconNameOf(*item, iconType));
    known.isMissing = !known.sprite;
    return known.sprite;
}

Text ResUtil::ParseRewardNumText(ResourceId rewardId, int num) {
    return ParseRewardNumText(GameConfigManager::Instance().GetResConfigById(int(rewardId)), num);
}

Text ResUtil::ParseRewardNumText(const TableGlobalItem* itemsConfig, int num) {
    return itemsConfig ? StringUtils::ParseRewardNumText({ResourceId(itemsConfig->id), num}, false) : "";
}

progress::ECurrencyType ResUtil::GetCurrWorldCoinEnumType() { return progress::ECurrencyType::WORLD1_COIN; }

Item ResUtil::ConvertResourceIdToBiItem(ResourceId resourceId) {
    for (const ReportedItem& reported : ReportedItems)
        if (resourceId >= reported.first && resourceId <= reported.last) return reported.item;
    DebugUtil::LogError("ResourceId = {0}在BI表里未配置Item", NameOf(resourceId));
    return Item::Diamond;
}

}  // namespace ui
