/*
 * Gives a graphic a material of its own on the first call, and a new one once another has been
 * set.
 */
#include "engine/ui/graphic.h"

namespace engine {

Ref<Material> Graphic::OwnMaterial() {
    if (ownMaterial && ownMaterial == *material) return ownMaterial;
    material = ownMaterial = *material ? (*material)->Copy() : MakeMaterial("Sprites/Default");
    return ownMaterial;
}

}  // namespace engine
