// The new roulette: a few wins earn a free spin, and after that one spin of a better wheel is for sale. What the player
// has spent so far decides once which variant he gets.
#pragma once

#include "game/events/roulette/roulette_configs.h"
#include "game/events/roulette/wheel_event.h"
#include "game/save/events/lottery_records.h"

namespace events::roulette {

// Saved. Animating lasts from the free spin until the window has turned to the better wheel.
enum class RouletteDrawState { Locked, Free, Animating, Purchase };

class RouletteDrawNewActivityModel : public Singleton<RouletteDrawNewActivityModel>, public WheelEvent {
public:
    using Slot = RouletteDrawNewActivityRewardConfig;

    bool IsActivityOpened() override {
        return ActivityEntity::IsActivityOpened() && MeetsConditions(GetActivedActivityConfig());
    }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/RouletteDrawNew" + SubActivityType; }
    static TextView GetAtlas() { return "RouletteDrawNewAtlas"; }
    StorageCookRouletteDrawNewActivity& GetStorageActivityData();
    // The player's variant, which the first call chooses; or null.
    const RouletteDrawNewActivityConfig* GetActivedActivityConfig();

    RouletteDrawState GetRouletteDrawState() { return RouletteDrawState(*GetStorageActivityData().State); }
    void Refresh(RouletteDrawState state) { GetStorageActivityData().State = int(state); }

    void AddProgress();
    int GetCurrentProgress() { return GetStorageActivityData().Progress; }
    int GetTotalProgress();
    int GetPlayLevels() { return GetTotalProgress() - GetCurrentProgress(); }
    bool IsFull() { return GetPlayLevels() <= 0; }

    // Of the better wheel while that is for sale.
    List<const Slot*> GetCurrentRewardConfigs(bool isUIModel);
    bool CanSpin() { return GetRouletteDrawState() == RouletteDrawState::Free; }
    // It leaves the state as it is.
    std::optional<Spin> OnSpin() override;
    // None unless one is due. The save is written before it answers.
    std::optional<Spin> SpinForFree();

    void Purchase();
    // The better wheel as a text, to be kept with a payment.
    Text NoteForPayment();
    // Draws the spin that was paid for. When its wheel is no longer on sale, that is the wheel of the note, and the
    // event stays as it is. None where no wheel is known.
    std::optional<Spin> PurchasedSuccessfully(const Text& note);

    // Once a day.
    void SendShowEntryBI();

    // For the developer.
    void Debug_SetActivityConfigId(int configId) { GetStorageActivityData().ActivityConfigId = configId; }
    void Reset();

private:
    bool InitConfigs(TextView configJson) override {
        return RouletteDrawNewActivityConfigManager::Instance().InitConfigs(configJson);
    }
    int GetActivityConfigId();
    List<const Slot*> SlotsOf(bool isAdvanced);
    Spin DrawFrom(const List<const Slot*>& slots);
};

inline RouletteDrawNewActivityModel& NewRoulette() { return RouletteDrawNewActivityModel::Instance(); }

}  // namespace events::roulette
