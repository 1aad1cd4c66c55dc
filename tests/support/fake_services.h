// The smaller outside services in the hands of a test: game.services.social, game.services.analytics and so on. Each
// works unless the test says otherwise, and keeps what it was told.
#pragma once

#include "engine/outside/arrivals.h"
#include "engine/outside/remote_settings.h"
#include "engine/outside/reporting.h"
#include "engine/outside/sheets.h"
#include "engine/outside/sign_in.h"

namespace engine {

// Holds a single account. Token shows it only while `isLoggedIn`, and `outcome` decides how
// logins, shares and requests end.
class FakeSocialNetwork : public SocialNetwork {
public:
    bool starts = true;
    SocialAnswer::Outcome outcome = SocialAnswer::Done;  // of everything that is asked from now on
    // A successful login overwrites its permissions with those that were asked for; the rest stays
    // as the test set it.
    SocialToken account{"test-token", "test-user", 4'000'000'000'000};
    bool isLoggedIn = false;
    // It is consulted only for a player who is logged in and while `outcome` is Done.
    Map<Text, SocialAnswer> graph;  // by path; another path fails

    List<GraphRequest> requests;
    List<Text> sharedLinks, invitedFriends;
    List<Text> logins;  // "read", "publish" or "limited" for each that was asked for
    // Set by a successful limited login. LogOut doesn't clear it.
    std::optional<LimitedToken> limitedToken;
    Text limitedTokenText;  // what a limited login yields
    List<SocialAppEvent> appEvents;
    int activations = 0;

    Task<bool> Start() override;
    std::optional<SocialToken> Token() const override;
    Task<SocialAnswer> LogIn(const List<Text>& permissions) override;
    Task<SocialAnswer> LogInToPublish(const List<Text>& permissions) override;
    Task<SocialAnswer> LogInLimited(const List<Text>& permissions, const Text& nonce) override;
    std::optional<LimitedToken> TokenOfLimitedLogin() const override { return limitedToken; }
    // Changes nothing in the account; it succeeds or fails as any other request of a logged-in
    // player does.
    Task<SocialAnswer> RefreshToken() override { return AnswerToMember({}); }
    void LogOut() override { isLoggedIn = false; }
    Task<SocialAnswer> Ask(const GraphRequest& request) override;
    Task<SocialAnswer> ShareLink(const Text& address) override;
    Task<SocialAnswer> SendAppRequest(const Text& message, const List<Text>& friendIds) override;
    void ActivateApp() override { ++activations; }
    void LogAppEvent(const SocialAppEvent& event) override { appEvents.push_back(event); }
    void LogPurchase(double price, const Text& currency, const List<AnalyticsParameter>& parameters) override {
        // Purchases share the list with other events: one in USD is named "purchase in USD" and
        // carries its price as the value.
        appEvents.push_back({"purchase in " + currency, price, parameters});
    }

private:
    SocialAnswer Verdict() const;
    // Gives `answer` if there is one and `outcome` is Done, otherwise the Verdict. Without a login
    // it gives an error.
    Task<SocialAnswer> AnswerToMember(std::optional<SocialAnswer> answer);
};

// While `isSupported` is false, which is how it begins, SignIn and StateOf both go to the base
// class.
class FakeSystemSignIn : public SystemSignIn {
public:
    bool isSupported = false;
    // SignIn writes the nonce and state of the request into it, so a test can read them here
    // afterwards.
    SystemCredential credential{.outcome = SocialAnswer::Done,
                                .userId = "test-user",
                                .identityToken = "test-identity",
                                .authorisationCode = "test-code"};
    // Given only for the user of `credential`; another user is NotFound. An empty state is passed
    // on as it is.
    std::optional<CredentialState> state = CredentialState::Authorised;
    bool replays = false;  // it answers with the credential of an earlier request

    bool IsSupported() const override { return isSupported; }
    Task<SystemCredential> SignIn(const SignInRequest& request) override;
    Task<std::optional<CredentialState>> StateOf(const Text& userId) override;
};

// Events are recorded in the order they come, whether or not Start was called or succeeded.
class FakeAnalytics : public AnalyticsService {
public:
    struct Event {
        Text name;
        List<AnalyticsParameter> parameters;
    };
    bool starts = true;
    Text userId;
    List<Event> events;

    Task<bool> Start() override;
    void SetUserId(const Text& id) override { userId = id; }
    void LogEvent(const Text& name, const List<AnalyticsParameter>& given) override { events.push_back({name, given}); }
};

class FakeCrashReports : public CrashReports {
public:
    bool starts = true;
    Text userId;
    List<Text> errors;

    Task<bool> Start() override;
    void SetUserId(const Text& id) override { userId = id; }
    void RecordError(const Text& error) override { errors.push_back(error); }
};

class FakeAttribution : public AttributionService {
public:
    bool starts = true;
    Text ownId = "test-attribution-id", advertisingId = "test-advertising-id";

    // Empty until the game hands them over, the first through Start and the second through
    // SetPushToken.
    Text appToken, pushToken;
    List<AttributedEvent> events;
    List<AttributedAdRevenue> adRevenues;
    // By key, so a parameter that is set twice keeps its last value.
    Map<Text, Text> callbackParameters, partnerParameters;

    Task<bool> Start(const Text& token) override;
    void Track(const AttributedEvent& event) override { events.push_back(event); }
    void TrackAdRevenue(const AttributedAdRevenue& revenue) override { adRevenues.push_back(revenue); }
    void SetCallbackParameter(const Text& key, const Text& value) override { callbackParameters[key] = value; }
    void SetPartnerParameter(const Text& key, const Text& value) override { partnerParameters[key] = value; }
    void SetPushToken(const Text& token) override { pushToken = token; }
    Task<Text> AskId(Id which) override;
};

// Keeps three sets of settings: Fetch copies `values` to `fetched`, and Activate copies that to
// `active`. Keys and TextOf read only the last, so a change to `values` shows up after both steps.
class FakeRemoteSettings : public RemoteSettings {
public:
    bool starts = true;
    Map<Text, Text> values;  // as they stand on the server
    // While set, a fetch fails unless the cache is still fresh, and `fetched` keeps what it had.
    std::optional<FetchFailure> failure;

    Task<bool> Start() override;
    Task<bool> Fetch(int cacheSeconds) override;
    Task<bool> Activate() override;
    SettingsFetch LastFetch() const override { return last; }
    List<Text> Keys() const override { return active.Keys(); }
    // An unknown key gives an empty text, the same as a key whose value is empty.
    Text TextOf(const Text& key) const override { return active.Get(key, ""); }

private:
    Map<Text, Text> fetched, active;
    SettingsFetch last;
};

// Start reports `token` after a moment, whatever `hasDependencies` says; that flag only answers
// CheckDependencies.
class FakePush : public PushService {
public:
    bool hasDependencies = true;
    Text token = "test-push-token";

    Task<bool> CheckDependencies() override;
    void Start() override;
};

class FakeReviewFlow : public ReviewFlow {
public:
    ReviewError requestError = ReviewError::NoError, launchError = ReviewError::NoError;
    // Counted at the call, so launches that end in `launchError` are included. No Request has to
    // come first.
    int launches = 0;

    Task<ReviewError> Request() override;
    Task<ReviewError> Launch() override;
};

class FakeShareSheet : public ShareSheet {
public:
    bool isPassedOn = true;
    // Includes what was offered while `isPassedOn` was false.
    List<ThingToShare> offered;

    Task<bool> Share(const ThingToShare& thing) override;
};

// Owns one of each service for a test. `links` is the engine's own DeepLinks and not a fake.
struct FakeServices {
    FakeSocialNetwork social;
    FakeSystemSignIn systemSignIn;
    FakeAnalytics analytics;
    FakeCrashReports crashes;
    FakeAttribution attribution;
    FakeRemoteSettings settings;
    FakePush push;
    DeepLinks links;
    FakeReviewFlow review;
    FakeShareSheet share;

    // The pointers lead into this object, so it has to outlive them and stay where it is. A
    // service added above must be added here too, or whoever goes through this list will miss it.
    std::vector<OutsideService*> All() {
        return {&social, &systemSignIn, &analytics, &crashes, &attribution, &settings, &push, &links, &review, &share};
    }
};

}  // namespace engine
