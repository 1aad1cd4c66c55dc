// Keeps a second copy of the game off the player's files, for as long as this object or the process lives.
#pragma once

#include "engine/base/text.h"

namespace engine {

class FolderLock {
public:
    // An error when another copy has the folder. None locks nothing.
    explicit FolderLock(const Text& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

private:
    int file = -1;
};

}  // namespace engine
