// The stories, the intro, the book of the restaurants and the request for a rating.
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "engine/ui/screen_points.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_common.h"
#include "game/services/intro/cg_subtitles.h"
#include "game/services/intro/cg_video_manager.h"
#include "game/services/rating/rate_us_controller.h"
#include "game/services/story/ui_story_controller.h"
#include "game/services/story_sub_system.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"
#include "game/ui/ui_root.h"
#include "tests/home/at_home.h"
#include "tests/support/fake_services.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"

namespace home {
namespace {

const Text StoryWords = Windows + "UIStory(Clone)/Dialog/BottomGroup/DialogGroup/";
const Text StoryMask = Windows + "UIStory(Clone)/Dialog/MaskButton";

// The same two-line story is ended in four ways: read to its end, skipped by the button, skipped
// by the back key, or broken off because its second line has no speaker. Each has to call both
// callbacks once, in the same order, and leave the home free for taps.
TEST(AStory, CallsBackOnceWhicheverWayItEndsAndIsNotToldAgain) {
    enum Way { ReadOn, Skip, BackKey, SpeakerMissing };
    for (Way way : {ReadOn, Skip, BackKey, SpeakerMissing}) {
        SCOPED_TRACE(way);
        Text rows =
            R"([{"id": 1001, "next_id": 1002, "triggerPosition": 7, "triggerParam": "5", "role_id": 1, "role_param": "talk",
                         "position": 1, "en": "UI_button_ok"},
                        {"id": 1002, "next_id": 1003, "role_param": "talk", "en": "UI_story_skip", "role_id": )" +
            Text(way == SpeakerMissing ? "99" : "2") + "}]";
        AtHome game(
            {.pastLevel = 1011,
             .around = [&](TestGame& around) { around.assets.Put("Configs/GlobalAndDecoration/story.json", rows); },
             .isTaught = true});
        std::string calls;
        // Returns whether a story began. The callbacks write into one string, so the order and the
        // number of the calls can be compared at once.
        auto tell = [&] {
            return Doors::Story(
                StoryTrigger::FinishNode, "5", [&](bool played) { calls += played ? "played " : "none "; },
                [&](bool) { calls += "guide "; });
        };
        ASSERT_TRUE(tell());
        game.Tick();
        // Only one tick has passed, so this tap must not turn the line; Rosa still speaks. The
        // same tap after half a second goes on to the second line.
        game.Tap(StoryMask);
        EXPECT_EQ(game.TextOf(StoryWords + "LeftCharacterNameGroup/BgImage/NameText"), "Rosa") << "too early to go on";
        game.Run(0.5f);
        game.Tap(StoryMask);
        game.Run(0.5f);
        if (way == ReadOn) {
            EXPECT_EQ(game.TextOf(StoryWords + "RightDialogGroup/DialogText"), "Skip");
            game.Tap(StoryMask);
            // Whatever this second tap meets, the callbacks must not be heard twice.
            game.Tap(StoryMask);
        }
        if (way == Skip) game.Tap(StoryWords + "RightDialogGroup/SkipButton");
        if (way == BackKey) game.PressBack();
        game.Run(2);
        EXPECT_EQ(calls, "played guide ");
        EXPECT_TRUE(!StorySubSystem::Instance().IsShowing() && game.TakesTaps());
        // Reading on reports the story alone, while the button and the back key add the step at
        // which it was left, here the second line.
        if (way != SpeakerMissing)
            EXPECT_EQ(Reported("Story story_id"),
                      Lines{way == ReadOn ? "Story story_id=1001 triggerposition=7"
                                          : "Story story_id=1001 triggerposition=7 skip_step=2"});
        // That the story was told must be in the files before the crash. Otherwise it would begin
        // again after the restart, and tell() would return true.
        game.files.CrashNow();
        game.Restart();
        EXPECT_FALSE(tell());
        // With nothing to tell, the callbacks still come, the first now with false, so whoever
        // waits for them can go on.
        EXPECT_EQ(calls, "played guide none guide ");
    }
}

// The end of stage 10102 starts a chain: its story, the window that unveils the new area, then the
// story of area 102. FollowGuides carries the player through the parts that want taps, and the
// back key closes the window between them.
TEST(AStory, OfAnAreasLastStageUnveilsTheNextArea) {
    AtHome game({.pastLevel = 1011, .isTaught = true});
    StorySubSystem::Trigger(StoryTrigger::FinishStage, "10102");
    FollowGuides(game, 4);
    ASSERT_TRUE(IsUp<UIWorldNewAreaUnlockController>());
    game.PressBack();
    FollowGuides(game, 4);
    EXPECT_TRUE(StorySubSystem::IsStoryFinished(StoryTrigger::UnlockNewArea, "102") && game.TakesTaps());
}

// Walks through the real tables instead of rows made for a test, so a mistake in the data shows up
// here with the id of its line. A next_id of 0 ends a story; any other has to name an existing
// line.
TEST(TheShippedStories, HaveTheirSpeakersAndPicturesAndEndEveryArea) {
    AtHome game;
    ResourcesManager& resources = ResourcesManager::Instance();
    GlobalConfigManager& tables = GlobalConfigManager::Instance();
    for (const TableStory& line : TableManager::Instance().GetTable<TableStory>()) {
        const TableStory_Role* role = tables.GetTableRole(line.role_id);
        // This has to stop the test at once, as role is dereferenced just below.
        ASSERT_TRUE(role && (line.next_id == 0 || tables.GetTableStory(line.next_id))) << line.id;
        Ref<Node> speaker = CreateFromTemplate("Character/" + role->skeleton_file_name, nullptr);
        ASSERT_TRUE(speaker) << line.id;
        // The role_param of a line names the motion its speaker plays, so the figure has to know
        // it.
        EXPECT_TRUE(speaker->GetBelow<Figure>()->Play(line.role_param, true)) << line.id;
        // The picture itself isn't used here. Only the check of game.errors at the end can tell
        // that one couldn't be loaded.
        if (!line.bgImage.IsEmpty()) resources.GetSpriteVariant("UIStory_Portrait", line.bgImage);
    }
    for (const auto& [id, area] : DecoWorld::AreaLib()) {
        if (area->IsThemeArea()) continue;
        const TableStory* last = tables.GetTableStory(area->Config.storyId);
        // An area's story has to hang on the last of its stages; with any other it would come
        // before the area is finished.
        EXPECT_TRUE(last && last->triggerParam == ToText(area->Config.stages.back())) << id;
    }
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(TheIntro, PlaysOnceAndLeavesTheTownUncoveredHoweverItEnds) {
    for (TextView ending : {"Finished", "Skip", "Failed"}) {
        SCOPED_TRACE(ending);
        bool isLost = ending == "Failed";
        HomeGame game({.around =
                           [=](TestGame& around) {
                               // The film is taken away before the game starts, so the intro fails
                               // when it tries to open it.
                               if (isLost) around.assets.Lose("CG/UICGVideo.xml");
                           },
                       .isTaught = true});
        game.Run(2, 0.05f);
        EXPECT_NE(CGVideoManager::Instance().IsVideoPlaying(), isLost);
        if (!isLost) {
            EXPECT_TRUE(game.TextOf("Main/UI/Canvas/UICGVideo(Clone)/Text2").View().starts_with("Every autumn"));
            EXPECT_FALSE(WantedTap()) << "it can't be skipped yet";
        }
        if (ending == "Skip") {
            // With the 2 seconds above, 6 have passed by now and the button can be tapped.
            game.Run(4, 0.05f);
            game.Tap("Main/UI/Canvas/UICGVideo(Clone)/SkipButton");
            EXPECT_FALSE(CGVideoManager::Instance().IsVideoPlaying());
        }
        // Long enough for the untouched film to run out; the other two endings only wait here. All
        // three must lead on to the first story, with the black mask gone.
        game.Run(15, 0.05f);
        EXPECT_EQ(Reported(Text("FteAnimation") + ending).size(), 1);
        EXPECT_TRUE(IsUp<UIStoryController>() && !UIRoot::Instance().worldRoot->Find("BlackMask")->IsActive());
        game.PressBack();
        game.Run(1);
        EXPECT_TRUE(Home()) << "the back key skips a story without the home screen";
        game.Restart();
        // The reports are kept over the restart, so a second playing would make this 2. The failed
        // intro counts as played too and isn't tried again.
        EXPECT_EQ(Reported("FteAnimationStart").size(), 1);
    }
}

// The flag set at the end of a visit makes the intro play again after the restart. The count of
// diamond changes must stay at 2 all the same, since the present belongs to the account and not to
// the playing.
TEST(TheIntro, BringsThePresentForABoundAccountOnceHoweverOftenItPlays) {
    HomeGame game({.before = [] { GetStorage<StorageCommon>().FacebookId = "1001"; }, .isTaught = true});
    for (int visit = 0; visit < 2; ++visit) {
        game.Run(2, 0.05f);
        EXPECT_TRUE(CGVideoManager::Instance().IsVideoPlaying());
        EXPECT_EQ(Reported("ItemChange Diamond").size(), 2) << "a new player's, and the present";
        GetStorage<StorageGlobal>().Extension.Set("CanShowCG", "true");
        game.Restart();
    }
}

TEST(TheIntro, ReadsItsSubtitlesForgivingly) {
    // The text mixes the three kinds of line ends, a stray line, a block without a time, and both
    // comma and point before the fractions. Only the blocks "one", "two" and "three" must come
    // out.
    CGSubtitleParser file(
        "stray\r\n1\r\nno time\r\n00:00:01,500 --> 00:00:04,000\r\none\r\n\r\n2\r00:00:04.0 --> 00:00:05\rtwo\r\r"
        "3\n00:01:00,000 --> 01:00:00,000\nthree");
    // The parser moves on by one block a call, so the times have to rise and the same time can
    // give two answers: at 61 it first gives "two", though that ended at 5, then "three". Before
    // the first block the key is empty, a block begins exactly at its start, 1.5, and at 3600, the
    // end of the last, there is none.
    for (auto [time, key] : {std::pair{1.4, ""}, {1.5, "one"}, {61, "two"}, {61, "three"}, {3600, "none"}})
        EXPECT_EQ(file.GetForTime(time).value_or(SubtitleBlock{.Key = "none"}).Key.View(), key) << time;
}

TEST(TheBookOfStories, OpensAtTheFirstUnreadOneAndTellsWhatOpensTheOthers) {
    const Text book = Windows + "UIStoryList(Clone)/Root/";
    AtHome game({.pastLevel = 2011});
    // Opening the book marks a story as read, so the second visit opens at the second story. At
    // the third nothing unread is left: the button's count falls from 1 to 0, and the book stays
    // at the second.
    for (const char* title : {"Where it all began", "Breakfast in colour", "Breakfast in colour"}) {
        EXPECT_EQ(HomeButtons::EntryOf(HomeButton::Stories).count(), Reported("OpenStorysummary").size() < 2);
        game.Press(Home()->node->FindDescendant("StoryButton")->Path());
        EXPECT_EQ(game.TextOf(book + "ContentGroup/Title"), title);
        Ref<Node> locked = game.Find(book + "StoryLevelScrollView/Viewport/Content")->Child(2);
        // The locked entry is tapped at its place on the screen, so the tap goes through whatever
        // lies there. The hint it brings is up after half a second and gone after two.
        game.Tap(WorldToScreen(locked->WorldCentre(), UIRoot::Instance().mUICamera));
        game.Run(0.5f);
        EXPECT_EQ(*locked->Find("StoryLock/TabImage")->GetBelow<Label>()->text,
                  "Win this first:\nLevel " + CommonUtils::GetDisplayIDByLevelId(3011));
        game.Run(1.5f);
        EXPECT_FALSE(locked->Find("StoryLock/TabImage")->IsActive());
        game.Restart();
    }
}

// For either answer: no request after a loss, one after a win, none again on the same day, one on
// the next day, and none once it was answered. Closing the window is no answer, but "later" is.
TEST(TheRequestForARating, ComesAfterAWinOnceADayUntilItIsAnswered) {
    for (TextView answer : {"FirstButton", "LaterButton"}) {
        AtHome game({.pastLevel = 5061});
        game.ComeBackAfter(24);  // the clock begins on day 0, which stands for never
        auto asksAfter = [&](bool isWin) {
            Teaching::Instance().IsOff = false;
            ClientMgr::Instance().IsLastLevelSuccess = isWin;
            PopupManager::Instance().Run(PopupStage::CheckRateLikeBind);
            game.Run(1);
            return IsUp<RateUsController>();
        };
        EXPECT_FALSE(asksAfter(false));
        ASSERT_TRUE(asksAfter(true));
        game.Press(Windows + "RateUs(Clone)/RateUs/close");
        EXPECT_FALSE(asksAfter(true));
        game.ComeBackAfter(24);
        ASSERT_TRUE(asksAfter(true));
        game.Press(Windows + "RateUs(Clone)/RateUs/" + answer);
        // The store's review is launched once for the first button and not at all for the other.
        EXPECT_EQ(game.services.review.launches, answer == "FirstButton");
        game.ComeBackAfter(24);
        EXPECT_FALSE(asksAfter(true));
    }
}

}  // namespace
}  // namespace home
