// Services that know who the player is. Absent, nobody is signed in and every request fails.
#pragma once

#include "engine/base/map.h"
#include "engine/outside/reporting.h"
#include "engine/outside/service.h"
#include "engine/scene/callbacks.h"

namespace engine {

// How a request ended that the player can turn down.
struct SocialAnswer {
    enum Outcome { Failed, Cancelled, Done };
    Outcome outcome = Failed;
    Text error;
    Text body;  // JSON, as the service sent it, also with an error
};

struct SocialToken {
    Text text, userId;
    int64_t expiresUtcMs = 0;
    List<Text> permissions;
};

// What a limited login yields: a JSON web token that says who the player is, and grants nothing.
struct LimitedToken {
    Text text, nonce, userId;
};

// Something that happened in the game, for the network's own statistics.
struct SocialAppEvent {
    Text name;
    std::optional<double> valueToSum{};
    List<AnalyticsParameter> parameters{};
};

struct GraphRequest {
    Text path;  // "me/friends?fields=id,name"
    bool isPost = false;
    Map<Text, Text> form;
};

// The social network: an account, friends, and things to send them.
class SocialNetwork : public OutsideService {
public:
    // With false when one of its screens hides the game, and with true when that is gone.
    Callbacks<bool> gameShown;

    virtual Task<bool> Start() { return AnswerNextFrame(false); }
    virtual Text AppId() const { return ""; }

    // None while nobody is logged in.
    virtual std::optional<SocialToken> Token() const { return {}; }
    virtual Task<SocialAnswer> LogIn(const List<Text>& /*permissions*/) { return Refuse(); }
    // The same, where one of the permissions is to publish in the player's name.
    virtual Task<SocialAnswer> LogInToPublish(const List<Text>& permissions) { return LogIn(permissions); }
    virtual Task<SocialAnswer> LogInLimited(const List<Text>& /*permissions*/, const Text& /*nonce*/) {
        return Refuse();
    }
    virtual std::optional<LimitedToken> TokenOfLimitedLogin() const { return {}; }
    virtual Task<SocialAnswer> RefreshToken() { return Refuse(); }
    virtual void LogOut() {}

    virtual Task<SocialAnswer> Ask(const GraphRequest&) { return Refuse(); }
    virtual Task<SocialAnswer> ShareLink(const Text& /*address*/) { return Refuse(); }
    // Asks friends to come and play; with no ids, the player chooses them.
    virtual Task<SocialAnswer> SendAppRequest(const Text& /*message*/, const List<Text>& /*friendIds*/) {
        return Refuse();
    }

    // For its statistics: the game has been started, something has happened in it, something was bought.
    virtual void ActivateApp() {}
    virtual void LogAppEvent(const SocialAppEvent&) {}
    virtual void LogPurchase(double /*price*/, const Text& /*currency*/, const List<AnalyticsParameter>&) {}

private:
    static Task<SocialAnswer> Refuse() { return AnswerNextFrame(SocialAnswer{.error = "there is no social network"}); }
};

struct SignInRequest {
    Text nonce, state;     // new for every request; the credential repeats them
    bool isQuick = false;  // only for who has signed in before, and without asking for name and e-mail
};

struct SystemCredential {
    SocialAnswer::Outcome outcome = SocialAnswer::Failed;
    Text error;
    Text userId, fullName, email;
    Text identityToken, authorisationCode;
    Text nonce, state;
};

enum class CredentialState { Revoked, Authorised, NotFound };

// Signing in with the account that the device's system has.
class SystemSignIn : public OutsideService {
public:
    Callbacks<> revoked;

    virtual bool IsSupported() const { return false; }
    virtual Task<SystemCredential> SignIn(const SignInRequest&) {
        return AnswerNextFrame(SystemCredential{.error = "not supported"});
    }
    virtual void SignOut() {}
    // None when the service can't tell.
    virtual Task<std::optional<CredentialState>> StateOf(const Text& /*userId*/) {
        return AnswerNextFrame(std::optional<CredentialState>());
    }

    // What the system reports, from any thread.
    void ReportRevoked() {
        Post([this] { revoked(); });
    }
};

}  // namespace engine
