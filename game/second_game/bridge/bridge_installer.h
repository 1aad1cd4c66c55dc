// The host's side of the bridge: it fills the hooks of game_play_bridge.h and of the second game's models with its own
// services, for the rest of the run.
#pragma once

#include "game/ads/ad_logic_manager.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/second_game/bridge/game_play_bridge.h"

namespace second_game {

class BrenvikBridgeInstaller : public Singleton<BrenvikBridgeInstaller> {
public:
    // A player who has begun on this side finds the way to the restaurants when he has passed it.
    static constexpr int Qv6EntryLevel = 20;

    // At every entry to this side; it acts at the first. But the save may have been replaced since, by one that has yet
    // to get its first present.
    static void Install();
    // The part of it that delivers what was paid for, which is also needed in the restaurants.
    static void InstallDelivery();

    // Why lives change, in the host's words.
    static ItemChangeReasonArgs ReasonArgs(const Text& reason);
    static std::optional<VideoPosition> MapAdPos(eAdvertiseRe placement);

private:
    // bridge_installer.cpp
    static void InstallFlow();
    static void InstallNotice();
    static void InstallAvatar();
    static void InstallSettings();
    // shop_hooks.cpp
    static void InstallShopAndItems();
    static void InstallCurrency();
    static void InstallIap();
    void RestorePurchases(Function<void(const Text&)> onResult);
    // ad_hooks.cpp, flight_hooks.cpp
    static void InstallAds();
    static void InstallFlyItem();

    bool installed = false, delivers = false;
    std::optional<double> restoreStartTime;  // real seconds, while the store is asked
};

// The rules of the second game's placements, for the host's ads, where the server has none.
class BrenvikAdConfig : public Singleton<BrenvikAdConfig> {
public:
    struct Row {
        int placeId{};
        int limitPerDay{};
        int showInterval{};  // seconds
        int levelLimit{};    // of the second game, to be passed
        int coinCount{};
        Text atlas, icon;
    };
    static constexpr TextView Path = "Config/Brenvik/Game/brenvik_rewardad";

    // Reads nothing until a placement is asked for.
    static void Install();
    // Null without a row.
    static const Row* Get(VideoPosition placement) { return Instance().rows.Find(int(placement)); }
    static bool IsBrenvikPosition(VideoPosition placement) { return int(placement) > 100; }
    static bool IsBrenvikInterstitial(IntersitialPosition placement);

    BrenvikAdConfig();
    ~BrenvikAdConfig() override;

private:
    const TableConfigRewardAd* VideoRow(VideoPosition placement);
    const TableIntersitialAdConfig* InterstitialRow(IntersitialPosition placement);

    Map<int, Row> rows;
    Map<VideoPosition, std::unique_ptr<TableConfigRewardAd>> videoRows;
    Map<IntersitialPosition, std::unique_ptr<TableIntersitialAdConfig>> interstitialRows;
};

}  // namespace second_game
