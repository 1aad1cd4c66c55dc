/*
 * Finds which obstacles a board holds and explains those the player hasn't met, one popup at a
 * time. TryShow fills a shared queue, ShowNext opens its front entry, and the removal of a popup
 * brings up the next. An id is saved as introduced when its popup opens, not when it is queued, so
 * whatever Dismiss drops from the queue can be offered again.
 */
#include "game/sorting_puzzle/windows/obstacle_intro.h"

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_text.h"

namespace sorting_puzzle {

List<Text> TessartObstacleIntro::Present(const BoardRuntime& board) {
    List<Text> ids;
    auto note = [&](bool isThere, const char* id) {
        // Three bays with ice still give a single "Ice".
        if (isThere && !ids.Contains(id)) ids.push_back(id);
    };
    note(!board.Closed, "Portal");
    for (const BayRuntime& bay : board.Bays) {
        note(!bay.Curtain.IsNone(), "HiddenTruck");
        note(bay.Rock, "Rock");
        note(!bay.Ice.empty(), "Ice");
        note(!bay.Lock.IsNone(), "LockKey");
        note(!bay.Tag.IsNone(), "Tag");
        note(bay.Tape, "ConnectedIce");
        note(bay.CarpetCovered, "Carpet");
        note(bay.Tunnel, "Tunnel");
        note(std::ranges::any_of(bay.Cells, &BlockRuntime::Hidden), "HiddenCube");
    }
    return ids;
}

void TessartObstacleIntro::TryShow(const GameController& ctrl) {
    List<Text>& pending = Queue::Instance().pending;
    pending.clear();
    List<Text> present = Present(*ctrl.Runtime());
    // The database sets the order of the popups, not the board, and an obstacle without a feature
    // there gets none.
    for (const FeatureDef& feature : ctrl.Database()->features)
        if (present.Contains(feature.id) && !BrenvikEnv::Save().TessartIntroducedObstacles.Contains(feature.id))
            pending.push_back(feature.id);
    ShowNext();
}

void TessartObstacleIntro::Dismiss() {
    // The queue is emptied before hiding, or OnRemove would bring up the next popup.
    Queue::Instance().pending.clear();
    BrenvikUI::Hide<TessartObstacleIntro>();
}

void TessartObstacleIntro::ShowNext() {
    List<Text>& pending = Queue::Instance().pending;
    // With a popup already open the queue just waits; OnRemove carries on with it.
    if (pending.empty() || BrenvikUI::FindView<TessartObstacleIntro>()) return;
    Text id = pending.front();
    pending.RemoveAt(0);
    BrenvikUI::Show<TessartObstacleIntro>(Data{id});
}

void TessartObstacleIntro::OnCreate() {
    BrenvikPopupView::OnCreate();
    for (TextView button : {"Root/BtnsGroup/CenterBtn", "Root/UICommonBG/Root/CloseBtn"})
        BindButtonByName(button, [this] { HideWithSoundAndAnimation(); });
}

// It counts as introduced from now on.
void TessartObstacleIntro::OnOpen(const UIData& data) {
    BrenvikPopupView::OnOpen(data);
    Text id = data.Get<Data>().Id;
    if (id.IsEmpty()) return Close();
    BrenvikEnv::Save().TessartIntroducedObstacles.Add(id);
    Text term = "Brenvik_Tessart_Obstacle_" + id;
    BindByName<Label>("TitleText")->text = BrenvikText::Localize(term + "_Name");
    BindByName<Label>("TipsText")->text = BrenvikText::Localize(term + "_Desc");
    BindByName<Label>("Root/BtnsGroup/CenterBtn/Text")->text = BrenvikText::ButtonOk();
    SetSprite(BindByName<Image>("ObstacleIcon"), "TessartObstacles", "tsr_obstacle_" + id);
}

void TessartObstacleIntro::OnRemove() {
    BrenvikPopupView::OnRemove();
    // Put off instead of called directly, because ShowNext does nothing as long as FindView still
    // finds the popup being removed.
    if (!Queue::Instance().pending.empty()) DelayTool::Instance().Delay(0, &ShowNext, true);
}

}  // namespace sorting_puzzle
