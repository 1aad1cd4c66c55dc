// While the shuffle booster waits for its bay, the board is dimmed and a second camera draws the bays that may be
// picked above that. It sits beside the controller.
#pragma once

#include "game/sorting_puzzle/control/game_controller.h"

namespace sorting_puzzle {

class TessartPickHighlight : public Component {
    COMPONENT(TessartPickHighlight)
public:
    static constexpr TextView LayerName = "TessartHighlight";

    void Bind(Ref<GameController> controller);
    void LateFrame() override;
    void Disabled() override { Hide(); }

private:
    void Show();
    void SyncOverlayCamera();
    void LightUp(const List<Ref<Node>>& objects);
    void Hide();

    Ref<GameController> ctrl;
    int layer = -1, baseLayer = 0;
    Ref<Node> dim;
    Ref<Camera> overlay;
    List<Ref<Node>> lit;
};

}  // namespace sorting_puzzle
