#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "game/account/account_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/net/messages/profile.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "tests/support/fake_device.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace save {

using net::ErrorCode;

// Writes down, in their order, the profile's events and what the login is told.
struct ProfileListener : Object {
    ProfileListener() {
        EventManager& bus = EventManager::Instance();
        bus.Subscribe<ProfileFetchedEvent>(this, &ProfileListener::OnFetched);
        bus.Subscribe<ProfileCreatedEvent>(this, &ProfileListener::OnCreated);
        bus.Subscribe(this, &ProfileListener::OnConflict);
        bus.Subscribe(this, &ProfileListener::OnReplaced);
        bus.Subscribe(this, &ProfileListener::OnResolved);
    }
    void OnFetched() { Note("fetched"); }
    void OnCreated() { Note("created"); }
    void OnConflict(const ProfileConflictEvent& event) { Note(Format("conflict {0}", event.ServerProfile->version)); }
    void OnReplaced(const ProfileReplacedEvent& event) { Note(event.clear ? "cleared" : "replaced"); }
    void OnResolved(const ProfileResolvedEvent& event) { Note(event.server ? "server wins" : "local wins"); }

    // Puts ", " between notes but not before the first, so that the expected strings show the
    // order as well as the content.
    void Note(TextView what) { notes.append(notes.empty() ? "" : ", ").append(what); }
    // Hands out the notes and empties them, so each expectation covers only what came since the
    // last call.
    std::string Heard() { return std::exchange(notes, ""); }
    std::string notes;
};

// testing::Test has a Run of its own, so a plain Run would be ambiguous without the
// using-declaration. SavedGame is a base and therefore exists before api and listener subscribe to
// anything, and is destroyed after them.
class Profiles : public testing::Test, public SavedGame {
protected:
    using SavedGame::Run;
    static constexpr TextView OtherDevice =
        R"({"StorageCommon":{"playerId":77},"StorageCook":{"maxLevel":2011,"guiderStepArray":[8]}})";

    Profiles() {
        Run(2, 0.5f);  // the first refresh of the player's record is a change
        StorageCommon& player = GetStorage<StorageCommon>();
        player.DeviceId =
            "known";  // and so are, without these, the first upload of analytics and the day's first minute
        player.ActiveData.LastActiveTime = clock.utcMs / SecondMs;
        SetLogin(true);
        Cook().MaxLevel = 1011;
        // Must come last: the changes above then count as part of version 7, and the tests see
        // version 8 only after a further change. With 3 confirmed, there is something to upload
        // from the start.
        SetVersions(7, 3, 3);
    }

    static StorageCook& Cook() { return GetStorage<StorageCook>(); }
    static void SetLogin(bool on) {
        account::AccountManager::Instance().loginStatus = on ? LoginStatus::LOGIN : LoginStatus::LOGOUT;
    }
    // SYN notes a version that was sent and ACK the one known to be on the server. SYN above ACK,
    // as in 7, 5, 3, means that an upload is still unconfirmed.
    static void SetVersions(uint64_t local, uint64_t syn, uint64_t ack) {
        Storage().SetLocalVersion(local);
        Storage().SetRemoteVersionSYN(syn);
        Storage().SetRemoteVersionACK(ack);
    }
    static std::string Versions() {
        StorageManager& storage = Storage();
        return Format("local {0} syn {1} ack {2}", storage.LocalVersion(), storage.RemoteVersionSYN(),
                      storage.RemoteVersionACK())
            .ToString();
    }
    // The version is set apart from the text, so a test can pair any version with this device's or
    // another device's save.
    static net::Profile ProfileOf(uint64_t version, TextView json = OtherDevice, bool force = false) {
        net::Profile profile;
        profile.version = version;
        profile.json = json;
        profile.force = force;
        return profile;
    }
    // Conflict errors carry the server's profile in the answer type of the request: SGetProfile
    // for a fetch, SUpdateProfile for an upload.
    template <class Answer>
    static Answer With(const net::Profile& profile) {
        Answer answer;
        answer.profile = profile;
        return answer;
    }

    // The result goes into the same notes as the events, so that "yes, fetched" also proves that
    // the caller is told before the event is sent.
    void Fetch() {
        Storage().GetOrCreateProfile([this](bool done) { listener.Note(done ? "yes" : "no"); });
    }
    // Leaves the conflict open: the fetch's own "yes" or "no" comes only when the conflict is
    // resolved.
    void FetchConflict(const net::Profile& profile) {
        Fetch();
        api.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SGetProfile>(profile));
    }
    void Wait(float seconds) { Run(seconds, 1); }

    net::ServerStandIn api;
    ProfileListener listener;
};

TEST_F(Profiles, TheFirstLoginCreatesOneFromTheLocalSave) {
    Fetch();
    EXPECT_EQ(api.Next<net::CGetProfile>().oldVersion, 3u);
    api.Fail(ErrorCode::ProfileNotExistsError);
    EXPECT_EQ(api.Next<net::CCreateProfile>().profile->json, Storage().ToJson());

    // A change made while the creation is under way. It raises the local version to 8 but must
    // wait, as the server has no profile yet that it could update.
    Cook().MaxLevel = 1012;
    Wait(31);
    ASSERT_EQ(api.Waiting(), 1);  // no upload meanwhile
    api.Answer(net::SCreateProfile());
    EXPECT_EQ(listener.Heard(), "yes, created");
    EXPECT_EQ(Versions(), "local 8 syn 7 ack 7");
    // The half minute between uploads ran out during the wait above, so a single frame is enough
    // to send version 8.
    Tick();
    EXPECT_EQ(api.Next<net::CUpdateProfile>().profile->version, 8u);
}

TEST_F(Profiles, ACreatedOneIsKnownAgainIfTheGameDiedBeforeItsAnswer) {
    Wait(5);  // the save itself is on the disk
    Fetch();
    api.Fail(ErrorCode::ProfileNotExistsError);
    Tick();
    Crash();
    // SYN was on the disk before the answer came. Had it stayed at 3, the next start could not
    // tell that version 7 may have reached the server.
    EXPECT_EQ(Versions(), "local 7 syn 7 ack 3");
}

TEST_F(Profiles, EveryFetchIsAnsweredOnce) {
    struct Case {
        Function<void()> server;
        const char *heard, *versions;
    };
    auto conflict = [&](uint64_t version) {
        api.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SGetProfile>(ProfileOf(version)));
    };
    // Each case starts from local 7, syn 5, ack 3. If the server still has 3, upload 5 never
    // arrived and SYN falls back to 3; if it has 5, only the answer was lost and ACK rises to 5. A
    // creation that ends in HttpError may have arrived, so SYN stays at 7, while
    // ProfileExistsError proves that it was refused and SYN returns to 3.
    const Case cases[] = {
        {[&] { api.Answer(With<net::SGetProfile>(ProfileOf(9))); }, "yes, fetched", "local 7 syn 5 ack 3"},
        {[&] { api.Fail(ErrorCode::HttpError); }, "no", "local 7 syn 5 ack 3"},
        {[&] { api.Fail(ErrorCode::ProfileVersionConflictionError, net::SGetProfile()); }, "no", "local 7 syn 5 ack 3"},
        {[&] { api.Fail(ErrorCode::ProfileNotExistsError), api.Fail(ErrorCode::HttpError); }, "no",
         "local 7 syn 7 ack 3"},
        {[&] { api.Fail(ErrorCode::ProfileNotExistsError), api.Fail(ErrorCode::ProfileExistsError); }, "no",
         "local 7 syn 3 ack 3"},
        {[&] { conflict(3); }, "yes", "local 7 syn 3 ack 3"},  // the last upload was lost
        {[&] { conflict(5); }, "yes", "local 7 syn 5 ack 5"},  // its answer was
    };
    for (const Case& one : cases) {
        SetVersions(7, 5, 3);
        Fetch();
        one.server();
        EXPECT_EQ(listener.Heard(), one.heard);
        EXPECT_EQ(Versions(), one.versions);
        // None of these answers may touch the save itself, not even the successful one that
        // carries another device's level.
        EXPECT_EQ(Cook().MaxLevel, 1011);
    }
    // Without a login the caller still gets its answer, at once and with no request sent.
    SetLogin(false);
    Fetch();
    EXPECT_EQ(listener.Heard(), "no");
    EXPECT_EQ(api.Waiting(), 0);
}

TEST_F(Profiles, ChangesGoUpEveryHalfMinuteAndAreOnTheDiskBefore) {
    // The fixture has already run for 2 seconds, so 27 more make 29, just short of the half
    // minute, and the next 2 pass it.
    Wait(27);
    EXPECT_EQ(api.Waiting(), 0);
    Wait(2);
    EXPECT_EQ(api.Next<net::CUpdateProfile>().oldVersion, 3u);
    api.Answer(With<net::SUpdateProfile>(ProfileOf(7)));
    EXPECT_EQ(Versions(), "local 7 syn 7 ack 7");
    // Local and ACK are both 7 now, so there is nothing to send, however long the game runs.
    Wait(60);
    EXPECT_EQ(api.Waiting(), 0);

    // Puts the regular local write out of reach, so that what the crash leaves on the disk was
    // written because of the upload.
    Storage().SetLocalInterval(1000);
    GetStorage<StorageCommon>().Name = "Saffron";
    Tick();
    EXPECT_EQ(Json::Parse(api.Next<net::CUpdateProfile>().profile->json)["StorageCommon"]["name"].AsText(), "Saffron");
    // The name goes to the server but must not show up in the log.
    for (const Text& line : log) EXPECT_EQ(line.View().find("Saffron"), TextView::npos) << line.View();
    Crash();
    EXPECT_EQ(Versions(), "local 8 syn 8 ack 7");
}

TEST_F(Profiles, AnUrgentUploadWaitsOnlyForLoginAndNetwork) {
    SetLogin(false);
    GetStorage<StorageCommon>().Extensions.Set("gift", "taken");
    Wait(2);
    device.reach = Reachability::None;
    Wait(2);
    SetLogin(true);
    Wait(2);
    // Six seconds have passed with the login missing, then both, then only the network. The next
    // two seconds bring the upload, long before the half minute, because this change is urgent.
    EXPECT_EQ(api.Waiting(), 0);
    device.reach = Reachability::LocalNetwork;
    Wait(2);
    EXPECT_EQ(api.Waiting(), 1);
}

TEST_F(Profiles, AFailedUploadIsTriedAgainAndStaysTheOneThatIsUnconfirmed) {
    Wait(29);
    api.Fail(ErrorCode::HttpTimeoutError);
    Cook().MaxLevel = 1012;
    // A failure does not cause an immediate retry: the next attempt takes another half minute.
    Wait(29);
    EXPECT_EQ(api.Waiting(), 0);
    Wait(2);
    EXPECT_EQ(api.Next<net::CUpdateProfile>().profile->version, 8u);
    api.Answer(With<net::SUpdateProfile>(ProfileOf(2)));  // the confirmed version never goes back
    // SYN keeps 7, the first upload without an answer, although 8 went out after it. The answer's
    // version 2 lies below ACK 3 and is ignored.
    EXPECT_EQ(Versions(), "local 8 syn 7 ack 3");
}

TEST_F(Profiles, OfSeveralUploadsWithoutAnAnswerEachIsKnownAgain) {
    Text sent;
    for (int maxLevel : {1012, 1013}) {
        Cook().MaxLevel = maxLevel;
        Storage().UploadProfile();
        sent = api.Next<net::CUpdateProfile>().profile->json;
        // A timeout leaves open whether the upload arrived, so both texts must be remembered as
        // possibly being the server's.
        api.Fail(ErrorCode::HttpTimeoutError);
    }
    uint64_t version = Storage().LocalVersion();
    Storage().UploadProfile();
    // The server turns out to hold the second upload. Its version and text are recognised as this
    // device's own, so ACK moves up and no conflict is announced.
    api.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SUpdateProfile>(ProfileOf(version, sent)));
    EXPECT_EQ(listener.Heard(), "");
    EXPECT_EQ(Storage().RemoteVersionACK(), version);
}

TEST_F(Profiles, AnUploadIsKnownAgainIfTheGameDiedBeforeItsAnswer) {
    Storage().UploadProfile();
    api.Fail(ErrorCode::HttpTimeoutError);
    Cook().MaxLevel = 1012;
    Storage().UploadProfile();
    // A copy, which stays valid after the crash and plays the profile that the server has stored.
    net::Profile arrived = *api.Next<net::CUpdateProfile>().profile;
    Tick();
    Crash();

    net::ServerStandIn again;
    SetLogin(true);
    // Makes the save differ from the one that arrived, so that it can be recognised only by what
    // was noted on the disk before the crash.
    Cook().MaxLevel = 1013;
    Storage().UploadProfile();
    again.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SUpdateProfile>(arrived));
    EXPECT_EQ(Storage().RemoteVersionACK(), arrived.version);
}

TEST_F(Profiles, AnUploadThatAnEarlierBuildHasNotedIsKnownAgain) {
    // The older note maps a version to the hash of its text. Format turns doubled braces into
    // single ones, which gives {"5": hash}.
    engine->preferences.SetText("UnansweredUploads", Format(R"({{"5": {0}}})", std::hash<TextView>()(OtherDevice)));
    Storage().UploadProfile();
    api.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SUpdateProfile>(ProfileOf(5, OtherDevice)));
    EXPECT_EQ(listener.Heard(), "");
    EXPECT_EQ(Storage().RemoteVersionACK(), 5u);
}

TEST_F(Profiles, AnUploadCreatesTheProfileThatTheServerLacks) {
    Wait(5);  // the save itself is on the disk
    Storage().UploadProfile();
    api.Fail(ErrorCode::ProfileNotExistsError);
    // The creation follows the failure directly, with no frame in between, and carries the local
    // version 7.
    EXPECT_EQ(api.Next<net::CCreateProfile>().profile->version, 7u);
    api.Answer(net::SCreateProfile());
    EXPECT_EQ(Versions(), "local 7 syn 7 ack 7");
    Tick();
    Crash();
    EXPECT_EQ(Versions(), "local 7 syn 7 ack 7");
}

TEST_F(Profiles, AnotherDevicesOfTheSameVersionDoesNotPassForAnOwnUpload) {
    // Both passes bring back version 7, the one just sent, so only the text can tell an own upload
    // from another device's.
    for (bool isOwn : {true, false}) {
        SetVersions(7, 3, 3);
        Storage().UploadProfile();
        Text sent = api.Next<net::CUpdateProfile>().profile->json;
        api.Fail(ErrorCode::ProfileVersionConflictionError,
                 With<net::SUpdateProfile>(ProfileOf(7, isOwn ? TextView(sent) : OtherDevice)));
        EXPECT_EQ(listener.Heard(), isOwn ? "" : "conflict 7");
    }
}

TEST_F(Profiles, AFetchWaitsForTheUploadOnItsWay) {
    Storage().UploadProfile();
    Storage().UploadProfile();
    Fetch();
    Tick();
    // The second upload and the fetch both wait behind the first upload. A fetch sent now would
    // still name version 3 and could run into a conflict with this device's own upload.
    ASSERT_EQ(api.Waiting(), 1);
    api.Answer(With<net::SUpdateProfile>(ProfileOf(7)));
    Tick();
    EXPECT_EQ(api.Next<net::CGetProfile>().oldVersion, 7u);
    api.Answer(net::SGetProfile());
    Tick();
    EXPECT_EQ(listener.Heard(), "yes, fetched");
    // The second call to UploadProfile has left no request behind, since version 7 was confirmed
    // in the meantime.
    EXPECT_EQ(api.Waiting(), 0);
}

TEST_F(Profiles, AConflictHoldsUploadsBackUntilThePlayerKeepsTheLocalSave) {
    Storage().UploadProfile();
    api.Fail(ErrorCode::ProfileVersionConflictionError, With<net::SUpdateProfile>(ProfileOf(10)));
    // Longer than the half minute, so an upload would have gone out if the open conflict did not
    // hold it back.
    Wait(40);
    EXPECT_EQ(api.Waiting(), 0);

    // Keeping the local save makes it version 11, one above the server's 10, and sets ACK to 10,
    // so that the next upload counts as a successor of the server's profile.
    Storage().ResolveProfileConfict(ProfileOf(10), false);
    EXPECT_EQ(listener.Heard(), "conflict 10, local wins");
    EXPECT_EQ(Versions(), "local 11 syn 10 ack 10");
    Tick();
    EXPECT_EQ(api.Next<net::CUpdateProfile>().oldVersion, 10u);
    EXPECT_EQ(Cook().MaxLevel, 1011);
}

TEST_F(Profiles, TheServersReplacesTheSaveUnderTheFeaturesThatHoldIt) {
    StorageCook& cook = Cook();
    // The references are kept across the replacement, as features do: the roots are refilled in
    // place, and records that drop out of the save must stay alive.
    StorageCookUpgradeData& kitchen = cook.UpgradeData.MapUpgradeData.Add("1");
    kitchen.RewardProgress = 2;
    cook.GuiderStepArray.Add(1);
    GetStorage<StorageCommon>().FirebaseInstanceId = "this phone";

    FetchConflict(ProfileOf(40));
    EXPECT_EQ(listener.Heard(), "conflict 40");
    Storage().ResolveProfileConfictWithServer();
    // The second call finds no open conflict and must not announce anything again.
    Storage().ResolveProfileConfictWithServer();
    EXPECT_EQ(listener.Heard(), "replaced, server wins, yes");
    EXPECT_EQ(cook.MaxLevel, 2011);
    // One step was there and one comes from the server: a list is replaced, not added to.
    EXPECT_EQ(cook.GuiderStepArray.size(), 1);
    EXPECT_TRUE(cook.UpgradeData.MapUpgradeData.empty());
    EXPECT_EQ(kitchen.RewardProgress, 2);  // out of the save, and still safe to touch
    // The server's document does not name this member either, yet unlike the upgrade map it is
    // kept, because it belongs to the device.
    EXPECT_EQ(GetStorage<StorageCommon>().FirebaseInstanceId, "this phone");

    Tick();
    Crash();
    EXPECT_EQ(Cook().MaxLevel, 2011);
    EXPECT_EQ(Storage().RemoteVersionACK(), 40u);
}

TEST_F(Profiles, AForcedOneIsTakenWithoutAsking) {
    FetchConflict(ProfileOf(3, "{}", true));
    EXPECT_EQ(listener.Heard(), "cleared, server wins, yes");
    // The forced version applies even though it is lower than the local 7, and all three versions
    // then agree on it.
    EXPECT_EQ(Versions(), "local 3 syn 3 ack 3");
    EXPECT_EQ(Cook().MaxLevel, 0);
}

TEST_F(Profiles, AnUnreadableOneCostsNothingAndOverwritesNothing) {
    Text before = Storage().ToJson();
    // The texts include a document that is cut off and one with a list where a number belongs.
    // Each must fail as a whole, before any part of the save is changed.
    for (TextView json : {"", R"({"StorageCook":{"maxLevel":20)", R"({"StorageCook":{"maxLevel":[]}})"}) {
        FetchConflict(ProfileOf(40, json));
        EXPECT_FALSE(Storage().ResolveProfileConfict(ProfileOf(40, json), true));
        EXPECT_EQ(listener.Heard(), "conflict 40, no");
        EXPECT_EQ(Storage().ToJson(), before);
        EXPECT_EQ(Versions(), "local 7 syn 3 ack 3");
    }
    // The conflict is still open after the failed attempts, so nothing is uploaded over the
    // server's profile until a readable one settles it.
    Wait(40);
    EXPECT_EQ(api.Waiting(), 0);
    EXPECT_TRUE(Storage().ResolveProfileConfict(ProfileOf(41), true));
    EXPECT_EQ(Cook().MaxLevel, 2011);
}

}  // namespace save
