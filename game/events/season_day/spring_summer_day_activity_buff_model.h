// The buff with which a level of the spring day or the summer day starts. One roll chooses its type among those that
// suit the level, a second its row. Who comes back to a level that he has lost gets the next type.
#pragma once

#include "game/events/season_day/season_day_configs.h"

namespace events::season_day {

class SpringSummerDayActivityBuffModel : public Singleton<SpringSummerDayActivityBuffModel>,
                                         public ActivityBuffModelBase {
public:
    std::optional<ActivityBuffConfig> ActivedBuffConfig;  // of the running level, or else of the last
    Text Debug_InputProbability = "";                     // "30-70" in place of the next two rolls

    EventBuffKind Kind() const override { return EventBuffKind::SpringSummerDay; }
    int ActivityRestaurantId() const override;
    ActivityBuffType ActivedBuffType() const override;

    void ActivedBuff(LevelCollection& level) override;
    bool PreCheck(const LevelCollection& level, ActivityBuffType type) const override;
    bool IsActivedAnyBuff(const LevelCollection& level) const override;

    int AddCustomer(const LevelCollection& level) const override;
    float AddComboReward(const LevelCollection& level) const override;
    float AddFoodReward(const LevelCollection& level) const override;

    void SetBuffIcon(Ref<Image> image, const LevelCollection& level) override;
    void SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection& level) override;

private:
    enum Roll { OfType, OfRow };
    int Rolled(Roll roll) const;
    ActivityBuffType ChooseType(const LevelCollection& level);
    float ValueOr(float otherwise, const LevelCollection& level, ActivityBuffType type) const;

    int lastBuffTypeIndex = 0;  // -1 after a roll that no range held
};

}  // namespace events::season_day
