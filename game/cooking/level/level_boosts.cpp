/*
 * Switches whole-level boosts on in mid-play and sells single ones for gems. The flags in the
 * level's LevelResult record which of them work, so asking and starting both go through them.
 * Buying fills the stock and leaves those flags alone; StartBoostHalfway has to follow before the
 * boost works.
 */
#include "game/cooking/level/level_boosts.h"

#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/store/store_ui_model.h"

namespace cooking {

bool IsBoostInUse(const LevelCollection& level, BoostTypeEnum boost) {
    const LevelResult& result = level.LevelResult;
    return (boost == BoostTypeEnum::SupperCook && result.UseSupperCookBoost()) ||
           (boost == BoostTypeEnum::DoubleProfit && result.UseDoubleCoinBoost()) ||
           (boost == BoostTypeEnum::InstantCook && result.UseInstantBoost()) ||
           (boost == BoostTypeEnum::AutoServe && result.UseAutoServeBoost());
}

bool StartBoostHalfway(LevelCollection& level, BoostTypeEnum boost) {
    if (IsBoostInUse(level, boost)) return false;
    // Asked before UseBoost, so an unlimited buff leaves the stock alone. If UseBoost fails, no
    // flag has been set yet and the level is unchanged.
    bool isFree = progress::UnlimitBuffModel::Instance().IsHaveUnlimitBuff(boost);
    if (!isFree &&
        !store::StoreUIModel::Instance().UseBoost(int(boost), 1, level.Reason(ItemChangeReason::PauseLevel), true))
        return false;

    // The two cooking boosts also switch the desk over; for the other two the flag is all that is
    // set here.
    if (boost == BoostTypeEnum::SupperCook) {
        level.LevelResult.SetUseSupperCookBoost(true);
        level.DeskCtr->SwitchToSuperCookHalfway();
    } else if (boost == BoostTypeEnum::InstantCook) {
        level.LevelResult.SetUseInstantBoost(true);
        level.DeskCtr->SwitchToInstantCookHalfway();
    } else if (boost == BoostTypeEnum::DoubleProfit) {
        level.LevelResult.SetUseDoubleCoinBoost(true);
    } else if (boost == BoostTypeEnum::AutoServe) {
        level.LevelResult.SetUseAutoServeBoost(true);
    }
    return true;
}

// Asks the events now, unlike LevelCollection::IsHaveFreeBoost, which answers from the list
// gathered when the level was built.
bool IsGrantedByEvent(BoostTypeEnum boost) { return InLevelEvents::Instance().FreeBoosts().Contains(boost); }

bool BuyBoostInLevel(const LevelCollection& level, BoostTypeEnum boost) {
    std::optional<int> price = GameHelper::GetBoostPriceInGame(level, boost);
    if (!price || !UserDataMoudule::CanAford(ResourceId::Gem, *price)) return false;
    // One reason serves both the gems spent and the boost gained, so the two changes carry the
    // same level id.
    ItemChangeReasonArgs reason = level.Reason(ItemChangeReason::BuyInLevelBoost);
    UserDataMoudule::CostRes(ResourceId::Gem, *price, reason, true);
    store::StoreUIModel::Instance().AddBoostBuyCount(int(boost), 1);
    store::StoreUIModel::Instance().AddBoost(int(boost), 1, reason, true);
    return true;
}

}  // namespace cooking
