// Where a level stands in its block, on a <no_die.course>: a dot for each level, the egg, and the chick between them.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace events::no_die {

class NoDieChallengeCourseController : public Component {
    COMPONENT(NoDieChallengeCourseController)
public:
    // The chick rests on that level.
    static Ref<NoDieChallengeCourseController> Show(Ref<Node> course, int levelId);
    // It hops to the next, or onto the egg.
    void JumpAni();

private:
    void Init(int levelId);
    void ShowDots(int current);
    Vec2 PlaceOf(int position) const;

    List<Ref<Node>> dots;
    int selfIdx = 0;  // from 1
};

}  // namespace events::no_die
