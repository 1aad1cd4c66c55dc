// The order bubble of a seat: the dishes that its customer wants, the patience bar and the mood. A slot is reserved
// when the desk sends its dish off, and ticked off when that lands; the bubble goes with its last tick.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/cooking/customers/patience_stage.h"

namespace config {
struct TimelineCustomerInfo;
}

namespace cooking {

class Customer;
class LevelCollection;

class OrderFrameController : public Component {
    COMPONENT(OrderFrameController)
public:
    static constexpr float ServedScale = 1.2f;  // to which a dish grows on its way here

    struct Slot {
        int foodId;
        Ref<Node> icon;
    };
    List<Slot> FoodsMap;
    List<int> FreezedOrderFoodIndexList;  // the reserved slots, which the desk appends to
    float CurrentProcess = 1;
    Ref<cooking::Customer> Customer;

    // Where effects start.
    Ref<Node> LastPrivideFoodTs, PraiseTS, SmileTS, FoodAdventrueTransform;
    bool IsPraise = false;               // the level asks for likes
    bool IsSmileCollectionRank = false;  // an event collects the smiles of those who are served above SmileRatio
    float SmileRatio = 0;

    // When the desk is set up.
    void PreloadOrderFood(LevelCollection& collection);
    // Filled for a new customer, and still hidden.
    void Init(const TimelineCustomerInfo& timelineCustomerInfo, LevelCollection& collection,
              Ref<cooking::Customer> customer);
    void Show();
    void Hide() { node->SetActive(false); }
    bool IsShow() const { return node->IsActive(); }

    // The first slot for this food that is not reserved, or -1.
    int GetFoodIndex(int foodId) const;
    Ref<Node> GetFoodNodeByIndex(int index) const { return FoodsMap[index].icon; }
    // Ticks the slot off, if it is one for this food.
    void ProvideFood(int foodId, int foodIndex);
    // Every slot is reserved; with `relateUI`, every icon has gone.
    bool IsProvideAll(bool relateUI = false) const;
    // The foods of the reserved slots, in the order in which they were sent.
    List<int> GetDoneFoods() const;

    void SetProgress(float progress);
    void SetStage(PatienceStageEnum newStage);
    // The bar shines for a second.
    void SplashSmallFood(Function<void()> action = {});
    // The ticks that are on display stay this long from now; and again as long as they would have.
    void SetFoodCheckedDelayTime(float delayTime);
    void RevertFoodCheckedDelayTime();

    void Frame() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Cooking/Common/OrderFrame")
        Bound<Node> foodFrame{this, "FoodFrame"};
        Bound<Node> ticks{this, "Ticks"};
        Bound<Slider> greenBar{this, "ProgressBar/GreenBar"};
        Bound<Slider> yellowBar{this, "ProgressBar/YellowBar"};
        Bound<Slider> redBar{this, "ProgressBar/RedBar"};
        Bound<Node> light{this, "ProgressBar/light"};
        Bound<Image> mood{this, "Mood"};
        Bound<Node> praise{this, "praise"};
        Bound<Node> dice{this, "DiceIcon"};
        Bound<Node> smile{this, "smile"};
    };
    struct Served {
        Ref<Node> icon;
        float secondsLeft, ownSecondsLeft;
    };

    void BindOnce();
    void InitSmile();
    void FillSlots(const List<int>& foods);
    void Arrange();
    void ShowBar(Ref<Slider> bar);
    void ShowMood();
    void ShowFoodChecked(Ref<Node> icon);
    void LeaveTickOf(Ref<Node> icon);

    Parts view;
    Ref<LevelCollection> level;
    List<Served> served;
    PatienceStageEnum stage = PatienceStageEnum::E_None;
    Ref<Slider> shownBar;
    const char* shownFace = nullptr;
};

}  // namespace cooking
