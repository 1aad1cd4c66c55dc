// The game and its server over loopback: what a call costs beyond its transfer, and what an upload costs a frame.
#include <filesystem>

#include "benchmarks/figures.h"
#include "benchmarks/large_save.h"
#include "engine/base/ciphers.h"
#include "engine/outside/desktop_device.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/api_manager.h"
#include "game/net/login_state.h"
#include "game/net/messages/account.h"
#include "game/net/messages/others.h"
#include "game/save/storage_manager.h"
#include "server/listener.h"

namespace save {

namespace {

constexpr int MeasuredUploads = 9;
constexpr double LongestFrameSeconds = 0.004;

// Remembers the last request, so that the same bytes can be sent bare.
struct OverheardNetwork : HttpTransport {
    void Begin(std::shared_ptr<HttpExchange> exchange) override {
        last = exchange;
        network->Begin(exchange);
    }
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    std::shared_ptr<HttpExchange> last;
};

// Answers the longest of its frames, in seconds.
double TickUntil(const Function<bool()>& isDone) {
    double longest = 0;
    while (!isDone()) {
        longest = std::max(longest, bench::SecondsOf([] { Engine::Current().Tick(0); }));
    }
    return longest;
}

// Turns a call with callbacks into one that waits. The callback writes into a local by reference,
// which works because the function stays until the answer is there. An error prints its text and
// ends the program, as the loop would otherwise wait on.
template <class Answer, class Request>
Answer AwaitAnswer(const Request& request) {
    Maybe<Answer> told;
    APIManager::Instance().Send<Request, Answer>(
        request, [&](const Answer& answer) { told = answer; },
        [](ErrorCode, const Text& text, const auto&) { std::fprintf(stderr, "%s\n", text.Chars()), std::abort(); });
    TickUntil([&] { return bool(told); });
    return *told;
}

void LogInByDevice() {
    CLogin login;
    login.deviceId = "bench";
    // The checksum is the SHA-1 in hex of the device id with the secret directly after it.
    login.checksum = Hex(Sha1(login.deviceId + ConfigurationController::Instance().APIServerSecret()));
    // The token is awaited while the lambda is being made, and the lambda then returns its own
    // copy. The status turns to LOGIN only after that.
    LoginState::Token.Enter([token = AwaitAnswer<SLogin>(login).token] { return token; });
    LoginState::Status.Enter([] { return LoginStatus::LOGIN; });
}

// The bare one names no request, so the server only reads it and refuses.
void MeasureCall(OverheardNetwork& network) {
    auto call = [] { bench::Keep(AwaitAnswer<SHeartBeat>(CHeartBeat())); };
    // One call beforehand, so that the network has a heartbeat request to remember.
    call();
    // A copy, so the changed header does not touch the request that was overheard.
    HttpRequest bare = network.last->request;
    bare.SetHeader("x-method", "NOT");
    auto post = [&] {
        bool isAnswered = false;
        // Any answer ends the wait, a refusal too.
        Engine::Current().http.Send(bare, [&](const HttpAnswer&) { isAnswered = true; });
        TickUntil([&] { return isAnswered; });
    };
    bench::Compare("a call and its answer, against a bare POST", 2, call, post);
}

// Of several uploads the one that the machine disturbed least.
void MeasureUpload() {
    StorageManager& storage = StorageManager::Instance();
    PlayEveryLevel(GetStorage<StorageCook>());
    double best = 1;
    for (int upload = 0; upload < MeasuredUploads; ++upload) {
        // Gives each upload a save that differs from the last one.
        ++GetStorage<StorageCook>().MaxLevel;
        storage.SyncForceRemote = true;
        // An upload is over once the acknowledged version equals the local one.
        best = std::min(best, TickUntil([&] { return storage.RemoteVersionACK() == storage.LocalVersion(); }));
    }
    bench::Report(Format("longest frame of a {0} KB upload, against 4 ms", storage.ToJson().Bytes() / 1000).Chars(), 1,
                  best, LongestFrameSeconds);
}

}  // namespace

FIGURES(Server) {
    std::string folder = std::filesystem::temp_directory_path() / ("server-" + Hex(SecretBytes(4))).View();
    {
        // The order of these declarations matters: each object refers to earlier ones by pointer
        // or reference, and they are destroyed in reverse, the engine first and the server last.
        // The server's clock always says 1.
        server::GameServer server({.now = [] { return 1; }, .folder = folder, .signer = Signer::In(folder)});
        server::Listener listener(server);
        OverheardNetwork network;
        std::unique_ptr<Files> files = MachineFiles({.persistent = folder + "/phone"});
        DesktopDevice device(*files, {});
        Engine engine({.files = files.get(),
                       .content = &BuiltInContent(),
                       .network = &network,
                       .isDevelopment = true,
                       .services = {&device}});
        // Has to be set before LogInByDevice sends its request, and the listener knows its address
        // only at run time.
        ConfigurationController::Instance().API_Server_URL_Beta = listener.Address();
        StorageManager::Instance().Init();
        LogInByDevice();
        MeasureCall(network);
        MeasureUpload();
    }
    std::filesystem::remove_all(folder);
}

}  // namespace save
