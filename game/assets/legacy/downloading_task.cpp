/*
 * Runs one download attempt as a chain of HTTP callbacks. The constructor asks for the size,
 * HearSize checks the answer, FetchRest asks for the bytes that are still lacking, Receive appends
 * them batch by batch, and HearEnd compares the digest before Keep renames the file. The shared
 * DownloadInfo carries sizes and progress from step to step and to its other holders. Since
 * `ended` may destroy the task, no step touches a member after calling it.
 */
#include "game/assets/legacy/downloading_task.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/assets/legacy/asset_utils.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/core/utils/utils.h"

namespace assets {

namespace {

using DownloadReport = analytics::CommonGameEventType;

constexpr int FileConnectSeconds = 5, FileRequestSeconds = 20;
constexpr int FileFragmentBytes = 10240;

// The details follow the file name as text, in the order in which they are given, so that order is
// part of each report.
template <class... Details>
void ReportDownload(DownloadReport type, const DownloadInfo& info, const Details&... details) {
    analytics::BIManager::Instance().SendCommonGameEvent(type, {info.fileName, ToText(details)...});
}

// An aborted request is reported as such before anything else is considered. A timeout, in
// connecting or later, has its own type, and the rest, such as a 404, count as plain failures.
void ReportFailedHead(const HttpAnswer& answer, const DownloadInfo& info) {
    if (answer.status >= 200 && answer.status < 400) return;
    bool isTimeout = answer.state == HttpState::ConnectTimeout || answer.state == HttpState::Timeout;
    DownloadReport type = isTimeout ? DownloadReport::HeadFileTimeout : DownloadReport::HeadFileFailure;
    ReportDownload(answer.state == HttpState::Aborted ? DownloadReport::HeadFileAbort : type, info, 0, info.retry);
}

void RaiseDownloadStage(const DownloadInfo& info, const Text& stage) {
    EventManager::Instance().Trigger<DownloadFileEvent>().Data(info.fileName, stage, info.downloadedSize).Trigger();
}

}  // namespace

// The member `info` is declared before `part`, so it is already set when the path of the partial
// file is read from it.
DownloadingTask::DownloadingTask(SharedDownload request, Function<void(DownloadResult)> ended)
    : info(std::move(request)), ended(std::move(ended)), part(Engine::Current().files, info->tempPath) {
    // Bytes that an earlier attempt left behind count as downloaded, which lets FetchRest go on
    // after them.
    info->downloadedSize = static_cast<int>(part.Size());
    DebugUtil::Log("Start Download:{0}", info->fileName);
    call = Engine::Current().http.Send({.method = "HEAD", .address = info->url},
                                       [this](const HttpAnswer& answer) { HearSize(answer); });
    ReportDownload(DownloadReport::HeadFileStart, *info, 0, info->retry);
}

// `call` holds whichever request is running, so this stops the size request and the fetch alike.
// The shared record is marked too, for those who look at it and not at the task.
void DownloadingTask::Abort() {
    DebugUtil::Log("Cancelling download: {0}", info->fileName);
    ReportDownload(DownloadReport::HeadFileAbort, *info, 0, info->retry);
    call.Abort();
    info->isFinished = true;
    info->retry = 0;
}

void DownloadingTask::HearSize(const HttpAnswer& answer) {
    ReportFailedHead(answer, *info);
    // Status 0 means that no answer came, which is told apart from a server that answered with a
    // refusal.
    if (answer.status == 0) {
        DebugUtil::LogError("Download failed due to network for :{0}", info->fileName);
        return ended(DownloadResult::ServerUnreachable);
    }
    if (answer.status != 200 && answer.status != 206) {
        DebugUtil::Log("statecode = {0}.Response is not ok! for: {1}", answer.status, info->url);
        return ended(DownloadResult::Failed);
    }
    // A length that is missing or isn't a number becomes -1 and ends the attempt. The record is
    // set back to 0 first, so no negative size stays in it.
    info->downloadSize = ParseInt(answer.Header("Content-Length")).value_or(-1);
    if (info->downloadSize < 0) {
        info->downloadSize = 0;
        DebugUtil::LogError("An error occured during download '{0}' due to {1}", info->fileName, "a missing size");
        return ended(DownloadResult::Failed);
    }
    DebugUtil::Log("Will download {0} bytes for  '{1}'", info->downloadSize, info->fileName);
    ReportDownload(DownloadReport::HeadFileSuccess, *info, info->downloadSize, info->retry);
    FetchRest();
}

// With 4000 of 10000 bytes here already, the range is set from 4000 and 10000. The new call takes
// the place of the finished size request.
void DownloadingTask::FetchRest() {
    HttpRequest request{.address = info->url,
                        .connectTimeout = FileConnectSeconds,
                        .timeout = FileRequestSeconds,
                        .mostBytes = info->downloadSize,
                        .fragmentSize = FileFragmentBytes};
    request.SetRange(info->downloadedSize, info->downloadSize);
    ReportDownload(DownloadReport::DownloadFileStart, *info, info->downloadedSize);
    call = Engine::Current().http.Send(
        std::move(request), [this](const HttpAnswer& end) { HearEnd(end); },
        [this](const HttpAnswer& batch) { Receive(batch); });
}

void DownloadingTask::Receive(const HttpAnswer& batch) {
    FileResult written = part.Append(batch);
    // The size is taken even when the write failed, so that the failure report tells how much is
    // in the file.
    info->downloadedSize = static_cast<int>(part.Size());
    if (!written) return FailToWrite(written);
    // The divisor is at least 1, so an empty file causes no division by zero, and the result never
    // passes 1. For example, 2500 of 10000 bytes give 0.25.
    info->currProgress = std::min(float(info->downloadedSize) / float(std::max(info->downloadSize, 1)), 1.0f);
    // The temporary copy keeps the record alive during the call, even if a listener ends this
    // task.
    SharedDownload(info)->OnProgressChange();
}

// Here and in Keep the event comes last, since whoever hears it may end this task.
void DownloadingTask::FailToWrite(FileResult error) {
    // This copy outlives the task, which `ended` may destroy together with `info`; the event below
    // still needs the file name and size.
    SharedDownload failed = info;
    Text stage = Utils::IsDiskFull(error) ? "DiskFullException" : "IOException";
    ReportDownload(DownloadReport::DownloadFileFailure, *info, info->downloadedSize, stage);
    DebugUtil::Log("An error occured while downloading {0} due to {1}.Cancelling!", info->tempPath, stage);
    ended(DownloadResult::Failed);
    RaiseDownloadStage(*failed, stage);
}

void DownloadingTask::HearEnd(const HttpAnswer& end) {
    part.HearEnd(end);
    if (end.status == 0) {
        DebugUtil::Log("Response null. Server unreachable? Try again later. {0}", info->fileName);
        ReportDownload(DownloadReport::DownloadFileFailure, *info, 0, "rep=null");
        // An abort also comes with status 0, so only the state tells it from an unreachable
        // server.
        return ended(end.state == HttpState::Aborted ? DownloadResult::ForceAbort : DownloadResult::ServerUnreachable);
    }
    if (!end.IsSuccess()) {
        DebugUtil::Log("Unexpected response from server: {0}, StatusCode = {1}", info->url, end.status);
        ReportDownload(DownloadReport::DownloadFileFailure, *info, info->downloadedSize, end.status);
        return ended(DownloadResult::Failed);
    }
    DebugUtil::Log("Download finished : {0}", info->savePath);
    // The digest covers the whole partial file, including bytes from earlier attempts. A file that
    // can't be read gives none and is treated as a mismatch.
    Text digest = AssetUtils::BuildFileMd5(info->tempPath);
    if (!digest.IsNone() && digest == Trim(info->fileMd5)) return Keep();
    // Nothing shows which bytes are wrong, so the partial file is given up as a whole and not
    // continued.
    part.Discard();
    DebugUtil::Log("md5 error, retry download:{0} =>{1} ## {2}", info->tempPath, digest, info->fileMd5);
    info->currProgress = 0;
    ended(DownloadResult::Md5Error);
}

// The final name is given only after the digest has matched, so a half-fetched file never gets it
// from here. A failed rename ends the attempt in the same way as a failed write.
void DownloadingTask::Keep() {
    SharedDownload kept = info;
    DebugUtil::Log("md5 check success, move temp to final :{0}", info->fileName);
    if (FileResult renamed = Engine::Current().files.Rename(info->tempPath, info->savePath); !renamed)
        return FailToWrite(renamed);
    info->currProgress = 1;
    ReportDownload(DownloadReport::DownloadFileSuccess, *info, info->downloadedSize);
    ended(DownloadResult::Success);
    RaiseDownloadStage(*kept, "finish");
}

}  // namespace assets
