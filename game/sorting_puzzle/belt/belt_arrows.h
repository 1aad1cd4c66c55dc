// The arrows on a belt. They scroll the way it runs, slower than the blocks, and a little faster while it carries any.
#pragma once

#include "game/sorting_puzzle/belt/belt_track.h"
#include "game/sorting_puzzle/rules/board_runtime.h"
#include "game/sorting_puzzle/view/board_look.h"

namespace sorting_puzzle {

class BeltArrows : public Component {
    COMPONENT(BeltArrows)
public:
    void Build(Ref<BoardLook> boardLook, const BeltTrack& beltTrack, std::shared_ptr<const BoardRuntime> runtime,
               float lapSeconds);
    void Frame() override;

private:
    void PlaceArrows() const;

    Ref<BoardLook> look;
    BeltTrack track;
    std::shared_ptr<const BoardRuntime> rt;
    List<Ref<Node>> arrows;
    float lap = 1, scroll = 0, speed = 1;
};

}  // namespace sorting_puzzle
