// The second game's texts. They lie among the host's; code names them by their term, tables by a number that
// Config/Brenvik/Locale/terms.json turns into one.
//
//     BrenvikText::Localize(item.Name);       BrenvikText::Localize("UI_common_tips_unlock", {ToText(level)});
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/singletons.h"

namespace second_game {

class BrenvikTermMap : public Singleton<BrenvikTermMap> {
public:
    BrenvikTermMap();
    // None for an unknown id.
    static Text Get(int id) { return Instance().terms.Get(id); }

private:
    Map<int, Text> terms;
};

struct BrenvikText {
    // An unknown term stands for itself. The arguments take the places of its "%s".
    static Text Localize(TextView term, const List<Text>& args = {});
    // Empty below 1, and "#17" for an id that has no term.
    static Text Localize(int localizationId) { return Format(localizationId, {}); }
    static Text Format(int localizationId, const List<Text>& args);
    // None in those two cases.
    static Text GetById(int id);
    // Without its "%s".
    static Text TimeUnit(TextView term);
    static Text UnlockAtLevel(int level) { return Localize("UI_common_tips_unlock", {ToText(level)}); }

    static Text TimeDay() { return TimeUnit("UI_common_time_d"); }
    static Text TimeHour() { return TimeUnit("UI_common_time_h"); }
    static Text TimeMinute() { return TimeUnit("UI_common_time_m"); }
    static Text TimeSecond() { return TimeUnit("UI_common_time_s"); }

    static Text ButtonContinue() { return Localize(8); }
    static Text ButtonLoadingAds() { return Localize(102); }
    static Text ButtonOk() { return Localize(213); }
    static Text ButtonNo() { return Localize(216); }
    static Text EnergyFull() { return Localize(246); }
    static Text NoticeTitle() { return Localize(297); }
    static Text CannotConnectStore() { return Localize(302); }
    static Text PurchaseFailed() { return Localize(303); }
    static Text RestoreSuccess() { return Localize(353); }
    static Text RestoreNothing() { return Localize(354); }
    static Text RenameBadLength() { return Localize(374); }
    static Text RenameInvalid() { return Localize(375); }
    static Text PurchaseRemoveAdSuccess() { return Localize(378); }
    static Text DeleteAccountTitle() { return Localize(731); }
    static Text DeleteAccountDone() { return Localize(1268); }
    static Text FailTips() { return Localize(3011); }
};

// All do nothing for a label that is missing.
struct BrenvikLocalizeExtensions {
    static void SetId(Ref<LocalizeTextMeshUi> text, int localizationId, const List<Text>& args = {});
    static void SetTerm(Ref<LocalizeTextMeshUi> text, const Text& term, const List<Text>& args = {});
    // Its term again, with other arguments.
    static void Format(Ref<LocalizeTextMeshUi> text, const List<Text>& args) { SetTerm(text, TermOf(text), args); }
    static Text TermOf(Ref<LocalizeTextMeshUi> text);
    // A finished text, which no term replaces later.
    static void SetNoTransilationText(Ref<LocalizeTextMeshUi> text, const Text& value);
    static void SetText(Ref<LocalizeTextMeshUi> text, const Text& value) { SetNoTransilationText(text, value); }
};

}  // namespace second_game
