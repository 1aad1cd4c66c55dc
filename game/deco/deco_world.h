// One world of the home town. Nothing is built in it yet.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"

namespace live {
enum class EActivityType;
}

namespace deco {

class DecoWorld : public Object {
public:
    int Id = 0;
    Ref<Node> SceneObject;  // its root; none until it is loaded

    void LookAtSuggestNode(bool /*animate*/) {}

    // Of all worlds: areas and items by their ids, and the items of live events.
    static Map<int, Ref<DecoArea>> AreaLib() { return {}; }
    static Map<int, Ref<DecoItem>> ItemLib() { return {}; }
    static Map<live::EActivityType, List<Ref<DecoItem>>> ActivityItemLib() { return {}; }
};

}  // namespace deco
