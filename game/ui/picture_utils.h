// Pictures that several windows ask for by name.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace engine {
class Figure;
class Sprite;
}  // namespace engine

namespace CommonUtils {

// There is only one set of these icons, whichever is asked for.
Ref<Sprite> GetRewardImage(TextView imgName, bool useOld = false);

// None for an empty name.
Ref<Sprite> LoadDecoItemIconSprite(int areaId, TextView iconName);

// A character's portrait, from the template "Character/<name>". There is one of each, which moves to whoever asked
// last; the scale is set on the parent. None, with an error in the log, when the template is missing.
Ref<Figure> GetNpcSkeletonGraphic(TextView name, Ref<Node> parent, Vec3 scale);

}  // namespace CommonUtils
