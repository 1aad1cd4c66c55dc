/*
 * Talks to the server for the support chat and keeps what came of it: the last message list and
 * the last message that was sent. Both are set before the caller's callback runs, so the callback
 * can read them there. A failed request leaves them as they were. A separate check only raises the
 * red point.
 */
#include "game/services/support/contact_us_model.h"

#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/utils/utils.h"
#include "game/framework/red_point_center.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace services {

// Adds the player's progress, spending and device to the words, so the caller passes only an
// address, which may be empty, and the text.
static UserComplainMessage MessageToSupport(const Text& email, const Text& text) {
    const StorageCommon& player = GetStorage<StorageCommon>();
    UserComplainMessage message;
    message.playerId = player.PlayerId;
    message.message = text;
    message.createdAt = Utils::TotalMilliseconds();
    message.email = email;
    message.revenueUsdCents = player.RevenueUSDCents;
    message.lastLevel = int(GetStorage<StorageCook>().LastLevel);
    message.deviceType = DeviceHelper::GetDeviceType();
    message.deviceModel = DeviceHelper::GetDeviceModel();
    message.deviceMemory = ToText(DeviceHelper::GetTotalMemory());
    message.networkType = NameOf(DeviceHelper::GetNetworkStatus());
    message.resVersion = player.ResVersion;
    message.nativeVersion = ToText(VelmoraNativeBridge::GetVersionCode());
    message.platform = DeviceHelper::GetPlatform();
    return message;
}

void ContactUsModel::OnRequestMessageList(Function<void()> resultCB, Function<void()> errorCB) {
    APIManager::Instance().Send<CListUserComplainMessage, SListUserComplainMessage>(
        {},
        [this, resultCB](const SListUserComplainMessage& answer) {
            // Replaces the whole list; nothing is merged with an earlier one.
            MessageList = answer;
            resultCB();
        },
        [errorCB](ErrorCode code, const Text& text, const auto&) {
            errorCB();
            DebugUtil::Log("ContactUs get messageList failed errno = {0} errmsg = {1}", NameOf(code), text);
        });
}

void ContactUsModel::SenMyMessage(const Text& email, const Text& message, Function<void()> resultCB,
                                  Function<void()> errorCB) {
    CSendUserComplainMessage request;
    request.message = MessageToSupport(email, message);
    APIManager::Instance().Send<CSendUserComplainMessage, SSendUserComplainMessage>(
        request,
        [this, sent = *request.message, resultCB](const SSendUserComplainMessage&) {
            // `sent` is a copy held by this request, so a second message sent meanwhile doesn't
            // change what this reply stores.
            TempSendMessage = sent;
            resultCB();
        },
        [errorCB](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("ContactUs send message failed errno = {0} errmsg = {1}", NameOf(code), text);
            errorCB();
        });
}

void ContactUsModel::OnCheckUserComaplainMessage() {
    APIManager::Instance().Send<CCheckUserComplainMessage, SCheckUserComplainMessage>(
        {},
        [](const SCheckUserComplainMessage& answer) {
            // Only raises the mark; the window clears it once it has loaded the list. A false
            // result leaves an existing mark alone.
            if (answer.result) RedPointCenter::Instance().Set(RedPointCenter::ContactUsRedPointKey, 1);
        },
        {});
}

Text ContactUsModel::GetSubscribeEmailAddress() const {
    const StorageCommon& player = GetStorage<StorageCommon>();
    // Email wins over FacebookEmail. With only the latter set, that one is returned; with neither,
    // the window's address field starts empty.
    for (Text address : {Text(player.Email), Text(player.FacebookEmail)})
        if (!address.IsEmpty()) return address;
    return "";
}

}  // namespace services
