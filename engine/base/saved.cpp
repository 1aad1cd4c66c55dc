/*
 * Empties the saved fields of a record, guided by its type description, and reports what it resets
 * through the shared saveChanges. ClearSaved and ClearField call each other to get through nested
 * records.
 */
#include "engine/base/saved.h"

#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/saved_containers.h"
#include "engine/base/value_access.h"

namespace engine {

SaveChanges saveChanges;

// Both happen in ordinary play, so they stay off the terminal.
void WarnOfSavedDeletion() {
    LogInfo("You are deleting some of the contents of the storage, please double check if you really want to do this");
}
void WarnOfSavedOrder() {
    LogInfo("You are changing some structures of the storage, please double check if you really want to do this");
}
void RaiseKeyIsThere() { throw Error("The key is in the saved map already"); }

static bool IsCleared(const ValueType& type, const void* place) {
    if (type.kind == ValueKind::Text) return IsSameSaved(*static_cast<const Text*>(place), "");
    if (type.kind != ValueKind::Float) return ValueAccess::Whole(type, place) == 0;
    return type.size == sizeof(float) ? *static_cast<const float*>(place) == 0
                                      : *static_cast<const double*>(place) == 0;
}

static void ClearField(const RecordField& field, void* place) {
    const ValueType& type = *field.type;
    // Comes before the test of isSaved, so a nested record is entered even if its own field isn't
    // marked as saved.
    if (type.kind == ValueKind::Record) return ClearSaved({type, place});
    if (!field.isSaved || type.isEnum) return;

    SaveUrgency urgency{.writeNow = field.writesNow};
    if (type.kind == ValueKind::List || type.kind == ValueKind::Map) {
        WarnOfSavedDeletion();
        // SavedList and SavedMap keep their urgency directly behind the container, so a container
        // of 16 bytes has it at place + 16. Another member between the two would break this.
        // Unlike single values, containers are reported even when they were empty.
        urgency = *reinterpret_cast<SaveUrgency*>(static_cast<char*>(place) + type.size);
    } else if (IsCleared(type, place)) {
        return;
    }
    ValueAccess::Reset(type, place);
    // Restores what the constructors of SavedList and SavedMap set up.
    ValueAccess::MakePresent(type, place);
    ReportChange(urgency);
}

void ClearSaved(AnyValue record) {
    for (const RecordField& field : record.type->record())
        if (!field.isComputed) ClearField(field, static_cast<char*>(record.place) + field.offset);
}

}  // namespace engine
