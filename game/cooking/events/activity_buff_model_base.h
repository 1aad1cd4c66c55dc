// A source of buffs for one level: a live event, or a watched video. ActivityBuffModel chooses the sources of a level
// and combines their answers. As it stands here, a source gives nothing.
#pragma once

#include "engine/base/enum.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/core/hook.h"

namespace cooking {

ENUM(ActivityBuffType, None, AutoServe, InstantCook, AddPatience, AddComboReward, AddFoodReward, AddCustomer, AddTime,
     SupperCook)
// How a notice shows a buff's number.
enum class ActivityBuffTextType { None, ShowPercent, ShowValue };

class ActivityBuffModelBase {
public:
    virtual EventBuffKind Kind() const { return EventBuffKind::None; }
    virtual int ActivityRestaurantId() const { return 0; }
    virtual ActivityBuffType ActivedBuffType() const { return ActivityBuffType::None; }

    // Chooses the buff for this play, and applies its patience or time to the level's own copy of its row.
    virtual void ActivedBuff(LevelCollection&) {}
    // Whether the chosen buff holds for this level and is of that kind. All other answers go by it.
    virtual bool PreCheck(const LevelCollection&, ActivityBuffType) const { return false; }
    virtual bool IsActivedAnyBuff(const LevelCollection&) const { return false; }

    // Further customers, and the factors on combos and prices.
    virtual int AddCustomer(const LevelCollection&) const { return 0; }
    virtual float AddComboReward(const LevelCollection&) const { return 1; }
    virtual float AddFoodReward(const LevelCollection&) const { return 1; }

    bool Grants(const LevelCollection& level, BoostTypeEnum boost) const;
    // Starts the boost that it grants; false without one.
    virtual bool UseBoost(LevelCollection& level);

    virtual void SetBuffIcon(Ref<Image>, const LevelCollection&) {}
    virtual void SetBuffDescription(Ref<LocalizeTextMeshUi>, const LevelCollection&) {}

protected:
    ~ActivityBuffModelBase() = default;
};

// The source of the level that is entered, or null: the ticket events' for a level of theirs, and the magic hat's,
// while it is open, for a level of no event.
inline Hook<ActivityBuffModelBase*(const TinyGameFsmParam&)> SeasonDayBuffOf;
inline Hook<ActivityBuffModelBase*(const TinyGameFsmParam&)> MagicHatBuffOf;

}  // namespace cooking
