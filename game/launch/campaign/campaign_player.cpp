/*
 * Decides what the robot does next and does it through the hand. Campaign calls Step again and
 * again; each call looks at what is in front, waits until it has settled, and then makes a move or
 * gives up and leaves. Hints that want a tap come first, then the kitchen, where it waits, then
 * the window, which Use matches with a known way forward. An explorer, if set, adds taps off that
 * way. The methods return true when they have acted; false lets Step wait or leave. Progress is
 * spread over many steps, as each looks at the screen anew.
 */
#include "game/launch/campaign/campaign_player.h"

#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/account/windows/privacy_policy_controller.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/framework/my_main.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/level_window/level_cell_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/home/ui_world_main_controller.h"
#include "game/home/upgrades/food_cooker_cell_controller.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/launch/tour/tour_sight.h"
#include "game/merge/board/merge_board_item.h"
#include "game/merge/robot/merge_robot.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/sorting_puzzle/robot/puzzle_robot.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/ui/notice_controller.h"
#include "game/ui/res_util.h"

namespace launch {

namespace {

// The pauses between two looks: short in menus, longer in the kitchen. The last one is for reading
// a hint before it is followed.
constexpr float GlanceSeconds = 0.25f, GlanceWhileCookingSeconds = 1, ReadingSeconds = 0.6f;
// How long it looks at a screen before it acts; and before it leaves one that it knows, but can't use.
constexpr float SettlingSeconds = 1.2f, PatienceSeconds = 12;
constexpr float LongestPuzzleSeconds = 300, LongestMergeSeconds = 300;
// WaitFor compares the length of its wait with this and passes the answer to the phone.
constexpr double LongestWaitBesideTheGame = 3600;
constexpr int LossesBeforeAnotherLevel = 2, MostTapsOnAWish = 20;

template <class... Windows>
bool IsOneOf(const UIWindow& window) {
    // The addresses of the type objects are compared, so a window matches by its exact class, not
    // by a base class.
    return ((&window.Type() == &Windows::componentType) || ...);
}

// Or goes by itself.
bool IsOnTheMainRoad(const UIWindow& window) {
    // Step gives these windows its full patience when it can't use them, and Use does not let the
    // explorer touch them.
    return window.WindowLayer() >= UIWindowLayer::Waiting ||
           IsOneOf<UIWorldMainController, GameUIController, LevelWinUIController>(window);
}

// To quit, or to delete the account.
bool AsksToEndTheGame(const UIWindow& window) {
    // The cast below is valid only after this test. The notice is then told by its question,
    // compared in the language that the game shows.
    if (!IsOneOf<NoticeController>(window)) return false;
    const Text& question = static_cast<const NoticeController&>(window).Data.DescString;
    LocalizationManager& texts = LocalizationManager::Instance();
    return question == texts.GetLocalizedString("&key.UI_login_tip_delete_account") ||
           question == texts.GetLocalizedString("&key.UI_quit_game_tips_text");
}

Ref<DecoWorld> ShownTown() { return DecoManager::Current()->CurrentWorld; }

int FirstUnfinishedTown() {
    for (const auto& [id, world] : DecoWorld::WorldLib())
        if (!world->IsFinish()) return id;
    // With every town finished this gives the shown one, so callers that compare it with ShownTown
    // find no difference and do not travel.
    return ShownTown()->Id;
}

Ref<Node> BubbleWithinMeans() {
    for (Ref<DecoNode> site : DecoWorld::SuggestNode()) {
        // Skips sites of other towns, finished ones and those without a bubble, which couldn't be
        // touched here.
        if (!site || &site->World() != ShownTown().Get() || site->IsFinish() || !site->Graphic.BubbleButton) continue;
        ResourceId keys = ResUtil::ConvertKeyType(site->Config.costKeyType);
        // A site already owned needs no more keys. For the others, having exactly the price is
        // enough.
        if (site->IsOwned() || UserDataMoudule::GetRes(keys) >= site->Config.price)
            return site->Graphic.BubbleButton->node;
    }
    return nullptr;
}

// Or 0.
int RestaurantWithChallengeLeft() {
    const ExtraModeManager& challenges = ExtraModeManager::Instance();
    for (int mapId : ClientMgr::Instance().GetUnlockMapIds())
        if (challenges.CanBePlayedToday(mapId)) return mapId;
    // The 0 stands for none, and UseLevelWindow relies on it.
    return 0;
}

// The items' own questions would end a timer that is due.
const UpgradeShopItemModel* CheapestUpgrade() {
    const UpgradeShopItemModel* cheapest = nullptr;
    for (const auto& item : ClientMgr::Instance().UpgradeShopModel->ShopItemList) {
        // A start time other than 0 means that an upgrade is already under way, so the item is
        // passed over.
        bool isOffered = item->ItemState != UpgradeShopItemState::Locked && !item->IsMaxLevel() &&
                         FCUpgradeManager::Instance().GetStartUpgradeTime(item->Mapid, item->ID) == 0;
        // Only a lower price replaces the item found, so the first of equals stays. The pointer
        // belongs to the shop's list and is good only as long as that entry lives.
        if (isOffered && item->HasEnoughCoinAndDiamond() && (!cheapest || item->CostCoin < cheapest->CostCoin))
            cheapest = item.get();
    }
    return cheapest;
}

}  // namespace

bool CampaignPlayer::IsCooking() {
    // A hint or a system sheet over the kitchen needs an answer, so it does not count as cooking.
    // The check for the tiny game must stay ahead of GetTinyGame below.
    if (!MyMain::myGame().IsInTinyGame() || WantedTap() || SystemSheet()) return false;
    Ref<UIWindow> front = WindowInFront();
    return !MyMain::myGame().GetTinyGame()->HasEnded() && (!front || IsOneOf<GameUIController>(*front));
}

bool CampaignPlayer::IsAtHome() {
    Ref home = UIWorldMainController::Opened();
    // Being open is not enough: the window must be in front with nothing over it, and a touch must
    // be able to reach the play button. Campaign counts its quiet time by this, so a cover in
    // motion holds the end back.
    return home && WindowInFront().Get() == home.Get() && !WantedTap() && !SystemSheet() &&
           home->Status() == DecoUIStatus::Normal && PixelThatReaches(*home->PlayButton()->node) &&
           IsTouchOn(*home->PlayButton()->node);
}

void CampaignPlayer::Step(bool wantsLevel) {
    if (WantedTap() && !SystemSheet()) {
        phone.Wait(ReadingSeconds);
        // Asked again after the pause, since the hint may have gone or moved in the meantime.
        if (std::optional<TapWish> wish = WantedTap()) Follow(*wish);
        idleSince = phone.SecondsPlayed();
        return;
    }
    if (IsCooking()) {
        if (explorer && explorer->WantsToPause()) phone.PressBack();
        phone.Wait(GlanceWhileCookingSeconds);
        idleSince = phone.SecondsPlayed();
        return;
    }
    Ref<Node> sheet = SystemSheet();
    Ref<UIWindow> window = sheet ? nullptr : WindowInFront();
    Ref<Node> front = window ? Ref<Node>(window->node) : sheet;
    // A new front starts the patience afresh. UseHome, UsePicker and WaitFor later work on this
    // stored node.
    if (std::exchange(screen, front) != front) idleSince = phone.SecondsPlayed();

    double idle = phone.SecondsPlayed() - idleSince;
    // With glances of 0.25 s it waits five times and acts at 1.25 s, when animations have had time
    // to end.
    if (idle < SettlingSeconds) return phone.Wait(GlanceSeconds);
    if (sheet && explorer && explorer->Answer(*sheet)) return phone.Wait(GlanceSeconds);
    // A window goes to Use, and an empty front to the second game. An unanswered sheet gives false
    // and is left below.
    if (window ? Use(*window, wantsLevel) : !front && UseSecondGame()) {
        // Counts the screen as settled, so if the same one stays in front the next step can act
        // without waiting again.
        idleSince = phone.SecondsPlayed() - SettlingSeconds;
        return;
    }
    // The main road and an empty front get up to 12 seconds, as something may still be loading; so
    // does the level window while a level is wanted. Others are left at once.
    bool waits =
        !front || (window && (IsOnTheMainRoad(*window) || (wantsLevel && IsOneOf<LevelPropertyController>(*window))));
    if (waits && idle < PatienceSeconds) return phone.Wait(GlanceSeconds);
    hand.TryToLeave(front);
}

// A hint that leads nowhere goes by a touch beside it.
void CampaignPlayer::Follow(const TapWish& wish) {
    // The taps are counted for one node. The first 20 go to the hint and the 21st tries to get rid
    // of it.
    if (std::exchange(wished, wish.node) != wish.node) tapsOnWished = 0;
    ++tapsOnWished <= MostTapsOnAWish ? hand.TapAt(wish.pixel) : hand.TryToLeave(wish.node);
}

// The order of the cases matters: particular situations come before general ones, and a case whose
// condition fails falls through to those below. The result tells whether something was done.
bool CampaignPlayer::Use(UIWindow& window, bool wantsLevel) {
    if (IsOneOf<PrivacyPolicyController>(window)) return hand.Tap("UI/AgreeButton");
    if (IsOneOf<UIChooseTipController>(window))
        return hand.Tap("ButtonGroup/ConfirmButton") || hand.Tap("ContentGroup/InputField");
    if (AsksToEndTheGame(window)) return hand.Tap("ButtonObject/MapButton");
    if (IsOneOf<LevelWinUIController>(window))
        return (explorer && explorer->TapSomething(window.node)) || hand.Tap("Button/UpgradeButton");
    if (IsOneOf<RebuildController>(window) && BubbleWithinMeans()) return hand.Tap("RebuildButton");
    // Waiting for energy to fill takes the place of buying it. If there is some left, the window
    // is treated like any other.
    if (IsOneOf<EnergyNoticeController>(window) && EnergyModel::Instance().IsEnergyEmpty()) {
        WaitFor(EnergyModel::Instance().MilisecondsBeforeEnergyFull());
        return true;
    }
    if (IsOneOf<MapListController>(window) && FirstUnfinishedTown() != ShownTown()->Id)
        return hand.Tap(Format("World{0}/GoGroup/GoButton", FirstUnfinishedTown()));
    // The main window also carries the picker of decorations. This has to be asked first, because
    // IsAtHome is false in that state and the next line would give up.
    if (IsOneOf<UIWorldMainController>(window) && UIWorldMainController::Opened()->Status() == DecoUIStatus::Decoration)
        return UsePicker();
    if (IsOneOf<UIWorldMainController>(window)) return IsAtHome() && UseHome(wantsLevel);
    if (wantsLevel && IsOneOf<LevelPropertyController>(window))
        return (explorer && explorer->TapSomething(window.node)) || UseLevelWindow(*window.node);
    // From here on the explorer exists, and UseMergeGame uses it without asking.
    if (IsOnTheMainRoad(window) || !explorer) return false;
    if (IsOneOf<merge::MergeMainController>(window)) return UseMergeGame(*window.node);
    return explorer->TapSomething(window.node);
}

// What lies on its board are no buttons.
bool CampaignPlayer::UseMergeGame(const Node& window) {
    if (explorer->Begins("merging")) {
        Merge();
        return true;
    }
    // One item is tapped by chance at its place on the screen. If that brought another window to
    // the front, the turn is over; otherwise a button is tried as well.
    std::vector<Ref<merge::MergeBoardItem>> items = window.AllBelow<merge::MergeBoardItem>();
    if (!items.empty()) {
        Ref<Node> item = items[explorer->Choice(int(items.size()))]->node;
        hand.TapAt(WorldToScreen(item->WorldCentre(), CameraOf(*item)));
    }
    return WindowInFront()->node != &window || explorer->TapSomething(&window);
}

void CampaignPlayer::Merge() {
    merge::MergeRobot& robot = merge::MergeRobot::Instance();
    robot.Play(/*withCredit=*/false);
    // Ends when the robot is done or after 300 seconds played, and stops it in both cases, so it
    // can't go on under the player's own touches.
    for (double end = phone.SecondsPlayed() + LongestMergeSeconds; phone.SecondsPlayed() < end && !robot.HasEnded();)
        phone.Wait(GlanceWhileCookingSeconds);
    robot.Stop();
}

void CampaignPlayer::WaitFor(int64_t milliseconds) {
    // Putting the phone away does not go through the hand, so the hand's callback is called here,
    // for the picture and the quiet time.
    hand.AboutToAct();
    double seconds = double(milliseconds) / SecondMs;
    // The flag tells short waits from long ones: 1,800,000 ms are 1800 seconds and give true, a
    // whole day is 86,400 seconds and gives false.
    phone.PutAway(seconds, seconds <= LongestWaitBesideTheGame);
    phone.Wait(SettlingSeconds);
    hand.TryToLeave(screen);  // what it shows is stale
}

// Where the way to the restaurants is still closed, it plays on.
bool CampaignPlayer::UseSecondGame() {
    using sorting_puzzle::PuzzleRobot;
    Ref puzzle = sorting_puzzle::StateTessart::Controller();
    // No window is in front here, hence the null that the explorer gets.
    if (!puzzle && explorer && explorer->TapSomething(nullptr)) return true;
    if (!puzzle) return hand.Tap(second_game::HomePanel::Qv6EntryNode) || hand.Tap(second_game::HomePanel::PlayBtnNode);

    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(puzzle);
    for (double end = phone.SecondsPlayed() + LongestPuzzleSeconds; phone.SecondsPlayed() < end;) {
        // A robot may vanish with its puzzle, so it is tested before it is asked. A window in
        // front stops the play too, since Step has to deal with it.
        if (!robot || robot->HasEnded() || WindowInFront()) break;
        phone.Wait(GlanceWhileCookingSeconds);
    }
    if (robot) robot->Destroy();
    phone.Wait(SettlingSeconds);
    // It counts as an act if the puzzle has gone or a window has come. Otherwise Step sees no move
    // and its patience runs on.
    return !puzzle || WindowInFront();
}

// --- at home ---------------------------------------------------------------------------------------------------------

bool CampaignPlayer::UseHome(bool wantsLevel) {
    hand.CameHome();
    // Without an explorer there is nothing to do at home once the levels are done, and staying
    // idle lets the quiet time pass.
    if (!wantsLevel && !explorer) return false;
    // Downloads come first, then building, then exploring, and a level last. Keys are thus spent
    // before more are won.
    if (hand.Tap("UIWorldAreaLoading(Clone)/DownloadButton")) return true;
    if (Ref<Node> bubble = BubbleWithinMeans()) return Build(bubble);
    if (explorer && explorer->TapSomething(screen)) return true;
    if (!wantsLevel) return false;
    // This town is finished, so it goes to the map, where Use picks the first unfinished one from
    // the list.
    if (FirstUnfinishedTown() != ShownTown()->Id && hand.Tap("MapButton/ButtonBg")) return true;
    return hand.Tap(UIWorldMainController::Opened()->PlayButton()->node);
}

bool CampaignPlayer::Build(Ref<Node> bubble) {
    if (!bubble->IsActiveInHierarchy()) return false;
    // The message is tried before the bubble itself, and the bubble is tapped only while no
    // message is shown on it.
    if (hand.Tap(bubble->Find("MessageGroup"))) return true;
    if (!bubble->Find("MessageGroup")->IsActive() && hand.Tap(bubble)) return true;
    // It is there but can't be touched, so the town is moved. True is returned all the same, and
    // the next step tries the bubble again.
    hand.DragTown(*bubble);
    return true;
}

// It takes the first look, which costs nothing more.
bool CampaignPlayer::UsePicker() {
    Ref<DecoNode> site = ShownTown()->SelectedNode;
    // With nothing left to choose the picker is closed, by whichever of the two buttons can be
    // tapped.
    if (!site || site->IsFinish())
        return hand.Tap("CancelButton/CancelIButton") || hand.Tap("DetermineButton/DetermineButton");
    Ref first = screen->GetBelow<DecoItemCellController>();
    // This takes two steps: the first tap selects the look, and when a later step finds it
    // selected, it confirms.
    return first && (first->IsSelected() ? hand.Tap("DetermineButton/DetermineButton") : hand.Tap(first->node));
}

// --- in the level window ---------------------------------------------------------------------------------------------

// The one that the newest restaurant offers, or else the first with stars to win.
const LevelModel* CampaignPlayer::LevelToPlay() const {
    ClientMgr& client = ClientMgr::Instance();
    const RestaurantModel& newest = *client.GetRestaurantModel(CookingDataUtils::GetNewestRestaurantId());
    List<int> opened = client.GetUnlockMapIds();
    // Put first so that it wins among equals. It may be null, which the filter below takes out
    // before anything reads it.
    List<const LevelModel*> levels{RestaurantUtils::FindLevel(newest)};
    for (const LevelModel* level : client.WorldModel()->MainLevels)
        if (opened.Contains(level->MapId())) levels.push_back(level);
    levels.RemoveIf([](const LevelModel* level) { return !level || !level->HasStarsLeft(); });

    auto reluctance = [this](const LevelModel* level) {
        // Whole-number division: 0 or 1 losses give 0, 2 or 3 give 1. A level lost twice thus
        // falls behind those lost less often, but comes back when they are no better.
        return losses.Get(level->LevelId()) / LossesBeforeAnotherLevel;
    };
    // The minimum of an empty list is undefined, hence the test. Of equals the first is taken, so
    // the newest restaurant's level is played until it has been lost twice.
    return levels.empty() ? nullptr : std::ranges::min(levels, {}, reluctance);
}

bool CampaignPlayer::UseLevelWindow(const Node& window) {
    const LevelModel* level = LevelToPlay();
    // Once no level has stars left, the challenges take over; 0 means that neither remains for
    // today.
    int mapId = level ? level->MapId() : RestaurantWithChallengeLeft();
    // Only their tab notices that a new day has begun.
    if (mapId == 0 && NodesEndingIn("ChallengeToggleList").empty()) return hand.Tap("ToggleGroup/ChallengeToggle");
    if (mapId == 0) {
        // All is played for now, so it sleeps for a day, after which there may be new challenges.
        WaitFor(DayMs);
        return true;
    }
    std::vector<Ref<LevelCellController>> cells = window.AllBelow<LevelCellController>(true);
    // The cells must belong to the wanted restaurant before anything in the window is used. The
    // check is repeated at each step, as changing over takes several taps.
    if (cells.empty() || cells.front()->LevelModel->MapId() != mapId || !NodesEndingIn("RebuildGroup").empty())
        return ShowRestaurant(mapId);
    // Upgrades come before play, as long as one can be paid for.
    if (const UpgradeShopItemModel* item = CheapestUpgrade()) return Upgrade(window, *item);
    if (!level) return hand.Tap("ButtonGroup/ChallengeStartButton") || hand.Tap("ToggleGroup/ChallengeToggle");

    // Compared by address, which works because LevelToPlay returns the models themselves, not
    // copies.
    auto cell = std::ranges::find(cells, level, [](auto each) { return each->LevelModel.Get(); });
    if (cell == cells.end()) return false;
    // The cell is there but not live, so the tab of the levels is tapped first; later steps select
    // the cell and then play.
    if (!(*cell)->IsLive()) return hand.Tap("ToggleGroup/LevelToggle");
    if (!(*cell)->IsSelected()) return hand.Tap((*cell)->node);
    return hand.Tap("State1/PlayButton") || hand.Tap("State1/ButtonGroup/PlayButton");
}

bool CampaignPlayer::ShowRestaurant(int mapId) {
    int tab = ClientMgr::Instance().GetRestaurantModel(mapId)->StaticData->ToggleType;
    // While the list of restaurants is pulled back, it is brought out first and the choice waits
    // for a later step.
    if (CookingDataUtils::GetMapTabShowState() == MapTabShowState::PullBack)
        return hand.Tap("LevelMapGroup/SwitchButton");
    // If the restaurant can't be tapped, it may stand under another tab, so its own tab is tried.
    return hand.Tap(Format("Restaurant{0}", mapId)) || hand.Tap(Format("NewWorldShiftToggle{0}", tab));
}

bool CampaignPlayer::Upgrade(const Node& window, const UpgradeShopItemModel& item) {
    Ref<FoodCookerCellController> cell;
    for (Ref<FoodCookerCellController> each : window.AllBelow<FoodCookerCellController>())
        if (each->Item().ID == item.ID) cell = each;
    // Without a cell for it the item is on the other tab: food or cookers.
    if (!cell) return hand.Tap(item.StaticData->IsFood() ? "ToggleGroup/FoodToggle" : "ToggleGroup/CookerToggle");
    if (!cell->IsSelected()) return hand.Tap(cell->node);
    // The defeats belong to the weaker kitchen. Cleared, they let LevelToPlay try the avoided
    // levels again.
    losses.clear();
    return hand.Tap("__FCStateInfo/UpgradeButton");
}

}  // namespace launch
