/*
 * Turns a term or a number into the text that a player sees, and puts it on labels. A number first
 * becomes a term through BrenvikTermMap, and the term then goes to the host's localization
 * manager; a gap at either step shows as "#17" or as the bare term. A label whose text has
 * arguments holds finished text and an empty term, so a FormatTerm beside it keeps the term for a
 * later call with new arguments.
 */
#include "game/second_game/services/brenvik_text.h"

#include "engine/base/strings.h"
#include "game/config/texts/localization_manager.h"
#include "game/second_game/config/config.h"

namespace second_game {

BrenvikTermMap::BrenvikTermMap() : terms(FromJson<Map<int, Text>>(LoadConfigText("Config/Brenvik/Locale/terms"))) {}

Text BrenvikText::Localize(TextView term, const List<Text>& args) {
    if (term.empty()) return "";
    LocalizationManager& texts = LocalizationManager::Instance();
    Text text = args.empty() ? texts.GetLocalizedString(term) : texts.GetLocalizedStringWithFormats(term, args);
    return text.IsEmpty() ? Text(term) : text;
}

Text BrenvikText::Format(int localizationId, const List<Text>& args) {
    if (localizationId < 1) return "";
    Text term = BrenvikTermMap::Get(localizationId);
    return term.IsNone() ? "#" + ToText(localizationId) : Localize(term, args);
}

// Tests the map first because Localize would answer "#17" for an unknown id, which a caller
// couldn't tell from a real text.
Text BrenvikText::GetById(int id) { return BrenvikTermMap::Get(id).IsNone() ? Text() : Localize(id); }

Text BrenvikText::TimeUnit(TextView term) { return Replace(Localize(term), "%s", ""); }

// Beside a label that shows a term with arguments: the label itself would fill it anew without them.
class FormatTerm : public Component {
    COMPONENT(FormatTerm)
public:
    Text term;
};

void BrenvikLocalizeExtensions::SetId(Ref<LocalizeTextMeshUi> text, int localizationId, const List<Text>& args) {
    SetTerm(text, BrenvikTermMap::Get(localizationId), args);
}

void BrenvikLocalizeExtensions::SetTerm(Ref<LocalizeTextMeshUi> text, const Text& term, const List<Text>& args) {
    if (!text) return;
    // Here the label keeps the term itself. A FormatTerm left from an earlier call does no harm
    // once the term isn't empty, since TermOf prefers the label's own.
    if (args.empty() || term.IsEmpty()) return text->SetTerm(term);
    text->node->GetOrAdd<FormatTerm>()->term = term;
    SetNoTransilationText(text, BrenvikText::Localize(term, args));
}

Text BrenvikLocalizeExtensions::TermOf(Ref<LocalizeTextMeshUi> text) {
    if (!text) return {};
    Ref<FormatTerm> recorded = text->node->Get<FormatTerm>();
    return text->GetTerm().IsEmpty() && recorded ? recorded->term : text->GetTerm();
}

void BrenvikLocalizeExtensions::SetNoTransilationText(Ref<LocalizeTextMeshUi> text, const Text& value) {
    if (!text) return;
    // The term goes before the text is set, so that clearing it can't touch the new value.
    text->SetTerm("");
    text->SetText(value.IsNone() ? "" : value);
}

}  // namespace second_game
