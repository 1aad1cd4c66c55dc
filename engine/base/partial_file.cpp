/*
 * Appends the pieces of a download to a file and keeps its size in step, so that the next attempt
 * can ask for the rest.
 */
#include "engine/base/partial_file.h"

namespace engine {

constexpr int PartialContent = 206, RangeNotSatisfiable = 416;

PartialFile::PartialFile(Files& files, Text path) : files(files), path(std::move(path)) {
    if (std::optional<FileEntry> found = files.Find(this->path)) size = found->size;
}

FileResult PartialFile::Append(const HttpAnswer& batch) {
    // Only the first batch decides: discarding at a later one would lose what this attempt has
    // written.
    if (std::exchange(isFirstBatch, false) && batch.status != PartialContent) Discard();
    FileResult written = files.Append(path, batch.body);
    if (written) size += static_cast<int64_t>(batch.body.size());
    return written;
}

void PartialFile::HearEnd(const HttpAnswer& end) {
    if (end.status == RangeNotSatisfiable) Discard();
}

void PartialFile::Discard() {
    files.Delete(path);
    size = 0;
}

}  // namespace engine
