/*
 * Lets the automatic player go through short campaigns and judges it by what it leaves behind: the
 * JSON lines it prints, its list of faults and the screen it ended on. PlayedBy runs one campaign
 * to its end and gathers these three. Meeting prepares a plan that does some mischief once the
 * home screen is open, so that a test sees how the campaign gets out of trouble. Empty faults mean
 * success; the last two tests make sure that real trouble is not passed over.
 */
#include "game/launch/campaign/campaign.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "engine/ui/button.h"
#include "game/core/debug_util.h"
#include "game/core/device/device.h"
#include "game/framework/user_data_moudule.h"
#include "game/launch/launch_plan.h"
#include "game/launch/this_build.h"
#include "game/live/event_tour.h"
#include "game/progress/energy_model.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/services/support/faq_model.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_screen.h"
#include "game/ui/ui_manager.h"
#include "stand_ins/stand_ins.h"

namespace launch {

namespace {

using testing::HasSubstr;

struct Played {
    List<Json> lines;
    std::string faults, screen;
};

Played PlayedBy(CampaignPlan plan, LocalServer* server = nullptr) {
    Played played;
    plan.print = [&](const Text& line) { played.lines.push_back(Json::Parse(line)); };
    Options options{.headless = true, .campaign = plan.levels, .fps = 20, .offline = !server};
    stand_ins::StandIns standIns{Signer()};
    DriverSetup setup = DriverSetupFor(ConfigurationController::Shipped(), options);
    setup.services = standIns.Services();
    CampaignEnd end = PlayCampaign(setup, server, plan);
    played.faults = Join(end.faults, "\n").ToString();
    played.screen = end.screen.ToString();
    return played;
}

// Takes a plain function pointer, which the coroutine copies into its frame; a reference to a
// lambda could be gone by the time home opens.
Task<> OnceAtHome(void (*mischief)()) {
    co_await Until([] { return bool(HomeScreen::Opened()); });
    mischief();
}

// Straight home, where that happens.
CampaignPlan Meeting(void (*mischief)(), int levels = 0) {
    return {.levels = levels, .beforeLaunch = [mischief] {
                LaunchPlan::Instance().Hurry();
                OnceAtHome(mischief);
            }};
}

// With its callbacks cleared the back key does nothing, so the window can be left by its buttons
// alone.
Ref<Node> AskWithoutBackKey() {
    CommonUtils::OpenCommonConfirmWindow({.DescString = "Well?"});
    Device::Instance().BackButtonCallbacks.Clear();
    return UIManager::GetOpenedWindow<NoticeController>()->node;
}

}  // namespace

TEST(Campaign, MeetsTheEventThatTheServerHoldsForIt) {
    LocalServer server({}, Signer(), {"--event", "63"}, FirstMorning(1).ms);
    // Two steps, as the outer function runs before the launch and the wins are to be booked at the
    // login.
    auto pass = [] { LaunchPlan::Instance().WhenLoggedIn = [] { BookWinsBefore(PastAllEventConditions); }; };
    Played played = PlayedBy({.levels = 1, .seed = 1, .beforeLaunch = pass}, &server);
    EXPECT_EQ(played.faults, "");
    EXPECT_THAT(played.lines.back()["windows"].ToText().ToString(), HasSubstr("ExpressCompeteNotice"));
}

TEST(Campaign, LeadsANewPlayerThroughHisFirstLevelsAndDeaths) {
    LocalServer server({}, Signer(), {}, FirstMorning(1).ms);
    Played played = PlayedBy({.levels = 3, .seed = 1, .kills = true}, &server);
    EXPECT_EQ(played.faults, "");
    // Three levels give three lines, and a closing one holds the kills and the windows met.
    ASSERT_EQ(played.lines.size(), 4);
    EXPECT_EQ(played.lines[0]["level"].ToText(), "1011");
    EXPECT_NE(played.lines[2]["level"].ToText(), "1011");
    EXPECT_FALSE(played.lines[2]["coins"].IsNone());
    EXPECT_NE(played.lines[3]["kills"].ToText(), "0");
    for (const char* window : {"PrivacyPolicy", "UIStory", "UIGuidePortrait", "LevelProperty", "LevelWinUI"})
        EXPECT_THAT(played.lines[3]["windows"].ToText().ToString(), HasSubstr(window));
}

TEST(Campaign, WaitsForLivesByMovingTheClock) {
    auto loseAllLives = [] {
        // The file marks the loss as done, so that running this again at a later launch does not
        // take his lives once more.
        if (!Engine::Current().files.Exists("data/poor"))
            EnergyModel::Instance().CostEnergy(EnergyModel::Instance().EnergyNumber(), {});
        (void)Engine::Current().files.Write("data/poor", "");
    };
    Played played = PlayedBy(Meeting(loseAllLives, 1));
    EXPECT_EQ(played.faults, "");
    EXPECT_EQ(played.lines.front()["result"].AsText(), "won");
    EXPECT_THAT(played.lines.back()["windows"].ToText().ToString(), HasSubstr("EnergyNotice"));
}

TEST(Campaign, LeavesAnUnknownWindowByAButtonWhereTheBackKeyFails) {
    EXPECT_EQ(PlayedBy(Meeting([] { AskWithoutBackKey(); })).faults, "");
}

TEST(Campaign, WinsAPuzzleThatItFindsItselfInAndComesBackToTheRestaurants) {
    Played played = PlayedBy(Meeting([] { second_game::BrenvikEntryModel::EnterLevel(6); }));
    EXPECT_EQ(played.faults, "");
    EXPECT_THAT(played.lines.back()["windows"].ToText().ToString(), HasSubstr("TessartWin"));
}

TEST(Campaign, CountsAnewAfterItsAccountIsDeleted) {
    auto deleteOnce = [] {
        // Without the mark the start after the deletion would delete the account again.
        if (!Engine::Current().files.Exists("data/deleted")) services::FAQModel::Instance().ClearLocalAndQuit();
        (void)Engine::Current().files.Write("data/deleted", "");
    };
    CampaignPlan plan = Meeting(deleteOnce);
    plan.days = 1;
    plan.seed = 3;  // a day without a look into the second shop, which would miss its server
    EXPECT_EQ(PlayedBy(plan).faults, "");
}

TEST(Campaign, FailsForAnErrorAndForCoinsThatNobodyReported) {
    EXPECT_EQ(PlayedBy(Meeting([] { DebugUtil::LogError("burnt"); })).faults, "It logs: burnt");
    // Coins set directly leave no report, so the 7 owned do not match what the reports add up to.
    EXPECT_THAT(PlayedBy(Meeting([] { UserDataMoudule::SetRes(ResourceId::Coin, 7); })).faults,
                HasSubstr("Of Coin the player owns 7"));
}

TEST(Campaign, ShowsTheScreenThatItIsStuckOn) {
    Played played = PlayedBy(Meeting([] {
        // Neither the back key nor a button works any more, so the campaign has to give up and
        // name the window.
        for (Ref<Button> button : AskWithoutBackKey()->AllBelow<Button>()) button->clicked.Clear();
    }));
    EXPECT_THAT(played.faults, HasSubstr("stuck after 0 levels"));
    EXPECT_THAT(played.screen, HasSubstr("NoticeController"));
}

}  // namespace launch
