#include "game/home/strip/level_map_view.h"

#include "engine/assets/template.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "game/assets/resources_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/clicks.h"

namespace home {

void LevelMapView::RefreshCells() {
    Ref<Node> column = node->Find("Scroll View/Viewport/MapIconGroup");
    column->DestroyChildren();
    for (const RestaurantModel* restaurant : shown.worldModel->Restaurants) {
        int mapId = restaurant->MapId();
        Ref<Node> tile = CreateFromTemplate("home/restaurant_tile", column);
        tile->SetName(Format("Restaurant{0}", mapId));
        tile->Find("Icon")->Get<Image>()->sprite =
            ResourcesManager::Instance().GetSpriteVariant("MapUIAtlas", restaurant->StaticData->MapIcon);
        tile->Find("Lock")->SetActive(restaurant->IsLocked());
        tile->Get<Button>()->interactable = !restaurant->IsLocked();
        if (mapId == shown.MapId) tile->Get<Surface>()->tone = tones::Sun;
        OnClick(tile->Get<Button>(), this, [mapId] { CookingDataUtils::RefreshLevelProperty(mapId); });
    }
}

}  // namespace home
