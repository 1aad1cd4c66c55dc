// The sheet that hides a change of sides, and takes all touches meanwhile. It fades in real time; of two fades the
// later one wins.
#pragma once

#include "engine/scene/task.h"
#include "game/core/singletons.h"

namespace engine {
class Group;
}

namespace second_game {

class BrenvikTransition : public Singleton<BrenvikTransition> {
public:
    // Done when nothing shows through.
    static Task<> Show();
    static Task<> Hide();
    static bool IsShowing();

private:
    // False when a later one has taken over.
    Task<bool> Fade(float to, float duration);

    Ref<Group> group;
    int token = 0;
};

}  // namespace second_game
