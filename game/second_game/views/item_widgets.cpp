/*
 * Shows items on nodes that a view already has: a reward's icon and count, and the button of a
 * prop in a level. The button has to be given its item by Initialize before it is tapped or
 * refreshed; that call also subscribes it to events, whose handlers redraw the parts concerned,
 * until Dispose takes it off again. A tap uses one of the prop, or offers to buy it when there is
 * none. Whether it is free is not stored in a field but read from the badge node.
 */
#include "game/second_game/views/item_widgets.h"

#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/guidance/brenvik_guide.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/reward_lists.h"
#include "game/ui/clicks.h"

namespace second_game {

void RewardWidget::SetValue(const Brenvik::Item& item) {
    // SetSprite clears Value, so the item is set after it. Only its address is kept: the item has
    // to outlive its use here.
    SetSprite(ItemSprite(item.Id));
    Value = &item;
}

void RewardWidget::SetValue(TextView atlas, TextView name) { SetSprite(ResTool::GetSprite(atlas, name)); }

void RewardWidget::SetSprite(Ref<Sprite> sprite) {
    Value = nullptr;
    icon->sprite = sprite;
}

// The text depends on Value, so SetValue goes first; after a bare sprite it is made without an
// item.
void RewardWidget::SetNum(int num) { SetNum(RewardCountText(Value, num)); }

// --- a prop's button -------------------------------------------------------------------------------------------------

template <class Event>
using Bus = Brenvik::EventDispatcher<Event>;

void InGameItemWidget::Created() {
    OnClick(node->Get<Button>(), this, &InGameItemWidget::OnTap, false);
    node->Find("VFX_iconBoom")->SetActive(false);
}

void InGameItemWidget::Initialize(const Brenvik::Item& item, int unlockLevel, int currentLevelId) {
    Item = &item;
    unlocksAt = unlockLevel;
    // For a prop that unlocks at level 5, level 4 is locked, level 5 is locked until the save
    // lists the prop, and level 6 is not locked by this.
    forcedLock = currentLevelId < unlockLevel ||
                 (currentLevelId == unlockLevel && !BrenvikEnv::Save().UnlockedProps.Contains(item.Id));
    RefreshUI();
    Bus<GameEvent::KnapsackChanged>::AddListener({this, &InGameItemWidget::OnKnapsackChanged});
    Bus<GameEvent::PropAdShowChanged>::AddListener({this, &InGameItemWidget::OnPropAdShowChanged});
    Bus<GameEvent::PropUnlockedEvent>::AddListener({this, &InGameItemWidget::OnPropUnlocked});
    BrenvikCurrency::Instance().OnCurrencyChanged.Add(this, &InGameItemWidget::OnCurrencyChanged);
}

// Each removal mirrors a subscription in Initialize, with the same object and method; a new event
// there needs its line here.
void InGameItemWidget::Dispose() {
    Bus<GameEvent::KnapsackChanged>::RemoveListener({this, &InGameItemWidget::OnKnapsackChanged});
    Bus<GameEvent::PropAdShowChanged>::RemoveListener({this, &InGameItemWidget::OnPropAdShowChanged});
    Bus<GameEvent::PropUnlockedEvent>::RemoveListener({this, &InGameItemWidget::OnPropUnlocked});
    BrenvikCurrency::Instance().OnCurrencyChanged.RemoveAll(this);
}

void InGameItemWidget::OnKnapsackChanged(const GameEvent::KnapsackChanged& event) {
    if (event.ItemID == Item->Id) RefreshCount(false);
}

void InGameItemWidget::OnPropUnlocked(const GameEvent::PropUnlockedEvent& event) {
    if (event.ItemId != Item->Id) return;
    forcedLock = false;
    RefreshUI();
}

void InGameItemWidget::OnCurrencyChanged(int itemId) {
    if (itemId == Item->Id) RefreshCount(IsFree());
}

// A template may lack the badge, and then the prop never counts as free.
bool InGameItemWidget::IsFree() const { return node->Find("Normal/Free") && node->Find("Normal/Free")->IsActive(); }

void InGameItemWidget::ShowFree(bool isFree) {
    if (Ref<Node> badge = node->Find("Normal/Free")) badge->SetActive(isFree);
}

void InGameItemWidget::RefreshUI() {
    // The unlock event clears only forcedLock; the level that the player has reached must still
    // allow the prop.
    bool isLocked = forcedLock || !BrenvikEnv::IsArriveLevel(unlocksAt);
    node->Find("Normal")->SetActive(!isLocked);
    node->Find("Lock")->SetActive(isLocked);
    if (!isLocked) return RefreshGuidance();
    node->Find("Lock/Text")->Get<Label>()->text = Format("Lv {0}", unlocksAt);
}

// It is free for as long as its lesson is due.
void InGameItemWidget::RefreshGuidance() {
    using enum Brenvik::ItemEffectType;
    using Brenvik::Global;
    // Pairs each effect with its lesson and the config field that holds its unlock level. An
    // effect that is not listed is never free.
    constexpr std::tuple<Brenvik::ItemEffectType, TextView, int Global::*> Lessons[] = {
        {Magnet, "MagnetGuidanceHandler", &Global::MagnetUnlockLevel},
        {Broom, "BroomGuidanceHandler", &Global::BroomUnlockLevel},
        {Wind, "WindGuidanceHandler", &Global::WindUnlockLevel},
        {AddOneSlot, "AddOneSlotGuidanceHandler", &Global::AddOneSlotUnlockLevel}};
    if (!PlayOne::GetCurrentActive()) return;
    const Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    bool isFree = false;
    for (auto [effect, lesson, level] : Lessons)
        if (global && effect == Item->EffectType())
            isFree = BrenvikEnv::IsAtLevel(global->*level) && !GuidanceModel::IsGuidanceCompleted(lesson);
    ShowFree(isFree);
    RefreshCount(isFree);
}

// With a count of 0 and not free, "0" and AddBtn are shown; with 3, only the number on its
// background. RVBtn needs a count of 0 and a running level that allows the ad.
void InGameItemWidget::RefreshCount(bool freeObjEnabled) {
    int count = BrenvikItem::GetCount(Item->Id);
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    node->Find("Normal/NumberText")->Get<Label>()->text = ToText(count);
    node->Find("Normal/NumberText")->SetActive(!freeObjEnabled);
    node->Find("Normal/NumberBG")->SetActive(!freeObjEnabled);
    node->Find("Normal/AddBtn")->SetActive(count == 0 && !freeObjEnabled);
    node->Find("Normal/RVBtn")->SetActive(count == 0 && level && level->CanShowPropAd());
}

void InGameItemWidget::OnTap() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    if (node->Find("Lock")->IsActive() || !level || level->CurrentStatus() != PlayOneStatus::Playing ||
        level->IsOverSpace())
        return;
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    if (BrenvikItem::GetCount(Item->Id) == 0) {
        // The answer comes through a callback, so the widget and the level are checked again
        // before they are touched.
        auto bought = [widget = Ref(this), level](bool byAd) {
            if (!widget || !level) return;
            PlayOne::PropCounts& counts = level->Props[widget->Item->EffectType()];
            ++(byAd ? counts.boughtByVideo : counts.bought);
            // Tapping again uses what was just bought, and passes all the checks above once more.
            widget->OnTap();
        };
        return bridge.PopupBuyItem(Item, bought, level->CanShowPropAd(), eAdvertiseRe::PlayOneBuyProp);
    }
    // The prop is paid for only once its effect was applied; a refused one costs nothing and is
    // not counted as used.
    if (bridge.ApplyItemEffect(Item, false)) {
        BrenvikItem::Cost(Item->Id, 1, Format("PlayLevel:{0}", level->LevelId()));
        RefreshCount(false);
        ++level->Props[Item->EffectType()].used;
    }
    ShowFree(false);
}

void InGameItemWidget::EnableClick(bool value) { node->Get<Button>()->interactable = value; }

void InGameItemWidget::PlayTip(bool show) {
    Ref<Animator> tip = node->Find("Normal")->Get<Animator>();
    if (tip && node->Get<Button>()->interactable) tip->Play(show ? "hint" : "Idle");
}

void InGameItemWidget::PlayAddAnimation() {
    // An earlier run must not go on, or its end would switch off the effect of the new one
    // halfway.
    adding.Stop();
    adding = Start(ShowAdded());
}

Routine InGameItemWidget::ShowAdded() {
    Ref<Animator> animator = node->Get<Animator>();
    animator->Play("add");
    node->Find("VFX_iconBoom")->SetActive(true);
    // The length is that of the state just started, so it is asked for after Play.
    co_await Seconds(animator->StateSeconds());
    animator->Play("normal");
    node->Find("VFX_iconBoom")->SetActive(false);
}

}  // namespace second_game
