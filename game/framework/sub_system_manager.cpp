/*
 * Creates subsystems and forwards start, frame, pause and release calls to those that implement
 * the matching interface. Ownership lies in one list in order of creation, while the groups and
 * the two call lists hold plain pointers into it. With a1, b1, a2 added to groups A, B, A, Start
 * runs a1, a2, b1, Release runs b1, a2, a1, and Update keeps a1, b1, a2.
 */
#include "game/framework/sub_system_manager.h"

#include "game/core/debug_util.h"

namespace framework {

// Destroys the newest first, an order that the vector's own destructor doesn't promise.
SubSystemManager::~SubSystemManager() {
    while (!owned.empty()) owned.pop_back();
}

bool SubSystemManager::AddGroup(TextView name) {
    if (FindGroup(name)) {
        DebugUtil::LogError("SubSystemManager AddGroup failed, manager has already contains group of name: {0}", name);
        return false;
    }
    // The size before the push is the index of the new group. An index stays valid when the vector
    // grows, as a pointer would not.
    currentGroup = groups.size();
    groups.push_back({Text(name), {}});
    return true;
}

bool SubSystemManager::Add(TextView groupName, SubSystem* (*make)()) {
    if (!groupName.empty() && !FindGroup(groupName)) AddGroup(groupName);
    std::optional<size_t> group = groupName.empty() ? currentGroup : FindGroup(groupName);
    // Returns before make is called, so a refused subsystem is never constructed.
    if (!group) return false;

    std::unique_ptr<SubSystem> made(make());
    // Init runs before anything is recorded: if it throws, the subsystem is destroyed and no list
    // holds a pointer to it.
    if (auto* initable = dynamic_cast<IInitable*>(made.get())) initable->Init();
    if (auto* global = dynamic_cast<IGlobal*>(made.get())) global->ToGlobal();
    if (auto* updatable = dynamic_cast<IUpdatable*>(made.get())) updated.push_back(updatable);
    if (auto* listener = dynamic_cast<IPauseListener*>(made.get())) pauseListeners.push_back(listener);
    groups[*group].subSystems.push_back(made.get());
    owned.push_back(std::move(made));
    // A named group becomes the current one too, so later calls without a name join it.
    currentGroup = group;
    return true;
}

void SubSystemManager::Start() {
    // Walks a copy, so a subsystem added during Start doesn't disturb the loop, but isn't started
    // by it either.
    for (SubSystem* subSystem : ByGroups())
        if (auto* startable = dynamic_cast<IStart*>(subSystem)) startable->Start();
}

void SubSystemManager::Update(float deltaTime) {
    for (IUpdatable* updatable : updated) updatable->Update(deltaTime);
}

void SubSystemManager::OnPauseChanged(bool pauseStatus) {
    for (IPauseListener* listener : pauseListeners) listener->OnPauseChanged(pauseStatus);
}

void SubSystemManager::Release() {
    for (std::vector<SubSystem*> left = ByGroups(); !left.empty(); left.pop_back())
        if (auto* initable = dynamic_cast<IInitable*>(left.back())) initable->Release();
    updated.clear();
    pauseListeners.clear();
    groups.clear();
    // From here an unnamed registration is refused until a group exists again.
    currentGroup.reset();
}

std::optional<size_t> SubSystemManager::FindGroup(TextView name) const {
    for (size_t i = 0; i < groups.size(); ++i)
        if (groups[i].name == name) return i;
    return std::nullopt;
}

std::vector<SubSystem*> SubSystemManager::ByGroups() const {
    std::vector<SubSystem*> all;
    for (const Group& group : groups) all.insert(all.end(), group.subSystems.begin(), group.subSystems.end());
    return all;
}

}  // namespace framework
