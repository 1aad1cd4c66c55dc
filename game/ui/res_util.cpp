/*
 * Looks up how a resource is shown, by its row in the table of items: the icon comes from the
 * common atlas and is remembered per resource and icon type, the amount is formatted by
 * StringUtils.
 */
#include "game/ui/res_util.h"

#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/currency_type.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"

namespace ui {
namespace {

struct ResourceIcons : Singleton<ResourceIcons> {
    struct Known {
        Ref<Sprite> sprite;
        bool isMissing = false;  // told apart from one whose atlas was unloaded since
    };
    // Indexed by the value of ResourceIconType, so a new type needs another map here.
    Map<ResourceId, Known> byType[3];
};

const Text& IconNameOf(const TableGlobalItem& item, ResourceIconType type) {
    if (type == ResourceIconType::Normal) return item.pic_res;
    return type == ResourceIconType::Big ? item.pic_res_big : item.pic_res_special;
}

}  // namespace

Ref<Sprite> ResUtil::GetIcon(ResourceId resouceId, ResourceIconType iconType) {
    ResourceIcons::Known& known = ResourceIcons::Instance().byType[int(iconType)][resouceId];
    // A sprite that was unloaded since leaves both tests false and is fetched again; a name that
    // the atlas lacked isn't tried twice.
    if (known.sprite || known.isMissing) return known.sprite;

    const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigById(int(resouceId));
    if (!item) {
        DebugUtil::LogError("GetIcon Error resouceId:{0}", NameOf(resouceId));
        // isMissing stays false, so a resource without a row is looked up and logged at each call.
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

core::ECurrencyType ResUtil::GetCurrWorldCoinEnumType() { return core::ECurrencyType::WORLD1_COIN; }

}  // namespace ui
