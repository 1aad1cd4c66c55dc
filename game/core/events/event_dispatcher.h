// The game's event bus: features tell each other by name what happened.
//
//     EventDispatcher& bus = EventDispatcher::Instance();
//     bus.AddEventListener(this, &CoinBar::OnResChange);                  // void OnResChange(const ResChangeEvent&)
//     bus.AddEventListener(EventEnum::RefreshUI, this, &Shop::Refresh);   // takes nothing, or const BaseEvent&
//     bus.DispatchEvent(ResChangeEvent(ResourceId::Coin, ResHostUI::None));
//     bus.DispatchEvent(EventEnum::FAQ_SELECT_QUESTION, {id});            // read with event.Data<int>(0)
//
// Events wait in a queue for the bus's next frame; those that listeners raise meanwhile follow in the same frame. An
// event that nobody listens to when it is raised is lost. A listener ends with its owner, and one that fails is logged
// and harms nobody else. The names are in event_enum.h, the records in the *_events.h beside it.
//
// Once the bus is there, any thread may call DispatchEvent. All else is for the main thread.
#pragma once

#include "engine/base/map.h"
#include "game/core/events/event_enum.h"
#include "game/core/events/listeners.h"
#include "game/core/singletons.h"

namespace core {

class EventDispatcher : public Manager<EventDispatcher> {
    COMPONENT(EventDispatcher)
public:
    // `code` is a method of the owner, or a lambda that captures `this`, numbers and Refs. Added twice, it runs twice.
    template <class Owner, class Code>
    void AddEventListener(const EventName& type, Owner* owner, Code code) {
        Add(type, ListenerOf(owner, code));
    }
    // Under the name of the record that the code takes.
    template <class Owner, class Code>
    void AddEventListener(Owner* owner, Code code) {
        Add(Heard<Code>::Name, ListenerOf(owner, code));
    }

    // Takes off the latest one of this owner and method. An event that is being delivered still reaches it.
    template <class Owner, class Method>
    void RemoveEventListener(const EventName& type, Owner* owner, Method method) {
        Remove(type, ListenerOf(owner, method));
    }
    template <class Owner, class Method>
    void RemoveEventListener(Owner* owner, Method method) {
        Remove(Heard<Method>::Name, ListenerOf(owner, method));
    }
    // All of one owner, its lambdas too: for a window that closes but stays.
    void RemoveEventListeners(const Object* owner);
    // All of everybody.
    void clearEvent();

    // Queues the event; false when nobody listens.
    template <std::derived_from<BaseEvent> Record>
    bool DispatchEvent(Record record) {
        if (!IsHeard(record.type)) return false;
        Enqueue(new Record(std::move(record)));
        return true;
    }
    bool DispatchEvent(const EventName& type, EventData datas = {});

    // Calls the listeners within this call, ahead of the queue; false when there are none.
    bool DispatchEventImmediately(const EventName& type, EventData datas = {});

    void Frame() override;

private:
    template <class Record>
    struct Hand {
        static void To(auto code, const BaseEvent& event) {
            if constexpr (std::is_void_v<Record>)
                code();
            else if constexpr (std::is_same_v<Record, BaseEvent>)
                code(event);
            else if constexpr (sizeof(Record) == sizeof(BaseEvent))
                code(Record());  // it has no fields, so it may as well be raised by its bare name
            else
                code(event.As<Record>());
        }
    };
    template <class Owner, class Code>
    static Listeners::Listener ListenerOf(Owner* owner, Code code) {
        return Listeners::Make<BaseEvent, Hand<Heard<Code>>>(owner, code);
    }

    void Add(const EventName& type, const Listeners::Listener& listener);
    void Remove(const EventName& type, const Listeners::Listener& listener);
    bool IsHeard(const EventName& type);
    void Enqueue(BaseEvent* owned);
    void TakeArrived();

    // Never held while a listener runs. Only the main thread changes `listeners`, so it reads them without; and it has
    // `queue` to itself, into which it takes what the others have left in `arrived`.
    std::mutex lock;
    MakingThread mainThread;
    Map<EventName, Listeners> listeners;
    std::vector<std::unique_ptr<BaseEvent>> queue, delivering, arrived;
    std::atomic<bool> haveArrived = false;
};

}  // namespace core
