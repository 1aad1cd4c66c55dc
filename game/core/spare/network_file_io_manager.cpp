/*
 * Serves file bytes by address: a request is answered from the memory cache, joins the download
 * already running for its address, or starts one. An entry in `downloads` lives from that first
 * request to the end of the download and gathers both the fragments and the waiting callbacks.
 * EndDownload then removes it, caches a success and calls those who wait. The memory cache goes by
 * a hash of the address, `downloads` by the address itself.
 */
#include "game/core/spare/network_file_io_manager.h"

#include "engine/base/ciphers.h"
#include "engine/base/error.h"
#include "engine/base/http.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace core {

namespace {

constexpr int StreamFragmentBytes = 1 << 20;
constexpr int FileTimeoutSeconds = 60;
// 100 MiB, or 104,857,600 bytes.
constexpr int64_t MostBytesOnDisk = 100 << 20;
constexpr int MostDaysOnDisk = 7;

Text Url2Key(TextView url) { return Hex(Md5(url)); }

SharedBytes BytesInMemory(TextView url) {
    return FileMemoryCacheManager::Instance().GetDataFromMemoryCache(Url2Key(url));
}

}  // namespace

NetworkFileIOManager::NetworkFileIOManager() {
    Engine& engine = Engine::Current();
    engine.http.TrimCache(engine.wallClock.UtcMs(), MostDaysOnDisk, MostBytesOnDisk);
    DebugUtil::Log("http cache is support : True");
    DebugUtil::Log("http cache path : {0}", Http::CacheFolder());
}

SharedBytes NetworkFileIOManager::GetFileBytesWithUrl(TextView url, Response onResponse) {
    if (url.empty()) {
        DebugUtil::LogWarning("GetFileBytesWithUrl url is null or empty");
        return nullptr;
    }
    if (SharedBytes data = BytesInMemory(url)) {
        onResponse(true, *data, 0);
        return data;
    }
    // Only the request that adds the entry starts a download. Its callback is queued after that,
    // so this relies on Send not ending a request within the call: EndDownload would have erased
    // the entry.
    if (downloads.Add(url, {})) DownloadFile(url);
    downloads.at(url).waiting.push_back(std::move(onResponse));
    return nullptr;
}

bool NetworkFileIOManager::IsImageDownloaded(TextView url) { return !url.empty() && BytesInMemory(url); }

void NetworkFileIOManager::RemoveGetFileBytesResponse(TextView url) {
    // The entry itself has to stay, as later fragments and the end look it up with `at`. Whoever
    // asks afterwards joins the same download.
    if (Download* download = downloads.Find(url)) download->waiting.clear();
}

void NetworkFileIOManager::DownloadFile(const Text& url) {
    Engine::Current().http.Send(
        {.address = url, .timeout = FileTimeoutSeconds, .fragmentSize = StreamFragmentBytes, .useCache = true},
        [this, url](const HttpAnswer& answer) { EndDownload(url, answer); },
        [this, url](const HttpAnswer& batch) { downloads.at(url).received += batch.body; });
}

void NetworkFileIOManager::EndDownload(const Text& url, const HttpAnswer& answer) {
    // Taken out before the callbacks run, so that one which asks for this address again doesn't
    // join a download that is over.
    Download download = std::move(downloads.at(url));
    downloads.erase(url);
    SharedBytes data = std::make_shared<Bytes>(std::move(download.received) + answer.body);

    bool isAnswered = answer.state == HttpState::Finished;
    bool success = isAnswered && answer.IsSuccess();
    int status = isAnswered ? answer.status : 0;
    if (isAnswered)
        DebugUtil::Log("download finished : {0} , isSuccess : {1} , StatusCode : {2}", url, success, status);
    else
        DebugUtil::LogError("download unfinished : {0}", url);

    // A failure isn't kept, so the next request fetches the file anew.
    if (success) FileMemoryCacheManager::Instance().AddDataToMemoryCache(Url2Key(url), data);
    // A failed download also hands over whatever bytes arrived, so a callback must look at
    // `success` first.
    for (const Response& respond : download.waiting)
        Guarded("a file's callback", [&] { respond(success, *data, status); });
}

}  // namespace core
