/*
 * Starts a game in one language, restarts it on a device set to another, and answers the question
 * that then comes up. MovedGame does the first part in its constructor, so each test begins with
 * the question about to be read or tapped. The tests follow the answer into the saved locale, the
 * language event and the texts of the home screen.
 */
#include <gtest/gtest.h>

#include "engine/ui/label.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/ui_world_main_controller.h"
#include "game/ui/language_notice_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace launch::language_check_test {

namespace {

// It was first started in French, and now starts on a device that is set to German.
struct MovedGame : framework::RunningGame, Object {
    explicit MovedGame(TextView germanTexts = {})
        : RunningGame([](TestGame& around) { around.device.facts.language = "French"; }) {
        EXPECT_FALSE(Question());
        Run(1.5f);
        // The texts have to be in place before the restart, which is when the game starts over in
        // a German setting.
        if (!germanTexts.empty()) assets.Put("Configs/LocaleConfig/locale_de.json", germanTexts);
        device.facts.language = "German";
        Restart();
        Run(1);
    }
    static Ref<ui::LanguageNoticeController> Question() {
        return ui::UIManager::GetOpenedWindow<ui::LanguageNoticeController>();
    }
    static Text PathOf(TextView child) { return Question()->node->Path() + "/notice/" + child; }
};

}  // namespace

TEST(LanguageCheck, AsksInTheDevicesLanguage) {
    MovedGame game;
    EXPECT_EQ(game.TextOf(game.PathOf("Title/Title")), "Hinweis");
    EXPECT_EQ(game.TextOf(game.PathOf("ButtonObject/RetryButton/BtnImage/Text")), "Français");
    EXPECT_EQ(game.TextOf(game.PathOf("ButtonObject/MapButton/BtnImage/Text")), "Deutsch");
}

TEST(LanguageCheck, AnyAnswerHoldsAndIsNotAskedForAgain) {
    // Each case is a button, the locale that holds after it, and the number of language events it
    // sends. Keeping French by its button still sends one, while closing the window keeps French
    // and sends none.
    const std::tuple<const char*, const char*, int> cases[] = {
        {"ButtonObject/RetryButton", "fr", 1}, {"ButtonObject/MapButton", "de", 1}, {"Title/close", "fr", 0}};
    for (auto [button, locale, events] : cases) {
        MovedGame game;
        int heard = 0;
        EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, &game, [&heard] { ++heard; });
        game.Tap(game.PathOf(button));
        game.Run(1.5f);
        EXPECT_EQ(heard, events) << button;

        // Only an answer that was saved outlasts this restart, as the device is still set to
        // German.
        game.Restart();
        EXPECT_EQ(config::LocalizationManager::Instance().GetCurrentLocale(), locale) << button;
        bool isOver = false;
        // With nothing left to ask, the callback runs within the call, so `isOver` can be read
        // straight after it.
        config::LocalizationManager::Instance().CheckLanguage([&] { isOver = true; });
        EXPECT_TRUE(isOver) << button;
        EXPECT_FALSE(game.Question()) << button;
    }
}

TEST(LanguageCheck, OutlastsTheLoginAndTheScreenBehindItFollowsTheAnswer) {
    MovedGame game(R"([{"Key": "UI_menu_play", "Value": "Los"}, {"Key": "UI_home_level", "Value": "Stufe %s"}])");
    // The amount takes the balance past a thousand, so that the German separator shows.
    framework::UserDataMoudule::AddRes(ResourceId::Coin, 5000, {}, true);
    framework::MyMain::myGame().Fsm.ChangeState(framework::FsmStateType::Login);
    game.Run(4, 0.1f);
    Ref screen = ui::HomeScreen::Opened();
    // Both have to be open at once, or the answer below would have no screen behind it to change.
    ASSERT_TRUE(screen && game.Question());

    game.Tap(game.PathOf("ButtonObject/MapButton"));
    game.Run(0.5f);
    EXPECT_EQ(game.TextOf(screen->PlayButton()->node->Path() + "/Text"), "Los");
    EXPECT_EQ(game.TextOf(screen->PlayButton()->node->Path() + "/Level"), "Stufe 1-1");
    // D3 keeps the leading zeros of the last three digits: a balance of 5200 gives 5.200, and 5040
    // would give 5.040.
    EXPECT_EQ(game.TextOf(screen->node->Path() + "/UIWorldMainTopGroupStateMain/HomeCoinNum/BgImage/__NumberText"),
              Format("5.{0}", ToText(framework::UserDataMoudule::GetRes(ResourceId::Coin) - 5000, "D3")));
}

}  // namespace launch::language_check_test
