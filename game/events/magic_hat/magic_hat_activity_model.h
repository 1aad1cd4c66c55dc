// The magic hat: three levels won in a row charge it, six a better one, and while it is charged each level begins with
// a buff out of it. A level that isn't won empties it. The second kind of the event has only the first hat.
#pragma once

#include "game/events/magic_hat/magic_hat_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/save/events/lottery_records.h"

namespace events::magic_hat {

constexpr int NormalHatActiveLimit = 3, AdvanceHatActiveLimit = 6;

class MagicHatActivityModel : public Singleton<MagicHatActivityModel>, public ActivityEntity {
public:
    // Never while the mystery box is.
    bool IsActivityOpened() override;
    bool HasAdvanceHat() const { return ActivityType == EActivityType::OPS_EVENT_TYPE_MAGIC_HAT; }
    Text GetResFolder() const override;
    TextView GetAtlas() const { return HasAdvanceHat() ? "MagicHatAtlas" : "MagicHat2Atlas"; }
    StorageCookMagicHatActivity& GetStorageActivityData();
    // Reports its entry, once a day.
    void InitUIModels();
    // For the developer. The second logs so many draws for the newest level.
    void Reset();
    void GetRandomBuffForGM(int count);

    // In a level, what it was at its start.
    int WinCount();
    bool IsNormalHatActived() { return WinCount() >= NormalHatActiveLimit; }
    bool IsAdvanceHatActived() { return HasAdvanceHat() && WinCount() >= AdvanceHatActiveLimit; }
    bool IsHatActived() { return IsNormalHatActived(); }
    int NormalHatRemainCount() { return std::max(0, NormalHatActiveLimit - WinCount()); }
    int AdvanceHatRemainCount() { return std::max(0, AdvanceHatActiveLimit - WinCount()); }
    // Only while it is open.
    void UpdateWinCount(int count, bool isOverride);

    // From the start of a level to its end the save holds no streak, so one that is never finished loses it too.
    void OnGameStart();
    void OnGameWin();
    void OnGameExit();

    // None when no row suits the level.
    std::optional<MagicHatBuffConfig> CalculateRandomBuffConfig(const LevelCollection& level);
    // By weight, from the present hat's group.
    int GetRandomBuffId();

private:
    bool InitConfigs(TextView configJson) override { return MagicHatConfigManager::Instance().InitConfigs(configJson); }
    const MagicHatRandomConfig& Group();

    std::optional<int> onTinyGameStarWinCount;  // while a level runs that counts
};

inline MagicHatActivityModel& Hat() { return MagicHatActivityModel::Instance(); }

// What the hat gives a level.
class MagicHatActivityBuffModel : public Singleton<MagicHatActivityBuffModel>, public RandomBuffModel {
public:
    EventBuffKind Kind() const override { return EventBuffKind::MagicHat; }
    int ActivityRestaurantId() const override;
    void ActivedBuff(LevelCollection& level) override;
    bool IsActivedAnyBuff(const LevelCollection& level) const override {
        return RandomBuffModel::IsActivedAnyBuff(level) && Hat().IsActivityOpened();
    }
};

}  // namespace events::magic_hat
