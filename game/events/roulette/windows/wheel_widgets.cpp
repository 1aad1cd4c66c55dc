/*
 * Draws and turns the wheel that both roulettes share, and ties the entry buttons, the balloon and
 * the coin bar to their models. Positions count from 0 in code, while slot nodes and clips are
 * named from 1. A controller fills the wheel with ShowSlot, sets its rest with RestOn, and learns
 * from SpinTo's callback when it has stopped. The balloon takes its data from whichever window
 * opens it, so it needs no knowledge of which roulette that is.
 */
#include "game/events/roulette/windows/wheel_widgets.h"

#include "engine/motion/clip_events.h"
#include "game/events/roulette/roulette_reports.h"
#include "game/events/roulette/windows/roulette_draw_controller.h"
#include "game/events/roulette/windows/roulette_draw_new_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/res_util.h"

namespace events::roulette {

// --- the wheel -------------------------------------------------------------------------------------------------------

void Wheel::ShowSlot(int position, Ref<Sprite> icon, const Text& count, bool isBigReward) {
    Ref<Node> slot = SlotAt(position);
    slot->Find("Icon")->Get<Image>()->sprite = icon;
    Ref<Node> amount = slot->Find("CountText");  // a prize of several things has none
    amount->SetActive(!count.IsEmpty());
    amount->Get<Label>()->text = count;
    slot->Find("BigRewardGroup")->SetActive(isBigReward);
}

// Turns only the colours, by one slot's angle for each position; the icons stay where they are.
// Were there 8 slots, position 3 would give 360 / 8 * 3 = 135 degrees.
void Wheel::RestOn(int restingSlot) {
    view.colours->SetLocalRotation(Quat::Euler({0, 0, 360.0f / SlotsOnAWheel * float(restingSlot)}));
}

void Wheel::SpinTo(int position, Function<void()> stopped) {
    // Listens before the clip starts, so that its end can't be missed.
    HearClipEvent(this, "End", std::move(stopped));
    // Each position has a clip of its own: position 0 plays RouletteDraw_Rotate01.
    view.animator->Play(Format("RouletteDraw_Rotate0{0}", position + 1));
    clatter = AudioLogicManager::Instance().PlaySound("sfx_ui_roulettedraw_start", false);
}

// Its event may end meanwhile.
void Wheel::Disabled() {
    // Asks for the manager only if it exists, as the wheel may be disabled while the game is
    // shutting down.
    if (AudioLogicManager* audio = AudioLogicManager::Existing()) audio->StopSoundById(clatter);
}

// --- the balloon -----------------------------------------------------------------------------------------------------

void RouletteDrawTipBoxController::Open(const Data& data, Ref<Node> target) {
    // It opens by itself too, perhaps just after a tap.
    if (UIManager::GetOpenedWindow<RouletteDrawTipBoxController>()) return;
    Ref tip = UIManager::OpenWindow<RouletteDrawTipBoxController>(data.path);
    // Filled in after the window has been made, so nothing that runs during opening may rely on
    // it.
    tip->data = data;
    tip->PointAt(target);
    if (!data.msg.IsEmpty()) tip->MsgText->SetText(data.msg);
}

void RouletteDrawTipBoxController::PrivateAwake() {
    BindSentence();
    BindEvent("Input/Image/StartButton", &RouletteDrawTipBoxController::OnStart);
}

// Both windows go first. The callback therefore holds copies of the event and the way back, and
// not the balloon itself.
void RouletteDrawTipBoxController::OnStart() {
    Disappear();
    if (data.wheelWindow) data.wheelWindow->Disappear();
    RemindOfRebuildingThen([event = data.event, openWheel = data.openWheel] {
        // The way back is set before the level window opens.
        LevelPropertyController::ReturnTo(event, openWheel);
        CookingDataUtils::OpenCookingStart(-1);
    });
}

// --- the buttons -----------------------------------------------------------------------------------------------------

Ref<Node> RouletteDrawButtonController::Create(Ref<Node> parent, EActivityType) {
    // Checked before the report, so a button that is never made isn't counted as shown.
    if (!Roulette().IsActivityOpened()) return nullptr;
    Roulette().SendShowEntryBI();
    Ref button = CreateFrom<RouletteDrawButtonController>(Roulette().GetResFolder() + "/RouletteDrawButton", parent);
    button->RefreshOn(EventEnum::RefreshRouletteDraw);
    return button->node;
}

void RouletteDrawButtonController::OnTap() {
    ReportEntered(Roulette());
    RouletteDrawController::Open();
}

Ref<Node> RouletteDrawNewButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!NewRoulette().IsActivityOpened()) return nullptr;
    NewRoulette().SendShowEntryBI();
    Ref button =
        CreateFrom<RouletteDrawNewButtonController>(NewRoulette().GetResFolder() + "/RouletteDrawNewButton", parent);
    // Listens to the same event as the other roulette's button, so one dispatch refreshes both.
    button->RefreshOn(EventEnum::RefreshRouletteDraw);
    return button->node;
}

void RouletteDrawNewButtonController::ShowState() {
    int wins = NewRoulette().GetCurrentProgress(), needed = NewRoulette().GetTotalProgress();
    // The cast keeps the fraction: 3 wins of 5 give 0.6, where whole numbers would give 0.
    node->Find("Root/Slider")->Get<Slider>()->SetValue(float(wins) / needed);
    node->Find("Root/Slider/TimeText")->Get<Label>()->text = Format("{0}/{1}", wins, needed);
}

void RouletteDrawNewButtonController::OnTap() {
    ReportEntered(NewRoulette());
    RouletteDrawNewController::Open();
}

// --- the bar ---------------------------------------------------------------------------------------------------------

void RouletteDrawNum::Created() {
    // Has to come before the icon is set, since it provides both the image and the resourceId read
    // below.
    SetUp(Roulette().GetResourceId(), node->Find("BgImage/__Image")->Get<Image>(),
          node->Find("BgImage/__NumberText")->Get<Label>());
    Icon()->sprite = ResUtil::GetIcon(resourceId);
}

}  // namespace events::roulette
