#include "tests/examples/bakery_window.h"

#include "engine/assets/template.h"
#include "engine/base/format.h"

namespace examples {

constexpr float CheerSeconds = 0.8f;

void BakeryWindow::Open(Ref<Bakery> bakery, Ref<Node> parent) {
    CreateFromTemplate(BakeryView::TemplatePath, parent)->Add<BakeryWindow>()->Watch(bakery);
}

void BakeryWindow::Created() {
    view.Bind(node);
    view.sell->clicked.Add(this, &BakeryWindow::OnSell);
    view.close->clicked.Add(this, &BakeryWindow::OnClose);
    HearClipEvent(this, "Disappear", [this] { node->Destroy(); });
}

// The listener needn't be taken off: it ends with this component.
void BakeryWindow::Watch(Ref<Bakery> watched) {
    bakery = watched;
    bakery->changed.Add(this, &BakeryWindow::Refresh);
    Refresh();
}

void BakeryWindow::Refresh() {
    view.coins->text = Format("{0:N0}", bakery->Coins());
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

void BakeryWindow::OnClose() { view.motion->Play("disappear"); }

}  // namespace examples
