// The server behind real sockets: in this process, and as the program that the game starts.
#include <arpa/inet.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "game/account/facebook_pic_mgr.h"
#include "game/core/settings/configuration_controller.h"
#include "game/launch/local_server.h"
#include "game/net/api_manager.h"
#include "game/net/login_state.h"
#include "game/net/messages/others.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "server/listener.h"
#include "tests/server/server_test.h"
#include "tests/support/home_game.h"
#include "tests/support/loopback_server.h"

namespace server {

namespace {

// An answer is whole once the bytes behind the blank line reach the announced length: with the
// head ending at 40 and a length of 5, that takes 40 + 4 + 5 = 49 bytes. Without a Content-Length
// the search gives npos, which is never below head, so such an answer never counts as whole. The
// 12 characters handed to stoul may run past the number, as it stops at the first character that
// is no digit.
bool IsWholeAnswer(const Bytes& answer) {
    size_t head = answer.find("\r\n\r\n"), length = answer.find("Content-Length: ");
    return head != Bytes::npos && length < head &&
           answer.size() >= head + 4 + std::stoul(answer.substr(length + 16, 12));
}

// Sends bytes as they are. Answers nothing if no whole answer comes.
Bytes Exchange(const Text& address, BytesView bytes) {
    int port = ParseInt(address.View().substr(address.View().rfind(':') + 1)).value();
    sockaddr_in server{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    int connection = socket(AF_INET, SOCK_STREAM, 0);
    Bytes answer;
    if (connect(connection, reinterpret_cast<sockaddr*>(&server), sizeof server) == 0) {
        SendAll(connection, bytes);
        char block[1 << 16];
        // Completeness is checked before each recv, so a server that keeps the connection open
        // after its answer does not leave this waiting. A close or an error, 0 or -1, ends the
        // loop too.
        for (ssize_t count; !IsWholeAnswer(answer) && (count = recv(connection, block, sizeof block, 0)) > 0;)
            answer.append(block, count);
    }
    close(connection);
    // A part of an answer is thrown away, so callers see a cut connection and a refused one alike.
    return IsWholeAnswer(answer) ? answer : "";
}

// The length is counted from the body as it stands, after any packing or sealing by the caller, so
// a changed body needs no other correction.
Bytes OnTheWire(const HttpRequest& request) {
    Bytes bytes = Format("POST {0} HTTP/1.1\r\nConnection: close\r\n", request.address).ToString();
    for (const HttpHeader& header : request.headers) bytes += Format("{0}: {1}\r\n", header.name, header.value);
    return bytes + Format("Content-Length: {0}\r\n\r\n", request.body.size()).ToString() + request.body;
}

// The address is captured by value because the line is kept by a Phone and used long after this
// call. The result code is read from the x-errno header alone; the HTTP status is not looked at.
// An empty answer from Exchange has neither that header nor a blank line and so becomes
// HttpState::Error.
Phone::Line LineTo(const Text& address) {
    return [address](const HttpRequest& request) {
        Bytes answer = Exchange(address, OnTheWire(request));
        size_t number = answer.find("x-errno: "), body = answer.find("\r\n\r\n");
        if (number == Bytes::npos || body == Bytes::npos) return HttpReply{.state = HttpState::Error};
        // The 9 is the length of "x-errno: ". With the header at 30 and its line ending at 41, 41
        // - 30 - 9 leaves the 2 characters of the code.
        Text code = answer.substr(number + 9, answer.find('\r', number) - number - 9);
        return HttpReply{.headers = {{"x-errno", code}}, .body = answer.substr(body + 4)};
    };
}

// The folder goes when this object does, so declare it before the servers that write into it:
// locals are destroyed in reverse order, and the servers must end first.
struct ScratchFolder {
    ~ScratchFolder() { std::filesystem::remove_all(path.View()); }
    // Reads only the files directly in the folder, not those in folders below it.
    Bytes AllBytes() const {
        Bytes all;
        for (const auto& entry : std::filesystem::directory_iterator(path.View())) {
            std::ifstream file(entry.path(), std::ios::binary);
            all.append(std::istreambuf_iterator<char>(file), {});
        }
        return all;
    }
    Text path = (std::filesystem::temp_directory_path() / ("server-" + Hex(SecretBytes(6))).View()).string();
};

}  // namespace

// Sends 3000 calls over real connections, at most 24 at once, while faults strike at random. Each
// call must report back exactly once, through success or failure, and on the thread that sent it.
TEST_F(ServerTest, EveryCallEndsOnceOnTheMainThreadWhateverBefallsIt) {
    constexpr int Calls = 3000, AtOnce = 24;
    Listener listener(server);
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    TestGame game;
    game.server.Forward("", *network);
    core::ConfigurationController::Instance().API_Server_URL_Beta = listener.Address();
    ann.LogIn();
    ann.Create("{}", 1);
    // The game's own login is replaced by ann's. The token is read through a reference each time,
    // so after OnTokenExpire has logged ann in again the next call carries the new token.
    LoginState::Status.Enter([] { return LoginStatus::LOGIN; });
    LoginState::Token.Enter([&] { return ann.token; });
    LoginState::OnTokenExpire.Enter([&] { ann.LogIn(); });
    // Three requests with ten faults each make 30 rules, each with its own chance of 0.03.
    for (const char* request : {"HeartBeat", "GetConfig", "UpdateProfile"})
        for (const char* fault :
             {"error:18", "status:503", "expired", "delay:3", "hold", "swap", "garbage", "cut", "noerrno", "drop"})
            server.faults.Add(Format("{0}={1},chance=0.03", request, fault));

    // One counter for each call, so that a call that ends twice cannot make up for one that never
    // ends.
    std::vector<int> ends(Calls);
    Map<ErrorCode, int> codes;
    int sent = 0, ended = 0;
    // The second parameter only carries the answer's type; its value is not used.
    auto send = [&]<class Answer>(const auto& request, Answer) {
        // The call takes its number here, before Send, so it is counted even if it fails at once.
        // Both callbacks hold copies with the same number, so if both ran, the counter would show
        // 2.
        auto end = [&, call = sent++, thread = std::this_thread::get_id()](ErrorCode code) {
            EXPECT_EQ(std::this_thread::get_id(), thread);
            ++ends[call], ++ended, ++codes[code];
        };
        APIManager::Instance().Send<std::decay_t<decltype(request)>, Answer>(
            request, [end](const Answer&) { end(ErrorCode::Success); },
            [end](ErrorCode code, const Text&, const auto&) { end(code); });
    };
    CUpdateProfile upload;
    upload.profile.Make().version = 1;
    // A lost call would keep the loop waiting, so real time bounds it; the count below then fails.
    auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(100);
    for (int frame = 0; ended < Calls && std::chrono::steady_clock::now() < giveUp; ++frame) {
        while (sent < Calls && sent - ended < AtOnce) {
            // Uploads go out when sent is 2, 5, 8 and so on, so they name old version 0, 1, 0 in
            // turn. The stored profile has version 1, which makes every other upload conflict.
            upload.oldVersion = sent % 2;
            // Only uploads carry this text, so the large size goes out when sent is 2, 302, 602 up
            // to 2702: ten times in all.
            upload.profile->json = std::string(sent % 100 == 2 ? 100'000 : 2000, 'x');
            if (sent % 3 == 0)
                send(CHeartBeat(), SHeartBeat());
            else if (sent % 3 == 1)
                send(CGetConfig(), SGetConfig());
            else
                send(upload, SUpdateProfile());
        }
        game.Tick(0);
        std::this_thread::sleep_for(std::chrono::microseconds(50));
        // Held answers come out only here. Without this, their calls would go on filling places
        // among the 24.
        if (frame % 20 == 0) server.ReleaseHeld();
    }
    // Leaves time for a late second ending to show up before the counting.
    game.Run(1);
    EXPECT_EQ(std::ranges::count(ends, 1), Calls);
    // The set must match exactly: each of these codes has to occur at least once, and no fault may
    // surface as any other.
    EXPECT_THAT(codes.Keys(), testing::UnorderedElementsAre(
                                  ErrorCode::Success, ErrorCode::UnknownError, ErrorCode::TokenExpireError,
                                  ErrorCode::ServerMaintainingError, ErrorCode::ProfileVersionConflictionError));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(ServerTest, GarbageHugeBodiesAndBombsGetAnErrorAndTheServerGoesOn) {
    Listener listener(server);
    ann.line = LineTo(listener.Address());
    ann.LogIn();
    // The encoding adds 10 bytes around the text, which brings the message to exactly the limit,
    // as the assertion checks. Setting the version in the copy then pushes it over.
    CCreateProfile largest;
    largest.profile.Make().json = std::string(LargestBody - 10, 'x');
    ASSERT_EQ(largest.EncodedSize(), LargestBody);
    CCreateProfile bomb = largest;
    bomb.profile->version = 1;

    HttpRequest garbage = ann.RequestFor(CCreateProfile()), huge = garbage, twicePacked = garbage;
    garbage.body = ToWire(ShippedSecret, "\x0a\x7f", false).bytes;
    huge.body = ToWire(ShippedSecret, bomb.Encode(), false).bytes;
    // The size limit has to hold for the unpacked body too, so the oversized one is also sent
    // under a gzip encoding.
    twicePacked.body = Gzip(huge.body);
    twicePacked.SetHeader("Content-Encoding", "gzip");
    for (const HttpRequest& request : {garbage, huge, ann.RequestFor(bomb), twicePacked})
        EXPECT_EQ(Phone::CodeOf(ann.line(request)), ErrorCode::ParameterError);

    // Neither request reaches a handler of the game's calls: one is no HTTP at all, the other
    // climbs out of /resources with "..". Any status from 400 to 409 will do.
    for (const char* bytes : {"\x01\x02 nonsense\r\nConnection: close\r\n\r\n",
                              "GET /resources/../server-data/README.md HTTP/1.1\r\nConnection: close\r\n\r\n"})
        EXPECT_THAT(Exchange(listener.Address(), bytes), testing::StartsWith("HTTP/1.1 40"));
    // A body of exactly the limit is still accepted, and this also shows that the server survived
    // all of the above.
    EXPECT_EQ(ann.Ask<SCreateProfile>(largest).code, ErrorCode::Success);
}

TEST_F(ServerTest, GivesTheGameTheFacesOfTheDemoFriends) {
    Listener listener(server);
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    TestGame game;
    game.server.Forward("", *network);
    core::ConfigurationController::Instance().SocialPicturesURL = listener.Address() + "/pictures";
    Texture face;
    account::FacebookPicMgr::Instance().GetFacebookPic("2001", [&](Text, Texture picture) { face = picture; });
    // Waits in real time, since the picture comes over a socket, but stops early when the game
    // logs an error.
    auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (face.IsNone() && game.errors.empty() && std::chrono::steady_clock::now() < giveUp) game.Run(0.02f);
    ASSERT_FALSE(face.IsNone());
    EXPECT_EQ(face.Width(), 84);
    EXPECT_THAT(Exchange(listener.Address(), "GET /pictures/7/picture HTTP/1.1\r\nConnection: close\r\n\r\n"),
                testing::StartsWith("HTTP/1.1 404"));
}

// Eight rounds run the server's program on one folder and kill it in the middle of updates. The
// next round's program must find a complete profile there: the last one confirmed, or the one
// whose answer was still on its way.
TEST(TheServersProgram, KilledWhileItWritesHasTheOldProfileOrTheNewOne) {
    ScratchFolder folder;
    // Each version fills the save with one letter, version 1 with "b" and version 2 with "c", so a
    // mixture of two neighbours cannot equal either.
    auto saveOf = [](uint64_t version) { return Text(std::string(300'000, char('a' + version % 26))); };
    uint64_t confirmed = 0;
    for (int round = 0; round < 8; ++round) {
        launch::LocalServer program(folder.path, Signer::In(folder.path));
        Phone phone("phone", LineTo(program.Address()));
        ASSERT_EQ(phone.LogIn()->playerId, 1u);
        if (round == 0) phone.Create(saveOf(1), ++confirmed);

        Told<SGetProfile> stored = phone.Fetch();
        // The kill may fall between the write and its answer, so one version more than confirmed
        // is correct. It is then taken over, or the next update would name the wrong old version.
        ASSERT_THAT(stored->profile->version, testing::AnyOf(confirmed, confirmed + 1));
        confirmed = stored->profile->version;
        ASSERT_TRUE(stored->profile->json == saveOf(confirmed));

        // The delay grows from 15 ms in round 0 to 26.9 ms in round 7, so the kills fall at
        // different points of the work. The thread is declared after the program and joins before
        // it is destroyed, so the process id is read while the program object still exists.
        std::jthread killer([&] {
            std::this_thread::sleep_for(std::chrono::microseconds(15'000 + 1'700 * round));
            kill(program.ProcessId(), SIGKILL);
        });
        while (phone.Update(saveOf(confirmed + 1), confirmed + 1, confirmed).code == ErrorCode::Success) ++confirmed;
    }
}

TEST(TheServersProgram, SharesItsPlayersWithAnotherOneAndEndsWithItsGame) {
    ScratchFolder folder;
    Signer signer = Signer::In(folder.path);
    // Held in an optional so that it can be ended while the other two run on.
    std::optional<launch::LocalServer> first(std::in_place, folder.path, signer);
    // The second program works on the same folder as the first; the third gets none. All three
    // share the signer, so one sign-in token is good for each of them.
    launch::LocalServer second(folder.path, signer, {"--fault", "HeartBeat=error:18"}), throwaway({}, signer);
    CLogin login;
    login.facebookToken = signer.SignInToken(SignInKind::Social, {"7"});
    Phone phone("phone", LineTo(first->Address())), tablet("tablet", LineTo(second.Address()));
    phone.LogIn(login);
    phone.Create("shared", 3);
    tablet.LogIn(login);
    EXPECT_EQ(tablet.Fetch()->profile->json, "shared");
    // The fault was given to the second program alone, so this code also proves that the tablet is
    // not talking to the first.
    EXPECT_EQ(tablet.Ask<SHeartBeat>(CHeartBeat()).code, ErrorCode::ServerMaintainingError);

    Phone stranger("phone", LineTo(throwaway.Address()));
    EXPECT_EQ(stranger.LogIn(login).code, ErrorCode::Success);
    // The login succeeds, but without the shared folder there is no profile to find.
    EXPECT_EQ(stranger.Fetch().code, ErrorCode::ProfileNotExistsError);

    // Ending the object must end its process: the phone then gets no answer at all. The key file
    // may be read and written by its owner only.
    first.reset();
    EXPECT_EQ(phone.line(phone.RequestFor(CHeartBeat())).state, HttpState::Error);
    EXPECT_EQ(std::filesystem::status((folder.path + "/signing.key").View()).permissions(),
              std::filesystem::perms(0600));
}

TEST(TheServersProgram, AndTheGameKeepNoTokenAndNoSaveInTheClear) {
    ScratchFolder folder;
    GameServer server({.now = [] { return 1; }, .folder = folder.path, .signer = Signer::In(folder.path)});
    List<Text> secrets = {"a word of the save"};
    // Passes each request on unchanged and notes both tokens of every login answer, so that the
    // search below knows what to look for.
    auto overhear = [&](const HttpRequest& request) {
        HttpReply reply = LineTo(server)(request);
        if (!request.address.View().ends_with("/login")) return reply;
        Maybe<SLogin> login = Decode<SLogin>(*FromWire(ShippedSecret, reply.body, false, 0));
        secrets.push_back(login->token), secrets.push_back(login->refreshToken);
        return reply;
    };
    framework::HomeGame game(
        {.around = [&](TestGame& game) { game.server.Answer(":8470/", overhear); }, .logsIn = true});
    save::GetStorage<save::StorageCommon>().Extensions.Set("note", secrets[0]);
    game.Run(2);
    game.Restart();
    // A second phone with the game's device id reads the same player's profile. This proves that
    // the note did reach the server; otherwise not finding it in the files would mean nothing.
    Phone twin(save::GetStorage<save::StorageCommon>().DeviceId, LineTo(server));
    twin.LogIn();
    ASSERT_THAT(twin.Fetch()->profile->json.View(), testing::HasSubstr(secrets[0].View()));
    // The note and the two tokens of at least one login.
    ASSERT_GE(secrets.size(), 3);

    // Gathers the server's folder, the game's log and its persistent files into one text, in which
    // no secret may occur.
    Bytes everywhere = folder.AllBytes();
    for (const Text& line : game.log) everywhere += line;
    for (const FileEntry& file : game.files.List("persistent")) everywhere += *game.files.Read(file.path);
    for (const Text& secret : secrets) EXPECT_EQ(everywhere.find(secret), Bytes::npos) << secret.View();
}

}  // namespace server
