// The pieces of a shop whose buildings are paid for in the town's picker, and whose boxes open by how many are owned.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/ui_item_data.h"
#include "game/ui/rewards/reward_source.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events {

// What a box holds, beside it.
Ref<TipRewardController> ShowItemsTip(const List<UIItemData>& items, Ref<Node> target);

// An <events.building_card>.
struct BuildingCardView : View {
    VIEW(BuildingCardView, "events/building_card")
    enum class State { Locked, ForSale, Owned };

    Bound<Button> button{this, ""};
    Bound<Image> icon{this, "BudiingGroup/BuildingIconImg"};
    Bound<LocalizeTextMeshUi> name{this, "BudiingGroup/BuildingTitleText"};
    Bound<Node> locked{this, "StateGroup/LockState"}, forSale{this, "StateGroup/CostState"};
    Bound<Node> owned{this, "StateGroup/CheckedState"};
    Bound<Label> condition{locked, "LevelGroup"}, price{forSale, "BananaCostText"};

    void Show(int buildingId, State state) const;
};

// A box on the line of buildings owned; an <events.reward_point>. Out of reach it tells what it holds.
class RewardPoint : public Component {
    COMPONENT(RewardPoint)
public:
    struct Box {
        int needed = 0;
        bool isClaimed = false, isReached = false;
        Ref<Sprite> closed, open;
        List<UIItemData> items;
        int buildingId = 0;  // on top of the items
        RewardSource source = RewardSource::Other;
    };

    // `claim` grants the box, and answers false where it has been claimed or is out of reach.
    void Init(Function<Box()> box, Function<bool()> claim);
    void Refresh();

private:
    struct PointView : View {
        VIEW(PointView, "events/reward_point")
        Bound<Button> button{this, ""};
        Bound<Animator> animator{this, ""};
        Bound<Image> open{this, "Pass"}, closed{this, "BG"};
        Bound<Label> needed{this, "PointText"};
        Bound<Node> tipPlace{this, "__TipBoxPosition"};
    };

    void OnTap();
    Routine ShowOpening(Box box);

    PointView view;
    Function<Box()> describe;
    Function<bool()> claim;
};

// So many copies of the line's child "Point", each where its share of `highest` puts it.
List<Ref<RewardPoint>> PlaceRewardPoints(Ref<Node> line, const List<int>& needs, int highest);

}  // namespace events
