/*
 * Loads a sprite by path or atlas and sets it only when it was found or none was asked for; a
 * ready-made one is set as it is, null included.
 */
#include "game/ui/ui_utils.h"

#include "game/assets/resources_manager.h"

namespace ui {

void UIUtils::SetImage(Ref<Image> image, TextView name) {
    if (!image) return;
    Ref<Sprite> sprite = name.empty() ? nullptr : ResourcesManager::Instance().LoadResource<Sprite>(name);
    if (sprite || name.empty()) image->sprite = sprite;
}

void UIUtils::SetImage(Ref<Image> image, Ref<Sprite> sprite) {
    if (image) image->sprite = sprite;
}

void UIUtils::SetAtlasImage(Ref<Image> image, TextView atlasName, TextView name) {
    if (!image) return;
    // One empty part is enough: a named atlas with an empty sprite name clears the image too.
    bool isNamed = !atlasName.empty() && !name.empty();
    Ref<Sprite> sprite = isNamed ? ResourcesManager::Instance().GetSpriteVariant(atlasName, name) : nullptr;
    if (sprite || !isNamed) image->sprite = sprite;
}

}  // namespace ui
