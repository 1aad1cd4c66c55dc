/*
 * Defines the records of the ad row types. AdConfigManager takes a table's key from the record's
 * name, so renaming a type here changes which table is read.
 */
#include "game/config/hub/ad_rows.h"

#include "engine/base/record.h"

namespace config::Ad {

RECORD(RVAd)
RECORD(ConsumeExtend)
RECORD(Bonus)
RECORD(RVshopList)
RECORD(RVshopResource)
RECORD(DailyShop)
RECORD(TablePack)
RECORD(DailyTask)
RECORD(TaskResource)
RECORD(BlendResource)
RECORD(Common)
RECORD(Difficulty)
RECORD(Production)
RECORD(MysteryGift)
RECORD(FlashSale)
RECORD(FlashSaleBox)
RECORD(BuyResource)
RECORD(InterstitialAd)
RECORD(Global)
RECORD(GiftBagLinkList)
RECORD(GiftBagLinkResource)
RECORD(MasterCardList)
RECORD(MasterCardResource)
RECORD(Rules)

}  // namespace config::Ad
