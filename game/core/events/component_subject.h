// A typed bus (event_manager.h) of one node's own.
#pragma once

#include "game/core/events/event_manager.h"

namespace core {

class ComponentSubject : public Component, public SubjectAggregation {
    COMPONENT(ComponentSubject)
public:
    // A fresh record, to be filled and triggered.
    template <class Record>
    Record Notification() {
        return Trigger<Record>();
    }
};

// The same by the node. Where it is gone or has no such component, these warn and reach nobody.
class ComponentSubjectExtension {
public:
    template <class Record>
    static Record Notification(Ref<Node> node) {
        Ref<ComponentSubject> subject = SubjectOf(node);
        return subject ? subject->Notification<Record>() : Record();
    }
    template <class Record, class Owner>
    static bool Subscribe(Ref<Node> node, Owner* handler) {
        Ref<ComponentSubject> subject = SubjectOf(node);
        return subject && subject->Subscribe<Record>(handler);
    }
    template <class Record, class Owner>
    static bool Unsubscribe(Ref<Node> node, Owner* handler) {
        Ref<ComponentSubject> subject = SubjectOf(node);
        return subject && subject->Unsubscribe<Record>(handler);
    }

private:
    static Ref<ComponentSubject> SubjectOf(Ref<Node> node);
};

}  // namespace core
