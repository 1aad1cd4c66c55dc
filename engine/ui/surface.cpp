/*
 * Draws a node in one of the kit's looks. Awnings, ribbons and stars have painting functions of
 * their own; the other looks become a SurfaceLook, in which the fields set on this component
 * replace the kit's parts one by one. A button's face and surface both come from ButtonNow, which
 * works out its state at that moment from the control it belongs to, so the two always agree.
 */
#include "engine/ui/surface.h"

#include "engine/draw/look_words.h"
#include "engine/draw/painter.h"
#include "engine/ui/control.h"

namespace engine {

constexpr float WindowRadius = 40;
constexpr float StarReach = 1.18f;  // with its edge, times its radius

void Surface::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("look", look,
      {"plain", "panel", "window", "well", "bubble", "track", "fill", "currencyBar", "button", "badge", "awning",
       "ribbon", "star", "emptyStar"});
    f("tone", tone, ReadTone);
    f("state", state, {"normal", "pressed", "disabled"});
    f("stripes", stripes);
    f("radius", radius, ReadCorners);
    f("shadow", shadow, ReadShadow);
    f("face", face, ReadGradient);
    f("lip", lip, ReadLine);
    f("ring", ring, ReadLine);
    f("light", light, ReadLine);
    f("shade", shade, ReadLine);
    f("edge", edge, ReadLine);
    f("gloss", gloss, ReadLine);
}

// All of a pressed control is drawn lower, but a button's lip stays on the ground.
ButtonParts Surface::ButtonNow() const {
    Rect area = node->LocalRect();
    // Grey goes first: a disabled control looks disabled even while it is sunk or when the state
    // field says otherwise.
    if (IsOnGreyControl()) return ButtonLook(area, tone, ButtonState::Disabled);
    if (!control || control->Sunk() == 0) return ButtonLook(area, tone, state);
    // Cancels the control's sinking, so that the look is worked out from the ground, where the lip
    // has to stay.
    area.y += control->Sunk();
    return ButtonLook(area, tone, ButtonState::Pressed);
}

// A button's lip is part of the node but not of its face, so the other looks alone fill the whole
// rectangle.
Rect Surface::FaceRect() const { return *look == Look::Button ? ButtonNow().face : node->LocalRect(); }

void Surface::Draw(Painter& painter) {
    painter.TintMore(colour);
    Rect area = FaceRect();
    if (area.width <= 0 || area.height <= 0) return;
    switch (*look) {
        // These four take nothing from WholeLook, so radius, shadow, face and the like have no
        // effect on them.
        case Look::Awning:
            return DrawAwning(painter, area, tone, stripes);
        case Look::Ribbon:
            return DrawRibbon(painter, area, tone);
        case Look::Star:
        case Look::EmptyStar:
            // Leaves room for the edge: in a square of 118 the radius is 59 / 1.18 = 50.
            return DrawKitStar(painter, area.Centre(), std::min(area.width, area.height) / 2 / StarReach,
                               *look == Look::Star);
        default:
            return painter.DrawSurface(area, WholeLook());
    }
}

SurfaceLook Surface::KitLook() const {
    switch (*look) {
        case Look::Panel:
            return PanelLook();
        case Look::Window:
            return PanelLook(WindowRadius);
        case Look::Well:
            return WellLook();
        case Look::Bubble:
            return BubbleLook();
        case Look::Track:
            // The shorter side is the thickness, whether the track lies or stands.
            return TrackLook(std::min(node->Width(), node->Height()));
        case Look::Fill:
            return TrackFillLook(std::min(node->Width(), node->Height()), tone);
        case Look::CurrencyBar:
            return CurrencyBarLook();
        case Look::Button:
            return ButtonNow().surface;
        case Look::Badge:
            return BadgeLook(node->Height(), tone);
        // A plain surface starts from an empty look, and shows what its own fields give it.
        default:
            return {};
    }
}

SurfaceLook Surface::WholeLook() const {
    // Each part falls back on the kit by itself: setting only a shadow on a panel keeps the
    // panel's face, ring and corners.
    SurfaceLook kit = KitLook();
    return {.corners = radius->value_or(kit.corners),
            .shadow = shadow->value_or(kit.shadow),
            .lip = lip->value_or(kit.lip),
            .ring = ring->value_or(kit.ring),
            .face = face->value_or(kit.face),
            .light = light->value_or(kit.light),
            .shade = shade->value_or(kit.shade),
            .edge = edge->value_or(kit.edge),
            .gloss = gloss->value_or(kit.gloss)};
}

}  // namespace engine
