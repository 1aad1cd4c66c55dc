/*
 * Follows the buffs that a watched video gives for one try of a level, and the video that lets a
 * lost level go on. The tests replace the whole buff table, so the random draw has only the rows
 * they put there. ActivedBuff then picks a row that suits the level and either changes the level's
 * CopyConfig or is answered for by the query methods of ActivityBuffModel. Because the config is
 * changed in place, it must be reset before another buff is measured.
 */
#include "game/cooking/level/level_collection.h"
#include "game/cooking/video_buff/level_property_random_buff_notice_controller.h"
#include "game/cooking/video_buff/video_random_buff_model.h"
#include "tests/cooking/results/result_game.h"
#include "tests/home/level_window/level_window_game.h"

namespace cooking {

using BuffNotice = LevelPropertyRandomBuffNoticeController;

// The defaults fit the levels used here, with or without boosts, so a test can spoil a single
// field and know that this field alone excludes the row. BuffTextValue is only what the notice
// displays: 20 appears as "+20%", whatever BuffValue is.
static VideoRandomBuffConfig BuffRow(ActivityBuffType type, float value = 0) {
    return {.BuffDesc = "UI_video_buff_patience",
            .BuffIcon = "hourglass",
            .BuffType = int(type),
            .BuffValue = value,
            .BuffTextValue = 20,
            .BuffTextType = 1,
            .LevelPassType = "0,1,2,3",
            .LimitType = "0,1",
            .RandomWeight = 1};
}

static void SetBuffRows(const List<VideoRandomBuffConfig>& rows) {
    VideoRandomBuffConfigManager::Instance().VideoRandomBuffConfigs = rows;
}

TEST(AVideoBuff, IsEarnedInTheLevelWindowAnnouncedAndGoneAtTheNextTry) {
    home::LevelWindowGame game({.pastLevel = 1031});
    SetBuffRows({BuffRow(ActivityBuffType::AddPatience, 2)});
    LoadAds(game);
    game.Open();
    game.TapPart("RVButton");
    EndVideo(game);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    // Waits in steps of 0.1 seconds, at most 10 seconds, and stops as soon as the notice is up.
    for (int step = 0; step < 100 && !home::IsUp<BuffNotice>(); ++step) game.Run(0.1f, 0.1f);
    game.Run(0.5f);
    EXPECT_EQ(game.Reads("__PercentageText"), "+20%");
    // The notice has to be closed before the level's time runs on.
    game.PressBack();
    game.Run(3, 0.1f);
    MyTinyGame& play = *MyMain::myGame().GetTinyGame();
    EXPECT_GT(play.SceneTotalElapseTime, 0);
    EXPECT_TRUE(level->LevelResult.UsedAnyBuff());

    // Keeps the patience with the buff, then switches the buff off and resets the config before
    // applying again. Without the reset, the doubled value would be compared with itself.
    int buffed = level->CopyConfig.OverlappedDefaultPatience;
    ActivityBuffModel::Instance().SetVideoBuff(false);
    level->ResetLevelConfig(false);
    ActivityBuffModel::Instance().ActivedBuff(*level);
    EXPECT_EQ(buffed, 2 * level->CopyConfig.OverlappedDefaultPatience);
}

TEST(AVideoBuff, SuitsTheLevelAndHasItsEffect) {
    using enum ActivityBuffType;
    LevelGame game({.levelId = 1012});
    LevelCollection& level = game.Level();
    // A chosen boost makes the limits on boosts matter for the rows below.
    level.BoostIds = {BoostTypeEnum::InstantCook};
    ActivityBuffModel& buffs = ActivityBuffModel::Instance();
    buffs.SetVideoBuff(true);
    // Puts time and patience back to 90 and 5 first, since ActivedBuff writes into the same config
    // on each call. The text lists patience, time, extra customers, combo factor and food factor,
    // so "5 90 0 1 1" means no effect.
    auto effectsOf = [&](const List<VideoRandomBuffConfig>& rows) {
        level.CopyConfig.TimeOut = 90;
        level.CopyConfig.OverlappedDefaultPatience = 5;
        SetBuffRows(rows);
        buffs.ActivedBuff(level);
        return Format("{0} {1} {2} {3} {4}{5}", level.CopyConfig.OverlappedDefaultPatience, level.CopyConfig.TimeOut,
                      buffs.AddCustomer(level), buffs.AddComboReward(level), buffs.AddFoodReward(level),
                      buffs.IsActivedAutoServeBuff(level) ? " serves" : "");
    };
    // Patience is multiplied, 5 times 1.2 giving 6, while time is added, 90 and 10 giving 100. The
    // 1.5 customers come out as a whole 2.
    EXPECT_EQ(effectsOf({BuffRow(AddPatience, 1.2f)}), "6 90 0 1 1");
    EXPECT_EQ(effectsOf({BuffRow(AddTime, 10)}), "5 100 0 1 1");
    EXPECT_EQ(effectsOf({BuffRow(AddCustomer, 1.5f)}), "5 90 2 1 1");
    EXPECT_EQ(effectsOf({BuffRow(AddComboReward, 2)}), "5 90 0 2 1");
    EXPECT_EQ(effectsOf({BuffRow(AddFoodReward, 3)}), "5 90 0 1 3");

    // Each of the three rows is spoilt by one field: a pass type the level lacks, a limit that
    // does not allow the boost, and the very boost that was chosen.
    List<VideoRandomBuffConfig> unsuited(3, BuffRow(AddTime, 10));
    unsuited[0].LevelPassType = "9";
    unsuited[1].LimitType = "0";
    unsuited[2].LimitItem = int(BoostTypeEnum::InstantCook);
    EXPECT_EQ(effectsOf(unsuited), "5 90 0 1 1");
    EXPECT_FALSE(buffs.IsActivedAnyBuff(level));
    // As the only suitable row it is taken even with a weight of 0, so a total weight of zero must
    // not end the draw.
    unsuited.push_back(BuffRow(AutoServe));
    unsuited.back().RandomWeight = 0;
    EXPECT_EQ(effectsOf(unsuited), "5 90 0 1 1 serves");
}

TEST(TheVideoToGoOn, IsOfferedOnceInEachTry) {
    ResultGame game({.levelId = 1012});
    OfferVideos(game);
    game.End(3);
    game.TapIn<MoreguestController>("Moreguest/MiddleGroup/ButtonGroup/ADContinueButton");
    EndVideo(game);
    game.Run(1, 0.1f);
    EXPECT_FALSE(AdLogicManager::CanShowVideo(VideoPosition::LevelFailItem, false));
    // Brings the resumed try to its end. The second video is already ruled out, so the window that
    // offers to go on is refused if it opens, and the retry then makes the video available again.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
    game.Run(0.5f, 0.1f);
    if (game.Opened<MoreguestController>()) game.TapIn<MoreguestController>(game.Refuse);
    game.TapIn<LevelFailedUIController>(game.Retry);
    game.RunUntilPlaying();
    EXPECT_TRUE(AdLogicManager::CanShowVideo(VideoPosition::LevelFailItem, false));
}

}  // namespace cooking
