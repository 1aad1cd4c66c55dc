// The bus on which the save, the account, the store and the downloads report, by the type of the record
// (sdk_events.h). Handlers run at once, in the thread that raises.
//
//     EventManager& bus = EventManager::Instance();
//     bus.Subscribe(this, &Handler::OnResolved);               // void OnResolved(const ProfileResolvedEvent&)
//     bus.Subscribe<LoginEvent>(this, &Handler::OnLogin);      // void OnLogin()
//     bus.Trigger<ProfileResolvedEvent>().Data(true).Trigger();   // or .TriggerInMainThread()
//
// A handler ends with its owner, and one that fails is logged and harms nobody else.
#pragma once

#include "engine/base/map.h"
#include "game/core/events/subject.h"
#include "game/core/singletons.h"

namespace core {

// Handlers by type of record. They come and go in the main thread; any thread may raise.
class SubjectAggregation {
public:
    // `code` is a method of the owner, or a lambda that captures `this`, numbers and Refs. A method that is subscribed
    // twice runs once.
    template <class Record = void, class Owner, class Code>
    bool Subscribe(Owner* owner, Code code) {
        using Wanted = RecordOf<Record, Code>;
        return Add(&key<Wanted>, HandlerList::Of<Wanted>(owner, code));
    }
    template <class Record = void, class Owner, class Method>
    bool Unsubscribe(Owner* owner, Method method) {
        using Wanted = RecordOf<Record, Method>;
        return Remove(&key<Wanted>, HandlerList::Of<Wanted>(owner, method));
    }
    // All of one owner, whatever the record.
    void UnsubscribeAll(const Object* owner);

    template <class Record, std::derived_from<IEventHandler<Record>> Owner>
    bool Subscribe(Owner* handler) {
        return Add(&key<Record>, HandlerList::Of<Record>(handler));
    }
    template <class Record, std::derived_from<IEventHandler<Record>> Owner>
    bool Unsubscribe(Owner* handler) {
        return Remove(&key<Record>, HandlerList::Of<Record>(handler));
    }

    // A function without an owner runs until what is answered here is unsubscribed.
    template <class Record>
    Ref<EventFunctor<Record>> Subscribe(std::type_identity_t<Function<void(const Record&)>> function) {
        auto functor = std::make_shared<EventFunctor<Record>>(std::move(function));
        Add(&key<Record>, {HandlerList::Of<Record>(functor.get()).listener, functor});
        return functor.get();
    }
    template <class Record>
    bool Unsubscribe(Ref<EventFunctor<Record>> functor) {
        return !functor || Unsubscribe<Record>(functor.Get());
    }

    // A fresh record, to be filled and triggered.
    template <class Record>
    Record Trigger() {
        if (!mainThread.IsCurrent()) return Subject<Record>::For(HandlersApart(&key<Record>));
        const HandlerList* list = handlers.Find(&key<Record>);
        return list ? Subject<Record>::For(*list) : Record();
    }

private:
    template <class Record, class Code>
    using RecordOf = std::conditional_t<std::is_void_v<Record>, Heard<Code>, Record>;
    template <class Record>
    inline static char key = 0;  // its address stands for the type

    bool Add(const char* type, HandlerList::Handler handler);
    bool Remove(const char* type, const HandlerList::Handler& handler);
    HandlerList HandlersApart(const char* type);

    // Only the main thread changes `handlers`, so it reads them without the lock.
    std::mutex lock;
    MakingThread mainThread;
    Map<const char*, HandlerList> handlers;
};

class EventManager : public Singleton<EventManager>, public SubjectAggregation {};

}  // namespace core
