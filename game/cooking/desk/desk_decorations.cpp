// The parts of the kitchen that do nothing, but come and go with the player's progress, upgrades and boosts.
#include "engine/base/strings.h"
#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/food_nodes.h"

namespace cooking {
namespace {

// The numbers of the decoration table.
enum class DecorationOpen { Always, OnceReached, FromLevel, BeforeLevel };
// The values follow from the order: Unbound is 0, WithFood 1 and WithoutArea 4. A name inserted in
// the middle would change what existing table rows mean.
enum class DecorationUnlock { Unbound, WithFood, WithoutFood, WithArea, WithoutArea };
enum class DecorationUltra { Unbound, WithSuperCook, WithoutSuperCook };
enum class DecorationUpgrade { Unbound, OfFood, OfArea };

// An unknown open type hides the decoration, whereas an unknown binding type in the functions
// below lets it pass.
bool IsDecorationOpen(const LevelCollection& level, const DecorationConfig& row) {
    switch (static_cast<DecorationOpen>(row.OpenType)) {
        case DecorationOpen::Always:
            return true;
        // This case compares CurrentUnlockLevelId, the next two compare LevelId. With OpenValue 5,
        // CurrentUnlockLevelId 8 and LevelId 3, OnceReached and BeforeLevel show the decoration,
        // but FromLevel hides it.
        case DecorationOpen::OnceReached:
            return level.CurrentUnlockLevelId >= row.OpenValue;
        case DecorationOpen::FromLevel:
            return level.LevelId >= row.OpenValue;
        case DecorationOpen::BeforeLevel:
            return level.LevelId < row.OpenValue;
        default:
            return false;
    }
}

// A row carries two of these bindings. An unbound one is met whatever its id, so a row can use
// one, both or neither.
bool MeetsUnlockBinding(const LevelCollection& level, int type, int id) {
    switch (static_cast<DecorationUnlock>(type)) {
        case DecorationUnlock::WithFood:
            return FoodHelper::CheckFoodUnlock(level, id);
        case DecorationUnlock::WithoutFood:
            return !FoodHelper::CheckFoodUnlock(level, id);
        case DecorationUnlock::WithArea:
            return GameHelper::CheckAreaUnlockForDecoration(level, id);
        case DecorationUnlock::WithoutArea:
            return !GameHelper::CheckAreaUnlockForDecoration(level, id);
        default:
            return true;
    }
}

// The answer can change during a level when the boost is bought, which is why
// SwitchToSuperCookHalfway applies the decorations again.
bool MeetsUltraBinding(const LevelCollection& level, int type) {
    switch (static_cast<DecorationUltra>(type)) {
        case DecorationUltra::WithSuperCook:
            return level.LevelResult.UseSupperCookBoost();
        case DecorationUltra::WithoutSuperCook:
            return !level.LevelResult.UseSupperCookBoost();
        default:
            return true;
    }
}

void ApplyDecoration(const LevelCollection& level, const DecorationConfig& row, Ref<Node> decoration) {
    // All four conditions must hold. The node is switched either way, so a repeated call also
    // hides what an earlier one had shown.
    decoration->SetActive(IsDecorationOpen(level, row) &&
                          MeetsUnlockBinding(level, row.UnlockBindType1, row.UnlockBindValue1) &&
                          MeetsUnlockBinding(level, row.UnlockBindType2, row.UnlockBindValue2) &&
                          MeetsUltraBinding(level, row.UltraBindType));

    // The variant is set even on a hidden decoration. An unbound row leaves the variants as they
    // are in the map.
    auto upgrade = static_cast<DecorationUpgrade>(row.UpgradeBindType);
    if (upgrade == DecorationUpgrade::OfFood)
        ShowLevelVariant(decoration, FoodHelper::GetFoodLevel(level, row.UpgradeBindValue));
    else if (upgrade == DecorationUpgrade::OfArea)
        ShowLevelVariant(decoration, GameHelper::GetAreaLevel(level, row.UpgradeBindValue));
}

}  // namespace

void DeskController::ApplyDecorations() {
    // Only the first name of a comma-separated list counts: "Shelf,Lamp" switches the node Shelf.
    // A row whose node is not in the map is skipped.
    for (const DecorationConfig& row : collection->MapConfigSet->DecorationConfigs())
        if (Ref<Node> decoration = FindHungNode(Split(row.HungNode, ",").front()))
            ApplyDecoration(*collection, row, decoration);
}

void DeskController::ShowBackground() {
    const WorldMapConfig* map = collection->WorldMapConfig;
    Ref<Node> background = node->Find("DecBG");
    Ref<Image> image = background ? background->Get<Image>() : nullptr;
    // The background is optional: if the node, its image, the map's row or the picture name is
    // missing, the template's own picture stays.
    if (!image || !map || map->MapBackground.IsEmpty()) return;

    // MapId 3 with the background "kitchen" gives Textures/MapBg/3/kitchen.
    Text path = Format("Textures/MapBg/{0}/{1}", map->MapId, map->MapBackground);
    image->sprite = ResourcesManager::Instance().LoadResource<Sprite>(path, false, false);
}

}  // namespace cooking
