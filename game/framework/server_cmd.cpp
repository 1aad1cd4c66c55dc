/*
 * Shows a server's error as a localised hint, and sends the request that claims a mail's award.
 */
#include "game/framework/server_cmd.h"

#include "game/core/texts/localization_manager.h"
#include "game/framework/global.h"
#include "game/net/api_manager.h"
#include "game/net/messages/mail.h"

namespace framework {

void ServerCMD::ShowServerError(ErrorCode error) {
    // The number of the error is the end of the key: error 12 looks up
    // &key.UI_POPUP_SERVERERROR_12.
    Text key = Format("&key.UI_POPUP_SERVERERROR_{0}", static_cast<int>(error));
    Global::ShowHint(LocalizationManager::Instance().GetLocalizedString(key));
}

void ServerCMD::ClaimEmailAward(TextView emailId) {
    CClaimMail request;
    request.mailId = emailId;
    APIManager::Instance().Send<CClaimMail, SClaimMail>(request, {}, {});
}

}  // namespace framework
