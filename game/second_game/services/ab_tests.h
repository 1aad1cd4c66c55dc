// The tests into whose groups the server has put the player. A group is a text; "-1" is none.
#pragma once

#include "game/core/singletons.h"
#include "game/second_game/config/game_rows.h"

namespace second_game {

class IAbContainer : public Object {
public:
    // Enters it into the collector, without groups and configurations.
    void Init(const Text& key);
    virtual void Release() { ResetGroup(); }

    const Text& Key() const { return key; }
    // A group that was found once stays, until ResetGroup.
    Text GetAbGroup();
    void GMSetValue(const Text& val) { group = val; }
    void ResetGroup() { group = {}; }

private:
    Text key, group;
};

// One test, with a configuration for each of its groups.
template <class T>
class AbContainer : public IAbContainer {
public:
    // The first for a group holds.
    void Register(const Text& groupId, T config) { configs.Add(groupId, std::move(config)); }
    T GetConfig() { return configs.Get(GetAbGroup()); }
    void Release() override {
        IAbContainer::Release();
        configs.clear();
    }

private:
    Map<Text, T> configs;
};

class AbContainerCollector : public Singleton<AbContainerCollector> {
public:
    void Add(const Text& key, Ref<IAbContainer> container) { collector[key] = container; }
    Map<Text, Ref<IAbContainer>> GetValidCollector() const { return collector; }

private:
    Map<Text, Ref<IAbContainer>> collector;
};

// The tests about levels of orders.
struct ModelConstants {
    static constexpr TextView GameLevelHoverTest = "ab_level_hover_test",
                              GameLevelVisibilityTest = "ab_level_visibility_test",
                              GameLevelOrderCharacterTest = "ab_level_order_character_test",
                              GameLevelTest = "AB_DifficultLevel_3",
                              GameLevelOldPlayerTest = "AB_DifficultLevelOldPlayer_3",
                              AB_DifficultLevelCode4_1 = "AB_DifficultLevelCode4_1",
                              AB_DifficultLevelNoCode4_1 = "AB_DifficultLevelNoCode4_1";
    // Whether it runs. None does that is not named here.
    static bool AbTestStatus(TextView key) {
        constexpr TextView Running[] = {GameLevelHoverTest,     GameLevelVisibilityTest,  GameLevelOrderCharacterTest,
                                        GameLevelOldPlayerTest, AB_DifficultLevelCode4_1, AB_DifficultLevelNoCode4_1};
        return std::ranges::count(Running, key) > 0;
    }
};

struct BrenvikAbSwitch {
    // Tests that are over.
    static bool IsOpen_AB_MiniShopGift_1() { return false; }
    static bool IsOpen_AB_CommonGiftAllShow_1() { return false; }
    static Text Get_AB_RemoveAdBundle_1() { return "1"; }
    static bool IsOpen_AB_RemoveAdBundle_1() { return true; }

    // Empty for a player outside the test.
    static Text GetAbValue(TextView key);
    static bool IsOpen_AB_ActivityUnlockAndOutput_1() { return GetAbValue("AB_ActivityUnlockAndOutput_1") == "1"; }
    static bool IsOpen_AB_LevelBoxPopBanner_1() { return GetAbValue("AB_LevelBoxPopBanner_1") == "1"; }
    static Text GetAB_LowPriceIceBreakGift_1() { return GetAbValue("AB_LowPriceIceBreakGift_1"); }

    // Coins; 0 means that it is not for sale.
    static int GetTargetAddPrice();
    static int GetItemBuyPrice(const Brenvik::Item* item) { return item ? item->BuyPrice : 0; }
};

}  // namespace second_game
