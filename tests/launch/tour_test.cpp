/*
 * Walks the tour, in which each stop leads the game to one window and a TourWalk lists what is
 * wrong there. The parameterised test wants no faults at the real stops, and another makes sure
 * that a window of the game has either a stop or an entry in OffTour. The rest turn the walk on
 * itself: they hand FaultsOf made-up stops around a notice, most with a fault planted in it, and
 * expect the walk to name it.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "engine/base/threads.h"
#include "engine/scene/component_types.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/core/debug_util.h"
#include "game/framework/rewards.h"
#include "game/launch/this_build.h"
#include "game/launch/tour/tour_walk.h"
#include "game/progress/client_mgr.h"
#include "game/ui/common_windows.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/support/small_screen.h"
#include "tests/support/test_game.h"

namespace launch {

namespace {

// The keys are the names of component types, as they are looked up by `type->name`.
const std::map<TextView, TextView> OffTour = {
#include "tests/launch/off_tour.inc"
};

// A line each. With a screen, it is drawn there as a player would see it.
std::string FaultsOf(const TourStop& stop, Screen* screen = nullptr, const Text& picturePath = {}) {
    // Each stop gets a driver of its own, so what one stop does to the game can't reach the next.
    Driver driver(DriverSetupFor(ConfigurationController::Shipped(), {.headless = true, .tour = stop.name}));
    std::string lines;
    for (const Text& fault : TourWalk(driver, stop, screen).Visit(picturePath)) lines.append(fault).append("\n");
    return lines;
}

// Those in a nameless namespace are the tests' own.
bool IsWindowOfTheGame(const ComponentType& type) {
    // A type can't be asked for its base class, so a sample is made just for the cast and dropped
    // again.
    std::unique_ptr<Component> sample(type.make());
    Component& made = *sample;
    // GCC and Clang write a nameless namespace as _GLOBAL__N_1 in the names that typeid gives.
    return dynamic_cast<UIWindow*>(&made) && TextView(typeid(made).name()).find("_GLOBAL__N") == TextView::npos;
}

Ref<Node> OpenNotice(const Text& question) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = question});
    return UIManager::GetOpenedWindow<NoticeController>()->node;
}

class FrameCounter : public Component {
    COMPONENT(FrameCounter)
public:
    // It is atomic because worker threads read it while the game's frames raise it, and static
    // because they have no component at hand.
    static inline std::atomic<int> frames = 0;
    void Frame() override { ++frames; }
};

struct TourOf : testing::TestWithParam<int> {};

}  // namespace

TEST_P(TourOf, Window) { EXPECT_EQ(FaultsOf(TourStops()[GetParam()]), ""); }

// The stop's name becomes the test's name, so a single window can be run by filter. GoogleTest
// wants such names to be unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, TourOf, testing::Range<int>(0, TourStops().size()),
                         [](const auto& stop) { return std::string(TourStops()[stop.param].name); });

TEST(TheTour, HasAStopForEveryWindow) {
    TestGame game;
    for (const ComponentType* type : AllComponentTypes()) {
        if (!IsWindowOfTheGame(*type)) continue;
        bool hasStop = std::ranges::count(TourStops(), type, &TourStop::window) > 0;
        // Exactly one of the two must hold: a window with a stop may not stay in OffTour either.
        EXPECT_NE(hasStop, OffTour.contains(type->name))
            << type->name << " needs either a TOUR_STOP (game/ui/tour.h) or a line in tests/launch/off_tour.inc";
    }
}

TEST(TheTour, BringsThePlayerThatAStopAsksFor) {
    auto leadThere = [](Tour& tour) {
        tour.Home({.pastLevel = 1053, .has = "201,70000"});
        EXPECT_EQ(progress::ClientMgr::Instance().MainMaxLevel(), 1053);
        EXPECT_GE(CommonUtils::GetRewardById(ResourceId::Coin), 70000);
        // The stop names NoticeController as its window, so without this the walk would report
        // that it doesn't open.
        OpenNotice("Well?");
    };
    EXPECT_EQ(FaultsOf({"Sample", &NoticeController::componentType, leadThere}), "");
}

TEST(TheTour, NamesEachKindOfFault) {
    // Each stop is expected to show the text beside it, though further faults may come with it.
    // Clearing the close button's `clicked` brings two, one about the tap and one about the window
    // that stays, so the same stop stands here twice.
    const std::pair<const char*, void (*)(Tour&)> cases[] = {
        {"doesn't open", [](Tour&) {}},
        {"isn't seen", [](Tour&) { OpenNotice("Well?"), LoadingTransitionController::Show({}, {}, {}); }},
        {"there is no \"Nowhere\"", [](Tour& tour) { tour.Tap("Nowhere"); }},
        {"it logs: burnt", [](Tour&) { OpenNotice("Well?"), DebugUtil::LogError("burnt"); }},
        {"is a key", [](Tour&) { OpenNotice(TextView("UI_never_written")); }},
        {"has a placeholder left", [](Tour&) { OpenNotice("You have %s lives"); }},
        {"food/unicorn", [](Tour&) { OpenNotice("Well?")->Add<Image>()->SetSprite("food/unicorn"); }},
        {"runs out of its place", [](Tour&) { OpenNotice(std::string(2000, 'm')); }},
        {"runs off the screen",
         [](Tour&) { Node::Create("Wide", OpenNotice("Well?"))->Add<Label>()->text = Text(std::string(200, 'm')); }},
        {"a tap on", [](Tour&) { OpenNotice("Well?")->FindDescendant("close")->Get<Button>()->clicked.Clear(); }},
        {"says nothing", [](Tour&) { Node::Create("Blank", OpenNotice("Well?"))->Add<Label>(); }},
        {"doesn't close it",
         [](Tour&) { OpenNotice("Well?")->FindDescendant("close")->Get<Button>()->clicked.Clear(); }},
        {"don't take it away",
         [](Tour&) {
             for (Ref<Button> button : OpenNotice("Well?")->AllBelow<Button>()) button->interactable = false;
         }},
    };
    for (const auto& [fault, leadThere] : cases)
        EXPECT_THAT(FaultsOf({"Sample", &NoticeController::componentType, leadThere}), testing::HasSubstr(fault));
}

// What isn't seen yet has no faults.
TEST(TheTour, WaitsForPicturesAsLongAsTheyTake) {
    std::unique_ptr<Screen> screen = ScreenOrSkip(334, 188);
    // Without a screen to draw on, there is nothing to wait for.
    if (!screen) return;
    auto leadThere = [](Tour& tour) {
        tour.Wait(0.5f);  // on a blank screen nothing is awaited
        FrameCounter::frames = 0;
        auto holdUp = [] {
            // Each job holds its worker until 100 frames have gone by. The count of 5000 sleeps
            // ends it even if no frame ever comes.
            for (int ms = 0; FrameCounter::frames < 100 && ms < 5000; ++ms)
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        };
        // These are queued ahead of the picture, so that its loading has to wait behind them. If
        // the walk looked before the picture came, it would miss the unwritten key in the same
        // notice.
        for (int workers = 0; workers < 9; ++workers) WorkAside(holdUp);
        Ref<Node> notice = OpenNotice(TextView("UI_never_written"));
        // On the notice, it counts only frames that run while the notice is there.
        notice->Add<FrameCounter>();
        notice->Add<Image>()->SetSprite("town/ferris_wheel");
    };
    EXPECT_THAT(FaultsOf({"Sample", &NoticeController::componentType, leadThere}, screen.get()),
                testing::HasSubstr("is a key"));
}

TEST(TheTour, FindsFaultWithABlackPicture) {
    std::unique_ptr<Screen> screen = ScreenOrSkip(334, 188);
    if (!screen) return;
    auto leadThere = [](Tour&) {
        Ref<Node> night = Node::Create("Night", OpenNotice("Well?"));
        night->SetSize({100, 100});
        // At 40 times its size, the 100 by 100 node measures 4000 each way and covers the screen.
        night->SetLocalScale({40, 40, 1});  // a wide one would have the window shrink
        // A gradient of one opaque black hides the notice beneath it.
        night->Add<Surface>()->face = Gradient(Colour{0, 0, 0, 1});
    };
    Text picture = testing::TempDir() + "/night.png";
    EXPECT_THAT(FaultsOf({"Sample", &NoticeController::componentType, leadThere}, screen.get(), picture),
                testing::HasSubstr("its picture is empty"));
    std::filesystem::remove(picture.Chars());
}

}  // namespace launch
