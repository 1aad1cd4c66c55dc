/*
 * Checks notices about the town: the download of an area, the end of the levels won so far, and
 * the row of shields. The first two run in a full home and are worked by pressing their buttons,
 * while the shields need just a canvas. The cases keep their windows or rows between steps, so
 * later expectations build on earlier ones.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/ui/toggle.h"
#include "game/deco/notices/area_notices.h"
#include "game/deco/notices/shield_group_controller.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/extra_mode_manager.h"
#include "tests/home/at_home.h"

namespace home {

TEST(TheAreaDownloadNotice, FollowsItsTaskAndCompletesOnlyAFinishedOne) {
    AtHome game;
    Text notice = Windows + "NoticeDownloadArea(Clone)/NoticeDownloadArea/";
    Text calls = "";
    // Both callbacks write to the same text, so it shows their order as well as their number.
    auto open = [&] {
        Ref window = NoticeDownloadAreaController::Open();
        window->SetData(102, [&] { calls = calls + "closed "; }, [&] { calls = calls + "completed"; }, true);
        game.Run(0.5f);
        return window;
    };
    open();
    EXPECT_EQ(game.TextOf(notice + "MiddleGroup/ProgressText"), "0%");
    game.Press(notice + "TopGroup/CloseButton");

    auto task = std::make_shared<GroupTask>();
    // Hands the window a task of the test's own in place of the lookup. Without a task the first
    // window stayed at 0%; now it follows the task from tick to tick.
    open()->FindAreaGroupTask = [task](int) { return task; };
    task->DownloadProgress = 0.5f;
    game.Tick();
    EXPECT_EQ(game.TextOf(notice + "MiddleGroup/ProgressText"), "50.0%");
    task->Status = GroupTaskStatus::Finished;
    game.Tick();
    // Confirming a finished task closes the window and then completes, in this order. The first
    // window, closed by its button, gave only the closing call.
    game.Press(notice + "BottomGroup/ConfirmButton");
    EXPECT_EQ(calls, "closed closed completed");
}

// The stars lead to the level window as it is, the challenges to the same window with its
// challenge side turned on.
TEST(TheEndOfTheRoad, NamesWhatIsLeftToWinAndLeadsThere) {
    AtHome game({.pastLevel = 5061});
    Text notice = Windows + "UIWorldComingSoonNotice(Clone)/Root/";
    auto open = [&] {
        UIWorldComingSoonNoticeController::Open();
        game.Run(0.5f);
    };
    open();
    EXPECT_FALSE(game.Find(notice + "Goals/Events")->Find("Play")->IsActive()) << "none runs";
    game.Press(notice + "Goals/Stars/Play");
    ASSERT_TRUE(IsUp<LevelPropertyController>());
    game.Back();

    // The count of challenges below depends on this mode being unlocked, so it is checked before
    // the notice opens again.
    ASSERT_TRUE(ExtraModeManager::Instance().IsExtraModeUnlock(1));
    open();
    EXPECT_EQ(game.TextOf(notice + "Goals/Challenges/Text"), "Challenges left today: 12") << "three in each of four";
    game.Press(notice + "Goals/Challenges/Play");
    ASSERT_TRUE(IsUp<LevelPropertyController>());
    Ref<Node> window = UIManager::GetOpenedWindow<LevelPropertyController>()->node;
    EXPECT_TRUE(window->FindDescendant("ChallengeToggle")->Get<Toggle>()->IsOn());
}

TEST(TheShields, FillFromTheLeftAndEmptyFromTheRight) {
    TestGame game;
    Ref<Node> row = CreateFromTemplate("town/shields", game.AddCanvas());
    // Each step works on the row the last one left. Taking from an empty row and adding to a full
    // one change nothing, an overflowing add is ignored even with room left, and a removal turns
    // ooo into oo-.
    struct {
        bool isAdd, isOverflow;
        const char* shown;
    } steps[] = {{false, false, "---"}, {true, false, "o--"}, {true, true, "o--"},  {true, false, "oo-"},
                 {true, false, "ooo"},  {true, false, "ooo"}, {false, false, "oo-"}};
    for (const auto& step : steps) {
        row->Get<ShieldGroupController>()->LocalShieldChange(step.isAdd, step.isOverflow);
        std::string shown;
        for (Ref<Node> slot : row->Children()) shown += slot->Find("EnabledImage")->IsActive() ? 'o' : '-';
        EXPECT_EQ(shown, step.shown);
    }
}

}  // namespace home
