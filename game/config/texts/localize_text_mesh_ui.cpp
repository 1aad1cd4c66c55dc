/*
 * Puts the text of a key into the Label of its node, together with the language's font and
 * material. The key comes from the template's text or from SetTerm. Localize looks the text up and
 * SetText writes it, noting the language in CurrLocalize. Enabled compares that note with the
 * current language and localizes again only if they differ. Fades run as a routine that sets the
 * alpha frame by frame.
 */
#include "game/config/texts/localize_text_mesh_ui.h"

#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "engine/ui/label.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"

namespace config {

constexpr float LabelFadeStepsPerSecond = 30;

// "&key.UI_button_ok" is kept whole, "@UI_button_ok" loses its "@", and other text, a lone "@"
// included, gives no key, so that Localize leaves the label's words alone.
static std::optional<Text> KeyInTemplateText(TextView text) {
    if (text.starts_with("&key.")) return Text(text);
    return text.size() > 1 && text[0] == '@' ? Text(text.substr(1)) : Text();
}

void AbstractLocalize::Fields(FieldList& f) { f("text", Term, KeyInTemplateText); }

void AbstractLocalize::SetTerm(const Text& term) {
    Term = term;
    Localize();
}

bool AbstractLocalize::NeedChangeLocalize() const {
    return CurrLocalize != LocalizationManager::Instance().GetCurrentLocale();
}

void AbstractLocalize::Enabled() {
    if (NeedChangeLocalize()) Localize();
}

void LocalizeTextMeshUi::Fields(FieldList& f) {
    AbstractLocalize::Fields(f);
    f("matrial", Matrial);
}

// Looks for the label until there is one, then keeps it. It gives null without a message, unlike
// LabelOrComplaint, which logs.
Ref<Label> LocalizeTextMeshUi::GetTmpText() {
    if (!label) label = node->Get<Label>();
    return label;
}

Ref<Label> LocalizeTextMeshUi::LabelOrComplaint() {
    if (!GetTmpText()) DebugUtil::LogError("{0} has no Label", node->Name());
    return label;
}

void LocalizeTextMeshUi::Localize() {
    LocalizationManager& texts = LocalizationManager::Instance();
    if (Term.IsEmpty()) {
        if (texts.FontOnEmptyTerm) TakeLocaleFont();
        return;
    }
    Text text = texts.GetLocalizedString(Term);
    if (text.IsEmpty())
        DebugUtil::LogError("The Label of {0} has the term {1}, whose text is empty", node->Name(), Term);
    // An empty translation shows the key, so the gap can be seen on the screen.
    SetText(text.IsEmpty() ? Term : text);
}

void LocalizeTextMeshUi::SetText(const Text& str) {
    // No text at all leaves the label as it is, whereas an empty one clears it.
    if (str.IsNone() || !LabelOrComplaint()) return;
    label->text = str;
    TakeLocaleFont();
    // A text set from outside therefore survives being enabled again, until the language changes
    // and Localize writes the term's text over it.
    CurrLocalize = LocalizationManager::Instance().GetCurrentLocale();
}

Text LocalizeTextMeshUi::GetText() { return LabelOrComplaint() ? *label->text : Text(""); }

void LocalizeTextMeshUi::TakeLocaleFont() {
    // Matrial is also the switch: if empty, the label keeps its own font when the language
    // changes.
    if (!Matrial.IsEmpty()) SetFont(LocalizationManager::Instance().GetCurrentLocale());
}

void LocalizeTextMeshUi::SetFont(TextView language) {
    if (!GetTmpText()) return;
    LocalizationManager& texts = LocalizationManager::Instance();
    if (Ref<FontAsset> font = texts.GetFont(language)) label->font = font;
    // The name "Material" asks for the language's font alone; any other names the suffix of a
    // material to load with it.
    if (Matrial.IsEmpty() || Matrial == "Material") return;

    Ref<FontMaterial> material = texts.GetMaterial(language, Matrial);
    if (!material) return DebugUtil::Log("{0}  ######  {1}", node->Name(), Matrial);
    label->fontMaterial = material;
}

void LocalizeTextMeshUi::SetColor(Colour color) {
    if (LabelOrComplaint()) label->colour = color;
}

Colour LocalizeTextMeshUi::GetColor() { return GetTmpText() ? *label->colour : Colour{1, 1, 1, 1}; }

void LocalizeTextMeshUi::SetAlpha(float alpha) {
    Colour colour = GetColor();
    colour.a = alpha;
    SetColor(colour);
}

void LocalizeTextMeshUi::DoFade(float endvalue, float duration, Function<void()> cb) {
    // Half a second becomes 15 steps, each taking one frame.
    Start(Fade(endvalue, static_cast<int>(duration * LabelFadeStepsPerSecond), std::move(cb)));
}

Routine LocalizeTextMeshUi::Fade(float endAlpha, int steps, Function<void()> done) {
    float start = endAlpha > 0 ? 0 : 1, way = endAlpha - GetColor().a;
    for (int step = 0; step <= steps; ++step) {
        // Fading out from 1 in 15 steps, way is -1 and step 3 sets 0.8. The last step sets the end
        // value itself, which avoids rounding errors and, with 0 steps, the division by zero.
        SetAlpha(step == steps ? endAlpha : start + way / steps * step);
        co_await NextFrame();
    }
    // Comes one frame after the final alpha was set.
    done();
}

}  // namespace config
