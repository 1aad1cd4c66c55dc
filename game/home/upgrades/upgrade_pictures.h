// The pictures of a restaurant's dishes and cookers.
#pragma once

#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/kitchen_rows.h"
#include "game/progress/client_mgr.h"
#include "game/progress/remote_map_ids.h"

namespace home {

// One that is missing leaves the image as it is.
inline void ShowUpgradePicture(Ref<Image> image, int mapId, const UpgradeConfig& row) {
    Text atlas = Format("Map{0}Atlas", CommonUtils::GetRemoteResMapId(mapId));
    if (Ref<Sprite> picture = ResourcesManager::Instance().GetSpriteVariant(atlas, row.Image)) image->sprite = picture;
}

inline Ref<Sprite> UpgradeCommonSprite(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant("UpgradeCommonAtlas", name);
}

// The coin of the current world, beside the price of a dish.
inline Ref<Sprite> DishPriceIcon() {
    return UpgradeCommonSprite(ClientMgr::Instance().WorldModel()->StaticData->UpgradeCoinIconImage);
}

inline Ref<Sprite> WorldCoinIcon() {
    const Text& name = ClientMgr::Instance().WorldModel()->StaticData->LevelTopCoinImage;
    return ResourcesManager::Instance().GetSpriteVariant("UIIconAllAtlas", name);
}

}  // namespace home
