// One guest of a level: takes a seat, walks in, orders, loses patience, is served or gives up, and walks out. The
// CustomerManager builds, owns and ticks it.
#pragma once

#include "engine/motion/tween.h"
#include "game/config/cooking/customer_rows.h"
#include "game/config/cooking/level_rows.h"
#include "game/cooking/customers/avatar.h"
#include "game/cooking/customers/patience_stage.h"

namespace cooking {

class LevelCollection;
class OrderFrameController;

enum class CustomerStateEnum {
    E_None,   // in the queue
    E_Enter,  // let in, and waits for a seat
    E_ReadyWalkIn,
    E_WalkIning,
    E_Waiting,
    E_WaitFinishing,  // seated
    E_ReadyWalkOut,
    E_WalkOuting,
    E_Exit
};

enum class CustomerSoundEnum { Order, Angry };

// The level is lost when a customer runs out of patience.
bool NobodyMayLeave(const CopyConfig& level);

class Customer : public Object {
public:
    Customer(int index, LevelCollection& collection, const TimelineCustomerInfo& timelineInfo);
    Customer(const Customer&) = delete;

    const int CustomerIndex;            // from 0, in the order in which the play built them
    TimelineCustomerInfo TimelineInfo;  // its own copy, which the dynamic difficulty may change
    bool IsAdjustShuffle = false;       // the dynamic difficulty has moved it in the queue
    CustomerStateEnum State = CustomerStateEnum::E_None;

    // None until it has a seat.
    Ref<Node> SeatNode;
    Ref<cooking::Avatar> Avatar;
    Ref<OrderFrameController> OrderController;

    float PatientTime = 0, MaxPatientTime = 0;  // seconds
    // As they were last shown.
    float CurrentProcess = 1;
    PatienceStageEnum PatienceStage = PatienceStageEnum::E_None;

    bool PausePatienceNow = false;      // it doesn't change at all
    bool CanNotRefreshEmotion = false;  // from the last dish until its farewell ends
    bool IsSmallFoodNow = false;        // that boost is on its way to it
    bool IsBigFoodNow = false;          // that boost holds its patience until it leaves

    // Coming and going.

    void Tick(float dt);
    // Takes a seat, gets a figure, and fills the seat's bubble. False when the desk has no seat to give.
    bool InitAvatarAndOrder();
    // Seated at once, and it orders a moment later. False without a seat.
    bool StandAtCounter();
    // The same, with its order shown.
    void SwitchToForce();
    // A dish has landed in the slot that was reserved for it.
    void ProvideFood(int foodId, int foodIndex);
    // All that it ordered has landed, or is in the air.
    bool IsOrderComplete() const;
    // Out of sight at once, with all that it shows or was about to say.
    void Hide();
    // Forgets its bubble and its figure.
    void ClearChildren();

    // Patience.

    float GetCurrentPatienceRatio() const { return PatientTime / MaxPatientTime; }
    PatienceStageEnum GetCurrentPatienceStage() const;
    // Seconds lost in a second.
    float GetCurrentPatienceDecSpeed() const;
    TextView GetEmotionNameByPatienceStage(PatienceStageEnum stage, bool isWalkOut) const;
    void RefreshPatience();
    void PausePatience() { PausePatienceNow = true; }
    void ResumePatience() { PausePatienceNow = false; }
    // To the upper edge of a stage: 1 angry, 2 upset, 3 normal.
    void SetCustomerPatience(int stage);
    // Seated, with this much less than full patience.
    void ResetPatience(float gapTime);

    // Boosts, combos and voices.

    void UseSmallFood();
    bool SetBigFoodEffectVisible(bool visible);
    void AddComboEffect(int comboCount);
    void PlaySound(CustomerSoundEnum customerSoundEnum);
    void PlaySound(const Text& soundMp3);
    bool IsPlayable(const Text& soundMp3, int limit) const;
    static void Log(TextView message);

    // Its figure and its place.

    Ref<Node> GetSeatNode() const { return SeatNode; }
    void SetPosition(Vec2 position, bool bLocal) { Avatar->SetPosition({position.x, position.y, 0}, bLocal); }
    Vec3 GetPosition(bool bLocal = false) const { return Avatar->GetPosition(bLocal); }
    void StartStand() { Avatar->RunStandAction(); }
    bool IsWalking() const { return Avatar && Avatar->IsWalking; }
    Vec2 GetProvidedEffectPosition(LevelPassType type) const;
    Vec2 GetDiamondEffectPosition() const;
    Rect GetFTERect() const { return {}; }

    Text ToString() const;

private:
    List<Text> UnwantedNames() const;
    void WalkIn();
    void ShowOrder();
    void Wait(float dt);
    void GiveUp();
    void FinishOrder();
    void EndFarewell();
    void WalkOut();
    bool LeavesAfterWin() const;
    void ShowComboEffect(int comboCount);

    LevelCollection& level;
    const CustomerTypeConfig type;
    std::optional<cooking::Avatar> figure;
    Ref<Node> bigFoodEffect;
    float secondsUntilOrder = 0;
    Tween orderVoice;
};

}  // namespace cooking
