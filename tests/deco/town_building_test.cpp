// The town as a player builds it: by taps on bubbles, cells and buildings.
#include "engine/motion/animator.h"
#include "engine/ui/pointer.h"
#include "engine/world/renderer.h"
#include "game/deco/debug_building.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "game/ui/home_screen.h"
#include "tests/deco/town_game.h"
#include "tests/support/reports.h"

namespace deco::town_building_test {

// The ids are nested: an item's id is its place's id plus one digit, and the first three digits
// give the area. So 1010022 is a look of place 101002 in area 101.
constexpr int Diner = 101001, Fountain = 101002, FlowerBed = 101003, Rubbish = 101007;
// It ends in a slash because the tests append the path of a button to it.
const Text Picker = "Main/UI/Canvas/Root/UIWorldMain(Clone)/WorldBuildGroup/BuildGroup/";

struct Builder : TownGame {
    using TownGame::TownGame;

    static int Keys() { return UserDataMoudule::GetRes(ResourceId::Key); }
    static DecoUIStatus Mode() { return HomeScreen::Opened()->Status(); }
    // Collects the places that offer a bubble now. The ids come in the order in which NodeLib is
    // walked, and the tests compare them as ordered lists.
    static List<int> Bubbles() {
        List<int> nodeIds;
        // A place may have no bubble, or still refer to one that is gone, so both are ruled out.
        for (const auto& [nodeId, node] : DecoWorld::NodeLib())
            if (node->Graphic.BubbleButton && node->Graphic.BubbleButton->IsLive()) nodeIds.push_back(nodeId);
        return nodeIds;
    }
    // Reads the red channel of the first renderer of the current item, where 1 means undimmed. The
    // place needs a current item whose graphic is loaded, or there is nothing to read.
    static float Brightness(int nodeId) { return Place(nodeId).CurrentItem()->Graphic.Renders().front()->colour->r; }

    // Copies of one template share their path, so these go by the node.
    void TapOn(Ref<Node> target) {
        // The target's own camera makes the pixel, so the same method serves for bubbles, cells
        // and parts of a message.
        Tap(CameraOf(*target)->ToScreen(target->WorldCentre()).XY());
        Run(0.4f);
    }
    // The camera goes to the place first; otherwise its bubble could lie outside the screen, where
    // no finger reaches it.
    void TapBubble(int nodeId) {
        LookAt(nodeId);
        TapOn(Place(nodeId).Graphic.BubbleButton->node);
    }
    // Buying takes two taps: the first opens the bubble's message, the second hits the price in
    // it. The price lies inside the bubble, so the bubble must still exist after the first tap.
    // Without enough keys the second tap brings up the notice about them.
    void Pay(int nodeId) {
        TapBubble(nodeId);
        TapOn(Place(nodeId).Graphic.BubbleButton->node->Find("MessageGroup/consumablesBg"));
    }
    // Searches the cells that hang below the home screen now and returns null if none carries the
    // item. TapOn dereferences what it is given, so the picker must be open before the two are
    // combined.
    static Ref<Node> Cell(int itemId) {
        for (Ref<DecoItemCellController> cell : HomeScreen::Opened()->node->AllBelow<DecoItemCellController>())
            if (cell->Item()->Id == itemId) return cell->node;
        return nullptr;
    }
    // Runs on for 3.5 seconds, so that the building's motion and the camera's way to the next
    // place are over when the caller looks. A test that wants to see the effect itself has to tap
    // the button directly.
    void Confirm() {
        Tap(Picker + "DetermineButton/DetermineButton");
        Run(3.5f);
    }
    // Gives the name of the first active effect among the children of the place, or an empty text
    // if none plays. An effect that lingers can hide a later one, so callers let the old one run
    // out first.
    static Text EffectOn(int nodeId) {
        for (Ref<Node> part : Place(nodeId).SceneObject()->Children())
            if (part->IsActive() && part->Name().View().starts_with("Building_Particle")) return part->Name();
        return {};
    }
    // Nothing moves between press and release, so the game can take this for a long press and not
    // for a drag.
    void Hold(Vec2 pixel, float seconds) {
        Press(pixel);
        Run(seconds);
        Release(pixel);
    }
};

TEST(BuildingTheTown, AKeyBuysAPlaceAndThePlayerChoosesItsLook) {
    // The plan gives three keys and the Fountain costs one, so two must remain, also after the
    // restart below.
    Builder game({.has = "501,3"});
    EXPECT_EQ(game.Bubbles(), List({Diner, Fountain}));
    for (const char* price : {"LockIcon/Tag/Number", "MessageGroup/consumablesBg/NumberText"})
        EXPECT_EQ(*game.Place(Fountain).Graphic.BubbleButton->node->Find(price)->Get<Label>()->text, "1") << price;
    game.Pay(Fountain);
    EXPECT_EQ(game.Keys(), 2);
    // The keys need time to fly to the place before the picker opens.
    game.Run(2);
    ASSERT_EQ(game.Mode(), DecoUIStatus::Decoration);
    // The first look is put up as a preview before the player has chosen, and the bubbles stay
    // hidden while he chooses.
    EXPECT_EQ(game.ShownOn(Fountain), List{1010021});
    EXPECT_THAT(game.Bubbles(), testing::IsEmpty());

    // A tap on a cell swaps the building at once; Confirm then has to keep that look and not fall
    // back to the first one.
    game.TapOn(game.Cell(1010022));
    EXPECT_EQ(game.ShownOn(Fountain), List{1010022});
    game.Confirm();
    EXPECT_EQ(game.ShownOn(Fountain), List{1010022});
    EXPECT_EQ(game.Bubbles(), List{Diner});
    // Compared exactly, so the camera must have come to rest within the time that Confirm runs.
    EXPECT_EQ(game.ViewCentre(), game.Place(Diner).IconTipTransform()->Position().XY()) << "on to the next place";
    // SizeIs(1) and ElementsAre with a single matcher both demand exactly one report, so a
    // purchase that is reported twice fails here.
    EXPECT_THAT(Reported("PuchaseDecoration data1=101002"), testing::SizeIs(1));
    EXPECT_THAT(Reported("enter_room"), testing::ElementsAre(testing::HasSubstr("101002")));
    EXPECT_THAT(Reported("change_style"), testing::ElementsAre(testing::HasSubstr("1010022")));

    // A restart shows whether the choice and the price were saved, not merely displayed.
    game.Restart();
    game.Run(1.5f);
    EXPECT_EQ(game.ShownOn(Fountain), List{1010022});
    EXPECT_EQ(game.Keys(), 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(BuildingTheTown, AnOpenedBubbleStaysBelowTheBarsAtTheTownsUpperEdge) {
    Builder game;
    game.TapBubble(Fountain);
    // ViewSize is half the height of the view. Moving down by 0.9 of it would put the place 0.9 of
    // the way from the middle to the upper edge, at 375 + 337.5 = 712.5 pixels, so the icon has to
    // be held back to stay below 660.
    game.LookAt(game.ViewCentre() - Vec2{0, 0.9f * game.ViewSize()});
    Ref<Node> icon = game.Place(Fountain).Graphic.BubbleButton->node->Find("CheckedIcon");
    ASSERT_TRUE(icon->IsActiveInHierarchy());
    EXPECT_LT(CameraOf(*icon)->ToScreen(icon->WorldCentre()).y, 660) << "of 750, from below";
    // The message must still react where it has been moved to. This game has no keys, so the tap
    // leads to the notice.
    game.TapOn(icon->Parent()->Find("MessageGroup"));
    EXPECT_TRUE(UIManager::GetOpenedWindow<NoticeLackOfKeyController>());
}

TEST(BuildingTheTown, EachLookSpringsUpFromDustAndTheChosenOneIsCheered) {
    Builder game({.has = "501,3"});
    // The item must already have a scene object with an animator, so this is asked only about
    // looks that have been put up.
    auto motionOf = [](int itemId) { return DecoWorld::ItemLib().at(itemId)->SceneObject()->Get<Animator>()->State(); };
    game.Pay(Fountain);
    // Stops at the very frame in which the picker opens, after 120 frames at most. A fixed wait
    // could run past the start of the short effect that is checked 0.1 seconds later.
    for (int i = 0; i < 120 && game.Mode() != DecoUIStatus::Decoration; ++i) game.Tick();
    game.Run(0.1f);
    EXPECT_EQ(game.EffectOn(Fountain), "Building_Particle_first_choice(Clone)");
    EXPECT_EQ(motionOf(1010021), "first_Choice");
    game.Run(2.5f);
    EXPECT_EQ(game.EffectOn(Fountain), Text());

    game.TapOn(game.Cell(1010022));
    EXPECT_EQ(game.EffectOn(Fountain), "Building_Particle_choice(Clone)");
    EXPECT_EQ(motionOf(1010022), "Choice");
    // Lets the effect of the choice run out; EffectOn would otherwise still find it after the
    // confirmation.
    game.Run(2.5f);
    // Tapped directly, because Confirm would run on until the cheering is over.
    game.Tap(Picker + "DetermineButton/DetermineButton");
    game.Run(0.2f);
    EXPECT_EQ(game.EffectOn(Fountain), "Building_Particle_normal(Clone)");
    EXPECT_EQ(motionOf(1010022), "first_confirm");
    game.Run(3.5f);

    // Selects the look that already stands there; building it again must not raise dust.
    EventDispatcher::Instance().DispatchEvent(SelectItemEvent(Fountain, 1010022));
    game.Run(0.1f);
    EXPECT_EQ(game.EffectOn(Fountain), Text()) << "it stands there already";
}

TEST(BuildingTheTown, OneBubbleAtATimeAsksForKeys) {
    Builder game({.has = "501,3"});
    // With the Diner built, the FlowerBed is offered beside the Fountain, which gives the two
    // bubbles that this test needs.
    DebugBuildNode(game.Place(Diner));
    game.World().ShowBubble(true);
    game.TapBubble(Fountain);
    game.TapBubble(FlowerBed);
    auto asks = [](int nodeId) {
        return Builder::Place(nodeId).Graphic.BubbleButton->node->Find("MessageGroup")->IsActive();
    };
    EXPECT_TRUE(asks(FlowerBed));
    EXPECT_FALSE(asks(Fountain));
}

TEST(BuildingTheTown, WithoutKeysNothingIsBought) {
    Builder game;
    game.Pay(Fountain);
    EXPECT_TRUE(UIManager::GetOpenedWindow<NoticeLackOfKeyController>());
    EXPECT_FALSE(game.Place(Fountain).IsOwned());
}

TEST(BuildingTheTown, APlaceIsPaidOnceAlsoWhenTheGameEndsWhileTheKeysFly) {
    Builder game({.has = "501,3"});
    game.Pay(Fountain);
    // A second tap on the price, while the first payment is still under way, must not take another
    // key.
    game.TapOn(game.Place(Fountain).Graphic.BubbleButton->node->Find("MessageGroup/consumablesBg"));
    game.Restart();
    game.Run(1.5f);
    // After the restart a tap on the bubble is enough to reach the picker, since the place is
    // already bought. The keys end at 3 - 1 = 2.
    game.TapBubble(Fountain);
    game.Run(1);
    game.Confirm();
    EXPECT_TRUE(game.Place(Fountain).IsFinish());
    EXPECT_EQ(game.Keys(), 2);
}

TEST(BuildingTheTown, TheLastPlaceOfAnAreaIsCelebratedAndTheNextAreaUnveiled) {
    // The window can be closed by the back key or by a tap, and both ways must unveil the area and
    // give the touches back. Each round starts with a new game.
    for (bool byBackKey : {false, true}) {
        Builder game;
        for (Ref<DecoNode> node : game.Area(101).Nodes())
            if (node->Id != Rubbish) DebugBuildNode(*node);
        // The second restaurant opens only when the first is completed and its area is finished
        // too, so one half of that is arranged here.
        ClientMgr::Instance().DebugFinishMap(1);
        game.World().ShowBubble(true);
        // The game has no keys, so this place must be free: one tap on the bubble builds it,
        // without a price to confirm.
        game.TapBubble(Rubbish);
        EXPECT_TRUE(TouchLock::IsHeld());
        game.Run(4);
        ASSERT_TRUE(UIManager::GetOpenedWindow<UIWorldNewAreaUnlockController>());
        EXPECT_EQ(game.ShownOn(Rubbish), List{1010071});
        EXPECT_FALSE(game.Town().IsItemLock(1010071));
        // The next area is still dimmed while the window is open; it reaches full brightness only
        // after the window is closed.
        EXPECT_LT(game.Brightness(102001), 0.9f);

        byBackKey ? game.PressBack() : game.Tap(Vec2{300, 300});
        game.Run(2);
        EXPECT_EQ(game.Brightness(102001), 1);
        EXPECT_EQ(game.Bubbles(), List({102001, 102002}));
        EXPECT_TRUE(ClientMgr::IsMapOpened(2));
        EXPECT_FALSE(TouchLock::IsHeld() || game.Town().IsPauseMove());
        EXPECT_THAT(game.errors, testing::IsEmpty());
    }
}

TEST(BuildingTheTown, APlaceThatAnUpdateBroughtIsOfferedInAFinishedAreaAndEndsItNotAgain) {
    Builder game;
    DebugBuildArea(game.Area(101));
    DecoNode& addition = game.Place(101008);
    // Locks the place again in the saved data while the area stays finished. That is the state of
    // a player whose area was complete before this place existed.
    addition.Data.Storage().Status = int(DecoNode::Status::Lock);
    ASSERT_TRUE(game.Area(101).IsFinish());
    addition.Stage->NodeDependenceTest();
    EXPECT_TRUE(addition.SuggestTest());
    addition.Buy();
    addition.BuyFirstItem(1010081, [] {}, true);
    // The celebration of an area is open after the same four seconds in the test above, so its
    // absence here means something.
    game.Run(4);
    EXPECT_TRUE(addition.DirtyTest());
    EXPECT_FALSE(UIManager::GetOpenedWindow<UIWorldNewAreaUnlockController>());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(BuildingTheTown, TheFerryTakesTheWrecksPlaceAndFinishesTheFirstWorld) {
    Builder game;
    // The camera goes to the harbour first, so that the area is loaded and its wreck can be
    // checked.
    game.LookAt(Vec2{22, -7});
    EXPECT_THAT(game.ShownOn(109001), testing::IsEmpty());
    EXPECT_TRUE(game.Area(109).Graphic.WorldArea109Node->IsActive());
    // The wreck stays until these three areas are built; ShowBubble then removes it and offers the
    // ferry.
    for (int areaId : {101, 102, 108}) DebugBuildArea(game.Area(areaId));
    game.World().ShowBubble(true);
    EXPECT_FALSE(game.Area(109).Graphic.WorldArea109Node->IsActive());

    game.TapBubble(109001);
    game.Run(1);
    // Two looks follow each other without another tap: 1090010 for a while, then 1090011 for good.
    EXPECT_EQ(game.ShownOn(109001), List{1090010});
    game.Run(1);
    EXPECT_EQ(game.ShownOn(109001), List{1090011});
    EXPECT_TRUE(game.Find("Main/UI/Canvas/WorldUIRoot/UIWorldComingSoonButton(Clone)"));
}

TEST(BuildingTheTown, TheLastPlaceOfAllLeadsToWhatIsLeftToWin) {
    Builder game;
    for (int areaId : {101, 102, 108, 109, 201}) DebugBuildArea(game.Area(areaId));
    game.Town().SwitchWorld(2, true);
    game.Run(2);
    game.World().TryUnlock();
    DecoNode& last = game.Place(202007);
    // Leaves exactly one place open, so that buying it completes the area and, with it, everything
    // there is to build.
    for (Ref<DecoNode> node : game.Area(202).Nodes())
        if (node->Id != last.Id) DebugBuildNode(*node);
    last.Buy();
    last.BuyFirstItem(2020071, [] {}, true);
    game.Run(4);
    ASSERT_TRUE(UIManager::GetOpenedWindow<UIWorldNewAreaUnlockController>());
    // The notice waits behind the window of the finished area, so that one has to be closed first.
    game.PressBack();
    game.Run(2);
    EXPECT_TRUE(UIManager::GetOpenedWindow<UIWorldComingSoonNoticeController>());
}

TEST(TouchingTheTown, ATapMakesABuildingHopAndALongPressOpensItsLooks) {
    Builder game;
    DebugBuildNode(game.Place(Diner));
    game.LookAt(Diner);
    game.Run(1);
    Ref<Animator> motion = game.Place(Diner).CurrentItem()->SceneObject()->Get<Animator>();
    game.Tap(game.PixelOn(Diner, {-1.2f, 2.6f}));
    EXPECT_NE(motion->State(), "Tap") << "beside the sign: within the box, but not on the drawing";
    game.Tap(game.PixelOn(Diner));
    EXPECT_EQ(motion->State(), "Tap");

    game.Press(game.PixelOn(Diner));
    // The finger then stays down for 0.7 seconds, longer than the 0.6 that open the picker below.
    // So it is the 25 pixels of movement that prevent it, not a lack of time.
    game.Move(game.PixelOn(Diner) + Vec2{25, 0});
    game.Run(0.7f);
    game.Release(game.PixelOn(Diner));
    EXPECT_EQ(game.Mode(), DecoUIStatus::Normal) << "a finger that moves drags";

    game.Run(1);
    game.Hold(game.PixelOn(Diner), 0.6f);
    game.Run(1.2f);
    ASSERT_EQ(game.Mode(), DecoUIStatus::Decoration);
    game.TapOn(game.Cell(1010013));
    EXPECT_EQ(game.ShownOn(Diner), List{1010013});
    // Cancelling has to take the preview away and put the look back that stood there before.
    game.Tap(Picker + "CancelButton/CancelIButton");
    game.Run(1);
    EXPECT_EQ(game.ShownOn(Diner), List{1010011});
    EXPECT_EQ(game.Bubbles(), List({Fountain, FlowerBed}));
}

TEST(TouchingTheTown, AFingerThatRestsWhileAnotherZoomsOpensNothing) {
    Builder game;
    DebugBuildNode(game.Place(Diner));
    game.LookAt(Diner);
    Vec2 building = game.PixelOn(Diner);
    game.Press(building, 0);
    game.Press(building + Vec2{200, 0}, 1);
    // The second finger moves one pixel a frame. 45 frames at 60 a second are 0.75 seconds, in
    // which the resting finger alone would count as a long press.
    for (int i = 1; i <= 45; ++i) game.Move(building + Vec2{200 + float(i), 0}, 1);
    game.Release(building + Vec2{245, 0}, 1);
    game.Release(building, 0);
    game.Run(1.5f);
    EXPECT_LT(game.ViewSize(), 5);
    EXPECT_EQ(game.Mode(), DecoUIStatus::Normal);
}

TEST(TheCellOfALook, SaysWhatItCostsOrWhereItComesFrom) {
    Builder game;
    // Opens the picker directly, without buying the place, since only the cells matter here.
    game.World().Select(&game.Place(Diner), 0, false);
    game.Run(1.5f);
    struct Case {
        int itemId;
        const char *price, *source;
    };
    // The first look is free, the second has a price, and the third names its source instead of a
    // price.
    for (auto [itemId, price, source] :
         {Case{1010012, "", ""}, {1010013, "40", ""}, {1010014, "", "Premium decoration"}}) {
        Ref<Node> cell = game.Cell(itemId);
        game.TapOn(cell);
        auto textAt = [&](TextView path) {
            Ref<Node> label = cell->Find(path);
            // A hidden label may still hold a text, so it counts as empty unless it can be seen.
            return label->IsActiveInHierarchy() ? label->Get<LocalizeTextMeshUi>()->GetText() : Text("");
        };
        EXPECT_EQ(textAt("RedDiamondGroup/PriceText"), price);
        EXPECT_EQ(textAt("MessageGroup/MessageBg/StateTip/GetTipText"), source);
        // The first character of an empty string is zero, so a cell must say that it is locked
        // exactly when a price or a source is expected.
        EXPECT_EQ(cell->Find("LockedText")->IsActive(), *price || *source);
        EXPECT_FALSE(game.Cell(1010011)->Get<DecoItemCellController>()->IsSelected());
    }
}

}  // namespace deco::town_building_test
