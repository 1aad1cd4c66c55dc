/*
 * Draws the number of lives and the time beside it from EnergyModel. While enabled it listens for
 * ENERGY_CHANGED, and each such event sets the number at once, then redraws the time and the add
 * button through UpdateEnergyTime. That method reads the model afresh on each call and holds no
 * countdown of its own.
 */
#include "game/progress/bars/life_number.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"

namespace progress {

namespace {

Text TimeOfLives(const progress::EnergyModel& lives) {
    // Unlimited is asked first, or a full stock of lives would hide how long the unlimited time
    // still lasts.
    if (lives.IsEnergyUnlimited()) return lives.UnlimitedTimeText(lives.EnergyUnlimitedLeftTime());
    if (lives.IsEnergyFull())
        return LocalizationManager::Instance().GetLocalizedString("&key.UI_store_energy_full_text");
    return Utils::ClockText(lives.LeftAutoAddEnergyTime() / SecondMs);
}

}  // namespace

void LifeNumber::Created() {
    view.Bind(node);
    SetUp(ResourceId::Energy, view.icon, view.number);
    BindAddButtons();
}

void LifeNumber::Enabled() {
    ResBar::Enabled();
    EventDispatcher::Instance().AddEventListener(EventEnum::ENERGY_CHANGED, this, &LifeNumber::RefreshEnergyNumChanged);
    // The event tells only of later changes, so the present state is drawn here.
    UpdateEnergyTime();
}

void LifeNumber::Disabled() {
    // Existing can answer null when the dispatcher is gone, and then there is nothing to
    // unsubscribe from.
    if (EventDispatcher* bus = EventDispatcher::Existing())
        bus->RemoveEventListener(EventEnum::ENERGY_CHANGED, this, &LifeNumber::RefreshEnergyNumChanged);
    ResBar::Disabled();
}

bool LifeNumber::TypeTest(ResourceId changed) const {
    return changed == ResourceId::Energy || changed == ResourceId::Energy_Infinity;
}

int LifeNumber::CurrentCount() const { return progress::EnergyModel::Instance().EnergyNumber(); }

void LifeNumber::onAddButtonClick() { progress::EnergyNoticeController::Open(); }

void LifeNumber::RefreshEnergyNumChanged() {
    currentNumber = CurrentCount();  // or the next count would begin at a number that is long gone
    view.number->text = ToText(currentNumber);
    UpdateEnergyTime();
}

void LifeNumber::UpdateEnergyTime() {
    const auto& lives = progress::EnergyModel::Instance();
    view.timer->SetText(TimeOfLives(lives));
    view.unlimited->SetActive(lives.IsEnergyUnlimited());
    // Offered only at zero lives, and not while they are unlimited, whatever the number says.
    view.add->SetActive(!lives.IsEnergyUnlimited() && lives.EnergyNumber() == 0);
}

}  // namespace progress
