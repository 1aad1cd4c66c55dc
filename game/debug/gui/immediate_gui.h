// An immediate-mode GUI in its node's rectangle, drawn and touched like any graphic. In every frame it calls
// `contents`, which says what there is with GUITools or the library's own calls.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "engine/draw/texture.h"
#include "engine/ui/graphic.h"
#include "game/rooms.h"

struct ImGuiContext;

namespace debug {

class ImmediateGui : public Graphic {
    COMPONENT(ImmediateGui)
public:
    ~ImmediateGui() override;

    // On a canvas of its own, over the game and from the left edge. Beside the common letters, it can show those of
    // `rareLetters`.
    static Ref<ImmediateGui> Create(Ref<Node> parent, float shareOfScreen, const Text& rareLetters = "");

    Function<void()> contents;

    // The widget that was drawn last goes by this name.
    static void Name(const Text& name);
    // Where on the screen that was in the last frame, if it was in sight.
    std::optional<Vec2> PlaceOf(const Text& name) const;

    void Frame() override;
    void Disabled() override;
    void Draw(Painter& painter) override;

private:
    void Start(const Text& rareLetters);
    void HandOverInput();
    Vec2 ToLocal(Vec2 fromTopLeft) const;

    ImGuiContext* context = nullptr;
    Texture letters;
    Map<Text, Vec2> places;
};

}  // namespace debug
