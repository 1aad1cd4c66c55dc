/*
 * Holds the behaviour that plugins share: text forms of their records, pausing the game's clock,
 * groups that pass one call on to several providers, and login events. Groups keep their providers
 * in allService in the order of adding. Login plugins call a dispatcher's Process methods, which
 * turn an optional user into a pointer and raise the matching event.
 */
#include <utility>

#include "engine/base/ciphers.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/analytics/plugins/ads_provider.h"
#include "game/analytics/plugins/user_login.h"

namespace analytics {

// --- records ---------------------------------------------------------------------------------------------------------

Text PluginDefine::ToString() const {
    return Format("[PluginDefine pluginId({0}), pluginType({1}), pluginVersion({2}))]", pluginParam, pluginName,
                  pluginVersion);
}

Text SDKError::ToString() const {
    return Format("[SDKPluginError err({0}), channelErrno({1}), errmsg({2})]", err, channelErrno, errmsg);
}

// Built on first use and then kept, so a later change of param or name doesn't reach it. Param u1
// and name max give u1@max.
const Text& AdsUnitDefine::GetKey() {
    if (key.IsEmpty()) key = Format("{0}@{1}", pluginParam, pluginName);
    return key;
}

// --- plugins ---------------------------------------------------------------------------------------------------------

void IServiceProvider::OnHideGame(bool isGameShown) {
    // With scale 1.5, a hide remembers 1.5 and sets 0, and the next show restores 1.5 and clears
    // the memory. A second hide in a row is ignored, or it would remember 0 and the game would
    // stay stopped. A show without a hide keeps the current scale.
    float& timeScale = Engine::Current().clock.timeScale;
    if (isGameShown)
        timeScale = std::exchange(lastTimeScale, std::nullopt).value_or(timeScale);
    else if (!lastTimeScale)
        lastTimeScale = std::exchange(timeScale, 0.0f);
}

Text IAdsProvider::ToString() const { return Format("[AdProvider.Config myDefine:{0}]", pluginDefine.ToString()); }

int IUserLogin::GetUserLoginStatus() const {
    const UserInfo* user = GetUserInfo();
    return user ? user->status : Constants::kLoginStatusUnknown;
}

Text MakeLoginNonce() {
    constexpr TextView Letters = "abcdefghijklmnopqrstuvwxyz0123456789";
    Bytes nonce = SecretBytes(13);
    // The remainder picks one of 36 characters: byte 200 gives 200 % 36 = 20, which is u. The cast
    // makes bytes count from 0 to 255 even where char is signed.
    for (char& letter : nonce) letter = Letters[static_cast<unsigned char>(letter) % Letters.size()];
    return nonce;
}

// --- groups ----------------------------------------------------------------------------------------------------------

void GroupServiceProvider::AddService(Ref<IServiceProvider> provider) {
    if (provider && !allService.Contains(provider)) allService.push_back(provider);
}

void GroupServiceProvider::DisposePlugin(const Text& pluginId) {
    // Goes from the last added to the first and leaves the group empty.
    for (; !allService.empty(); allService.pop_back())
        if (allService.back()) allService.back()->DisposePlugin(pluginId);
}

Text GroupServiceProvider::ToString() const {
    Text lines = "{\n";
    for (Ref<IServiceProvider> member : Members<IServiceProvider>()) {
        const PluginDefine& define = member->pluginDefine;
        lines = lines + Format("\t{0} {1} {2}\n", define.pluginParam, define.pluginName, define.pluginVersion);
    }
    return lines + "}\n";
}

void GroupLogProvider::SendLog(const Text& logFilePath) {
    for (Ref<ILogProvider> member : Members<ILogProvider>()) member->SendLog(logFilePath);
}

void GroupLogProvider::SendErrorReport(const PARAMErrorReport& report) {
    for (Ref<ILogProvider> member : Members<ILogProvider>()) member->SendErrorReport(report);
}

bool GroupAdsProvider::PlayAds(const AdsUnitDefine& param) {
    // The search stops at the first true, so one call can't start ads in two providers. An empty
    // group gives false.
    return std::ranges::any_of(Members<IAdsProvider>(), [&](auto member) { return member->PlayAds(param, {}); });
}

bool GroupAdsProvider::IsAdsReady(const AdsUnitDefine& adsUnit) {
    return std::ranges::any_of(Members<IAdsProvider>(), [&](auto member) { return member->IsAdsReady(adsUnit); });
}

void GroupAdsProvider::PreloadAds(const PreloadAdsParam&) {
    for (Ref<IAdsProvider> member : Members<IAdsProvider>()) member->PreloadAds();
}

// --- login events ----------------------------------------------------------------------------------------------------

UserLoginDispatcher& UserLoginDispatcher::GetInstance() {
    struct Kept : Singleton<Kept> {
        UserLoginDispatcher dispatcher;
    };
    return Kept::Instance().dispatcher;
}

static const UserInfo* OrNull(const UserLoginDispatcher::User& user) { return user ? &*user : nullptr; }

// The pointer leads into this call's own user parameter, so a listener that needs the user later
// must copy the UserInfo. The other Process methods work the same way.
void UserLoginDispatcher::ProcessLoginOver(const Text& pluginId, User user, const SDKError& error) const {
    onLoginOver(pluginId, OrNull(user), error);
}

void UserLoginDispatcher::ProcessLogoutOver(const Text& pluginId, User user, const SDKError& error) const {
    onLogoutOver(pluginId, OrNull(user), error);
}

void UserLoginDispatcher::ProcessRefreshUserInfoOver(const Text& pluginId, User user, const SDKError& error) const {
    onRefreshUserInfoOver(pluginId, OrNull(user), error);
}

void UserLoginDispatcher::ProcessChangePermissionOver(const Text& pluginId, User user, const SDKError& error) const {
    onChangePermissionOver(pluginId, OrNull(user), error);
}

void UserLoginDispatcher::ProcessReauthAccessTokenOver(const Text& pluginId, User user, const SDKError& error) const {
    onReauthAccessTokenOver(pluginId, OrNull(user), error);
}

}  // namespace analytics
