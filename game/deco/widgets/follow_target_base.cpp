/*
 * Keeps a node over its target. A target below the screen's root lends its position as it is; one
 * in the town goes through the town's camera to a pixel, and through the UI camera back to a
 * place.
 */
#include "game/deco/widgets/follow_target_base.h"

#include "game/deco/deco_manager.h"
#include "game/ui/ui_root.h"

namespace deco {

void FollowTargetBase::FollowTarget(Ref<Node> newTarget) {
    target = newTarget;
    // Placed at once, by this class's own step even where a derived class overrides LateFrame.
    FollowTargetBase::LateFrame();
}

void FollowTargetBase::LateFrame() {
    Ref<DecoManager> town = DecoManager::Current();
    if (!town || !town->EnableUpdate || !target) return;
    UIRoot& screen = UIRoot::Instance();
    if (target->IsBelow(screen.node)) return node->SetPosition(target->Position());

    Vec2 pixel = town->GetCamera()->ToScreen(target->Position() + diff).XY();
    Vec3 place = Fitted({screen.mUICamera->ToWorld({pixel, 0}).XY(), screen.mWorldUIRoot->Position().z});
    if (place != node->Position()) node->SetPosition(place);
}

}  // namespace deco
