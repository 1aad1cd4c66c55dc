/*
 * Shows a speaker as a still picture or as an animated figure and hides the other form. Bind has
 * to come first, as the other methods use both nodes. Show chooses the form and the pose; Light
 * shades and scales the form that is active, so it follows Show.
 */
#include "game/services/story/story_speaker.h"

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "engine/motion/tween.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace services {

constexpr float SpeakerFigureScale = 1.24f, DimmedFigureScale = 0.93f, DimmedPictureScale = 0.9f;
constexpr float DimmedSpeakerShade = 0.82f, AnimPortraitLit = 0.1f;

void StorySpeaker::Bind(Ref<Image> pictureNode, Ref<Node> figureAnchor) {
    picture = pictureNode;
    anchor = figureAnchor;
    anchor->SetLocalScale(SpeakerFigureScale);
}

Ref<Node> StorySpeaker::FigureOf(const Text& name) {
    // A reference into the map, so the assignment below keeps the new figure for the next time. A
    // failed load keeps null and is tried again at the next call.
    Ref<Node>& figure = figures[name];
    if (figure) return figure;
    Ref<Template> look = ResourcesManager::Instance().LoadResource<Template>("Character/" + name);
    return figure = look ? look->Create(anchor) : nullptr;
}

void StorySpeaker::Show(const TableStory_Role& role, const Text& pose) {
    bool isPicture = !role.pic_file_name_prefix.IsEmpty();
    picture->node->SetActive(isPicture);
    anchor->SetActive(!isPicture);
    if (isPicture) {
        picture->sprite = ResourcesManager::Instance().GetSpriteVariant("UIStoryNpc", role.pic_file_name_prefix + pose);
        return;
    }
    Ref<Node> wanted = FigureOf(role.skeleton_file_name);
    // Done before the check for a missing figure, so that the last speaker doesn't stay on the
    // screen under a new name.
    for (Ref<Node> other : anchor->Children()) other->SetActive(other == wanted);
    Ref<Figure> figure = wanted ? wanted->GetBelow<Figure>() : nullptr;
    if (!figure) return DebugUtil::LogError("剧情人物资源未加载到:{0}", role.skeleton_file_name);
    // The figure takes over the picture's mirroring, so both forms face the same way.
    figure->mirrored = picture->mirrored;
    if (!figure->Play(pose, true)) DebugUtil::LogError("{0} Play Exception: no such animation ", pose);
}

void StorySpeaker::Light(bool isLit) const {
    bool isFigure = anchor->IsActive();
    Ref<Node> shown = isFigure ? anchor : Ref(picture->node);
    float shade = isLit ? 1 : DimmedSpeakerShade;
    for (Ref<Graphic> graphic : shown->AllBelow<Graphic>()) graphic->colour = Colour{shade, shade, shade, 1};

    float scale = isFigure ? SpeakerFigureScale : 1;
    // A dimmed figure ends at 1.24 * 0.93 = 1.1532, a dimmed picture at 0.9.
    if (!isLit) scale *= isFigure ? DimmedFigureScale : DimmedPictureScale;
    KillTweens(shown);
    // A node flipped by a negative x scale keeps its sign, or it would turn around.
    ScaleTo(shown, {shown->LocalScale().x < 0 ? -scale : scale, scale, scale}, AnimPortraitLit);
}

}  // namespace services
