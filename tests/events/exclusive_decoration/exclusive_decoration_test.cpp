/*
 * Plays the exclusive decoration event from unveiling a prize to claiming it, partly through its
 * windows and partly through Exclusive() directly. GalleryGame serves a gallery of two steps and
 * waits for the event's window, so tests begin with that open. From there a step goes through
 * Counting and Done to the claim, which gives a decoration or, where none can be had, red gems.
 * Restarts and a crash in between show what has been saved.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"
#include "game/events/exclusive_decoration/exclusive_prizes.h"
#include "game/events/exclusive_decoration/exclusive_windows.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::exclusive_decoration::gallery_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr int FlowerStall = 1010043, PostOffice = 1010053;

// Two steps: a win, then two dishes. The other tasks have their kind as id, and 3 as target; but kind 5 has a level.
constexpr const char* SmallGallery = R"({
  "activityconfig": [{"Id": 1, "OpenType": [1], "OpenTypeParam": [1051], "ResCountList": [5, 15], "Task": "11#12"}],
  "taskconfig": [{"Id": 11, "Desc": "UI_exclusiveDeco_task_wins", "TaskType": 1, "TaskParam": "1"},
    {"Id": 12, "Desc": "UI_exclusiveDeco_task_dishes", "TaskType": 3, "TaskParam": "2"},
    {"Id": 1, "TaskType": 1, "TaskParam": "3"}, {"Id": 2, "TaskType": 2, "TaskParam": "3"},
    {"Id": 3, "TaskType": 3, "TaskParam": "3"}, {"Id": 4, "TaskType": 4, "TaskParam": "3"},
    {"Id": 5, "TaskType": 5, "TaskParam": "1062"}, {"Id": 6, "TaskType": 6, "TaskParam": "3"},
    {"Id": 7, "TaskType": 7, "TaskParam": "3"}]})";

struct GalleryGame : EventGame {
    GalleryGame()
        : EventGame(EActivityType::OPS_EVENT_TYPE_EXCLUSIVE_DECORATION,
                    {.pastLevel = 1051,
                     .around = [this](TestGame&) { realServer.data.Put("events/57.json", SmallGallery); }}) {
        RunUntil(IsUp<ExclusiveDressUpController>);
    }
    // Returns once the task is Counting, since progress made before the unlock is not counted.
    void Unveil(TextView frame) {
        Use(frame);
        RunUntil([] { return StateOf(*Exclusive().GetTaskData()) == TaskState::Counting; });
    }
};

DecoItem& Item(int id) { return *DecoWorld::ItemLib().Get(id); }

// Buys the place and puts another item there, 1010041 for 1010043, so that a test can tell whether
// the prize itself has been placed later.
void BuildPlaceOf(int itemId) {
    Item(itemId).Node->Buy();
    Item(itemId).Node->ChangeItem(itemId - 2);
}

// One call is one dish, so the second step with its TaskParam of 2 needs two calls.
void ServeDish() { GameEventDispatcher::Instance().Dispatch(GameEventConst::C_ProvideFood, 1, nullptr); }

TEST(TheGallery, LendsALookUntilItIsEarnedAndPaysRedGemsWhereNoneIsLeft) {
    GalleryGame game;
    BuildPlaceOf(FlowerStall);
    EXPECT_FALSE(game.Seen("ExclusiveDressUp(Clone)/Root/CloseButton"));
    // A tap on the second frame first must not stop the first frame from being unveiled with the
    // first step's task.
    game.Use("MainGroup/Item2");
    game.Unveil("MainGroup/Item1");
    EXPECT_EQ(game.Reads("Item1/Plaque/ExplainText"), "Win 1 levels");
    EXPECT_TRUE(Item(FlowerStall).IsFreeTrial());
    // The search button leads into the town and the back button returns to the window, whose play
    // button must still work after that.
    game.Use("Item1/Prize/SearchButton");
    game.Use("BackButton");
    game.Use("ExclusiveDressUp(Clone)/Root/PlayButton");
    EXPECT_TRUE(game.Seen("State1/PlayButton")) << "of the level window";
    game.PressBack();
    game.Run(1, 0.1f);
    EXPECT_FALSE(game.Seen("ExclusiveDressUpButton(Clone)/Root/RedPoint"));

    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    auto isPlaced = [] { return Item(FlowerStall).Node->CurrentItem()->Id == FlowerStall; };
    // Stays empty until the popup stage below has run, so "never asked" and "asked too early" can
    // be told apart.
    std::optional<bool> wasPlacedBeforeNextPopup;
    // Entered before the claim, so that it is there when the popups go on. It notes whether the
    // look stood in the town at that moment.
    PopupManager::Enter(PopupStage::CheckAutoOpenDecorationShop, [&](const HomeArrival&) {
        wasPlacedBeforeNextPopup = isPlaced();
        return PopResult::False;
    });
    game.Use("ClaimButton");
    EXPECT_TRUE(Item(FlowerStall).IsOwned()) << "before any window has been closed";
    EXPECT_FALSE(Item(FlowerStall).IsFreeTrial());
    game.CloseRewards();
    game.RunUntil(isPlaced);
    game.RunUntil([&] { return wasPlacedBeforeNextPopup.has_value(); });
    EXPECT_EQ(wasPlacedBeforeNextPopup, true) << "or it would hide the town";
    EXPECT_TRUE(game.Seen("ExclusiveDressUpButton(Clone)/Root/RedPoint")) << "the next one is to be unveiled";

    game.Restart();
    // Read before the second claim. The one place that was built already has its look, so this
    // step pays the second ResCountList value, 15, in red gems.
    int redGems = Held(ResourceId::RedGem);
    game.Unveil("MainGroup/Item2");
    EXPECT_EQ(game.Reads("Item2/Prize/NumText"), "×15");
    ServeDish();
    ServeDish();
    game.Use("ClaimButton");
    game.CloseRewards();
    // A second claim of the same step must pay nothing: the sum below is 15 more, not 30.
    Exclusive().Claim();
    EXPECT_EQ(Held(ResourceId::RedGem), redGems + 15);
    EXPECT_FALSE(Exclusive().CanShowRedPoint());
    EXPECT_THAT(Reported("ExclusiveDecoration Reward"), ElementsAre(HasSubstr("[1]"), HasSubstr("[2]")));
    EXPECT_THAT(game.errors, IsEmpty());
}

// A look on trial is lent, so something has to take it back at some point. Here he placed it
// himself before earning it, and neither the claim nor the restart may put the old look back.
TEST(TheGallery, LeavesALookStandingThatHePutUpOnTrialAndThenEarned) {
    GalleryGame game;
    BuildPlaceOf(FlowerStall);
    game.Unveil("MainGroup/Item1");
    Item(FlowerStall).Node->ChangeItem(FlowerStall);
    // Meets the first task, one win, without playing a level.
    Exclusive().SetTaskProgress(1);
    game.Use("ClaimButton");
    game.CloseRewards();
    // Waits until touches are let through again, so that the restart does not cut off what follows
    // the claim.
    game.RunUntil([] { return !TouchLock::IsHeld(); });
    game.Restart();
    EXPECT_EQ(Item(FlowerStall).Node->CurrentItem()->Id, FlowerStall);
}

// The back button from the town normally leads to the event's window again. Once the event has
// ended in the meantime, it must not.
TEST(TheGallery, StaysClosedWhenItEndsWhileHeLooksAtAPrizeInTheTown) {
    GalleryGame game;
    BuildPlaceOf(FlowerStall);
    game.Unveil("MainGroup/Item1");
    game.Use("Item1/Prize/SearchButton");
    game.End();
    game.Use("BackButton");
    EXPECT_FALSE(IsUp<ExclusiveDressUpController>());
}

TEST(TheGallery, CountsWhatEachKindOfTaskAsksFor) {
    GalleryGame game;
    // Plays one letter per event: w and l are a win and a loss of level 1061, L a loss of 1062, k
    // a like event with 2, o an order, d a dish. The tick after each lets the game react before
    // the next.
    auto play = [&](std::string_view steps) {
        EventDispatcher& bus = EventDispatcher::Instance();
        for (char step : steps) {
            if (step == 'w' || step == 'l') bus.DispatchEvent(LevelResultEvent(1061, step == 'w'));
            if (step == 'L') bus.DispatchEvent(LevelResultEvent(1062, false));
            if (step == 'k') bus.DispatchEvent(LikeReceivedEvent(2, false));
            if (step == 'o') GameEventDispatcher::Instance().Dispatch(GameEventConst::C_OrderFinish, nullptr);
            if (step == 'd') ServeDish();
            game.Tick();
        }
    };
    TaskData& task = *Exclusive().GetTaskData();
    play("w");
    EXPECT_EQ(task.TaskProgress, 0) << "nothing counts before the unlock";
    UIManager::CloseWindow<ExclusiveDressUpController>();
    // The cases mix in events that the kind must ignore. Kind 4 adds the 2 of each like, so two
    // likes give 4 and pass the target of 3. Kind 5 is done by a result in its level 1062, even a
    // loss, with progress left at 0. Kind 6 keeps its wins over a loss, while kind 7 starts again:
    // "wwlw" leaves 1. In "wwwl" the third win finishes kind 7, and the loss clears the progress
    // but not the Done state.
    struct Case {
        int kind;
        const char* steps;
        int progress;
        bool isDone;
    } cases[] = {{1, "wlwodk", 2, false}, {2, "oowdko", 3, true}, {3, "dwok", 1, false},
                 {4, "kwodk", 4, true},   {5, "wl", 1, false},    {5, "L", 0, true},
                 {6, "wwlw", 3, true},    {7, "wwlw", 1, false},  {7, "wwwl", 0, true}};
    for (const Case& one : cases) {
        SCOPED_TRACE(testing::Message() << one.kind << one.steps);
        // All cases share one TaskData, so state and progress are set back by hand before the kind
        // is changed.
        task.State = int(TaskState::Counting);
        task.TaskProgress = 0;
        Exclusive().SetTaskId(one.kind);
        play(one.steps);
        EXPECT_EQ(task.TaskProgress, one.progress);
        EXPECT_EQ(StateOf(task) == TaskState::Done, one.isDone);
    }
}

TEST(TheGallery, ChoosesAmongTheLooksThatHeLacksAndHasThePlaceFor) {
    GalleryGame game;
    // No place has been built yet, so there is nothing to choose from. The flag then picks between
    // two separate groups, with the flower stall in one and the post office in the other.
    EXPECT_THAT(PrizesToBeHad(false), IsEmpty());
    BuildPlaceOf(FlowerStall);
    BuildPlaceOf(PostOffice);
    EXPECT_THAT(PrizesToBeHad(true), ElementsAre(FlowerStall));
    EXPECT_THAT(PrizesToBeHad(false), ElementsAre(PostOffice));
    Item(PostOffice).Buy();
    EXPECT_THAT(PrizesToBeHad(false), IsEmpty());
}

TEST(TheGallery, DrawsNoOtherPrizeForAKillRightAfterTheUnveiling) {
    GalleryGame game;
    game.Unveil("MainGroup/Item1");
    // The crash follows the unveiling at once, so the Counting state must already have been
    // written by then. Otherwise the next start could draw again.
    game.files.CrashNow();
    game.Restart();
    game.errors.clear();  // of the dying game, which could write nothing
    EXPECT_EQ(StateOf(*Exclusive().GetTaskData()), TaskState::Counting);
}

TEST(TheGallery, OutlivesAnEndInTheUnveilingAndPaysOnceWhatWasLeftAtItsOwnEnd) {
    GalleryGame game;
    // Starts the unveiling and restarts after a short run. The frame must still be there to unveil
    // afterwards.
    Exclusive().PlayAnimation();
    game.Run(2, 0.1f);
    game.Restart();
    game.Unveil("MainGroup/Item1");
    Exclusive().SetTaskProgress(1);
    int redGems = Held(ResourceId::RedGem);
    game.End();
    // The finished but unclaimed step is paid at the first start after the end: 5 red gems, the
    // first ResCountList value, as no place was built. The second start must find it paid and add
    // nothing.
    for (int start = 0; start < 2; ++start) {
        game.Restart();
        game.Run(2, 0.1f);
        EXPECT_EQ(Held(ResourceId::RedGem), redGems + 5);
    }
}

}  // namespace events::exclusive_decoration::gallery_test
