/*
 * Shows the challenge's lives on a button and sells more of them for diamonds. Both the button and
 * the window read the energy model afresh in Frame, so refills and purchases appear without being
 * announced. AreLivesOnSale guards the way into the window and the purchase itself.
 */
#include "game/events/no_die/map/challenge_lives.h"

#include "engine/motion/animator.h"
#include "game/core/utils/utils.h"
#include "game/events/no_die/map/challenge_map.h"
#include "game/events/no_die/no_die_challenge_energy_model.h"
#include "game/store/store_ui_controller.h"

namespace events::no_die {

// The model counts in milliseconds, the clock text in seconds.
static Text TimeToNextLife() { return Utils::ClockText(ChallengeLives().LeftAutoAddEnergyTime() / SecondMs); }

// Or else the player is told why not.
static bool AreLivesOnSale() {
    // The end of the event outweighs full lives: when both hold, the player is told that the event
    // is over.
    bool isOpen = Challenge().IsActivityOpened(), areFull = ChallengeLives().IsEnergyFull();
    if (!isOpen || areFull) TellPlayer(isOpen ? "&key.UI_nodie_ticket_full_text" : "&key.UI_activity_ended_notice");
    return isOpen && !areFull;
}

void NoDieChallengeEnergyButtonController::Created() {
    EnergyNumText = node->Find("EnergyText")->Get<Label>();
    OnClick(node->Find("TopEnergyBT")->Get<Button>(), this, &NoDieChallengeEnergyButtonController::OnClickEnergyBtn);
    // Has to precede the first Frame, so that lives gained meanwhile count as the starting number
    // and not as a gain to animate.
    ChallengeLives().AutoAddEnergy();
    Frame();
}

void NoDieChallengeEnergyButtonController::Frame() {
    int lives = ChallengeLives().EnergyNumber();
    // Plays only on a gain, such as from 2 to 3. The initial -1 keeps the first drawing still.
    if (lives > shown && shown >= 0) node->Get<Animator>()->Play("NoDieChallenge_Aim_MainUI_Top_energy");
    // Without a life the text is a countdown and is rewritten every frame; otherwise it changes
    // only with the number.
    if (lives < 1)
        EnergyNumText->text = TimeToNextLife();
    else if (lives != shown)
        EnergyNumText->text = Format("{0}/{1}", lives, ChallengeLives().MaxEnergy());
    shown = lives;
}

void NoDieChallengeEnergyButtonController::OnClickEnergyBtn() {
    if (AreLivesOnSale()) NoDieChallengeBuyEnergyController::Open();
}

void NoDieChallengeBuyEnergyController::Open() {
    OpenOfChallenge<NoDieChallengeBuyEnergyController>("NoDieChallengeBuyEnergy");
}

void NoDieChallengeBuyEnergyController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &NoDieChallengeBuyEnergyController::Disappear);
    BindEvent(view.buy, &NoDieChallengeBuyEnergyController::OnButtonBuyWithDiamondClick);
    view.price->text = ToText(Challenge().GetActivityConfig().EnergyGemPrice);
    Frame();
}

void NoDieChallengeBuyEnergyController::Frame() {
    view.lives->text = ToText(ChallengeLives().EnergyNumber());
    view.timer->SetActive(!ChallengeLives().IsEnergyFull());
    view.time->text = TimeToNextLife();
}

void NoDieChallengeBuyEnergyController::OnButtonBuyWithDiamondClick() {
    // Asked again here, because the lives may have refilled or the event ended while the window
    // stood open.
    if (!AreLivesOnSale()) return;
    // A purchase that fails leads to the store and leaves this window open beneath it.
    ChallengeLives().BuyEnergyWithDiamond() ? Disappear() : StoreUIController::Open({});
}

}  // namespace events::no_die
