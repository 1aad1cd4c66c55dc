// Where a key becomes the text that the player reads. Labels ask by themselves (localize_text_mesh_ui.h); the texts lie
// in content/Configs/LocaleConfig/.
//
//     LocalizationManager& texts = LocalizationManager::Instance();
//     Text ok = texts.GetLocalizedString("&key.UI_button_ok");
//     Text wait = texts.GetLocalizedStringWithFormat("UI_next_life", "4:59");     // "Next life in %s"
#pragma once

#include "engine/base/format.h"
#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace engine {
class Asset;
class FontAsset;
class FontMaterial;
}  // namespace engine

namespace config {

class LocalizationManager : public Singleton<LocalizationManager> {
public:
    // Asked for what no table holds; none if it doesn't know the key either.
    Function<Text(TextView key, TextView locale)> ExtraLocaleSource;
    // Labels without a key take the language's font too.
    bool FontOnEmptyTerm = false;

    // The key may begin with "&key.". One that isn't translated is given in English, one without any text stands for
    // itself, and an empty one gives none.
    Text GetLocalizedString(TextView key) { return GetLocalizedString(key, currentLocale); }
    Text GetLocalizedString(TextView key, TextView givenLocale);
    // With each "%s" filled by the next value, as long as there is one.
    Text GetLocalizedStringWithFormats(TextView key, const List<Text>& values);
    // Of one value. Some numbers have a text of their own: "UI_wins_left_1" beside "UI_wins_left".
    Text GetLocalizedStringWithFormat(TextView key, const FormatArg& content);
    // The key of that text, where this number has one, else the key itself.
    Text KeyForNumber(TextView key, const FormatArg& number);
    // From now on every key stands for itself.
    void ForceShowKey() { isForceShowKey = true; }

    const Text& GetCurrentLocale() const { return currentLocale; }
    // False if it is the current one, or none that the game speaks. It neither saves nor raises LANGUAGE_CHNAGE.
    bool SetCurrentLocale(TextView locale);
    // Takes the saved language if the game speaks it, else the device's, which is then saved.
    void MatchLanguage();
    // If the device has another language than the game, asks the player which to take: once for each version of the
    // resources. The callback comes when the question has closed, or at once if there is none.
    void CheckLanguage(Function<void()> callback = {});
    // What a device calls the language of that code, "Japanese" for "jp"; none if the game doesn't speak it.
    static Text DeviceLanguageOf(TextView locale);

    // From content/fonts/; none if missing.
    Ref<FontAsset> GetFont(TextView language);
    Ref<FontAsset> GetLocaleFont() { return GetFont(currentLocale); }
    Ref<FontMaterial> GetMaterial(TextView language, TextView suffix);
    Ref<FontMaterial> GetLocaleMaterial(TextView suffix) { return GetMaterial(currentLocale, suffix); }

private:
    struct KnownAsset {
        Ref<Asset> asset;
        bool isMissing = false;
    };

    static Text GetSystemLanguage();
    static Asset* LoadOnce(KnownAsset& known, const char* type, TextView language, TextView suffix);
    void Choose(const Text& locale);

    Text currentLocale = "en";
    bool isForceShowKey = false;
    Map<Text, KnownAsset> fonts;
    Map<Text, Map<Text, KnownAsset>> materials;
};

}  // namespace config
