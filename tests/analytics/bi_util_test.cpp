/*
 * Checks the reports that the game sends about the player, from the helper calls in BiUtil and
 * BIManager down to the encoded bytes. Each report goes out with the player's state, which is read
 * from the save at the moment of sending, so most tests need a SavedGame. The reports are compared
 * as lines of text gathered by the test support, and ForgetReports clears them between cases.
 */
#include "game/analytics/bi_util.h"

#include <gtest/gtest.h>

#include "engine/base/ciphers.h"
#include "game/analytics/bi_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/net/messages/qv6_bi.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "tests/support/fake_device.h"
#include "tests/support/reports.h"
#include "tests/support/saved_game.h"

namespace analytics {

TEST(Reports, EachSenderFillsItsRecord) {
    using Ad = CommonMonetizationAdEventType;
    struct Case {
        // A plain function pointer is enough because the lambdas capture nothing.
        void (*send)();
        // The fields stand in the order of the record, not of the arguments: the story case passes
        // 3 before 5 but lists the 5 first. Values that say nothing are left out, so the room
        // number -5 and the empty product of the last case leave no trace.
        const char* line;
    } cases[] = {
        {[] { BiUtil::SendGameEvent(GameEventType::GameEventShopOpen, "a", "b", "c", "d", "ok", 7, true); },
         "GameEvent GameEventShopOpen is_auto=true status=ok data1=a data2=b data3=c duration=7 data4=d"},
        {[] { BiUtil::SendItemChangeEvent(Item::Boost, -2, 3, {ItemChangeReason::PlayLevel, "a", "b", "c", 5, 6}); },
         "ItemChange Boost boost_id=5 card_id=6 amount=-2 current=3 PlayLevel data1=a data2=b data3=c"},
        {[] {
             BiUtil::SendIAPEvent(MonetizationIAPEventType::MonetizationEventIapPurchaseNotSuccess,
                                  MonetizationIAPEventPlacement::PlacementFailBundle,
                                  MonetizationIAPEventReason::MonetizationEventReasonIapCancel, Item::Coin, 9, "p", "t",
                                  "a", "b", "c");
         },
         "MonetizationIAPEvent MonetizationEventIapPurchaseNotSuccess MonetizationEventReasonIapCancel "
         "PlacementFailBundle Coin reward_amount=9 product_id=p transction_id=t data1=a data2=b data3=c"},
        {[] { BiUtil::SendStoryEvent(10021, 3, 5); }, "Story story_id=10021 triggerposition=5 skip_step=3"},
        {[] { BiUtil::SendDecoEvent_BuyNode(4); }, "Decoration feature=enter_room room_id=4"},
        {[] { BiUtil::SendDecoEvent_PurcharseItem(-5); }, "Decoration feature=purchase_style"},
        {[] { BiUtil::SendDecoEvent_ChangeItem(4, 41); }, "Decoration feature=change_style room_id=4 room_item_id=41"},
        {[] { BiUtil::SendDecoEvent_FinishStage(2); }, "Decoration feature=complete_room room_level=2"},
        {[] { BiUtil::SendOpsEvent(OpsEventType::ComboMaster, OpsEventAction::PopCoupon, "k16", "a", "b", true, 2); },
         "OpsEvent event_id=k16 ComboMaster PopCoupon is_auto=true round=2 data1=a data2=b"},
        {[] {
             // An empty parameter keeps its place in the list, shown as [,2], so the later ones do
             // not move up.
             BiUtil::SendCommonOpsEvent(CommonOpsEventType::Xmas20191, CommonOpsEventAction::Reward, "k", {"", "2"});
         },
         "CommonOpsEvent event_id=k event_type=Xmas20191 Reward params=[,2]"},
        {[] {
             BIManager::Instance().SendCommonMonetizationAdEvent(
                 Ad::CommonMonetizationEventRewardVideoShouldNotDisplay,
                 CommonMonetizationAdEventPlacement::MonetizationAdEventPlacementRMainScene,
                 CommonMonetizationAdEventFailedReason::CommonMonetizationEventReasonAdNofill, {"a"});
         },
         "CommonMonetizationAdEvent CommonMonetizationEventRewardVideoShouldNotDisplay "
         "CommonMonetizationEventReasonAdNofill placement=MonetizationAdEventPlacementRMainScene params=[a]"},
        {[] { BIManager::Instance().SendCommonMonetizationIAPEvent({}, "shop", {}, "", "t"); },
         "CommonMonetizationIAPEvent CommonMonetizationEventIapNone CommonMonetizationEventReasonIapNone "
         "placement=shop transction_id=t"},
    };
    SavedGame game;
    BIManager::Instance();
    for (const Case& c : cases) {
        // Clears what earlier cases or the start of the game reported, so the comparison sees
        // exactly one line.
        ForgetReports();
        c.send();
        EXPECT_EQ(Reported(), Lines{c.line});
    }
}

TEST(Reports, CarryThePlayersStateOfThatMoment) {
    SavedGame game;
    // This is what turns into offline=true in the expected state.
    game.device.reach = Reachability::None;
    int amount = 0;
    // Gives the five resources the values 1 to 5 in this order. As all differ, two fields that
    // were swapped would show: RedGem, for instance, must arrive as star=4 and NewKey as
    // new_unlock_key=5.
    for (ResourceId id : {ResourceId::Gem, ResourceId::Coin, ResourceId::Key, ResourceId::RedGem, ResourceId::NewKey})
        framework::UserDataMoudule::SetRes(id, ++amount);
    GetStorage<StorageCurrency>().Energy = 6;
    GetStorage<StorageCook>().MaxLevel = 1012;
    GetStorage<StorageCommon>().Locale = "de";
    GetStorage<StorageGlobal>().Ad.UserGroup = 7;
    // The change sends its own report. Both the report and the state already count the new coins,
    // 2 and 50 making 52, so the amount is stored before the sending.
    framework::UserDataMoudule::AddRes(ResourceId::Coin, 50, {ItemChangeReason::PassLevel, "1012"});
    EXPECT_EQ(Reported("ItemChange"), Lines{"ItemChange Coin amount=50 current=52 PassLevel data1=1012"});
    EXPECT_EQ(ReportedPlayerState(),
              "diamond=1 coin_1=52 energy=6 max_level=1012 unlock_key=3 setting_language=de star=4 "
              "current_room_id=10101 offline=true usergroupad=7 new_unlock_key=5");

    // Replaces the answer to where the player is in town, which the state must ask for again with
    // each report.
    CurrentTownStage.Enter([] { return 10203; });
    BiUtil::SendStoryEvent(1, 0, 0);
    EXPECT_NE(ReportedPlayerState().find("current_room_id=10203"), std::string::npos);
}

TEST(Reports, OfAFirstTimeGoOutOnceInTheLifeOfTheSave) {
    SavedGame game;
    // The restart belongs to the loop step, so the second round runs on a reloaded save and must
    // remember what was sent. The launch event is held back by its type and the second event only
    // by sendOnce, while the shop event goes out in both rounds. That makes four lines in all.
    for (int run = 0; run < 2; ++run, game.Restart()) {
        BiUtil::SendGameEvent(GameEventType::GameEventFteLaunchApp);
        BiUtil::SendGameEvent(GameEventType::GameEventPlayersexMale, {}, {}, {}, {}, {}, 0, false, /*sendOnce=*/true);
        BiUtil::SendGameEvent(GameEventType::GameEventShopOpen);
    }
    EXPECT_EQ(Reported("GameEvent"), (Lines{"GameEvent GameEventFteLaunchApp", "GameEvent GameEventPlayersexMale",
                                            "GameEvent GameEventShopOpen", "GameEvent GameEventShopOpen"}));
    int firstTimeTypes = 0;
    // Goes over all 379 numbers from 0 to 378, including some without a name, and counts each true
    // as 1. A change to the set of first-time types has to change the total as well.
    for (int type = 0; type <= 378; ++type) firstTimeTypes += BiUtil::isFirstBI(GameEventType(type));
    EXPECT_EQ(firstTimeTypes, 185);
}

TEST(Reports, ThatCannotBeMadeAreLoggedAndLeaveTheCallerAlone) {
    // A bare TestGame has not read its save yet, which the first call depends on.
    TestGame game;
    BiUtil::SendGameEvent(GameEventType::GameEventFteLaunchApp);  // before the save is read
    StorageManager::Instance().Init();
    // An event without any content is the second failure. Both calls return normally, leaving two
    // logged errors and no report.
    BiUtil::SendEvent(CSendEvents());
    EXPECT_EQ(game.errors.size(), 2u);
    EXPECT_EQ(Reported(), Lines{});
}

TEST(Reports, AreNamedInTablesAsTheSchemaNamesThem) {
    TestGame game;
    struct Case {
        const char* text;
        int type;
        bool isKnown;
    };
    for (Case c : {Case{"GAME_EVENT_FTE_STORY_ROOM_2", 53, true}, Case{"game_event_fte_launch_app", 0, true},
                   Case{"GAME_EVENT_BUY1_GET50OFF_POP", 216, false}, Case{"GAME_EVENT_NONSENSE", 216, false}}) {
        GameEventType type{};
        // Upper and lower case are both accepted. Unknown text does not leave the type as it was:
        // it is set to 216, so a caller must look at the returned bool and not at the number.
        EXPECT_EQ(BiUtil::TryParseGameEventType(c.text, type), c.isKnown) << c.text;
        EXPECT_EQ(int(type), c.type) << c.text;
    }
    Text name;
    EXPECT_TRUE(BiUtil::TryParseGameEventType(GameEventType(378), name));
    EXPECT_EQ(name, "GAME_EVENT_BRENVIK_USE_AVATAR_FRAME");
    // The number 30 has no name. The text from the previous call is overwritten with "ERROR"
    // rather than left standing.
    EXPECT_FALSE(BiUtil::TryParseGameEventType(GameEventType(30), name));
    EXPECT_EQ(name, "ERROR");
}

// The server has its own copy of these schemas.
TEST(Reports, HaveTheBytesThatTheServerExpects) {
    BiEventQV6 envelope;
    envelope.common.Make().offline = true;
    auto& event = envelope.payload.Make<BiEventQV6::GameEvent>();
    event.gameEventType = GameEventType::GameEventShopOpen;
    event.duration = 2;
    event.data4 = "x";
    EXPECT_EQ(Hex(envelope.Encode()), "0a039801015a0808be013802420178");
    // Making another payload replaces the shop event, while the common part set at the top stays
    // in the same envelope.
    envelope.payload.Make<BiEventQV6::ItemChange>().amount = -1;
    EXPECT_EQ(Hex(envelope.Encode()), "0a03980101620b20ffffffffffffffffff01");

    BiEventCommon common;
    // A list with one empty text is not an empty list, and the item must still be written.
    common.payload.Make<BiEventCommon::CommonMonetizationIAPEvent>().params = {""};
    EXPECT_EQ(Hex(common.Encode()), "8201023200");
}

}  // namespace analytics
