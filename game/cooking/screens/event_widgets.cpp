/*
 * Sets up the event widgets of an attempt and holds the level while they announce themselves. Init
 * clears what the last attempt left, makes the counters and starts Announce, which shows a streak
 * or mystery box widget, the combo master's display, or both in turn. Each pause made here ends in
 * ResumeOnceFree, which waits until no popup or tutorial needs the level held. During play, the
 * screen passes on finished orders and combos, which reach candyCounter and the combo master's
 * sign if there are any.
 */
#include "game/cooking/screens/event_widgets.h"

#include "engine/assets/template.h"
#include "engine/ui/canvas.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/boost_icons.h"
#include "game/cooking/screens/effect_flights.h"
#include "game/core/debug_util.h"
#include "game/framework/my_main.h"
#include "game/live/activity_type.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr float StreakWidgetSeconds = 2.5f;
constexpr float DiceFlightSeconds = 1;
constexpr int ComboMasterDisplayOrder = 5;

void EventWidgets::Init(Ref<LevelCollection> levelCollection, Ref<BoostIcons> icons) {
    level = levelCollection;
    boostIcons = icons;
    // Stops before the widgets go: an Announce of the last attempt that still waits would
    // otherwise run on beside the new one.
    StopRoutines();
    for (Ref<Node> widget : {streakWidget, candyCounter, smiles.Root()})
        if (widget) widget->DestroyNow();
    ClearComboMaster();

    CreateCounters();
    // A level with an activity timeline begins without announcements, so Init leads to no pause
    // there.
    if (!level->IsUseActivityTimeline()) Start(Announce());
}

// --- counters --------------------------------------------------------------------------------------------------------

void EventWidgets::CreateCounters() {
    InLevelEvents& open = InLevelEvents::Instance();
    view.dice->SetActive(bool(open.FoodAdventure.IfOpen()));
    ShowDiceCount();

    if (Ref ranking = open.RankingOf(*level); ranking && ranking->CollectsSmiles())
        smiles.Bind(CreateFromTemplate(SmileParts::TemplatePath, view.smilePoint));

    if (Ref<HalloweenCandyInLevel> candy = open.HalloweenCandy.IfOpen())
        candyCounter = candy->CreateCounter(*level, view.candyPoint);
}

// Needs a level that collects smiles, since CreateCounters binds the label only for one.
// SmileCounter tells whether it did.
void EventWidgets::ShowSmileCount() { smiles.count->text = ToText(level->LevelResult.CurrentSmileCount); }

void EventWidgets::ShowDiceCount() {
    if (Ref<FoodAdventureInLevel> adventure = InLevelEvents::Instance().FoodAdventure.IfOpen())
        view.diceCount->text = ToText(adventure->OutputCoinNum());
}

void EventWidgets::OnOrderFinish(const Customer& customer) {
    Ref<HalloweenCandyInLevel> candy = InLevelEvents::Instance().HalloweenCandy.IfOpen();
    // The counter is made only in Init, so an event that opens during play has none for its
    // candies to fly to.
    if (candy && candyCounter) candy->FlyCandy(*level, customer);
}

void EventWidgets::FlyFoodAdventureCoin(Ref<Node> source, Function<void()> landed) {
    GameItemPool::Instance().TryInitFoodAdventure();
    Ref<EffectFlights> flights = node->Get<EffectFlights>();
    // The number is read at the landing and not at the start, so it changes when the flight
    // arrives.
    auto land = [this, landed] {
        ShowDiceCount();
        landed();
    };
    try {
        flights->Fly(GameTemplateEnum::FlyFoodAdventrue, source, view.dice, flights->DrawBend(), DiceFlightSeconds,
                     land);
    } catch (const Error&) {
        // The event has closed meanwhile, or its art is missing: the order goes on without the flight.
    }
}

// --- at the start ----------------------------------------------------------------------------------------------------

Routine EventWidgets::Announce() {
    co_await NextFrame();
    streakWidget = CreateWinStreakWidget();
    if (!streakWidget) {
        Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen();
        // Asked beforehand, because CheckComboMaster resumes the level if the master doesn't
        // apply, and on this path nothing here has paused it yet.
        if (master && master->AppliesTo(level->LevelId)) CheckComboMaster();
        co_await NextFrame();
        // If the box has something to announce, the level is held for it and CheckComboMaster runs
        // a second time afterwards, which builds the master's display anew.
        streakWidget = CreateMysteryBoxWidget();
    }
    if (streakWidget) co_await HoldLevelForStreak();
}

// Of several buffs it announces the first. A bought try of the continuous pass begins without them.
Ref<Node> EventWidgets::CreateWinStreakWidget() const {
    Ref<WinStreakInLevel> streak = InLevelEvents::Instance().WinStreak.IfOpen();
    if (!streak) return nullptr;
    // Small food comes before all buffs of BuffMap and needs no entry in the level's BoostIds. The
    // others count only if the level also has the boost.
    if (streak->IsHaveBuff(BoostTypeEnum::SmallFood)) return streak->CreateSmallFoodWidget(node);
    for (auto& [boost, icon] : boostIcons->BuffMap)
        if (streak->IsHaveBuff(boost) && level->BoostIds.Contains(boost))
            return streak->CreateBuffWidget(node, *level, boost, icon);
    return nullptr;
}

Ref<Node> EventWidgets::CreateMysteryBoxWidget() const {
    Ref<MysteryBoxInLevel> box = InLevelEvents::Instance().MysteryBox.IfOpen();
    return box && box->IsHaveBuff(BoostTypeEnum::SmallFood) ? box->CreateSmallFoodWidget(node) : nullptr;
}

// Only begins the pause. CheckComboMaster ends it, at once or after the master's display, so that
// call must stay last.
Routine EventWidgets::HoldLevelForStreak() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    co_await Seconds(StreakWidgetSeconds);
    CheckComboMaster();
}

// --- the combo master ------------------------------------------------------------------------------------------------

static bool IsPopupOpen() {
    // The list can hold empty entries and closed windows, so both are ruled out before the type is
    // asked.
    return std::ranges::any_of(UIManager::Instance().AllUIWindows(), [](const auto& entry) {
        Ref<UIWindow> window = entry.value;
        return window && window->IsWindowOpened() && window->WindowType() == UIWindowType::Popup;
    });
}

// Pauses don't nest: the level would run behind a notice, the pause window or a tutorial that holds it as well.
static Routine ResumeOnceFree() {
    while (IsPopupOpen() || MyMain::myGame().GameGuideMgr->HasMask()) co_await NextFrame();
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameResume);
}

// Resumes the level: at once, or when its display has played.
void EventWidgets::CheckComboMaster() {
    // The field holds one widget at a time, so an earlier display or sign has to go before a new
    // one takes its place.
    ClearComboMaster();
    Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen();
    bool applies = master && master->AppliesTo(level->LevelId);
    // An open event is told of the level even if it doesn't apply to it.
    if (master) master->OnEnterLevel(applies);
    if (!applies) return void(Start(ResumeOnceFree()));

    comboMasterWidget =
        master->CreateDisplay(node, level->LevelId, OwnedCall(this, &EventWidgets::ShowComboMasterSign));
    if (Ref<Canvas> canvas = comboMasterWidget->Get<Canvas>()) canvas->order = ComboMasterDisplayOrder;
    // After a streak the level is paused already. As pauses don't nest, the single resume in
    // ShowComboMasterSign is enough for both.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
}

void EventWidgets::ShowComboMasterSign() {
    ClearComboMaster();
    // The event may have closed while its display played. There is no sign then, but the level
    // must still resume, so that call stands outside the condition.
    if (Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen()) {
        ComboMasterInLevel::Sign sign = master->CreateSign(view.comboMasterPoint, level->LevelId);
        comboMasterWidget = sign.node;
        comboMasterWidget->SetLocalScale(1);
        onAddCombo = sign.onAddCombo;
    }
    Start(ResumeOnceFree());
}

void EventWidgets::ClearComboMaster() {
    DebugUtil::Log("ComboMaster:ClearComboMaster");
    // The callback came with the sign, so it is dropped along with it and OnComboChanged falls
    // silent.
    onAddCombo = {};
    if (comboMasterWidget) comboMasterWidget->Destroy();
}

// Also reached when the screen resets its combo in Init, where there is no sign yet and nothing
// happens. The sign gets MaxComboRecord, not the count that the bars show.
void EventWidgets::OnComboChanged() {
    if (onAddCombo) onAddCombo(level->ComboMgr->MaxComboRecord, /*doesSoundPlay=*/true);
}

}  // namespace cooking
