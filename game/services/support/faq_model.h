// Deleting the account. The player asks support for it; the server then holds the deletion until he confirms it at
// home. Once the server has deleted, so does the device, and the game ends.
#pragma once

#include "game/core/singletons.h"

namespace services {

class FAQModel : public Singleton<FAQModel> {
public:
    // The wipe has begun: being logged out is no news.
    bool IsDeletionConfirm = false;

    void CheckDeleteAccount();
    void OnClickYes() { SendConfirm(true); }
    void OnClickNo() { SendConfirm(false); }
    void ClearLocalAndQuit();

private:
    void Ask();
    void SendConfirm(bool confirm);
};

}  // namespace services
