#include "game/core/events/base_event.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/locks.h"
#include "game/core/singletons.h"

namespace core {

namespace {

// Keeps the texts that names made at run time point into.
struct MadeEventNames : Singleton<MadeEventNames> {
    TextView Keep(const Text& name) {
        return names.With([&](Map<Text, Text>& kept) {
            kept.Add(name, name);
            return kept.at(name).View();
        });
    }
    SharedMap<Text, Text> names;
};

}  // namespace

EventName::EventName(const Text& made) : text(MadeEventNames::Instance().Keep(made)), hash(HashOf(text)) {}

void BaseEvent::FailOnMissingPayload() const {
    throw Error(Format("the event \"{0}\" does not carry what its listener asks for", type.View()));
}

}  // namespace core
