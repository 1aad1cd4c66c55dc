// Small files by their address, outside of all versions and packages. Four are on their way at most, and one sets out
// in a frame.
//
//     CustomDownloadSubsystem::Instance().Download(address, [](bool success, const HttpAnswer* response) { ... });
#pragma once

#include <deque>

#include "engine/base/http.h"
#include "game/core/sub_system.h"

namespace assets {

class CustomDownloadSubsystem : public GlobalSystem<CustomDownloadSubsystem>, public IUpdatable {
public:
    static constexpr int MaxDownloadCount = 4;
    // The response is null without success. Nothing is tried twice.
    using Callback = Function<void(bool success, const HttpAnswer* response)>;

    void Download(const Text& fileUrl, Callback callback) { pendingDownloads.push_back({fileUrl, callback}); }
    // Those that wait are never called back. Those on their way are, and no longer count.
    void CancelAllDownloading();
    int CurrentDownloadCount() const { return currentDownloadCount; }

    void Update(float deltaTime) override;

private:
    struct Request {
        Text fileUrl;
        Callback callback;
    };
    void Send(const Request& request);

    std::deque<Request> pendingDownloads;
    int currentDownloadCount = 0;
    int cancellations = 0;
};

}  // namespace assets
