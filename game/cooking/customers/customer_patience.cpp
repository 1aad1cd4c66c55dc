// How long a customer takes to come, how long it waits, and how it shows that.
#include <algorithm>

#include "game/config/cooking/find_row.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/level_collection.h"
#include "game/progress/extra_mode_manager.h"

namespace cooking {

constexpr int NormalCustomerType = 1;
constexpr int CustomersInARush = 4;  // who come without a gap where a step of the level begins

// The constructor takes its mood thresholds and patience speeds from this one row, so a missing
// row stops it at once instead of leaving a null behind.
static const CustomerTypeConfig& NormalTypeOf(const LevelCollection& level) {
    const CustomerTypeConfig* row =
        FindRow(level.CustomerTypeConfigs, &CustomerTypeConfig::CutomerId, NormalCustomerType);
    if (!row) throw Error("the customer types have no row 1");
    return *row;
}

// How many of the level's steps have begun by this customer.
static int StepOfCustomer(const CopyConfig& level, int index) {
    // Counts entries up to the first one above the index, so PromptLocation has to ascend. With
    // {5, 12}, customer 4 is in step 0, customer 5 in step 1 and customer 12 in step 2.
    int step = 0;
    while (step < level.PromptLocation.size() && level.PromptLocation[step] <= index) ++step;
    return step;
}

// The list by steps wins whenever it has entries. Only a negative index or an empty list leads to
// the default patience, and only that default is changed by the extra mode.
static int FullPatienceOf(const LevelCollection& level, int index) {
    const List<int>& bySteps = level.CopyConfig.PatientTime;
    // A step beyond the end of the list keeps the last entry: with {40, 30}, steps 1 and 2 both
    // give 30.
    if (index >= 0 && !bySteps.empty())
        return bySteps[std::min(StepOfCustomer(level.CopyConfig, index), bySteps.size() - 1)];

    int patience = level.CopyConfig.OverlappedDefaultPatience;
    auto& challenge = progress::ExtraModeManager::Instance();
    if (!level.IsExtraMode() || !challenge.IsCustomerPatienceChange()) return patience;
    int change = challenge.CustomerPatience;
    challenge.Log(Format("扩展：{0} 耐心值变化 : {1} ,变化前 {2}", index, change, patience));
    challenge.Log(Format("扩展：{0} 耐心值变化 : {1} ,变化后 {2}", index, change, patience + change));
    return patience + change;
}

static float GapFactorOf(const CopyConfig& level, int index) {
    if (index < 0 || level.CustomerGapTime.empty()) return 1;
    int step = StepOfCustomer(level, index);
    // With PromptLocation {5}, customers 5 to 8 get 0, and customer 9 is the first to get the
    // factor of step 1. Step 0 has no rush.
    if (step > 0 && index - level.PromptLocation[step - 1] < CustomersInARush) return 0;
    return level.CustomerGapTime[std::min(step, level.CustomerGapTime.size() - 1)];
}

// The extra mode's change is added after the factor, so it reaches a rush too: a planned gap of 6
// with factor 0 and change 2 gives 2, and with factor 0.5 it gives 5.
static float GapOf(const LevelCollection& level, int index, float plannedGap) {
    float gap = plannedGap * GapFactorOf(level.CopyConfig, index);
    auto& challenge = progress::ExtraModeManager::Instance();
    if (!level.IsExtraMode() || !challenge.IsCustomerIntervalChange()) return gap;
    float change = challenge.CustomerInterval;
    challenge.Log(Format("扩展：{0} 出现时间变化 :{1} , 变化前 this.TimelineInfo.Time : {2}", index, change, gap));
    gap += change;
    challenge.Log(Format("扩展：{0} 出现时间变化 :{1} , 变化后 this.TimelineInfo.Time : {2}", index, change, gap));
    return gap;
}

Customer::Customer(int index, LevelCollection& collection, const TimelineCustomerInfo& timelineInfo)
    : CustomerIndex(index), TimelineInfo(timelineInfo), level(collection), type(NormalTypeOf(collection)) {
    PatientTime = MaxPatientTime = float(FullPatienceOf(level, index));
    // Worked out from the planned time in the parameter and stored in the customer's own copy, so
    // the plan passed in stays as it was.
    TimelineInfo.Time = GapOf(level, index, timelineInfo.Time);
}

bool NobodyMayLeave(const CopyConfig& level) {
    return level.MatchFailedType(FailedType::Angry) || level.MatchFailedType(FailedType::All);
}

// The steps are tested from the highest down and have to ascend. A ratio exactly on a step belongs
// to the stage below it: with {0.2, 0.5, 0.8}, 0.8 is normal and 0.2 is angry.
PatienceStageEnum Customer::GetCurrentPatienceStage() const {
    float ratio = GetCurrentPatienceRatio();
    if (ratio > type.PatientSteps[2]) return PatienceStageEnum::E_Happy;
    if (ratio > type.PatientSteps[1]) return PatienceStageEnum::E_Normal;
    return ratio > type.PatientSteps[0] ? PatienceStageEnum::E_Upset : PatienceStageEnum::E_Angry;
}

// Three configured speeds serve four stages: the normal stage has no entry and runs at 1.
float Customer::GetCurrentPatienceDecSpeed() const {
    switch (GetCurrentPatienceStage()) {
        case PatienceStageEnum::E_Happy:
            return type.DecPatienceSpeed[0];
        case PatienceStageEnum::E_Upset:
            return type.DecPatienceSpeed[1];
        case PatienceStageEnum::E_Angry:
            return type.DecPatienceSpeed[2];
        default:
            return 1;
    }
}

TextView Customer::GetEmotionNameByPatienceStage(PatienceStageEnum stage, bool isWalkOut) const {
    // The order of the tests matters on the way out: a happy customer leaves happy, a served one
    // leaves normal even if it was angry, and the rest keep their waiting face. While waiting,
    // happy looks like normal.
    if (isWalkOut && stage == PatienceStageEnum::E_Happy) return EmotionConst::C_Happy;
    if (isWalkOut && IsOrderComplete()) return EmotionConst::C_Normal;
    if (stage == PatienceStageEnum::E_Angry) return EmotionConst::C_Angry;
    return stage == PatienceStageEnum::E_Upset ? EmotionConst::C_Upset : EmotionConst::C_Normal;
}

void Customer::RefreshPatience() {
    if (!OrderController) return;
    PatienceStageEnum stage = GetCurrentPatienceStage();
    // Pose, bar colour and the angry sound belong to a change of stage, so repeated calls within a
    // stage do not restart them. The stage goes to the bubble before the progress, which then
    // moves the right bar and picks the face by the new stage.
    if (stage != PatienceStage) {
        OrderController->SetStage(stage);
        if (!CanNotRefreshEmotion) Avatar->StandWithEmotion(GetEmotionNameByPatienceStage(stage, false));
        if (stage == PatienceStageEnum::E_Angry) PlaySound(CustomerSoundEnum::Angry);
        PatienceStage = stage;
    }
    CurrentProcess = GetCurrentPatienceRatio();
    OrderController->SetProgress(CurrentProcess);
    Avatar->ShowPatience(CurrentProcess);
}

// Puts the patience exactly on a step, which counts as the stage below it: 1 gives angry, 2 upset,
// 3 normal. With a maximum of 40 and a second step of 0.5, stage 2 leaves 20. Other numbers change
// nothing.
void Customer::SetCustomerPatience(int stage) {
    if (stage < 1 || stage > type.PatientSteps.size()) return;
    float edge = type.PatientSteps[stage - 1];
    PatientTime = MaxPatientTime * edge;
    // Rounding must not lift it into the stage above.
    while (GetCurrentPatienceRatio() > edge) PatientTime = std::nextafter(PatientTime, 0.0f);
    RefreshPatience();
}

// The gap is what stays missing from a full patience: 0 refills it, and 5 of 40 leaves 35. The
// customer goes back to waiting as well.
void Customer::ResetPatience(float gapTime) {
    State = CustomerStateEnum::E_WaitFinishing;
    PatientTime = MaxPatientTime - gapTime;
    RefreshPatience();
}

}  // namespace cooking
