/*
 * Shows the box as a button, a pendant, a main window, a leave warning and a cake button in a
 * level. They draw from Box(), with PictureOfBoost() and ShowWins() shared among them. The longest
 * path is that of a win: the pendant starts one win short, grows its bar, opens the main window if
 * this win reached the mark, and shows the boost when that window calls back.
 */
#include "game/events/mystery_box/mystery_box_windows.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/screens/food_boost_buttons.h"
#include "game/events/mystery_box/mystery_box_reports.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_game.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/ui/layout_utils.h"

namespace events::mystery_box {

constexpr float BarGrowsSeconds = 0.25f, UntilTheLidFlies = 1.15f;
constexpr float CakeScaleOnSquareScreens = 0.7f, CakeLiftOnSquareScreens = 25;

Ref<Sprite> PictureOfBoost(int boostId) {
    // Ids below 1 mean that no boost is held, and get the general picture from a differently named
    // sprite.
    return ResourcesManager::Instance().GetSpriteVariant(
        Box().GetAtlas(),
        boostId < 1 ? Format("UI_MysteryBox_Icon_Prop_{0}", 1) : Format("UI_MysteryBox_Icon_Prop_Icon_{0}", boostId));
}

void ShowWins(Ref<Node> marks) {
    // Stops at the first number that is missing, so the marks in a scene must run from Num1
    // without a gap. Two wins light Num1 and Num2.
    for (int n = 1; Ref<Node> mark = marks->Find(Format("Num{0}", n)); ++n)
        mark->Find("Won")->SetActive(Box().GetWinLevelContinuousAmount() >= n);
}

Tween PlayOpening(Ref<Animator> box) {
    box->Play("Appear");
    // The sound waits for the moment in the animation when the lid flies. The countdown that is
    // returned lasts as long as the animator's state, so callers can act at its end.
    CallAfter(box, UntilTheLidFlies, [] { AudioLogicManager::Instance().PlaySound("sfx_mysterybox_get"); });
    return Countdown(box, box->StateSeconds());
}

// --- the button and the pendant --------------------------------------------------------------------------------------

Ref<Node> MysteryBoxButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Box().IsActivityOpened()) return nullptr;
    // Button and pendant both call this; it reports once a day, so whichever is made first that
    // day sends it.
    Box().TrySendShowIconBI();
    return CreateFrom<MysteryBoxButtonController>(Box().GetResFolder() + "/MysteryBoxButton", parent)->node;
}

void MysteryBoxButtonController::ShowState() {
    node->Find("Root/Icon")->Get<Image>()->sprite = PictureOfBoost(Box().GetActivedBuff());
}

void MysteryBoxButtonController::OnTap() {
    // Reported before the window opens, which sends a report of its own.
    ReportTapped("lobby");
    MysteryBoxUIController::Open();
}

Ref<MysteryBoxScheduleUIController> MysteryBoxScheduleUIController::Create(Ref<Node> parent,
                                                                           MysteryBoxPosition position) {
    if (!Box().IsActivityOpened()) return nullptr;
    Box().TrySendShowIconBI();
    Ref pendant = CreateFrom<MysteryBoxScheduleUIController>(Box().GetResFolder() + "/MysteryBoxScheduleUI", parent);
    pendant->position = position;
    int mark = Box().GetLevelCountLimitWithReward();
    // The streak already holds the win just made, so on the win screen one is taken off for the
    // bar to grow by. With a mark of 3 and a streak of 3 it starts at 2 of 3.
    int wins = std::max(0, Box().GetWinLevelContinuousAmount() - (position == MysteryBoxPosition::LevelWin));
    pendant->ShowProgress(std::min(wins, mark), mark);
    // A streak of 4 still gives 3 here, so a box opened by an earlier win shows its boost at once;
    // one opened by this win waits for ShowWin().
    if (wins >= mark) pendant->ShowBoost();
    if (position == MysteryBoxPosition::LevelWin) pendant->Start(pendant->ShowWin());
    return pendant;
}

// The player doesn't go home before he has seen the box open.
Routine MysteryBoxScheduleUIController::ShowWin() {
    int mark = Box().GetLevelCountLimitWithReward();
    IsAnimating = true;
    // Past the mark the bar grows from full to full, so nothing moves.
    co_await GrowTo(std::min(Box().GetWinLevelContinuousAmount(), mark), mark, BarGrowsSeconds);
    IsAnimating = false;
    // Goes on just for the win that meets the mark exactly; the first test also rules out a closed
    // event, whose mark of 0 would match an empty streak.
    if (!Box().IsActivedBoostBuff() || !Box().TryShowReward()) co_return;
    ReportBoxOpenedByWin();
    // The call is owned by the pendant, as the window may outlast it.
    MysteryBoxUIController::Open(true, OwnedCall(this, [this] {
                                     IsAnimating = false;
                                     ShowBoost();
                                 }));
    // Raised again while the window is up, and lowered by the call above, so the pendant counts as
    // busy until the player is done with the box.
    IsAnimating = bool(OpenedWindow<MysteryBoxUIController>());
}

void MysteryBoxScheduleUIController::OnTap() {
    // The pendant on the level's target panel is for show and takes no taps.
    if (position != MysteryBoxPosition::LevelWin) return;
    ReportTapped("level");
    MysteryBoxUIController::Open();
}

// --- the main window -------------------------------------------------------------------------------------------------

void MysteryBoxUIController::Open(bool isPlayedBoxAnimation, Function<void()> onClose) {
    Ref window = OpenOfBox<MysteryBoxUIController>("MysteryBoxUI");
    // Set before the opening plays, so that the call is in place whenever the window needs it.
    window->onAnimationFinished = onClose;
    ReportOpened();
    if (isPlayedBoxAnimation) PlayOpening(window->view.middle);
}

void MysteryBoxUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &MysteryBoxUIController::Close);
    BindEvent(view.play, &MysteryBoxUIController::OnPlay);
    CountDown(Box(), view.timer);
    // Reads the boost without drawing one; the box's pictures all follow from this one value,
    // below 1 meaning closed.
    int boost = Box().GetActivedBuff();
    // There is no way on to the next level from inside the tiny game, so the button is hidden
    // there.
    view.play.node->SetActive(!MyMain::myGame().IsInTinyGame());
    view.closedBox->SetActive(boost < 1);
    view.mayHold->SetActive(boost < 1);
    view.openBox->SetActive(boost >= 1);
    view.boost->sprite = PictureOfBoost(boost);
    view.description->SetTerm(Box().IsActivedBoostBuff() ? "UI_winstreak_boost_enabled"
                                                         : "UI_winstreak_announce_content1");
    ShowWins(view.marks);
}

void MysteryBoxUIController::OnPlay() {
    int newest = CookingDataUtils::GetNewestRestaurantId();
    const LevelModel* level = RestaurantUtils::FindLevel(*ClientMgr::Instance().GetRestaurantModel(newest));
    // With no level to be found, 0 is reported.
    ReportPlay(level ? level->LevelId() : 0);
    Close();
    // The start screen opens from the callback, so the reminder about rebuilding gets its turn
    // first.
    RemindOfRebuildingThen([] { CookingDataUtils::OpenCookingStart(-1); });
}

// --- in a level ------------------------------------------------------------------------------------------------------

void MysteryBoxWarningUIController::ShowStake() {
    LocalizationManager& texts = LocalizationManager::Instance();
    view.scene->Find("Icon")->Get<Image>()->sprite = PictureOfBoost(Box().GetActivedBuff());
    ShowWins(view.scene->Find("Marks"));
    // With the box open the text names what is at stake; otherwise it counts the wins still
    // missing.
    view.text->SetText(
        Box().IsActivedBoostBuff()
            ? texts.GetLocalizedString("UI_winstreak_fail_tip_withbuff")
            : texts.GetLocalizedStringWithFormat("UI_winstreak_fail_tip_withoutbuff", Box().GetWinCountToActived()));
}

void MysteryBoxWarningUIController::OnAnswered(bool givesUp) { ReportWarningAnswered(givesUp, LevelId()); }

void MysteryBoxGameUICakeController::Created() {
    Ref<Node> cake = node->Find("CakeButton");
    // The count is read once, when the widget is made.
    cake->Find("Text")->Get<Label>()->text = ToText(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood));
    if (CommonUtils::IsWideScreenDevice()) {
        cake->SetLocalScale({CakeScaleOnSquareScreens, CakeScaleOnSquareScreens, 1});
        // The lift is added to the position from the prefab, so moving the cake there moves it on
        // these screens too.
        cake->SetAnchoredPosition(cake->AnchoredPosition() + Vec2{0, CakeLiftOnSquareScreens});
    }
    // The button doesn't use the food up; a tap just brings the message.
    OnClick(cake->Get<Button>(), this, &TellThatSmallFoodIsFree);
}

}  // namespace events::mystery_box
