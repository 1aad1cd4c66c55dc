// A pair of counters for coins and gems, on <bars.top_ui/>. Unlike a ResBar they don't count: they show the numbers
// that CoinChangedEvent and DiamondChangedEventd bring.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/events/resource_events.h"

namespace progress {

struct TopUIView : View {
    VIEW(TopUIView, "bars/top_ui")
    Bound<Animator> coins{this, "TopUILayout/TopCoinUI"};
    Bound<Image> coinIcon{this, "TopUILayout/TopCoinUI/CoinIcon"};
    Bound<LocalizeTextMeshUi> coinText{this, "TopUILayout/TopCoinUI/CoinText"};
    Bound<Animator> gems{this, "TopUILayout/TopDiamondsUI"};
    Bound<Image> gemIcon{this, "TopUILayout/TopDiamondsUI/DiamondsIcon"};
    Bound<LocalizeTextMeshUi> gemText{this, "TopUILayout/TopDiamondsUI/DiamondsText"};
    Bound<Button> moreGems{this, "TopUILayout/TopDiamondsUI/TopDiamondsBT"};
};

class TopUIController : public Component {
    COMPONENT(TopUIController)
public:
    // The one that was made last, for gems to fly to; none once any has gone.
    static Ref<TopUIController>& InsUi();

    Ref<Image> CoinImage() const { return view.coinIcon; }
    Ref<Image> DiamondIcon() const { return view.gemIcon; }
    void SetCoinUIActive(bool value) { view.coins->node->SetActive(value); }

    void Created() override;
    void Destroyed() override;

private:
    void ShowCoinOfWorld();
    void RefreshDiamondNumChanged(const DiamondChangedEventd& change);
    void RefreshCoinNumChanged(const CoinChangedEvent& change);
    void OnDiamondButtonClick();

    TopUIView view;
};

}  // namespace progress
