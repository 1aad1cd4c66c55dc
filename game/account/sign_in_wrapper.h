// What the wrappers of the two sign-in plugins share. A wrapper keeps one callback: a request with a callback replaces
// it, and the first answer of its plugin takes it, whatever that answer is to.
#pragma once

#include "game/analytics/plugins/user_login.h"

namespace account {

// The user is null when there is none, and holds for the call.
using SignInDone = Function<void(const Text& pluginId, const UserInfo* user, const SDKError& error)>;

class PendingSignIn {
public:
    // False when the build lacks the plugin: then the callback has been told so.
    bool Begin(const IUserLogin* plugin, SignInDone callback) {
        if (callback) pending = callback;
        if (!plugin) Finish({}, nullptr, {.err = Constants::kErrorNotInitialize, .errmsg = "there is no such plugin"});
        return plugin != nullptr;
    }
    void Finish(const Text& pluginId, const UserInfo* user, const SDKError& error) {
        std::exchange(pending, {})(pluginId, user, error);
    }

private:
    SignInDone pending;
};

}  // namespace account
