// Small things that a town's templates may carry.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

// clang-format off
namespace engine { class Animator; class Material; }
// clang-format on

namespace deco {

// Says which node of the town this is.
class DecorationBuildingPointComponent : public Component {
    COMPONENT(DecorationBuildingPointComponent)
public:
    int buildPointId = 0;
};

// Lets the animator beside it answer a tap or a choice.
class AnimationComponentBase : public Component {
    COMPONENT(AnimationComponentBase)
public:
    virtual void DoTapAni();
    virtual void DoBuildingPreviewAni(int buildingId);
    void Created() override;

private:
    Ref<Animator> feedbackAnimator;
};

// Puts the sign of a reward over the town.
class RewardPointComponent : public Component {
    COMPONENT(RewardPointComponent)
public:
    void Init();
};

// Marks, for whoever lays a map out.
class DecorationAreaDarkComponent : public Component {
    COMPONENT(DecorationAreaDarkComponent)
};
class LongPressComponent : public Component {
    COMPONENT(LongPressComponent)
};

// Tells the water's material how much time has passed.
class Sea : public Component {
    COMPONENT(Sea)
public:
    Ref<engine::Material> Material;

    void Fields(FieldList& f) override;
    void Frame() override;

private:
    float dt = 0;
};

}  // namespace deco
