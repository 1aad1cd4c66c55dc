#include "game/cooking/customers/customer_manager.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "game/config/sfx_name_const.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/debug_util.h"
#include "game/core/events/cooking_events.h"
#include "game/core/settings/small_food_helper.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/engine_extension.h"
#include "game/progress/extra_mode_manager.h"

namespace cooking {

constexpr float BigFoodLandsSeconds = 2;
constexpr float RefillStaggerSeconds = 0.05f;  // so that a dish still knows who needs it most

// --- filling the queue -----------------------------------------------------------------------------------------------

void CustomerManager::Init(LevelCollection& collection) {
    level = &collection;
    ReSetCustomerMaxCount();
    InPauseAll = false;
    CustomerWaitQueue.clear();
    CustomerBornList.clear();
    CustomerWasteList.clear();
    built.clear();

    if (level->IsExtraMode()) PrepareChallenge();
    AddMoreCustomer(level->TimelineConfig.Infos.size());
    AddEventCustomers();
}

void CustomerManager::SeatWhoWaitsAlready() {
    if (CustomerWaitQueue.empty() || CustomerWaitQueue.front()->TimelineInfo.Time > 0) return;
    LetNextIn()->StandAtCounter();
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::CustomerProduced));
}

void CustomerManager::PrepareChallenge() const {
    auto& challenge = progress::ExtraModeManager::Instance();
    challenge.Log(" ===进入扩展模式关卡===");
    challenge.Log(Format(" 扩展map：{0}", level->MapId));
    if (auto* saved = challenge.GetLevelData(level->LevelId)) {
        challenge.Log(Format(" 扩展目标：{0}", int(saved->PassNumber)));
        challenge.Log(Format(" 扩展时间：{0}", int(saved->OutTime)));
    }
    challenge.CalculateCustomerData(*level->MapConfigSet, level->LevelId);
    challenge.Log(" ======");
}

void CustomerManager::AddEventCustomers() {
    int count = ActivityBuffModel::Instance().AddCustomer(*level);
    DebugUtil::Log("春日活动 之前的顾客 = {0}, 增加 = {1}", CustomerWaitQueue.size(), count);
    AddMoreCustomer(count);
    DebugUtil::Log("春日活动 调整后的顾客 = {0}", CustomerWaitQueue.size());
}

void CustomerManager::AddMoreCustomer(int addCcount) {
    if (addCcount <= 0) return;
    List<TimelineCustomerInfo> entries = level->TimelineConfig.Infos;
    if (level->CopyConfig.ShuffleTimeline == 0) EngineExtension::RandomShuffle(entries);

    List<PlannedCustomer> plan;
    for (int i = 0; i < addCcount; ++i) {
        try {
            if (entries[i].Foods.empty()) continue;
            built.push_back(std::make_unique<Customer>(CustomerCountTick, *level, entries[i]));
            plan.push_back({CustomerCountTick++, built.back()->TimelineInfo});
        } catch (const Error& error) {
            DebugUtil::LogError("初始化顾客{0}失败{1}", CustomerCountTick - 1, error.Message());
        }
    }

    AdjustLevelManager::Instance().AdjustTimeline(level->CopyConfig, plan);
    for (PlannedCustomer& planned : plan) {
        Customer& customer = *built[built.size() - CustomerCountTick + planned.CustomerIndex];
        customer.TimelineInfo = std::move(planned.TimelineInfo);
        customer.IsAdjustShuffle = planned.IsAdjustShuffle;
        CustomerWaitQueue.push_back(&customer);
    }
}

int CustomerManager::MostFromMoreCustomers(int count) const {
    List<int> gains;
    for (const TimelineCustomerInfo& entry : level->TimelineConfig.Infos)
        gains.push_back(level->LevelResult.MostFromOrder(entry.Foods));
    if (level->CopyConfig.ShuffleTimeline == 0) std::ranges::sort(gains, std::greater());
    return std::accumulate(gains.begin(), gains.begin() + std::min(count, gains.size()), 0);
}

void CustomerManager::ResetByGame() {
    QueueElapseTime = 0;
    CustomerCountTick = 0;
    bigFoodLanding.Kill();
    for (Ref<Customer> customer : CustomerWasteList) customer->Hide();
    for (Ref<Customer> customer : CustomerBornList) customer->Hide();
    Init(*level);
}

// --- a frame ---------------------------------------------------------------------------------------------------------

void CustomerManager::Tick(float dt) {
    if (InPauseAll) return;
    if (!PauseQueue) TickQueue(dt);
    if (!CustomerBornList.empty()) TickPresent(dt);
    CustomerWasteList.RemoveIf([](Ref<Customer> customer) { return customer->State == CustomerStateEnum::E_Exit; });
}

void CustomerManager::TickQueue(float dt) {
    if (CustomerWaitQueue.empty()) {
        if (level->CopyConfig.TimeOut > 0) AddMoreCustomer(level->TimelineConfig.Infos.size());
        return;
    }
    float gap = CustomerWaitQueue.front()->TimelineInfo.Time;
    float clock = QueueElapseTime + dt;
    if (clock > gap && CustomerBornList.size() >= CustomerMaxCount) return;  // the clock holds until there is room
    QueueElapseTime = clock;
    if (clock <= gap) return;

    int index = LetNextIn()->CustomerIndex;
    if (level->GameUICtr) level->GameUICtr->ActionWhenCustomerWalkIn(index + 1);
    QueueElapseTime -= gap;
    if (auto& challenge = progress::ExtraModeManager::Instance(); challenge.IsExtraModeRunning)
        challenge.Log(Format("扩展模式：顾客出现啦，顾客出现时间位：{0}, 扣除该顾客时间后的的 当前时间：{1}", gap,
                             QueueElapseTime));
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::CustomerProduced));
    DebugUtil::Log("New Customer produced. Index : {0} Time : {1}", index, gap);
}

Ref<Customer> CustomerManager::LetNextIn() {
    Ref<Customer> customer = CustomerWaitQueue.front();
    CustomerWaitQueue.RemoveAt(0);
    customer->State = CustomerStateEnum::E_Enter;
    CustomerBornList.push_back(customer);
    return customer;
}

// By index, since whoever hears a customer's events may change the list.
void CustomerManager::TickPresent(float dt) {
    for (int i = 0; i < CustomerBornList.size(); ++i) CustomerBornList[i]->Tick(dt);
    for (int i = CustomerBornList.size() - 1; i >= 0; --i) {
        if (CustomerBornList[i]->State < CustomerStateEnum::E_WalkOuting) continue;
        CustomerWasteList.push_back(CustomerBornList[i]);
        CustomerBornList.RemoveAt(i);
    }
    AutomaticGetSmallFood();
}

void CustomerManager::Pause() {
    InPauseAll = true;
    for (Ref<Customer> customer : CustomerBornList)
        if (customer->Avatar) customer->Avatar->Stop();
}

void CustomerManager::Resume() {
    InPauseAll = false;
    for (Ref<Customer> customer : CustomerBornList)
        if (customer->Avatar) customer->Avatar->Resume();
}

// --- questions -------------------------------------------------------------------------------------------------------

std::optional<OrderMatch> CustomerManager::GetMatchOrderByFoodId(int foodId) const {
    std::optional<OrderMatch> match;
    float lowest = 1;
    for (Ref<Customer> customer : CustomerBornList) {
        if (customer->State != CustomerStateEnum::E_WaitFinishing || !customer->OrderController->IsShow()) continue;
        if (customer->CurrentProcess <= 0 || customer->CurrentProcess > lowest) continue;
        int slot = customer->OrderController->GetFoodIndex(foodId);
        if (slot < 0) continue;
        match = {customer, slot};
        lowest = customer->CurrentProcess;
    }
    return match;
}

int CustomerManager::GetLostCustomerCount() const {
    return int(std::ranges::count_if(built, [](const auto& customer) { return customer->PatientTime < 0; }));
}

List<Text> CustomerManager::GetShowedAvatarNames() const {
    List<Text> names;
    for (const List<Ref<Customer>>* customers : {&CustomerBornList, &CustomerWasteList})
        for (Ref<Customer> customer : *customers)
            if (customer->Avatar) names.push_back(customer->Avatar->AvatarName);
    return names;
}

// --- boosts ----------------------------------------------------------------------------------------------------------

// Who has got everything needs no more patience, though it is often he who has least.
static bool TakesFoodBoost(const Customer& customer) {
    return customer.Avatar && !customer.IsWalking() && !customer.IsOrderComplete() && !customer.IsSmallFoodNow &&
           !customer.IsBigFoodNow;
}

Ref<Customer> CustomerManager::LeastPatientBelow(float ratio) const {
    Ref<Customer> chosen;
    for (Ref<Customer> customer : CustomerBornList) {
        if (customer->CurrentProcess >= ratio || customer->CurrentProcess <= 0 || !TakesFoodBoost(*customer)) continue;
        chosen = customer;
        ratio = customer->CurrentProcess;
    }
    return chosen;
}

bool CustomerManager::TryUseSmallFood() {
    Ref<Customer> customer = LeastPatientBelow(1);
    if (!customer) return false;
    customer->PausePatience();
    customer->IsSmallFoodNow = true;
    level->GameUICtr->FlySmallFoodEffect(customer->SeatNode, [customer] {
        if (!customer) return;
        customer->ResumePatience();
        customer->UseSmallFood();
        AudioLogicManager::Instance().PlaySound(SfxNameConst::order_get);
        customer->IsSmallFoodNow = false;
    });
    return true;
}

void CustomerManager::AutomaticGetSmallFood() const {
    const SmallFoodHelper& rule = SmallFoodHelper::Instance();
    if (!rule.AutomaticGetSmallFoodSwitch) return;
    if (!LeastPatientBelow(float(rule.AutomaticGetSmallFoodPatientThreshold) / 100)) return;
    if (GameHelper::GetBoostCount(BoostTypeEnum::SmallFood) > 0)
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_UseBoost, BoostTypeEnum::SmallFood);
}

bool CustomerManager::UseBigFood() {
    bool helps = false;
    for (Ref<Customer> customer : CustomerBornList)
        if (TakesFoodBoost(*customer)) helps = customer->IsBigFoodNow = true;
    if (!helps) return false;

    for (Ref<Customer> customer : CustomerBornList)
        if (customer->IsBigFoodNow) customer->PausePatience();
    level->GameUICtr->FlyBigFoodEffect({});
    bigFoodLanding = CallAfter(this, BigFoodLandsSeconds, &CustomerManager::ServeBigFood).OwnedBy(level->GameUICtr);
    return true;
}

void CustomerManager::ServeBigFood() {
    AudioLogicManager::Instance().PlaySound(SfxNameConst::order_get);
    for (Ref<Customer> customer : CustomerBornList) {
        if (!customer->IsBigFoodNow) continue;
        customer->ResumePatience();
        customer->SetBigFoodEffectVisible(true);
    }
}

void CustomerManager::ResetPatienceByBoost() {
    if (!NobodyMayLeave(level->CopyConfig)) return;
    int place = 0;
    for (Ref<Customer> customer : CustomerBornList)
        if (customer->State == CustomerStateEnum::E_WaitFinishing)
            customer->ResetPatience(float(place++) * RefillStaggerSeconds);
}

// --- for the tutorial ------------------------------------------------------------------------------------------------

void CustomerManager::ReSetCustomerMaxCount() { CustomerMaxCount = GameCommonConst::C_MaxCustomerCount; }

void CustomerManager::PauseCustomerTick() {
    PauseCustomer = true;
    for (Ref<Customer> customer : CustomerBornList) customer->PausePatience();
}

void CustomerManager::ResumeCustomerTick() {
    PauseCustomer = false;
    for (Ref<Customer> customer : CustomerBornList) customer->ResumePatience();
}

void CustomerManager::SetCustomerPatience(int stage) {
    for (Ref<Customer> customer : CustomerBornList) customer->SetCustomerPatience(stage);
}

void CustomerManager::ForceProduceCustomer(int count) {
    for (; count > 0 && !CustomerWaitQueue.empty() && CustomerBornList.size() < CustomerMaxCount; --count) {
        LetNextIn()->SwitchToForce();
        EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::CustomerProduced));
    }
}

// --- voices ----------------------------------------------------------------------------------------------------------

bool CustomerManager::IsPlayable(const Text& soundMp3, int limit) const {
    if (limit == 0 || soundMp3.IsEmpty()) return false;
    const int* plays = soundCountMap.Find(soundMp3);
    return !plays || *plays < limit;
}

void CustomerManager::PlaySound(const Text& soundMp3) {
    AudioLogicManager::Instance().PlaySound(soundMp3);
    ++soundCountMap[soundMp3];
}

}  // namespace cooking
