/*
 * Opens notices, message boxes and waiting windows, answers them by tapping nodes at fixed paths,
 * and checks who is told and in which order. Callbacks made by Call append a word to one string,
 * so a single comparison shows missing, doubled and misplaced calls alike. Most windows need a few
 * tenths of a second to come and go, and a test must run the game for that long before it taps or
 * counts them.
 */
#include <gtest/gtest.h>

#include "engine/ui/label.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/language_notice_controller.h"
#include "game/ui/ui_msg_box_controller.h"
#include "game/ui/waiting_manager.h"
#include "game/ui/waiting_windows.h"
#include "tests/support/test_game.h"

namespace ui::common_dialogs_test {

using CommonUtils::OpenCommonConfirmWindow;

const Text Notice = "UI/Canvas/Root/Notice(Clone)/notice/";
// The nodes are called RetryButton and MapButton whatever the question is; they are its OK and its
// cancel button.
const Text Ok = Notice + "ButtonObject/RetryButton", Cancel = Notice + "ButtonObject/MapButton";
const Text Box = "UI/Canvas/Root/UIMsgBox(Clone)/GeneralPopupContent/";

struct Dialogs : testing::Test {
    TestGame game;
    Text calls = "";

    Function<void()> Call(Text name) {
        // The name is copied into the callback, which runs long after Call has returned.
        return [this, name] { calls = calls + name; };
    }
    NoticeUIData Question(Text text) {
        return {.DescString = text,
                .OKCallback = Call("ok "),
                .HasCancelButton = true,
                .CancelCallback = Call("cancel "),
                .CloseCallback = Call("closed ")};
    }
    void Ask(const NoticeUIData& question) {
        OpenCommonConfirmWindow(question);
        game.Run(0.4f);
    }
    // A window on its way out still counts: right after a tap on a notice this is 1, and 0 only
    // when the closing is over.
    static int OpenWindows() { return UIManager::Instance().AllUIWindows().size(); }
};

TEST_F(Dialogs, TheFirstPressOnANoticeWins) {
    const std::pair<Text, Text> cases[] = {
        {Ok, "ok closed "}, {Cancel, "cancel closed "}, {Notice + "Title/close", "closed "}};
    for (const auto& [button, expected] : cases) {
        calls = "";
        Ask(Question("Leave?"));
        game.Tap(button);
        // Calls the handlers directly, also that of the button just tapped, while the notice is
        // closing. None of them may add a word.
        for (const auto& [other, _] : cases) game.Find(other)->Get<Button>()->clicked();
        EXPECT_EQ(OpenWindows(), 1);
        game.Run(0.3f);
        EXPECT_EQ(calls, expected);
        EXPECT_EQ(OpenWindows(), 0);
    }
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Dialogs, ANoticeShowsWhatItIsAskedTo) {
    LocaleConfigManager::Instance().LoadBakLocale();
    Ask({.DescString = "Saved", .NoTweenClose = true, .IsLockSystemBack = true});
    EXPECT_EQ(game.TextOf(Notice + "Text/Text"), "Saved");
    EXPECT_EQ(game.TextOf(Ok + "/BtnImage/Text"), "OK");
    EXPECT_FALSE(game.Find(Notice + "ButtonObject")->Find("MapButton")->IsActive());
    EXPECT_TRUE(NoticeController::IsLockSystemBack());
    game.Tap(Ok);
    // NoTweenClose removes the notice with the tap itself, so nothing is run in between. The lock
    // on the back key has to go with it.
    EXPECT_EQ(game.Find("UI/Canvas/Root")->ChildCount(), 0);
    EXPECT_FALSE(NoticeController::IsLockSystemBack());
}

TEST_F(Dialogs, StayingIsTheGreenAnswerWhereOkLeaves) {
    for (bool leaves : {true, false}) {
        // Nobody answers the first question, so the second one has to take its place at the same
        // path, with the tones swapped.
        Ask({.DescString = "Leave?", .HasCancelButton = true, .FavoursCancel = leaves});
        EXPECT_TRUE(*game.Find(Cancel + "/BtnImage")->Get<Surface>()->tone == (leaves ? tones::Leaf : tones::Milk));
        EXPECT_TRUE(*game.Find(Ok + "/BtnImage")->Get<Surface>()->tone == (leaves ? tones::Milk : tones::Leaf));
    }
}

TEST_F(Dialogs, ANoticeThatStaysRestsItsOkButton) {
    NoticeUIData question = Question("Retry?");
    question.closeForDefault = false;
    Ask(question);
    // The taps on OK come at 0, 0.5 and 1.1 s. The second falls into the button's rest and is
    // lost, the third counts, which makes two "ok ". Cancel works right after it, and without
    // "closed ", since closeForDefault keeps the notice open.
    for (float wait : {0.5f, 0.6f, 0.0f}) {
        game.Tap(Ok);
        game.Run(wait);
    }
    game.Tap(Cancel);
    EXPECT_EQ(calls, "ok ok cancel ");
    EXPECT_EQ(OpenWindows(), 1);
}

TEST_F(Dialogs, AnAnswerMayAskTheNextQuestion) {
    NoticeUIData first = Question("Delete?");
    // This takes the place of the callback that writes "ok ", so "closed " is the only word left.
    // The new notice opens while the first is being answered and mustn't be closed along with it.
    first.OKCallback = [] { OpenCommonConfirmWindow({.DescString = "Really?"}); };
    Ask(first);
    game.Tap(Ok);
    game.Run(2);
    EXPECT_EQ(game.TextOf(Notice + "Text/Text"), "Really?");
    EXPECT_EQ(calls, "closed ");
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Dialogs, AQuestionFollowsTheLastThatMustBeAnswered) {
    NoticeUIData first = Question("The server can't be reached");
    first.IsLockSystemBack = true;
    Ask(first);
    Ask(Question("The disk is full"));
    first.DescString = "Your account was opened elsewhere";
    // Three questions lead to two answers: the two locked ones are answered together by one OK,
    // and the one about the disk, which isn't locked, waits until after that.
    Ask(first);
    // The locked notice takes the back key, hence true, but stays open and calls nobody.
    EXPECT_TRUE(UIManager::Instance().Back());
    game.Run(1);
    game.Tap(Ok);
    game.Run(1);
    EXPECT_EQ(calls, "ok closed ");
    EXPECT_EQ(game.TextOf(Notice + "Text/Text"), "The disk is full");
    game.Tap(Cancel);
    game.Run(1);
    EXPECT_EQ(calls, "ok closed cancel closed ");
    EXPECT_EQ(OpenWindows(), 0);
}

TEST_F(Dialogs, AQuestionThatComesWhileTheLastOneGoesIsAsked) {
    Ask(Question("First"));
    game.Tap(Cancel);
    // No frame is run after the tap, so this question arrives while the first is closing. It must
    // be neither dropped nor closed with it.
    Ask(Question("Second"));
    EXPECT_EQ(game.TextOf(Notice + "Text/Text"), "Second");
    game.Tap(Ok);
    game.Run(0.3f);
    EXPECT_EQ(calls, "cancel closed ok closed ");
}

TEST_F(Dialogs, TheLanguageNoticeGivesLabelsTheirOwnFontsAndIgnoresTheBackKey) {
    LanguageNoticeUIData question{Question("Sprache wechseln?")};
    question.TitleString = "Sprache";
    question.IsSetFont = true;
    question.TitleFont = "de";
    auto notice = UIManager::OpenWindow<LanguageNoticeController>("Notice/LanguageNotice");
    notice->SetData(question);
    game.Run(0.4f);
    auto font = [&](TextView path) { return *notice->FindObj(path)->Get<Label>()->font; };
    EXPECT_EQ(font("notice/Title/Title"), LocalizationManager::Instance().GetFont("de"));
    // Only the title is given a font, and the text below must not take it over.
    EXPECT_NE(font("notice/Text/Text"), font("notice/Title/Title"));

    // Unlike a locked notice, this one reports the back key as not handled; it stays open as well.
    EXPECT_FALSE(UIManager::Instance().Back());
    game.Tap(notice->node->Path() + "/notice/ButtonObject/MapButton");
    game.Run(0.3f);
    EXPECT_EQ(calls, "cancel closed ");
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Dialogs, AMessageBoxClosesBeforeItCallsBack) {
    auto next = [this] { UIMsgBoxController::Popup({.content = "Next", .onButtonCancel = Call("cancel")}); };
    // The callback of the first box opens a second one at the same path. If the first closed only
    // after the call, its closing could hit the new box.
    UIMsgBoxController::Popup({.content = "First", .canBackClose = false, .onButtonOk = next});
    // The key is used up, but the box stays, as canBackClose is false; the tap on its OK button
    // below relies on that.
    EXPECT_TRUE(UIManager::Instance().Back());
    game.Run(0.4f);
    game.Tap(Box + "ButtonGroup/ButtonOK");
    game.Run(0.4f);
    EXPECT_EQ(game.TextOf(Box + "Text"), "Next");
    game.Tap(Box + "Top/Btnclose");
    EXPECT_EQ(calls, "cancel");
    EXPECT_EQ(OpenWindows(), 0);
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(Dialogs, ThePathOfAPictureWinsOverItsAtlas) {
    // Atlas and image name are the same in both rounds, so the gem can only come from the path.
    for (auto [path, shown] : {std::pair("icons/gem", "gem"), {"", "heart"}}) {
        UIMsgBoxWithTextureController::Popup({.atlasName = "CommonGameAtlas", .imgName = "heart", .imgPath = path});
        auto box = UIManager::GetOpenedWindow<UIMsgBoxWithTextureController>();
        EXPECT_EQ((*box->GetItem<Image>("BaseBoard/Icons/Golds")->sprite)->name, shown);
        EXPECT_TRUE(UIManager::Instance().Back());
    }
}

TEST_F(Dialogs, OnlyTheLatestWaitTimesOut) {
    WaitingManager& waiting = WaitingManager::Instance();
    waiting.Close();
    waiting.Open(2, 0, Call("first"));
    game.Run(1, 0.1f);
    // Opened at 1 s, this replaces the first wait, which would have ended at 2 s and is never
    // told. It ends at 6 s and opens the third, which is the window seen at 6.5 s and is gone by
    // 7.5 s.
    waiting.Open(5, 0, [&] { waiting.Open(1, 0, Call("third")); });
    game.Run(5.5f, 0.1f);
    EXPECT_EQ(OpenWindows(), 1);
    game.Run(1, 0.1f);
    EXPECT_EQ(OpenWindows(), 0);

    waiting.Open(0.01f, 0, Call("fourth"));
    // Closing by hand cancels the timeout, so "fourth" is never written.
    waiting.Close();
    game.Run(1, 0.1f);
    EXPECT_EQ(calls, "third");
}

TEST_F(Dialogs, TheSpinnerIsUnseenUntilItsDelayIsOver) {
    auto window = UIManager::OpenWindow<WaitingController>("Basic/Waiting", WaitingData{.TimeOut = 3, .Delay = 1.5f});
    // Looks at 1 s and at 2 s, on either side of the delay of 1.5 s.
    for (bool seen : {false, true}) {
        game.Run(1, 0.1f);
        EXPECT_EQ(window->FindObj("Image")->IsActive(), seen);
        EXPECT_EQ(window->node->Get<Graphic>()->colour->a > 0, seen);
    }
    // This makes 3.2 s in all. The timeout of 3 s counts from the opening and not from the end of
    // the delay, and the reference turns false once the window is gone.
    game.Run(1.2f, 0.1f);
    EXPECT_FALSE(window);
}

}  // namespace ui::common_dialogs_test
