#include "engine/platform/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

FolderLock::FolderLock(const Text& folder) {
    if (folder.IsNone()) return;
    std::error_code ignored;  // the open below tells
    std::filesystem::create_directories(folder.ToString(), ignored);
    file = open(folder.Chars(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0)
        throw Error(Format("The player's folder {0} can't be opened: {1}", folder, TextView(std::strerror(errno))));
    // A file system that has no locks is no reason not to play.
    if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(file);
    throw Error("The game is already running");
}

FolderLock::~FolderLock() {
    if (file >= 0) close(file);
}

}  // namespace engine
