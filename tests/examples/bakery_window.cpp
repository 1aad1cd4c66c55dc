#include "tests/examples/bakery_window.h"

#include "engine/base/format.h"
#include "game/core/utils/utils.h"
#include "game/ui/ui_manager.h"

namespace examples {

constexpr float CheerSeconds = 0.8f;

void BakeryWindow::Open(Ref<Bakery> bakery) {
    ui::UIManager::OpenWindow<BakeryWindow>("Examples/Bakery", Data{bakery});
}

void BakeryWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.sell, &BakeryWindow::OnSell);
    BindEvent(view.close, &BakeryWindow::Disappear);
}

// The listener needn't be taken off: it ends with this component.
void BakeryWindow::OnOpenWindow(const ui::UIWindowData& data) {
    bakery = data.Get<Data>().bakery;
    bakery->changed.Add(this, &BakeryWindow::Refresh);
    Refresh();
}

void BakeryWindow::Refresh() {
    view.coins->text = core::Utils::FormatNumber(bakery->Coins());
    view.stock->text = Format("{0} left", bakery->Stock());
    view.sell->interactable = bakery->CanSell();
}

void BakeryWindow::OnSell() { Start(SellAndCheer()); }

// A routine, because it is only for the eye: it ends where it stands when the window goes.
Routine BakeryWindow::SellAndCheer() {
    int earned = co_await bakery->Sell();
    view.earned->text = Format("+{0}", earned);
    view.earned->node->SetActive(true);
    co_await Seconds(CheerSeconds);
    view.earned->node->SetActive(false);
}

}  // namespace examples
