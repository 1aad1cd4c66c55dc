/*
 * Edits values through the in-game inspector, with GuiHand tapping and typing as a player would,
 * and checks the values behind it. Two tests use the inspector in a running home, for the save and
 * for the debug switches. The others draw one value with Looking, whose widgets are named by their
 * path from "it", such as it.numbers.1 for the second element.
 */
#include <gmock/gmock.h>

#include "engine/base/record.h"
#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "game/debug/inspector/in_game_mem_inspector.h"
#include "game/debug/inspector/mb_code_mem_inspector.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/storage_cook.h"
#include "tests/debug/gui_hand.h"
#include "tests/home/at_home.h"

namespace debug::inspector_test {

struct InspectedSample {
    int small = 7;
    int64_t large = 7;
    Text words;
    List<int> numbers;
};
RECORD(InspectedSample)

// An inspector of one value.
struct Looking : TestGame {
    Subject value;
    Inspector inspector;
    GuiHand hand{*this, Node::Create("Host")};

    // The drawing lambda reads value afresh each time, so a test can swap the subject after
    // construction.
    explicit Looking(Subject shown = Text("")) : value(shown) {
        ImmediateGui::Create(hand.host, 1)->contents = [this] { inspector.Inspect("It", "it", value); };
    }
};

TEST(TheInspector, ChangesTheSaveForGood) {
    home::AtHome game;
    InGameMemInspector::SetOn(true);
    GuiHand hand{game, Scene::Current().First<MBCodeMemInspector>()->node};
    hand.Tap("StorageCook");
    game.Run(2, 0.1f);
    hand.Type("StorageCook.FragmentCount", "13");
    game.Run(2, 0.1f);
    game.Restart();
    // Read after a restart, the 13 must have come from the save and not from memory.
    EXPECT_EQ(GetStorage<StorageCook>().FragmentCount, 13);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheInspector, TurnsTheSwitchesOfTheTools) {
    home::AtHome game;
    EXPECT_FALSE(home::IsShownAtHome("LeftGroup/HourlyBonusButton"));
    InGameMemInspector::SetOn(true);
    GuiHand hand{game, Scene::Current().First<MBCodeMemInspector>()->node};
    hand.Type("Input Type", "DebugModel");
    hand.Tap("DebugModel.DebugModel 0");
    hand.Tap("DebugModel.DebugModel 0.OpenAllModule");
    CookingDataUtils::BackToLogin();
    game.Run(4, 0.1f);
    EXPECT_TRUE(home::IsShownAtHome("LeftGroup/HourlyBonusButton"));
}

TEST(TheInspector, EditsNumbersTextsAndLists) {
    InspectedSample sample;
    Looking game{Inspected(sample)};
    game.hand.Tap("it");
    game.hand.Type("it.small", "many");
    game.hand.Type("it.large", "many");
    // "many" is no number: it turns the int into 0 but leaves the int64_t at 7.
    EXPECT_EQ(std::pair(sample.small, sample.large), std::pair(0, int64_t(7)));

    // words starts as none and has no field; the ± widget switches between none and a text.
    EXPECT_FALSE(game.hand.Sees("it.words"));
    game.hand.Tap("it.words±");
    game.hand.Type("it.words", "fennel");
    EXPECT_EQ(sample.words, "fennel");
    game.hand.Tap("it.words±");
    EXPECT_TRUE(sample.words.IsNone());

    sample.numbers = {4, 5};
    game.hand.Tap("it.numbers");
    // The # field is the length: 3 turns {4, 5} into {4, 5, 0}, and setting element 1 then gives
    // {4, 6, 0}.
    game.hand.Type("it.numbers#", "3");
    game.hand.Type("it.numbers.1", "6");
    EXPECT_EQ(sample.numbers, (List<int>{4, 6, 0}));

    // Whoever types a "12" doesn't mean the 1.
    game.hand.Tap("it.numbers#");
    Input::Current().ReportTyped("1");
    game.Run(0.1f);
    EXPECT_EQ(sample.numbers.size(), 3);
    // Return applies the length 1, which cuts the list to its first element.
    Input::Current().ReportKey("Return");
    game.Run(0.1f);
    EXPECT_EQ(sample.numbers, List<int>{4});
}

TEST(TheInspector, FoldsLongCollectionsIntoGroupsAndSearchesThem) {
    Map<int, int> squares;
    for (int number = 999; number >= 0; --number) squares[number] = number * number;
    Looking game{Inspected(squares)};
    game.hand.Tap("it");
    // A thousand entries open in two steps, by hundreds and then by tens.
    game.hand.Tap("it[900~999]");
    game.hand.Tap("it[990~999]");
    EXPECT_TRUE(game.hand.Sees("it.990"));
    EXPECT_FALSE(game.hand.Sees("it[0~29]"));

    game.hand.Type("it?", "77");
    game.Run(0.5f);
    EXPECT_TRUE(game.hand.Sees("it.177"));
    EXPECT_FALSE(game.hand.Sees("it.990"));
    // 28 characters become the first 12, three dots and the last 12.
    EXPECT_EQ(Inspector::CutName("abcdefghijklmnopqrstuvwxyz01"), "abcdefghijkl...qrstuvwxyz01");
}

TEST(TheInspector, ChangesNodesAndTheFieldsOfTheirComponents) {
    Looking game;
    Ref<Node> sign = Node::Create("Sign");
    Ref<Label> label = sign->Add<Label>();
    label->text = "old";
    game.value = sign;
    game.hand.Tap("it");
    game.hand.Type("it.position.y", "12.5");
    game.hand.Tap("it.active");
    game.hand.Tap("it.Label");
    game.hand.Type("it.Label.text", "new");
    EXPECT_EQ(sign->LocalPosition().y, 12.5f);
    EXPECT_FALSE(sign->IsActive());
    EXPECT_EQ(*label->text, "new");

    // The inspector still holds the destroyed node and must draw without its fields and without an
    // error.
    sign->DestroyNow();
    EXPECT_FALSE(game.hand.Sees("it.active"));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace debug::inspector_test
