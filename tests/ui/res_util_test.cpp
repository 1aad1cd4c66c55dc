/*
 * Sends resource icons between a chest and a coin bar and checks the order in which the host
 * window hears of it. The host writes flight calls, the finishing callback and count events into
 * one list, so a test compares a single sequence after running the clock. The remaining tests
 * cover icon lookup, analytics names and setting sprites on images.
 */
#include "game/ui/res_util.h"

#include <gtest/gtest.h>

#include "game/analytics/reported_items.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/resource_events.h"
#include "game/net/messages/item_changes.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/ui_utils.h"
#include "game/ui/ui_window_controller.h"
#include "tests/support/saved_game.h"

namespace ui {
namespace {

// The home screen, as far as flights know it: it has a bar for coins, and writes down what it hears.
class CoinHostController : public UIWindowController, public IResBarHost {
    COMPONENT(CoinHostController)
public:
    std::vector<Text> heard;

    void PrivateAwake() override { EventDispatcher::Instance().AddEventListener(this, &CoinHostController::OnChange); }
    void OnChange(const ResChangeEvent& event) { heard.push_back(Format("count {0}", event.IgnoreNumber)); }

    ResHostUI HostKind() const override { return ResHostUI::MainUI; }
    // The missing bar for other resources is what the tests with gems rely on.
    Ref<Node> GetResTransform(ResourceId id) override { return id == ResourceId::Coin ? FindObj("Bar") : nullptr; }
    Ref<Node> flyParentTransform() override { return FindObj("Sky"); }
    void FlyFromBegin() override { heard.push_back("comes"); }
    void FlyToBegin() override { heard.push_back("goes"); }
    void FlyEnd() override { heard.push_back("ended"); }
};

struct ResUtilTest : testing::Test {
    using Lines = std::vector<Text>;
    ResUtilTest() {
        // The configs and the template must be ready before the window opens, since OpenWindow
        // looks up "CoinHost" among the prefabs put here.
        GameConfigManager::Instance().InitConfigs();
        game.assets.Put("Prefabs/UI/CoinHost.xml", R"(<template><node fill="0">
            <node name="Bar" size="48" at="300 300"/><node name="Chest" size="192"/><node name="Sky"/>
        </node></template>)");
        host = UIManager::OpenWindow<CoinHostController>("CoinHost");
        chest = host->FindObj("Chest");
        sky = host->FindObj("Sky");
    }
    Function<void()> Finish() {
        return [this] { host->heard.push_back("finished"); };
    }
    // Looks at the first icon in flight, so it may be called only while the sky has a child.
    Ref<Sprite> FlyingSprite() { return sky->Child(0)->Find("KeyImage")->Get<Image>()->ShownSprite(); }

    SavedGame game;
    Ref<CoinHostController> host;
    Ref<Node> chest, sky;
};

TEST_F(ResUtilTest, TheBarCountsWhenTheLastOfThreeIconsHasLanded) {
    // The amount of 10 is shown by three icons, and the last argument, 4, comes back in the count
    // event. The host asked for is another one, yet the main screen takes the flight.
    ResUtil::FlyToResBar(ResHostUI::DailyLoginMission, ResourceId::Coin, 10, chest, Finish(), 4);
    ASSERT_EQ(sky->ChildCount(), 3);
    EXPECT_EQ(FlyingSprite(), ResUtil::GetIcon(ResourceId::Coin, ResourceIconType::Big));
    EXPECT_FLOAT_EQ(sky->Child(2)->LocalScale().x, 2);

    game.Run(0.8f);
    EXPECT_FLOAT_EQ(sky->Child(0)->LocalScale().x, 0.5f);
    EXPECT_EQ(host->heard, Lines{"comes"});
    game.Run(0.2f);
    // Flying to the bar, the callback runs before the host is told of the end, and the count comes
    // last.
    EXPECT_EQ(host->heard, (Lines{"comes", "finished", "ended", "count 4"}));
    EXPECT_EQ(game.errors, Lines{});
}

TEST_F(ResUtilTest, TheBarCountsAtOnceWhenIconsLeaveIt) {
    ResUtil::FlyResToTarget(ResHostUI::MainUI, ResourceId::Coin, 1, chest, Finish());
    EXPECT_EQ(sky->ChildCount(), 1);
    game.Tick();
    // On the way out the count is due in the first frame, long before the icon lands.
    EXPECT_EQ(host->heard, (Lines{"goes", "count 0"}));
    game.Run(0.8f);
    // The closing order is the reverse of a flight to the bar: the host hears of the end first,
    // then the callback runs.
    EXPECT_EQ(host->heard, (Lines{"goes", "count 0", "ended", "finished"}));
}

TEST_F(ResUtilTest, NothingFliesWithoutHostBarOrEnd) {
    // The three flights to a bar lack a host, a bar and a starting node in turn. Each still sends
    // its count, but none runs the callback; the two flights away from a bar send nothing.
    ResUtil::FlyToResBar(ResHostUI::Shop, ResourceId::Coin, 1, chest, Finish());
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Gem, 1, chest, Finish());
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Coin, 1, nullptr, Finish());
    ResUtil::FlyResToTarget(ResHostUI::MainUI, ResourceId::Gem, 1, chest, Finish());
    ResUtil::FlyResToTarget(ResHostUI::None, ResourceId::Coin, 1, chest, Finish());
    game.Run(1);
    EXPECT_EQ(host->heard, (Lines{"count 0", "count 0", "count 0"})) << "what was to come has been given all the same";
    // Both messages stem from the host None; a missing bar or start is no error.
    EXPECT_EQ(game.errors, (Lines{"ResHostUI.None", "GetResBarHost 类型未处理:None"}));
}

TEST_F(ResUtilTest, OtherBarsCountWhenAWindowGoesWithTheIconsThatFlewInIt) {
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Coin, 10, chest, Finish(), 4);
    game.Run(0.3f);
    sky->Destroy();
    game.Run(1);
    // The icons went with the sky at 0.3 seconds, so neither the callback nor the end is heard.
    // The count still goes out, as 0 and not as the 4 that was passed.
    EXPECT_EQ(host->heard, (Lines{"comes", "count 0"}));
}

TEST_F(ResUtilTest, AFlightOfNoIconsLeavesNobodyWaiting) {
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Coin, 0, chest, Finish());
    // With nothing to wait for, the whole sequence fits into one frame.
    game.Tick();
    EXPECT_EQ(host->heard, (Lines{"comes", "finished", "ended", "count 0"}));
}

TEST_F(ResUtilTest, AGivenSpriteFliesInPlaceOfTheIcon) {
    Ref<Sprite> gem = ResUtil::GetIcon(ResourceId::Gem);
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Coin, 1, chest, {}, 0, gem);
    EXPECT_EQ(FlyingSprite(), gem);
}

TEST_F(ResUtilTest, AMissingIconIsComplainedOfOnceAndAMissingRowEveryTime) {
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(ResUtil::GetIcon(ResourceId(777)));
    // The parentheses matter: they make two equal entries, one for each call.
    EXPECT_EQ(game.errors, Lines(2, "GetIcon Error resouceId:777"));

    // Changes the loaded row in place, so the ordinary icon of Key points to a missing picture
    // while the big one is still found.
    const_cast<TableGlobalItem*>(GameConfigManager::Instance().GetResConfigById(501))->pic_res = "lost";
    EXPECT_FALSE(ResUtil::GetIcon(ResourceId::Key));
    size_t complaints = game.log.size();
    EXPECT_FALSE(ResUtil::GetIcon(ResourceId::Key));
    // Compares the whole log, so the second call may not write anything at all.
    EXPECT_EQ(game.log.size(), complaints);
    EXPECT_TRUE(ResUtil::GetIcon(ResourceId::Key, ResourceIconType::Big));
}

TEST_F(ResUtilTest, AnalyticsHaveANameForAllButFourResources) {
    List<ResourceId> asGems;
    for (ResourceId id : ValuesOf<ResourceId>())
        if (ConvertResourceIdToBiItem(id) == Item::Diamond) asGems.push_back(id);
    using enum ResourceId;
    // Gem is rightly a diamond; the other four fall back to it, with one error each.
    EXPECT_EQ(asGems, (List<ResourceId>{None, QV_ITEM_MAX, Gem, RemoveAd, ExpressCompeteCoin}));
    EXPECT_EQ(game.errors.size(), 4u);
}

TEST_F(ResUtilTest, AnImageKeepsItsSpriteUnlessTheNameIsEmpty) {
    Ref<Image> image = chest->Add<Image>();
    UIUtils::SetImage(chest, "icons/coin");
    Ref<Sprite> coin = image->sprite;
    ASSERT_TRUE(coin);
    UIUtils::SetImage(image, "icons/no_such");
    UIUtils::SetAtlasImage(image, "icons", "no_such");
    // Neither a missing picture nor a missing atlas entry may wipe the sprite that was set before.
    EXPECT_EQ(*image->sprite, coin);
    // An empty atlas name, in contrast, clears the image.
    UIUtils::SetAtlasImage(image, "", "coin");
    EXPECT_FALSE(*image->sprite);
    UIUtils::SetImage(sky, "icons/coin");  // it has no image
}

}  // namespace
}  // namespace ui
