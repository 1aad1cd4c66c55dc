/*
 * Checks how a key becomes the text on screen. LocaleConfigManager reads a main and a backup file
 * per language, ReplaceLocalConfigManager holds the texts of events, and LocalizationManager
 * searches them in a fixed order, resolves references and fills in placeholders.
 * LocalizeTextMeshUi shows the result in the language's font. The tests put small files into the
 * fake assets and load them, as a file has to be there before the tables are read; the last part
 * follows a label through a change of language, its materials and a fade.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/base/listed_random.h"
#include "engine/ui/label.h"
#include "game/config/replace_local_config_manager.h"
#include "game/config/supported_locales.h"
#include "game/config/texts/game_text_utils.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/firebase_state.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/running_game.h"
#include "tests/support/saved_game.h"

namespace config::texts_test {

namespace {

config::LocalizationManager& Texts() { return config::LocalizationManager::Instance(); }
config::LocaleConfigManager& TextTables() { return config::LocaleConfigManager::Instance(); }

struct GameWithTexts : TestGame {
    // Keys and texts go into the JSON as they are, so a quote or a backslash in them would break
    // the file.
    void PutTexts(TextView file, const Map<Text, Text>& texts) {
        List<Text> lines;
        for (const auto& [key, text] : texts) lines.push_back(Format(R"({{"Key": "{0}", "Value": "{1}"}})", key, text));
        assets.Put(Format("Configs/LocaleConfig/{0}.json", file), "[" + Join(lines, ",") + "]");
    }
    void SpeakEnglish(const Map<Text, Text>& texts) {
        PutTexts("locale_en", texts);
        TextTables().InitConfigs();
    }
    // Wraps the element in a template of its own and returns the first label below the canvas, so
    // the XML must contain one.
    Ref<config::LocalizeTextMeshUi> AddLabel(TextView xml) {
        assets.Put("sign.xml", Format("<template>{0}</template>", xml));
        return CreateFromTemplate("sign", AddCanvas())->AllBelow<config::LocalizeTextMeshUi>(true).front();
    }
};

}  // namespace

TEST(Texts, AKeyIsFoundHoweverItIsWritten) {
    GameWithTexts game;
    game.SpeakEnglish({{"Ok", "Fine"}, {"Blank", ""}});
    // Blanks around a key and the prefix "&key." are dropped. An unknown key is shown without its
    // prefix, while a key whose text is empty gives the empty text and not the key.
    const std::pair<const char*, const char*> cases[] = {
        {"Ok", "Fine"}, {"&key.Ok", "Fine"}, {" &key.Ok\n", "Fine"}, {"&key.Nope", "Nope"}, {"Blank", ""},
        {"&key", ""},   {"  ", ""}};
    for (auto [key, text] : cases) {
        EXPECT_EQ(Texts().GetLocalizedString(key), text) << key;
        EXPECT_FALSE(Texts().GetLocalizedString(key).IsNone()) << key;
    }
    // An empty key gives no text at all, which differs from the empty text of the cases above.
    EXPECT_TRUE(Texts().GetLocalizedString("").IsNone());

    Texts().ForceShowKey();
    EXPECT_EQ(Texts().GetLocalizedString("&key.Ok"), "Ok");
}

TEST(Texts, PlaceholdersAreFilledInOrder) {
    // Only %s is a placeholder, in either case; %d and the doubled %%s stay. Values go in from
    // left to right in one pass, so a value that itself reads "%s" isn't filled again.
    // Placeholders without a value stay, values left over are dropped, and a value that is no text
    // counts as empty.
    const std::tuple<const char*, List<Text>, const char*> cases[] = {
        {"%s coins", {"5"}, "5 coins"},       {"%d %S", {"5"}, "%d 5"}, {"100%", {"5"}, "100%"},
        {"%s and %s", {"5"}, "5 and %s"},     {"%%s", {"5"}, "%%s"},    {"%s%s", {"%s", "b", "c"}, "%sb"},
        {"%é%s, %s", {Text(), "b"}, "%é, b"}, {"%s", {}, "%s"},
    };
    for (const auto& [text, values, filled] : cases) {
        // Each case needs a fresh game, because a language file that was read well isn't read
        // again.
        GameWithTexts game;
        game.SpeakEnglish({{"Key", text}});
        EXPECT_EQ(Texts().GetLocalizedStringWithFormats("Key", values), filled) << text;
    }
    TestGame game;
    // Neither key has a text. Without the prefix it comes back untouched, with the prefix the key
    // itself is used as the pattern and filled.
    EXPECT_EQ(Texts().GetLocalizedStringWithFormat("%s left", 5), "%s left");
    EXPECT_EQ(Texts().GetLocalizedStringWithFormat("&key.%s left", 5), "5 left");
}

TEST(Texts, ANumberMayHaveATextOfItsOwn) {
    GameWithTexts game;
    // The number is added to the key, so 1 finds Left_1. There is no Left_3, so 3 goes into the
    // general text.
    game.SpeakEnglish({{"Left", "%s more wins"}, {"Left_1", "One more win"}});
    EXPECT_EQ(Texts().GetLocalizedStringWithFormat("&key.Left", 1), "One more win");
    EXPECT_EQ(Texts().GetLocalizedStringWithFormat("Left", 3), "3 more wins");
}

TEST(Texts, ReferencesAreResolvedAndCirclesEnd) {
    GameWithTexts game;
    // References may lead to further ones: Name needs First to become "Ann B.". An unknown name
    // stands for itself, and a "%{" that is never closed is left as it is.
    game.SpeakEnglish({{"Hello", "Hi %{Name}, %{Name} and %{Nobody} %{"},
                       {"Name", "%{First} B."},
                       {"First", "Ann"},
                       {"Ping", "ping %{Pong}"},
                       {"Pong", "pong %{Ping}"}});
    EXPECT_EQ(Texts().GetLocalizedString("Hello"), "Hi Ann B., Ann B. and Nobody %{");
    // Ping leads to Pong, which leads back to Ping. The second time its bare name is used, which
    // ends the circle.
    EXPECT_EQ(Texts().GetLocalizedString("Ping"), "ping pong Ping");
}

TEST(Texts, EventsWinOverMainOverBackupOverTheExtraSource) {
    GameWithTexts game;
    game.PutTexts("locale_loading_en", {{"A", "backup"}, {"B", "backup"}, {"C", "backup"}});
    // Answers with the name of the language for any key but E, so "en" in the results below means
    // that the search came this far.
    Texts().ExtraLocaleSource = [](TextView key, TextView locale) { return key == "E" ? Text() : Text(locale); };
    auto all = [] {
        List<Text> texts;
        for (const char* key : {"A", "B", "C", "D", "E"}) texts.push_back(Texts().GetLocalizedString(key));
        return Join(texts, " ");
    };
    game.PutTexts("locale_en", {{"A", "main"}, {"B", "main"}});
    // Loads the backup alone. The main file is there already but isn't used until InitConfigs.
    TextTables().LoadBakLocale();
    EXPECT_EQ(all(), "backup backup backup en E");

    TextTables().InitConfigs();
    config::ReplaceLocalConfigManager::Instance().AddedI18nConfigs({{.Key = "A", .En = "event"}});
    EXPECT_EQ(all(), "event main backup en E");
    // Main and backup are merged here, with main winning, but event texts are not in it: A is
    // still "main".
    EXPECT_EQ(TextTables().GetCurrenLocalFileDic(), (Map<Text, Text>{{"A", "main"}, {"B", "main"}, {"C", "backup"}}));
}

TEST(Texts, WhatALanguageLacksComesFromTheExtraSourceAndThenInEnglish) {
    GameWithTexts game;
    game.PutTexts("locale_de", {{"A", "deutsch"}});
    game.SpeakEnglish({{"A", "english"}, {"B", "english"}, {"C", "english"}});
    // Knows B only, so B shows that this source is asked before English is, and C that English
    // comes after it. D is in none of them and stays a key.
    Texts().ExtraLocaleSource = [](TextView key, TextView) { return key == "B" ? Text("extra") : Text(); };
    const std::pair<const char*, const char*> cases[] = {
        {"A", "deutsch"}, {"B", "extra"}, {"C", "english"}, {"D", "D"}};
    for (auto [key, text] : cases) EXPECT_EQ(Texts().GetLocalizedString(key, "de"), text);
}

TEST(Texts, AFileThatGaveNothingIsTriedAgainAndAGoodOneIsNot) {
    GameWithTexts game;
    // A broken file leaves one error and no texts, and the key stands in for the text.
    game.assets.Put("Configs/LocaleConfig/locale_en.json", "[{");
    TextTables().InitConfigs();
    EXPECT_EQ(Texts().GetLocalizedString("A"), "A");
    EXPECT_EQ(game.errors.size(), 1u);

    game.SpeakEnglish({{"", "lost"}, {"A", "first"}});
    // The table was filled by the call before, so this file is ignored and "first" remains.
    game.SpeakEnglish({{"A", "second"}});
    EXPECT_EQ(Texts().GetLocalizedString("A"), "first");
    // A row without a key can't be found by anyone, so it is reported with its value; the other
    // rows of the file are still used.
    EXPECT_THAT(game.errors.back().ToString(), testing::HasSubstr("key is   value is lost"));
}

TEST(Texts, ARemoteBackupReplacesTheShippedOneIfItCanBeRead) {
    TestGame game;
    game.services.settings.values["locale_en"] = R"([{"Key": "UI_button_ok", "Value": "Sure"}])";
    // This can't be read as rows, so German keeps the backup that the game ships, with its "Nein".
    game.services.settings.values["locale_de"] = "not a list";
    FirebaseState::Instance().Initialized = true;
    (void)game.services.settings.Fetch(0);
    // Gives the fetch time to finish before its values are activated; the same wait follows the
    // activation.
    game.Run(0.2f);
    (void)game.services.settings.Activate();
    game.Run(0.2f);
    TextTables().LoadBakLocale();
    EXPECT_EQ(Texts().GetLocalizedString("UI_button_ok"), "Sure");
    EXPECT_EQ(Texts().GetLocalizedString("UI_button_no", "de"), "Nein");
}

TEST(Texts, TheFirstStartTakesTheDevicesLanguageAndLaterOnesTheSaved) {
    const std::pair<const char*, const char*> cases[] = {
        {"Elvish", "en"}, {"Japanese", "jp"}, {"Chinese", "zh"}, {"ChineseTraditional", "zht"}};
    for (auto [language, locale] : cases) {
        save::SavedGame game;
        auto& saved = save::GetStorage<save::StorageCommon>();
        // A saved language that the game doesn't speak counts as none, so the device's decides. If
        // that is unknown too, it is English.
        saved.Locale = "elvish";
        game.device.facts.language = language;
        Texts().MatchLanguage();
        EXPECT_EQ(Texts().GetCurrentLocale(), locale);
        EXPECT_EQ(Text(saved.OrigLocale), locale);

        // From here on the saved language wins, whatever the device says. SetCurrentLocale answers
        // false both for the language already in use and for one that isn't supported, and neither
        // changes anything.
        saved.Locale = "fr";
        Texts().MatchLanguage();
        EXPECT_FALSE(Texts().SetCurrentLocale("fr"));
        EXPECT_FALSE(Texts().SetCurrentLocale("elvish"));
        EXPECT_EQ(Texts().GetCurrentLocale(), "fr");
    }
}

TEST(Texts, EachLanguageGroupsDigitsItsWay) {
    TestGame game;
    // French and Russian use U+202F, the narrow no-break space, so a number isn't broken across
    // two lines. An ordinary space wouldn't match.
    const std::pair<const char*, const char*> cases[] = {
        {"de", "1.234.567"}, {"es", "1.234.567"},           {"pt", "1.234.567"}, {"fr", "1\u202F234\u202F567"},
        {"zh", "1,234,567"}, {"ru", "1\u202F234\u202F567"}, {"en", "1,234,567"}};
    for (auto [locale, text] : cases) {
        Texts().SetCurrentLocale(locale);
        EXPECT_EQ(Utils::FormatNumber(1'234'567), text) << locale;
    }
}

TEST(Texts, TipsComeInTheCurrentLanguageOnceThereAreTables) {
    GameWithTexts game;
    EXPECT_EQ(config::GameTextUtils::GetRandomTip(), "");
    game.PutTexts("locale_loading_en", {{"UI_tips_text1", "First"}});
    game.PutTexts("locale_loading_de", {{"UI_tips_text12", "Letzter"}});
    TextTables().LoadBakLocale();

    // Draws count from 0 and tips from 1, so 0 picks UI_tips_text1 and 11 picks UI_tips_text12.
    // Each tip is in one language only, so the answer also shows which table was used.
    ListedRandom draws({0, 11});
    ReplacedRandom replaced(draws);
    EXPECT_EQ(config::GameTextUtils::GetRandomTip(), "First");
    Texts().SetCurrentLocale("de");
    EXPECT_EQ(config::GameTextUtils::GetRandomTip(), "Letzter");
}

TEST(Texts, EveryLanguageShipsItsTwoFilesAndAFont) {
    framework::RunningGame game;
    // Drops what the start of the game may have reported, so the check at the end is about the
    // languages alone.
    game.errors.clear();
    for (const char* locale : config::SupportedLocales) {
        // Getting the key back means that no text was found. As a text missing in one language can
        // be answered in English, the list of errors has to stay empty too.
        for (const char* key : {"UI_tips_text12", "UI_common_time_h"})
            EXPECT_NE(Texts().GetLocalizedString(key, locale), key) << locale;
        Texts().SetCurrentLocale(locale);
        EXPECT_EQ(&KitFont(), Texts().GetFont(locale)->font) << "Labels without a font speak " << locale;
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(LocalizedLabel, FollowsTheLanguageWhenItIsShownAgain) {
    GameWithTexts game;
    game.PutTexts("locale_jp", {{"Ok", "はい"}});
    game.SpeakEnglish({{"Ok", "Fine"}});
    Ref<config::LocalizeTextMeshUi> label = game.AddLabel(R"(<button text="@Ok"/>)");
    EXPECT_EQ(label->GetText(), "Fine");
    game.Tick();

    Texts().SetCurrentLocale("jp");
    // A label takes up the new language when it is shown, so it is switched off and on again. Its
    // font changes along with the text.
    label->node->SetActive(false);
    label->node->SetActive(true);
    EXPECT_EQ(label->GetText(), "はい");
    EXPECT_EQ(*label->GetTmpText()->font, Texts().GetFont("jp"));
}

TEST(LocalizedLabel, WithoutAKeyItKeepsItsText) {
    GameWithTexts game;
    game.SpeakEnglish({{"Ok", "Fine"}, {"Blank", ""}});
    // There is no "@" before Ok, so it is plain text even though a key of that name exists.
    Ref<config::LocalizeTextMeshUi> label = game.AddLabel(R"(<label text="Ok"/>)");
    game.Tick();
    EXPECT_EQ(label->GetText(), "Ok");
    label->SetText({});
    EXPECT_EQ(label->GetText(), "Ok");

    // The key exists but its text is empty. The label shows the key as it was written, and an
    // error is recorded, so the gap can be seen.
    label->SetTerm("&key.Blank");
    EXPECT_EQ(label->GetText(), "&key.Blank");
    EXPECT_EQ(game.errors.size(), 1u);
}

TEST(LocalizedLabel, ItsMaterialSaysHowMuchOfTheLanguagesLookItTakes) {
    // With no material named the label keeps its own look. "Material" takes the language's font,
    // "Blue" also the font material put below, and a name without a file gets the font alone.
    const std::tuple<const char*, bool, bool> cases[] = {
        {"", false, false}, {"Material", true, false}, {"Blue", true, true}, {"Missing", true, false}};
    for (auto [material, takesFont, takesMaterial] : cases) {
        GameWithTexts game;
        game.assets.Put("Fonts/En/LocaleFont_En SDF Blue.fontmaterial", R"(<material on="sky"/>)");
        Ref<config::LocalizeTextMeshUi> label = game.AddLabel("<label/>");
        label->Matrial = material;
        Texts().GetLocaleFont();
        Assets::Current().UnloadUnused("fonts");
        label->SetText("450");
        EXPECT_EQ(bool(*label->GetTmpText()->font), takesFont) << material;
        EXPECT_EQ(bool(*label->GetTmpText()->fontMaterial), takesMaterial) << material;
    }
}

TEST(LocalizedLabel, FadesByThirtyStepsASecond) {
    GameWithTexts game;
    Ref<config::LocalizeTextMeshUi> label = game.AddLabel(R"(<label text="Yum"/>)");
    bool isDone = false;
    label->HideAlpha();
    // Half a second at thirty steps a second makes 15 steps, one per tick, so the alpha rises by
    // 1/15 each time. The callback comes a tick after the last step: at step 15 the alpha is 1 and
    // isDone is still false.
    label->DoFade(1, 0.5f, [&] { isDone = true; });
    for (int step = 0; step <= 15; ++step) {
        EXPECT_NEAR(label->GetColor().a, step / 15.0f, 1e-5f);
        EXPECT_FALSE(isDone);
        game.Tick();
    }
    EXPECT_TRUE(isDone);

    // Shorter than a single step, so the end value is set at once, without a tick.
    label->DoFade(0, 0.01f);
    EXPECT_EQ(label->GetColor().a, 0);
}

}  // namespace config::texts_test
