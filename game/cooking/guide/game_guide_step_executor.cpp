/*
 * Carries out one row of the step table. OnStepBegan sets the tap rules, points mask and arrow at
 * the target, applies the row's action and shows its text; from then on the step only waits. A
 * matching event or tap sets isStepFinished, and IsFinished reports that, or a timeout, to the
 * manager, which calls OnStepEnded and builds a new executor for the next row. The event that
 * started the tutorial supplies what a row can't name, such as the area where food was dropped.
 */
#include "game/cooking/guide/game_guide_step_executor.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "engine/ui/screen_points.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/guide/tutorial_reports.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/core/settings/small_food_helper.h"
#include "game/guide/guide_widgets.h"
#include "game/net/messages/item_changes.h"
#include "game/services/set_model.h"
#include "game/store/store_ui_model.h"
#include "game/ui/camera_manager.h"
#include "game/ui/layout_utils.h"

namespace cooking {

// In these the player is to hand the sweet over himself, until he has won them.
constexpr int LevelsThatTeachSmallFood[] = {1041, 1101, 1131};

constexpr float TopBarHeight = 64;

static double GuideClock() { return Engine::Current().clock.gameTime; }

// Pieces that are no numbers are skipped: "3,,x,5" gives 3 and 5.
static List<int> NumbersOfStep(const Text& list) {
    List<int> numbers;
    for (const Text& piece : Split(list, ",", EmptyPieces::Drop))
        if (std::optional<int> number = ParseInt(piece)) numbers.push_back(*number);
    return numbers;
}

// --- beginning -------------------------------------------------------------------------------------------------------

void GameGuideStepExecutor::OnStepBegan(const GuideWidgets& widgets) {
    ReportLevelStepBegun(stepInfo.StepId, level.LevelId, trigger);
    // Both FixedDuration and DelayEndTime count from here. It is set before the actions, since an
    // event they set off may already be checked against it.
    startTimestamp = GuideClock();
    level.DeskCtr->SetAllowClickDesk(stepInfo.FreeClick);
    level.DeskCtr->SetAllowDoubleClickDesk(stepInfo.AllowDoubleClick);
    // The target is looked up before the actions run, so a customer whom this same step creates
    // can't be what it points at.
    PointAtTarget(widgets);
    // All three read the same ActionType and pass over what they don't know. Their actions don't
    // overlap, so at most one of them does anything.
    ActOnKitchen();
    ActOnCustomers();
    ActOnScreen();
    LendAskedBoost();
    // The widgets are shared by all steps, so a step without text has to put away the portrait of
    // the one before.
    if (stepInfo.DialogKey.IsEmpty()) return widgets.npc->Hide();
    // Those on throwing away have a text for who has chosen three taps.
    int taps = services::SetModel::Instance().TapsToDiscard();
    widgets.npc->NpcSay(LocalizationManager::Instance().KeyForNumber(stepInfo.DialogKey, taps),
                        PointOfRow(stepInfo.DialogPos), false);
}

// Where a finger meets it, which is not always where its node stands.
static std::optional<Vec3> MiddleOfStation(const DeskController& desk, int areaId) {
    Ref<BaseComponent> station = desk.GetAreaById(areaId);
    // Without a station there is no target, and PointAtTarget falls back on the row's margin
    // alone.
    if (!station) return std::nullopt;
    std::optional<Vec2> pixel = desk.ScreenPointOf(station);
    return pixel ? ScreenToWorld(*pixel, *desk.ResponseRoot, CameraManager::UICamera()) : station->node->Position();
}

static std::optional<Vec3> ShowOrderOf(Ref<Customer> customer) {
    if (!customer || !customer->OrderController) return std::nullopt;
    // More than a lookup: the order is switched on so that there is something to point at, and
    // nothing here switches it off again.
    customer->OrderController->node->SetActive(true);
    return customer->OrderController->PraiseTS->Position();
}

std::optional<Vec3> GameGuideStepExecutor::HoleTarget() const {
    using enum GameGuideHole;
    const GameUIController& screen = *level.GameUICtr;
    const List<Ref<Customer>>& present = level.CustomerMgr->CustomerBornList;
    // May be null when nobody has come yet; ShowOrderOf then yields no target.
    Ref<Customer> first = present.empty() ? nullptr : present.front();
    // clang-format off
    switch (GameGuideHole(stepInfo.HoleBindType)) {
        case Area:                           return MiddleOfStation(*level.DeskCtr, stepInfo.HoleBindValue);
        case DropArea:                       return MiddleOfStation(*level.DeskCtr, trigger.DropAreaId);
        case BurnArea:                       return MiddleOfStation(*level.DeskCtr, trigger.BurnAreaId);
        // A trigger that carries no leaving customer makes the step point at the first one
        // present.
        case LeavingCustomer:                return ShowOrderOf(trigger.LeaveCustomer ? trigger.LeaveCustomer : first);
        case FirstCustomer: case FirstOrder: return ShowOrderOf(first);
        case SmallFoodButton:                return screen.SmallFoodTS()->WorldCentre();
        case BigFoodButton:                  return screen.BigFoodTS()->WorldCentre();
        case Target:                         return screen.FlyGoalTS()->WorldCentre();
        case Time: case Clock:               return screen.GameTimeIconTs()->WorldCentre();
        case ComboCount:                     return screen.ComboCountTS()->WorldCentre();
        case CustomerCount:                  return screen.CustomerTS()->WorldCentre();
    }
    // clang-format on
    return std::nullopt;
}

// There a circle would light half of a bar, and the sky below it.
static bool IsInTopBar(GameGuideHole hole) {
    using enum GameGuideHole;
    return hole == Target || hole == Time || hole == Clock || hole == ComboCount || hole == CustomerCount;
}

void GameGuideStepExecutor::PointAtTarget(const GuideWidgets& widgets) const {
    // With an arrow, the hole in the top bar stays round and unscaled.
    bool lightsBar = IsInTopBar(GameGuideHole(stepInfo.HoleBindType)) && !stepInfo.HasArrow;
    // Narrow screens have smaller bars.
    float scale = lightsBar ? level.GameUICtr->FlyGoalTS()->Scale().x / widgets.mask->node->Scale().x : 1;
    // At a scale of 0.8, a radius of 100 becomes 80, a margin of (10, -20) becomes (8, -16) and
    // the bar's height of 64 becomes 51.2.
    float radius = scale * stepInfo.HoleRadius;
    Vec2 centre = PointOfRow(stepInfo.HoleMarginPos) * scale;
    // Added after scaling, because the target is already in the mask's own coordinates.
    if (std::optional<Vec3> target = HoleTarget()) centre += CommonUtils::WorldToCanvasPos(widgets.mask->node, *target);

    // The arrow may still show from the step before, and a step without one returns early below.
    widgets.arrow->Hide();
    if (stepInfo.HasMask) {
        widgets.mask->ChangeTarget(centre, radius, stepInfo.HoleGradient, stepInfo.IsTransparentMask);
        widgets.mask->SetCircleVisible(stepInfo.HasArrow);
        if (lightsBar) widgets.mask->FlattenHole(scale * TopBarHeight);
    } else {
        widgets.mask->Hide();
    }
    if (!stepInfo.HasArrow) return;
    widgets.arrow->PointTo(centre, radius, false);
    // The circle is drawn once: by the mask where there is one, otherwise by the arrow.
    widgets.arrow->SetCircleVisible(!stepInfo.HasMask);
}

void GameGuideStepExecutor::ActOnKitchen() const {
    using enum GameGuideAction;
    DeskController& desk = *level.DeskCtr;
    auto action = GameGuideAction(stepInfo.ActionType);
    // Read as an area for each action, though some put other things there; a list such as
    // "101,103" is read again for FillPlate below.
    int areaId = ParseInt(stepInfo.ActionParm1).value_or(0);
    for (Ref<CookComponent> cook : desk.CookComponents) {
        bool isNamed = cook->BaseAreaId == areaId;
        // PauseArea with "12" pauses the cooks whose BaseAreaId is 12, while PauseCookers pauses
        // them all and needs no parameter.
        if (action == PauseCookers || (action == PauseArea && isNamed)) cook->Pause();
        if (action == ResumeCookers || (action == ResumeArea && isNamed)) cook->Resume();
        if (action == FinishWork && isNamed) cook->InstantWorkForGameGuide();
    }
    if (action == FillPlate)
        for (int foodId : NumbersOfStep(stepInfo.ActionParm1)) desk.AddChildFoodToPlate(foodId);
    // Area and food come from the trigger, not from the row, so this suits only tutorials begun by
    // an event that carries them. Without such a station nothing happens.
    if (Ref<BaseComponent> station = action == RecoverDropFood ? desk.GetAreaById(trigger.DropAreaId) : nullptr)
        station->RecoverDropFood(trigger.DropFoodId);
}

void GameGuideStepExecutor::ActOnCustomers() const {
    using enum GameGuideAction;
    CustomerManager& customers = *level.CustomerMgr;
    // A missing parameter counts as 0, which for FixSeat means that the seats are freed.
    int number = ParseInt(stepInfo.ActionParm1).value_or(0);
    // clang-format off
    switch (GameGuideAction(stepInfo.ActionType)) {
        case PauseArrivals:   return customers.PauseQueueTick();
        case ResumeArrivals:  return customers.ResumeQueueTick();
        case PauseCustomers:  return customers.PauseCustomerTick();
        case ResumeCustomers: return customers.ResumeCustomerTick();
        case SetPatience:     return customers.SetCustomerPatience(number);
        case SetMaxCustomers: return customers.SetCustomerMaxCount(number);
        case CreateCustomers: return customers.ForceProduceCustomer(number);
        case FixSeat:
            level.DeskCtr->SetFixedCustomerPositionIndex(number);
            // A fixed seat has room for one: 2 fixes that seat and limits the level to a single
            // customer, 0 gives back the usual limit.
            return number >= 1 ? customers.SetCustomerMaxCount(1) : customers.ReSetCustomerMaxCount();
        default:              return;
    }
    // clang-format on
}

void GameGuideStepExecutor::ActOnScreen() const {
    using enum GameGuideAction;
    // A reference into the singleton, so what is written here outlasts the step; the manager's
    // Reset turns the switch on again.
    bool& isSweetAutomatic = SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch;
    bool teachesSweet = std::ranges::count(LevelsThatTeachSmallFood, level.CurrentUnlockLevelId) > 0 &&
                        !CommonUtils::IsPassedLevel(level.CurrentUnlockLevelId);
    // clang-format off
    switch (GameGuideAction(stepInfo.ActionType)) {
        case PauseLevel:    return GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
        case ResumeLevel:   return GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameResume);
        case ShowSmallFood: return level.GameUICtr->SmallFoodTS()->SetActive(true);
        case ShowBigFood:   return level.GameUICtr->BigFoodTS()->SetActive(true);
        case PauseCombo:    return level.ComboMgr->Pause();
        case ResumeCombo:   return level.ComboMgr->Resume();
        // This can also turn the switch on: in level 1041 it goes off until that level has been
        // passed, and in a level outside the list it goes on.
        case AutomaticSmallFoodOffInItsLevels: isSweetAutomatic = !teachesSweet; return;
        case AutomaticSmallFoodOn:             isSweetAutomatic = true; return;
        default:            return;
    }
    // clang-format on
}

void GameGuideStepExecutor::LendAskedBoost() const {
    bool isSmall = Finish() == GameGuideEventTypeEnum::TouchSmallFoodButton;
    // Only a step that waits for a press on one of the two boost buttons goes on from here.
    if (!isSmall && Finish() != GameGuideEventTypeEnum::TouchBigFoodButton) return;
    int boostId = int(isSmall ? BoostTypeEnum::SmallFood : BoostTypeEnum::BigFood);
    StoreUIModel& store = StoreUIModel::Instance();
    // Lends only to a player who has none, as he couldn't use the button he is asked to press. One
    // who runs the tutorial again with a boost left gets nothing more.
    if (store.BoostCount(boostId) >= 1) return;
    store.AddBoost(boostId, 1, {ItemChangeReason::Fte}, true);
    // The count has changed in the store, and the buttons must show it before the player is to
    // press one.
    level.GameUICtr->RefreshFoodBoostUI();
}

// --- ending ----------------------------------------------------------------------------------------------------------

bool GameGuideStepExecutor::IfPassDuration() const {
    using enum GameGuideEventTypeEnum;
    // The comparison relies on the enum's numbers: 42 to 45 are touches, and 47 stands apart.
    bool endsByTap = (Finish() >= TouchAny && Finish() <= TouchArea) || Finish() == TouchHole;
    // With a FixedDuration of 1.5, a tap after 1 second is dropped, not remembered, and one after
    // 1.5 seconds counts. Steps that end by other events don't wait.
    return !endsByTap || GuideClock() - startTimestamp >= stepInfo.FixedDuration;
}

void GameGuideStepExecutor::OnGameEvent(GameGuideEventTypeEnum eType, int paramId) {
    // PopLevelFailedUI is left out, so a step with that finish type ends by DelayEndTime alone.
    if (eType != Finish() || eType == GameGuideEventTypeEnum::PopLevelFailedUI || !IfPassDuration()) return;
    // With "3,5" a value of 5 ends the step and 4 doesn't; a text without any number lets no value
    // through.
    if (stepInfo.FinishParm1.IsEmpty() || NumbersOfStep(stepInfo.FinishParm1).Contains(paramId)) isStepFinished = true;
}

void GameGuideStepExecutor::OnTouchMaskEvent(GameGuideTouchMaskEnum result) {
    bool isInHole = result == GameGuideTouchMaskEnum::Within && Finish() == GameGuideEventTypeEnum::TouchHole;
    // TouchAny takes a tap in the hole or beside it, TouchHole only one within.
    if (IfPassDuration() && (isInHole || Finish() == GameGuideEventTypeEnum::TouchAny)) isStepFinished = true;
}

bool GameGuideStepExecutor::IsFinished() const {
    // The timeout comes first and heeds neither FixedDuration nor the finish type, so a step whose
    // event never comes can't hold the player for good if it has one.
    if (stepInfo.DelayEndTime > 0 && GuideClock() - startTimestamp >= stepInfo.DelayEndTime) return true;
    // A step of type Immediately is finished as soon as it has begun, so the manager's Update runs
    // through it without waiting.
    return isStepFinished || Finish() == GameGuideEventTypeEnum::Immediately;
}

void GameGuideStepExecutor::OnStepEnded() const { ReportLevelStepEnded(stepInfo.StepId, level.LevelId, trigger); }

}  // namespace cooking
