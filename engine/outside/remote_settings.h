// Values that can be changed from afar. Absent, it has none, and the game goes by what it was shipped with.
//
//     if (co_await settings.Fetch(CacheSeconds)) co_await settings.Activate();
#pragma once

#include "engine/base/enum.h"
#include "engine/base/strings.h"
#include "engine/outside/service.h"

namespace engine {

ENUM(FetchStatus, Success, Failure, Pending)
ENUM(FetchFailure, Invalid, Throttled, Error)

struct SettingsFetch {
    FetchStatus status = FetchStatus::Failure;
    FetchFailure failure = FetchFailure::Invalid;
    int64_t fetchedUtcMs = 0, throttledUntilUtcMs = 0;
};

class RemoteSettings : public OutsideService {
public:
    virtual Task<bool> Start() { return AnswerNextFrame(false); }

    // Asks for new values, unless those at hand are younger than this. They count only once they are activated.
    virtual Task<bool> Fetch(int /*cacheSeconds*/) { return AnswerNextFrame(false); }
    // Answers whether any value has changed. Await it before reading.
    virtual Task<bool> Activate() { return AnswerNextFrame(false); }
    virtual SettingsFetch LastFetch() const { return {}; }

    virtual List<Text> Keys() const { return {}; }
    // "" and false for a key without a value.
    virtual Text TextOf(const Text& /*key*/) const { return ""; }
    bool BoolOf(const Text& key) const {
        Text value = ToLower(TextOf(key));
        return value == "true" || value == "1";
    }
};

}  // namespace engine
