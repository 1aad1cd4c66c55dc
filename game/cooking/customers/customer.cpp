// A customer's visit, from the queue to the exit.
#include "game/cooking/customers/customer.h"

#include <algorithm>

#include "engine/base/strings.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/mishaps.h"
#include "game/core/debug_util.h"
#include "game/core/events/cooking_events.h"

namespace cooking {

constexpr float LooksAroundSeconds = 0.4f;  // time for a tutorial to begin, too

void Customer::Tick(float dt) {
    if (PausePatienceNow) return;
    if (LeavesAfterWin()) State = CustomerStateEnum::E_ReadyWalkOut;

    if (State == CustomerStateEnum::E_Enter && level.DeskCtr->GetEmptySeatCount() > 0)
        State = CustomerStateEnum::E_ReadyWalkIn;
    if (State == CustomerStateEnum::E_ReadyWalkIn)
        WalkIn();
    else if (State == CustomerStateEnum::E_ReadyWalkOut)
        WalkOut();
    else if (State == CustomerStateEnum::E_WaitFinishing && OrderController->IsShow())
        Wait(dt);
    else if (State == CustomerStateEnum::E_WaitFinishing && !IsOrderComplete() && (secondsUntilOrder -= dt) <= 0)
        ShowOrder();
}

// Bubbles hide themselves in a level that is won, so an open order counts as well as a shown one.
bool Customer::LeavesAfterWin() const {
    if (State != CustomerStateEnum::E_WaitFinishing || !level.LevelResult.IsPlayedOut()) return false;
    return OrderController->IsShow() || !IsOrderComplete();
}

bool Customer::IsOrderComplete() const { return OrderController && OrderController->IsProvideAll(false); }

// --- arriving --------------------------------------------------------------------------------------------------------

// Those that the map keeps out and those who are on the screen; never everybody.
List<Text> Customer::UnwantedNames() const {
    int mostUnwanted = AvatarConfig::FreeNPCNames().size() - 1;
    List<Text> unwanted = Split(level.WorldMapConfig->CustomerBlackList, "#", EmptyPieces::Drop);
    for (const Text& name : level.CustomerMgr->GetShowedAvatarNames())
        if (unwanted.size() < mostUnwanted && !unwanted.Contains(name)) unwanted.push_back(name);
    return unwanted;
}

bool Customer::InitAvatarAndOrder() {
    DeskController& desk = *level.DeskCtr;
    SeatNode = desk.GetEmptySeat();
    if (!SeatNode) return false;

    Text name = AvatarConfig::RandomGetName(UnwantedNames(), level, CustomerIndex);
    ActivityUtils::OnInitAvatarAndOrder(name);
    float speed = type.CustomerWalkSpeed * desk.ScreenScaleRatio;
    Avatar = &figure.emplace(SeatNode, desk.Entrances[0], desk.Entrances[1], name, speed);
    desk.TopSeats();

    const WorldMapConfig& map = *level.WorldMapConfig;
    Ref<Node> bubble = SeatNode->Child(0);
    bubble->SetLocalPosition({float(map.OrderFlipX ? -map.OrderMarginX : map.OrderMarginX), 0, 0});
    OrderController = bubble->Get<OrderFrameController>();
    OrderController->Init(TimelineInfo, level, this);
    return true;
}

void Customer::WalkIn() {
    State = InitAvatarAndOrder() ? CustomerStateEnum::E_WalkIning : CustomerStateEnum::E_Enter;
    if (State != CustomerStateEnum::E_WalkIning) return;
    Avatar->TryFlipX();
    Avatar->WalkInWithEmotion(EmotionConst::C_Normal, [self = Ref(this)] {
        self->StartStand();
        self->State = CustomerStateEnum::E_WaitFinishing;
        self->Avatar->TryRevertFlipX();
    });
}

bool Customer::StandAtCounter() {
    if (!InitAvatarAndOrder()) return false;
    State = CustomerStateEnum::E_WaitFinishing;
    Avatar->ForceSetStandPosition();
    secondsUntilOrder = LooksAroundSeconds;
    return true;
}

void Customer::SwitchToForce() {
    if (StandAtCounter()) ShowOrder();
}

void Customer::ShowOrder() {
    PlaySound(CustomerSoundEnum::Order);
    OrderController->Show();
    RefreshPatience();
    GameEventDispatcher::Instance().Dispatch(RobotEventConst::C_CustomerOrder, this);
}

// --- waiting ---------------------------------------------------------------------------------------------------------

void Customer::Wait(float dt) {
    if (!IsBigFoodNow && !IsOrderComplete()) PatientTime -= dt * GetCurrentPatienceDecSpeed();
    RefreshPatience();
    if (PatientTime < 0) GiveUp();
}

void Customer::GiveUp() {
    State = CustomerStateEnum::E_ReadyWalkOut;
    auto abandonOrder = [self = Ref(this)] {
        if (!self) return;
        if (self->OrderController->Customer == self) self->OrderController->Hide();
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_OrderHalfDone, self);
    };
    if (!NobodyMayLeave(level.CopyConfig)) return abandonOrder();

    GuideGameEvent failure(GameGuideEventTypeEnum::LevelFailed);
    failure.LeaveCustomer = this;
    failure.EndAction = abandonOrder;
    FailLevelIfForbidden(level, FailedType::Angry, failure);
}

void Customer::ProvideFood(int foodId, int foodIndex) {
    if (State != CustomerStateEnum::E_WaitFinishing) return;
    GameEventDispatcher& bus = GameEventDispatcher::Instance();
    bus.Dispatch(RobotEventConst::C_ProvideFood, foodId, this);
    OrderController->ProvideFood(foodId, foodIndex);
    bus.Dispatch(GameEventConst::C_ProvideFood, foodId, this);

    if (!IsOrderComplete()) {
        PatientTime = std::min(PatientTime + float(type.ServingPatience), MaxPatientTime);
    } else if (CanNotRefreshEmotion) {
        DebugUtil::Log("忽略重复触发, 因为上菜间隔太短，导致2到3个菜品飞行结束后，都判断成了provide all{0}",
                       Avatar->AvatarName);
    } else {
        FinishOrder();
    }
}

// --- leaving ---------------------------------------------------------------------------------------------------------

void Customer::FinishOrder() {
    level.LevelResult.TotalPatience += CurrentProcess;
    CanNotRefreshEmotion = true;
    DebugUtil::Log("发送 OnOrderFinish{0}", Avatar->AvatarName);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_OrderFinish, this);
    Avatar->StandWithEmotion(EmotionConst::C_Happy, true, [self = Ref(this)] { self->EndFarewell(); });
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_Happy, this);
}

void Customer::EndFarewell() {
    CanNotRefreshEmotion = false;
    if (State != CustomerStateEnum::E_WaitFinishing) return;  // a win has sent it off already
    State = CustomerStateEnum::E_ReadyWalkOut;
    level.CustomerMgr->Tick(0);
}

void Customer::WalkOut() {
    Avatar->TryFlipX();
    GameEventDispatcher::Instance().Dispatch(RobotEventConst::C_CustomerLeave, this);
    level.DeskCtr->ResetSeatByName(SeatNode->Name());
    IsBigFoodNow = false;
    SetBigFoodEffectVisible(false);
    State = CustomerStateEnum::E_WalkOuting;
    Avatar->WalkOutWithEmotion(GetEmotionNameByPatienceStage(PatienceStage, true), [self = Ref(this)] {
        self->Avatar->TryRevertFlipX();
        self->State = CustomerStateEnum::E_Exit;
        self->Avatar->Hide();
    });
}

void Customer::Hide() {
    if (Avatar) Avatar->Hide();
    if (OrderController) OrderController->Hide();
    SetBigFoodEffectVisible(false);
    orderVoice.Kill();
}

void Customer::ClearChildren() {
    OrderController = nullptr;
    Avatar = nullptr;
}

Text Customer::ToString() const {
    Text foods = "";
    for (int foodId : TimelineInfo.Foods) {
        const FoodConfig* food = level.MapConfigSet->GetFoodConfigByFoodId(foodId);
        foods = foods + Format("{0}对应菜名：{1};", foodId, food ? food->Name : "");
    }
    constexpr TextView Rule = "***************************\n";
    return Format("{0}第{1}个Customer的时长是：{2}\n菜信息是：", Rule, CustomerIndex + 1, TimelineInfo.Time) + "{" +
           foods + "}\n" + Rule;
}

}  // namespace cooking
