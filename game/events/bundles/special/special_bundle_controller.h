// The special bundle's window, and its button at home.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/bundles/special/special_bundle_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/store/bundle_cell.h"
#include "game/ui/ui_manager.h"

namespace events::bundles {

// PurchasedSuccessfully in the model calls CloseOpened before it moves the record to the next
// bundle, so the window never stays open on an offer that has just been bought. The window holds
// no offer of its own; what is on sale lives in the model's record.
class SpecialBundleController : public EventWindow {
    COMPONENT(SpecialBundleController)
public:
    static void Open();
    static void CloseOpened() { UIManager::CloseWindow<SpecialBundleController>(); }

private:
    struct SpecialView : View {
        VIEW(SpecialView, "Prefabs/UI/Activities/SpecialBundle/SpecialBundle")
        Bound<Button> close{this, "Root/Close"};
        Bound<Label> time{this, "Root/Time/TimeText"};
        Bound<LocalizeTextMeshUi> description{this, "Root/DescText"};
        Nested<BundleCell> cell{this, "Root/SpecialBundleCell"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void Refresh();

    SpecialView view;
};

// Has no state of its own: the event it stands for is the same model singleton that the window
// sells from, so both follow one record.
class SpecialBundleButtonController : public EventButton {
    COMPONENT(SpecialBundleButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return SpecialBundle(); }
    void OnTap() override;
};

}  // namespace events::bundles
