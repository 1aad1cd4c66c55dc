// The rules of the gachapon. Every item that it gives moves the player to the next step of the lottery, where a model
// is likelier, and a model brings him back to the first. Every so many models one comes from a list of its own.
#pragma once

#include <optional>

#include "game/config/tables/collection_tables.h"
#include "game/core/ui_item_data.h"

namespace avatar {

class GachaLottery {
public:
    enum class RewardLevel { Low, Middle, High };  // an item, a model, a rare model
    enum class RewardType { Model, Item };
    struct SpinResult {
        RewardLevel rewardLevel = RewardLevel::Low;
        bool firstGotThisKindModel = false;
        List<int> rewardModelList{};
        List<UIItemData> rewardItemList{};
    };

    // Reads the tables.
    GachaLottery();

    static int UnlockLevel();
    static bool IsOpen();
    // Once for each day of the year.
    static bool isFree();
    int Price() const { return config.price; }
    bool CanPay() const;

    // That of the player's step, or this machine's last; null when it has none.
    const TableLottery* CurrentRow() const;
    // Whether all that may be drawn now can also be given. Nothing may be paid otherwise.
    bool CanDraw() const;
    // Takes the free spin, or else the price; false when he has neither.
    bool Pay();
    // Grants what it draws.
    SpinResult Draw();

    // All that it can give, in the tables' order: models as often as they are named, resources once.
    List<int> ListedModels() const;
    List<ResourceId> ListedResources() const;

private:
    int CurrentStep() const;
    const TableLotteryReward* RewardRow(int id) const;
    List<const TableLotteryReward*> ListedRewards(RewardType type) const;
    bool IsSound(const TableLotteryReward& reward) const;
    SpinResult GrantModel(const TableLotteryReward& reward, Text& prize);

    TableGachaConfig config;
    List<TableLottery> lottery;
    List<TableLotteryReward> rewards;
    List<TableModel> models;
};

}  // namespace avatar
