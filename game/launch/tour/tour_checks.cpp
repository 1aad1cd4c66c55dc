/*
 * Judges a window that the tour has opened and gives its findings as sentences, with an empty list
 * if there are none. The text checks walk the canvas items, which carry the alpha and the mask
 * that a label is drawn with; the search for unfinished parts walks the nodes below the window
 * instead. A separate filter picks the log lines that count as faults.
 */
#include "game/launch/tour/tour_checks.h"

#include "engine/draw/display.h"
#include "engine/ui/button.h"
#include "engine/ui/canvases.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/screen_points.h"
#include "game/ui/behaviours/hit_areas.h"

namespace launch {

namespace {

constexpr float FaintestSeen = 0.05f;
constexpr float OverhangUnseen = 2;

// A prize without a number, a player without a name, a guest to come, a thank-you without gems, an offer without limit.
constexpr TextView MayBeBlank[] = {"Prize/NumText",
                                   "BoostGroup/Disc/item8/CountText",
                                   "HeadBG/NameText",
                                   "ComingSoonItem/BG/TitleText",
                                   "shopPurchase3(Clone)/Text",
                                   "Cell/TipGroup"};

bool HasAny(TextView text, std::initializer_list<TextView> pieces) {
    return std::ranges::any_of(pieces, [&](TextView piece) { return text.find(piece) != TextView::npos; });
}

// One underscore may be in a player's name.
bool LooksLikeKey(TextView text) {
    // "UI_shop" and "a_b_c" are keys; "a_b" has a single underscore and "a_b c_d" has a space, so
    // both pass.
    return HasAny(text, {"UI_", "&key."}) || (std::ranges::count(text, '_') > 1 && !HasAny(text, {" "}));
}

// A single line may be higher than its node: it is centred on it.
bool OutgrowsItsNode(const Label& label) {
    Vec2 room = label.node->Size(), text = label.TextRect().Size();
    if (room.x <= 0) return false;
    // In a width of 100, a text of 102 still fits and one of 103 doesn't.
    return text.x > room.x + OverhangUnseen ||
           (label.LineCount() > 1 && room.y > 0 && text.y > room.y + OverhangUnseen);
}

// What lies wholly outside is only waiting for its turn.
bool IsCutByTheScreen(const Label& label) {
    Rect text = label.TextRect();
    auto pixelOf = [&](float x, float y) {
        return WorldToScreen(label.node->ToWorld().Point(Vec2{x, y}), CameraOf(*label.node));
    };
    Vec2 from = pixelOf(text.x, text.y), to = pixelOf(text.x + text.width, text.y + text.height);
    Vec2 screen = Display::Current().Size();
    // Both sides of the edge must be passed by more than 2 pixels: a label from -3 to 40 crosses
    // 0, one from -1 to 40 doesn't, nor does one from -50 to -10. Min and max make it work
    // whichever way the axis runs.
    auto crosses = [](float a, float b, float edge) {
        return std::min(a, b) < edge - OverhangUnseen && std::max(a, b) > edge + OverhangUnseen;
    };
    return crosses(from.x, to.x, 0) || crosses(from.x, to.x, screen.x) || crosses(from.y, to.y, 0) ||
           crosses(from.y, to.y, screen.y);
}

// Only the first fault found is told. A masked label is spared the last test, since its text may
// reach beyond what the mask shows.
const char* FaultOf(const Label& label, bool isMasked) {
    if (LooksLikeKey(*label.text)) return "is a key";
    if (HasAny(*label.text, {"%s", "%S", "{0}", "{1}"})) return "has a placeholder left";
    if (OutgrowsItsNode(label)) return "runs out of its place";
    return !isMasked && IsCutByTheScreen(label) ? "runs off the screen" : nullptr;
}

}  // namespace

bool IsComplaint(LogLevel level, TextView line) {
    if (level == LogLevel::Warning) return HasAny(line, {"missing", "no sprite", "no atlas"});
    return level == LogLevel::Error;
}

List<Text> FaultsInTexts(const Node& window) {
    List<Text> faults;
    for (const CanvasSheet* sheet : Canvases::Current().Sheets()) {
        for (const CanvasItem& item : sheet->items) {
            const Label* label = As<Label>(item.graphic);
            if (!label || label->text->IsEmpty() || !label->node->IsBelow(&window)) continue;
            // The two alphas multiply: 0.2 times 0.2 is 0.04, too faint to count.
            if (item.alpha * label->colour->a < FaintestSeen) continue;
            if (const char* fault = FaultOf(*label, item.mask >= 0))
                faults.push_back(Format("\"{0}\" {1} ({2})", *label->text, fault, label->node->Path()));
        }
    }
    return faults;
}

static bool IsDead(const Button& button) {
    // These components may take the press without a listener on `clicked`, so their buttons don't
    // count as dead.
    bool isHeld = button.node->Get<ButtonLongPress>() || button.node->Get<PointerTrigger>();
    return button.clicked.IsEmpty() && button.IsUsable() && !isHeld;
}

static bool IsBlank(const Label& label) {
    // The lambda keeps its own copy of the path, so the views taken from it stay valid. Only the
    // end is compared, so an exception holds wherever its window hangs in the tree.
    auto isIt = [path = label.node->Path()](TextView end) { return path.View().ends_with(end); };
    return label.text->IsEmpty() && !label.node->GetAbove<InputField>() && std::ranges::none_of(MayBeBlank, isIt);
}

List<Text> UnfinishedParts(const Node& window) {
    List<Text> faults;
    for (Ref<Button> button : window.AllBelow<Button>())
        if (IsDead(*button)) faults.push_back(Format("a tap on {0} does nothing", button->node->Path()));
    for (Ref<Label> label : window.AllBelow<Label>())
        if (IsBlank(*label)) faults.push_back(Format("{0} says nothing", label->node->Path()));
    return faults;
}

}  // namespace launch
