#include "game/net/messages/others.h"
#include "game/net/messages/personas_api.h"
#include "server/players.h"
#include "tests/server/server_test.h"

namespace server {

namespace {

struct ServerAccounts : ServerTest {
    static ErrorCode Beat(const Phone& phone) { return phone.Ask<SHeartBeat>(CHeartBeat()).code; }
    static CLogin Refreshing(const Text& refreshToken) {
        CLogin request;
        request.refreshToken = refreshToken;
        return request;
    }
};

// The two kinds of outside account, which follow the same rules.
struct Outsider {
    SignInKind kind;
    ErrorCode taken, forged;

    ErrorCode Bind(const Phone& phone, const Text& token) const {
        CBindFacebook social;
        CBindApple system;
        social.facebookToken = system.appleIdentityToken = token;
        return IsSocial() ? phone.Ask<SBindFacebook>(social).code : phone.Ask<SBindApple>(system).code;
    }
    ErrorCode Unbind(const Phone& phone) const {
        return IsSocial() ? phone.Ask<SUnbindFacebook>(CUnbindFacebook()).code
                          : phone.Ask<SUnbindApple>(CUnbindApple()).code;
    }
    Told<SLogin> LogIn(Phone& phone, const Text& token) const {
        CLogin request;
        (IsSocial() ? request.facebookToken : request.appleIdentityToken) = token;
        return phone.LogIn(request);
    }
    Text BoundId(const Told<SLogin>& login) const { return IsSocial() ? login->facebookId : login->appleAccountId; }
    bool IsSocial() const { return kind == SignInKind::Social; }
};

struct ServerBindings : ServerAccounts, testing::WithParamInterface<Outsider> {
    Text TokenOf(const Text& id) { return server.setup.signer.SignInToken(GetParam().kind, {id, "Ann", "a@b.c"}); }
};

}  // namespace

TEST_F(ServerAccounts, ADeviceKeepsItsPlayerAndNeedsTheChecksum) {
    Told<SLogin> first = ann.LogIn();
    EXPECT_EQ(first->timestamp, uint64_t(now));
    EXPECT_EQ(ann.LogIn()->playerId, first->playerId);
    EXPECT_NE(bob.LogIn()->playerId, first->playerId);

    CLogin forged;
    forged.checksum = Hex(Sha1(bob.id + ShippedSecret));
    Told<SLogin> refused = ann.LogIn(forged);
    EXPECT_EQ(refused.code, ErrorCode::ChecksumError);
    EXPECT_TRUE(refused->token.IsEmpty());
}

TEST_F(ServerAccounts, ATokenLastsADayAndTheRefreshTokenUntilAnotherLogin) {
    Told<SLogin> login = ann.LogIn();
    now += int64_t(login->expire) - 1;
    EXPECT_EQ(Beat(ann), ErrorCode::Success);
    ++now;
    EXPECT_EQ(Beat(ann), ErrorCode::TokenExpireError);

    for (int lostAnswers = 0; lostAnswers < 2; ++lostAnswers)
        EXPECT_EQ(ann.LogIn(Refreshing(login->refreshToken))->playerId, login->playerId);
    EXPECT_EQ(Beat(ann), ErrorCode::Success);

    Phone(ann.id, ann.line).LogIn();
    EXPECT_EQ(ann.LogIn(Refreshing(login->refreshToken)).code, ErrorCode::RefreshTokenExpireError);
    ann.token = login->refreshToken;
    EXPECT_EQ(Beat(ann), ErrorCode::TokenExpireError);
}

TEST_P(ServerBindings, AnAccountHasOnePlayerAndLeadsAnotherDeviceToHim) {
    const Outsider& outsider = GetParam();
    uint64_t annsId = ann.LogIn()->playerId;
    bob.LogIn();
    EXPECT_EQ(outsider.Bind(ann, TokenOf("7")), ErrorCode::Success);
    EXPECT_EQ(outsider.Bind(ann, TokenOf("7")), ErrorCode::Success);
    EXPECT_NE(outsider.Bind(ann, TokenOf("8")), ErrorCode::Success);
    EXPECT_EQ(outsider.Bind(bob, TokenOf("7")), outsider.taken);
    EXPECT_EQ(outsider.Unbind(bob), ErrorCode::Success);

    EXPECT_EQ(outsider.LogIn(bob, TokenOf("7"))->playerId, annsId);
    Told<SLogin> byDevice = bob.LogIn();
    EXPECT_EQ(byDevice->playerId, annsId);
    EXPECT_EQ(outsider.BoundId(byDevice), "7");

    outsider.Unbind(ann);
    EXPECT_EQ(outsider.BoundId(ann.LogIn()), "");
    EXPECT_NE(outsider.LogIn(ann, TokenOf("7"))->playerId, annsId);
}

TEST_P(ServerBindings, AForgedSignInOpensNothing) {
    const Outsider& outsider = GetParam();
    ann.LogIn();
    outsider.Bind(ann, TokenOf("7"));
    SignInKind otherKind = outsider.IsSocial() ? SignInKind::System : SignInKind::Social;
    Text own = TokenOf("8"), hers = TokenOf("7");
    Text spliced = Text(hers.View().substr(0, hers.View().find('.'))) + own.View().substr(own.View().find('.'));
    for (const Text& forged : {Text("7"), spliced, Signer().SignInToken(outsider.kind, {"7"}),
                               server.setup.signer.SignInToken(otherKind, {"7"})}) {
        bob.LogIn();
        EXPECT_EQ(outsider.Bind(bob, forged), outsider.forged);
        EXPECT_EQ(outsider.LogIn(bob, forged).code, outsider.forged);
    }
}

INSTANTIATE_TEST_SUITE_P(, ServerBindings,
                         testing::Values(Outsider{SignInKind::Social, ErrorCode::FacebookAlreadyBindedError,
                                                  ErrorCode::FacebookAuthExpireError},
                                         Outsider{SignInKind::System, ErrorCode::AppleIdAlreadyBindedError,
                                                  ErrorCode::AppleIdAuthExpireError}),
                         [](const auto& outsider) { return outsider.param.IsSocial() ? "Social" : "System"; });

TEST_F(ServerAccounts, ARefusalEndsTheAskingAndAConfirmationErasesThePlayer) {
    auto isAsked = [](const Phone& phone) { return phone.Ask<SCheckDeleteAccount>(CCheckDeleteAccount())->result; };
    Told<SLogin> login = ann.LogIn();
    bob.LogIn();
    ann.Create("{}", 1);
    bob.Create("{}", 1);
    server.data.Put("due_for_deletion.json", Format("[{0}]", login->playerId));
    EXPECT_TRUE(isAsked(ann));
    EXPECT_FALSE(isAsked(bob));

    CDeleteAccount decision;
    ann.Ask<SDeleteAccount>(decision);
    EXPECT_FALSE(isAsked(ann));
    EXPECT_EQ(ann.Fetch(1).code, ErrorCode::Success);

    decision.confirm = true;
    EXPECT_EQ(ann.Ask<SDeleteAccount>(decision).code, ErrorCode::Success);
    EXPECT_EQ(Beat(ann), ErrorCode::TokenExpireError);
    EXPECT_EQ(ann.LogIn(Refreshing(login->refreshToken)).code, ErrorCode::RefreshTokenExpireError);
    EXPECT_NE(ann.LogIn()->playerId, login->playerId);
    EXPECT_EQ(ann.Fetch().code, ErrorCode::ProfileNotExistsError);
    EXPECT_EQ(bob.Fetch(1).code, ErrorCode::Success);
}

TEST_F(ServerAccounts, AProfileIsReplacedOnlyByWhoKnowsItsVersion) {
    ann.LogIn();
    bob.LogIn();
    EXPECT_EQ(ann.Update("early", 1, 0).code, ErrorCode::ProfileNotExistsError);
    EXPECT_EQ(ann.Create("first", 5), ErrorCode::Success);
    EXPECT_EQ(ann.Create("again", 6), ErrorCode::ProfileExistsError);
    EXPECT_EQ(ann.Update("second", UINT64_MAX, 5)->profile->version, UINT64_MAX);
    EXPECT_EQ(ann.Update("", 9, UINT64_MAX).code, ErrorCode::ParameterError);

    Told<SUpdateProfile> stale = ann.Update("stale", 7, 5);
    EXPECT_EQ(stale.code, ErrorCode::ProfileVersionConflictionError);
    EXPECT_EQ(stale->profile->json, "second");
    Told<SGetProfile> fetched = ann.Fetch(5);
    EXPECT_EQ(fetched.code, ErrorCode::ProfileVersionConflictionError);
    EXPECT_EQ(*fetched->profile, *stale->profile);
    EXPECT_EQ(bob.Fetch().code, ErrorCode::ProfileNotExistsError);
}

TEST_F(ServerAccounts, ThePlayerComesFromTheTokenAndNotFromTheBody) {
    uint64_t annsId = ann.LogIn()->playerId, bobsId = bob.LogIn()->playerId;
    CUpdatePersonas upload;
    upload.personas.Make().playerId = annsId;
    upload.personas->country = "'); DROP TABLE personas; --";
    bob.Ask<SUpdatePersonas>(upload);

    EXPECT_EQ(ann.Ask<SGetPersonas>(CGetPersonas())->personas->country, "");
    Told<SGetPersonas> bobs = bob.Ask<SGetPersonas>(CGetPersonas());
    EXPECT_EQ(bobs->personas->playerId, bobsId);
    EXPECT_EQ(bobs->personas->country, upload.personas->country);
}

}  // namespace server
