/*
 * Keeps the record types in a linked list that needs no memory of its own: each RecordEntry puts
 * itself in front when it is constructed.
 */
#include "engine/base/record.h"

#include "engine/base/error.h"

namespace engine {

// Null before any constructor runs, so entries of other source files may come in any order.
static const RecordEntry* recordEntries = nullptr;

RecordEntry::RecordEntry(const RecordType& type) : type(type), next(recordEntries) { recordEntries = this; }

const RecordType* FindRecord(TextView name) {
    const RecordType* found = nullptr;
    for (const RecordEntry* entry = recordEntries; entry; entry = entry->next) {
        // The same type entered twice is no clash; two types of one name are.
        if (entry->type.name != name || &entry->type == found) continue;
        if (found) throw Error("Several record types are called \"" + Text(name) + "\"");
        found = &entry->type;
    }
    return found;
}

NewRecord::NewRecord(TextView name) {
    const RecordType* found = FindRecord(name);
    if (!found) return;
    type = found->type;
    place = ::operator new(type->size);
    found->construct(place);
}

NewRecord::~NewRecord() {
    if (!place) return;
    type->record().destroy(place);
    ::operator delete(place);
}

void RaiseNone() { throw Error("A value that is none was used"); }

}  // namespace engine
