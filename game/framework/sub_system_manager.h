// The registry of subsystems: it makes them, keeps them in named groups, and passes the application's life on to them.
// An error in one of them ends that pass and reaches the caller.
#pragma once

#include "engine/base/text.h"
#include "game/core/sub_system.h"

namespace framework {

class SubSystemManager final : public IInitable, public IStart, public IUpdatable, public IPauseListener {
public:
    ~SubSystemManager();

    // The new group becomes the current one. False when the name is taken.
    bool AddGroup(TextView name);
    // Makes a T, initialises it and then publishes it. Without a name it joins the current group; false when there is
    // none.
    template <class T>
    bool AddSubSystem(TextView groupName = {}) {
        return Add(groupName, []() -> SubSystem* { return new T; });
    }

    void Init() override {}
    // Group by group.
    void Start() override;
    // These two in the order of registration.
    void Update(float deltaTime) override;
    void OnPauseChanged(bool pauseStatus) override;
    // Backwards. The subsystems are called no more, but can be found until the registry ends.
    void Release() override;

private:
    struct Group {
        Text name;
        std::vector<SubSystem*> subSystems;
    };

    bool Add(TextView groupName, SubSystem* (*make)());
    std::optional<size_t> FindGroup(TextView name) const;
    std::vector<SubSystem*> ByGroups() const;

    std::vector<std::unique_ptr<SubSystem>> owned;
    std::vector<Group> groups;
    std::optional<size_t> currentGroup;
    std::vector<IUpdatable*> updated;
    std::vector<IPauseListener*> pauseListeners;
};

}  // namespace framework
