/*
 * Keeps a document in several files and finds the newest whole one again by its edition and
 * checksum. Write numbers the document and swaps it into the waiting job; the writer thread, or
 * the caller itself if the files take no time, swaps that job into writing and puts it on disk
 * with the lock released. Read comes before the first Write, so that editions go on from the one
 * found. The edition counter and the damaged list are used without the lock, so Read,
 * PutDamagedAside and Write belong to one thread.
 */
#include "engine/base/safe_copies.h"

#include <zlib.h>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

// The header: a mark, the checksum of all that follows it, and the edition.
constexpr BytesView CopyMark = "PREF";
constexpr size_t ChecksumAt = 4, EditionAt = 8;
static_assert(EditionAt + sizeof(uint64_t) == SafeCopies::HeaderSize);

uint32_t CopyChecksum(BytesView document) {
    BytesView body = document.substr(EditionAt);
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(body.data()), body.size()));
}

// The edition is filled in before the checksum is compared, so it means something only when the
// answer is true.
bool IsWhole(BytesView document, uint64_t& edition) {
    if (document.size() < SafeCopies::HeaderSize || !document.starts_with(CopyMark)) return false;
    uint32_t checksum;
    std::memcpy(&checksum, &document[ChecksumAt], sizeof checksum);
    std::memcpy(&edition, &document[EditionAt], sizeof edition);
    return checksum == CopyChecksum(document);
}

}  // namespace

SafeCopies::SafeCopies(Files& files, Text path)
    : files(files), recent(path + ".recent"), synced(path), older(path + ".older") {}

SafeCopies::~SafeCopies() {
    {
        std::lock_guard hold(lock);
        isEnding = true;
    }
    changed.notify_all();
    if (writer.joinable()) writer.join();
}

// A game that dies while a file is being synced leaves it whole, but without its name.
SafeCopies::Found SafeCopies::Read(Bytes& document) {
    damaged.clear();
    edition = 0;
    Found found = Nothing;
    Bytes copy;
    // The edition decides, not the place in this row. The comparison is strict, so on a tie the
    // earlier path wins: with 41 in both synced and older, the answer is Newest.
    for (const Text& path : {recent, recent + UnnamedFile, synced, synced + UnnamedFile, older}) {
        FileResult read = files.Read(path, copy);
        bool isEmptied = read && copy.empty() && path == recent;  // by a power cut, before anything was synced
        if (read.kind == FileResult::Missing || isEmptied) continue;
        uint64_t itsEdition = 0;
        if (!read || !IsWhole(copy, itsEdition)) {
            // A broken file without its name is just an unfinished sync, and no loss to report.
            if (!EndsWith(path, UnnamedFile)) damaged.push_back(path);
        } else if (itsEdition > edition) {
            edition = itsEdition;
            found = path == older ? Older : Newest;
            document.swap(copy);
        }
    }
    return found == Nothing && !damaged.empty() ? Lost : found;
}

// Under names of their own, since what lies aside already may be all that is left of an earlier game.
bool SafeCopies::PutDamagedAside() {
    for (const Text& path : damaged) {
        Text aside = path + ".damaged";
        for (int number = 2; files.Exists(aside); ++number) aside = Format("{0}.damaged{1}", path, number);
        if (!files.Rename(path, aside)) return false;
        LogWarning("Damaged, and put aside: " + aside);
    }
    damaged.clear();
    return true;
}

// The first HeaderSize bytes are overwritten, so the document must have them. The checksum is left
// to WriteCopies, which reads the whole document without the lock.
uint64_t SafeCopies::Write(Bytes& document, Depth depth) {
    std::memcpy(&document[0], CopyMark.data(), CopyMark.size());
    std::memcpy(&document[EditionAt], &++edition, sizeof edition);
    std::unique_lock hold(lock);
    waiting.document.swap(document);
    waiting.edition = edition;
    // A job that is replaced hands on its depth: OutlivesDamage followed by OutlivesDeath still
    // refreshes the older copy.
    waiting.depth = std::max(waiting.depth, depth);
    hasWaiting = true;
    if (!files.TakeTime()) {
        WriteWaiting(hold);
    } else {
        if (!writer.joinable()) writer = std::thread(&SafeCopies::WriteAside, this);
        changed.notify_all();
    }
    return edition;
}

void SafeCopies::AwaitWrites() {
    std::unique_lock hold(lock);
    // Both flags count, since a job being written is no longer waiting.
    changed.wait(hold, [this] { return !hasWaiting && !isWriting; });
}

SafeCopies::Sync SafeCopies::LatestSync() {
    std::lock_guard hold(lock);
    return latestSync;
}

void SafeCopies::ForgetOlder() {
    std::lock_guard hold(lock);
    waiting.forgetsOlder = true;
}

void SafeCopies::WriteAside() {
    std::unique_lock hold(lock);
    while (true) {
        changed.wait(hold, [this] { return hasWaiting || isEnding; });
        // Tested after the wait, so a document still waiting at the end is written before the
        // thread leaves.
        if (!hasWaiting) return;
        WriteWaiting(hold);
        changed.notify_all();
    }
}

// Waits for the disk without holding the lock.
void SafeCopies::WriteWaiting(std::unique_lock<std::mutex>& hold) {
    // The swap also puts the buffer of the previous job into waiting, where the next Write gives
    // it to its caller. Depth and forgetsOlder came along with it and are reset.
    std::swap(waiting, writing);
    waiting.depth = OutlivesDeath;
    waiting.forgetsOlder = false;
    hasWaiting = false;
    isWriting = true;
    hold.unlock();
    FileResult result = WriteCopies(writing);
    hold.lock();
    isWriting = false;
    if (writing.depth > OutlivesDeath) latestSync = {writing.edition, result};
}

FileResult SafeCopies::WriteCopies(Job& job) {
    uint32_t checksum = CopyChecksum(job.document);
    std::memcpy(&job.document[ChecksumAt], &checksum, sizeof checksum);
    FileResult result = files.Write(recent, job.document);
    if (job.depth == OutlivesDeath) return result;
    bool isRecent = bool(result);
    result = files.WriteThrough(synced, job.document);
    if (!result) return result;
    if (!isRecent) files.Delete(recent);  // what was deleted must not live on there
    if (job.forgetsOlder) files.Delete(older);
    // Begun only after the synced copy is complete, so these two are never half written together.
    // A failure here doesn't change the result.
    if (job.depth == OutlivesDamage && !files.WriteThrough(older, job.document)) LogWarning("There is no older copy");
    return result;
}

}  // namespace engine
