// Small components for the second game's templates.
#pragma once

#include "engine/motion/particles.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/behaviours/hit_areas.h"

namespace second_game {

// Unseen, and they take touches.
using AirButton = QVEmptyButton;
using AirRaycast = QVEmptyRaycast;
using EmptyForRaycast = QVEmptyRaycast;

// A few particles that go on while the game is paused.
class CanvasParticleGraphic : public Particles {
    COMPONENT(CanvasParticleGraphic)
public:
    CanvasParticleGraphic() {
        unscaled = true;
        maxParticleCount = 15;
    }
};

// On a button with the children "On" and "Off", either of which may be missing.
class BrenvikToggleButton : public Component {
    COMPONENT(BrenvikToggleButton)
public:
    Callbacks<bool> OnToggleValueChanged;  // by a tap

    bool IsOn() const { return isOn; }
    void Init(bool on);
    void Created() override;

private:
    void Flip();
    bool isOn = false;
};

// A drag that begins across its own direction is, for all its length, that of the scroll view around it.
class NestedScrollRect : public ScrollView {
    COMPONENT(NestedScrollRect)
public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { taker ? taker->OnDrag(event) : ScrollView::OnDrag(event); }
    void OnEndDrag(const PointerEvent& event) override;

private:
    Ref<ScrollView> taker;
};

// Beside an image. Its sprites are those of its children's images, which stay hidden.
class SpriteByIndex : public Component {
    COMPONENT(SpriteByIndex)
public:
    // The nearest one that there is.
    void SetSpriteIndex(int index);
    void ResetSprite() { node->Get<Image>()->overrideSprite = Ref<Sprite>(); }
};

// Tells at every press, anywhere, whether it has hit this very node.
class UIClickDetector : public Component {
    COMPONENT(UIClickDetector)
public:
    Function<void(bool inside)> ClickCallBack;
    static void AddTo(Ref<Node> target, Function<void(bool)> call) {
        target->GetOrAdd<UIClickDetector>()->ClickCallBack = std::move(call);
    }
    void Frame() override;
};

}  // namespace second_game
