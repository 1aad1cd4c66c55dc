/*
 * Sets a gray material on a graphic or clears it; clearing also drops a material that the graphic
 * had before graying.
 */
#include "game/ui/spare/ui_utility.h"

#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace ui {

void UIUtility::SetImageGray(Ref<Graphic> image, bool isGray) {
    if (!image) return DebugUtil::LogError("image is null ,please check!");
    image->material = isGray ? ResourcesManager::Instance().LoadResource<Material>("Textures/Matreials/Gray") : nullptr;
}

}  // namespace ui
