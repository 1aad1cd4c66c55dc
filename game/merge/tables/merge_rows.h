// The rows of the merge game's tables, which come inside its event's config. Columns keep the spelling of that text.
// Hold on to an id, never to a row: a new config replaces all of them.
#pragma once

#include "game/core/ui_item_data.h"

namespace merge {

// Beside these, 9 is the universal item, 10 the booster that shortens all waits, and 11 and 13 are boxes too.
enum class MergeItemType { none, item, box, tools, locked, energy, coin, diamonds, exp, universal, booster };
// What opens a box. time_active starts by itself, time_inactive when the player says so.
enum class ActiveCostType { none, diamonds, coin, time_active, time_inactive };

struct MergeItem {
    int id{};
    Text name_key, image;
    int type{}, level{}, in_line{};
    List<int> re_line;    // the items that produce it; [-1] for none
    List<int> reSp_line;  // items that count as its sources as they are
    bool order_possible{};
    Text item_des;                  // may hold "{0}"
    int pre_level{}, next_level{};  // -1 at the top of its line
    int sold_gold{};                // below 1 it can't be sold
    int output_lock{};              // 1: its products come in a net
    int output_amount{}, max_output_amount{};
    int time_output_amount{}, time_max_output_amount{};
    float cd_time{};                            // minutes
    List<int> cdspeed_cost, time_cdspeed_cost;  // [1, diamonds for the whole wait]
    List<int> active_cost;                      // [ActiveCostType, price or minutes]
    List<int> output_cost;                      // [1, energy for a tap]
    List<int> timeOutput_cost;                  // [2, seconds]
    List<int> output, power, timeOutput, timeOutputPower;
    List<int> max_Drop_Interval;  // for each output: after so many others it is due
    int onelife{}, out_death{};   // 1: it is used up, and turns into that item unless that is 0
    int value{};
    List<int> bubble_rate;  // percent: [at first, more with each merge]
    List<int> unlcok_power_bubble;
    int unlcok_cost_bubble{}, day_bubble_count{}, unlcok_cost_net{};
    int booster_factor{};  // a booster's minutes; the highest level that a universal item raises
    int gem_split{};
    bool rv_speedup{}, sold_confirm{};
    int rv_speed_count{}, original_count{};
    List<int> gallery_award;
    int price{};
    bool isSpecial{};

    bool Is(MergeItemType kind) const { return type == int(kind); }
    // Energy, coins, diamonds and experience.
    bool IsResource() const { return type >= int(MergeItemType::energy) && type <= int(MergeItemType::exp); }
};

struct MergeLine {
    int id{};
    Text name;
    int type{}, group{}, amount{};
    List<int> output;   // its items
    List<int> re_line;  // lines that share a value here are related
    List<int> presetDropQueue, presetDropQueue1;
    bool sales_Protect{};
};

// The board at the start: one row a cell, from the bottom left.
struct MergeBoardGrid {
    int id{}, itemId{}, state{};
};

struct MergeLevel {
    int id{}, lv{};
    int xp{};  // in all, to leave it
    List<int> reward, amount;
};

struct MergeBag {
    int id{}, cointCost{};
};

struct MergeRemovedItem {
    int id{};
    List<int> directOpen;  // never lie in a net
    List<int> removedIDs;
};

struct MergeGlobalConfigNumber {
    int id{};
    Text key, value, desc;
};

struct MergeGlobalItem {
    int id{};
    Text name;
    int boostId{};
    Text image, imageBig, imageReward;
    int type{};
    Text atlasPath;
};

struct MergeGuide {
    int id{};
    Text guideId;
    bool saveFlag{};
    int triggerPosition{};
    bool preFinish{};  // the row of the id before must be finished
    Text preGuideId, triggerParam;
    List<Text> saveGuideIds;
    Text autoGuideid;
    bool autoChose{};
    int priority{};
    bool delaySkip{};
    int skip{};
    List<Text> skipGuides;
    bool backGame{};
    Text finishParam;
    int targetType{};
    bool shieldDecoClose{}, blockAll{}, clearMask{}, showMergeMask{}, rayCast{};
    bool canBackHome{}, canProduct{}, maskEnterGame{};
    float radius{}, expandMultiple{};
    bool isWorldPos{}, completeAllGuide{};
    int handsGuide{};
    List<int> arrowOffset;
    int arrowAngle{}, tipType{}, npcHeadId{};
    float waitTime{};
    bool isImmedShow{};
    Text textGuide, skeletonAnimName, tiggerBi, finishBi;
};

struct MergeSound {
    int id{};
    Text sound_name, sound_path, desc;
};

struct MergeTask {
    int id{};
    int star_num{};  // its group
    List<int> item_id, item_num;
    int rewardType{}, rewardNum{}, rewardCoins{}, difficult_tag{};
    int rewardTypeNew{};
    Text rewardList;
    int boxStyle{};  // 1 normal, 2 better, else best

    // Else it pays a building of the town.
    bool PaysItems() const { return rewardTypeNew == 1; }
    List<core::UIItemData> Rewards() const;
    // An Error when `rewardList` is no number.
    int BuildingId() const;
};

struct MergeHardtask {
    int id{};
    List<int> item_id, item_num;
    int rewardType{}, rewardNum{}, difficult_tag{};
};

struct MergeHardOrder {
    int id{}, star_num{};
    List<int> item_id, item_num;
    int rewardType{}, rewardNum{};
};

struct MergeTaskBox {
    int id{};
    List<int> reward_id, reward_num;
};

struct MergeOrderRewardRoll {
    int id{}, reward_id{}, reward_num{};
    int task_value{};  // its band holds below so many stars
};

// The format has these too; no rule reads them.
struct MergeHgLevel {
    int id{}, lv{}, xp{};
    List<int> reward, amount;
};
struct MergeHamsterRequest {
    int id{};
    List<int> request;
    int weight{};
    bool first_group{};
};
struct MergeHgBoardGrid {
    int id{}, itemId{}, state{}, unlockstate{};
};
struct MergeDecoReward {
    int id{}, room_id{}, progress{};
    List<int> reward, reward_amount;
};
struct MergeFavor {
    int id{}, pavor_amount{};
    List<int> reward;
    Text text_content, model, anima;
};
struct MergePayback {
    int id{};
    List<int> item_id, reward_amount;
};

}  // namespace merge
