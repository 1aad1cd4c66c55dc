// Fetches files by their address, such as other players' pictures: from memory where it can, else with one download
// for all who ask meanwhile. Nothing is tried again; the next request starts anew.
#pragma once

#include "engine/base/function.h"
#include "game/core/spare/file_memory_cache_manager.h"

namespace engine {
struct HttpAnswer;
}

namespace core {

class NetworkFileIOManager : public Singleton<NetworkFileIOManager> {
public:
    // The status is 0 for bytes from memory, and where no answer came.
    using Response = Function<void(bool success, BytesView data, int status)>;

    // Trims the downloads that are kept on the disk.
    NetworkFileIOManager();

    // Bytes that are in memory are answered, and handed to `onResponse` within the call. Else none, and `onResponse`
    // runs when the download ends.
    SharedBytes GetFileBytesWithUrl(TextView url, Response onResponse);
    bool IsImageDownloaded(TextView url);
    // Nobody who waits for this address is called any more. The download goes on.
    void RemoveGetFileBytesResponse(TextView url);

private:
    struct Download {
        Bytes received;
        std::vector<Response> waiting;
    };
    void DownloadFile(const Text& url);
    void EndDownload(const Text& url, const HttpAnswer& answer);

    Map<Text, Download> downloads;  // by address
};

}  // namespace core
