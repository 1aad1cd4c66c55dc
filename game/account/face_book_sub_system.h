// Binds the player's account in the social network, or unbinds it, with the waiting window and the boxes that tell of a
// failure. Without a network its listeners hear false at once, and then the result all the same.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/core/hook.h"
#include "game/core/sub_system.h"

namespace account {

class FaceBookSubSystem : public GlobalSystem<FaceBookSubSystem> {
public:
    static constexpr TextView PositionPopUp = "pop", PositionLogin = "login", PositionSetting = "settings";

    Callbacks<bool> OnLogin, OnLogout;

    void Login(TextView position);
    // Asks first. However it ends, the game goes back to the login.
    void Logout();
    // True once after an attempt has begun.
    bool BindingMark() { return std::exchange(bindingMark, false); }

    inline static Hook<void()> BackToLogin;

private:
    void TryToBind();
    void OnBound(bool success);
    void Unbind();

    Text position;
    bool bindingMark = false;
};

}  // namespace account
