// A world in the scene: its map, with the camera's control, the paths of those who move about, and the sign that a
// finished world shows.
#pragma once

#include "engine/base/function.h"
#include "game/deco/scene/deco_graphic.h"

namespace deco {

class DecoWorld;
class PathMap;
class PinchMapComponent;

class DecoWorldGraphic : public DecoGraphic {
public:
    explicit DecoWorldGraphic(DecoWorld& world) : world(world) {}

    // None while it is not loaded.
    Ref<PinchMapComponent> PinchMap;
    Ref<deco::PathMap> PathMap;
    // A child of the map's content, as "Areas/101".
    Ref<Node> FindInMap(TextView path) const;
    // (0, 0, 0) when the area has none.
    Vec3 FindAreaBaseAnchor(int areaId) const;

    void Show(bool fromLogin);
    void Hide();
    void ShowComingSoon();
    // Opens the strollers' points in the areas that are unlocked and downloaded.
    void UpdateWanderPoint() const;

    // The callback comes when the camera is there; never if another move or a reset cuts this one off.
    void focus(Vec2 position, float scale, bool animate, float focusTime, Function<void()> onFinished);

private:
    Text TEMPLATE_PATH() const override;
    void OnLoad() override;
    void OnUnload() override;
    void LoadPathMap();
    void OpenStagePoints() const;

    DecoWorld& world;
    Ref<Node> comingSoonTip;
};

}  // namespace deco
