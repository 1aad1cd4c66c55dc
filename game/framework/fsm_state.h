// A top-level state of the game, and what it is handed when it is entered. Each state is made once and serves every
// entry.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/error.h"
#include "engine/scene/object.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace framework {

ENUM(FsmStateType, Non, Launch, Login, Activity, Decoration, CG, Cooking, UpgradeShop, Visit, Steal, ChapterMap,
     Transition, Dress, Merge, Tessart, BrenvikHome)

// The base of the states' parameter records.
struct FsmParam {
    virtual ~FsmParam() = default;
};

// A record of any of those types, or none. It is made of a copy of the record; its own copies share that one.
class AnyFsmParam {
public:
    AnyFsmParam() = default;
    AnyFsmParam(std::nullptr_t) {}
    template <std::derived_from<FsmParam> Record>
    AnyFsmParam(Record given) : record(std::make_shared<Record>(std::move(given))) {}

    explicit operator bool() const { return record != nullptr; }
    // Null when it is none or of another type.
    template <class Record>
    Record* As() const {
        return dynamic_cast<Record*>(record.get());
    }
    // The same, but an error then.
    template <class Record>
    Record& Expect(std::source_location place = std::source_location::current()) const {
        if (Record* found = As<Record>()) return *found;
        throw Error("the state's parameter is missing or of another type", place);
    }

private:
    std::shared_ptr<FsmParam> record;
};

class IFsmState : public Object {
public:
    virtual FsmStateType Type() const = 0;
    // The state is current already. True when it is ready for its entry to be finished.
    virtual Task<bool> PreEnterAsync(AnyFsmParam) { co_return true; }
    // The curtain, if there was one, is gone.
    virtual void EnterFinish() {}
    // Every frame while it is current, also during its pre-enter step.
    virtual void Update(float /*deltaTime*/) {}
    virtual void Exit() {}
    // Starts its music, if it has any.
    virtual void PlayBgMusic() {}
};

}  // namespace framework
