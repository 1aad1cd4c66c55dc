/*
 * Starts the hub of outside plugins under good and bad conditions and checks that the game goes on
 * in each of them. The plugin table is read from an encrypted asset, decides which plugins the hub
 * creates, and can be written back and read again. Faults come in through replaced hooks, or
 * through service doubles that throw or stay silent, and the result is compared as a line of words
 * from HeldByHub plus the logged errors. The later tests take the hub's helpers one by one:
 * provider groups, native message records and pools.
 */
#include "engine/base/strings.h"
#include "game/analytics/plugins/plugins_info_manager.h"
#include "game/analytics/spare/native_messages.h"
#include "game/analytics/spare/plugin_collections.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "tests/analytics/plugin_game.h"
#include "tests/support/reports.h"
#include "tests/support/running_game.h"

namespace analytics {
namespace {

// What the hub holds, a word each.
std::string HeldByHub() {
    // The words are this test's own labels and always come in the order of the table, so a whole
    // line can be compared. "dispatchers" appears only if all three dispatching members are there.
    const SDK& hub = SDK::GetInstance();
    std::pair<bool, const char*> all[] = {{bool(hub.firebasePlugin), "firebasePlugin"},
                                          {hub.firebase, "firebase"},
                                          {hub.loginService, "social"},
                                          {hub.AppleLoginService, "system"},
                                          {bool(hub.adjustPlugin), "adjustPlugin"},
                                          {hub.dataProvider, "adjust"},
                                          {hub.loginDispatcher && hub.adsDispather && hub.logService, "dispatchers"}};
    List<Text> words;
    for (auto [isThere, word] : all)
        if (isThere) words.push_back(word);
    return Join(words, " ").ToString();
}

// Replaces the asset in the encrypted form that the game expects, so it must run before the table
// is read.
void ShipPlugins(TestGame& game, TextView json) { game.assets.Put("PluginsConfig.txt", EncryptDecrypt::Encrypt(json)); }

// Start is no coroutine, so the error is thrown by the call itself and not delivered through the
// task. A caller that guards only the waiting would miss it.
template <class Service>
struct Failing : Service {
    Task<bool> Start() override { throw Error("broken"); }
};
// Needs a type of its own because this Start takes a text, which the template above would not
// override.
struct FailingAttribution : AttributionService {
    Task<bool> Start(const Text&) override { throw Error("broken"); }
};
// The source of the task is dropped without ever setting a result, so whoever waits for this
// answer waits for good.
struct SilentNetwork : SocialNetwork {
    Task<bool> Start() override { return TaskSource<bool>().GetTask(); }
};
struct SilentAttribution : AttributionService {
    Task<bool> Start(const Text&) override { return TaskSource<bool>().GetTask(); }
    Task<Text> AskId(Id) override { return TaskSource<Text>().GetTask(); }
};

// Writes its name into a string shared by several providers, which shows who was called and in
// what order. Only PlayAds and DisposePlugin write; IsAdsReady leaves no trace. The string is held
// by reference and has to outlive the provider.
struct NamedProvider : IAdsProvider {
    NamedProvider(Text name, bool isReady, std::string& calls) : name(name), isReady(isReady), calls(calls) {}
    void DisposePlugin(const Text&) override { calls += name.View(); }
    void Initialize() override {}
    // The comma notes the call first and then gives isReady as the answer, so a provider that
    // refuses is recorded too.
    bool PlayAds(const AdsUnitDefine&, const Text&) override { return calls += name.View(), isReady; }
    bool DisposeAd(const AdsUnitDefine&) override { return true; }
    bool IsAdsReady(const AdsUnitDefine&) override { return isReady; }
    List<AdsUnitDefine> PreloadAds() override { return {}; }
    Text name;
    bool isReady;
    std::string& calls;
};

}  // namespace

TEST(PluginHub, LetsTheGameStartWhateverItsConfigurationIs) {
    struct Case {
        void (*prepare)(TestGame&);
        // The held words must match completely, but error is only the beginning of the message. An
        // empty error means that none may be logged.
        const char *held, *error;
    } cases[] = {
        {[](TestGame&) {}, "firebasePlugin firebase social adjustPlugin adjust dispatchers", ""},
        {[](TestGame& game) {
             // Only the plugins in the table come up, so Firebase is absent here, and the system
             // sign-in takes the place of the social one.
             ShipPlugins(game, R"({"m_Map": {"Adjust": {}, "Apple": {}}})");
             game.services.systemSignIn.isSupported = true;
         },
         "system adjustPlugin adjust dispatchers", ""},
        {[](TestGame& game) { ShipPlugins(game, R"({"m_Map": []})"); }, "dispatchers", ""},
        {[](TestGame& game) { game.assets.Lose("PluginsConfig.txt"); }, "dispatchers", "the PluginConfig.txt file"},
        {[](TestGame& game) { game.assets.Put("PluginsConfig.txt", "AAAA"); }, "", "exceptions :"},
        {[](TestGame&) { HubHooks::StartDeepLinks.Enter([] { throw Error("broken"); }); }, "", "exceptions :"},
        {[](TestGame&) { HubHooks::AddFirebaseInitialiser.Enter([](Ref<Node>) { throw Error("broken"); }); },
         "firebasePlugin social adjustPlugin adjust dispatchers", "Firebase初始化失败 原因："},
    };
    for (const Case& c : cases) {
        // c refers to the array element itself, so the difference of the addresses is the number
        // of the case.
        SCOPED_TRACE(Format("case {0}", &c - cases).View());
        framework::RunningGame game(c.prepare);
        game.Run(1);
        EXPECT_EQ(HeldByHub(), c.held);
        // This message is not what the cases are about. It is removed so that the count below
        // covers only the error a case provokes.
        std::erase(game.errors, "MAX config is null. please check SDKEditor");
        EXPECT_EQ(game.errors.size(), *c.error ? 1u : 0u);
        // The first error is read only if there is one: the || stops at an empty list, and the
        // text behind << is built only when the check fails.
        EXPECT_TRUE(game.errors.empty() || StartsWith(game.errors[0], c.error)) << game.errors[0].View();
        // Whatever went wrong in the hub, the save must have been loaded.
        EXPECT_TRUE(StorageManager::Instance().Inited());
    }
}

TEST(PluginHub, GoesOnPastServicesThatFailNeverAnswerOrAreAbsent) {
    Failing<SocialNetwork> failingNetwork;
    FailingAttribution failingAttribution;
    SilentNetwork silentNetwork;
    SilentAttribution silentAttribution;
    struct Case {
        // The pointers do not own the services, which are declared ahead of the cases and outlive
        // every engine that uses them.
        std::vector<OutsideService*> services;
        // A service that throws is dropped from the hub, while one that has not answered yet stays
        // in it. Firebase is held in all three cases.
        const char* held;
    } cases[] = {
        {{&failingNetwork, &failingAttribution}, "firebasePlugin firebase adjustPlugin dispatchers"},
        {{&silentNetwork, &silentAttribution}, "firebasePlugin firebase social adjustPlugin adjust dispatchers"},
        {{}, "firebasePlugin firebase social adjustPlugin adjust dispatchers"},
    };
    for (const Case& c : cases) {
        TestGame game;
        game.engine.reset();
        // Gives the game an engine that knows just the services of this case, before the hub is
        // first asked for.
        game.engine.emplace(Surroundings{.content = &game.assets.Source(), .services = c.services});
        std::string steps;
        // Notes whether the dispatcher for ads exists by now and whether the low power flag came
        // through. The error thrown afterwards must not keep the store from being created.
        HubHooks::StartAds.Enter([&](bool isLowPower) {
            steps += SDK::GetInstance().adsDispather && isLowPower ? "ads " : "too early ";
            throw Error("broken");
        });
        HubHooks::CreateStore.Enter([&] { steps += "store"; });
        SDK::GetInstance().Initialize(true);
        // The second call must change nothing. If it ran the steps again, "ads store" would appear
        // twice.
        SDK::GetInstance().Initialize(true);
        game.Run(1);
        EXPECT_EQ(HeldByHub(), c.held);
        EXPECT_EQ(steps, "ads store");
    }
}

TEST(PluginHub, ReportsOnlyExceptionsOfTheLog) {
    TestGame game;
    SDK::GetInstance().LogMessageReceived("harmless", "", LogType::Error);
    // The stack is split at line breaks and keeps its empty line, so "a\n\nb" becomes three
    // entries.
    SDK::GetInstance().LogMessageReceived("bad", "a\n\nb", LogType::Exception);
    EXPECT_EQ(Reported("ErrorEvent"), Lines{"ErrorEvent errmsg=bad log_type=Exception stacks=[a,,b]"});
}

TEST(PluginConfiguration, IsReadByTypeAndWrittenAsItWasRead) {
    TestGame game;
    ShipPlugins(game, R"({"m_Map": {"MAX": {"SDKKey": "k", "adsWeight": 3, "AndroidRewardedPlacementsWithEcpmFloor":
        [{"key": "unit", "value": "1.5"}]}, "APS": {"GoogleAppId": "g", "AmazonAppId": null}, "UA": {}}})");
    // Makes the full round trip: load the table, write it to the data folder, ship the written
    // file as the asset and restart. Everything checked below has therefore been through one
    // writing and one more reading, including the null in APS.
    ASSERT_TRUE(PluginsInfoManager::SaveToResourceJson(*PluginsInfoManager::LoadPluginConfig(true), DataFolder));
    game.assets.Put("PluginsConfig.txt", *game.files.Read("data/Resources/PluginsConfig.txt"));
    game.Restart();

    const PluginsInfoManager& plugins = PluginsInfoManager::Instance();
    const auto* mediation = plugins.GetPluginConfig<MAXConfigInfo>("MAX");
    ASSERT_TRUE(mediation);
    EXPECT_EQ(mediation->SDKKey, "k");
    EXPECT_EQ(mediation->AndroidRewardedPlacementsWithEcpmFloor[0].value, "1.5");
    // The same entry can also be asked for by its base type, which is how the weight is read
    // without knowing the plugin.
    EXPECT_EQ(plugins.GetPluginConfig<AdsPluginInfoBase>("MAX")->adsWeight, 3);
    EXPECT_EQ(plugins.GetPluginConfig<APSConfigInfo>("APS")->GetAppId(), "g");
    // An entry of another type gives null without an error. The empty log is checked before the
    // next lookup, because asking for UA does log one.
    EXPECT_FALSE(plugins.GetPluginConfig<MAXConfigInfo>("APS"));
    EXPECT_TRUE(game.errors.empty());
    EXPECT_FALSE(plugins.GetPluginConfig<MAXConfigInfo>("UA"));
    EXPECT_EQ(game.errors, std::vector<Text>{"Don't contain the plugin config : UA"});
}

TEST(PluginGroups, AskInOrderUntilOnePlaysAndAreDisposedBackwards) {
    TestGame game;
    std::string calls;
    NamedProvider a("a", false, calls), b("b", true, calls), c("c", true, calls);
    GroupAdsProvider group;
    // a is added twice on purpose; the group keeps it once.
    for (NamedProvider* provider : {&a, &b, &a, &c}) group.AddService(provider);
    EXPECT_TRUE(group.PlayAds({}));
    EXPECT_TRUE(group.IsAdsReady({}));
    group.DisposePlugin("any");
    EXPECT_FALSE(group.PlayAds({}));
    // PlayAds asks a, which refuses, then b, which plays, so c is not reached. Disposal runs
    // backwards through c, b and a. The last PlayAds adds nothing, because the group is empty by
    // then.
    EXPECT_EQ(calls, "abcba");
}

TEST(NativeMessages, FallApartIntoRecords) {
    TestGame game;
    // Empty texts have to survive the encoding, or the fields after them would move. The x among
    // the permissions is no number: it is logged and skipped, leaving 1 and 4.
    List<Text> parts = Util::DecodeStructString(Util::EncodeStructString({"7", "", "token", "", "2", "1,x,4"}));
    UserInfo user = *UserInfo::Decode(parts, 0);
    EXPECT_EQ(Format("{0} {1} {2} {3}", user.userId, user.userToken, user.status, Join(user.userPermissions, "+")),
              "7 token 2 1+4");
    ASSERT_EQ(game.errors.size(), 1u);
    EXPECT_TRUE(Contains(game.errors[0], "*\n      [Ostrik error]      UserInfo.Create ----> x is not a valid"));

    ProductInfo gems{.productId = "gems", .description = "many", .title = "Gems", .price = 199};
    parts = ArrayExtensions::AppendEnumerable(ArrayExtensions::AppendEnumerable<Text>({"head"}, gems.Encode()),
                                              List<Text>{"a", "1", "5", "", "", "rest"});
    // Starts at 1 to step over the head, then reads one product after another: first gems, then
    // the one that begins with "a".
    List<ProductInfo> products = ProductInfo::DecodeMany(parts, 1);
    ASSERT_EQ(products.size(), 2);
    EXPECT_EQ(products[0].ToString(), gems.ToString());

    // The emoji goes, but other characters beyond ASCII stay, even the euro sign with its three
    // bytes in UTF-8.
    EXPECT_EQ(Util::RemoveEmojiFromString("é😀€"), "é€");
    // The bounds may come in either order. Here 0.51 of the span from 0 to 10 is 5.1, which goes
    // up to 6, and a share above 1 ends at the upper bound.
    EXPECT_EQ(Util::Float01MapToInteger(0.51f, 10, 0), 6);
    EXPECT_EQ(Util::Float01MapToInteger(1.5f, 0, 10), 10);
}

TEST(PluginCollections, SelectListAndPool) {
    TestGame game;
    using namespace IEnumerableExtensions;
    // Despite its name, Select filters: it keeps the items for which the function returns true.
    EXPECT_EQ(ToStringEx(Select(List<int>{1, 2, 3}, [](int n) { return n != 2; }), "odd"), "odd = {\n\t1,\n\t3,\n}");

    // Five objects are given back and Shrink keeps two of them, the ones freed first. The pool
    // hands out the latest first, so 2 comes before 1, and once it is empty a new object with the
    // value 0 is made.
    for (int number = 1; number <= 5; ++number) ObjectPool::Get<int>().Free(std::make_unique<int>(number));
    ObjectPool::Shrink();
    for (int expected : {2, 1, 0}) EXPECT_EQ(*ObjectPool::Get<int>().AllocTyped(), expected);
}

}  // namespace analytics
