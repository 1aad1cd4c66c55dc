// Managers and models: there is one of each, made on first use, and it ends with the game. Whatever lasts for the run
// lives in one of these and never in a static, so that a test can start the game anew.
//
//     class EnergyModel : public Singleton<EnergyModel> { ... };          // a plain object
//     class UIManager : public Manager<UIManager> { COMPONENT(UIManager) ... };  // with frames and routines
//
//     EnergyModel::Instance().AddEnergy(1);
#pragma once

#include "engine/scene/single.h"
#include "game/rooms.h"

namespace core {

// Guards the making of singletons, which may ask for each other.
std::recursive_mutex& SingletonLock();
void KeepForTheRun(Object* singleton);

// Any thread may ask for it, once the main thread has.
template <class T>
class Singleton : public Object {
public:
    static T& Instance() {
        if (T* known = Existing()) return *known;
        std::lock_guard lock(SingletonLock());
        if (!Existing()) {
            T* made = new T;
            KeepForTheRun(made);
            instance = made;
        }
        return *Existing();
    }
    // Null before its first use.
    static T* Existing() { return static_cast<T*>(instance.load(std::memory_order_acquire)); }

protected:
    Singleton() = default;
    Singleton(const Singleton&) = delete;
    ~Singleton() override {
        if (instance == this) instance = nullptr;
    }

private:
    inline static std::atomic<Singleton*> instance = nullptr;
};

// A component that is found in the scene, or made on a node of its own. While the game ends, the one that there was
// still answers and no new one is made.
template <class T>
class Manager : public Component {
public:
    static T& Instance() {
        if (T* known = Existing()) return *known;
        T& found = *Single<T>([](T& made) { static_cast<Manager&>(made).InitImmediately(); });
        last = &found;
        return found;
    }
    // Null before its first use: for code that tidies up.
    static T* Existing() {
        bool answers = last && (Ref<Component>(last) || Scene::Current().IsQuitting());
        return answers ? static_cast<T*>(last) : nullptr;
    }

protected:
    ~Manager() override {
        if (last == this) last = nullptr;
    }
    // Runs once when Instance has made it, and may ask for Instance itself.
    virtual void InitImmediately() {}

private:
    inline static Manager* last = nullptr;
};

// The merge game's two forms. Its component takes the post when it is created, if nobody holds it.
template <class T>
using Singletion = Singleton<T>;

template <class T>
class ComponentSingletion : public Manager<T> {
public:
    static T& GetInstance() { return Manager<T>::Instance(); }
    void Created() override {
        if (&GetInstance() == this) this->node->SetName(SingletonName(T::componentType));
    }
};

}  // namespace core
