/*
 * Keeps a list of the nodes to tap that are enabled at the moment, and answers WantedTap with the
 * centre of the latest one as a screen pixel.
 */
#include "game/guide/teaching.h"

#include "engine/ui/screen_points.h"
#include "game/ui/camera_manager.h"

namespace guide {

void TapHere::Enabled() { Teaching::Instance().Spots.push_back(node); }

void TapHere::Disabled() {
    // Without a Teaching there is no list to clean. Entries whose node is gone leave together with
    // this one.
    if (Teaching* teaching = Teaching::Existing())
        teaching->Spots.RemoveIf([this](Ref<Node> spot) { return !spot || spot.Get() == node; });
}

std::optional<TapWish> WantedTap() {
    const List<Ref<Node>>& spots = Teaching::Instance().Spots;
    if (spots.empty() || !spots.back()) return std::nullopt;
    return TapWish{spots.back(), WorldToScreen(spots.back()->WorldCentre(), CameraManager::UICamera())};
}

}  // namespace guide
