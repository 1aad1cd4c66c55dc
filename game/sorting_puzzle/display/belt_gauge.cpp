/*
 * Shows the belt's load as a text that flashes and pulses. Refresh rewrites the text when the load
 * changes and notes when a warning began; a used belt booster notes when a pulse began. LateFrame
 * turns those two times into colour and size, and places the board's meter, if there is one, where
 * the panel would be seen. Bind must come before Refresh. The times are unscaled, so the effects
 * don't depend on the game's time scale.
 */
#include "game/sorting_puzzle/display/belt_gauge.h"

#include "engine/draw/display.h"
#include "engine/scene/engine.h"

namespace sorting_puzzle {
namespace {

constexpr Colour PanelTextColor{0.373f, 0.365f, 0.416f}, BeltPulseColor{0.486f, 1, 0.31f},
    BeltWarnColor{1, 0.231f, 0.188f};
constexpr int BeltPulseCount = 3;
constexpr float BeltPulseTime = 0.3f, BeltPulseScale = 1.5f;
constexpr float BeltWarnPeriod = 0.6f, BeltWarnMinAlpha = 0.25f;
constexpr float BeltMeterUiWidth = 96;

double UnscaledTime() { return Engine::Current().clock.unscaledTime; }

}  // namespace

void BeltGauge::Bind(Ref<TessartHud> display) {
    hud = display;
    hud->ctrl->BoosterUsed.Add(this, [this](BoosterKind kind, bool) {
        // Another use during a pulse starts it afresh.
        if (kind == BoosterKind::BeltCapacity) pulseSince = UnscaledTime();
    });
}

void BeltGauge::Refresh() {
    std::pair load(hud->ctrl->Runtime()->Belt.size(), hud->ctrl->Runtime()->BeltCapacity);
    // The stored pair starts as -1 and -1, so the first call gets past this check.
    if (std::exchange(shown, load) == load) return;
    auto [count, capacity] = load;
    hud->view.beltText->text = Format("{0}/{1}", count, capacity);
    // With 6 places, 5 and 6 warn but 4 doesn't. A capacity of 1 is left out, since even an empty
    // belt would count as nearly full.
    bool isNearlyFull = capacity >= 2 && count >= capacity - 1;
    // A running warning keeps its start, so going from 5/6 to 6/6 doesn't make the flashing jump.
    warnSince = isNearlyFull ? std::optional(warnSince.value_or(UnscaledTime())) : std::nullopt;
}

void BeltGauge::LateFrame() {
    if (!hud || !hud->ctrl) return;
    // Without a camera the meter can't be placed, so the panel is shown.
    Ref<Node> meter = hud->ctrl->Cam ? hud->ctrl->Board->BeltMeter() : nullptr;
    hud->view.belt->SetActive(!meter);
    hud->view.counterTop->SetActive(!meter);  // it would hide the meter
    if (meter) PlaceBeltMeter(*meter);
    Colour colour = BeltTextColor(meter ? Colour() : PanelTextColor);
    float pulse = BeltPulse();
    // The pulse is blended over the warning: at its peak the text has the full pulse colour and is
    // opaque, even where the warning had faded it.
    hud->view.beltText->colour =
        Colour{Lerp(colour.r, BeltPulseColor.r, pulse), Lerp(colour.g, BeltPulseColor.g, pulse),
               Lerp(colour.b, BeltPulseColor.b, pulse), Lerp(colour.a, 1, pulse)};
    hud->view.beltText.node->SetLocalScale(Lerp(1, BeltPulseScale, pulse));
}

// It stands on the ground so that its face is seen where the panel would be, and the text lies on that face.
void BeltGauge::PlaceBeltMeter(Node& meter) {
    const Camera& camera = *hud->ctrl->Cam;
    const BoardLook& look = *hud->ctrl->Board->Look;
    Rect panel = hud->OnScreen(*hud->view.belt.node);
    Ray ray = camera.RayThrough(panel.Centre());
    // A ray almost level with the ground has no usable crossing, and the division below would
    // fling the meter far off. It stays where it was.
    if (std::abs(ray.direction.y) < 0.0001f) return;
    float pixel = camera.PixelAt((meter.Position() - camera.node->Position()).Length());
    // Makes the meter as wide on the screen as BeltMeterUiWidth units of the panel: for a panel
    // 192 wide, half its width. The distance used is that of the meter's place before this call.
    float scale = pixel * panel.width * (BeltMeterUiWidth / hud->view.belt->Width()) / look.ArtBeltMeterWidth;
    Quat turn = Yaw(camera.node->Euler().y);
    Vec3 face = turn * (look.ArtBeltMeterScreenCenter * scale);
    meter.SetLocalScale(scale);
    meter.SetRotation(turn);
    // The ray is cut at the height of the face, not at the ground. Taking the face's offset off
    // again puts the meter's origin at ground height and leaves the face on the ray.
    meter.SetPosition(ray.At((face.y + hud->ctrl->Board->GroundY() - ray.origin.y) / ray.direction.y) - face);
    placedMeter = &meter;

    Node& text = *hud->view.beltText.node;
    float width = BeltMeterUiWidth * 2 * look.ArtBeltMeterScreenHalfW / look.ArtBeltMeterWidth;
    text.SetSize({width, 0.55f * width});
    text.SetPosition(hud->view.belt->WorldCentre());
}

std::optional<Rect> BeltGauge::ScreenShare() const {
    Ref<Node> meter = hud->ctrl->Board->BeltMeter();
    // A meter that differs from the one placed last, as after a change of board, isn't where the
    // panel is yet.
    if (meter && meter != placedMeter) return std::nullopt;
    Rect pixels = hud->OnScreen(*hud->view.belt.node);
    Vec2 screen = Display::Current().Size();
    return Rect{pixels.x / screen.x, pixels.y / screen.y, pixels.width / screen.x, pixels.height / screen.y};
}

Colour BeltGauge::BeltTextColor(Colour normal) const {
    if (!warnSince) return normal;
    // The cosine starts at its top, so a warning begins opaque, is faintest after 0.3 seconds and
    // is back at 0.6.
    float wave = std::cos(static_cast<float>((UnscaledTime() - *warnSince) * 2 * M_PI / BeltWarnPeriod));
    return BeltWarnColor.WithAlpha(Lerp(BeltWarnMinAlpha, 1, 0.5f + 0.5f * wave));
}

float BeltGauge::BeltPulse() const {
    // No pulse counts as one that has run out. After 0.45 seconds the value is 1.5, the middle of
    // the second of three pulses.
    float pulses = pulseSince ? static_cast<float>(UnscaledTime() - *pulseSince) / BeltPulseTime : BeltPulseCount;
    return pulses < BeltPulseCount ? Hump(pulses - std::floor(pulses)) : 0;
}

}  // namespace sorting_puzzle
