/*
 * Carries one request to the server and its answer back. Run checks the network and the login,
 * Pack encodes the message, Transfer posts it, Unpack decodes what comes back, and Judge reads the
 * result from the headers. Each way out goes through End, which puts the outcome into one of the
 * manager's two queues. The steps are joined by callbacks, and each callback holds its own copy of
 * the call, because the one in Run is gone long before the answer arrives.
 */
#include "game/net/api_call.h"

#include "engine/base/numbers.h"
#include "engine/base/threads.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"
#include "game/core/device/device_helper.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/login_state.h"

namespace net {

namespace {

// 64 << 20 is 67,108,864 bytes. It is handed to FromWire as the limit for an answer.
constexpr size_t LargestAnswer = 64 << 20;
constexpr int UsualFrameRate = 60;

// A small body is worked on at once, and `then` has run by the time this returns. For a larger one
// `work` is done aside, and both closures share the result, which keeps it alive until `then`
// takes it. Callers must be ready for either order.
template <class Work, class Then>
void WorkOnBody(size_t size, Work work, Then then) {
    if (size <= APIManager::LargestBodyWithinAFrame) return then(work());
    auto result = std::make_shared<decltype(work())>();
    WorkAside([=] { *result = work(); }, [=] { then(std::move(*result)); });
}

int FramesIn(int seconds) {
    // Ten seconds at a target of 30 make 300 frames. A target of 0 or less sets no rate, and 60 is
    // used instead.
    int frameRate = Application::Current().targetFrameRate;
    return seconds * (frameRate > 0 ? frameRate : UsualFrameRate);
}

void AddHeaders(HttpRequest& request, const APIEntry& entry) {
    request.SetHeader("x-type", "protobuf");
    request.SetHeader("content-type", "application/octet-stream");
    request.SetHeader("x-method", entry.method);
    request.SetHeader("x-accept-gzip", "1");
    request.SetHeader("x-platform", DeviceHelper::GetPlatformString());
    request.SetHeader("x-client-version-name", DeviceHelper::GetAppVersion());
    request.SetHeader("x-client-version-code", std::to_string(VelmoraNativeBridge::GetVersionCode()));
    request.SetHeader("User-Agent", DeviceHelper::GetUserAgent());
    request.SetHeader("x-device-id", DeviceHelper::GetDeviceId());
    // Without a known group the header is left out, not sent empty; the same goes for the token.
    if (std::optional<int> group = LoginState::PurchaseGroup())
        request.SetHeader("x-user-group", std::to_string(*group));
    if (Text token = LoginState::Token(); !token.IsEmpty()) request.SetHeader("x-token", token);
}

}  // namespace

APICall::APICall(Ref<APIManager> api, const APIEntry& entry, APIManager::Done done)
    : api(api),
      entry(entry),
      done(done),
      timeout(std::max(entry.timeout, ConfigurationController::Instance().APIServerTimeout())) {}

// The entry and the request are taken by value: the routine may sleep for many frames, and
// references to the caller's objects might not last that long.
Routine APICall::Run(Ref<APIManager> api, APIEntry entry, Maybe<Message> request, APIManager::Done done) {
    APICall call(api, entry, done);
    if (!api->HasNetwork()) co_return call.End({ErrorCode::NetworkError, "no network"});

    if (!entry.ignoreAuth) {
        // Waiting is of use only while a login may still come, so a player who has logged out gets
        // the error at once.
        if (LoginState::Status() == LoginStatus::LOGOUT) co_return call.End({ErrorCode::TokenExpireError, "not login"});
        // Counts frames, not time: 10 seconds at a target of 60 are 600 frames, which take 20
        // seconds if the game runs at 30.
        for (int frames = FramesIn(call.timeout); frames > 0 && !LoginState::HasLogin(); --frames) co_await NextFrame();
        if (!LoginState::HasLogin()) co_return call.End({ErrorCode::HttpTimeoutError, "timeout wating for login lock"});
    }
    call.Pack(std::move(request));
}

void APICall::Pack(Maybe<Message> request) const {
    // Must be read before the next line moves the request away.
    size_t size = request->EncodedSize();
    auto pack = [request = std::move(request), secret = api->secret, mayPack = entry.gzip] {
        return ToWire(secret, request->Encode(), mayPack);
    };
    WorkOnBody(size, std::move(pack), [call = *this](WireBody body) { call.Transfer(std::move(body)); });
}

void APICall::Transfer(WireBody body) const {
    HttpRequest request{.method = "POST",
                        .address = Format("{0}{1}", api->host, entry.uri),
                        .body = std::move(body.bytes),
                        .timeout = timeout};
    // Follows what ToWire has done, not what the entry allows.
    if (body.isPacked) request.SetHeader("x-gzip", "1");
    AddHeaders(request, entry);
    Engine::Current().http.Send(std::move(request),
                                [call = *this](const HttpAnswer& received) { call.Unpack(received); });
}

void APICall::Unpack(const HttpAnswer& received) const {
    if (!received.error.IsEmpty()) return End({ErrorCode::UnknownError, received.error});

    // The secret and the name are copied in, so that work done aside needs nothing from the call
    // itself.
    auto unpack = [received, secret = api->secret, name = AnswerNameOf(entry.request)] {
        bool isPacked = !received.Header("x-gzip").IsEmpty();
        std::optional<Bytes> bytes = FromWire(secret, received.body, isPacked, LargestAnswer);
        return bytes ? Decode(name, *bytes) : nullptr;
    };
    // Only the headers go along; the body has been decoded by then and would be a needless copy.
    auto judge = [call = *this, head = HttpAnswer{.headers = received.headers}](Maybe<Message> answer) {
        call.Judge(head, std::move(answer));
    };
    WorkOnBody(received.body.size(), std::move(unpack), std::move(judge));
}

void APICall::Judge(const HttpAnswer& received, Maybe<Message> answer) const {
    if (!answer) {
        Error error(Format("The answer is no {0}", AnswerNameOf(entry.request)));
        End({ErrorCode::UnknownError, error.Message()});
        // A report of it would travel in the same kind of request, and fail again.
        if (entry.request != "CSendEvents") api->exceptionCaught(error, entry.request);
        return;
    }
    if (std::optional<uint64_t> time = ParseULong(received.Header("x-server-time"))) api->SaveServerTime(*time);

    // A missing or unreadable number counts as 1, and a negative one as 0.
    auto code = ErrorCode(std::max(ParseInt(received.Header("x-errno")).value_or(1), 0));
    if (code == ErrorCode::Success) return End({.answer = std::move(answer)});

    // The login state hears of it before the caller's error is queued.
    if (code == ErrorCode::TokenExpireError) Guarded("an expired token", LoginState::OnTokenExpire);
    if (code == ErrorCode::RefreshTokenExpireError)
        Guarded("an expired refresh token", LoginState::OnRefreshTokenExpire);
    Text text = received.Header("x-errmsg");
    End({code, text.IsEmpty() ? "Unknow" : text, std::move(answer)});
}

void APICall::End(APIManager::Outcome outcome) const {
    // `done` is not called here but stored with the outcome, for whoever empties the queues.
    auto& queue = outcome.code == ErrorCode::Success ? api->waitingAnswers : api->waitingErrors;
    queue.push_back({entry.request, std::move(outcome), done});
}

}  // namespace net
