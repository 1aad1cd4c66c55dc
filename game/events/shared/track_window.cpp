/*
 * Fills the rows of a reward track and then plays what the player hasn't seen yet. SetUpTrack has
 * to come first: it binds the view, keeps the model and gives the table the callbacks that make,
 * reuse and fill rows. Opening, coming back and the events on the bus then all lead to Refresh,
 * which stops what is playing, reloads the table and starts ShowProgress. That moves the line and
 * afterwards plays the unlocking of a level or of the ticket, and tells the model when it has
 * ended.
 */
#include "game/events/shared/track_window.h"

#include "game/framework/audio_logic_manager.h"
#include "game/ui/animation_utils.h"

namespace events {

constexpr float TrackLineSeconds = 0.8f, SecondsForEachGoldenRow = 1.2f;

// --- a row -----------------------------------------------------------------------------------------------------------

static RewardState CardStateOf(TrackState state, bool showsLocks) {
    if (state == TrackState::Claimed) return RewardState::Claimed;
    if (state == TrackState::Unlocked) return RewardState::Due;
    return showsLocks ? RewardState::Locked : RewardState::Plain;
}

// The count decides the layout: with a text the prize is a small item with its number, without one
// it is a larger picture on rays, or a face.
static void ShowPrize(const TrackCardView& card, const TrackPrize& prize, bool showsLocks) {
    bool isItem = !prize.count.IsEmpty();
    card.card->Show(CardStateOf(prize.state, showsLocks));
    card.claim->SetActive(prize.state == TrackState::Unlocked);
    card.item->SetActive(isItem);
    card.rays->SetActive(!isItem);
    card.face->SetActive(prize.isFace);
    card.picture.node->SetActive(!isItem && !prize.isFace);
    // All three images get the sprite, whichever is shown, so a reused row can't keep the picture
    // of an earlier level.
    card.itemIcon->sprite = card.picture->sprite = card.faceIcon->sprite = prize.picture;
    card.count->text = prize.count;
}

static void ShowLevelNumber(Ref<Node> badge, int number) {
    badge->Find("Star")->SetActive(IsMultiply5(number));
    badge->Find("Disc")->SetActive(!IsMultiply5(number));
    badge->Find("Text")->Get<Label>()->text = ToText(number);
}

static void Burst(Ref<Node> sparks, Ref<Node> at) {
    sparks->SetPosition(at->Position());
    // Switched off first, so that sparks still on from an earlier burst begin anew.
    sparks->SetActive(false);
    sparks->SetActive(true);
}

void TrackRow::Refresh(const TrackLevel& level, bool showsLocks) {
    ShowPrize(*view.free, level.free, showsLocks);
    ShowPrize(*view.golden, level.golden, showsLocks);
    // The free prize alone tells whether the level is reached. The comparison relies on the order
    // of TrackState: Locked before Unlocked, Claimed after it.
    bool isReached = level.free.state >= TrackState::Unlocked;
    view.reached->SetActive(isReached);
    view.ahead->SetActive(!isReached);
    view.shade->SetActive(!isReached);
    view.sparks->SetActive(false);
    // Both badges get the number, so the unlock animation can swap them without knowing the level.
    ShowLevelNumber(view.reached, level.number);
    ShowLevelNumber(view.ahead, level.number);
}

Routine TrackRow::PlayLevelUnlockAnimation() {
    AudioLogicManager::Instance().PlaySound("sfx_ui_battlepass_levelUp");
    view.reached->SetActive(true);
    view.ahead->SetActive(false);
    view.shade->SetActive(false);
    Burst(view.sparks, view.stage.node);
    return CommonUtils::PlayAnimation(view.animator, "BattlePassMainLevelRewardCell_LevelUP");
}

void TrackRow::PlayActivedTicketAnimation() {
    AudioLogicManager::Instance().PlaySound("sfx_ui_battlepass_buyUnlock");
    // Only a locked card changes; one that is due or claimed keeps its look.
    if (view.golden->card->State() == RewardState::Locked) view.golden->card->Show(RewardState::Plain);
    Burst(view.sparks, view.golden.node);
    view.animator->Play("BattlePassMainLevelRewardCell_Unlocking");
}

// --- the list --------------------------------------------------------------------------------------------------------

void TrackWindow::SetUpTrack(Ref<Node> trackNode, RewardTrack& model, const EventName& changed) {
    trackView.Bind(trackNode);
    // Only the addresses of the model and of the event's name are kept, so both must outlive the
    // window.
    track = &model;
    changedEvent = &changed;
    // The closing row counts as one more: 30 levels with it make 31 rows, and index 30 is the
    // closing one. The last callback names the kind of each row, as the two kinds are built
    // differently.
    trackView.table->Init(
        [this](Internal_TableView&) { return LevelCount() + HasClosingRow(); },
        [this](Internal_TableView&, int) { return trackView.row->Height(); },
        [this](Internal_TableView& table, int index) {
            Ref<TableViewCell> free = table.DequeueReusabelCell(index);
            return free ? free : MakeRow(index);
        },
        [this](Ref<TableViewCell> cell, int index) {
            Ref<TrackRow> row = cell->node->Get<TrackRow>();
            // The closing row has no TrackRow. Leaving here also keeps LevelAt from being asked
            // for an index past the last level.
            if (!row) return;
            row->index = index;
            row->Refresh(LevelAt(index), !track->IsPlayActivedTicketAnimation());
        },
        [this](Internal_TableView&, int index) { return Text(index < LevelCount() ? "Row" : "ClosingRow"); });

    // The line runs from the first level to the last, so 30 levels make 29 steps, each as high as
    // a row. With one level or none it is still 1, which keeps the range from being empty.
    int steps = std::max(LevelCount() - 1, 1);
    trackView.line->SetRange(0, steps);
    trackView.line.node->SetHeight(steps * trackView.row->Height());
    // An earlier Enabled found no track and returned before it listened to anything, so it is run
    // again now.
    TrackWindow::Enabled();
}

Ref<TableViewCell> TrackWindow::MakeRow(int index) {
    Ref<Node> content = trackView.table->content();
    if (index >= LevelCount()) return trackView.closingRow->CopyInto(content)->Add<TableViewCell>();
    Ref<TrackRow> row = trackView.row->CopyInto(content)->Add<TrackRow>();
    // The handlers are bound once, when the row is made, and read row->index at the tap. The index
    // passed to MakeRow would be wrong as soon as the row is reused for another level.
    BindEvent(row->view.free->button, [this, row] { OnPrizeTapped(row->index, true, row->view.free->tipPlace); });
    BindEvent(row->view.golden->button, [this, row] { OnPrizeTapped(row->index, false, row->view.golden->tipPlace); });
    BindEvent(row->view.stage, [this, row] { OnLevelTapped(row->index, row->view.tipPlace); });
    return row;
}

Ref<TrackRow> TrackWindow::RowAt(int index) const {
    Ref<TableViewCell> cell = trackView.table->GetCell(index);
    return cell ? cell->node->Get<TrackRow>() : nullptr;
}

void TrackWindow::ReloadTableView(bool scroll2AnimationCell) {
    int index = track->GetAutoScrollCellIndex(scroll2AnimationCell);
    // Index 0 stands for no scrolling: the table stays where it is.
    trackView.table->ReloadData(index != 0 ? TableReloadType::ScrollTo : TableReloadType::Keep, index);
}

// --- coming into sight -----------------------------------------------------------------------------------------------

void TrackWindow::Enabled() {
    EventWindow::Enabled();
    if (!track) return;
    EventDispatcher& bus = EventDispatcher::Instance();
    // Enabled can run more than once, and without this each change would refresh the window
    // several times.
    bus.RemoveEventListeners(this);
    for (const EventName* name : {changedEvent, &EventEnum::PlayActivedTicketAnimation})
        bus.AddEventListener(*name, this, [this] { Refresh(true); });
}

void TrackWindow::Disabled() {
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
}

void TrackWindow::OnOpenWindow(const UIWindowData&) { Refresh(false); }

void TrackWindow::ReShow() {
    EventWindow::ReShow();
    Refresh(false);
}

// What was being shown begins again, so that nothing is ever shown twice at once.
void TrackWindow::Refresh(bool scroll2AnimationCell) {
    if (!IsWindowOpened()) return;
    StopRoutines();
    // A routine stopped halfway can't take its mask away any more, so that is done here.
    trackView.mask->SetActive(false);
    RefreshHead();
    TrackAnimation animation = track->GetLevelAnimationType();
    // With an animation due the table scrolls in any case, to bring the row concerned into sight.
    ReloadTableView(scroll2AnimationCell || animation != TrackAnimation::None);
    Start(ShowProgress(animation));
}

// --- what is new -----------------------------------------------------------------------------------------------------

Routine TrackWindow::ShowProgress(TrackAnimation animation) {
    float from = track->GetLevelProgressFromVaule(), to = track->GetLevelProgressToValue();
    // Without an animation the progress counts as seen at once, even if the move of the line is
    // cut short. Otherwise it is saved only after the line has arrived. Both ends are read
    // beforehand, so that saving can't alter them.
    if (animation == TrackAnimation::None) track->SaveLastLevelProgress(to);
    trackView.line->SetValue(from);
    // A claim would unlock the golden rewards before the player has seen that his ticket counts.
    trackView.mask->SetActive(animation == TrackAnimation::TicketUnlock);
    co_await CommonUtils::DoProgressJump(trackView.line, from, to, TrackLineSeconds);
    track->SaveLastLevelProgress(to);
    if (animation == TrackAnimation::LevelUnlock) co_await ShowLevelUnlock();
    if (animation == TrackAnimation::TicketUnlock) co_await ShowTicketUnlock();
}

// A row that the player has scrolled away meanwhile is unlocked unseen.
Routine TrackWindow::ShowLevelUnlock() {
    trackView.mask->SetActive(true);
    if (Ref<TrackRow> row = RowAt(track->GetAutoScrollCellIndex(true))) co_await row->PlayLevelUnlockAnimation();
    trackView.mask->SetActive(false);
    track->OnLevelUnlockAnimationEnd();
    OnLevelUnlockShown();
}

Routine TrackWindow::ShowTicketUnlock() {
    trackView.mask->SetActive(true);
    // Only the rows in sight are played, one after the other. Five of them keep the mask up for 5
    // x 1.2 = 6 seconds.
    for (Ref<TableViewCell> cell : trackView.table->GetVisibleCells()) {
        Ref<TrackRow> row = cell ? cell->node->Get<TrackRow>() : nullptr;
        if (!row) continue;
        row->PlayActivedTicketAnimation();
        co_await Seconds(SecondsForEachGoldenRow);
    }
    trackView.mask->SetActive(false);
    track->OnActivedTicketAnimationEnd();
}

}  // namespace events
