// The buffs that a live event or a watched video gives a level. Their sources: activity_buff_model_base.h.
#pragma once

#include "engine/base/function.h"
#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"
#include "game/framework/tiny_game_fsm_param.h"

// clang-format off
namespace engine { class Image; }
namespace config { class LocalizeTextMeshUi; }
// clang-format on

namespace cooking {

class LevelCollection;

enum class EventBuffKind { None, SpringSummerDay, MagicHat };

// The buffs in force: that of an event, and that for a video.
class BuffInLevel : public Object {
public:
    // Chooses the buffs of the level that is about to be built, and applies them once it is.
    virtual void AddActivityBuff(const TinyGameFsmParam& param) = 0;
    virtual void ActivedBuff(LevelCollection& level) = 0;
    // Whether a retry gets the buff of a video.
    virtual void SetVideoBuff(bool isEarned) = 0;
    // Starts the boosts that they grant. False without any.
    virtual bool UseBoost(LevelCollection& level) = 0;
    // Further customers, and the factors on combos and prices.
    virtual int AddCustomer(const LevelCollection& level) const = 0;
    virtual float AddComboReward(const LevelCollection& level) const = 0;
    virtual float AddFoodReward(const LevelCollection& level) const = 0;

    virtual EventBuffKind Kind() const = 0;
    virtual bool IsVideoBuffModel() const = 0;
    virtual bool IsActivedAnyBuff(const LevelCollection& level) const = 0;
    virtual bool Grants(const LevelCollection& level, BoostTypeEnum boost) const = 0;

    virtual void SetBuffIcon(Ref<Image> image, const LevelCollection& level) = 0;
    virtual void SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection& level) = 0;
    virtual void OpenVideoBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
};

class ActivityBuffModel : public Manager<ActivityBuffModel> {
    COMPONENT(ActivityBuffModel)
public:
    int ActivityRestaurantId = 0;  // the map of the open event's restaurant, or 0
    Ref<BuffInLevel> Buff;         // those of the level that was entered last

    bool IsActivityRestaurant(int mapId) const { return mapId == ActivityRestaurantId; }

    void AddActivityBuff(const TinyGameFsmParam& param) {
        if (Buff) Buff->AddActivityBuff(param);
    }
    void ActivedBuff(LevelCollection& level) {
        if (Buff) Buff->ActivedBuff(level);
    }
    void SetVideoBuff(bool isEarned) {
        if (Buff) Buff->SetVideoBuff(isEarned);
    }
    bool UseBoost(LevelCollection& level) { return Buff && Buff->UseBoost(level); }

    EventBuffKind Kind() const { return Buff ? Buff->Kind() : EventBuffKind::None; }
    bool IsActivedAnyBuff(const LevelCollection& level) const { return Buff && Buff->IsActivedAnyBuff(level); }
    // None when the level has no buff.
    Ref<BuffInLevel> BuffOf(const LevelCollection& level) const { return IsActivedAnyBuff(level) ? Buff : nullptr; }
    bool IsActivedSupperCookBuff(const LevelCollection& level) const {
        return Grants(level, BoostTypeEnum::SupperCook);
    }
    bool IsActivedInstantCookBuff(const LevelCollection& level) const {
        return Grants(level, BoostTypeEnum::InstantCook);
    }
    bool IsActivedAutoServeBuff(const LevelCollection& level) const { return Grants(level, BoostTypeEnum::AutoServe); }

    int AddCustomer(const LevelCollection& level) const { return Buff ? Buff->AddCustomer(level) : 0; }
    float AddComboReward(const LevelCollection& level) const { return Buff ? Buff->AddComboReward(level) : 1; }
    float AddFoodReward(const LevelCollection& level) const { return Buff ? Buff->AddFoodReward(level) : 1; }

private:
    void InitImmediately() override;
    bool Grants(const LevelCollection& level, BoostTypeEnum boost) const { return Buff && Buff->Grants(level, boost); }
};

}  // namespace cooking
