/*
 * Runs the board window: it builds cells and boxes, lets them appear, and plays back each roll.
 * OnRoll has the model pay everything at once, then the die window shows the number, and ShowRoll
 * walks the piece, collects the cell's reward and opens a box. While isShowingRoll is set, taps,
 * back and RefreshUI are held off, because the save is already ahead of the picture. The closing
 * Refresh lets the model count the lap and brings the two together again.
 */
#include "game/events/dice_board/windows/food_adventure_main_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/events/dice_board/dice_board_reports.h"
#include "game/events/dice_board/windows/board_side_windows.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::dice_board {

// UntilCellsAppear is measured from the start of Appear, not from the box sound, hence the
// subtraction there.
constexpr float UntilBoxSounds = 0.4f, UntilCellsAppear = 1.25f, FromCellToCell = 0.1f;
constexpr float StepSeconds = 0.583f, UntilRewardIsBack = 0.5f, LapSliderSeconds = 0.3f, LongestFlight = 3;

void FoodAdventureMainController::Open() {
    if (Board().IsActivityOpened())
        UIManager::OpenWindow<FoodAdventureMainController>(Board().GetUIPath() + "/FoodAdventureMain");
}

void FoodAdventureMainController::PrivateAwake() {
    view.Bind(node);
    // Kept before the first Refresh, which may turn the label red; this is the colour to go back
    // to.
    costColour = view.cost->colour;
    gemBar = view.gems->Add<DiamondNum>();
    gemBar->HideAdd();
    coinBar = view.coins->Add<FoodAdventureCoinNum>();
    BindEvent(view.roll, &FoodAdventureMainController::OnRoll);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.help, [] { FoodAdventureHelpController::Open(); });
    BindEvent(view.bundle, [] { FoodAdventureBundleController::Open(); });
    BindEvent(view.bigBox, [this] { TellWhatIsIn(Board().PlayingLapConfig(), view.bigBoxTip); });
    CountDown(Board(), view.timer);

    // The lap must be up to date before the cells are made, as each draws its reward for the
    // current lap.
    Board().Refresh();
    // Before Refresh, which divides by the number of boxes.
    AddCellsAndBoxes();
    Refresh();
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::RefreshUI, this, [this] {
        // During a roll the model already holds its outcome, and redrawing would give it away;
        // ShowRoll refreshes at its end.
        if (!isShowingRoll) Refresh();
    });
    bus.AddEventListener(EventEnum::FoodAdventrueRefreshLapRewards, this, [this] {
        for (Ref<FoodAdventureMainCell> cell : cells)
            if (cell != emptiedCell) cell->Refresh();
    });
}

void FoodAdventureMainController::AddCellsAndBoxes() {
    for (int position = 0; position < TotalPoints; ++position) {
        Ref cell = CreateFrom<FoodAdventureMainCell>(Board().GetResFolder() + "/FoodAdventureItem",
                                                     view.board->Find(Format("Point{0}", position + 1)));
        cell->position = position;
        cell->Refresh();
        cell->node->SetActive(false);
        cells.push_back(cell);
    }
    int count = BoardConfig().LapRewardConfigs.size();
    for (int box = 1; box <= count; ++box) {
        boxes.push_back(CreateFrom<FoodAdventureBoxItem>("dice_board/lap_box", view.lapBoxes));
        boxes.back()->node->SetName(Format("Level{0}", box + 1));
        // Evenly spaced, whatever their laps: of 4 boxes on a height of 400, the first stands at
        // 100 and the last at 400. GetProgress counts in boxes, so the slider reaches each one
        // just as its lap is done.
        boxes.back()->node->SetAnchoredPosition({0, view.laps.node->Height() * box / count});
    }
}

Routine FoodAdventureMainController::Appear() {
    // Blocks taps until the piece stands on its cell.
    view.mask->SetActive(true);
    co_await Seconds(UntilBoxSounds);
    AudioLogicManager::Instance().PlaySound("sfx_ui_food_adventure_box_appear");
    co_await Seconds(UntilCellsAppear - UntilBoxSounds);
    AudioLogicManager::Instance().PlaySound("sfx_ui_food_adventure_open");
    for (Ref<FoodAdventureMainCell> cell : cells) {
        cell->Appear();
        co_await Seconds(FromCellToCell);
    }
    StorageCookFoodAdventureActivity& record = Board().GetStorageActivityData();
    piece = CreateFrom<FoodAdventurePlayer>(Board().GetResFolder() + "/FoodAdventruePlayer", view.pieces);
    // The points lie under the board and not under the cells, so the position is taken from the
    // cell's parent.
    piece->node->SetLocalPosition(cells[record.Position % TotalPoints]->node->Parent()->LocalPosition());
    view.mask->SetActive(false);
    // The help opens by itself once per event record; the mark is set before it opens.
    if (record.IsFirstOpenHelp) co_return;
    record.IsFirstOpenHelp = true;
    FoodAdventureHelpController::Open();
}

void FoodAdventureMainController::TryShowGuide() {
    if (Board().GetStorageActivityData().IsFree)
        return;  // only a roll ends it, and a later one may be beyond his means
    GuideSubSystem::Instance().Trigger(GuideTrigger::FirstOpenUI, "FoodAdventureMainController");
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::FoodAdventureDiceButton, view.roll.node);
}

bool FoodAdventureMainController::OnBack() {
    if (!isShowingRoll) Close();
    // True even when it stays open: during a roll the key is swallowed.
    return true;
}

void FoodAdventureMainController::OnCloseWindow(bool) {
    // Tells the main screen of each kind of prize won here; Collect keeps the list free of
    // doubles, so each is announced once.
    for (ResourceId id : won) EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::MainUI));
}

// Where flying prizes land. Gems and coins have bars here; anything else flies to the close
// button.
Ref<Node> FoodAdventureMainController::GetResTransform(ResourceId resourceId) {
    if (resourceId == ResourceId::Gem) return gemBar->Icon()->node;
    return resourceId == DiceCoin ? coinBar->Icon()->node : view.close.node;
}

// --- at rest ---------------------------------------------------------------------------------------------------------

void FoodAdventureMainController::Refresh() {
    Board().Refresh();
    view.lap->text = ToText(Board().CurrentLap());
    // Boxes passed, divided by all boxes, gives the 0 to 1 of the slider.
    view.laps->SetValue(Board().GetProgress(0) / boxes.size());
    view.cost->colour = Board().CanRoll() ? costColour : StringUtils::StringToColor("ff4242");
    // IsFree set means that the free roll is used up, so the price shows.
    view.cost->text = Board().GetStorageActivityData().IsFree
                          ? ToText(Board().ActivityConfig()->RollCost)
                          : LocalizationManager::Instance().GetLocalizedString("UI_common_free");
    RefreshBoxes();
}

void FoodAdventureMainController::RefreshBoxes() {
    const List<FoodAdventureLapRewardConfig>& rows = BoardConfig().LapRewardConfigs;
    for (int i = 0; i < boxes.size() && i < rows.size(); ++i) boxes[i]->Refresh(rows[i]);
    const FoodAdventureLapRewardConfig& target = Board().PlayingLapConfig();
    bool isClaimed = Board().IsClaimedLapReward(target.Lap);
    view.bigBoxPicture->sprite = PictureOf(target);
    // Laps against the target: 3 of 4 fill 0.75. A claimed target is full, which holds after the
    // last box and also while OpenBox runs, when the box is claimed but its lap not yet counted.
    view.flag->SetValue(isClaimed ? 1 : float(Board().CurrentLap()) / target.Lap);
    view.flagText->text = isClaimed ? Text("") : Format("{0}/{1}", Board().CurrentLap(), target.Lap);
    view.flagDone->SetActive(isClaimed);
}

// --- a roll ----------------------------------------------------------------------------------------------------------

void FoodAdventureMainController::OnRoll() {
    if (isShowingRoll || !Board().IsActivityOpened()) return;
    if (!Board().CanRoll()) return FoodAdventureLackEventCoinController::Open();
    isShowingRoll = true;
    view.mask->SetActive(true);
    int coinsLeft =
        Board().CoinNum() - (Board().GetStorageActivityData().IsFree ? Board().ActivityConfig()->RollCost : 0);
    RollResult roll = Board().Roll();
    // Coins that the roll has won are not to show before they have flown.
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(DiceCoin, HostKind(), Board().CoinNum() - coinsLeft));
    FoodAdventureRollRandomDiceController::Open(roll);
}

Routine FoodAdventureMainController::ShowRoll(RollResult roll) {
    // The cell emptied by the last roll gets its reward back half a second after the piece sets
    // off. The exchange also clears the mark, so a lap refresh reaches that cell again.
    if (Ref left = std::exchange(emptiedCell, nullptr))
        CallAfter(left, UntilRewardIsBack, &FoodAdventureMainCell::Refresh);
    for (int step = 1; step <= roll.DiceNum; ++step) {
        // Wraps at the start: on 20 cells, a 4 from cell 18 visits 19, 0, 1 and 2.
        Ref<FoodAdventureMainCell> cell = cells[(roll.StartPosition + step) % TotalPoints];
        co_await piece->HopTo(cell->node->Parent(), StepSeconds);
        cell->view.box->Play("Jump");
    }
    const FoodAdventurePositionRewardConfig& landing = BoardConfig().PositionRewardConfigs[roll.Landing()];
    ReportLanded(landing);
    // Lap is still the one that Roll paid by, so the reward shown is the one granted. Refreshing
    // the model earlier would break that.
    if (std::optional<UIItemData> reward = landing.CurrentReward(Board().CurrentLap()))
        co_await Start(Collect(cells[roll.Landing()], *reward));
    if (roll.LapReward) co_await Start(OpenBox(*roll.LapReward));
    isShowingRoll = false;
    view.mask->SetActive(false);
    Refresh();
}

// Only the show; Roll has granted the reward already.
Routine FoodAdventureMainController::Collect(Ref<FoodAdventureMainCell> cell, UIItemData reward) {
    emptiedCell = cell;
    if (!won.Contains(reward.id)) won.push_back(reward.id);
    cell->view.reward->Play("Collect");
    co_await Seconds(cell->view.reward->StateSeconds());
    // Shared with the callback, which may still come after the wait below has given up and this
    // routine has ended.
    auto hasLanded = std::make_shared<bool>();
    ResUtil::FlyToResBar(HostKind(), reward.id, reward.count, cell->view.icon, [hasLanded] { *hasLanded = true; });
    cell->view.reward.node->SetActive(false);
    Seconds limit(LongestFlight);
    // At most 3 seconds, so a flight that does not report back cannot lock the board.
    co_await Until([&] { return *hasLanded || limit.IsOver(); });
}

Routine FoodAdventureMainController::OpenBox(FoodAdventureLapRewardConfig box) {
    // One lap more than the model counts, since this lap is not added until the closing Refresh.
    co_await FillTo(view.laps, Board().GetProgress(1) / boxes.size(), LapSliderSeconds);
    RefreshBoxes();
    if (box.IsBuilding()) {
        // A building is shown in the town, so the board closes first.
        Close();
        TownPrizes::Present({StringUtils::StringToInt(box.Reward)});
        co_return;
    }
    Ref<Animator> lid = view.bigBox.Its<Animator>();
    lid->Play("Open");
    co_await Seconds(lid->StateSeconds());
    RewardSet rewards = RewardSetOf(box.Reward);
    // Starts as true for an empty reward, so the wait below does not hang on it.
    auto isShown = std::make_shared<bool>(rewards.empty());
    CommonGetRewardController::Open(rewards, RewardSource::FoodAdventureMainController, {}, true,
                                    [isShown] { *isShown = true; });
    co_await Until([&] { return *isShown; });
    lid->Play("Appear");
}

}  // namespace events::dice_board
