/*
 * Keeps the player's login: reads the stored tokens, picks a way to log in and takes over what the
 * server answers. The ways to log in only fill in a request and meet in one Login, which refuses
 * while another is awaited. Frame acts on loginStatus: it renews an expired token, retries after a
 * logout and counts the days of play. Init has to come first, as it works out that status from
 * what was stored.
 */
#include "game/account/account_manager.h"

#include "engine/base/calendar.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/account/account_reports.h"
#include "game/config/ab_test_manager.h"
#include "game/config/changeable_config.h"
#include "game/config/hub/config_hub_manager.h"
#include "game/core/ciphers/sha1.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/system_infomation.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/sdk_events.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace account {

constexpr TextView TokenKey = "token", RefreshTokenKey = "refreshToken", TokenExpireKey = "tokenExpire";
constexpr TextView FacebookReauthKey = "FBAccessTokenReauth";
// Indexed by the number of a LoginStatus, so the order must be that of the enum.
constexpr TextView StatusNames[] = {"LOGOUT", "LOGIN_LOCKING", "LOGIN", "TOKEN_EXPIRED"};
constexpr float ActiveDaysCheckSeconds = 20;

static Preferences& Stored() { return Engine::Current().preferences; }

// An empty secret removes its key, so no older one is left to be read at the next start.
static void StoreSecret(TextView key, const Text& secret) {
    if (secret.IsEmpty())
        Stored().Delete(key);
    else
        Utils::SaveToLocal(key, secret);
}

void AccountManager::Init() {
    if (!inited) InitImmediately();
}

void AccountManager::InitImmediately() {
    token = Utils::ReadFromLocal(TokenKey);
    refreshToken = Utils::ReadFromLocal(RefreshTokenKey);
    // An expiry that can't be read has passed.
    if (Stored().Has(TokenExpireKey)) tokenExpire = ParseULong(Stored().GetText(TokenExpireKey)).value_or(0);

    // A token that is still valid counts as a login without asking the server. One that has run
    // out gives TOKEN_EXPIRED if there is a refresh token, and Frame then renews it.
    if (!token.IsEmpty() && DeviceHelper::CurrentTimeMillis() < tokenExpire)
        loginStatus = LoginStatus::LOGIN;
    else
        loginStatus = refreshToken.IsEmpty() ? LoginStatus::LOGOUT : LoginStatus::TOKEN_EXPIRED;
    inited = true;
}

// --- logging in ------------------------------------------------------------------------------------------------------

void AccountManager::Login(Done callback, Function<void()> cancelCallback) {
    VerificationStarted();
    // Allows AutoLogin to try again later, should this attempt fail.
    loginCalled = true;
    Done finish = [callback](bool isInStep) {
        // The caller hears first; the tests are set up after that, whether the login worked or
        // not.
        callback(isInStep);
        ABTestManager::Instance().Init();
        VerificationCompleted(isInStep);
    };
    DebugUtil::Log("account login loginStatus : {0}", StatusNames[static_cast<int>(loginStatus)]);

    if (HasLogin()) {
        DebugUtil::Log("account login state = 1");
        if (Stored().GetInt(FacebookReauthKey) == 1) Stored().SetInt(FacebookReauthKey, 0);
        finish(true);
        return ConfigHubManager::Instance().OnLoginSuccess();
    }
    // The refresh token goes first, as it needs nothing from the player. The device's id serves
    // only while no Apple account is bound; otherwise the player has to sign in with that account.
    if (!refreshToken.IsEmpty()) return Relogin(refreshToken, finish);
    if (!HasBindApple()) return LoginWithDeviceId(DeviceHelper::GetDeviceId(), finish);

    // The retry neither asks again while the system's sheet is open, nor after the player has closed it.
    loginCalled = false;
    GetAppleToken(
        [this, finish](Text identityToken, Text code) {
            // The sheet has answered, so retries may go on, even if it brought no token. After a
            // cancel they stay off.
            loginCalled = true;
            if (identityToken.IsEmpty() || code.IsEmpty()) return finish(false);
            LoginWithApple(identityToken, code, finish);
        },
        [finish, cancelCallback] {
            DebugUtil::Log("apple user canceled");
            cancelCallback ? cancelCallback() : finish(false);
        });
}

void AccountManager::Relogin(const Text& givenToken, Done callback) {
    CLogin request;
    request.refreshToken = givenToken;
    Login(request, callback);
}

void AccountManager::LoginWithDeviceId(const Text& deviceId, Done callback) {
    CLogin request;
    // The checksum covers the device's id followed by the server's secret. The id itself is added
    // later by DescribeDevice, from the same helper.
    request.checksum = Sha1::HashEx(deviceId + ConfigurationController::Instance().APIServerSecret());
    request.oldDeviceId = VelmoraNativeBridge::getDeivceId();
    Login(request, callback);
}

void AccountManager::LoginWithEmailAndPassword(const Text& email, const Text& password, Done callback) {
    CLogin request;
    request.email = email;
    request.password = password;
    Login(request, callback);
}

void AccountManager::LoginWithEmailAndVerifyCode(const Text& email, const Text& verifyCode, Done callback) {
    CLogin request;
    request.email = email;
    request.verify = verifyCode;
    Login(request, callback);
}

void AccountManager::LoginWithFacebook(const Text& facebookToken, int facebookMode, Done callback) {
    CLogin request;
    request.facebookToken = facebookToken;
    // Mode 1 alone counts as limited; any other is sent as a full login.
    request.isFacebookLimitedMode = facebookMode == 1;
    Login(request, callback);
}

void AccountManager::LoginWithApple(const Text& identityToken, const Text& authorizationCode, Done callback) {
    CLogin request;
    request.appleIdentityToken = identityToken;
    request.appleAuthorizationCode = authorizationCode;
    Login(request, callback);
}

// Added to a login of any kind just before it is sent, so the methods above fill in only what
// proves who the player is.
static void DescribeDevice(CLogin& request) {
    const StorageCommon& common = GetStorage<StorageCommon>();
    request.adjustId = common.AdjustId;
    request.inviteCode = common.InviteCode;
    request.idfa = common.Idfa;
    request.idfv = common.Idfv;
    request.gpsAdid = common.Gaid;
    request.firebaseInstanceId = common.FirebaseInstanceId;
    request.groupId = ChangeableConfig::Instance().GetGroups();
    request.deviceId = DeviceHelper::GetDeviceId();
    request.platform = DeviceHelper::GetPlatform();
}

void AccountManager::Login(CLogin request, Done callback) {
    // A second login isn't queued: its callback gets false at once, and the first goes on.
    if (loginStatus == LoginStatus::LOGIN_LOCKING) {
        DebugUtil::Log("LOGIN_LOCKING");
        return callback(false);
    }
    loginStatus = LoginStatus::LOGIN_LOCKING;
    // Clear raises the number as well. If request 4 is under way and Clear makes it 5, the late
    // answer finds 4 and 5 unequal and changes neither tokens nor status; its caller gets false.
    int number = ++loginNumber;

    auto answered = [this, number, callback](const SLogin& answer) {
        if (number != loginNumber) return callback(false);
        ReportLoginSuccess();
        OnLoginSuccess(answer);
        // Comes after the tokens and the save have been set. The caller's result is that of the
        // profile, so a login can succeed and still report false.
        StorageManager::Instance().GetOrCreateProfile(callback);
    };
    auto failed = [this, number, callback](ErrorCode code, const Text& text, const Maybe<SLogin>&) {
        ReportLoginFailure(NameOf(code), text);
        // The refresh token is kept, so the next try can use it again. A stale failure must not
        // end a newer login.
        if (number == loginNumber) loginStatus = LoginStatus::LOGOUT;
        Text line = Format("login failed errno = {0} errmsg = {1}", NameOf(code), text);
        // Being offline is expected and only noted; other codes are logged as errors.
        code == ErrorCode::NetworkError ? DebugUtil::Log("{0}", line) : DebugUtil::LogError("{0}", line);
        callback(false);
    };
    DescribeDevice(request);
    ReportLoginStart();
    APIManager::Instance().Send<CLogin, SLogin>(request, answered, failed);
}

void AccountManager::OnLoginSuccess(const SLogin& answer) {
    token = answer.token;
    refreshToken = answer.refreshToken;
    // The answer gives a span, while the stored value is a moment on the device's clock: 500
    // received at 1000 makes 1500.
    tokenExpire = DeviceHelper::CurrentTimeMillis() + answer.expire;
    StoreSecret(TokenKey, token);
    StoreSecret(RefreshTokenKey, refreshToken);
    Stored().SetText(TokenExpireKey, Format("{0}", tokenExpire));
    loginStatus = LoginStatus::LOGIN;
    loginResult = answer;

    // The save must name the new player before the event goes out, or its listeners would still
    // find the former one.
    UpdateStorageAfterLogin(answer);
    EventManager::Instance().Trigger<LoginEvent>().Trigger();
    APIManager::Instance().HeartBeat();
    ChangeableConfig::Instance().SetGroupId(answer.groupId);
    ConfigHubManager::Instance().OnLoginSuccess();
}

// What the server has confirmed belongs to the former player. Were it kept, an equal version of the new player's
// profile would pass for this save, and be overwritten by it without a question.
static void BecomeAnotherPlayer(StorageCommon& common, uint64_t playerId) {
    common.Extensions.Clear();
    common.PlayerId = playerId;
    StorageManager::Instance().SetRemoteVersionACK(0);
    StorageManager::Instance().SetRemoteVersionSYN(0);
}

void AccountManager::UpdateStorageAfterLogin(const SLogin& answer) {
    StorageCommon& common = GetStorage<StorageCommon>();
    // Comes before the fields are filled. The same player logging in again keeps extensions and
    // confirmed versions.
    if (common.PlayerId != answer.playerId) BecomeAnotherPlayer(common, answer.playerId);

    // There are two rules: what the server knows better replaces the saved value, the rest only
    // fills a gap. In neither case does an empty text wipe out what is saved.
    auto overwrite = [](auto& saved, const Text& told) {
        if (!told.IsEmpty()) saved = told;
    };
    auto fill = [&](auto& saved, const Text& told) {
        if (Text(saved).IsEmpty()) overwrite(saved, told);
    };
    overwrite(common.FacebookId, answer.facebookId);
    overwrite(common.FacebookName, answer.facebookName);
    overwrite(common.FacebookEmail, answer.facebookEmail);
    overwrite(common.Email, answer.email);
    if (common.InstalledAt == 0) common.InstalledAt = answer.timestamp;
    fill(common.Adid, SystemInfomation::GetADID());
    if (answer.region) {
        fill(common.Country, answer.region->countryCode);
        fill(common.Region, answer.region->regionCode);
        fill(common.TimeZone, answer.region->timeZone);
    }
    fill(common.AppleAccountId, answer.appleAccountId);
}

// --- losing the login ------------------------------------------------------------------------------------------------

void AccountManager::DropToken() {
    // The refresh token stays: losing only this one can be mended without the player.
    token = {};
    tokenExpire = NeverExpires;
    Stored().Delete(TokenKey);
    Stored().Delete(TokenExpireKey);
}

void AccountManager::OnTokenExpire() {
    DropToken();
    // Only a standing login changes its status. One that is being awaited keeps its lock, and its
    // answer sets the status.
    if (HasLogin()) loginStatus = refreshToken.IsEmpty() ? LoginStatus::LOGOUT : LoginStatus::TOKEN_EXPIRED;
}

// The retry rests until somebody asks for a login: else the two devices would throw each other out in turns.
void AccountManager::OnRefreshTokenExpire() {
    DebugUtil::Log("[异地登录] OnRefreshTokenExpire");
    Clear();
    loginCalled = false;
    EventManager::Instance().Trigger<AccountLoginOtherDeviceEvent>().Trigger();
    ReportLoginOnOtherDevice();
}

void AccountManager::Clear() {
    DropToken();
    refreshToken = {};
    Stored().Delete(RefreshTokenKey);
    loginStatus = LoginStatus::LOGOUT;
    // Makes the answer to a login still under way stale. loginCalled is left alone, so after a
    // plain Clear AutoLogin may still step in.
    ++loginNumber;
}

// --- every frame -----------------------------------------------------------------------------------------------------

void AccountManager::Frame() {
    float seconds = Engine::Current().clock.frameTime;
    AutoLogin(seconds);
    // Sent once, not in each frame, as Relogin sets the status to LOGIN_LOCKING at once. If it
    // fails, the status is LOGOUT and AutoLogin takes over.
    if (loginStatus == LoginStatus::TOKEN_EXPIRED)
        Relogin(refreshToken, [](bool result) { DebugUtil::Log("relogin result = {0}", result); });

    refreshActiveTimer += seconds;
    if (refreshActiveTimer <= ActiveDaysCheckSeconds) return;
    refreshActiveTimer = 0;
    RefreshActiveDays();
}

void AccountManager::AutoLogin(float seconds) {
    if (!loginCalled || loginStatus != LoginStatus::LOGOUT) return;
    autoLoginTimer += seconds;
    // Without a network the timer keeps its value, so once the interval has passed the login
    // follows as soon as there is a connection.
    if (autoLoginTimer <= AUTO_LOGIN_INTERVAL || !APIManager::Instance().HasNetwork()) return;
    autoLoginTimer = 0;
    Login([](bool result) { DebugUtil::Log("AutoLogin result = {0}", result); });
}

void AccountManager::RefreshActiveDays() {
    if (!StorageManager::Instance().Inited()) return;
    StorageActiveData& active = GetStorage<StorageCommon>().ActiveData;
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    // The saved time is in seconds and the clock in milliseconds, so it is scaled before both
    // become whole days since the epoch. The day therefore changes at midnight UTC, not at the
    // player's.
    uint64_t today = now / DayMs, lastDay = active.LastActiveTime * SecondMs / DayMs;
    // Also holds when the clock was set back: nothing is counted until it passes the saved day.
    if (today <= lastDay) return;
    active.TotalActiveDays = active.TotalActiveDays + 1;
    active.LastActiveTime = now / SecondMs;
    // Day 100 after day 99 adds to the run; day 102 after day 100 starts again at 1.
    active.ContinuousActiveDays = today == lastDay + 1 ? active.ContinuousActiveDays + 1 : 1;
}

}  // namespace account
