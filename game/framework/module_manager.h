// Modules: services that are fetched by their type, and ticked at most 30 times a second.
//
//     MyMain::myGame().ModuleMgr.Get<JobModule>()->StopJob(JobType::Spin);
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace framework {

class ModuleBase : public Object {
public:
    // Each does nothing when the module is so already.
    void Enable() {
        if (!std::exchange(enabled, true)) OnEnable();
    }
    void Disable() {
        if (std::exchange(enabled, false)) OnDisable();
    }
    // The seconds since the last tick. A disabled module is ticked too.
    virtual void Update(float /*elapsed*/) {}

protected:
    virtual void OnEnable() {}
    virtual void OnDisable() {}

private:
    bool enabled = false;
};

class ModuleManager {
public:
    // Makes and enables a T unless there is one. While it is enabled it finds those that were registered before.
    template <class T>
    Ref<T> RegisterModule() {
        if (!Get<T>()) Add(&typeKey<T>, std::make_unique<T>());
        return Get<T>();
    }
    // None when no T is registered.
    template <class T>
    Ref<T> Get() const {
        return static_cast<T*>(Find(&typeKey<T>));
    }

    // These two in the order of registration.
    void Update(float elapsed);
    void Clean();  // disables all

    // The game's own modules; their list is in game/launch/application.cpp.
    void RegisterAllMoudule();

private:
    struct Entry {
        const void* type;
        std::unique_ptr<ModuleBase> module;
    };
    template <class T>
    static constexpr char typeKey = 0;

    void Add(const void* type, std::unique_ptr<ModuleBase> module);
    ModuleBase* Find(const void* type) const;

    std::vector<Entry> modules;
};

}  // namespace framework
