// Services that know who the player is. Absent, nobody is signed in and every request fails.
#pragma once

#include "engine/base/map.h"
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

struct GraphRequest {
    Text path;  // "me/friends?fields=id,name"
    bool isPost = false;
    Map<Text, Text> form;
};

// The social network: an account, friends, and things to send them.
class SocialNetwork : public OutsideService {
public:
    virtual Task<bool> Start() { return AnswerNextFrame(false); }

    // None while nobody is logged in.
    virtual std::optional<SocialToken> Token() const { return {}; }
    virtual Task<SocialAnswer> LogIn(const List<Text>& /*permissions*/) { return Refuse(); }
    virtual Task<SocialAnswer> RefreshToken() { return Refuse(); }
    virtual void LogOut() {}

    virtual Task<SocialAnswer> Ask(const GraphRequest&) { return Refuse(); }
    virtual Task<SocialAnswer> ShareLink(const Text& /*address*/) { return Refuse(); }
    // Asks friends to come and play; with no ids, the player chooses them.
    virtual Task<SocialAnswer> SendAppRequest(const Text& /*message*/, const List<Text>& /*friendIds*/) {
        return Refuse();
    }

private:
    static Task<SocialAnswer> Refuse() { return AnswerNextFrame(SocialAnswer{.error = "there is no social network"}); }
};

struct SystemCredential {
    SocialAnswer::Outcome outcome = SocialAnswer::Failed;
    Text error;
    Text userId, fullName, email;
    Text identityToken, authorisationCode;
};

enum class CredentialState { Revoked, Authorised, NotFound };

// Signing in with the account that the device's system has.
class SystemSignIn : public OutsideService {
public:
    Callbacks<> revoked;

    virtual bool IsSupported() const { return false; }
    virtual Task<SystemCredential> SignIn() { return AnswerNextFrame(SystemCredential{.error = "not supported"}); }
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
