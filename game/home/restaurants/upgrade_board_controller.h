// A sign that shows a restaurant's state, on a node made of restaurants.state_board. No screen carries one.
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/models/restaurant_model.h"

namespace home {

class UpgradeBoardController : public Component {
    COMPONENT(UpgradeBoardController)
public:
    void Init(RestaurantState state, int needkey, int haskey);
    void Refresh(RestaurantState rstate);
    void Created() override { view.Bind(node); }

private:
    struct BoardView : View {
        VIEW(BoardView, "restaurants/state_board")
        Bound<Node> upgrade{this, "Upgrade"};
        Bound<Node> star{this, "Star"};
        Bound<Node> key{this, "Key"};
        Bound<Node> fresh{this, "New"};
        Bound<LocalizeTextMeshUi> keyProgress{key, "Text"};
    };
    BoardView view;
};

}  // namespace home
