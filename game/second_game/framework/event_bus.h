// The second game's two buses. Both go by the event's type and deliver within the call:
//
//     EventBus::Register<EventLanguageChange>({this, &Panel::OnLanguage});            // the framework's own events
//     EventBus::Send(EventLanguageChange());
//
//     Brenvik::EventDispatcher<GameEvent::SignRewardEvent>::AddListener({this, &MainTab::OnSigned});   // the models'
//     EventDispatcherExtension::Invoke(GameEvent::SignRewardEvent());
//
// A method takes `const Event&`, and is held once however often it is added.
#pragma once

#include "engine/scene/component.h"
#include "game/core/singletons.h"
#include "game/second_game/framework/nice_delegate.h"

namespace second_game {

// Calls who was registered when the delivery began, the earliest first. An error ends it and reaches the sender.
class EventBus {
public:
    template <class Event>
    static void Register(const Handler<const Event&>& action) {
        auto& handlers = HandlerMap<Event>::Instance().handlers;
        handlers.RemoveIf([](const auto& handler) { return !handler; });
        if (!handlers.Contains(action)) handlers.push_back(action);
    }
    template <class Event>
    static void UnRegister(const Handler<const Event&>& action) {
        HandlerMap<Event>::Instance().handlers.Remove(action);
    }
    template <class Event>
    static void Send(const Event& eventData) {
        for (const auto& handler : List(HandlerMap<Event>::Instance().handlers)) handler(eventData);
    }

private:
    template <class Event>
    struct HandlerMap : Singleton<HandlerMap<Event>> {
        List<Handler<const Event&>> handlers;
    };
};

struct EVENT_UI_CLOSE {
    const ComponentType* t;  // the class of the view that is to close
};
struct EVENT_UI_CLOSE_ALL_VIEW {};
struct EVENT_UI_CLOSE_ALL_POPUP {};
struct EventStorageReload {};
struct EventLanguageChange {};
struct EventABTestAPIFinish {};
struct EventOnApplicationFocus {
    bool hasFocus;
};
struct EventOnApplicationPause {
    bool pauseStatus;
};

// Names that the restaurant game has too lie in this namespace, and are always written with it.
namespace Brenvik {

// By the rules of a NiceDelegate.
template <class Event>
class EventDispatcher : public Singleton<EventDispatcher<Event>> {
public:
    static void AddListener(const Handler<const Event&>& listener, int priority = 0) {
        EventDispatcher::Instance().listeners.AddListener(listener, priority);
    }
    static void RemoveListener(const Handler<const Event&>& listener) {
        EventDispatcher::Instance().listeners.RemoveListener(listener);
    }
    static void Invoke(const Event& event) { EventDispatcher::Instance().listeners.Invoke(event); }

private:
    NiceDelegate<const Event&> listeners;
};

}  // namespace Brenvik

struct EventDispatcherExtension {
    template <class Event>
    static void Invoke(const Event& event) {
        Brenvik::EventDispatcher<Event>::Invoke(event);
    }
};

}  // namespace second_game
