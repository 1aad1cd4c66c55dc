/*
 * Checks that one process cannot lock the same folder twice while the first lock lives, that a
 * folder within it stays free, and that leaving the scope frees the lock.
 */
#include "engine/platform/folder_lock.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/error.h"

using namespace engine;

TEST(FolderLock, KeepsASecondCopyOutUntilTheFirstEnds) {
    std::string folder = testing::TempDir() + "saffron-lock-" + std::to_string(getpid());
    {
        FolderLock first(folder);
        EXPECT_THROW(FolderLock{folder}, Error);
        EXPECT_NO_THROW(FolderLock{folder + "/other device"});
    }
    EXPECT_NO_THROW(FolderLock{folder});
    std::filesystem::remove_all(folder);
}
