/*
 * Checks how rewards are granted and written as text, which atlas files are kept for a quality,
 * and how temporary items are counted. The reward tests share a fixture with a running game and
 * read the result back from the user data.
 */
#include "game/ui/client_helper.h"

#include <gtest/gtest.h>

#include "game/assets/legacy/variant_atlases.h"
#include "game/assets/resources_manager.h"
#include "game/framework/spare/temp_use_item_data.h"
#include "game/framework/user_data_moudule.h"
#include "game/ui/res_util.h"
#include "tests/support/running_game.h"

namespace ui::client_helper_test {

struct ClientHelperTest : testing::Test {
    ClientHelperTest() { game.Run(1); }
    RunningGame game;
    ui::ClientHelper helper;
};

TEST_F(ClientHelperTest, GrantsBeforeItCallsBackAndNeverCallsBackFromAPopup) {
    UserDataMoudule::SetRes(ResourceId::Key, 0);
    List<int> seen;
    auto look = [&] { seen.push_back(UserDataMoudule::GetRes(ResourceId::Key)); };
    // The first call has granted 2 + 3 = 5 keys by the time look reads them. The second, whose
    // fourth argument asks for the popup, adds 1 but never calls look. The third grants nothing
    // and still calls it, which gives the 6.
    helper.CommonGetReward({{ResourceId::Key, 2}, {ResourceId::Key, 3}}, {}, true, false, look);
    helper.CommonGetReward({{ResourceId::Key, 1}}, {}, true, true, look);
    helper.CommonGetReward({}, {}, true, false, look);
    EXPECT_EQ(seen, (List<int>{5, 6}));
}

TEST_F(ClientHelperTest, CutsTimesToWholeHoursWhereResUtilKeepsTheMinutes) {
    using enum ResourceId;
    // 5400 s are an hour and a half, which becomes 1h in one and 90m in the other. Below an hour
    // both round down to minutes, so 59 s are 0m. For an unknown id one gives the bare number, the
    // other nothing.
    struct {
        ResourceId id;
        int amount;
        const char *cut, *kept;
    } cases[] = {
        {Energy_Infinity, 7200, "2h", "2h"},   {SupperCook_Unlimite, 5400, "1h", "90m"},
        {Energy_Infinity, 3599, "59m", "59m"}, {Energy_Infinity, 59, "0m", "0m"},
        {Coin, 7200, "7200", "7200"},          {ResourceId(777), 5, "5", ""},
    };
    for (auto [id, amount, cut, kept] : cases) {
        EXPECT_EQ(helper.ParseRewardNumText(id, amount), cut);
        EXPECT_EQ(ui::ResUtil::ParseRewardNumText(id, amount), kept);
    }
}

TEST_F(ClientHelperTest, DropsTheAtlasesOfTheOtherQuality) {
    // A name without a quality in it, as b.ab, is kept in both cases.
    Map<Text, Text> files{{"a.hd.ab", "1"}, {"a.sd.ab", "2"}, {"b.ab", "3"}};
    EXPECT_EQ(FilterVariantAtlas(files).Keys(), (List<Text>{"a.hd.ab", "b.ab"}));
    ResourcesManager::Instance().useSdAtlas = true;
    EXPECT_EQ(FilterVariantAtlas(files).Keys(), (List<Text>{"a.sd.ab", "b.ab"}));
}

TEST(TempUseItemData, NeverCountsBelowZero) {
    TestGame game;
    TempUseItemData& items = TempUseItemData::Instance();
    EXPECT_EQ(items.RemoveCount(7, 1), 0);
    EXPECT_EQ(items.AddCount(7, 3), 3);
    // Taking 5 from 3 leaves no debt, so the next 1 that is added counts as 1.
    EXPECT_EQ(items.RemoveCount(7, 5), 0);
    EXPECT_EQ(items.AddCount(7, 1), 1);
}

}  // namespace ui::client_helper_test
