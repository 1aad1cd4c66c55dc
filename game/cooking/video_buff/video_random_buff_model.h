// Two things that a video buys: a buff, drawn by weight, for the next play of a level; and endless lives for a while.
#pragma once

#include "game/cooking/events/activity_buff_model_base.h"

namespace cooking {

struct VideoRandomBuffConfig {
    int Id{};
    Text BuffName, BuffDesc;
    Text BuffIcon;   // of CommonGameAtlas
    int BuffType{};  // an ActivityBuffType
    float BuffValue{};
    int BuffTextValue{};
    int BuffTextType{};  // an ActivityBuffTextType
    Text LevelPassType;  // the kinds of targets that it suits: "0,1"
    Text LimitType;      // 1 suits levels with a clock, 0 those without: "0,1"
    int LimitItem{};     // not for a player who has chosen this boost
    int RandomWeight{};
};

class VideoRandomBuffConfigManager : public Singleton<VideoRandomBuffConfigManager> {
public:
    // A table that can't be read leaves the rows as they are.
    void InitConfigs();
    List<VideoRandomBuffConfig> VideoRandomBuffConfigs;
};

bool IsConfigSuported(const LevelCollection& level, const VideoRandomBuffConfig& row);

// The effects of one such row, whoever has drawn it.
class RandomBuffModel : public ActivityBuffModelBase {
public:
    // None when no row suits the level.
    std::optional<VideoRandomBuffConfig> ActivedBuffConfig;

    ActivityBuffType ActivedBuffType() const override;
    bool PreCheck(const LevelCollection& level, ActivityBuffType type) const override;
    bool IsActivedAnyBuff(const LevelCollection&) const override { return ActivedBuffType() != ActivityBuffType::None; }
    int AddCustomer(const LevelCollection& level) const override;
    float AddComboReward(const LevelCollection& level) const override;
    float AddFoodReward(const LevelCollection& level) const override;
    void SetBuffIcon(Ref<Image> image, const LevelCollection&) override;
    void SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection&) override;

protected:
    ~RandomBuffModel() = default;

    void AddPatience(LevelCollection& level) const;
    void AddTime(LevelCollection& level) const;
};

class VideoRandomBuffModel : public Singleton<VideoRandomBuffModel>, public RandomBuffModel {
public:
    void ActivedBuff(LevelCollection& level) override { ActivedBuffBeside(level, ActivityBuffType::None); }
    // It draws none of the kind that the level has from an event.
    void ActivedBuffBeside(LevelCollection& level, ActivityBuffType ofEvent);

    // Offers endless lives to a player who has few; false when it doesn't.
    static bool TryOpenUnlimitedLife();
    static int Ad_unlimited_lives_duration();  // seconds
};

}  // namespace cooking
