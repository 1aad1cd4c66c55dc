// The configs of the spring day and the summer day. They share four tables, which are those of the event that came
// last.
#pragma once

#include "game/config/events/activity_config.h"
#include "game/cooking/events/activity_buff_model_base.h"
#include "game/core/singletons.h"

namespace events::season_day {

// A range is "[1,50]", on a scale from 1 to 100.
struct ActivityBuffConfig {
    int Id{};
    Text BuffName;
    Text BuffDesc;  // a text key
    Text BuffIcon;  // of CommonGameAtlas
    int BuffType{};
    float BuffValue{};    // a factor, seconds or customers
    int BuffTextValue{};  // the number on its notice
    int BuffTextType{};
    Text BuffWeightInType;  // the range that chooses it among those of its type

    ActivityBuffType SpringDayBuffType() const { return ActivityBuffType(BuffType); }
    ActivityBuffTextType SpringDayBuffTextType() const { return ActivityBuffTextType(BuffTextType); }
};

// Which types of buff a kind of level can get.
struct ActivityBuffTypeConfig {
    int Id{};
    int LevelPassType{};
    bool HasTimelimit{};
    Text ChooseBuffType;             // "AddTime;AutoServe"
    Text ChooseBuffTypeProbability;  // a range for each: "[1,50];[51,100]"

    // Without the names that are no type.
    List<ActivityBuffType> ChooseBuffTypeList() const;
    List<Text> ChooseBuffTypeProbabilityList() const;
};

enum class ActivityTicketType { Free, Video, Diamond, Purchase };
enum class ActivityTicketLimitType { None, DailyLimit, DuringActivityLimit };

// An offer of the ticket shop, whose cells go by the order of these rows.
struct ActivityTicketConfig {
    int Id{};
    int Type{};
    int Price{};  // gems
    int Sort{};
    int ShopId{};
    Text Title;
    int LimitType{};  // of a purchase; what is free or for a video has a daily limit
    int Times{};
    Text ItemList;
    int Discount{};

    ActivityTicketType TicketType() const { return ActivityTicketType(Type); }
    ActivityTicketLimitType TicketLimitType() const { return ActivityTicketLimitType(LimitType); }
};

class ActivityCommonConfigManager : public Singleton<ActivityCommonConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // Each is the first row that fits, or null.
    const ActivityConfig* GetActivityConfig() const;
    const ActivityTicketConfig* GetActivityTicketConfig(int shopId) const;

    List<ActivityConfig> ActivityConfigs;
    List<ActivityBuffConfig> ActivityBuffConfigs;
    List<ActivityBuffTypeConfig> ActivityBuffTypeConfigs;
    List<ActivityTicketConfig> ActivityTicketConfigs;
};

struct SpringDayRewardConfig {
    int Id{};
    int level{};         // its number on the event's map
    int rewardItemId{};  // a building
};

class SpringDayConfigManager : public Singleton<SpringDayConfigManager> {
public:
    // With the shared tables.
    bool InitConfigs(TextView configJson);

    List<SpringDayRewardConfig> SpringDayRewardConfigs;
};

struct SummerDayShopConfig {
    int Id{};
    int UnlockLevel{};   // to be passed first
    int RewardItemId{};  // a building
    int ClaimCost{};     // summer coins
};

// A box along the count of buildings bought.
struct SummerDayRewardConfig {
    int Id{};  // its place, from 1
    int NeedProgress{};
    Text Rewards;
    int BoxIcon{};
    int Style{};  // 1: items; 2: the last of its rewards is a building
};

class SummerDayConfigManager : public Singleton<SummerDayConfigManager> {
public:
    // With the shared tables.
    bool InitConfigs(TextView configJson);

    List<SummerDayShopConfig> ShopConfigs;
    List<SummerDayRewardConfig> RewardConfigs;
};

}  // namespace events::season_day
