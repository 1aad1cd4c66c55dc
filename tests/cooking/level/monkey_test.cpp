// A monkey plays whole levels: it taps stations, buttons and the bare screen, dozes off, presses the back key and puts
// the phone away, in frames of any length. Whatever it does, a level logs no error, is never stuck, never runs behind
// a window, and leaves nothing behind. To hunt with more monkeys: MONKEYS=300 ./test Monkey
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"
#include "engine/ui/screen_points.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/results/win/level_star_progress_bar_controller.h"
#include "game/cooking/screens/accomplish_hint_controller.h"
#include "game/cooking/screens/exit_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/cooking/stations/base_component.h"
#include "game/debug/debug_model.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_utils.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/level_game.h"

namespace cooking {
namespace {

constexpr int UsualMonkeys = 3;
// A draw takes one entry, so 0.1 s comes up four times in seven, and a frame lasts about 0.106 s
// on average. A doze of 300 frames is then some 32 s of play.
constexpr float MonkeyFrameSeconds[] = {1.0f / 120, 1.0f / 30, 0.1f, 0.1f, 0.1f, 0.1f, 0.3f};
constexpr float LongestStandstillSeconds = 3;  // of a level with no window over it
constexpr float LongestVisitSeconds = 240;     // of a customer who has had no big food
constexpr float LongestPlaySeconds = 5000;     // with all its retries
constexpr int LastRestaurant = 5;
constexpr int LastBoostId = 10;
constexpr int MostUpgradeItems = 20;  // of a restaurant
constexpr int DeedsToTell = 8;

// Plays one seed from start to end. Every choice comes from draws, seeded with the same number as
// the game, so the seed named in a failure plays the same run again. Time passes in Frame(), which
// ticks the game and then checks it; the deeds only feed it touches, keys and waits.
class Monkey {
public:
    explicit Monkey(uint64_t seed)
        : draws(seed),
          game({.levelId = DrawLevel(1),
                .seed = seed,
                .before = [this](TestGame&) { PreparePlayer(); },
                .skipsTarget = false}) {}

    // A level of the first restaurant and one of another. Answers what went wrong first and what led to it, or nothing.
    Text Play() {
        // The constructor has already entered the first level. The second map is drawn from 2 up,
        // so it is never the first restaurant again, and a fault ends the run there.
        PlayUntilHome();
        if (fault.IsEmpty()) Enter(DrawLevel(draws.IntUpTo(2, LastRestaurant)));
        if (fault.IsEmpty()) PlayUntilHome();
        return fault;
    }

private:
    // An id is made of map, level and a last digit from 1 to 3: map 2, level 4 and digit 3 give
    // 2043. The level is drawn in a statement of its own, because the order of two draws within
    // one sum is not fixed.
    int DrawLevel(int mapId) {
        int level = draws.IntUpTo(1, 6);
        return mapId * 1000 + level * 10 + draws.IntUpTo(1, 3);
    }
    // One with some upgrades, and without the developer menu.
    void PreparePlayer() {
        debug::DebugModel::Instance().CloseDebug = true;
        for (int mapId = 1; mapId <= LastRestaurant; ++mapId) {
            auto& items = GetStorage<StorageCook>().UpgradeShop.GetOrAdd(mapId).Items;
            // Item ids follow their map: those of map 3 run from 301 to 320.
            for (int item = 1; item <= MostUpgradeItems; ++item)
                items.GetOrAdd(mapId * 100 + item).Level = draws.IntUpTo(0, GameCommonConst::C_MaxUpgradeLevel);
        }
    }
    bool OnceIn(int times) { return draws.IntBelow(0, times) == 0; }
    // Takes arrays as well as lists and returns a copy. There must be at least one item, since the
    // draw is from 0 to below the size.
    template <class Items>
    auto AnyOf(const Items& items) {
        return items[draws.IntBelow(0, int(std::size(items)))];
    }

    // Goes from home into a level. A life is added first, as lost levels may have used them up.
    // The wait ends once the level is in and paused; its frames don't pass through Frame(), so
    // windows and customers are not watched yet.
    void Enter(int levelId) {
        TinyGameFsmParam next;
        next.LevelID = levelId;
        for (BoostTypeEnum boost : {BoostTypeEnum::SupperCook, BoostTypeEnum::InstantCook, BoostTypeEnum::AutoServe})
            if (OnceIn(2)) next.BoostIds.push_back(boost);
        progress::EnergyUtils::AddEnergy(1, {});
        progress::CookingDataUtils::SwitchToCooking(next);
        game.RunUntil([this] { return MyMain::myGame().IsInTinyGame() && game.Play().IsPause; });
    }

    void PlayUntilHome() {
        for (int boost = 1; boost <= LastBoostId; ++boost)
            store::StoreUIModel::Instance().AddBoost(boost, draws.IntUpTo(0, 3), {}, false);
        // Ends at home or at the first fault. Frame() complains once seconds passes
        // LongestPlaySeconds, which also ends a level that would go on for good.
        for (seconds = 0; fault.IsEmpty() && MyMain::myGame().IsInTinyGame();) Act();
        // About 6 s at home, so that whatever is still fading can go before the leftovers are
        // looked for. If a fault has ended the loop, the checks below change nothing, as only the
        // first complaint is kept.
        Doze(60);
        if (TouchLock::IsHeld()) Complain("touches are locked at home");
        for (Ref<Graphic> effect : UIRoot::Instance().CookingEffectRoot->AllBelow<Graphic>())
            Complain("left behind: " + effect->node->Path());
    }

    // Deeds

    // It is at its wildest where windows come and go.
    void Act() {
        // While cooking, about 19 deeds in 20 are station taps. With the level paused or won, each
        // deed comes from the table below: of ten, three tap buttons, two the bare screen, two
        // press back, one leaves the app and two doze briefly.
        bool isCooking = !game.Play().IsPause && !game.Result().IsLevelSuccess();
        if (isCooking && OnceIn(150)) return Doze(draws.IntUpTo(1, 300));
        if (isCooking && !OnceIn(20)) return TapStations();
        int deed = draws.IntBelow(0, 10);
        if (deed < 3) return TapButtons();
        if (deed < 5) return Touch({{draws.Float(0, 1334), draws.Float(0, 750)}});
        if (deed < 7) return PressBack();
        if (deed < 8) return LoseFocus();
        Doze(draws.IntUpTo(1, 20));
    }

    void TapStations() {
        List<Ref<BaseComponent>> stations = game.OpenStations();
        List<Vec2> fingers(draws.IntUpTo(1, 2));
        // Both fingers may land on one station. There must be an open station, and each must have
        // a screen point, as neither is checked here.
        for (Vec2& finger : fingers) finger = *game.Level().DeskCtr->ScreenPointOf(AnyOf(stations));
        Touch(fingers);
        // The same points again at once, as a double tap.
        if (OnceIn(8)) Touch(fingers);
    }

    // Also those that are covered.
    void TapButtons() {
        std::vector<Ref<Button>> buttons = UIRoot::Instance().node->AllBelow<Button>();
        if (buttons.empty()) return;
        List<Vec2> fingers(OnceIn(4) ? 2 : 1);
        for (Vec2& finger : fingers) {
            Ref<Node> button = AnyOf(buttons)->node;
            Note(button->Path());
            // Only the point is touched and the button itself is not called, so the touch takes
            // the way of a real finger.
            finger = WorldToScreen(button->WorldCentre(), UIRoot::Instance().mUICamera);
        }
        Touch(fingers);
    }

    void PressBack() {
        Note("the back key");
        game.PressBack();
        Frame();
    }

    void LoseFocus() {
        Note("away and back");
        game.Leave();
        game.Return();
        Frame();
    }

    // All fingers go down in one frame and up in the next, so a tick sees each phase on its own. A
    // finger's place in the list is its touch id.
    void Touch(const List<Vec2>& fingers) {
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            for (int i = 0; i < fingers.size(); ++i) Input::Current().ReportTouch(i, phase, fingers[i]);
            Frame();
        }
    }

    void Doze(int frames) {
        for (; frames > 0; --frames) Frame();
    }

    // Watching

    void Frame() {
        float dt = AnyOf(MonkeyFrameSeconds);
        game.Tick(dt);
        seconds += dt;
        // The errors are taken out as they are read, so each is judged once.
        for (const Text& error : std::exchange(game.errors, {}))
            if (!IsExpected(error)) Complain(error);
        // Asked after the tick, which may have ended the level; the checks below need one that is
        // still there.
        if (!MyMain::myGame().IsInTinyGame()) return;
        WatchWindows(dt);
        // A pause adds no time to a visit, but the seats are still counted.
        WatchCustomers(game.Play().IsPause ? 0 : dt);
        if (seconds > LongestPlaySeconds) Complain("the level never ends");
    }

    // It buys without a login, and has won levels without their keys.
    static bool IsExpected(const Text& error) {
        return Contains(error, "IAPManager") || Contains(error, "OnPurchased") || Contains(error, "钥匙");
    }

    void WatchWindows(float dt) {
        int windows = 0;
        bool isAsked = false;  // by the shop, for one
        for (const auto& [type, window] : UIManager::Instance().AllUIWindows()) {
            if (!window || !window->IsWindowOpened()) continue;
            if (As<LevelWindow>(window.Get())) ++windows;
            isAsked |= window->WindowType() == UIWindowType::Popup;
        }
        bool isPaused = game.Play().IsPause, isCurtained = LoadingTransitionController::IsOpen();
        // Over these two a second level window is allowed; otherwise one is the most.
        bool isSecond = game.Opened<ExitController>() || game.Opened<LevelStarProgressBarController>();
        if (windows > (isSecond ? 2 : 1)) Complain("windows lie over each other");
        if (windows > 0 && !isPaused && !game.Opened<AccomplishHintController>()) Complain("it runs behind a window");
        if (isCurtained && game.Opened<PauseController>()) Complain("the pause window is open behind the curtain");

        // Only an unbroken standstill counts: a single frame with a window, a popup or the curtain
        // puts it back to 0.
        standstill = isPaused && !isAsked && windows == 0 && !isCurtained ? standstill + dt : 0;
        if (standstill > LongestStandstillSeconds) Complain("it stands still, and no window says why");
    }

    void WatchCustomers(float dt) {
        const List<Ref<Customer>>& present = game.Level().CustomerMgr->CustomerBornList;
        Ref<Customer> first = present.empty() ? nullptr : present.front();
        // Only the customer at the front of the list is timed. The clock starts again when another
        // comes first or while he has big food.
        visit = first && first == firstCustomer && !first->IsBigFoodNow ? visit + dt : 0;
        firstCustomer = first;
        if (visit > LongestVisitSeconds) Complain("a customer never leaves");

        // A customer without a seat node takes no seat, so he is left out of the sum.
        auto seated = std::ranges::count_if(present, [](Ref<Customer> customer) { return bool(customer->SeatNode); });
        if (seated + game.Level().DeskCtr->GetEmptySeatCount() != GameCommonConst::C_SeatCount)
            Complain("seats and customers don't add up");
    }

    // Taps on stations and on the bare screen are not noted, which leaves the diary to the rarer
    // deeds.
    void Note(const Text& deed) { diary.push_back(Format("{0} s: {1}", seconds, deed)); }

    void Complain(const Text& what) {
        if (!fault.IsEmpty()) return;
        fault = Format("level {0} after {1} s: {2}", game.Level().LevelId, seconds, what);
        // With 20 notes it tells those from 12 to 19; with 5, the start of -3 is raised to 0. The
        // diary runs on over both levels, so notes from the first can show up in the second.
        for (int i = std::max(diary.size() - DeedsToTell, 0); i < diary.size(); ++i) fault = fault + "\n  " + diary[i];
    }

    // Must stay above game: members are built in this order, and game's options already draw a
    // level and may call PreparePlayer(), which draws too.
    Random draws;
    LevelGame game;
    float seconds = 0, standstill = 0, visit = 0;
    Ref<Customer> firstCustomer;
    List<Text> diary;
    Text fault;
};

}  // namespace

TEST(AMonkey, BreaksNoLevel) {
    const char* wanted = std::getenv("MONKEYS");
    // Seeds count up from 1, so a larger MONKEYS repeats the usual runs first. A value that is no
    // number reads as 0 and plays none.
    for (int seed = 1; seed <= (wanted ? std::atoi(wanted) : UsualMonkeys); ++seed) {
        Text fault = Monkey(seed).Play();
        EXPECT_TRUE(fault.IsEmpty()) << "seed " << seed << ", " << fault.Chars();
    }
}

}  // namespace cooking
