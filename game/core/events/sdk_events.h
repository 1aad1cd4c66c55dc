// The records of the typed bus (event_manager.h). `Data` fills one and answers it, ready to be triggered.
#pragma once

#include "engine/base/enum.h"
#include "engine/messages/message.h"
#include "game/core/events/event_manager.h"

namespace net {
struct Profile;
}  // namespace net
namespace store {
// A shared_ptr can point to a type that is only declared, so whoever reads the payment's fields
// must include its definition.
struct UnfulfilledPayment;
}  // namespace store

namespace core {

// The save and the server's copy of it

struct ProfileCreatedEvent : Subject<ProfileCreatedEvent> {};
// The argument of Subject must be the struct itself, because Self() casts to that type without a
// check. The name of another record there could compile and hand handlers an object of the wrong
// type.
struct ProfileFetchedEvent : Subject<ProfileFetchedEvent> {};

struct ProfileConflictEvent : Subject<ProfileConflictEvent> {
    Maybe<net::Profile> ServerProfile;
    // Set moves the value into the field and answers the record by its own type, so Trigger can
    // follow in the same expression.
    ProfileConflictEvent& Data(Maybe<net::Profile> profile) { return Set(ServerProfile, std::move(profile)); }
};

// Records must stay constructible without arguments: Clone makes an empty one and gives it the
// handlers. That is why values come in through Data and not through a constructor.
struct ProfileResolvedEvent : Subject<ProfileResolvedEvent> {
    bool server = false;  // the server's profile was taken
    ProfileResolvedEvent& Data(bool isServer) { return Set(server, isServer); }
};

struct ProfileReplacedEvent : Subject<ProfileReplacedEvent> {
    // A record triggered without a call of Data reports false here.
    bool clear = false;
    ProfileReplacedEvent& Data(bool isClear) { return Set(clear, isClear); }
};

// The account

struct LoginEvent : Subject<LoginEvent> {};
// Data changes nothing here. It lets callers write this record in the same form as those that have
// fields.
struct AccountLoginOtherDeviceEvent : Subject<AccountLoginOtherDeviceEvent> {
    AccountLoginOtherDeviceEvent& Data() { return *this; }
};
// Records without fields say everything by their type, and handlers subscribe to each type
// separately.
struct ReauthFacebookDataAccessPopEvent : Subject<ReauthFacebookDataAccessPopEvent> {};
struct ReauthFacebookDataAccessSuccessEvent : Subject<ReauthFacebookDataAccessSuccessEvent> {};
struct ReauthFacebookDataAccessFailureEvent : Subject<ReauthFacebookDataAccessFailureEvent> {};
struct ReauthFacebookAccessTokenComfirmEvent : Subject<ReauthFacebookAccessTokenComfirmEvent> {};
struct ReauthFacebookAccessTokenPopEvent : Subject<ReauthFacebookAccessTokenPopEvent> {};
struct ReauthFacebookAccessTokenSuccessEvent : Subject<ReauthFacebookAccessTokenSuccessEvent> {};
struct ReauthFacebookAccessTokenFailureEvent : Subject<ReauthFacebookAccessTokenFailureEvent> {};

// Versions and downloads

ENUM(AppUpdateResult, Newest, Suggested, Force)

struct CheckUpdateEvent : Subject<CheckUpdateEvent> {
    enum class CheckUpdateEventType {
        CHECK_UPDATE_EVENT_TYPE_START,
        CHECK_UPDATE_EVENT_TYPE_FINISH,
        CHECK_UPDATE_EVENT_TYPE_FAILURE,
    };
    // Starts as CHECK_UPDATE_EVENT_TYPE_START, the enumerator with the value 0.
    CheckUpdateEventType checkUpdateEventType{};
    AppUpdateResult updateResult{};
    Text errorNo;
    // Only the error may be left out, so a result must be passed with START and FAILURE too.
    // Leaving out the error on a reused record clears the old one.
    CheckUpdateEvent& Data(CheckUpdateEventType type, AppUpdateResult result, Text error = "");
};

struct NativeVersionChanged : Subject<NativeVersionChanged> {
    Text OldVersion, NewVersion;
    NativeVersionChanged& Data(Text oldVersion, Text newVersion);
};

struct DownloadFileEvent : Subject<DownloadFileEvent> {
    Text name;
    Text stage;  // "finish", "DiskFullException" or "IOException"
    Text data;
    // An int of 32 bits counts up to 2147483647 bytes, just under 2 GiB.
    int bytesDownloaded = 0;
    // Replaces all four fields. A call without data empties what an earlier call had put there.
    DownloadFileEvent& Data(Text name, Text stage, int bytesDownloaded, Text data = "");
};

struct DiskFullEvent : Subject<DiskFullEvent> {};
struct AssetCheckClearEvent : Subject<AssetCheckClearEvent> {};
struct ConnectResServerSuccessEvent : Subject<ConnectResServerSuccessEvent> {};

struct ConnectResServerFailEvent : Subject<ConnectResServerFailEvent> {
    Text Error;
    ConnectResServerFailEvent& Data(Text error) { return Set(Error, std::move(error)); }
};

// Asks the game to open a window with a question.
struct ConfirmWindowEvent : Subject<ConfirmWindowEvent> {
    // By default the window has an OK and a close button but no cancel button. The flags don't
    // follow the callbacks: setting CancelCallback leaves HasCancelButton false. Both callbacks
    // start empty, so they must be tested before they are called.
    struct UIData {
        Text DescString = "";
        Function<void()> OKCallback;
        Text OKButtonText;
        bool HasCancelButton = false;
        Function<void()> CancelCallback;
        Text CancelButtonText;
        bool HasCloseButton = true;
        bool HasOkButton = true;
    };
    UIData UiData;
    // The callbacks travel with the record. If it goes through TriggerInMainThread, a copy of them
    // waits for the next frame, so what they capture must live that long.
    ConfirmWindowEvent& Data(UIData data) { return Set(UiData, std::move(data)); }
};

// The server's settings and its socket

struct ConfigHubUpdatedEvent : Subject<ConfigHubUpdatedEvent> {};

struct ABTestRequestFinishEvent : Subject<ABTestRequestFinishEvent> {
    // False until Data says otherwise, so a record triggered without Data reports a failure.
    bool success = false;
    ABTestRequestFinishEvent& Data(bool isSuccess) { return Set(success, isSuccess); }
};

struct RealtimeSocketConnected : Subject<RealtimeSocketConnected> {};
struct RealtimeSocketDisconnected : Subject<RealtimeSocketDisconnected> {};
struct RealtimeSocketError : Subject<RealtimeSocketError> {};

// The store

struct IAPInitialized : Subject<IAPInitialized> {};

struct UnfulfilledPaymentPending : Subject<UnfulfilledPaymentPending> {
    // Copies of the record share this one payment, and const keeps handlers from changing it for
    // each other.
    std::shared_ptr<const store::UnfulfilledPayment> data;
    // decltype keeps the parameter's type in step with the field's.
    UnfulfilledPaymentPending& Data(decltype(data) payment) { return Set(data, std::move(payment)); }
};

// Ads, attribution and push messages

struct AdsLoadFailEvent : Subject<AdsLoadFailEvent> {
    AdsLoadFailEvent& Data() { return *this; }
};
struct AdsCloseEvent : Subject<AdsCloseEvent> {
    AdsCloseEvent& Data() { return *this; }
};

struct AdsOnCurrencySpend : Subject<AdsOnCurrencySpend> {
    Text name;
    int cut = 0;  // never below 0
    // Raises a negative cut to 0. Writing to the field directly would skip that.
    AdsOnCurrencySpend& Data(Text name, int cut);
};

struct AdjustIdUpdatedEvent : Subject<AdjustIdUpdatedEvent> {};

// Route, title and content are taken out of the link for convenience. Its other names are found
// only in rawData.
struct DeepLinkEvent : Subject<DeepLinkEvent> {
    Text route, title, content;
    Map<Text, Text> rawData;
    // From the link's names and values.
    DeepLinkEvent& Data(const Map<Text, Text>& link);
};

struct FirebaseInstanceIdReceived : Subject<FirebaseInstanceIdReceived> {
    Text FirebaseInstanceId;
    FirebaseInstanceIdReceived& Data(Text token) { return Set(FirebaseInstanceId, std::move(token)); }
};

// Unlike DeepLinkEvent, this takes no names out of the map, so handlers look them up themselves.
struct FireBaseOnMessageReceivedEvent : Subject<FireBaseOnMessageReceivedEvent> {
    Map<Text, Text> message;  // its names and values
    FireBaseOnMessageReceivedEvent& Data(Map<Text, Text> received) { return Set(message, std::move(received)); }
};

}  // namespace core
