/*
 * Downloads missing bundles, several at once, and goes on where an earlier try stopped. A
 * Downloader passes the game's calls to a Download, which keeps the list of files and takes a
 * BundleFetch for each one under way. Downloads that want the same file share its fetch through
 * content->fetches. The downloads own the fetch, and it knows them only weakly, so it ends when
 * the last lets go. Bytes gather in a ".part" file, which gets its final name only after its
 * checksum was found right.
 */
#include "engine/assets/package_content.h"
#include "engine/base/ciphers.h"
#include "engine/base/format.h"
#include "engine/base/partial_file.h"
#include "engine/base/threads.h"

namespace engine {

constexpr int64_t MostBytesTooMany = 1 << 20;  // before that a fetch has noticed them

// One file on its way, for all downloads that want it. It stops when the last of them lets go.
class BundleFetch : public std::enable_shared_from_this<BundleFetch> {
public:
    BundleFetch(std::shared_ptr<PackageContent> content, BundleFile file, DownloadLimits limits)
        : content(std::move(content)), file(std::move(file)), limits(limits) {}
    // The callbacks of both hold a bare pointer to this object, so they must be stopped before it
    // goes.
    ~BundleFetch() {
        call.Dispose();
        timer.Stop();
    }

    void Try();
    // Needs a part, so Try must have run before; FetchOf sees to that.
    int64_t Arrived() const { return part->Size(); }
    std::vector<std::weak_ptr<Download>> wantedBy;

private:
    Text FinalPath() const { return PathBelow(content->BundleFolder(), file.name); }
    Text PartPath() const { return FinalPath() + ".part"; }
    void Receive(const HttpAnswer& batch);
    void HearEnd(const HttpAnswer& end);
    void SetTimer(float seconds, Function<void()> action);
    void Check();
    void Fail(Text why);
    void Finish(Text error);

    std::shared_ptr<PackageContent> content;
    BundleFile file;
    DownloadLimits limits;
    HttpCall call;
    OneShot timer;                    // until nothing came for too long, or until the next try
    std::optional<PartialFile> part;  // from the first try on
    int failures = 0;
};

class Download : public std::enable_shared_from_this<Download> {
public:
    Download(std::shared_ptr<PackageContent> content, std::vector<BundleFile> missing, DownloadLimits limits)
        : content(std::move(content)), limits(limits) {
        for (BundleFile& file : missing) files.push_back({std::move(file)});
    }
    // Whoever waits for the end of a download that was dropped gets false instead of waiting on.
    ~Download() { end.Finish(false); }

    void Run();
    void Pause();
    void HearEnd(const Text& name, const Text& error);
    void HearProgress() { progress(TotalBytes(), CurrentBytes()); }
    int FileCount() const { return static_cast<int>(files.size()); }
    int64_t TotalBytes() const;
    int64_t CurrentBytes() const;

    bool isRunning = false;
    Function<void(int64_t, int64_t)> progress;
    TaskSource<bool> end;
    Text error;

private:
    struct Item {
        BundleFile file;
        std::shared_ptr<BundleFetch> fetch = nullptr;
        // Stands in for the fetch's own count while there is none: what had come at a pause, or
        // the whole size once done.
        int64_t arrived = 0;
        bool isDone = false;
    };
    std::shared_ptr<BundleFetch> FetchOf(const BundleFile& file);

    std::shared_ptr<PackageContent> content;
    DownloadLimits limits;
    std::vector<Item> files;
};

// -- One file ---------------------------------------------------------------------------------------------------------

void BundleFetch::Try() {
    part.emplace(content->files, PartPath());
    // What lies on the disk decides. For a file of 1000 bytes, a part of 1000 goes straight to the
    // checksum, one of 400 asks for the rest from byte 400, and one of 1200 is thrown away and
    // begun anew.
    if (Arrived() == file.size) return Check();
    if (Arrived() > file.size) part->Discard();
    // The limit lies 1 MiB above the file's size, so that a surplus reaches Receive, which throws
    // the part away and counts a failed try.
    HttpRequest request{.address = content->host.remoteAddress(file.name),
                        .connectTimeout = limits.timeout,
                        .timeout = 0,
                        .mostBytes = file.size + MostBytesTooMany,
                        .fragmentSize = 64 << 10};
    if (Arrived() > 0) request.SetRange(Arrived());
    // The call ends with this object, so neither of these is called without it.
    call = content->http.Send(
        std::move(request), [this](const HttpAnswer& end) { HearEnd(end); },
        [this](const HttpAnswer& batch) { Receive(batch); });
    // Guards against silence, not against a slow transfer: each batch starts the time again. The
    // abort comes back through HearEnd as a failed try.
    SetTimer(static_cast<float>(limits.timeout), [this] { call.Abort(); });
}

// One timer serves both the wait for bytes and the wait before a retry, so setting one cancels the
// other.
void BundleFetch::SetTimer(float seconds, Function<void()> action) {
    timer.Stop();
    timer = OneShot(static_cast<int>(seconds * 1000), std::move(action));
}

void BundleFetch::Receive(const HttpAnswer& batch) {
    SetTimer(static_cast<float>(limits.timeout), [this] { call.Abort(); });
    // A disk that can't be written ends the fetch at once, since another try would fail in the
    // same way. The call is disposed of first so that it reports nothing more.
    if (FileResult written = part->Append(batch); !written) {
        call.Dispose();
        return Finish(written.kind == FileResult::DiskFull ? DiskIsFull : "can't be written");
    }
    if (Arrived() > file.size) {
        call.Dispose();
        part->Discard();
        return Fail("more came than there is");
    }
    // Goes through a copy, because a progress listener may pause its download, which takes it out
    // of wantedBy.
    for (const std::weak_ptr<Download>& wanting : std::vector(wantedBy))
        if (std::shared_ptr<Download> download = wanting.lock()) download->HearProgress();
}

void BundleFetch::HearEnd(const HttpAnswer& end) {
    timer.Stop();
    part->HearEnd(end);
    if (end.state == HttpState::Aborted) return Fail("nothing came any more");
    if (!end.IsSuccess()) return Fail(WhyNoFile(end));
    // The part isn't thrown away here, so the next try asks only for the rest.
    if (Arrived() < file.size) return Fail("the answer was too short");
    Check();
}

void BundleFetch::Check() {
    auto sum = std::make_shared<std::optional<Bytes>>();
    // The work gets the path and a shared place for the sum, but not the fetch, which may be gone
    // before the sum is ready. In that case nothing is renamed.
    WorkAside([sum, files = &content->files, path = PartPath()] { *sum = Md5OfFile(*files, path); },
              [sum, weak = weak_from_this()] {
                  std::shared_ptr<BundleFetch> self = weak.lock();
                  if (!self) return;
                  // No sum means that the part couldn't be read. In both cases it is thrown away,
                  // or the next try would find it complete and fail again.
                  if (!*sum || Hex(**sum) != self->file.checksum) {
                      self->part->Discard();
                      return self->Fail("damaged on the way");
                  }
                  bool isKept(self->content->files.Rename(self->PartPath(), self->FinalPath()));
                  // Noted before Finish, which makes the downloads look for their next file.
                  if (isKept) self->content->NoteFetched(self->file.name);
                  self->Finish(isKept ? Text() : "can't be written");
              });
}

void BundleFetch::Fail(Text why) {
    // With 3 retries, the first three failures each wait and try again, and the fourth ends the
    // fetch. The count isn't reset when bytes arrive in between.
    if (++failures > limits.retries) return Finish(why);
    SetTimer(SecondsBeforeRetry(failures), [this] { Try(); });
}

void BundleFetch::Finish(Text error) {
    // The downloads let go of the fetch in HearEnd, and the last of them would destroy it in the
    // middle of the loop.
    std::shared_ptr<BundleFetch> keep = shared_from_this();
    timer.Stop();
    // Forgotten before anyone is told, so a download that wants the file again gets a new fetch.
    // The list is emptied first too, as a failing download pauses itself and would change it
    // during the loop.
    content->fetches.erase(file.name);
    for (const std::weak_ptr<Download>& wanting : std::exchange(wantedBy, {}))
        if (std::shared_ptr<Download> download = wanting.lock()) download->HearEnd(file.name, error);
}

// -- A download -------------------------------------------------------------------------------------------------------

int64_t Download::TotalBytes() const {
    int64_t total = 0;
    for (const Item& item : files) total += item.file.size;
    return total;
}

int64_t Download::CurrentBytes() const {
    int64_t current = 0;
    for (const Item& item : files) current += item.fetch ? item.fetch->Arrived() : item.arrived;
    return current;
}

// Called again after each finished file, it fills the free places. Once nothing is left it ends
// the download with true, which happens at once for an empty list.
void Download::Run() {
    if (end.GetTask().IsDone()) return;
    isRunning = true;
    int running = 0;
    for (Item& item : files) {
        if (item.isDone) continue;
        if (content->fetched.count(item.file.name)) {  // by another download, meanwhile
            item = {item.file, nullptr, item.file.size, true};
            continue;
        }
        // Files already under way count too. With filesAtOnce at 2, the first two unfinished files
        // have or get a fetch, and the third finds running at 2 and returns.
        if (running++ == limits.filesAtOnce) return;
        if (!item.fetch) item.fetch = FetchOf(item.file);
    }
    if (running == 0) end.Finish(true);
}

std::shared_ptr<BundleFetch> Download::FetchOf(const BundleFile& file) {
    std::weak_ptr<BundleFetch>& known = content->fetches[file.name];
    std::shared_ptr<BundleFetch> fetch = known.lock();
    bool isNew = !fetch;
    // The limits of the download that asks first hold for all that join later. The map keeps a
    // weak pointer, so it doesn't hold the fetch alive.
    if (isNew) known = fetch = std::make_shared<BundleFetch>(content, file, limits);
    fetch->wantedBy.push_back(weak_from_this());
    if (isNew) fetch->Try();
    return fetch;
}

void Download::Pause() {
    isRunning = false;
    for (Item& item : files) {
        if (!item.fetch) continue;
        // Read before the fetch is let go, or the progress would fall back. If no other download
        // wants the file, its fetch ends here, and a later Run makes a new one that goes on from
        // the part.
        item.arrived = item.fetch->Arrived();
        std::erase_if(item.fetch->wantedBy, [&](auto& wanting) { return wanting.lock().get() == this; });
        item.fetch = nullptr;
    }
}

void Download::HearEnd(const Text& name, const Text& why) {
    // Always finds one, since a fetch tells only downloads that asked for it by an item of theirs.
    auto item = std::find_if(files.begin(), files.end(), [&](const Item& item) { return item.file.name == name; });
    item->fetch = nullptr;
    if (!why.IsNone()) {
        // One file that fails for good ends the whole download. The error is set before the end,
        // so that whoever waits for it can read the reason.
        error = Format("{0}: {1}", name, why);
        Pause();
        end.Finish(false);
        return;
    }
    item->arrived = item->file.size;
    item->isDone = true;
    HearProgress();
    // Asked after the progress listener ran, as that may have paused the download.
    if (isRunning) Run();
}

// -- What the game holds ----------------------------------------------------------------------------------------------

Downloader::Downloader(std::shared_ptr<Download> download) : download(std::move(download)) {}
int Downloader::FileCount() const { return download->FileCount(); }
int64_t Downloader::TotalBytes() const { return download->TotalBytes(); }
int64_t Downloader::CurrentBytes() const { return download->CurrentBytes(); }
void Downloader::Begin() { download->Run(); }
void Downloader::Pause() { download->Pause(); }
void Downloader::Resume() { download->Run(); }
void Downloader::OnProgress(Function<void(int64_t total, int64_t current)> listener) {
    download->progress = std::move(listener);
}
Task<bool> Downloader::End() const { return download->end.GetTask(); }
Text Downloader::Error() const { return download->error; }

// Only makes the list of what is missing; nothing is fetched before Begin.
Downloader Package::Fetch(const List<Text>& tags, DownloadLimits limits) {
    return Downloader(std::make_shared<Download>(content, content->MissingFor(tags), limits));
}
Downloader Package::FetchAddress(TextView address, DownloadLimits limits) {
    return Downloader(std::make_shared<Download>(content, content->MissingFor(address), limits));
}

}  // namespace engine
