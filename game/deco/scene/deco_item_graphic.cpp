/*
 * Gives a placed item its looks, motions and touch test on top of the nodes that the base class
 * loads. OnLoad finds the item's special nodes, adds a shared animator where one is wanted and
 * darkens the item if its area is not open yet. Motions go through that animator, and most do
 * nothing or end at once without it. The shine is driven frame by frame through the
 * AttachComponent on the root, which calls Pulse until it returns false.
 */
#include "game/deco/scene/deco_item_graphic.h"

#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/scene/engine.h"
#include "engine/scene/layers.h"
#include "engine/world/colliders.h"
#include "engine/world/mesh_renderer.h"
#include "engine/world/sprite_renderer.h"
#include "engine/world/tile_map.h"
#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/town_defines.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"
#include "game/core/timers/time_sheduler.h"
#include "game/deco/activity_deco_download_manager.h"
#include "game/deco/deco_world.h"
#include "game/deco/scene/attach_component.h"
#include "game/deco/scene_root.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/ui/animation_utils.h"

namespace deco {

constexpr const char* BuildingAnimatorPath = "Animations/Decoration/BuildingAnimator";
constexpr const char* PlacementEffectPath = "Prefabs/UI/UIWorld/Building_Particle_normal";
constexpr const char* RevealEffectPath = "Prefabs/UI/UIWorld/Building_Particle_choice";
constexpr const char* FirstRevealEffectPath = "Prefabs/UI/UIWorld/Building_Particle_first_choice";
constexpr float EffectSeconds = 2;

// The shine of a chosen item swings between its own brightness and the brightest, and ends by itself.
constexpr float PulseSwing = 0.15f, PulseBrightest = 1.12f;
// The sine advances 0.7 * 7 = 4.9 radians a second, so one swing takes about 1.3 seconds, and the
// whole shine ends after 100 / 0.7, or about 143 seconds.
constexpr float PulseTimePerSecond = 0.7f, PulseRadiansPerTime = 7, PulseDuration = 100;

// --- loading ---------------------------------------------------------------------------------------------------------

Text DecoItemGraphic::TEMPLATE_PATH() const {
    Text folder = ActivityDecoDownloadManager::GetActivityResFileName(item.Data.GetActivityType());
    // Without an event folder, item 101 in area 3 is looked for in 3/101, or in 3_default/101 if
    // it is a default item.
    if (folder.IsEmpty()) folder = Format(item.IsDefault ? "{0}_default" : "{0}", item.Node->Area().Id);
    return Format("prefabs/decoration/building/{0}/{1}", folder, item.Id);
}

void DecoItemGraphic::OnLoad() {
    // The base calls this also when the template was not found, and everything below needs the
    // root.
    if (!sceneObject) return;
    sceneObject->SetName(ToText(item.Id));
    TipTransform = sceneObject->Find("Tip");
    CameraTipTransform = sceneObject->Find("CameraTip");
    collider = sceneObject->Get<PolygonCollider>();
    if (item.Node->Id == TownIds::HarbourNode) Area109Item = sceneObject;
    SetUpAnimator();

    const DecoArea& area = item.Node->Area();
    // The area may have changed while the item had no nodes, so its state is read at each load
    // instead of being remembered.
    if (!area.Graphic.ResReady() || !area.IsUnlock() || area.Graphic.IsMasked()) MarkGray(true);
    if (!DecorationConfigManager::Instance().GetItemPosConfig(item.Id)) LogError(Format("{0}未配置坐标信息", item.Id));
    if (TownIds::IsMountainHead(item.Node->Id)) HideMountainHead();
}

void DecoItemGraphic::OnUnload() {
    TipTransform = CameraTipTransform = Area109Item = nullptr;
    collider = nullptr;
}

void DecoItemGraphic::SetUpAnimator() {
    // An animator that the template brought along was already found by the base and keeps its own
    // controller.
    if (animator || !item.Node->DefaultTabAnimationEnable()) return;
    animator = sceneObject->Add<Animator>();
    animator->SetController(ResourcesManager::Instance().LoadResource<AnimatorController>(BuildingAnimatorPath));
}

// The area's template has its own head for such a node, named after the node's id; it is hidden so
// that it does not stand beside the item. If the area is not loaded there is nothing to hide.
void DecoItemGraphic::HideMountainHead() const {
    Ref<DecoArea> area = DecoWorld::AreaLib().Get(TownIds::MountainArea);
    if (!area || !area->SceneObject()) return;
    CommonUtils::SetVisible(area->SceneObject()->Find(Format("Common/MountainHead_{0}", item.Node->Id)), false);
}

void DecoItemGraphic::Show() {
    // Counted even if the item is visible already: a removal that is still running compares this
    // number before it hides the item.
    ++showings;
    CommonUtils::SetVisible(sceneObject, true);
}

void DecoItemGraphic::Hide() { CommonUtils::SetVisible(sceneObject, false); }

void DecoItemGraphic::MarkGray(bool gray) {
    // The three channels get the same factor and alpha stays 1, so the item darkens without
    // turning transparent.
    float level = gray ? item.Node->Area().Config.darkColor : 1;
    MarkColor({level, level, level, 1});
}

// --- motions ---------------------------------------------------------------------------------------------------------

bool DecoItemGraphic::HasSharedMotions() const { return animator && item.Node->DefaultTabAnimationEnable(); }

// Empty both for an item without an animator and for one whose animator lacks the clip, so callers
// need only one test before they wait for a motion.
std::optional<float> DecoItemGraphic::ClipSeconds(TextView clip) const {
    return animator ? animator->ClipSeconds(clip) : std::nullopt;
}

void DecoItemGraphic::PlayAnimation(TextView name) {
    // The animator has precedence. Only without one is the first figure asked, and only its
    // refusal is logged; an item with neither stays still in silence.
    if (animator) return animator->Play(name);
    if (!skeletonAnimations.empty() && !skeletonAnimations.front()->Play(name, false))
        DebugUtil::LogWarning("Building[{0}] PlayAnimation error: {1}", item.Id, name);
}

void DecoItemGraphic::PlayTabAnimation() {
    if (HasSharedMotions()) animator->Play(BuildingAnimationDefine::ON_TAP_ANIMATION);
}

void DecoItemGraphic::PlayPreviewAnimation() {
    if (HasSharedMotions()) animator->Play(BuildingAnimationDefine::PREVIEW);
}

void DecoItemGraphic::PlayReveal(bool isFirst) {
    // Without the shared motions there is no dust and no sound either.
    if (!HasSharedMotions()) return;
    animator->Play(isFirst ? BuildingAnimationDefine::FIRST_PREVIEW : BuildingAnimationDefine::PREVIEW);
    PlayEffect(isFirst ? FirstRevealEffectPath : RevealEffectPath);
    if (isFirst) AudioLogicManager::Instance().PlaySound("sfx_room_item_hammer");
}

void DecoItemGraphic::PlayConfirmAnimation() {
    using namespace BuildingAnimationDefine;
    if (HasSharedMotions()) {
        // The streaming may have switched the animator off while the item was out of view.
        animator->SetEnabled(true);
        // The first-build clip is preferred wherever the controller has it, whether or not this is
        // the first time.
        bool hasFirst = ClipSeconds(FIRST_BUILD_BUILDING_SUCCESS_ANIMATION).has_value();
        animator->Play(hasFirst ? FIRST_BUILD_BUILDING_SUCCESS_ANIMATION : BUILD_BUILDING_SUCCESS_ANIMATION);
    }
    // Outside the condition, so an item without shared motions still gets its dust.
    PlayEffect(PlacementEffectPath);
}

void DecoItemGraphic::PlayEffect(const char* path) const {
    Ref<Node> effect = SceneObjectPoolManager::Instance().SpawnSceneObject(path);
    if (!effect) return;
    // It hangs on the node and not on the item, so hiding the item does not hide the effect. The
    // pool gets it back after two seconds.
    CommonUtils::AddChild(item.Node->SceneObject(), effect, false);
    CommonUtils::DelayedCall(
        EffectSeconds, [effect] { SceneObjectPoolManager::Instance().RecycleSceneObject(effect); }, true);
}

void DecoItemGraphic::PlayRemoveAnimation(Function<void()> onAnimationFinish) {
    std::optional<float> seconds = ClipSeconds(BuildingAnimationDefine::REMOVE);
    // With no clip to wait for, the item disappears and the callback runs before this method
    // returns.
    if (!seconds) {
        Hide();
        return onAnimationFinish();
    }
    animator->Play(BuildingAnimationDefine::REMOVE);
    Attached().BindDismantleFinished(onAnimationFinish);
    // If showings is 3 when the removal starts and Show is called before the clip ends, it becomes
    // 4; the timer then finds 3 and leaves the item visible. Without the number, an item chosen
    // again quickly would vanish.
    TimeSheduler::Schedule(*seconds, [graphic = Ref<DecoItemGraphic>(this), showing = showings] {
        if (graphic && graphic->showings == showing) graphic->Hide();
    });
}

// Unlike a removal, this leaves the item visible when the clip ends; what is shown next is decided
// in DecoNodeGraphic::HandleArea109Node.
void DecoItemGraphic::PlayArea109NodeAnimation(Function<void()> onAnimationFinish) {
    std::optional<float> seconds = ClipSeconds(BuildingAnimationDefine::BUILD_BUILDING_SUCCESS_ANIMATION);
    if (!seconds) {
        Hide();
        return onAnimationFinish();
    }
    animator->SetEnabled(true);
    animator->Play(BuildingAnimationDefine::BUILD_BUILDING_SUCCESS_ANIMATION);
    if (onAnimationFinish) TimeSheduler::Schedule(*seconds, onAnimationFinish);
}

// --- while it is chosen ----------------------------------------------------------------------------------------------

AttachComponent& DecoItemGraphic::Attached() { return *sceneObject->GetOrAdd<AttachComponent>(); }

void DecoItemGraphic::RefreshSelectEffect(bool isShow) {
    // A repeated call with the same value is ignored, so the hop does not start again. Switching
    // off only resets the flag.
    if (!sceneObject || isShow == isShowSelectEffect) return;
    isShowSelectEffect = isShow;
    if (isShow) PlayPreviewAnimation();
}

void DecoItemGraphic::ShowSelectStatus(bool isShow) {
    if (!sceneObject) return;
    // Switching on and off share this reset: the phase returns to zero, the brightness to 1 and
    // the earlier binding goes, so two pulses never run together.
    escapeTime = 0;
    Shine(1);
    Attached().Clear();
    if (isShow) Attached().BindUpdate([graphic = Ref<DecoItemGraphic>(this)] { return graphic && graphic->Pulse(); });
}

bool DecoItemGraphic::Pulse() {
    escapeTime += Engine::Current().clock.frameTime * PulseTimePerSecond;
    bool goesOn = escapeTime < PulseDuration;
    // The raw swing runs from 1 to 1.3 and is cut at 1.12, which it reaches once the sine is above
    // -0.2. The item therefore rests at its brightest and dips briefly. At the end the brightness
    // is set back to 1 before false stops the calls.
    float swing = 1 + PulseSwing + std::sin(escapeTime * PulseRadiansPerTime) * PulseSwing;
    Shine(goesOn ? std::min(swing, PulseBrightest) : 1);
    return goesOn;
}

// Beside the renderers' own colour, which belongs to the area's darkness.
void DecoItemGraphic::Shine(float brightness) {
    for (Ref<Renderer> renderer : Renders())
        if (renderer) renderer->overrides.SetColour("_Color", {brightness, brightness, brightness, 1});
}

// --- touches ---------------------------------------------------------------------------------------------------------

template <class Kind>
static Kind* FirstOfKind(const std::vector<Ref<Renderer>>& renderers) {
    for (Ref<Renderer> renderer : renderers)
        if (Kind* match = renderer ? As<Kind>(renderer.Get()) : nullptr) return match;
    return nullptr;
}

static DecoItemTouchResult NearestSpriteAt(Vec3 point, const std::vector<Ref<Renderer>>& renderers) {
    DecoItemTouchResult best;
    for (Ref<Renderer> renderer : renderers) {
        SpriteRenderer* sprite = renderer ? As<SpriteRenderer>(renderer.Get()) : nullptr;
        if (!sprite || !sprite->node->IsActive()) continue;
        float z = sprite->node->Position().z;
        // The depth is compared first, so the sprite's own shape is tested only if it would beat
        // the best hit so far.
        if (DecoWorld::FrontTest(z, best.z) && sprite->Contains(point)) best = {true, z};
    }
    return best;
}

// The collider is a coarse first test, and without one the item cannot be touched. Sprites are
// then tested by their shape, while for a tile map or a mesh the collider's answer is enough. An
// item that has only sprites, all of them missed, gives no hit, so the touch can pass to what lies
// behind.
DecoItemTouchResult DecoItemGraphic::TouchTest(Vec2 screenPos) const {
    if (!collider) return {};
    Vec3 point = SceneRoot::Instance().mSceneCamera->ToWorld({screenPos, 0});
    if (!collider->Contains(point.XY())) return {};
    if (DecoItemTouchResult hit = NearestSpriteAt(point, Renders()); hit.result) return hit;
    if (TileMap* tiles = FirstOfKind<TileMap>(Renders()))
        return {true,
                DecoWorld::ConvertZFromSoringLayerAndOrder(SortingLayers().Index(*tiles->sortingLayer), tiles->order)};
    if (MeshRenderer* mesh = FirstOfKind<MeshRenderer>(Renders())) return {true, mesh->node->Position().z};
    return {};
}

}  // namespace deco
