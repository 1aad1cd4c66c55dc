/*
 * Turns keys into texts, picks the language and loads its fonts. MatchLanguage settles the
 * language from the saved code or the device, and SetCurrentLocale passes it on to the number
 * format and the kit's font. A lookup strips the key's prefix, asks LocaleConfigManager, then
 * ExtraLocaleSource, and at last the English tables. Fonts and materials are loaded on demand
 * through LoadOnce, which remembers failures as well.
 */
#include "game/config/texts/localization_manager.h"

#include "engine/base/strings.h"
#include "engine/draw/font_asset.h"
#include "game/config/supported_locales.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/core/device/device_helper.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

// A device in any other language starts in English.
constexpr std::pair<const char*, const char*> LocalesOfDeviceLanguages[] = {
    {"English", "en"},
    {"German", "de"},
    {"French", "fr"},
    {"Korean", "kr"},
    {"Japanese", "jp"},
    {"Spanish", "es"},
    {"Russian", "ru"},
    {"Portuguese", "pt"},
    {"Chinese", "zh"},
    {"ChineseSimplified", "zh"},
    {"ChineseTraditional", "zht"},
};

// What they set between three digits each; any other language a comma.
constexpr const char* NarrowNoBreakSpace = "\u202F";
constexpr std::pair<const char*, const char*> DigitGroups[] = {
    {"de", "."}, {"es", "."}, {"pt", "."}, {"fr", NarrowNoBreakSpace}, {"ru", NarrowNoBreakSpace},
};

static TextView DigitGroupOf(TextView locale) {
    auto found = std::ranges::find(DigitGroups, locale, [](const auto& entry) { return TextView(entry.first); });
    return found == std::end(DigitGroups) ? "," : found->second;
}

static bool IsSpoken(TextView locale) {
    return std::ranges::find(config::SupportedLocales, locale) != std::end(config::SupportedLocales);
}

// Both "&key.UI_button_ok" and " UI_button_ok " become "UI_button_ok", the form in which the
// tables hold their keys.
static Text BareKey(TextView key) {
    Text trimmed = Trim(key);
    return StartsWith(trimmed, "&key") ? Cut(trimmed, Utf16Length("&key.")) : trimmed;
}

// A "%" takes the letter behind it along, whatever that is: "%%s" is no placeholder.
static Text FillPlaceholders(TextView text, const List<Text>& values) {
    std::string filled;
    size_t copied = 0;
    auto value = values.begin();
    // For "Next life in %s" and "4:59", at is 13: the 13 characters before it and the value are
    // appended, and copied moves to 15, the end. A "%" as the last character ends the loop, as
    // nothing follows it, and so does npos. Placeholders beyond the last value stay in the text.
    for (size_t at = text.find('%'); at < text.size() - 1 && value != values.end(); at = text.find('%', at + 2)) {
        if (text[at + 1] != 's' && text[at + 1] != 'S') continue;
        filled.append(text.substr(copied, at - copied)).append(value++->View());
        copied = at + 2;
    }
    return filled.append(text.substr(copied));
}

Text LocalizationManager::GetLocalizedString(TextView key, TextView givenLocale) {
    if (key.empty()) return {};
    Text bare = BareKey(key);
    if (bare.IsEmpty()) return "";
    if (isForceShowKey) return bare;

    Text found = LocaleConfigManager::Instance().GetLocalString(bare, givenLocale);
    // The tables answer an unknown key with the key itself, so a different result means a hit. An
    // empty text is a hit too and isn't replaced by the English one.
    if (found != bare) return found;
    if (Text extra = ExtraLocaleSource(bare, givenLocale); !extra.IsNone()) return extra;
    return LocaleConfigManager::Instance().GetLocalString(bare, "en");
}

Text LocalizationManager::GetLocalizedStringWithFormats(TextView key, const List<Text>& values) {
    Text text = GetLocalizedString(key);
    return text.IsEmpty() || text == key ? text : FillPlaceholders(text, values);
}

Text LocalizationManager::GetLocalizedStringWithFormat(TextView key, const FormatArg& content) {
    // With 1, "UI_wins_left" becomes "UI_wins_left_1" if that has a text. Such a text is used as
    // it stands, without the number being filled in; an unchanged key means that the general text
    // gets it.
    Text ofThisNumber = KeyForNumber(key, content);
    return ofThisNumber == key ? GetLocalizedStringWithFormats(key, {ToText(content)})
                               : GetLocalizedString(ofThisNumber);
}

Text LocalizationManager::KeyForNumber(TextView key, const FormatArg& number) {
    Text ofThisNumber = Format("{0}_{1}", BareKey(key), number);
    // Asks for the current language only, so a language without a special text uses its own
    // general one rather than the English special one.
    return LocaleConfigManager::Instance().HasText(ofThisNumber, currentLocale) ? ofThisNumber : Text(key);
}

bool LocalizationManager::SetCurrentLocale(TextView locale) {
    if (currentLocale == locale || !IsSpoken(locale)) return false;
    // Must come before GetLocaleFont, which goes by currentLocale.
    currentLocale = locale;
    Utils::SetDigitGroup(DigitGroupOf(locale));
    SetKitFont(GetLocaleFont());
    return true;
}

void LocalizationManager::MatchLanguage() {
    Text saved = save::GetStorage<save::StorageCommon>().Locale;
    // An empty or unknown code leads to the device's language. A valid one is only applied, which
    // leaves the storage as it is.
    if (!IsSpoken(saved)) return Choose(GetSystemLanguage());
    SetCurrentLocale(saved);
}

// Saves without regard to the result of SetCurrentLocale: on an English device the language is
// "en" from the start, so that call changes nothing, yet the choice must be stored.
void LocalizationManager::Choose(const Text& locale) {
    auto& common = save::GetStorage<save::StorageCommon>();
    common.Locale = locale;
    common.OrigLocale = locale;
    SetCurrentLocale(locale);
}

Text LocalizationManager::GetSystemLanguage() {
    Text language = DeviceHelper::GetLanguage();
    for (auto [name, locale] : LocalesOfDeviceLanguages)
        if (language == name) return locale;
    return "en";
}

Text LocalizationManager::DeviceLanguageOf(TextView wanted) {
    // The first matching row wins, so "zh" gives "Chinese" and not "ChineseSimplified". The order
    // of the rows matters here.
    for (auto [name, locale] : LocalesOfDeviceLanguages)
        if (locale == wanted) return name;
    return {};
}

Ref<FontAsset> LocalizationManager::GetFont(TextView language) {
    // The cast relies on the asset type that is passed along, so the two have to change together.
    return static_cast<FontAsset*>(LoadOnce(fonts[language], FontAsset::AssetType, language, ""));
}

Ref<FontMaterial> LocalizationManager::GetMaterial(TextView language, TextView suffix) {
    return static_cast<FontMaterial*>(LoadOnce(materials[language][suffix], FontMaterial::AssetType, language, suffix));
}

// What has been unloaded since is loaded again; what was missing is not looked for twice.
Asset* LocalizationManager::LoadOnce(KnownAsset& known, const char* type, TextView language, TextView suffix) {
    if (known.asset || known.isMissing) return known.asset.Get();
    // Folders and files begin with a capital: "jp" leads to "Fonts/Jp/LocaleFont_Jp SDF", and a
    // material's suffix follows after a space.
    Text folder = ToUpper(Cut(language, 0, 1)) + Cut(language, 1);
    Text path =
        Format(suffix.empty() ? "Fonts/{0}/LocaleFont_{0} SDF" : "Fonts/{0}/LocaleFont_{0} SDF {1}", folder, suffix);
    known.asset = Assets::Current().Load(type, path);
    known.isMissing = !known.asset;
    return known.asset.Get();
}

}  // namespace config
