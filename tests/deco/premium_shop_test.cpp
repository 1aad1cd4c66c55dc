/*
 * Plays through the shop for premium decoration sets by pressing its real buttons. AtPremiumShop
 * sets up whether a set is earned, opens the shop and finds its cards, and the tests then claim,
 * preview or apply a set. What they compare afterwards is how many items of the set stand in the
 * town, whether the preview has ended and whether the game takes taps again. Paths to cards are
 * valid only while the shop window is open.
 */
#include "engine/base/strings.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/deco/premium/ui_premium_decoration_controller.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/doors.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/deco/last_place.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"

namespace deco {
namespace {

using namespace home;
using PremiumShop = UIPremiumDecorationController;

const Text PremiumButton = HomePath + "MainGroup/PremiumDecorationButton/";
const Text PremiumPreview = Windows + "UIPremiumDecorationlPreviewBuilding(Clone)/BottomGroup/";

struct AtPremiumShop : AtHome {
    using AtHome::AtHome;

    // A set counts as earned when the stored level of its map equals the highest one. One level
    // less makes it unearned, whatever was stored before.
    static void SetEarned(int mapId, bool isEarned) {
        int highest = ExtraModeManager::Instance().GetMaxLevel(mapId);
        GetStorage<StorageCook>().ExtraMode.CurrentLevelDic.Set(mapId, isEarned ? highest : highest - 1);
    }
    static int PlacedOf(int set) {
        // An item counts when it is the one its node shows now, so owning it is not enough. For
        // set 0 the full number is 3.
        return std::ranges::count_if(UIPremiumSpecialItem::All()[set].Items(),
                                     [](Ref<DecoItem> item) { return item->Node->CurrentItem() == item; });
    }
    static bool IsInPreview() { return DecoManager::Current()->CurrentWorld->IsPreviewMode(); }
    void Open() {
        // Goes straight through the door without the button at home, so it also works while the
        // shop is not yet open to the player.
        Doors::PremiumShop(0);
        Run(1.5f);
    }
    Text Card(int index) {
        Ref<Node> card = UIManager::GetOpenedWindow<PremiumShop>()->node->GetBelow<TableView>()->GetCell(index)->node;
        // Cells are renamed by index so that each card has a path of its own. The shop must be
        // open when this is called, and a reopened shop needs a new call.
        card->SetName(Format("Card{0}", index));
        return card->Path() + "/";
    }
    bool Says(TextView notice) {
        return std::ranges::any_of(UIManager::GetOpenedWindow<PremiumShop>()->node->AllBelow<Label>(),
                                   [&](Ref<Label> label) { return Contains(*label->text, notice); });
    }
};

TEST(PremiumShop, AnEarnedSetIsClaimedPlacedAndKept) {
    AtPremiumShop game({.pastLevel = 2023});
    game.SetEarned(1, true);
    game.SetEarned(2, false);
    // After the restart the game starts from the stored levels, so the claim below is offered as
    // it would be to a returning player.
    game.Restart();
    EXPECT_TRUE(PremiumShop::HasItemPendingToClaim());
    game.Press(PremiumButton + "ButtonBg");
    game.Run(1);
    game.Press(game.Card(0) + "StatesGroup/ClaimState/ClaimBtn");
    EXPECT_TRUE(IsUp<CommonGetSpecialRewardController>());
    EXPECT_EQ(Reported("RaredecoClaim"), Lines{"GameEvent GameEventRaredecoClaim data1=1"});
    game.Run(1);
    game.Back();
    game.Run(4);
    EXPECT_FALSE(game.IsInPreview());
    EXPECT_TRUE(game.TakesTaps());

    // The second restart shows that the placed items and the claim were saved.
    game.Restart();
    EXPECT_EQ(game.PlacedOf(0), 3);
    EXPECT_FALSE(PremiumShop::HasItemPendingToClaim());
    game.Open();
    EXPECT_TRUE(game.Find(game.Card(0) + "StatesGroup/ClaimCheckState"));
    // Counted after an opening by the button and one by the door. The number grows to 2 after
    // ComeBackAfter(24) and another opening.
    EXPECT_EQ(Reported("RaredecoOpen").size(), 1);
    game.Press(game.Card(1) + "StatesGroup/ToGetState/ToGetBtn");
    EXPECT_TRUE(IsUp<LevelPropertyController>());
    game.ComeBackAfter(24);
    game.Open();
    EXPECT_EQ(Reported("RaredecoOpen").size(), 2);
}

// A weak device loads the other town anew, which takes longer than the look at the set.
TEST(PremiumShop, ASetClaimedFromAnotherTownLeavesNoPreviewBehind) {
    AtPremiumShop game({.pastLevel = 2023});
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low;
    game.SetEarned(1, true);
    DecoManager::Current()->SwitchWorld(2, true);
    // Long frames of 0.04 seconds get through the 8 seconds in 200 steps.
    game.Run(8, 0.04f);
    game.Open();
    game.Press(game.Card(0) + "StatesGroup/ClaimState/ClaimBtn");
    game.Run(1);
    game.Back();
    game.Run(10, 0.04f);
    // The claim has led back from town 2 to town 1, where the items of set 0 stand.
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 1);
    EXPECT_EQ(game.PlacedOf(0), 3);
    EXPECT_FALSE(game.IsInPreview());
    EXPECT_TRUE(game.TakesTaps());
}

TEST(PremiumShop, RefusesWhatTheTownOrTheRestaurantsAreNotReadyFor) {
    AtPremiumShop game;
    EXPECT_FALSE(PremiumShop::IsOpen());
    game.SetEarned(1, true);
    game.SetEarned(2, false);
    game.Open();
    // Set 0 is earned, but its places are not built. Set 1 is not earned and its restaurant is
    // closed, and its preview is refused as well. Each press has to bring up its own notice.
    const struct {
        int card;
        const char *button, *notice;
    } cases[] = {{0, "StatesGroup/ClaimState/ClaimBtn", "Build the places"},
                 {1, "StatesGroup/ToGetState/ToGetBtn", "Open this restaurant"},
                 {1, "PreviewBtn", "isn't open yet"}};
    for (auto [card, button, notice] : cases) {
        game.Press(game.Card(card) + button);
        EXPECT_TRUE(game.Says(notice)) << notice;
    }
    // The refused claim must not have handed over the set.
    EXPECT_FALSE(UIPremiumSpecialItem::All()[0].IsOwned());
}

TEST(PremiumShop, APreviewChangesNothingUnlessAnOwnedSetIsApplied) {
    AtPremiumShop game({.pastLevel = 2023});
    game.Open();
    game.Press(game.Card(0) + "PreviewBtn");
    EXPECT_TRUE(game.IsInPreview());
    // A set that isn't owned can be looked at, but the button that would apply it stays hidden.
    EXPECT_FALSE(game.Find(PremiumPreview + "BackButton")->Parent()->Find("BuildButton")->IsActive());
    game.Back();
    EXPECT_FALSE(game.IsInPreview());
    EXPECT_EQ(game.PlacedOf(0), 0);

    // Makes the set owned without the claim in the shop, so the same preview now offers the button
    // that places its three items.
    UIPremiumSpecialItem::All()[0].Buy();
    game.Press(game.Card(0) + "PreviewBtn");
    game.Press(PremiumPreview + "BuildButton");
    EXPECT_EQ(game.PlacedOf(0), 3);
    EXPECT_FALSE(game.IsInPreview());
    EXPECT_TRUE(game.TakesTaps());
}

TEST(PremiumShop, PlayLeadsToTheChallengeThatEarnsTheSet) {
    AtPremiumShop game({.pastLevel = 2023});
    game.SetEarned(1, false);
    game.Open();
    game.Press(game.Card(0) + "StatesGroup/ToGetState/ToGetBtn");
    game.Run(1);
    // The loop reads from this window, so the test has to stop here if it isn't up.
    ASSERT_TRUE(IsUp<LevelPropertyController>());
    for (Ref<Toggle> tab : UIManager::GetOpenedWindow<LevelPropertyController>()->node->AllBelow<Toggle>())
        if (tab->node->Name() == "ChallengeToggle") EXPECT_TRUE(tab->IsOn());
}

TEST(PremiumShop, ASetOnAPlaceThatIsOnlyBoughtBuildsItWithAllThatFollows) {
    // Both ways of placing a set are tried, claiming an earned one and applying an owned one from
    // its preview. The game is created inside the loop, so the second round starts afresh.
    for (bool isClaimed : {true, false}) {
        AtPremiumShop game;
        // Leaves a single place of the area bought but not built, so that placing the set is what
        // completes the area.
        OwnLookForLastPlace(1010064);
        if (isClaimed)
            game.SetEarned(1, true);
        else
            UIPremiumSpecialItem::All()[0].Buy();
        game.Open();
        if (isClaimed) {
            game.Press(game.Card(0) + "StatesGroup/ClaimState/ClaimBtn");
            game.Run(1);
            game.Back();
            game.Run(1);
        } else {
            game.Press(game.Card(0) + "PreviewBtn");
            game.Press(PremiumPreview + "BuildButton");
        }
        game.Run(4);
        EXPECT_EQ(game.PlacedOf(0), 3);
        EXPECT_TRUE(UIPremiumSpecialItem::All()[0].IsNodeFinish());
        // The window for the new area shows that the finished place had the same consequences as
        // one built in the usual way.
        EXPECT_TRUE(IsUp<UIWorldNewAreaUnlockController>());
        EXPECT_FALSE(game.IsInPreview());
    }
}

}  // namespace
}  // namespace deco
