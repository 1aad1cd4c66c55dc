/*
 * Runs the order bubble of one seat, which is refilled for one customer after another. Init fills
 * the slots and leaves the bubble hidden until Show. A dish is first reserved by its index in
 * FreezedOrderFoodIndexList; ProvideFood then adds its icon to the served list, whose timers Frame
 * runs down until only a tick remains, and the last icon to go hides the bubble. SetStage chooses
 * the bar, SetProgress moves it, and ShowMood makes a face of both. Init has to come before Show
 * and the patience calls, since it sets the level and the bar they use.
 */
#include "game/cooking/customers/order_frame_controller.h"

#include "engine/assets/template.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/config/sfx_name_const.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/events/cooking_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/live/activity_type.h"
#include "game/ui/animation_utils.h"

namespace cooking {

constexpr float OneDishBubbleHeight = 90, OrderedDishStep = 76;
constexpr float BubbleAboveCounter = 170;  // its middle
constexpr float BubblePopFrom = 0.6f, BubblePopSeconds = 0.25f;
constexpr float MoodPopFrom = 1.35f, MoodPopSeconds = 0.22f;
constexpr float LandingSeconds = 0.2f;
constexpr float TickStaysSeconds = 0.8f;
constexpr float BarShinesSeconds = 1;

constexpr const char* EagerFace = "faces/mood_arrives";
constexpr const char* ContentFace = "faces/mood_orders";
constexpr const char* BoredFace = "faces/mood_waits";
constexpr const char* UpsetFace = "faces/mood_sad";
constexpr const char* AngryFace = "faces/mood_angry";
constexpr const char* ServedFace = "faces/mood_served";

static const char* FaceFor(PatienceStageEnum stage, float ratio) {
    if (stage == PatienceStageEnum::E_Angry) return AngryFace;
    if (stage == PatienceStageEnum::E_Upset) return UpsetFace;
    return ratio > EagerAbove ? EagerFace : ratio > BoredFrom ? ContentFace : BoredFace;
}

static void PopToFullSize(Ref<Node> node, float from, float seconds) {
    // A tween still running on the node would fight the new one over the scale, so it is ended
    // first.
    KillTweens(node);
    node->SetLocalScale(from);
    ScaleTo(node, 1, seconds).Ease(Ease::BackOut);
}

// --- setting up ------------------------------------------------------------------------------------------------------

void OrderFrameController::BindOnce() {
    // Both the preload and Init come through here, and whichever is first does the binding. A
    // bound root means that the public nodes are set too.
    if (view.Root()) return;
    view.Bind(node);
    PraiseTS = view.praise;
    SmileTS = view.smile;
    FoodAdventrueTransform = view.dice;
}

void OrderFrameController::PreloadOrderFood(LevelCollection& collection) {
    BindOnce();
    view.foodFrame->DestroyChildrenNow();
    GameItemPool::Instance().PreloadOrderFood(collection, view.foodFrame);
}

// The order of the steps counts: the level is stored before the smile, the slots and the layout
// read it, and a bar is chosen before SetProgress writes to it. The reserved indexes and the
// served icons belong to the previous order, so they are cleared before the slots are filled anew.
void OrderFrameController::Init(const TimelineCustomerInfo& timelineCustomerInfo, LevelCollection& collection,
                                Ref<cooking::Customer> customer) {
    BindOnce();
    Hide();
    level = &collection;
    Customer = customer;
    FreezedOrderFoodIndexList.clear();
    served.clear();

    view.light->SetActive(false);
    IsPraise = collection.CopyConfig.LevelPassType == LevelPassType::Like;
    PraiseTS->SetActive(IsPraise);
    Ref<FoodAdventureInLevel> adventure = InLevelEvents::Instance().FoodAdventure.OpenOrNot();
    FoodAdventrueTransform->SetActive(adventure && adventure->CanShowCoin(*customer));
    InitSmile();

    auto& record = GameBIManager::Instance().LevelInfo;
    record.customerOrder += 1;
    record.foodOrder += timelineCustomerInfo.Foods.size();

    FillSlots(timelineCustomerInfo.Foods);
    Arrange();
    // No stage yet, so the green bar is chosen by hand, and the face follows the full ratio until
    // the first SetStage.
    stage = PatienceStageEnum::E_None;
    ShowBar(view.greenBar);
    SetProgress(1);
}

void OrderFrameController::InitSmile() {
    // The previous customer's smile is a child of this node and would otherwise stay beside the
    // new one.
    SmileTS->DestroyChildrenNow();
    Ref ranking = InLevelEvents::Instance().RankingOf(*level);
    // No ranking, or a ranking without a least patience, both mean that no smile is offered to
    // this customer.
    std::optional<float> least = ranking ? ranking->SmilePatience() : std::nullopt;
    IsSmileCollectionRank = least.has_value();
    SmileRatio = least.value_or(0);
    SmileTS->SetActive(IsSmileCollectionRank);
    if (!IsSmileCollectionRank) return;
    if (Ref<Template> smile = ResourcesManager::Instance().LoadResource<Template>(
            "Prefabs/UI/Cooking/CollectChallenge/CollectChallengeFlySmile"))
        smile->Create(SmileTS)->SetActive(true);
}

void OrderFrameController::FillSlots(const List<int>& foods) {
    // The icons come from a pool and may be used again, so each is handed back hidden, at full
    // size and without a landing tween that could run on into the next order.
    for (const Slot& slot : FoodsMap) {
        KillTweens(slot.icon);
        slot.icon->SetLocalScale(1);
        slot.icon->SetActive(false);
    }
    FoodsMap.clear();
    view.ticks->DestroyChildrenNow();
    for (int foodId : foods) {
        const FoodConfig* food = level->MapConfigSet->GetFoodConfigByFoodId(foodId);
        // An unknown food gets no slot, so slot indexes count the known foods only: if the first
        // of two is unknown, the second has index 0.
        if (!food) continue;
        Ref<Node> icon = GameItemPool::Instance().GetOrderFoodClone(*level, view.foodFrame, *food);
        FoodHelper::InitFoodNode(*level, foodId, icon);
        icon->SetActive(true);
        FoodsMap.push_back({foodId, icon});
    }
}

// The template is a bubble left of the head. For the other side it is turned over, and its pictures are turned back.
void OrderFrameController::Arrange() {
    // One dish, or none, adds nothing. Three dishes add 152, which makes the bubble 242 high and
    // puts the icons at 76, 0 and -76.
    float furtherDishes = OrderedDishStep * float(std::max(FoodsMap.size() - 1, 0));
    float height = OneDishBubbleHeight + furtherDishes;
    node->SetHeight(height);
    // The pivot is a share of the height, so the division keeps the middle 170 above the node's
    // position however tall the bubble is. A height of 242 gives about -0.2.
    node->SetPivot({0.5f, 0.5f - BubbleAboveCounter / height});
    for (int i = 0; i < FoodsMap.size(); ++i)
        FoodsMap[i].icon->SetLocalPosition({0, furtherDishes / 2 - OrderedDishStep * float(i), 0});

    Vec3 turn{0, level->WorldMapConfig->OrderFlipX ? 0 : 180.0f, 0};
    for (Ref<Node> part : List<Ref<Node>>{node, view.foodFrame, view.ticks, PraiseTS, view.mood->node})
        part->SetLocalEuler(turn);
}

void OrderFrameController::Show() {
    level->StartTimeoutAfterFirstCustomerShowOrder = true;
    node->SetActive(true);
    PopToFullSize(node, BubblePopFrom, BubblePopSeconds);
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::CustomerShowOrder));
    AudioLogicManager::Instance().PlaySound(SfxNameConst::order_show);
}

// --- the order -------------------------------------------------------------------------------------------------------

int OrderFrameController::GetFoodIndex(int foodId) const {
    // A food ordered twice has two slots: for {5, 5, 7} with slot 0 reserved, food 5 gives 1, and
    // with slots 0 and 1 reserved it gives -1.
    for (int i = 0; i < FoodsMap.size(); ++i)
        if (FoodsMap[i].foodId == foodId && !FreezedOrderFoodIndexList.Contains(i)) return i;
    return -1;
}

// The two answers differ while dishes are on their way or their ticks are still on display: by
// then everything may be reserved although icons are visible.
bool OrderFrameController::IsProvideAll(bool relateUI) const {
    if (!relateUI) return FreezedOrderFoodIndexList.size() == FoodsMap.size();
    for (const Slot& slot : FoodsMap)
        if (slot.icon->IsActive()) return false;
    return true;
}

List<int> OrderFrameController::GetDoneFoods() const {
    List<int> foods;
    for (int slot : FreezedOrderFoodIndexList) foods.push_back(FoodsMap[slot].foodId);
    return foods;
}

void OrderFrameController::ProvideFood(int foodId, int foodIndex) {
    // Index and food must both fit the present slots, so a delivery that does not belong to this
    // order changes nothing.
    if (foodIndex < 0 || foodIndex >= FoodsMap.size() || FoodsMap[foodIndex].foodId != foodId) return;
    Ref<Node> icon = LastPrivideFoodTs = FoodsMap[foodIndex].icon;
    // The time starts with the landing, not with the tick: of the 0.8 seconds, 0.2 go to shrinking
    // back to full size, which leaves the tick about 0.6. The entry also has to be in the list
    // before ShowMood counts it.
    served.push_back({icon, TickStaysSeconds, TickStaysSeconds});
    icon->SetLocalScale(ServedScale);
    ScaleTo(icon, 1, LandingSeconds).OnComplete(this, [this, icon] { ShowFoodChecked(icon); });
    ShowMood();
}

void OrderFrameController::ShowFoodChecked(Ref<Node> icon) {
    // The tick is a child of the icon, so the icon itself stays active and only its other children
    // are hidden.
    for (Ref<Node> child : icon->Children()) {
        bool isTick = child->Name() == "Checked";
        child->SetActive(isTick);
        if (Ref<Image> image = isTick ? child->Get<Image>() : nullptr)
            image->sprite = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", "icon_checked2");
    }
    AudioLogicManager::Instance().PlaySound(SfxNameConst::order_get);
    GameBIManager::Instance().LevelInfo.foodComplete += 1;
}

void OrderFrameController::SetFoodCheckedDelayTime(float delayTime) {
    // Dishes whose time has run out are passed over, so a longer delay does not start them again.
    // Their own time is left alone for the way back.
    for (Served& dish : served)
        if (dish.secondsLeft > 0) dish.secondsLeft = delayTime;
}

void OrderFrameController::RevertFoodCheckedDelayTime() {
    // The own time ran on meanwhile. A dish with 0.5 left that was held for 5 seconds and is
    // reverted after 1 has nothing left, and its icon goes in the next frame.
    for (Served& dish : served) dish.secondsLeft = dish.ownSecondsLeft;
}

void OrderFrameController::Frame() {
    if (!level) return;
    if (level->LevelResult.IsPlayedOut()) return Hide();
    float seconds = Engine::Current().clock.frameTime;
    for (Served& dish : served) {
        if (dish.ownSecondsLeft > 0) dish.ownSecondsLeft -= seconds;
        // The icon goes in a frame after its time has run out. The test for an active icon makes
        // that happen once for each dish, although its entry stays in the list for the mood.
        if (dish.secondsLeft > 0) {
            dish.secondsLeft -= seconds;
        } else if (dish.icon->IsActive()) {
            dish.icon->SetActive(false);
            LeaveTickOf(dish.icon);
            // The icon has to be hidden before this test, which looks at visible icons. Dishes not
            // yet served keep theirs, so the bubble stays for them.
            if (IsProvideAll(true)) Hide();
        }
    }
}

void OrderFrameController::LeaveTickOf(Ref<Node> icon) {
    // Hiding the icon hides its tick with it, so a copy takes the same place under another parent.
    // It stays until the slots are filled again.
    if (Ref<Node> tick = icon->Find("Checked")) tick->CopyInto(view.ticks)->SetLocalPosition(icon->LocalPosition());
}

// --- patience --------------------------------------------------------------------------------------------------------

void OrderFrameController::SetProgress(float progress) {
    // Kept so that ShowBar can give the same value to another bar when the stage changes.
    CurrentProcess = progress;
    shownBar->SetValueQuietly(progress);
    // Once the last dish is reserved the smile stays as it is, even if patience drops below the
    // ratio while the dish is on its way.
    if (IsSmileCollectionRank && !IsProvideAll(false)) SmileTS->SetActive(progress >= SmileRatio);
    ShowMood();
}

void OrderFrameController::SetStage(PatienceStageEnum newStage) {
    stage = newStage;
    PraiseTS->SetActive(stage == PatienceStageEnum::E_Happy && IsPraise && !IsProvideAll(false));
    if (stage == PatienceStageEnum::E_Happy)
        ShowBar(view.greenBar);
    else if (stage == PatienceStageEnum::E_Angry)
        ShowBar(view.redBar);
    else if (stage != PatienceStageEnum::E_None)
        ShowBar(view.yellowBar);
}

// The bar that comes into view did not follow the progress while it was hidden, so it gets the
// current value here.
void OrderFrameController::ShowBar(Ref<Slider> bar) {
    for (Ref<Slider> each : List<Ref<Slider>>{view.greenBar, view.yellowBar, view.redBar})
        each->node->SetActive(each == bar);
    shownBar = bar;
    shownBar->SetValueQuietly(CurrentProcess);
}

void OrderFrameController::ShowMood() {
    // Counts dishes that have been handed over, not reserved ones, so the served face waits for
    // the last of them.
    const char* face = served.size() == FoodsMap.size() ? ServedFace : FaceFor(stage, CurrentProcess);
    // Compares pointers, not texts, which works because each face comes from one of the constants
    // above. SetProgress may therefore call this often without restarting the pop.
    if (std::exchange(shownFace, face) == face) return;
    view.mood->SetSprite(face);
    if (IsShow()) PopToFullSize(view.mood->node, MoodPopFrom, MoodPopSeconds);
}

void OrderFrameController::SplashSmallFood(Function<void()> action) {
    // A bubble that is not live runs the action at once. Otherwise the action waits until the
    // light has gone out.
    if (!IsLive()) return action();
    view.light->SetActive(true);
    Start(CommonUtils::DelayWork(BarShinesSeconds, [this, action] {
        view.light->SetActive(false);
        action();
    }));
}

}  // namespace cooking
