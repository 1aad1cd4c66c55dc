/*
 * Plays through the support window against the real server code: writing a message, asking for the
 * account's deletion and reading the questions and answers. Faults added to the server make a
 * chosen request fail a set number of times, so a test sees the failure first and then the success
 * of the same step. Restarts show what was saved and what the server sends at the next login.
 */
#include "game/account/privacy_model.h"
#include "game/framework/red_point_center.h"
#include "game/save/storage_common.h"
#include "game/services/support/faq_config_manager.h"
#include "game/services/support/faq_model.h"
#include "tests/services/online.h"

namespace services {

static const Text SupportPath = Windows + "ContactUs(Clone)/ContactUs/";

static void OpenSupportWindow(Online& game) {
    game.OpenSettings();
    game.Press(SettingsPath + "ContactButton");
}

// Presses a question in the newest entry of the chat. Press goes by path, and older entries can
// hold nodes of the same names, so the question and a node above it are renamed first to make the
// path lead here. A failed ASSERT leaves only this helper; the calling test runs on.
static void PickQuestion(Online& game, int id) {
    Ref<Node> chat = game.Find(SupportPath + "MidImage/CoinsEnough/Scroll View/Viewport/Content");
    Ref<Node> question = chat->Child(chat->ChildCount() - 1)->FindDescendant(Format("Question{0}", id));
    ASSERT_TRUE(question) << id;
    question->SetName("Picked");
    question->Parent()->Parent()->Parent()->Parent()->SetName(Format("Before{0}", id));
    game.Press(question->Path());
}

TEST(Support, TakesAMessageAndItsAnswerLightsTheRedPointUntilItIsRead) {
    RealServer server;
    Online game(server);
    OpenSupportWindow(game);
    auto sendFails = [&](TextView sentence) {
        game.Press(SupportPath + "Button/UpgradeButton");
        EXPECT_TRUE(game.Says(sentence)) << sentence;
        game.Run(1);
        game.Press(NoticeOk);
    };
    // The three refusals come in the order of the checks: no message, no valid address, then the
    // server's error. The text stays in the field after each, so it isn't typed again.
    sendFails("write a message first");
    game.Type(SupportPath + "Button/InputField", "Ofen 🍔kaputt");
    // The emoji is dropped as it is typed: "Ofen", a space and "kaputt" make 4 + 1 + 6 = 11.
    EXPECT_EQ(game.TextOf(SupportPath + "Button/InputField/Text"), "11/2000");
    game.Type(SupportPath + "Email/InputField", "nobody");
    sendFails("e-mail address.");
    game.Type(SupportPath + "Email/InputField", "mara@saffron.example");
    // The fault serves for one request, so the next press sends the same message successfully and
    // empties the field.
    server.faults.Add("SendUserComplainMessage=error:2,times=1");
    sendFails("couldn't be sent");
    game.Press(SupportPath + "Button/UpgradeButton");
    EXPECT_EQ(game.TextOf(SupportPath + "Button/InputField/Text"), "0/2000");
    EXPECT_TRUE(game.Says("Ofen kaputt"));

    game.Restart();
    EXPECT_EQ(Text(GetStorage<StorageCommon>().Email), "mara@saffron.example");
    // The answer arrives with the restart and lights the point at home and on the contact button.
    // Opening the window reads it, and the last restart shows that this was saved too.
    EXPECT_TRUE(home::IsShownAtHome("RightGroup/MenuButton/ButtonBg/ReplyWaits"));
    game.OpenSettings();
    game.Find(SettingsPath + "ContactButton/BtnImage/Reminder");
    game.Press(SettingsPath + "ContactButton");
    EXPECT_TRUE(game.Says("Ofen kaputt"));
    EXPECT_TRUE(game.Says("automatic answer"));
    EXPECT_FALSE(home::IsShownAtHome("RightGroup/MenuButton/ButtonBg/ReplyWaits"));
    game.Restart();
    EXPECT_EQ(RedPointCenter::Instance().Get("menu"), 0);
}

TEST(Support, LeadsToTheDeletionWhichWipesOnlyOnceTheServerHasDeleted) {
    RealServer server;
    Online game(server, 1013);
    uint64_t player = GetStorage<StorageCommon>().PlayerId;
    OpenSupportWindow(game);
    // Each question is offered by the answer to the one before, so the order can't be changed.
    for (int id : {5, 54, 55}) PickQuestion(game, id);
    EXPECT_TRUE(game.Says("Your request is noted"));
    EXPECT_FALSE(game.Says("Cooking and levels"));

    game.Restart();
    // The notice at the start asks for a last consent. As long as the server hasn't deleted the
    // account, the game neither quits nor touches the save, so the same player is asked again
    // after the next restart.
    server.faults.Add("DeleteAccount=error:2,times=1");
    game.Press(NoticeOk);
    EXPECT_TRUE(game.Says("couldn't be deleted"));
    EXPECT_FALSE(Application::Current().HasQuit());

    game.Restart();
    EXPECT_EQ(GetStorage<StorageCommon>().PlayerId, player);
    game.Press(NoticeOk);
    EXPECT_TRUE(Application::Current().HasQuit());
    // The local data is gone by now, so even the privacy terms have to be shown again.
    EXPECT_TRUE(PrivacyModel::Instance().ShouldShowPrivacy());
    game.Restart();
    EXPECT_NE(GetStorage<StorageCommon>().PlayerId, player);
    EXPECT_FALSE(CommonUtils::IsPassedLevel(1013));
}

TEST(Support, ARefusedDeletionIsNotAskedAgain) {
    RealServer server;
    Online game(server);
    // Marks this player as due on the server's side, without the way through the chat.
    server.data.Put("due_for_deletion.json", Format("[{0}]", uint64_t(GetStorage<StorageCommon>().PlayerId)));
    game.Restart();
    game.Press(NoticeCancel);
    EXPECT_FALSE(Application::Current().HasQuit());
    game.Restart();
    EXPECT_FALSE(IsUp<NoticeController>());
}

TEST(TheFaq, IsWholeAndOnlyAWholeOneReplacesIt) {
    RealServer server;
    Online game(server);
    FAQConfigManager& faq = FAQConfigManager::Instance();
    // The list grows while it is walked, from entry 0 along the questions that each entry offers.
    // Adding only new ids ends the walk even where questions lead back to earlier ones.
    List<int> reached{0};
    for (int next = 0; next < reached.size(); ++next) {
        const ContactUsFaqConfig* row = faq.Find(reached[next]);
        ASSERT_TRUE(row) << reached[next];
        EXPECT_NE(faq.GetAnswer(row->Id), "");
        for (int id : row->AndroidQuestionList) {
            EXPECT_NE(faq.GetQuestion(id), "") << id;
            if (!reached.Contains(id)) reached.push_back(id);
        }
    }

    Text shipped = faq.GetAnswer(0);
    // The first three are refused, for having no tables, a double id and a double key, and the
    // shipped answers stay. The last is accepted in spite of "ID" and "En": answer "a" leads to
    // the text "Hi". It has to come last, as it replaces the shipped one.
    std::pair<Text, Text> documents[] = {
        {"[]", shipped},
        {R"({"faq": [{"id": 0}, {"id": 0}], "i18n": []})", shipped},
        {R"({"faq": [{"id": 0}], "i18n": [{"key": "a"}, {"key": "a"}]})", shipped},
        {R"({"faq": [{"ID": 0, "answer": "a"}], "i18n": [{"key": "a", "En": "Hi"}]})", "Hi"},
    };
    for (const auto& [document, greeting] : documents) {
        server.data.Put("config/config_faq.json", document);
        faq.InitConfigs();
        game.Run(0.2f);
        EXPECT_EQ(faq.GetAnswer(0), greeting) << document.View();
    }
}

}  // namespace services
