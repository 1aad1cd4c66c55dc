/*
 * Keeps files in folders of the machine's own disk through POSIX calls. The first part of a path
 * chooses one of four places and the rest is appended to it. Failures pass through errno to
 * SystemResult, so it has to be called before anything else can change errno. A whole file is
 * written beside its target and then renamed over it, so that readers find either the old content
 * or the new.
 */
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace engine {

namespace {

// Owns one descriptor and closes it at the end of the block, so the early returns below leak none.
class OpenDescriptor {
public:
    // O_CLOEXEC keeps the descriptor from programs started later. The mode counts only when the
    // file is created: its owner alone may read and write it.
    OpenDescriptor(const std::string& path, int flags) : number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~OpenDescriptor() { Close(); }
    OpenDescriptor(const OpenDescriptor&) = delete;
    OpenDescriptor& operator=(const OpenDescriptor&) = delete;
    bool IsOpen() const { return number >= 0; }
    operator int() const { return number; }
    // Called by hand where the result matters, since a failed write may show only on closing. The
    // exchange makes a second call, such as the destructor's, do nothing and succeed.
    bool Close() {
        int closing = std::exchange(number, -1);
        return closing < 0 || close(closing) == 0;
    }

private:
    int number;
};

// What the system's last error means for the caller. A disk that takes nothing is told of once, not file by file.
FileResult SystemResult(const char* attempt, const Text& path) {
    // Taken first, because building the line and logging it may change errno.
    int error = errno;
    // Not logged, as a missing file is an ordinary answer. ENOTDIR means that a file stands where
    // the path needs a folder, so nothing can lie below it.
    if (error == ENOENT || error == ENOTDIR) return {FileResult::Missing};
    bool isFull = error == ENOSPC || error == EDQUOT;
    std::string line = "The disk takes nothing";
    if (!isFull && error != EROFS) line = std::string("Could not ") + attempt + " " + path.Chars();
    LogOnce(LogLevel::Warning, line + ": " + std::strerror(error));
    return {isFull ? FileResult::DiskFull : FileResult::Failed};
}

// A write may take fewer bytes than offered: if 6 of 10 are taken, the next turn offers the last
// 4. On false, some of the content may be in the file already.
bool WriteFully(int file, BytesView content) {
    while (!content.empty()) {
        ssize_t written = write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        content.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

int64_t ChangedMilliseconds(const struct stat& facts) {
#ifdef __APPLE__
    const timespec& time = facts.st_mtimespec;
#else
    const timespec& time = facts.st_mtim;
#endif
    // 5 seconds and 250000000 nanoseconds give 5250.
    return int64_t(time.tv_sec) * 1000 + time.tv_nsec / 1000000;
}

// Reads a regular file piece by piece. The size is taken once, on opening, and stays -1 for a
// folder or a file that can't be opened, by which OpenFile knows to return null.
class MachineStream : public ByteStream {
public:
    explicit MachineStream(const std::string& path) : file(path, O_RDONLY) {
        struct stat facts{};
        if (file.IsOpen() && fstat(file, &facts) == 0 && S_ISREG(facts.st_mode)) size = facts.st_size;
    }
    bool IsReadable() const { return size >= 0; }
    int64_t Size() const override { return size; }
    int64_t Position() const override { return position; }
    bool Seek(int64_t to) override {
        // The end itself is allowed; a read from there gives 0 bytes.
        if (to < 0 || to > size) return false;
        position = to;
        return true;
    }
    size_t Read(char* into, size_t count) override {
        ssize_t read;
        do {
            // The place to read from is passed along, so Seek needs no system call and the
            // descriptor's own offset isn't used.
            read = pread(file, into, count, position);
        } while (read < 0 && errno == EINTR);
        // The end of the file and an error look the same to the caller, and the position stays.
        if (read <= 0) return 0;
        position += read;
        return static_cast<size_t>(read);
    }

private:
    OpenDescriptor file;
    int64_t size = -1, position = 0;
};

class MachineFolders : public Files {
public:
    explicit MachineFolders(FolderPlaces places) : places(std::move(places)) {}
    bool TakeTime() const override { return true; }

protected:
    FileResult ReadFile(const Text& path, Bytes& content) override {
        OpenDescriptor file(Place(path), O_RDONLY);
        struct stat facts{};
        if (!file.IsOpen() || fstat(file, &facts) != 0) return SystemResult("read", path);
        Bytes read(static_cast<size_t>(facts.st_size), '\0');
        size_t filled = 0;
        while (filled < read.size()) {
            ssize_t count = ::read(file, read.data() + filled, read.size() - filled);
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) return SystemResult("read", path);
            // The file became shorter after its size was asked; the resize below drops the
            // unfilled rest.
            if (count == 0) break;
            filled += static_cast<size_t>(count);
        }
        read.resize(filled);
        // Only now is the caller's content replaced, so a failed read leaves it as it was.
        content = std::move(read);
        return {};
    }

    std::unique_ptr<ByteStream> OpenFile(const Text& path) override {
        auto stream = std::make_unique<MachineStream>(Place(path));
        if (!stream->IsReadable()) return nullptr;
        return stream;
    }

    FileResult WriteFile(const Text& path, BytesView content, bool through) override {
        // Two writers of one file would share the new one.
        std::lock_guard lock(writing[std::hash<Text>()(path) % writing.size()]);
        // The new file lies in the target's own folder, because a rename can't cross file systems.
        std::string target = Place(path), fresh = target + std::string(UnnamedFile);
        if (!MakeFolders(ParentOf(target))) return SystemResult("make the folder of", path);
        OpenDescriptor file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
        if (!file.IsOpen()) return SystemResult("write", path);
        // The order matters: the bytes reach the disk before the name points to them, and the
        // target stays untouched until the rename. The chain stops at the first failure, so errno
        // tells of that step.
        bool done = WriteFully(file, content) && (!through || fsync(file) == 0) && file.Close() &&
                    rename(fresh.c_str(), target.c_str()) == 0;
        if (!done) {
            // Made before unlink, which may set errno itself.
            FileResult result = SystemResult("write", path);
            unlink(fresh.c_str());
            return result;
        }
        if (through) {
            // The rename is an entry in the folder, which needs its own flush to outlast a power
            // cut.
            OpenDescriptor folder(ParentOf(target), O_RDONLY);
            if (folder.IsOpen()) fsync(folder);
        }
        return {};
    }

    FileResult AppendFile(const Text& path, BytesView content) override {
        std::string target = Place(path);
        if (!MakeFolders(ParentOf(target))) return SystemResult("make the folder of", path);
        OpenDescriptor file(target, O_WRONLY | O_CREAT | O_APPEND);
        struct stat before{};
        if (!file.IsOpen() || fstat(file, &before) != 0) return SystemResult("append to", path);
        if (WriteFully(file, content) && file.Close()) return {};
        FileResult result = SystemResult("append to", path);
        // Cuts off what was partly appended: a file of 100 bytes that took 30 of 50 new ones has
        // 100 again.
        if (truncate(target.c_str(), before.st_size) != 0) LogWarning("Part of the appended bytes stayed in the file");
        return result;
    }

    FileResult TruncateFile(const Text& path, int64_t size) override {
        return truncate(Place(path).c_str(), size) == 0 ? FileResult() : SystemResult("cut", path);
    }

    FileResult RenameFile(const Text& from, const Text& to) override {
        std::string target = Place(to);
        if (!MakeFolders(ParentOf(target))) return SystemResult("make the folder of", to);
        return rename(Place(from).c_str(), target.c_str()) == 0 ? FileResult() : SystemResult("rename", from);
    }

    FileResult DeleteTree(const Text& path) override {
        std::error_code error;
        // A path that doesn't exist is no error here, so deleting it succeeds.
        std::filesystem::remove_all(Place(path), error);
        if (!error) return {};
        // The library reports through its own error code, but SystemResult reads errno.
        errno = error.value();
        return SystemResult("delete", path);
    }

    FileResult MakeFolder(const Text& path) override {
        return MakeFolders(Place(path)) ? FileResult() : SystemResult("make the folder", path);
    }

    std::optional<FileEntry> FindEntry(const Text& path) override {
        struct stat facts{};
        if (stat(Place(path).c_str(), &facts) != 0) return {};
        bool isFolder = S_ISDIR(facts.st_mode);
        return FileEntry{path, isFolder, isFolder ? 0 : facts.st_size, ChangedMilliseconds(facts)};
    }

    std::vector<FileEntry> ListFolder(const Text& folder, bool recursively) override {
        std::vector<FileEntry> entries;
        AddEntries(folder, recursively, entries);
        // The system lists a folder in no certain order; sorting by path makes the result
        // repeatable.
        std::sort(entries.begin(), entries.end(),
                  [](const FileEntry& a, const FileEntry& b) { return a.path < b.path; });
        return entries;
    }

private:
    void AddEntries(const Text& folder, bool recursively, std::vector<FileEntry>& entries) {
        std::error_code error;
        std::filesystem::directory_iterator inside(Place(folder), error), end;
        for (; !error && inside != end; inside.increment(error)) {
            std::string path = folder.ToString() + "/" + inside->path().filename().string();
            std::optional<FileEntry> entry = FindEntry(path);
            // Deleted since it was listed, or a link that leads nowhere.
            if (!entry) continue;
            entries.push_back(*entry);
            // A linked folder is listed but not entered, or a link to a folder above would lead
            // round in circles.
            if (recursively && entry->isFolder && !inside->is_symlink()) AddEntries(path, true, entries);
        }
    }

    static std::string ParentOf(const std::string& path) { return path.substr(0, path.rfind('/')); }

    // A folder that is there already counts as success. On failure the reason is left in errno for
    // SystemResult.
    static bool MakeFolders(const std::string& path) {
        std::error_code error;
        std::filesystem::create_directories(path, error);
        if (error)
            errno = error.value() == ENOTDIR ? EEXIST : error.value();  // a file is in the way: nothing is missing
        return !error;
    }

    std::string Place(const Text& path) const {
        // Without a slash the whole path is the folder's name and the rest is empty, which gives
        // the place itself. The first part is dropped in each case, also when it matches none of
        // the three names and builtIn is taken.
        size_t end = std::min(path.View().find('/'), path.Bytes());
        TextView folder = path.View().substr(0, end);
        const Text& place = folder == PersistentFolder  ? places.persistent
                            : folder == TemporaryFolder ? places.temporary
                            : folder == DataFolder      ? places.data
                                                        : places.builtIn;
        return place.ToString() + std::string(path.View().substr(end));
    }

    FolderPlaces places;
    // Chosen by the path's hash: writers of the same path always meet at one lock, while different
    // paths may share one and merely wait.
    std::array<std::mutex, 16> writing;
};

}  // namespace

std::unique_ptr<Files> MachineFiles(FolderPlaces places) { return std::make_unique<MachineFolders>(std::move(places)); }

}  // namespace engine
