// What every feature needs around the player's resources: their icons, how their amounts read, how they fly, what
// analytics call them.
//
//     icon->sprite = ResUtil::GetIcon(id, ResourceIconType::Big);
//     amount->SetText(ResUtil::ParseRewardNumText(id, count));
//     ResUtil::FlyToResBar(ResHostUI::MainUI, id, count, icon->node);
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/core/res_host_ui.h"
#include "game/core/resource_id.h"
#include "game/rooms.h"

// clang-format off
namespace engine { class Sprite; }
namespace config { struct TableGlobalItem; }
namespace core { enum class ECurrencyType; }
// clang-format on

namespace ui {

class IResBarHost;

enum class ResourceIconType { Normal, Big, Special };

class ResUtil {
public:
    // None, with an error in the log, where the table of items or the atlas doesn't have it.
    static Ref<Sprite> GetIcon(ResourceId resouceId, ResourceIconType iconType = ResourceIconType::Normal);

    // "1500"; of what is given for a time, "2h" or "90m". Empty without a row in the table of items.
    static Text ParseRewardNumText(ResourceId rewardId, int num);
    static Text ParseRewardNumText(const TableGlobalItem* itemsConfig, int num);

    // Flights change no amount, and show three icons at most. Without the host's window or one of the two ends nothing
    // flies, and `onFinish` never runs; nor does it when the window goes meanwhile. The other bars count all the same.

    // To the host's bar, which counts when the last icon has landed. A sprite takes the place of the resource's icon.
    static void FlyToResBar(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> source,
                            Function<void()> onFinish = {}, int ignoreNumber = 0, Ref<Sprite> iconSprite = nullptr);
    // From the host's bar, or from another source. The bar counts at once.
    static void FlyResToTarget(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> target,
                               Function<void()> onFinish = {}, int ignoreNumber = 0);
    static void FlyResToTarget(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> source, Ref<Node> target,
                               Function<void()> onFinish = {}, int ignoreNumber = 0);
    // Of something that has no bar.
    static void FlySprite(ResHostUI hostUI, Ref<Sprite> sprite, int count, Ref<Node> source, Ref<Node> target,
                          Function<void()> onFinish);

    // The window of that kind, shown or kept hidden; null when there is none.
    static IResBarHost* GetResBarHost(ResHostUI flyUI);
    // Borrowed from the pools, for the caller to give back.
    static Ref<Node> getResFlyItem(ResourceId resourceId, Ref<Sprite> iconSprite = nullptr);

    // A boost, counted or for a time.
    static bool IsQVBoost(ResourceId id) { return id > ResourceId::None && id < ResourceId::QV_ITEM_MAX; }
    static ResourceId ConvertKeyType(int keyType) {
        return keyType == int(ResourceId::NewKey) ? ResourceId::NewKey : ResourceId::Key;
    }
    static core::ECurrencyType GetCurrWorldCoinEnumType();
};

}  // namespace ui
