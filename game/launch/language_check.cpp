// The question at launch whether the game is to take the device's language.
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/services/language_model.h"
#include "game/ui/language_notice_controller.h"
#include "game/ui/ui_manager.h"

namespace config {

constexpr const char* LanguageCheckKey = "languageCheckKey";  // holds the resources' version at the last question

// Without a saved value this compares "Null" with the version, so a first launch asks. After that
// the question returns only when the resources' version has changed.
static bool IsLanguageCheckRequired() {
    return Engine::Current().preferences.GetText(LanguageCheckKey, "Null") !=
           assets::VersionManager::Instance().GetResDesplayVersion();
}

static void SaveLanguageCheckResult() {
    Engine::Current().preferences.SetText(LanguageCheckKey, assets::VersionManager::Instance().GetResDesplayVersion());
}

// Asked in the device's language; each button names its own.
static ui::LanguageNoticeUIData LanguageQuestion(const Text& kept, const Text& system) {
    Map<Text, services::Language> languages = services::LanguageModel::Instance().GetCfg();
    LocaleConfigManager& tables = LocaleConfigManager::Instance();
    ui::LanguageNoticeUIData question;
    question.TitleString = tables.GetLocalString("UI_panel_small_title_notice_text", system);
    question.DescString = tables.GetLocalString("UI_choose_language_tip_desc", system);
    question.OKButtonText = languages.at(kept).DisStr;
    question.CancelButtonText = languages.at(system).DisStr;
    // Cancel is no refusal here but the second answer: OK keeps the game's language, Cancel takes
    // the device's.
    question.HasCancelButton = question.HasCloseButton = question.IsSetFont = true;
    // Each button is set in the font of the language that it names, and the title and description
    // in the device's.
    question.OkButtonFont = kept;
    question.CancelButtonFont = question.DescFont = question.TitleFont = system;
    return question;
}

void LocalizationManager::CheckLanguage(Function<void()> callback) {
    // Copies, because the buttons' functions run later and must still mean the two languages that
    // were offered.
    Text kept = currentLocale, system = GetSystemLanguage();
    // Here, and when the window doesn't open, the launch goes on at once and nothing is saved, so
    // the next launch checks again.
    if (kept == system || !IsLanguageCheckRequired()) return callback();
    auto notice = ui::UIManager::OpenWindow<ui::LanguageNoticeController>("Notice/LanguageNotice");
    if (!notice) return callback();

    // The choice comes before the event, so that its listeners are called after the switch.
    auto answer = [this](const Text& locale) {
        Choose(locale);
        EventDispatcher::Instance().DispatchEvent(EventEnum::LANGUAGE_CHNAGE);
    };
    ui::LanguageNoticeUIData question = LanguageQuestion(kept, system);
    question.OKCallback = [answer, kept] { answer(kept); };
    question.CancelCallback = [answer, system] { answer(system); };
    // OK and Cancel only choose. Saving the version and going on with the launch hang on the
    // closing alone, so a window that is closed without an answer also counts as asked, and the
    // language stays.
    question.CloseCallback = [callback] {
        SaveLanguageCheckResult();
        callback();
    };
    notice->SetData(question);
}

}  // namespace config
