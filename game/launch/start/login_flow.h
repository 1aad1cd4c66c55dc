// Logs the player in, sets the game up on the save that it has then, and hands over to the first playable state. It
// goes on whatever the login answers, and also when no answer comes: the game can be played without a server.
#pragma once

#include "engine/scene/task.h"
#include "game/core/singletons.h"

namespace launch {

class LoginFlow : public Singleton<LoginFlow> {
public:
    // The time stands still while the player chooses between two saves.
    static constexpr float LoginTimeoutSeconds = 30;

    static void StartAutoLogin();
    // A flag says that this outside account has just been bound for the first time.
    static void OnLoginSuccess(bool firstFacebook, bool firstApple);

private:
    Task<> checkTimeoutAsync(int attempt);
    void Finish(int attempt);

    int seq = 0;  // rises when an attempt starts and when it is finished, so that it is finished once
};

}  // namespace launch
