/*
 * Sets texts before and after the storage is initialised, then restarts. Those set too early are
 * gone, and under one key the later four replace the earlier. The short run before the restart
 * lets the save be written.
 */
#include "game/save/extension_data.h"

#include <gtest/gtest.h>

#include "game/save/storage_manager.h"
#include "tests/support/test_game.h"

namespace save {

TEST(ExtensionData, TheLastTextsUnderAKeyAreSaved) {
    TestGame game;
    CommonUtils::SetExtensionData("early", "a", "b", "c", "d");
    StorageManager::Instance().Init();
    CommonUtils::SetExtensionData("note", "a", "b", "c", "d");
    CommonUtils::SetExtensionData("note", "e", "f", "g", "h");
    game.Run(0.1f);
    game.Restart();
    StorageManager::Instance().Init();
    EXPECT_FALSE(CommonUtils::GetExtensionData("early"));
    ASSERT_TRUE(CommonUtils::GetExtensionData("note"));
    EXPECT_EQ(Text(CommonUtils::GetExtensionData("note")->Parm4), "h");
}

}  // namespace save
