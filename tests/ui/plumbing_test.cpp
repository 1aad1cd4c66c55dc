/*
 * Exercises small UI services in a simulated game: choosing quality from device facts, reporting
 * layout work, passing animation events to callbacks, and closing a debug window. Tests prepare a
 * device or a template, advance the game, and compare sizes, logs or recorded calls. The services
 * are reached through shared instances or static functions, so each case makes its own TestGame
 * first.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/ui/canvas_rebuilt_monitor.h"
#include "game/ui/debug_tmp_panel.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/spare/animation_event_receiver.h"
#include "game/ui/ui_manager.h"
#include "tests/support/fake_device.h"
#include "tests/support/test_game.h"

namespace ui {
namespace {

TEST(QualityMgr, WeakPhonesGetFewerPixelsAndSmallAtlases) {
    using enum QualityMgr::QualityLevel;
    // The rows with 2099 and 2100 megabytes mark the border between Low and Medium. A phone that
    // reports 0 counts as High, as does a device with 1900 that is no phone. A screen of 854 x 480
    // is already small enough to keep its size at Low.
    struct {
        bool isPhone;
        int megabytes;
        Vec2 screen;
        QualityMgr::QualityLevel level;
        Vec2 drawn;
    } cases[] = {
        {true, 1900, {1920, 1080}, VeryLow, {957, 538}},  {true, 2000, {2400, 1080}, Low, {1194, 538}},
        {true, 2099, {2048, 1536}, Low, {957, 717}},      {true, 2050, {854, 480}, Low, {854, 480}},
        {true, 2100, {1920, 1080}, Medium, {1920, 1080}}, {true, 3000, {1920, 1080}, High, {1920, 1080}},
        {true, 0, {1920, 1080}, High, {1920, 1080}},      {false, 1900, {1920, 1080}, High, {1920, 1080}},
    };
    for (auto [isPhone, megabytes, screen, level, drawn] : cases) {
        SCOPED_TRACE(megabytes);
        TestGame game(screen);
        // The facts have to be in place before the manager is asked for and the tick applies its
        // choice.
        game.device.facts.isPhone = isPhone;
        game.device.facts.memoryMegabytes = megabytes;
        QualityMgr& quality = QualityMgr::Instance();
        game.Tick();
        EXPECT_EQ(quality.Level, level);
        EXPECT_EQ(Display::Current().Size(), drawn);
        EXPECT_EQ(ResourcesManager::Instance().useSdAtlas, level < Medium);
        EXPECT_EQ(Application::Current().qualityLevel, int(level));
    }
}

TEST(QualityMgr, AForcedLevelKeepsTheResolutionThatWasChosenFirst) {
    TestGame game({1920, 1080});
    QualityMgr& quality = QualityMgr::Instance();
    quality.Level = QualityMgr::QualityLevel::Low;
    quality.FitDeviceLevel();
    // Asking for 400 x 300 at this point must change nothing: the size chosen earlier stays.
    quality.SetDesignContentScale(400, 300);
    EXPECT_EQ(Display::Current().Size(), Vec2(956, 538));
}

Ref<Node> MadeOf(TestGame& game, TextView xml) {
    game.assets.Put("made.xml", xml);
    return CreateFromTemplate("made", game.AddCanvas());
}

TEST(CanvasRebuiltMonitor, NamesWhatWasLaidOutAnewWhileItIsOn) {
    TestGame game;
    CanvasRebuiltMonitor& monitor = CanvasRebuiltMonitor::Instance();
    Ref<Node> row = MadeOf(game, R"(<template><row name="Row"><node name="Cell" size="10"/></row></template>)");
    game.Run(0.1f);
    // Switched on after the first layout has settled, so the quiet stretch that follows must leave
    // the log empty.
    monitor.ENABLE = true;
    game.Run(0.1f);
    EXPECT_EQ(game.log, std::vector<Text>{});

    row->Child(0)->SetSize({20, 20});
    game.Run(0.1f);
    EXPECT_EQ(game.log, std::vector<Text>{"Row(Clone)引起网格重建"});
}

TEST(AnimationEventReceiver, AClipCallsWhatIsRegisteredUnderItsText) {
    TestGame game;
    std::vector<Text> called;
    AnimationEventReceiver::AddCallback("open", [&] { called.push_back("replaced"); });
    AnimationEventReceiver::AddCallback("open", [&] {
        // Removing itself while it runs must not cut the callback short: the push below still
        // happens, and the event at 0.3 finds nobody.
        AnimationEventReceiver::RemoveCallback("open");
        called.push_back("open");
    });
    MadeOf(game, R"(<template><node><AnimationEventReceiver/><Animator start="go"><state name="go">
        <event at="0.1" call="OnAnimationEvent" text="unknown"/>
        <event at="0.2" call="OnAnimationEvent" text="open"/>
        <event at="0.3" call="OnAnimationEvent" text="open"/>
    </state></Animator></node></template>)");
    game.Run(0.5f);
    EXPECT_EQ(called, std::vector<Text>{"open"});
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

class LongReportController : public DebugTmpPanel {
    COMPONENT(LongReportController)
    void Initialize() override {
        Text report = "";
        for (int line = 1; line <= 40; ++line) report = report + Format("Order {0}: two plates of soup\n", line);
        view.txt_TestText->SetText(report);
    }
    void CloseBtnClicked() override { CloseButtonClick(); }
};

TEST(DebugTmpPanel, ClosesBeforeItsActionRuns) {
    TestGame game;
    Ref<DebugTmpPanel> panel = UIManager::OpenWindow<LongReportController>(DebugTmpPanel::AssetPath);
    std::vector<bool> wasOpen;
    // An entry of false means the window could no longer be found when the action ran; a single
    // entry means the second tap did not run it again.
    panel->CloseAction = [&] { wasOpen.push_back(bool(UIManager::GetOpenedWindow<LongReportController>())); };
    game.Run(0.5f);
    // Read before the first tap, because the path is needed again when the window may already be
    // closing.
    Text close = panel->node->Path() + "/CloseBtn";
    game.Tap(close);
    game.Tap(close);
    game.Run(1);
    EXPECT_EQ(wasOpen, std::vector<bool>{false});
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

}  // namespace
}  // namespace ui
