// What remains of a level, on a top bar: its seconds, or its customers if it has no time limit.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/scene/routine.h"
#include "engine/ui/label.h"
#include "game/rooms.h"

namespace cooking {

class LevelCollection;

class LevelClock : public Component {
    COMPONENT(LevelClock)
public:
    void Init(Ref<LevelCollection> levelCollection);
    // Shows what remains, and answers it. That is below 0 once the time is overrun, which is never shown.
    int Refresh();
    // Counts the seconds that a buff has added onto the clock.
    void ShowAddedTime();

    Ref<Node> TimeIcon() const { return view.time; }
    Ref<Node> CustomerIcon() const { return view.customer; }

    void Created() override { view.Bind(node); }

private:
    struct Parts : View {
        VIEW(Parts, "level_screen/bar")
        Bound<Animator> animator{this, ""};
        Bound<Label> count{this, "NumberText"};
        Bound<Node> time{this, "Time"};
        Bound<Node> customer{this, "Customer"};
    };

    bool IsTimed() const;
    int StartingSeconds() const;
    int RunClock();
    Routine CountAddedTime();

    Parts view;
    Ref<LevelCollection> level;
    RunningRoutine counting;
    int lastRemain = -1;
};

}  // namespace cooking
