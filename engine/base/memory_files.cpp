/*
 * Holds a folder tree as one sorted map from full path to entry, with folders as entries of their
 * own. Writing, appending and truncating all end in Replace, which checks for a crash, a folder in
 * the way and the free space before it stores anything. Reads, searches and listings still answer
 * after a crash. Built-in paths absent from the map are passed on to the other files. One lock
 * guards all of it, and it must be recursive because ListFolder calls FindEntry while holding it.
 */
#include "engine/base/memory_files.h"

namespace engine {

// Goes around Replace, so neither a crash nor the free space stops it, and no space is used up.
void MemoryFiles::Place(TextView path, BytesView content) {
    std::lock_guard guard(lock);
    MakeParents(path);
    entries[std::string(path)] = {false, Bytes(content), time};
}

void MemoryFiles::CrashNow() {
    std::lock_guard guard(lock);
    crashed = true;
}

void MemoryFiles::Restart() {
    std::lock_guard guard(lock);
    // The entries stay, so what was stored before the crash can be read again.
    crashed = false;
}

void MemoryFiles::SetFreeSpace(int64_t bytes) {
    std::lock_guard guard(lock);
    freeSpace = bytes;
}

void MemoryFiles::SetTime(int64_t utcMilliseconds) {
    std::lock_guard guard(lock);
    time = utcMilliseconds;
}

// Of built-in files: nobody writes them.
bool MemoryFiles::LiesElsewhere(const Text& path) const {
    // The caller must hold the lock. The exact path decides, so folders that placing a file has
    // added to the map are answered from memory too.
    return builtIn && path.View().starts_with(BuiltInFolder) && !entries.contains(path.View());
}

FileResult MemoryFiles::ReadFile(const Text& path, Bytes& content) {
    std::lock_guard guard(lock);
    if (LiesElsewhere(path)) return builtIn->Read(path, content);
    auto found = entries.find(path.View());
    if (found == entries.end()) return {FileResult::Missing};
    if (found->second.isFolder) return {FileResult::Failed};
    content = found->second.content;
    return {};
}

std::unique_ptr<ByteStream> MemoryFiles::OpenFile(const Text& path) {
    // The guard ends with this statement, and ReadFile then takes the lock and looks the path up
    // for itself.
    if (std::lock_guard guard(lock); LiesElsewhere(path)) return builtIn->Open(path);
    Bytes content;
    return ReadFile(path, content) ? StreamOf(std::move(content)) : nullptr;
}

FileResult MemoryFiles::WriteFile(const Text& path, BytesView content, bool) {
    std::lock_guard guard(lock);
    return Replace(path, Bytes(content));
}

FileResult MemoryFiles::AppendFile(const Text& path, BytesView content) {
    std::lock_guard guard(lock);
    auto found = entries.find(path.View());
    // Works on a temporary, so the stored content is untouched if Replace refuses, and only the
    // growth counts against the free space. A missing file is created.
    return Replace(path, (found == entries.end() ? Bytes() : found->second.content).append(content));
}

FileResult MemoryFiles::TruncateFile(const Text& path, int64_t size) {
    std::lock_guard guard(lock);
    auto found = entries.find(path.View());
    if (found == entries.end()) return {FileResult::Missing};
    Bytes content = found->second.content;
    content.resize(static_cast<size_t>(size));
    return Replace(path, std::move(content));
}

FileResult MemoryFiles::RenameFile(const Text& from, const Text& to) {
    std::lock_guard guard(lock);
    if (crashed) return {FileResult::Failed};
    if (!entries.contains(from.View())) return {FileResult::Missing};
    std::string source = from.ToString(), target = to.ToString();
    if (source == target) return {};
    auto there = entries.find(target);
    // A folder cannot move into itself. This also keeps the keys added in the loop below out of
    // the range being walked.
    if (target.starts_with(source + "/") || !MakeParents(target)) return {FileResult::Failed};
    // Only a file may replace something, and only another file.
    if (there != entries.end() && (there->second.isFolder || entries[source].isFolder)) return {FileResult::Failed};
    entries[target] = std::move(entries[source]);
    entries.erase(source);
    // The map is sorted, so everything inside the folder stands together and the loop can stop at
    // the first other path. Renaming "a/b" to "c" turns "a/b/x" into "c/x".
    for (auto inside = entries.lower_bound(source + "/"); inside != entries.end();) {
        if (!inside->first.starts_with(source + "/")) break;
        entries[target + inside->first.substr(source.size())] = std::move(inside->second);
        inside = entries.erase(inside);
    }
    return {};
}

FileResult MemoryFiles::DeleteTree(const Text& path) {
    std::lock_guard guard(lock);
    if (crashed) return {FileResult::Failed};
    entries.erase(path.ToString());
    // The slash keeps "save2" when "save" is deleted. A path that does not exist also counts as
    // done.
    std::erase_if(entries,
                  [below = path.ToString() + "/"](const auto& entry) { return entry.first.starts_with(below); });
    return {};
}

FileResult MemoryFiles::MakeFolder(const Text& path) {
    std::lock_guard guard(lock);
    // The added slash makes MakeParents create the last part as well: "a/b/" gives "a" and "a/b".
    // A folder that exists already is fine.
    return {!crashed && MakeParents(path.ToString() + "/") ? FileResult::Done : FileResult::Failed};
}

std::optional<FileEntry> MemoryFiles::FindEntry(const Text& path) {
    std::lock_guard guard(lock);
    if (LiesElsewhere(path)) return builtIn->Find(path);
    auto found = entries.find(path.View());
    if (found == entries.end()) return {};
    const Entry& entry = found->second;
    return FileEntry{path, entry.isFolder, static_cast<int64_t>(entry.content.size()), entry.changed};
}

std::vector<FileEntry> MemoryFiles::ListFolder(const Text& folder, bool recursively) {
    std::lock_guard guard(lock);
    if (LiesElsewhere(folder)) return recursively ? builtIn->ListAll(folder) : builtIn->List(folder);
    std::vector<FileEntry> inside;
    std::string start = folder.ToString() + "/";
    for (const auto& [path, entry] : entries) {
        if (!path.starts_with(start)) continue;
        // Another slash after the start means the entry lies deeper. The path comes from the map,
        // so FindEntry has an answer to dereference.
        if (recursively || path.find('/', start.size()) == std::string::npos) inside.push_back(*FindEntry(path));
    }
    return inside;
}

// False when a file stands where a folder is needed.
bool MemoryFiles::MakeParents(TextView path) {
    for (size_t end = path.find('/'); end != TextView::npos; end = path.find('/', end + 1)) {
        // An existing entry is left as it is, so a folder keeps its time.
        auto [parent, isNew] = entries.try_emplace(std::string(path.substr(0, end)), Entry{true, {}, time});
        if (!parent->second.isFolder) return false;
    }
    return true;
}

FileResult MemoryFiles::Replace(const Text& path, Bytes content) {
    if (crashed) return {FileResult::Failed};
    auto old = entries.find(path.View());
    if (old != entries.end() && old->second.isFolder) return {FileResult::Failed};
    // Negative when the file shrinks: 40 bytes over 100 give -60, which returns 60 bytes to the
    // free space below.
    int64_t grown = static_cast<int64_t>(content.size() - (old == entries.end() ? 0 : old->second.content.size()));
    if (freeSpace >= 0 && grown > freeSpace) return {FileResult::DiskFull};
    if (!MakeParents(path)) return {FileResult::Failed};
    // A negative value means no limit and must stay untouched.
    if (freeSpace >= 0) freeSpace -= grown;
    entries[path.ToString()] = {false, std::move(content), time};
    return {};
}

}  // namespace engine
