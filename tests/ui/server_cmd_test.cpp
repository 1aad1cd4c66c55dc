/*
 * Shows a checksum error and reads the hint window that opens, to make sure that the player gets a
 * general sentence and not a raw text key.
 */
#include "game/ui/spare/server_cmd.h"

#include <gtest/gtest.h>

#include "engine/ui/label.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_public_text_fly_controller.h"
#include "tests/support/running_game.h"

namespace ui::server_cmd_test {

TEST(AServerError, WithoutATextOfItsOwnIsToldInWordsAndNotAsAKey) {
    RunningGame game;
    ui::ServerCMD::ShowServerError(ErrorCode::ChecksumError);
    Ref<Node> hint = ui::UIManager::GetOpenedWindow<ui::UIPublicTextFlyController>()->node;
    EXPECT_EQ(*hint->GetBelow<Label>()->text, "Something went wrong. Please try again.");
}

}  // namespace ui::server_cmd_test
