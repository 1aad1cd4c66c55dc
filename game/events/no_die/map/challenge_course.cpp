/*
 * Draws one block of levels as a row of dots with a marker and an egg at the end. Show adds the
 * controller and Init lays out the row around the level's checkpoint. JumpAni relies on that
 * layout, so it may be called only on what Show returned.
 */
#include "game/events/no_die/map/challenge_course.h"

#include "engine/ui/label.h"
#include "game/events/no_die/map/challenge_map.h"

namespace events::no_die {

constexpr float HopSeconds = 0.45f, HopHeight = 56;

Ref<NoDieChallengeCourseController> NoDieChallengeCourseController::Show(Ref<Node> course, int levelId) {
    Ref controller = course->Add<NoDieChallengeCourseController>();
    controller->Init(levelId);
    return controller;
}

// Spread over its width, with the egg at the end.
Vec2 NoDieChallengeCourseController::PlaceOf(int position) const {
    // With 5 steps and a width of 500, position 1 lies at -250, position 5 at 150, and the egg, as
    // position 6, at 250.
    return {node->Width() * (float(position - 1) / float(Challenge().Step()) - 0.5f), 0};
}

void NoDieChallengeCourseController::Init(int levelId) {
    int first = Challenge().CheckPointOf(levelId);
    // If the block starts at level 6, level 8 has position 3.
    selfIdx = levelId - first + 1;
    Ref<Node> pattern = node->Find("Dots/dot");
    for (int position = 1; position <= Challenge().Step(); ++position) {
        // The pattern itself serves as the first dot, so no spare one is left over.
        Ref<Node> dot = position == 1 ? pattern : pattern->Copy();
        dot->SetLocalPosition(PlaceOf(position));
        dot->Find("Text")->Get<Label>()->text = ToText(first + position - 1);
        dots.push_back(dot);
    }
    ShowDots(selfIdx);
    node->Find("Marker")->SetLocalPosition(PlaceOf(selfIdx));
    // With 5 steps, a block starting at level 6 gives (6 - 1) / 5 + 1, its egg being number 2.
    // Without a sprite the picture already there stays.
    if (Ref<Sprite> egg = EggSprite((first - 1) / Challenge().Step() + 1, false))
        node->Find("dotegg/egg")->Get<Image>()->sprite = egg;
}

void NoDieChallengeCourseController::ShowDots(int current) {
    for (int position = 1; Ref<Node> dot : dots) {
        dot->Get<Image>()->sprite = ChallengeSprite(position < current    ? "easter_dot_2"
                                                    : position == current ? "easter_dot_1"
                                                                          : "easter_dot_3");
        ++position;
    }
}

// From the last dot the target is one past the row: every dot then shows as passed and the marker
// lands on the egg.
void NoDieChallengeCourseController::JumpAni() {
    ShowDots(selfIdx + 1);
    Vec2 from = PlaceOf(selfIdx), to = PlaceOf(selfIdx + 1);
    MoveLocalAlong(node->Find("Marker"), {{(from.x + to.x) / 2, HopHeight, 0}, {to.x, to.y, 0}}, HopSeconds).Unscaled();
}

}  // namespace events::no_die
