// The game is killed after every frame of the windows at a level's end. A killed game leaves nothing but its files, so
// each frame's files are kept, and a new game is started over each set that differs from the one before.
#include "game/config/cooking/world_config_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/results/win/level_completed_ui_controller.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_utils.h"
#include "game/progress/key_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/cooking/results/result_game.h"
#include "tests/support/home_game.h"

namespace cooking::kills_test {

// The text is read from the running game's global state, so the same call describes the killed
// game and later the one started over its files. Comparing two texts compares all nine numbers at
// once, and a mismatch prints them readably.
Text Holdings() {
    using enum ResourceId;
    auto has = UserDataMoudule::GetRes;
    return Format("level {0}, {1} won, box {2}, {3} coins, {4} gems, {5}+{6} keys, {7} lives, {8} boosts",
                  ClientMgr::Instance().MainMaxLevel(), CookingDataUtils::GetFinishedLevelCount(1),
                  CookingDataUtils::GetMapRewardProgressIndex(1), has(Coin), has(Gem), KeyModel::PlayerKeysRecord(),
                  has(Key), EnergyUtils::EnergyNumber(), GameHelper::GetBoostCount({AddTime, InstantCook}));
}

struct Kill {
    int frame;
    Text holdings;  // of the game that was killed
    // This is what a game may fall back to when its charge hasn't reached the disk yet.
    Text holdingsAFrameAgo;
    Map<Text, Bytes> files;
    int64_t utcMs;
};

// A level in which time passes only by single recorded frames once the Step methods are used. Time
// spent with Run or RunUntil leaves no kills, which keeps the way to the interesting window cheap.
class KilledGame : public ResultGame {
public:
    using ResultGame::ResultGame;
    List<Kill> kills;

    void Step(float seconds) {
        for (; seconds > 0; seconds -= FrameSeconds) Tick(FrameSeconds), KillHere();
    }
    // The wait is limited to 1000 frames, about 17 seconds, and each of them is recorded.
    void StepUntil(const Function<bool()>& isSo) {
        for (int end = frame + 1000; !isSo(); Step(FrameSeconds)) ASSERT_LT(frame, end);
    }
    // A second passes first, so that the window can settle before the pixel is looked up. Press
    // and release are recorded apart, since a kill may fall between them.
    template <class Window>
    void StepAndTap(TextView path) {
        Step(1);
        Vec2 pixel = PixelOf(Child<Window>(path)->Path());
        Press(pixel), KillHere();
        Release(pixel), KillHere();
    }
    void StepHome() {
        StepUntil([] { return MyMain::myGame().IsInDecoration(); });
    }
    void KillHere() {
        Kill kill{++frame, Holdings(), kills.empty() ? Holdings() : kills.back().holdings, {}, clock.utcMs};
        for (const FileEntry& entry : files.ListAll("persistent"))
            if (std::optional<Bytes> content = files.Read(entry.path)) kill.files[entry.path] = *content;
        // A change of holdings is kept for two frames. If coins go from 450 to 500 in frame 10,
        // that frame is kept with 450 as the value before. Frame 11 differs from that 450, so it
        // is kept too, now with 500 as the value before, even if no file changed. Frame 12 brings
        // nothing new and is dropped. The second kill is what lets ExpectAllIsThereAfter demand
        // that a charge is on the disk one frame later.
        if (kills.empty() || kill.files != kills.back().files || kill.holdings != kills.back().holdingsAFrameAgo)
            kills.push_back(std::move(kill));
    }

private:
    static constexpr float FrameSeconds = 1.0f / 60;
    int frame = 0;
};

// What is charged reaches the disk with the next frame; what is won, with its own.
void ExpectAllIsThereAfter(const List<Kill>& kills, bool areCharges = false) {
    for (const Kill& kill : kills) {
        // The clock and the files must be in place before Restart, so that the new game loads them
        // and lives at the moment of the kill.
        HomeGame next({.around = [&](TestGame& game) {
            game.clock.utcMs = kill.utcMs;
            for (const auto& [path, content] : kill.files) game.files.Place(path, content);
            game.files.CrashNow();
            game.TestGame::Restart();
        }});
        next.Run(3, 0.1f);
        // With charges, a new game that stands where the killed one stood a frame earlier is
        // accepted. For a charge in frame 10 that excuses frame 10 alone, because the kill of
        // frame 11 has the charged amount in both fields.
        if (areCharges && Holdings() == kill.holdingsAFrameAgo) continue;
        EXPECT_EQ(Holdings(), kill.holdings) << "killed after frame " << kill.frame;
    }
}

TEST(AKill, InAnyFrameOfAWinWithKeyBoxAndVideoLosesAndDoublesNothing) {
    // The kills outlive the block, but the killed game doesn't: it must be gone before new games
    // start, because they share the global state that Holdings reads.
    List<Kill> kills;
    int earned = 0;
    {
        KilledGame game({.levelId = 1021,
                         .before =
                             [](TestGame&) {
                                 // The fourth win reaches the second of these steps, so this win
                                 // also opens a box, whose reward window comes after the win
                                 // window.
                                 WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0].RewardProgress = "1,4,9";
                             },
                         .robotSkill = 1});
        OfferVideos(game);
        // The robot plays the whole level, hence the long limit.
        game.RunUntil([&] { return bool(game.Opened<LevelWinUIController>()); }, 200);
        game.KillHere();
        earned = game.Result().RewardCoins;
        game.StepAndTap<LevelWinUIController>(game.WinVideo);
        EndVideo(game);
        game.Step(1.5f);
        game.StepAndTap<LevelWinUIController>(game.Next);
        game.StepUntil([&] { return bool(game.Opened<CommonGetRewardController>()); });
        game.StepAndTap<CommonGetRewardController>("Cover");
        game.StepHome();
        kills = std::move(game.kills);
    }
    // The coins alone differ between the first and the last kill. The level's earnings are there
    // as soon as the win window is open, and the video adds them once more: with 100 earned, 550
    // become 650. Box, keys and lives already have their final values in the first kill, before
    // any button is tapped.
    constexpr const char* Won = "level 1021, 4 won, box 2, {0} coins, 35 gems, 2+1 keys, 5 lives, 2 boosts";
    EXPECT_EQ(kills.front().holdings, Format(Won, 450 + earned));
    EXPECT_EQ(kills.back().holdings, Format(Won, 450 + 2 * earned));
    ExpectAllIsThereAfter(kills);
}

TEST(AKill, InAnyFrameOfTheLevelCompletedWindowLosesAndDoublesNothing) {
    List<Kill> kills;
    {
        KilledGame game({.levelId = 1013});
        // The score is set to just what is needed and the end is called by hand, so no play is
        // required to reach the window.
        game.Result().CurrentScore = game.Result().NeedScore;
        game.Result().OnGameEnd();
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
        LevelCompletedUIController::Open(&game.Level(), nullptr);
        game.Step(0.5f);
        game.StepAndTap<LevelCompletedUIController>("LevelCompletedUI/Button/NextButton");
        game.StepHome();
        kills = std::move(game.kills);
    }
    // The window gives nothing of its own: what the level brought is booked before it opens, and
    // tapping through it must not change that.
    EXPECT_EQ(kills.front().holdings, kills.back().holdings);
    ExpectAllIsThereAfter(kills);
}

TEST(AKill, InAnyFrameOfAContinueAndARetryChargesEachOnce) {
    List<Kill> kills;
    {
        KilledGame game({.levelId = 1042});
        game.Run(1.5f, 0.5f);
        // One short of the target is a loss that can still be continued, so both ends lead to the
        // offer.
        int nearly = game.Result().NeedScore - 1;
        game.End(nearly);
        // The first loss is continued for gems and the second is refused, then a boost is chosen
        // and the level retried. That makes three charges, each with its own frames.
        game.StepAndTap<MoreguestController>("Moreguest/MiddleGroup/ButtonGroup/ContinueByDiamondButton");
        game.Step(0.5f);
        game.End(nearly);
        game.StepAndTap<MoreguestController>(game.Refuse);
        game.StepAndTap<LevelFailedUIController>("LevelFailedUI/ui/UsePropsGroup/PropsGroup/Prop3");
        game.StepAndTap<LevelFailedUIController>(game.Retry);
        game.StepUntil([&] { return !game.Play().IsPause; });
        kills = std::move(game.kills);
    }
    EXPECT_THAT(kills.front().holdings.Chars(), testing::EndsWith("30 gems, 4+0 keys, 4 lives, 2 boosts"));
    // Against the first kill, six gems, one life and one boost are gone, so each charge was made
    // once.
    EXPECT_THAT(kills.back().holdings.Chars(), testing::EndsWith("24 gems, 4+0 keys, 3 lives, 1 boosts"));
    ExpectAllIsThereAfter(kills, true);
}

}  // namespace cooking::kills_test
