/*
 * Looks up sprites and character portraits by name. Sprites come from atlases or single textures;
 * portraits are built from a template once and then passed from parent to parent.
 */
#include "game/ui/picture_utils.h"

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"

namespace CommonUtils {

namespace {

struct NpcPortraits : Singleton<NpcPortraits> {
    Map<Text, Ref<Node>> byName;  // none once its window has taken it along
};

Ref<Node> MakeNpcPortrait(TextView name, Ref<Node> parent) {
    if (Ref<Template> character = ResourcesManager::Instance().LoadResource<Template>(Text("Character/") + name))
        return character->Create(parent);
    DebugUtil::LogError("The template of a character is missing: {0}", name);
    return nullptr;
}

}  // namespace

Ref<Sprite> GetRewardImage(TextView imgName, bool /*useOld*/) {
    return ResourcesManager::Instance().GetSpriteVariant("UIIconAllAtlas", imgName);
}

Ref<Sprite> LoadDecoItemIconSprite(int areaId, TextView iconName) {
    if (iconName.empty()) return nullptr;
    ResourcesManager& resources = ResourcesManager::Instance();
    // Icons missing from the atlas are sought as single textures: "sofa" of area 3 is
    // "Textures/UI/BuildingIcons/3/sofa".
    if (Ref<Atlas> shipped = resources.LoadSpriteAtlasVariant("BuildingIconAtlas"); shipped && shipped->Has(iconName))
        return shipped->Find(iconName);
    return resources.LoadResource<Sprite>(Format("Textures/UI/BuildingIcons/{0}/{1}", areaId, iconName), false, false);
}

Ref<Figure> GetNpcSkeletonGraphic(TextView name, Ref<Node> parent, Vec3 scale) {
    // A reference into the map, so a new portrait is stored by the assignment below. A failed one
    // stays none, and the next call tries again.
    Ref<Node>& portrait = NpcPortraits::Instance().byName[name];
    if (IsGone(portrait)) portrait = MakeNpcPortrait(name, parent);
    if (!portrait) return nullptr;
    AddChildTo(parent, portrait);
    parent->SetLocalScale(scale);
    return portrait->GetBelow<Figure>(true);
}

}  // namespace CommonUtils
