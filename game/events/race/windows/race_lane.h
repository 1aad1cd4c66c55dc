// One racer's lane, a <race.lane>: his car drives to his share of the leader's points, and a box waits for a good rank.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/events/race/race_model.h"

namespace events::race {

class ExpressCompeteCellController : public Component {
    COMPONENT(ExpressCompeteCellController)
public:
    // `boxRank` is the rank whose box it shows, or 0.
    void UpdateData(const ExpressCompete2021PlayerEntry& entry, uint64_t maxScore, int boxRank);

private:
    struct LaneView : View {
        VIEW(LaneView, "race/lane")
        Bound<Image> head{this, "PlayerHeadGroup/BG/__PlayerHeadIcon"};
        Bound<Label> name{this, "PlayerHeadGroup/__PlayNameText"};
        Bound<Node> trail{this, "Trail"}, runner{this, "PlayerGroup"}, verge{this, "Verge"};
        Bound<Label> score{runner, "BG/__IntegralNumText"};
        Bound<Button> box{this, "RewardBoxButton"};
        Bound<Image> chest{box, "Box"}, medal{box, "Medal"};
        Bound<Node> tipPlace{box, "__TipGroup"};
    };

    void ShowBox(int rank);
    void PlayAnimate(float share);

    LaneView view;
};

}  // namespace events::race
