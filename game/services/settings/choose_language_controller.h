// Lists the languages that the game speaks. Confirming another one saves it and builds the home anew.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/scroll_view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/services/language_model.h"
#include "game/ui/ui_window.h"

namespace services {

// A window that lists languages, and the rows in it. The window creates each row and hands itself
// over in SetData; a tapped row calls back ClickLanguageButton, which moves the selection.
// OnClickOk later reads the language from the selected row.
class ChooseLanguageController;

struct LanguageItemView : View {
    VIEW(LanguageItemView, "Prefabs/UI/ChooseLanguage/Language")
    Bound<Button> button{this, ""};
    Bound<Node> selected{this, "Image"};
    Bound<LocalizeTextMeshUi> name{this, "Text"};
};

class LanguageItemController : public Component {
    COMPONENT(LanguageItemController)
public:
    Language ItemData;

    void SetData(Ref<ChooseLanguageController> window, const Language& language);
    // Only after SetData, which binds the view.
    void SetState(bool selected) { view.selected->SetActive(selected); }

private:
    LanguageItemView view;
};

struct ChooseLanguageView : View {
    VIEW(ChooseLanguageView, "Prefabs/UI/ChooseLanguage/ChooseLanguage")
    Bound<ScrollView> list{this, "ChooseLanguage/Scroll View"};
    // Looked up below the list, so the list must be declared before it.
    Bound<Node> content{list, "Viewport/Content"};
    Bound<Button> ok{this, "ChooseLanguage/OKtButton"};
};

class ChooseLanguageController : public UIWindow {
    COMPONENT(ChooseLanguageController)
public:
    static void Open();

    void ClickLanguageButton(Ref<LanguageItemController> entry);

protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { ReloadUI(); }
    // Called only when the language has really changed, after it is saved and before
    // LANGUAGE_CHNAGE is sent. A derived window can replace the return to the home here.
    virtual void AfterLocaleChanged();

private:
    void ReloadUI();
    void SetScrollviewOffset();
    void OnClickOk();

    ChooseLanguageView view;
    // Null until a row is picked or matches the current locale.
    Ref<LanguageItemController> selectLanguage;
};

}  // namespace services
