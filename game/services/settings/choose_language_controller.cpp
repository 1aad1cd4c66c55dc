/*
 * Builds a row for each enabled language, scrolls to the current one and follows the player's
 * taps. The picked row is held in selectLanguage; a tap only moves the mark, and nothing is saved
 * before OK. OK then stores the locale, switches the texts, rebuilds the home and tells the
 * listeners, in that order.
 */
#include "game/services/settings/choose_language_controller.h"

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "engine/ui/layout.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_game.h"
#include "game/framework/my_main.h"
#include "game/ui/ui_manager.h"

namespace services {

void LanguageItemController::SetData(Ref<ChooseLanguageController> window, const Language& language) {
    ItemData = language;
    view.Bind(node);
    node->SetName(language.LKey);
    view.name->SetText(language.DisStr);
    // The font goes by the row's own language, not by the one in use.
    view.name->SetFont(language.LKey);
    OnClick(view.button, this, [this, window] { window->ClickLanguageButton(this); });
}

void ChooseLanguageController::Open() {
    UIManager::OpenWindow<ChooseLanguageController>("ChooseLanguage/ChooseLanguage");
}

void ChooseLanguageController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ok, &ChooseLanguageController::OnClickOk);
}

void ChooseLanguageController::ReloadUI() {
    Text current = LocalizationManager::Instance().GetCurrentLocale();
    DebugUtil::Log("locale = {0}", current);
    for (const auto& [code, language] : LanguageModel::Instance().GetCfg()) {
        if (!language.IsEnabled) continue;
        Ref entry = CreateFromTemplate(LanguageItemView::TemplatePath, view.content)->Add<LanguageItemController>();
        entry->SetData(this, language);
        entry->SetState(code == current);
        if (code == ToLower(current)) selectLanguage = entry;
    }
    SetScrollviewOffset();
}

void ChooseLanguageController::SetScrollviewOffset() {
    if (!selectLanguage) return;
    // The rows have only just been added, so the content needs its layout before a scroll position
    // means anything.
    LayOutNow(view.content);
    // Of 5 rows, index 1 gives 1/4, and so position 0.75; the first row gives 1, the last 0. The
    // max keeps a single row from dividing by zero.
    float along = float(selectLanguage->node->SiblingIndex()) / std::max(view.content->ChildCount() - 1, 1);
    view.list->SetPosition(Axis::Vertical, 1 - along);
}

void ChooseLanguageController::ClickLanguageButton(Ref<LanguageItemController> entry) {
    // The old mark goes first, so that tapping the picked row again leaves it marked.
    if (selectLanguage) selectLanguage->SetState(false);
    entry->SetState(true);
    selectLanguage = entry;
}

void ChooseLanguageController::OnClickOk() {
    LocalizationManager& texts = LocalizationManager::Instance();
    // With no row picked this is the current locale, so OK merely closes the window.
    Text code = selectLanguage ? selectLanguage->ItemData.LKey : texts.GetCurrentLocale();
    Disappear();
    if (code == texts.GetCurrentLocale()) return;
    LanguageModel::Instance().SetLocale(code);
    texts.SetCurrentLocale(code);
    // Comes after both locale calls, so that what it builds finds the new language in place.
    AfterLocaleChanged();
    EventDispatcher::Instance().DispatchEvent(EventEnum::LANGUAGE_CHNAGE);
}

void ChooseLanguageController::AfterLocaleChanged() {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, FsmParamDecoration(false), true);
}

}  // namespace services
