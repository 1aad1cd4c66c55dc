/*
 * Answers for the smaller services from the fields of each fake, through tasks that finish a
 * moment later. SoonWith settles an answer at the time of the call, whereas a lambda given to
 * AnswerSoon reads the fields when the answer is due. Social requests pass through Verdict, and
 * those that need a login through AnswerToMember first. Remote settings move in steps, from
 * `values` to `fetched` to `active`.
 */
#include "tests/support/fake_services.h"

#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "tests/support/fake_answers.h"

namespace engine {

template <class Answer>
static Task<Answer> SoonWith(Answer answer) {
    return AnswerSoon([answer] { return answer; });
}

Task<bool> FakeSocialNetwork::Start() { return SoonWith(starts); }

std::optional<SocialToken> FakeSocialNetwork::Token() const {
    return isLoggedIn ? std::optional(account) : std::nullopt;
}

SocialAnswer FakeSocialNetwork::Verdict() const {
    return {.outcome = outcome, .error = outcome == SocialAnswer::Failed ? "the test says so" : ""};
}

Task<SocialAnswer> FakeSocialNetwork::LogIn(const List<Text>& permissions) {
    logins.push_back("read");
    return AnswerSoon([this, permissions] {
        // `outcome` is read when the login is due. Unless it is Done, the login state and the
        // account stay as they were, so an earlier login survives a failed one.
        if (outcome != SocialAnswer::Done) return Verdict();
        isLoggedIn = true;
        account.permissions = permissions;
        return Verdict();
    });
}

Task<SocialAnswer> FakeSocialNetwork::LogInToPublish(const List<Text>& permissions) {
    Task<SocialAnswer> answer = LogIn(permissions);
    // LogIn has already added its "read" before it returned, so the last entry belongs to this
    // login and is renamed.
    logins.back() = "publish";
    return answer;
}

Task<SocialAnswer> FakeSocialNetwork::LogInLimited(const List<Text>&, const Text& nonce) {
    logins.push_back("limited");
    return AnswerSoon([this, nonce] {
        // Only the limited token is set: `isLoggedIn` stays as it is, so Token doesn't change.
        if (outcome == SocialAnswer::Done) limitedToken = {limitedTokenText, nonce, account.userId};
        return Verdict();
    });
}

Task<SocialAnswer> FakeSocialNetwork::AnswerToMember(std::optional<SocialAnswer> answer) {
    // The login is checked before `outcome`, so a player who is logged out gets this error
    // whatever the test has set.
    if (!isLoggedIn) return SoonWith(SocialAnswer{.error = "nobody is logged in"});
    return SoonWith(answer && outcome == SocialAnswer::Done ? *answer : Verdict());
}

Task<SocialAnswer> FakeSocialNetwork::Ask(const GraphRequest& request) {
    requests.push_back(request);
    return AnswerToMember(graph.Get(request.path, {.error = "unknown path"}));
}

Task<SocialAnswer> FakeSocialNetwork::ShareLink(const Text& address) {
    sharedLinks.push_back(address);
    return SoonWith(Verdict());
}

Task<SocialAnswer> FakeSocialNetwork::SendAppRequest(const Text&, const List<Text>& friendIds) {
    for (const Text& id : friendIds) invitedFriends.push_back(id);
    return AnswerToMember({});
}

Task<SystemCredential> FakeSystemSignIn::SignIn(const SignInRequest& request) {
    if (!isSupported) return SystemSignIn::SignIn(request);
    // Passing nonce and state back makes the credential fit its request. With `replays`, a request
    // with nonce "b" after one with "a" still gets "a".
    if (!replays) {
        credential.nonce = request.nonce;
        credential.state = request.state;
    }
    return SoonWith(credential);
}

Task<std::optional<CredentialState>> FakeSystemSignIn::StateOf(const Text& userId) {
    if (!isSupported) return SystemSignIn::StateOf(userId);
    return SoonWith(userId == credential.userId ? state : CredentialState::NotFound);
}

Task<bool> FakeAnalytics::Start() { return SoonWith(starts); }

Task<bool> FakeCrashReports::Start() { return SoonWith(starts); }

Task<bool> FakeAttribution::Start(const Text& token) {
    appToken = token;
    return SoonWith(starts);
}

Task<Text> FakeAttribution::AskId(Id which) {
    // This one is left to the base class; of the others, whatever isn't Own gets the advertising
    // id.
    if (which == Id::OtherStoreAdvertising) return AttributionService::AskId(which);
    return SoonWith(which == Id::Own ? ownId : advertisingId);
}

Task<bool> FakeRemoteSettings::Start() { return SoonWith(starts); }

Task<bool> FakeRemoteSettings::Fetch(int cacheSeconds) {
    // Only the status changes, because the time of the last success is needed below to tell how
    // old the cache is.
    last.status = FetchStatus::Pending;
    return AnswerSoon([this, cacheSeconds] {
        int64_t now = Engine::Current().wallClock.UtcMs();
        // A time of 0 means nothing was fetched yet. With cacheSeconds at 60, an age of 59,999 ms
        // is fresh and 60,000 ms is not. The product is taken in 64 bits, since many seconds times
        // 1000 would overflow an int.
        bool isFresh = last.fetchedUtcMs != 0 && now - last.fetchedUtcMs < cacheSeconds * int64_t{1000};
        // A fresh cache succeeds even when `failure` is set.
        if (!isFresh && failure) {
            last = {FetchStatus::Failure, *failure, last.fetchedUtcMs};
            return false;
        }
        if (!isFresh) fetched = values;
        last = {.status = FetchStatus::Success, .fetchedUtcMs = isFresh ? last.fetchedUtcMs : now};
        return true;
    });
}

Task<bool> FakeRemoteSettings::Activate() {
    // The exchange returns the old settings, so the answer is true only when they differ from the
    // new ones. Activating twice after one fetch gives false the second time.
    return AnswerSoon([this] { return std::exchange(active, fetched) != fetched; });
}

Task<bool> FakePush::CheckDependencies() { return SoonWith(hasDependencies); }

void FakePush::Start() {
    AfterSeconds(FakeAnswerSeconds, [this] { ReportToken(token); });
}

Task<ReviewError> FakeReviewFlow::Request() { return SoonWith(requestError); }

Task<ReviewError> FakeReviewFlow::Launch() {
    ++launches;
    return SoonWith(launchError);
}

Task<bool> FakeShareSheet::Share(const ThingToShare& thing) {
    offered.push_back(thing);
    return SoonWith(isPassedOn);
}

}  // namespace engine
