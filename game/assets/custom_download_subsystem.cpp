/*
 * Sends queued requests for web addresses, and hands each answer to its callback. Update takes one
 * request a frame while fewer than the maximum are under way, and Send counts it until its answer
 * comes.
 */
#include "game/assets/custom_download_subsystem.h"

#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace assets {

constexpr int CustomConnectSeconds = 5, CustomRequestSeconds = 10;

void CustomDownloadSubsystem::CancelAllDownloading() {
    pendingDownloads.clear();
    currentDownloadCount = 0;
    // Marks requests already sent as belonging to an earlier round. With three under way the count
    // drops to 0, and their late answers would otherwise take it to -3 and let seven run at once.
    ++cancellations;
}

void CustomDownloadSubsystem::Update(float) {
    if (pendingDownloads.empty() || currentDownloadCount >= MaxDownloadCount) return;
    Request next = std::move(pendingDownloads.front());
    pendingDownloads.pop_front();
    Send(next);
}

static bool IsGoodResponse(const Text& address, const HttpAnswer& answer) {
    if (answer.state != HttpState::Finished)
        DebugUtil::LogError("Response null. Server unreachable? Try again later. {0}", address);
    else if (!answer.IsSuccess())
        DebugUtil::LogError("Unexpected response from server: {0}, StatusCode = {1}", address, answer.status);
    return answer.state == HttpState::Finished && answer.IsSuccess();
}

void CustomDownloadSubsystem::Send(const Request& request) {
    // Anything else would be read as a path among the game's own files.
    TextView address = request.fileUrl;
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        DebugUtil::LogError(address.empty() ? "url为空：{0}" : "No address of the web: {0}", address);
        // Refused before it is counted, so it takes up no place.
        return request.callback(false, nullptr);
    }
    ++currentDownloadCount;
    Engine::Current().http.Send(
        {.address = address, .connectTimeout = CustomConnectSeconds, .timeout = CustomRequestSeconds},
        [self = Ref(this), request, cancelledBefore = cancellations](const HttpAnswer& answer) {
            if (self && self->cancellations == cancelledBefore) --self->currentDownloadCount;
            bool success = IsGoodResponse(request.fileUrl, answer);
            // The callback runs even if the subsystem has gone. It gets a pointer to the answer
            // that was passed in, so it should copy what it keeps.
            request.callback(success, success ? &answer : nullptr);
        });
}

}  // namespace assets
