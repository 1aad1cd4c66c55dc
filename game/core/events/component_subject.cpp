/*
 * Finds a node's ComponentSubject for the static helpers, and answers null with a warning both for
 * a null node and for one without the component.
 */
#include "game/core/events/component_subject.h"

#include "game/core/debug_util.h"

namespace core {

Ref<ComponentSubject> ComponentSubjectExtension::SubjectOf(Ref<Node> node) {
    if (!node) {
        DebugUtil::LogWarning("[ComponentSubjectExtension] the object is null");
        return nullptr;
    }
    Ref<ComponentSubject> subject = node->Get<ComponentSubject>();
    if (!subject) DebugUtil::LogWarning("[ComponentSubjectExtension] {0} has no ComponentSubject", node->Name());
    return subject;
}

}  // namespace core
