/*
 * Keeps file operations inside four named folders. Each public operation first puts its path
 * right, with ReadablePath if it only looks and WritablePath if it changes something. A path that
 * comes back as none is answered with Refused, null or an empty result, and goes no further; the
 * others reach the protected virtual method that does the work. Both checks rest on PathBelow,
 * which callers can also use to join a folder and a path from outside.
 */
#include "engine/base/files.h"

namespace engine {

namespace {

bool IsDriveLetter(TextView segment) {
    return segment.size() >= 2 && segment[1] == ':' &&
           ((segment[0] >= 'a' && segment[0] <= 'z') || (segment[0] >= 'A' && segment[0] <= 'Z'));
}

bool IsFolderOfTheGame(TextView name) {
    return name == PersistentFolder || name == TemporaryFolder || name == DataFolder || name == BuiltInFolder;
}

// None for what lies outside the four folders.
Text ReadablePath(TextView path) {
    // The first segment is compared whole, so "data2/x" is refused, while "data" alone passes and
    // can be listed.
    Text right = PathBelow("", path);
    return IsFolderOfTheGame(right.View().substr(0, right.View().find('/'))) ? right : Text();
}

Text WritablePath(TextView path) {
    // Starts from the rule for reading and takes one folder away: "built-in/a.png" can be read,
    // but is none here.
    Text right = ReadablePath(path);
    TextView folder = right.View().substr(0, right.View().find('/'));
    return folder == BuiltInFolder ? Text() : right;
}

}  // namespace

Text PathBelow(TextView folder, TextView path) {
    // Must come before the loop, which drops empty segments and would turn "/a" into "a".
    if (path.starts_with('/') || path.starts_with('\\')) return {};
    std::string right(folder);
    size_t start = 0;
    // Runs once more when start equals the size, for the empty segment after a trailing slash or
    // of an empty path. With folder "data", "a\.//b" goes through "a", ".", "" and "b" and gives
    // "data/a/b".
    while (start <= path.size()) {
        size_t end = std::min(path.find_first_of("/\\", start), path.size());
        TextView segment = path.substr(start, end - start);
        start = end + 1;
        if (segment.empty() || segment == ".") continue;
        // ".." is refused and not resolved, so "a/../b" is none too. Drive letters are refused in
        // every segment, not just the first.
        if (segment == ".." || IsDriveLetter(segment)) return {};
        for (char c : segment) {
            // Unsigned, because bytes of UTF-8 above 127 may be negative as char and would pass
            // for control characters.
            if (static_cast<unsigned char>(c) < ' ') return {};
        }
        if (!right.empty()) right += '/';
        right += segment;
    }
    // If no segment was added, as for "" or ".", the result is none, not the folder itself.
    return right.size() > folder.size() ? Text(right) : Text();
}

std::optional<Bytes> Files::Read(TextView path) {
    Bytes content;
    if (!Read(path, content)) return {};
    return content;
}

FileResult Files::Read(TextView path, Bytes& content) {
    Text right = ReadablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : ReadFile(right, content);
}

std::unique_ptr<ByteStream> Files::Open(TextView path) {
    Text right = ReadablePath(path);
    return right.IsNone() ? nullptr : OpenFile(right);
}

FileResult Files::Write(TextView path, BytesView content) {
    Text right = WritablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : WriteFile(right, content, false);
}

FileResult Files::WriteThrough(TextView path, BytesView content) {
    Text right = WritablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : WriteFile(right, content, true);
}

FileResult Files::Append(TextView path, BytesView content) {
    Text right = WritablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : AppendFile(right, content);
}

FileResult Files::Truncate(TextView path, int64_t size) {
    Text right = WritablePath(path);
    return right.IsNone() || size < 0 ? FileResult{FileResult::Refused} : TruncateFile(right, size);
}

FileResult Files::Rename(TextView from, TextView to) {
    // Both ends must be writable, as a rename also takes the file away from its old place.
    Text source = WritablePath(from), target = WritablePath(to);
    return source.IsNone() || target.IsNone() ? FileResult{FileResult::Refused} : RenameFile(source, target);
}

FileResult Files::Delete(TextView path) {
    Text right = WritablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : DeleteTree(right);
}

FileResult Files::CreateFolder(TextView path) {
    Text right = WritablePath(path);
    return right.IsNone() ? FileResult{FileResult::Refused} : MakeFolder(right);
}

std::optional<FileEntry> Files::Find(TextView path) {
    Text right = ReadablePath(path);
    if (right.IsNone()) return {};
    return FindEntry(right);
}

std::vector<FileEntry> Files::List(TextView folder) {
    Text right = ReadablePath(folder);
    if (right.IsNone()) return {};
    return ListFolder(right, false);
}

std::vector<FileEntry> Files::ListAll(TextView folder) {
    Text right = ReadablePath(folder);
    if (right.IsNone()) return {};
    return ListFolder(right, true);
}

}  // namespace engine
