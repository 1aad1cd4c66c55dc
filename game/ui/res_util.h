// What every feature needs around the player's resources: their icons, how their amounts read, what analytics call
// them.
//
//     icon->SetSprite(ResUtil::GetIcon(id, ResourceIconType::Big));
//     amount->SetText(ResUtil::ParseRewardNumText(id, count));
#pragma once

#include "engine/scene/node.h"
#include "game/core/resource_id.h"
#include "game/rooms.h"

// clang-format off
namespace engine { class Sprite; }
namespace config { struct TableGlobalItem; }
namespace net { enum class Item; }
namespace progress { enum class ECurrencyType; }
// clang-format on

namespace ui {

enum class ResourceIconType { Normal, Big, Special };

class ResUtil {
public:
    // None, with an error in the log, where the table of items or the atlas doesn't have it.
    static Ref<Sprite> GetIcon(ResourceId resouceId, ResourceIconType iconType = ResourceIconType::Normal);

    // "1500"; of what is given for a time, "2h" or "90m". Empty without a row in the table of items.
    static Text ParseRewardNumText(ResourceId rewardId, int num);
    static Text ParseRewardNumText(const TableGlobalItem* itemsConfig, int num);

    // A boost, counted or for a time.
    static bool IsQVBoost(ResourceId id) { return id > ResourceId::None && id < ResourceId::QV_ITEM_MAX; }
    static ResourceId ConvertKeyType(int keyType) {
        return keyType == int(ResourceId::NewKey) ? ResourceId::NewKey : ResourceId::Key;
    }
    static progress::ECurrencyType GetCurrWorldCoinEnumType();
    // What analytics have no name for is logged, and counts as gems.
    static Item ConvertResourceIdToBiItem(ResourceId resourceId);
};

}  // namespace ui
