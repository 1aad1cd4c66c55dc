// Everything in the town is a model, which lasts as long as its world, and a graphic, whose nodes come and go. These
// are the bases of both.
#pragma once

#include "engine/base/colour.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

// clang-format off
namespace engine { class Animator; class Figure; class Renderer; }
// clang-format on

namespace deco {

class DecoGraphic : public Object {
public:
    Ref<Node> sceneObject;  // none while it is not loaded

    // Nothing happens when it is loaded already. Without a parent it goes where it was the last time.
    void Load(Ref<Node> parent);
    // A pooled one takes all copies of its template with it.
    void Unload();

    // It is drawn while both the rules and the streaming show it. Only the streaming also stops what moves in it.
    virtual void ShowGraphic(bool show);
    void SetSpatialVisible(bool visible);
    bool SpatialVisible() const { return spatialVisible; }
    void EnableAnimator(bool enable);

    const std::vector<Ref<Renderer>>& Renders() const { return renderers; }

protected:
    // Empty for one that has no nodes of its own.
    virtual Text TEMPLATE_PATH() const = 0;
    // Also when the template is missing.
    virtual void OnLoad() = 0;
    virtual void OnUnload() = 0;

    // Of a pooled one: only its own nodes go, and are kept for the next.
    void ReturnToPool();
    void ApplyVisible();
    void MarkColor(Colour colour);

    Ref<Node> parentTransform;
    bool useSpawnPool = false;
    Ref<Animator> animator;  // that of its root
    std::vector<Ref<Figure>> skeletonAnimations;

private:
    Ref<Node> Obtain(const Text& path) const;
    void CollectRenderers();
    void ForgetNodes();

    std::vector<Ref<Renderer>> renderers;
    bool logicVisible = true, spatialVisible = true;
};

template <class T>
class DecoGraphicHost : public Object {
public:
    T Graphic;

    Ref<engine::Node> SceneObject() const { return Graphic.sceneObject; }
    virtual void LoadGraphic(Ref<engine::Node> parentObj) { Graphic.Load(parentObj); }
    virtual void UnloadGraphic() { Graphic.Unload(); }

protected:
    // The graphic is given its host, which it must not use before that is complete.
    template <class Host>
    explicit DecoGraphicHost(Host& host) : Graphic(host) {}
    DecoGraphicHost(const DecoGraphicHost&) = delete;
};

}  // namespace deco
