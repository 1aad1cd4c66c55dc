/*
 * Drives the short-lived tips, bubbles, hints, notices and guide masks through a running game, as
 * a player would meet them. A test opens a window, lets game time pass with Run or Tick, taps, and
 * then reads the labels below the window's node or asks whether the window is still open. The
 * shared button in the world root counts the taps that reach it, which shows whether a window
 * swallowed a touch or let it through. The second fixture adds a mask and reads its hole back from
 * the material.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "engine/ui/group.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/screen_points.h"
#include "game/config/tables/story_tables.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/tutorial_mask.h"
#include "game/ui/camera_manager.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/item_notices.h"
#include "game/ui/res_util.h"
#include "game/ui/spare/tip_text_notice_controller.h"
#include "game/ui/spare/ui_item_component.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/tips/tip_bubbles.h"
#include "game/ui/tips/tip_reward_controller.h"
#include "game/ui/ui_public_text_fly_controller.h"
#include "game/ui/ui_root.h"
#include "tests/support/running_game.h"

namespace ui {

// A button of 200 x 80 below all windows, left of the middle.
class Tips : public testing::Test {
protected:
    Tips() {
        target->SetSize({200, 80});
        target->SetAnchoredPosition({-200, 0});
        target->Add<HitArea>();
        target->Add<Button>()->clicked.Add(target.Get(), [this] { ++taps; });
    }

    template <class Window>
    static Ref<Node> NodeOf() {
        // A window that is hidden but kept can still be found, so it has to be opened as well. A
        // null result thus stands for both never opened and closed.
        Ref<Window> window = UIManager::GetOpenedWindow<Window>();
        return window && window->IsWindowOpened() ? window->node : nullptr;
    }
    // What its active labels say, joined by "|".
    static Text Says(Ref<Node> tree) {
        List<Text> texts;
        for (Ref<Label> label : tree->AllBelow<Label>()) texts.push_back(label->text);
        return Join(texts, "|");
    }
    void Tap(Ref<Node> node) { game.Tap(node->Path()); }

    // Has to stay the first member: members are built in the order of their declaration, and the
    // target below already needs the UIRoot of a running game.
    RunningGame game;
    Ref<Node> target = Node::Create("Target", UIRoot::Instance().mWorldUIRoot);
    int taps = 0;
};

TEST_F(Tips, ABoxPointsAtItsTargetAndGoesAtATouchBesideIt) {
    target->SetLocalScale(2);
    TipBoxController::Open(1012, target, 10, 40);
    game.Run(0.5f);
    Ref<Node> tip = NodeOf<TipBoxController>();
    EXPECT_EQ(Says(tip), "Unlocks at\nLevel 1-2");
    // The offset is counted in the target's own scaled units: -200 + 2 * 10 = -180 and 0 + 2 * 40
    // = 80.
    EXPECT_NEAR((tip->Find("Input")->LocalPosition().XY() - Vec2{-180, 80}).Length(), 0, 0.1f);
    // A touch on the box itself leaves it open. The next one, on the target, closes it but is used
    // up by that, so taps stays 0.
    Tap(tip->Find("Input/Image"));
    EXPECT_TRUE(NodeOf<TipBoxController>());
    Tap(target);
    EXPECT_FALSE(NodeOf<TipBoxController>());
    EXPECT_EQ(taps, 0);

    // Id 0 opens no box at all.
    TipBoxController::Open(0, target, 0, 0);
    EXPECT_FALSE(NodeOf<TipBoxController>());
}

TEST_F(Tips, ABalloonStaysOnTheScreen) {
    target->SetAnchoredPosition({600, 320});
    TipBoxController::Open("Serve twelve guests before the time runs out.", target, 0, 0);
    game.Run(0.5f);
    Vec3 corners[4];
    NodeOf<TipBoxController>()->Find("Input/Image")->WorldCorners(corners);
    Ref<Node> screen = UIRoot::Instance().mRoot;
    // The corners come in world space, so this one is converted to the root's space before it is
    // compared with the root's rectangle.
    EXPECT_TRUE(screen->LocalRect().Contains(screen->FromWorld().Point(corners[2]).XY()));
}

TEST_F(Tips, ARewardTipHasARowForEachRewardAndClosesWithoutAny) {
    auto tip = UIManager::OpenWindow<TipRewardController>(TipRewardController::Path);
    // Rewards are parted by "#", and each is an id and a count. The count of 302 is a time in
    // seconds, so 7200 is shown as 2h.
    tip->ShowTipMsg("201,100#101,5#302,7200", target);
    tip->AddReward("LoadingAtlas", "burger", "new");
    EXPECT_EQ(Says(tip->node), "100|5|2h|new");
    // Child 1 is the row of the second reward, 101, so the rows keep the order of the string.
    EXPECT_EQ(*tip->node->Find("TipPrompt/Input/Image")->Child(1)->GetBelow<Image>()->sprite,
              ResUtil::GetIcon(ResourceId(101)));
    // An empty reward string closes the window that is already open instead of leaving it without
    // rows.
    tip->ShowTipMsg("", target);
    EXPECT_FALSE(NodeOf<TipRewardController>());
}

TEST_F(Tips, BubblesLetTheTouchThatClosesThemThrough) {
    auto rewards = UIManager::OpenWindow<TipRewardBubbleController>(TipRewardBubbleController::Path);
    rewards->SetData({1200, 400}, "201,1#201,2#101,3");
    // The second call replaces the rows of the first, so just the 7 is left. The first list names
    // 201 twice to have a repeated id among the rows that must go.
    rewards->SetData({1200, 400}, "101,7");
    game.Run(0.5f);
    EXPECT_EQ(Says(rewards->node), "7");
    // This touch lands 80 from the bubble's point and does not close it, whereas the one on the
    // target does.
    game.Tap(Vec2{1200, 480});
    EXPECT_TRUE(rewards);
    Tap(target);
    EXPECT_FALSE(rewards);

    auto text = UIManager::OpenWindow<TipTextBubbleController>(TipTextBubbleController::Path);
    text->ShowTipMsg("Hello", target, 0, 60);
    game.Run(0.5f);
    Tap(target);
    EXPECT_FALSE(text->IsWindowOpened());
    // Both closing touches also reached the button, unlike the one that closes a tip box.
    EXPECT_EQ(taps, 2);
}

TEST_F(Tips, FloatingTipsRiseSideBySideAndAreUsedAgain) {
    // The text may be a key with or without the "&key." prefix; both are looked up.
    CommonUtils::ShowCommonTip("&key.UI_button_ok");
    game.Run(0.2f);
    CommonUtils::ShowCommonTip("UI_button_no");
    Ref<Node> window = NodeOf<CommonTextUIController>();
    // The second tip comes 0.2 s after the first and joins it in the same window.
    EXPECT_EQ(Says(window), "OK|No");
    // Floating tips do not hold up touches: the button below gets this one.
    Tap(target);
    EXPECT_EQ(taps, 1);
    game.Run(1.6f);
    EXPECT_EQ(Says(window), "");

    CommonUtils::ShowCommonTip("UI_button_no");
    EXPECT_EQ(window->ChildCount(), 4);
    // The tip that is used again is the last child. It must start over at height 0 and full alpha,
    // or it would keep the traces of its earlier rise and fade.
    EXPECT_EQ(window->Child(3)->LocalPosition().y, 0);
    EXPECT_EQ(window->Child(3)->Get<Group>()->alpha, 1);
}

TEST_F(Tips, TenHintsFlyAndTheirWindowClosesFiveSecondsAfterTheTenth) {
    for (int i = 0; i < 12; ++i) {
        UIPublicTextFlyController::Popup(ToText(i));
        game.Run(1, 0.1f);
    }
    // Hints 10 and 11 are dropped, because the window takes no more than ten.
    EXPECT_EQ(Says(NodeOf<UIPublicTextFlyController>()), "0|1|2|3|4|5|6|7|8|9");
    // The tenth hint came at 9 s and the loop ended at 12 s, so the window is due at 9 + 5 = 14 s.
    // It is still there at 13.7 s and gone at 14.3 s, which also shows that the dropped hints do
    // not put off its end.
    game.Run(1.7f, 0.1f);
    EXPECT_TRUE(NodeOf<UIPublicTextFlyController>());
    game.Run(0.6f, 0.1f);
    EXPECT_FALSE(NodeOf<UIPublicTextFlyController>());
    // A window opened after that takes hints again, so the limit of ten does not outlast the
    // window.
    UIPublicTextFlyController::Popup("UI_button_ok");
    EXPECT_EQ(Says(NodeOf<UIPublicTextFlyController>()), "OK");
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Tips, TextNoticesComeInTurnAndOnlyThreeWait) {
    // Steps through the time in tenths of a second and strings together each new text in the guide
    // root. An unchanged text is not added twice, and neither is an empty one, since any string
    // ends with "".
    auto seenWithin = [&](int seconds) {
        Text seen = "";
        for (int i = 0; i < seconds * 10; ++i, game.Tick(0.1f))
            if (Text now = Says(UIRoot::Instance().mGuideRoot); !seen.View().ends_with(now.View())) seen = seen + now;
        return seen;
    };
    for (const char* text : {"1", "2", "3", "4", "5"}) TipTextNoticeController::Show(text, 1);
    // All five are asked for at once. The first keeps its turn, while 2 and 3 give way to 4 and 5.
    EXPECT_EQ(seenWithin(6), "145");

    TipTextNoticeController::Show("6", 1);
    TipTextNoticeController::Show("7", 1);
    // Clearing drops the waiting 7, but the 6 that is already showing plays to its end.
    TipTextNoticeController::Clear();
    EXPECT_EQ(seenWithin(3), "6");
    TipTextNoticeController::Show("8", 1);
    EXPECT_EQ(seenWithin(1), "8");
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Tips, AnItemNoticeAnswersOnceWithTheCallbackThatItLastGot) {
    int answers = 0;
    auto notice = UIManager::OpenWindow<Notice4Controller>(Notice4Controller::Path);
    notice->SetData(nullptr, 3, "Gift", [&] { ++answers; }, BoostTypeEnum::AddTime);
    // The empty callback does not replace the earlier one, whereas the name and count are
    // replaced. A count of 0 is still written out.
    notice->SetData(ResUtil::GetIcon(ResourceId(6)), 0, "Candy", {}, BoostTypeEnum::SmallFood);
    game.Run(0.3f);
    EXPECT_EQ(Says(notice->node), "Candy|×0|Claim!");
    Tap(notice->FindObj("Notice4/Button"));
    // No time is run between the two taps, so the button is still there for the second, which must
    // not answer again.
    Tap(notice->FindObj("Notice4/Button"));
    game.Run(0.3f);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(notice);
}

TEST_F(Tips, ALevelNoticeNamesItsLevelIfThereIsOne) {
    // The second level has no name to show, and its notice is closed by another button.
    for (auto [level, label, button] : {std::tuple(1021, "Level 2-1", "Button"), std::tuple(99011, "", "close")}) {
        Notice3Controller::Open(level);
        game.Run(0.3f);
        Ref<Node> panel = NodeOf<Notice3Controller>()->Find("Notice3");
        EXPECT_EQ(Says(panel->Find("Text1")), label);
        Tap(panel->Find(button));
        game.Run(0.3f);
        EXPECT_FALSE(panel);
    }
}

TEST_F(Tips, AnItemShowsItsCountInRedWhenThePlayerHasLess) {
    using enum UIItemComponent::ValueTextFormat;
    Ref<Node> row = CreateFromTemplate("kit/currency_bar", target);
    UIItemComponent item(row, "Icon", "NoName", "Text");
    Ref<Label> count = row->Find("Text")->Get<Label>();
    // Copied before the first SetData, which may turn the label red.
    Colour usual = count->colour;
    item.SetData({ResourceId::Coin, 1234567}, MultiNumber, true, true);
    EXPECT_EQ(*count->text, "x 1,234,567");
    EXPECT_EQ(*count->colour, (Colour{1, 0, 0, 1}));
    // Having exactly as many as are asked for is enough, so the usual colour returns. With false
    // as its third argument this call also leaves the coin's icon in place, although the item is
    // now 101.
    item.SetData({ResourceId(101), UserDataMoudule::GetRes(ResourceId(101))}, PlusNumber, false, true);
    EXPECT_EQ(*count->colour, usual);
    EXPECT_EQ(*item.GetImage()->Get<Image>()->sprite, ResUtil::GetIcon(ResourceId::Coin));
}

class GuideMasks : public Tips {
protected:
    Vec2 Hole() { return {Values().GetFloat("_width"), Values().GetFloat("_height")}; }
    // Gives the graphic's live material, so each call sees what the mask has written since.
    Material& Values() { return **cover->Get<Graphic>()->material; }
    Ref<Node> cover = CreateFromTemplate("tips/tutorial_mask", UIRoot::Instance().mGuideRoot);
};

TEST_F(GuideMasks, TheHoleFollowsItsTargetForAWhileAndOnlyThatTakesTaps) {
    // The mask finds its target through this registration: the 2 in targetTypes stands for
    // MainPlay.
    guide::GuideSubSystem::Instance().RegisterTarget(guide::GuideTargetType::MainPlay, target);
    Ref<guide::TutorialMask> mask = cover->Add<guide::TutorialMask>();
    TableGuide guide{.targetTypes = {2}};
    mask->SetConfig(&guide);
    // The hole is 0.6 of the 200 x 80 target: 120 x 48.
    EXPECT_NEAR((Hole() - Vec2{120, 48}).Length(), 0, 0.01f);
    EXPECT_EQ(mask->GetRadius(), 80);
    Tap(target);
    EXPECT_EQ(taps, 1);
    // Valid means that the mask takes the touch itself. A point 102 from the middle lies just past
    // the target's half width of 100.
    EXPECT_TRUE(mask->IsRaycastLocationValid(game.PixelOf(target->Path()) + Vec2{102, 0}));

    // The centre follows the first move to 100. By the second move the following has ended, so it
    // stays at 100 although the target goes to 300.
    for (float x : {100, 300}) {
        target->SetAnchoredPosition({x, 0});
        game.Run(5.2f, 0.1f);
        EXPECT_NEAR(Values().GetVector("_Center").x, 100, 0.1f);
    }

    guide.clickAnyWhereToFinish = guide.rectShape = true;
    mask->SetConfig(&guide);
    // With both flags set the hole is a square on the longer side, 0.6 * 200 = 120, and the target
    // no longer gets its tap.
    EXPECT_NEAR((Hole() - Vec2{120, 120}).Length(), 0, 0.01f);
    Tap(target);
    EXPECT_EQ(taps, 1);
}

TEST_F(GuideMasks, AClearOneOverTheWorldStillTakesTouchesBesideItsTarget) {
    // The house is placed on the screen by the main camera, which is found by its tag, so one is
    // made if the game has none yet.
    if (!CameraManager::MainCamera()) CameraManager::CreateCamera("World")->node->SetTag("MainCamera");
    Ref<Node> house = Node::Create("House");
    house->SetPosition({1, 0, 5});
    Ref<guide::TutorialMaskCustom> mask = cover->Add<guide::TutorialMaskCustom>();
    // The list may hold a null beside the real target.
    mask->SetConfig({house, nullptr}, true, false, true);
    game.Run(0.1f);
    Vec2 middle = WorldToScreen(house->Position(), CameraManager::MainCamera());
    EXPECT_NEAR((Hole() - Vec2{120, 120}).Length(), 0, 0.01f);
    EXPECT_EQ(Values().GetColour("_Color").a, 0);
    // The touch area reaches 100 from the middle: 99 is let through and 101 is held back, even
    // though the mask's colour is fully transparent.
    EXPECT_FALSE(mask->IsRaycastLocationValid(middle + Vec2{99, 0}));
    EXPECT_TRUE(mask->IsRaycastLocationValid(middle + Vec2{101, 0}));
}

}  // namespace ui
