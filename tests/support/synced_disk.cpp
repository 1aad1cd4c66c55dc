/*
 * Replaces fsync for the whole test program, to record what would survive a power cut. Each call
 * goes to the one SyncedDisk that watches, which keeps a file's content under its inode number, or
 * the folder's list of names when the folder itself is synced. CutPower joins the two.
 */
#include "tests/support/synced_disk.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <fstream>

namespace engine {

static std::atomic<SyncedDisk*> watching;

static uint64_t NumberOf(const std::string& path) {
    struct stat facts{};
    return stat(path.c_str(), &facts) == 0 ? facts.st_ino : 0;
}

static Bytes ContentOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

SyncedDisk::SyncedDisk(std::string folder) : folder(std::move(folder)) { watching = this; }

SyncedDisk::~SyncedDisk() {
    watching = nullptr;
    for (auto& [number, file] : synced) close(file.descriptor);
}

std::map<std::string, uint64_t> SyncedDisk::NamesNow() const {
    std::map<std::string, uint64_t> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        names[entry.path().filename()] = NumberOf(entry.path());
    return names;
}

// Content is found by inode number, so it follows a rename: a file synced as "a.tmp" and then
// renamed to "a" is left whole as "a" with NamesLast. A name whose file was never synced is left
// empty.
void SyncedDisk::CutPower(MemoryFiles& left, Names names) {
    std::lock_guard hold(lock);
    for (const auto& [name, number] : names == NamesLast ? NamesNow() : syncedNames) {
        auto file = synced.find(number);
        left.Place("persistent/" + name, file == synced.end() ? Bytes() : file->second.content);
    }
}

int SyncedDisk::SyncsInThisThread() {
    std::lock_guard hold(lock);
    return syncs[std::this_thread::get_id()];
}

void SyncedDisk::HearSync(int descriptor) {
    std::string path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor));
    if (!path.starts_with(folder)) return;
    std::lock_guard hold(lock);
    ++syncs[std::this_thread::get_id()];
    // Nothing of this sync is recorded yet, so a CutPower in here shows the state before it. That
    // call takes the same lock again, hence a recursive one.
    atEverySync();
    if (path == folder) {
        syncedNames = NamesNow();
        return;
    }
    auto [file, isNew] = synced.try_emplace(NumberOf(path));
    if (isNew) file->second.descriptor = dup(descriptor);
    file->second.content = ContentOf(path);
}

}  // namespace engine

// In place of the system's own, for all tests.
extern "C" int fsync(int descriptor) {
    if (engine::SyncedDisk* disk = engine::watching) disk->HearSync(descriptor);
    // Straight to the kernel, since a call of fsync would end up here again.
    return int(syscall(SYS_fsync, descriptor));
}
