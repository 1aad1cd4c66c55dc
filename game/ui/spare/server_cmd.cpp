/*
 * Shows an error of the game server as a hint, and sends the claim for a mail's award.
 */
#include "game/ui/spare/server_cmd.h"

#include "game/config/texts/localization_manager.h"
#include "game/net/api_manager.h"
#include "game/net/messages/mail.h"
#include "game/ui/global.h"

namespace ui {

// Stands in for the errors that have no text of their own.
constexpr TextView UnknownServerErrorKey = "UI_POPUP_SERVERERROR_1";

void ServerCMD::ShowServerError(ErrorCode error) {
    LocalizationManager& texts = LocalizationManager::Instance();
    Text key = Format("UI_POPUP_SERVERERROR_{0}", static_cast<int>(error));
    // Relies on a key without a text coming back unchanged. Error 12 looks for
    // "UI_POPUP_SERVERERROR_12", and if that same key returns, the general text is shown instead.
    Text own = texts.GetLocalizedString(key);
    Global::ShowHint(own != key ? own : texts.GetLocalizedString(UnknownServerErrorKey));
}

void ServerCMD::ClaimEmailAward(TextView emailId) {
    CClaimMail request;
    request.mailId = emailId;
    APIManager::Instance().Send<CClaimMail, SClaimMail>(request, {}, {});
}

}  // namespace ui
