// What the player and the log learn of a request that has failed:
//
//     APIManager::Instance().Send<CListMail, SListMail>(request, take, LogFailure("OnRequestMailsError : "));
#pragma once

#include "game/core/debug_util.h"
#include "game/net/api_manager.h"

namespace services {

// A line that floats over the screen: the server can't be reached, or it has refused.
void TellOfFailure(ErrorCode code);

// Error callbacks for APIManager::Send. The log line is `start`, then the code's name and the server's text.
inline auto LogFailure(const char* start) {
    return [start](ErrorCode code, const Text& text, const auto&) {
        DebugUtil::Log("{0}{1} {2}", start, NameOf(code), text);
    };
}
inline auto LogAndTellOfFailure(const char* start) {
    return [start](ErrorCode code, const Text& text, const auto& answer) {
        LogFailure(start)(code, text, answer);
        TellOfFailure(code);
    };
}

}  // namespace services
