// A cooking station: a grill, a drinks machine, an oven. It takes a raw food, several foods or nothing, cooks, and
// hands the product on by way of the desk. Its clock is a CookPhases and its looks are a CookDisplay; this class joins
// them to taps, sounds, boosts and the tutorial. A locked station ignores every call.
#pragma once

#include "game/cooking/stations/base_component.h"
#include "game/cooking/stations/cook_display.h"
#include "game/cooking/stations/cook_phases.h"

namespace cooking {

class AnimComponent;
class DeskController;

// What goes in, and where the product goes: onto plates, into limited food areas, or from here to a customer.
enum class CookComponentTypeEnum {
    // A tap takes the product. Only these burn and are thrown away.
    E_ProcessRawMachine_PlateArea = 1,
    E_ProcessRawMachine_SelfArea,
    E_ProcessRawMachine_FoodArea,
    // The first two deliver by themselves.
    E_NoInputMachine_FoodArea,
    E_NoInputMachine_PlateArea,
    E_NoInputMachine_SelfArea,
    // Several foods in a fixed order. Both deliver by themselves.
    E_MultipleInputMachine_FoodArea,
    E_MultipleInputMachine_PlateArea,
};

enum class WorkSoundState { Start = 1, Stop, Resume, Pause };

class CookComponent : public BaseComponent {
    COMPONENT(CookComponent)
public:
    const config::CookRegionConfig* CookRegionConfig = nullptr;
    const FoodConfig* CurrentFoodConfig = nullptr;  // the supply material
    CookComponentTypeEnum CookType{};
    int Level = -1;
    bool IsUnlock = false;
    bool IsPause = false;
    List<Ref<CookComponent>> TriggerCookComponents;  // whose rows name this area: they get its taps too
    List<int> InputOrderList;                        // a slot for each ordered input: its food, or 0

    // --- life (cook_component.cpp) ---

    // After the desk's food areas, plates and props, which decide its kind. The row must outlive it. Raises an error
    // when the row or the template lacks what every station needs.
    void Init(const config::CookRegionConfig& cookConfig, Ref<LevelCollection> collection, bool isRetryGame);
    // Nothing for a food that the row doesn't list.
    void SwitchSupplyMaterial(int foodId);

    void StartWork() override;
    void Reset() override;
    void Tick(float dt) override;
    void Pause() override;
    void Resume() override;
    // Delivers the product, if it is of a kind that does so by itself, and is idle even when nobody took it.
    void SwitchToDone();
    // Halfway, the food was burnt before: nobody is told again.
    void SwitchToOverCooked(bool isSwitchHalfway);

    // Changes to the boosted look, and goes on where it was.
    void SwitchToSuperCookHalfway();
    // For a second chance: what waits on it has its time anew, less these seconds.
    void ResetByBoost(float startTime);
    // For the tutorial: the work is done at once; the burnt food is back.
    void InstantWorkForGameGuide();
    void RecoverDropFood(int foodId) override;

    // Without `clear`, the work sound comes back on Resume.
    void ResetSound(bool clear);
    // A station with a spoon heeds only the spoon.
    void SwitchWorkSound(WorkSoundState state, bool fromAnimComponent = false);

    // --- food in and out (cook_taps.cpp) ---

    bool OnBtnClick(bool doScale) override { return Tap(doScale, this); }
    bool OnDoubleClick(bool doScale) override { return DoubleTap(doScale, this); }
    // Fails for food that waits to be turned over: that takes the desk's plain tap.
    bool Precheck_OnBtnClick() override;
    bool Precheck_OnDoubleClick() override;
    void TryAutoServe();

    // What they take is seen to come from the station `from`.

    // Whether it takes the food. Even a precheck makes that its supply material.
    bool StartProcessRawFoodWork(int foodId, bool onlyPrecheck, Ref<BaseComponent> from = nullptr);
    // Whether it is the food's turn. The last one starts the work; the slots are free again after the delivery.
    bool AddKeepInputOrderFood(int foodId, bool onlyPrecheck, Ref<BaseComponent> from = nullptr);
    void DropCookedFood();
    void DropOverCookedFood();

    // --- answers ---

    bool IsIdle() override { return phases.IsIdle(); }
    bool IsWork() override { return phases.IsWork(); }
    bool IsOverCooked() const { return phases.IsOverCooked; }
    bool NeedTurnOver() const { return phases.NeedTurnOver(); }
    bool IsTurnOver() const { return phases.IsTurnOver(); }
    const CookPhases& Phases() const { return phases; }
    float GetWorkProgress() const { return phases.WorkProgress(); }
    float GetLeftWorkTime() const { return phases.LeftWorkTime(); }

    bool IsProcessRawMachine() const;
    bool IsKeepInputOrderMachine() const;
    bool IsKeepInputOrderListReady() const { return !InputOrderList.empty() && !InputOrderList.Contains(0); }

    Ref<Node> GetFlyTransform() override { return node; }
    // None unless it produces from nothing for plates or food areas.
    Ref<Node> GetAnchorNode() override;
    // For its prop: where that comes to, below which node a sandwich tool hangs meanwhile, and the cup that it fills.
    Vec3 GetAnimNodePos() const;
    Ref<Node> GetAnimNodeParentNode() const;
    Ref<Animator> GetCupAnimator() const;

private:
    using enum CookComponentTypeEnum;
    static constexpr int NoSound = -1;

    DeskController& Desk() const;
    CookBoosts Boosts() const;
    void RefreshUI() const { display.RefreshUI(phases, Boosts()); }
    CookComponentTypeEnum DecideKind() const;
    void JoinProp();
    void EmptyInputSlots();
    void React(const CookStep& step);
    void AnnounceFinished();
    void AddInstantEffect();
    bool Deliver();
    void ShowBurnt();

    bool Tap(bool doScale, const CookComponent* origin);
    bool DoubleTap(bool doScale, const CookComponent* origin);
    void SwellCompanions() const;
    bool CanStartByTap() const;
    bool HasFreePlate() const;
    bool HasProduct() const;
    bool TryTurnOver();
    bool HandOn();
    int ProductOf(int phase) const { return formulas[phase] ? formulas[phase]->OutPut : 0; }
    int LastProduct() const { return ProductOf(phases.PhaseIndex - 1); }

    Ref<LevelCollection> collection;
    CookPhases phases;
    CookDisplay display;
    std::array<const FormulaConfig*, CookPhases::Count> formulas{};  // null for a phase that is absent
    bool isAutoStartMachine = false;
    bool isProcessRawFoodReadyWork = false;

    Ref<AnimComponent> prop;
    Ref<Node> bindScaleNode;
    Text audioWorkSound;
    int workSoundId = NoSound, burntSoundId = NoSound;
};

}  // namespace cooking
