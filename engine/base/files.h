// Files, as the game sees them: every path begins with one of four folders, whatever the machine calls them.
//     files.Write(PathBelow(PersistentFolder, "room_img/12.png"), picture)
// All operations may be called from any thread.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/stream.h"
#include "engine/base/text.h"

namespace engine {

constexpr const char* PersistentFolder = "persistent";
constexpr const char* TemporaryFolder = "temporary";  // the system may empty it between two runs
constexpr const char* DataFolder = "data";            // the application's own data
constexpr const char* BuiltInFolder = "built-in";     // what was shipped with the game; read only

// A path in a folder, put right: "\" becomes "/"; doubled slashes and "." go. None when it doesn't lie below the
// folder: an absolute path, a drive letter, ".." or nothing at all. Every path from outside (a server, a package, a
// patch) goes through here. A path that is none is refused by every operation on files.
Text PathBelow(TextView folder, TextView path);

// What a new file's name ends with until it is whole and takes the place of the old one.
inline constexpr TextView UnnamedFile = ".new";

struct FileResult {
    enum Kind { Done, Missing, DiskFull, Refused, Failed };  // refused: outside the four folders, or read only
    Kind kind = Done;
    explicit operator bool() const { return kind == Done; }
    friend bool operator==(FileResult a, FileResult b) = default;
};

struct FileEntry {
    Text path;
    bool isFolder = false;
    int64_t size = 0;
    int64_t changed = 0;  // milliseconds since 1970, UTC
};

class Files {
public:
    virtual ~Files() = default;
    // Whether a frame may have to wait for them.
    virtual bool TakeTime() const { return false; }

    // The whole file; none when it is missing or can't be read.
    std::optional<Bytes> Read(TextView path);
    // The same, for those who must tell a missing file from one that can't be read.
    FileResult Read(TextView path, Bytes& content);
    // For reading it piece by piece; null when it is missing or can't be read.
    std::unique_ptr<ByteStream> Open(TextView path);

    // The next three make missing parent folders, and change nothing when they fail.
    // Write puts a new file in the place of the old one: if the game dies meanwhile, one of the two is there, and
    // whole.
    [[nodiscard]] FileResult Write(TextView path, BytesView content);
    // The same, and safe from a loss of power too before it returns. Takes milliseconds.
    [[nodiscard]] FileResult WriteThrough(TextView path, BytesView content);
    [[nodiscard]] FileResult Append(TextView path, BytesView content);

    // Cut a file to a size, or fill it up with zeros.
    [[nodiscard]] FileResult Truncate(TextView path, int64_t size);
    // Replaces a file that has the new name.
    [[nodiscard]] FileResult Rename(TextView from, TextView to);
    // A file, or a folder with all that is in it. Nothing there is no failure.
    FileResult Delete(TextView path);
    // With its parents. One that exists is no failure.
    FileResult CreateFolder(TextView path);

    // Size and time of a file or folder; none when there is none.
    std::optional<FileEntry> Find(TextView path);
    bool Exists(TextView path) { return Find(path).has_value(); }
    // What is in a folder, ordered by path; empty when there is no such folder.
    std::vector<FileEntry> List(TextView folder);
    std::vector<FileEntry> ListAll(TextView folder);  // and in the folders below it

protected:
    // Paths arrive here put right, and below one of the four folders.
    virtual FileResult ReadFile(const Text& path, Bytes& content) = 0;
    virtual std::unique_ptr<ByteStream> OpenFile(const Text& path) = 0;
    virtual FileResult WriteFile(const Text& path, BytesView content, bool through) = 0;
    virtual FileResult AppendFile(const Text& path, BytesView content) = 0;
    virtual FileResult TruncateFile(const Text& path, int64_t size) = 0;
    virtual FileResult RenameFile(const Text& from, const Text& to) = 0;
    virtual FileResult DeleteTree(const Text& path) = 0;
    virtual FileResult MakeFolder(const Text& path) = 0;
    virtual std::optional<FileEntry> FindEntry(const Text& path) = 0;
    virtual std::vector<FileEntry> ListFolder(const Text& folder, bool recursively) = 0;
};

// The machine's own files. Where the four folders lie is for the device to say.
struct FolderPlaces {
    Text persistent, temporary, data, builtIn;
};
std::unique_ptr<Files> MachineFiles(FolderPlaces places);

}  // namespace engine
