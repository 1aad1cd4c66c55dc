/*
 * Plays through the settings window and the profile window as a logged-in player would, by
 * pressing nodes found by their paths. A test changes something, looks at the open window, then
 * restarts the game and asks the managers whether the change was saved. The server is declared
 * before the game that talks to it, so it is destroyed after it.
 */
#include "game/config/texts/localization_manager.h"
#include "game/core/settings/configuration_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/bad_word_filter_manager.h"
#include "game/framework/player_manager.h"
#include "game/save/storage_common.h"
#include "tests/services/online.h"

namespace services {

TEST(TheSettings, SwitchAtOnceAndKeepTheirSwitches) {
    RealServer server;
    Online game(server);
    game.OpenSettings();
    EXPECT_EQ(Reported("SettingsOpen").size(), 1u);
    game.Press(SettingsPath + "ButtonObject/ButtonMusic");
    game.Press(SettingsPath + "PolicyButton");
    // Comparing with a list of one also shows that the press opened a single address.
    EXPECT_EQ(game.device.openedAddresses, List<Text>{ConfigurationController::Instance().TermsOfServiceURL});
    game.Press(SettingsPath + "DiscardButton");
    game.Press(Windows + "CommonDiscard(Clone)/Root/MainGroup/Discard2");
    game.Find(SettingsPath + "DiscardButton/BtnImage/Icon3");

    game.Restart();
    game.OpenSettings();
    game.Find(SettingsPath + "ButtonObject/ButtonMusic/sp2");
    EXPECT_TRUE(AudioLogicManager::Instance().MusicClose());
    // Music and sound are separate switches: turning off the one must leave the other on over the
    // restart.
    EXPECT_FALSE(AudioLogicManager::Instance().SoundClose());
    game.Press(SettingsPath + "ButtonObject/ButtonSound");
    game.Restart();
    EXPECT_TRUE(AudioLogicManager::Instance().SoundClose());
}

TEST(TheSettings, AnotherLanguageBuildsTheHomeAnewAndLasts) {
    RealServer server;
    Online game(server);
    // The reference turns empty when its node is destroyed, which is how the test sees whether the
    // home was rebuilt. Choosing "en" leaves the node alive, choosing "de" replaces it.
    Ref<Node> before = home::Home()->node;
    auto choose = [&](const Text& code) {
        Text window = Windows + "ChooseLanguage(Clone)/ChooseLanguage/";
        game.OpenSettings();
        game.Press(SettingsPath + "ButtonObject/ButtonMultilingual");
        game.Press(window + "Scroll View/Viewport/Content/" + code);
        game.Press(window + "OKtButton");
        game.Run(5, 0.04f);
    };
    choose("en");
    EXPECT_TRUE(before);
    choose("de");
    EXPECT_FALSE(before);
    EXPECT_EQ(game.errors, std::vector<Text>());
    ASSERT_TRUE(game.TakesTaps());
    game.OpenSettings();
    EXPECT_TRUE(game.Says("Musik"));
    // Text keys begin with "UI_", so a label that shows one has missed its translation.
    EXPECT_FALSE(game.Says("UI_"));

    game.Restart();
    EXPECT_EQ(LocalizationManager::Instance().GetCurrentLocale(), "de");
}

TEST(TheProfile, TakesAnUnlockedHeadAndADecentName) {
    RealServer server;
    Online game(server);
    // The states are set before the window opens, as it builds its list of heads from them.
    PlayerManager::Instance().SetHeadStatus(2, HeadStatus::Lock);
    PlayerManager::Instance().UpdateHeadRedPoint(5, true);
    game.OpenSettings();
    game.Press(SettingsPath + "HeadBG");
    Text profile = Windows + "CommonProfileSet(Clone)/CommonSet/";
    Text heads = profile + "BottomGroup/Scroll View/Viewport/Content/";
    EXPECT_EQ(game.Find(heads + "head_cook")->SiblingIndex(), 11);
    game.Find(heads + "head_cat/RedPoint");
    // Opening the window counts as having seen the new heads: the overall red point is gone while
    // the cat still wears its own.
    EXPECT_FALSE(PlayerManager::Instance().IsHeadRedPontExist());

    game.Press(heads + "head_fox");
    // The cook is locked, so this press must leave the fox, head 7, selected.
    game.Press(heads + "head_cook");
    game.Find(heads + "head_fox/SelectedFrame");
    EXPECT_EQ(game.Find(SettingsPath + "HeadBG/HeadBG")->Get<Image>()->ShownSprite(),
              PlayerManager::Instance().GetHeadIcon(7));
    // The decent name goes first, so that the refused one would overwrite it if it got through.
    // The upper case shows that the filter ignores case, and the "<b>" has to be kept as plain
    // text.
    for (Text name : {Text("Мара <b>"), ToUpper(BadWordFilterManager::Instance().CensoredWords.front())}) {
        game.Type(profile + "TopGroup/ImportText", name);
        game.Press(profile + "TopGroup/ConfirmButton");
    }
    EXPECT_TRUE(game.Says("friendlier name"));

    game.Restart();
    EXPECT_EQ(PlayerManager::Instance().PlayerName(), "Мара <b>");
    EXPECT_EQ(PlayerManager::Instance().CurrentHeadConfig().id, 7);
}

}  // namespace services
