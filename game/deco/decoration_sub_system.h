// The list of what moves about in the home town, which the town's world walks to create, update, hide and show it.
#pragma once

#include "game/core/sub_system.h"

namespace deco {

class IDecrationable {
public:
    virtual void Create() {}
    virtual void Clear() {}
    virtual void Update(float /*deltaTime*/) {}
    virtual void UnloadGraphic() {}
    virtual void ShowGraphic(bool /*isShow*/) {}

protected:
    ~IDecrationable() = default;
};

class DecorationSubSystem : public GlobalSystem<DecorationSubSystem>, public IInitable {
public:
    // Enters the bikes, the cars and the strollers.
    void Init() override;
    // Clears all systems, and takes those three out.
    void Release() override;

    // Each is listed once. Whoever ends before the game does takes itself out.
    void RegisterDecoSystem(IDecrationable* system);
    void UnRegisterDecoSystem(IDecrationable* system) { std::erase(systems, system); }
    const std::vector<IDecrationable*>& DecoSystemList() const { return systems; }

private:
    std::vector<IDecrationable*> systems;
};

}  // namespace deco
