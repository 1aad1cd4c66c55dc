// Picks the rows of the ads' config that hold for this player: by his group, his sub group, his platform and what he
// has paid. Rows are copies, since a variant from the server may replace the tables at any time.
#pragma once

#include "game/config/hub/ad_rows.h"
#include "game/merge/model/merge_user_data.h"

namespace merge {

namespace ADConstDefine {

constexpr const char* RV_BULIDING_CD = "MONETIZATION_AD_EVENT_PLACEMENT_R_BULIDING_CD";
constexpr const char* RV_GET_ENERGY = "MONETIZATION_AD_EVENT_PLACEMENT_R_GET_ENERGY";
constexpr const char* RV_GET_COIN = "MONETIZATION_AD_EVENT_PLACEMENT_R_GET_COIN";
constexpr const char* RV_GET_DIAMOND = "MONETIZATION_AD_EVENT_PLACEMENT_R_GET_GEM";
constexpr const char* RV_BALLOON = "MONETIZATION_AD_EVENT_PLACEMENT_R_BALLOON";
constexpr const char* RV_DAILY_BONUS = "MONETIZATION_AD_EVENT_PLACEMENT_R_DAILY_BONUS";
constexpr const char* RV_FLASH_REFRESH = "MONETIZATION_AD_EVENT_PLACEMENT_R_FLASH_REFRESH";
constexpr const char* Rv_TASK_BONUS = "MONETIZATION_AD_EVENT_PLACEMENT_R_TASK_BONUS";
constexpr const char* Rv_FLASH_BUY = "MONETIZATION_AD_EVENT_PLACEMENT_R_FLASH_BUY";
constexpr const char* Rv_FLASH_BUY2 = "MONETIZATION_AD_EVENT_PLACEMENT_R_FLASH_BUY2";
constexpr const char* Rv_ActiveGoods = "MONETIZATION_AD_EVENT_PLACEMENT_R_ACTIVE_GOODS";
constexpr const char* RV_DECORATION = "MONETIZATION_AD_EVENT_PLACEMENT_R_DECORATION";
constexpr const char* RV_TV_REWARD = "MONETIZATION_AD_EVENT_PLACEMENT_R_TV_REWARD";
constexpr const char* RV_ORDER_REFRESH = "MONETIZATION_AD_EVENT_PLACEMENT_R_ORDER_REFRESH";
constexpr const char* IN_BackGround = "MONETIZATION_AD_EVENT_PLACEMENT_I_BACKGROUND_BACK";
constexpr const char* IN_TaskComplete = "MONETIZATION_AD_EVENT_PLACEMENT_I_TASK_COMPLETE";
constexpr const char* IN_Room_Decorate = "MONETIZATION_AD_EVENT_PLACEMENT_I_ROOM_DECORATE";

}  // namespace ADConstDefine

// Without a Common row for the player, whatever depends on it is none, empty, or what its line says.
class AdConfigHandle {
public:
    // 11 and 12 on iOS, 21 and 22 elsewhere: within the US, and outside.
    static int GetPlatformGroup();
    static std::optional<Ad::Common> GetCommon(int subUserGroup);
    static std::optional<Ad::Common> GetCommon();
    // Logs an error where there are rows, but none for that placement.
    static std::optional<Ad::RVAd> GetRvAd(int subUserGroup, const Text& placeId);
    static std::optional<Ad::InterstitialAd> GetInterstitialAd(int subUserGroup, const Text& placeId);

    // What a video pays. With `isUpdateIndex`, a bonus that is paid in turn moves on; each day it begins anew.
    static List<ResData> GetBonus(const Text& placeId, bool isUpdateIndex);
    static List<ResData> GetBonus(int id, bool isUpdateIndex);

    static int GetCommonID() { return CommonValue(&Ad::Common::Id, 0); }
    static int GetRvSpeedUpFactor() { return CommonValue(&Ad::Common::RvSpeedUpFactor, 1); }
    static int GetOpenDifficultyLevel() { return CommonValue(&Ad::Common::OpenDifficultyLevel, -1); }
    static int GetOpenProductionLevel() { return CommonValue(&Ad::Common::OpenProductionLevel, -1); }
    static int GetDailyRewardType() { return CommonValue(&Ad::Common::DailyRewardType, 0); }
    static int GetLuckBalloonData() { return CommonValue(&Ad::Common::LuckyBalloon, -1); }
    static int GetMysteryGiftConsumeData() { return CommonValue(&Ad::Common::MysteryGiftConsume, -1); }

    static std::optional<Ad::Difficulty> GetDifficulty();
    static std::optional<Ad::Production> GetProduction();
    static std::optional<Ad::ConsumeExtend> GetConsumeExtendID(int id);
    static std::optional<Ad::RVshopList> GetRvShop();
    static std::optional<Ad::RVshopList> GetRvShop(int shopId);
    static List<Ad::MysteryGift> GetMysteryGifts();
    static List<Ad::DailyShop> GetDailyShops();
    static List<Ad::DailyTask> GetDailyTask();
    static List<Ad::FlashSaleBox> GetFlashSaleBoxs();
    static List<Ad::TaskResource> GetTaskResources();
    static List<Ad::TablePack> GetPacks();
    static std::optional<Ad::TablePack> GetTablePackByShopID(int shopID);
    // Of that group while it has rows, else of the player's.
    static List<Ad::FlashSale> GetFlashSales(int flashSaleGroup);
    // A series keeps the group that it began with, in the save, as long as that has rows.
    static std::optional<Ad::FlashSale> GetFlashSaleByID(int id);
    static List<Ad::TablePack> GetIceBreakPacks();
    static std::optional<Ad::TablePack> GetIceBreakPackByShopID(int shopID);

    // These need no Common row.
    static std::optional<Ad::Global> GetGlobal();
    static std::optional<Ad::RVshopResource> GetRVshopResource(int id);
    static std::optional<Ad::BuyResource> GetBuyResource(int id);
    static List<Ad::BlendResource> GetBlendResources();
    static std::optional<Ad::GiftBagLinkList> GetGiftBagList(int id);
    static List<Ad::GiftBagLinkResource> GetGiftBagLinkDatas(int id);

private:
    static int CommonValue(int Ad::Common::* column, int fallback);
};

}  // namespace merge
