// One of an area's people. Nobody finds a place to stand yet.
#pragma once

#include "engine/scene/object.h"
#include "game/config/tables/town_life_tables.h"

namespace deco {

class DecoArea;

class DecoNpc : public Object {
public:
    DecoNpc(const TableNpc& config, DecoArea&) : configId(config.id) {}

    int ConfigID() const { return configId; }
    // False when no place was found.
    bool TryToSpawn(bool /*fromInitAreaInit*/, int /*specifiedPointId*/) { return false; }
    void Update(float /*deltaTime*/) {}
    void ShowGraphic(bool /*show*/) {}
    void UnloadGraphic() {}
    void Destory() {}

private:
    int configId;
};

}  // namespace deco
