// The kit's files: its page, and the videos, which are downloaded one at a time and kept for good.
#include "engine/assets/assets.h"
#include "engine/base/ciphers.h"
#include "engine/base/files.h"
#include "engine/base/http.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/ads/kit/ua_sdk.h"
#include "game/core/debug_util.h"

namespace ads {

constexpr int VideoDownloadAttempts = 5;
constexpr float SecondsBetweenVideoDownloads = 5;

// The file's name is the MD5 of the address in upper-case hex digits, taken after each letter
// beyond ASCII has become one `?`. An é, bytes C3 A9, gives a single `?`: C3 starts the letter,
// while A9 & C0 is 80 and is skipped.
Text UaAdvertisement::VideoName() const {
    std::string ascii;
    for (unsigned char byte : AdUrl.View()) {
        bool continuesLetter = (byte & 0xC0) == 0x80;
        if (!continuesLetter) ascii += byte < 0x80 ? char(byte) : '?';
    }
    return ToUpper(Hex(Md5(ascii))) + ".mp4";
}

// At every start, so that they are those of this build.
void UaSdk::SetupTemplates() {
    Files& files = Engine::Current().files;
    files.CreateFolder(VideoOutputPath);
    for (auto [resource, file] :
         {std::pair("UAVideoPlayerTemplates", "video_player.html"), std::pair("video.min.js", "video.min.js"),
          std::pair("video-js.min.css", "video-js.min.css")}) {
        std::optional<Bytes> content = Assets::Current().ReadFile(AssetPath(Format("ua/{0}.txt", resource)));
        if (content && !files.Write(PathBelow(OutputPath, file), *content))
            DebugUtil::LogWarning("[UaSdk] {0} can't be written", file);
    }
}

// Looks for the file before each attempt, so a video kept from an earlier run needs no request.
// Five attempts have four pauses of 5 seconds between them, 20 in all. The ad comes by value
// because the coroutine outlives the call that starts it.
Task<bool> UaSdk::DownloadWithRetry(Ad ad) {
    Files& files = Engine::Current().files;
    Text target = PathBelow(VideoOutputPath, ad->VideoName());
    for (int attempt = 0; attempt < VideoDownloadAttempts; ++attempt) {
        if (attempt > 0) co_await Seconds(SecondsBetweenVideoDownloads);
        if (files.Find(target)) co_return true;
        DebugUtil::Log("[UaSdk] Start downloading advertisement {0}", ad->AdUrl);
        TaskSource<HttpAnswer> download;
        Engine::Current().http.Send({.address = ad->AdUrl},
                                    [download](const HttpAnswer& got) { download.Finish(got); });
        HttpAnswer answer = co_await download.GetTask();
        bool hasCome = answer.IsSuccess() && !answer.body.empty();
        DebugUtil::Log("[UaSdk] Advertisement download result: {0}", hasCome ? "OK" : answer.error);
        // A failed write ends the task with false; only a failed or empty download is tried again.
        if (hasCome) co_return bool(files.Write(target, answer.body));
    }
    co_return false;
}

// Takes one step in each call: start the front ad's download, wait for it, or settle it. The ad
// stays in front until its download is done, and clearing currentDownload lets the next call start
// the following one.
void UaSdk::OnTickUpdate() {
    if (downloadTasks.empty()) return;
    Ad ad = downloadTasks.front();
    if (!currentDownload) return void(currentDownload = DownloadWithRetry(ad));
    if (!currentDownload->IsDone()) return;

    downloadTasks.pop_front();
    ad->Loaded = std::exchange(currentDownload, std::nullopt)->Result();
    if (ad->Loaded) {
        DebugUtil::Log("[UaSdk] Advertisement {0} loaded", ad->AdUrl);
        return ad->Forward("Loaded");
    }
    List<Ad>& ads = StockOf(ad->Type).ads;
    ads.Remove(ad);
    // LoadFailed is told only when the type has no ad left: of three that all fail, the third one
    // reports.
    if (ads.empty()) ad->Forward("LoadFailed");
}

}  // namespace ads
