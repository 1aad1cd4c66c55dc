/*
 * Puts a badge on the home screen that leads into the second game. AttachTo picks the node to hang
 * it on, builds it from its template, names and places it, and adds the component whose click
 * enters the other game. Setup writes the badge's text and is shared by the first build, later
 * openings of the screen and a change of language.
 */
#include "game/second_game/views/entry_badge.h"

#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/ui/clicks.h"
#include "game/ui/home_screen.h"

namespace second_game {

Ref<Node> GameSwitchBadge::Build(Ref<Node> parent, TextView path, TextView nameKey) {
    Ref<Node> badge = BrenvikRes::Instantiate(path, parent);
    if (!badge) return nullptr;
    badge->SetName("GameSwitchBadge");
    Setup(badge, nameKey);
    return badge;
}

// The child "Name" must carry a LocalizeTextMeshUi. Calling this again only sets the term anew, so
// it also serves as the refresh.
void GameSwitchBadge::Setup(Ref<Node> badge, TextView nameKey) {
    Ref<Node> name = badge->Find("Name");
    if (!name) return DebugUtil::LogError("[Brenvik] the badge {0} has no text \"Name\"", badge->Path());
    name->Get<LocalizeTextMeshUi>()->SetTerm(nameKey);
}

// Where the row has no room for it, it stands above Play, and the row's buttons keep their width.
static void PlaceAtPlay(Ref<Node> badge, Ref<Node> play) {
    // A row 1100 wide takes the badge beside Play and pads its right side by 447; one of 1099 puts
    // it above and pads by 330.
    constexpr float LeastWidthBesidePlay = 1100, RoomForPlay = 330, RoomForBoth = 447;
    constexpr Vec2 BesidePlay = {-222, -10}, AbovePlay = {-92, 138};
    Ref<Node> row = play->Parent();
    bool isBeside = row->Width() >= LeastWidthBesidePlay;
    badge->SetAnchoredPosition(isBeside ? BesidePlay : AbovePlay);
    row->Get<HorizontalLayout>()->paddingRight = isBeside ? RoomForBoth : RoomForPlay;
}

void BrenvikEntryButton::AttachTo(Ref<Node> mainUI) {
    constexpr Vec2 OffsetFromCorner = {-246, 72};
    if (!mainUI) return;
    Ref<Node> play = mainUI->Find(PlayButtonPath), host = play ? play : mainUI;
    // The badge is recognised by its node's name alone, so the name given further down must stay
    // the one that is looked for here.
    if (Ref<Node> present = host->Find(NodeName))
        return GameSwitchBadge::Setup(present, GameSwitchBadge::NameKeyTessart);
    Ref<Node> badge = GameSwitchBadge::Build(host, GameSwitchBadge::ToTessart, GameSwitchBadge::NameKeyTessart);
    if (!badge) return;
    badge->SetName(NodeName);
    // Without Play the badge hangs on the lower right corner of the whole screen, 246 to the left
    // and 72 up.
    Vec2 anchor = play ? Vec2{0.5f, 0.5f} : Vec2{1, 0};
    badge->SetAnchors(anchor, anchor);
    play ? PlaceAtPlay(badge, play) : badge->SetAnchoredPosition(OffsetFromCorner);
    badge->Add<BrenvikEntryButton>();
}

void BrenvikEntryButton::Created() {
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, this,
                                                 &BrenvikEntryButton::OnLanguageChanged);
    OnClick(node->Get<Button>(), this, [] { BrenvikEntryModel::EnterBrenvikHome(); });
}

}  // namespace second_game
