// A record of the typed bus (event_manager.h). It carries its fields and the handlers that were subscribed when it was
// handed out, so whoever subscribes or leaves meanwhile changes nothing for it.
#pragma once

#include <memory>

#include "engine/base/function.h"
#include "engine/base/threads.h"
#include "game/core/events/listeners.h"

namespace core {

// For an Object that subscribes as a whole rather than by one of its methods.
template <class Record>
class IEventHandler {
public:
    virtual void OnNotify(const Record& message) = 0;

protected:
    ~IEventHandler() = default;
};

// A handler made of a function.
template <class Record>
class EventFunctor final : public Object, public IEventHandler<Record> {
public:
    explicit EventFunctor(Function<void(const Record&)> functor) : functor(std::move(functor)) {}
    void OnNotify(const Record& message) override { functor(message); }

private:
    Function<void(const Record&)> functor;
};

// Handlers in the order of their subscription, each once. Copies share them, and so stay in one thread.
class HandlerList {
public:
    struct Handler {
        Listeners::Listener listener;
        std::shared_ptr<Object> kept;  // a functor, which has no other owner
    };
    template <class Record, class Owner, class Code>
    static Handler Of(Owner* owner, Code code) {
        return {Listeners::Make<Record, Hand<Record, Heard<Code>>>(owner, code), nullptr};
    }
    template <class Record, class Owner>
    static Handler Of(Owner* handler) {
        return Of<Record>(handler, &IEventHandler<Record>::OnNotify);
    }

    HandlerList() = default;
    HandlerList(const HandlerList& other) : shared(other.shared) {
        if (shared) ++shared->users;
    }
    HandlerList& operator=(HandlerList other) noexcept {
        std::swap(shared, other.shared);
        return *this;
    }
    ~HandlerList() {
        if (shared && --shared->users == 0) Free(shared);
    }
    // A copy that shares nothing, for another thread.
    HandlerList Apart() const;

    void Add(Handler handler);
    void Remove(const Handler& handler);
    void RemoveAll(const Object* owner);
    // A handler that fails is logged, and the next one runs.
    void Call(const void* record) const {
        if (shared) CallAll(shared, record);
    }

private:
    template <class Record, class Taken>
    struct Hand {
        static void To(auto code, const Record& record) {
            if constexpr (std::is_void_v<Taken>)
                code();
            else
                code(record);
        }
    };
    struct Shared {
        int users;
        std::vector<Handler> handlers;
    };
    explicit HandlerList(std::vector<Handler> handlers) : shared(new Shared{1, std::move(handlers)}) {}
    static void Free(Shared* unused);
    static void CallAll(Shared* walked, const void* record);
    std::vector<Handler> Living() const;
    Shared* shared = nullptr;
};

class ISubject {
public:
    // Calls the handlers now, in this thread.
    virtual void Trigger() const = 0;

protected:
    ~ISubject() = default;
};

// Brings a record from any thread to the main one.
class EventSpawner {
public:
    // A copy of it is triggered early in the next frame, in the order of these calls.
    template <std::derived_from<ISubject> Record>
    static void TriggerInMainThread(const Record& record) {
        Post([copy = record.Apart()] { Trigger(copy); });
    }
    static void Trigger(const ISubject& subject) { subject.Trigger(); }
};

template <class Record>
class Subject : public ISubject {
public:
    void Trigger() const final { handlers.Call(&Self()); }
    void TriggerInMainThread() const { EventSpawner::TriggerInMainThread(Self()); }
    // Tells this one handler only.
    void Notify(IEventHandler<Record>* handler) const {
        if (handler) handler->OnNotify(Self());
    }

    // For this one record.
    template <std::derived_from<IEventHandler<Record>> Owner>
    bool Subscribe(Owner* handler) {
        handlers.Add(HandlerList::Of<Record>(handler));
        return true;
    }
    template <std::derived_from<IEventHandler<Record>> Owner>
    bool Unsubscribe(Owner* handler) {
        handlers.Remove(HandlerList::Of<Record>(handler));
        return true;
    }

    // A record with the same handlers and fresh fields.
    Record Clone() const { return For(handlers); }

protected:
    // What a record's Data ends with: `return Set(server, isServer);`
    template <class Field>
    Record& Set(Field& field, std::type_identity_t<Field> value) {
        field = std::move(value);
        return static_cast<Record&>(*this);
    }

private:
    friend class EventSpawner;
    friend class SubjectAggregation;
    Record Apart() const {
        Record copy = Self();
        static_cast<Subject&>(copy).handlers = handlers.Apart();
        return copy;
    }
    static Record For(const HandlerList& handlers) {
        Record record;
        static_cast<Subject&>(record).handlers = handlers;
        return record;
    }
    const Record& Self() const { return static_cast<const Record&>(*this); }
    HandlerList handlers;
};

}  // namespace core
