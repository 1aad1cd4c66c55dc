// Files that live in memory, for tests: the same folders, paths and answers as on the machine.
#pragma once

#include <map>
#include <mutex>

#include "engine/base/files.h"

namespace engine {

class MemoryFiles : public Files {
public:
    // The built-in folder may be that of other files, which must outlast these. What is placed in it hides theirs.
    explicit MemoryFiles(Files* builtIn = nullptr) : builtIn(builtIn) {}

    // Put a file anywhere, also among the built-in ones.
    void Place(TextView path, BytesView content);
    // The game dies here: whatever its objects still try to write is lost, until the restart.
    void CrashNow();
    void Restart();
    // How many more bytes the disk takes. Negative, as at the beginning: any number.
    void SetFreeSpace(int64_t bytes);
    // What new and changed files get as their time.
    void SetTime(int64_t utcMilliseconds);

protected:
    FileResult ReadFile(const Text& path, Bytes& content) override;
    std::unique_ptr<ByteStream> OpenFile(const Text& path) override;
    FileResult WriteFile(const Text& path, BytesView content, bool through) override;
    FileResult AppendFile(const Text& path, BytesView content) override;
    FileResult TruncateFile(const Text& path, int64_t size) override;
    FileResult RenameFile(const Text& from, const Text& to) override;
    FileResult DeleteTree(const Text& path) override;
    FileResult MakeFolder(const Text& path) override;
    std::optional<FileEntry> FindEntry(const Text& path) override;
    std::vector<FileEntry> ListFolder(const Text& folder, bool recursively) override;

private:
    struct Entry {
        bool isFolder = false;
        Bytes content;
        int64_t changed = 0;
    };
    bool MakeParents(TextView path);
    FileResult Replace(const Text& path, Bytes content);
    bool LiesElsewhere(const Text& path) const;

    Files* builtIn;
    std::recursive_mutex lock;
    std::map<std::string, Entry, std::less<>> entries;
    int64_t freeSpace = -1, time = 0;
    bool crashed = false;
};

}  // namespace engine
