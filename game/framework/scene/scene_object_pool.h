// The copies of one template: free ones are parked and hidden, the others are lent out. Features go through
// SceneObjectPoolManager.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace engine {
class Template;
}

namespace framework {

// For a component on a pooled copy's root that wants to know. Only the first such component is told.
class PoolableComponent {
public:
    virtual void OnSpawn() = 0;
    virtual void OnDespawn() = 0;

protected:
    ~PoolableComponent() = default;
};

// Says to which pool a copy belongs.
class SpawnedObjectInfo : public Component {
    COMPONENT(SpawnedObjectInfo)
public:
    Text assetPath;
};

class SceneObjectPool : public Object {
public:
    SceneObjectPool(TextView assetPath, Ref<Node> parent, int initialSize);

    // The copy that has been free for longest, shown, and still below the parking node. When all are out, twice as many
    // are made as the last time. None when the template is missing.
    Ref<Node> SpawnObject();
    // What is not out is refused, with an error in the log.
    void RecycleObject(Ref<Node> copy);
    void RecycleAllObjects();
    // So many more free copies, once the template has loaded. Without a template the callback never comes.
    void PreloadObjectAysnc(int count, Function<void()> callback = {});
    // Destroys all copies, also those that are out.
    void ClearObject();

private:
    Ref<Node> TakeFree();
    void Grow(int count);
    bool Park(Ref<Template> original, int count);

    Text assetPath;
    Ref<Node> parking;
    List<Ref<Node>> free, spawned;
    int lastBatch = 0;
    bool templateIsLost = false;
};

}  // namespace framework
