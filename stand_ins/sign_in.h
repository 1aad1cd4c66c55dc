// Demo accounts in place of the social network and of the system's sign-in. Their tokens are signed, and the local
// server takes them.
#pragma once

#include "engine/outside/sign_in.h"
#include "game/net/wire/signer.h"
#include "stand_ins/room.h"

namespace stand_ins {

// Two accounts with the same four friends. Who is logged in stays so over restarts. Nothing is ever shared or sent.
class DemoSocialNetwork : public SocialNetwork {
public:
    explicit DemoSocialNetwork(const Signer& signer) : signer(signer) {}

    Task<bool> Start() override { return AnswerNextFrame(true); }
    std::optional<SocialToken> Token() const override;
    Task<SocialAnswer> LogIn(const List<Text>& permissions) override;
    Task<SocialAnswer> RefreshToken() override;
    void LogOut() override;
    Task<SocialAnswer> Ask(const GraphRequest& request) override;
    Task<SocialAnswer> ShareLink(const Text& address) override;
    Task<SocialAnswer> SendAppRequest(const Text& message, const List<Text>& friendIds) override;

private:
    const Signer& signer;
};

class DemoSystemSignIn : public SystemSignIn {
public:
    explicit DemoSystemSignIn(const Signer& signer) : signer(signer) {}

    bool IsSupported() const override { return true; }
    Task<SystemCredential> SignIn(const SignInRequest& request) override;
    Task<std::optional<CredentialState>> StateOf(const Text& userId) override;

private:
    Task<SystemCredential> AskPlayer(SignInRequest request);

    const Signer& signer;
};

}  // namespace stand_ins
