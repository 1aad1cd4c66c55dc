// The live events that a level asks: for free boosts, for widgets, for warnings. The level decides when and in which
// order, and knows none of them: each enters itself at its place here, and brings its own widgets and windows. What an
// event's own level costs goes into level_price.h, and buffs into game/cooking/events/activity_buff_model.h.
//
//     InLevelEvents::Instance().WinStreak.Enter(&inLevel);        // a WinStreakInLevel that the event keeps
#pragma once

#include "engine/base/function.h"
#include "engine/base/saved_containers.h"
#include "engine/scene/node.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/events/activity_config_interface.h"
#include "game/cooking/level/combo_manager.h"
#include "game/core/singletons.h"
#include "game/live/activity_model_interface.h"
#include "game/live/activity_type.h"

namespace config {
struct CopyConfig;
struct TimelineConfig;
}  // namespace config

namespace cooking {

// What a window is opened with that warns of giving a level up. It takes one of the two steps.
struct FailWarning {
    Ref<LevelCollection> level;
    Function<void()> openLastWindowAction;  // back; may be empty
    Function<void()> closeWarningAction;    // give up
    Text failOrQuit;
};

class EventInLevel : public Object {
public:
    virtual bool IsActivityOpened() const = 0;
};

// An event in which the player loses something by giving up.
class WarningEventInLevel : public EventInLevel {
public:
    virtual Text ActivityId() const = 0;
    virtual void OpenWarning(const FailWarning& warning) = 0;
};

// One that gives boosts for levels won in a row. The count is at stake while a level is played: it is out of the save,
// so that a level that is never finished loses it too.
class StreakInLevel : public WarningEventInLevel {
public:
    virtual List<BoostTypeEnum> GetActivedBuffs() const = 0;
    bool HasActivedBuffs() const { return !GetActivedBuffs().empty(); }
    bool IsHaveBuff(BoostTypeEnum boost) const { return GetActivedBuffs().Contains(boost); }

    // Takes the count out of the save and remembers it.
    virtual void SaveCurrentWinCount() = 0;
    // Puts it back, with one more.
    virtual void RecoveryWinCount() = 0;
    // Forgets it.
    virtual void ResetSaveWinCount() = 0;

    // Widgets are made below `parent`, and the screen destroys them.
    virtual Ref<Node> CreateSmallFoodWidget(Ref<Node> parent) = 0;
};

// Its warning is the "enabled" one while it has buffs, else the "disabled" one.
class WinStreakInLevel : public StreakInLevel {
public:
    virtual Ref<Node> CreateBuffWidget(Ref<Node> parent, LevelCollection& level, BoostTypeEnum boost,
                                       Ref<Node> boostIcon) = 0;
    // Beside a result window, as for a level that is completed.
    virtual void OpenStartPanel(Ref<Node> parent, int levelId, int sortingOrder) = 0;
};

class MysteryBoxInLevel : public StreakInLevel {
public:
    virtual int GetWinLevelContinuousAmount() const = 0;
    // When a level is lost for good.
    virtual void Reset() = 0;
    // How far the run of wins is from its box, below the level's target.
    virtual void CreateTargetPanel(Ref<Node> parent, LevelCollection& level) = 0;
};

class MagicHatInLevel : public WarningEventInLevel {
public:
    virtual bool IsHatActived() const = 0;
    // The level is left without a win.
    virtual void OnGameExit() = 0;
    virtual void CreateTargetPanel(Ref<Node> parent) = 0;
    virtual void OpenBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
};

// A row of the combo master's chests. Only the event reads it: the level hands it on to the win window.
struct ComboMasterActivityChestConfig;

class ComboMasterInLevel : public WarningEventInLevel {
public:
    struct Sign {
        Ref<Node> node;
        ComboManager::OnAddCombo onAddCombo;
    };

    virtual bool IsActivityLevel(int levelId) const = 0;
    virtual bool DoesAllChestOpened() const = 0;
    virtual bool DoesMeetTarget(int levelId, int combo) const = 0;
    // The chest that the player works toward, or 0.
    virtual int GetStage4BI(int levelId) const = 0;
    virtual void OnLevelStart() = 0;
    virtual void OnEnterLevel(bool withDisplay) = 0;
    // After a win. The chest that it has opened, or null.
    virtual const ComboMasterActivityChestConfig* SaveSpoonCount(int levelId, int maxCombo) = 0;
    // The level's combo target, shown large before it starts.
    virtual Ref<Node> CreateDisplay(Ref<Node> parent, int levelId, Function<void()> finished) = 0;
    virtual Sign CreateSign(Ref<Node> parent, int levelId) = 0;
    // Both for result windows; false when they have nothing to show. `next` follows the reward's window.
    virtual bool TryOpenStartPanel(Ref<Node> parent, int levelId, const ComboMasterActivityChestConfig* chest,
                                   int sortingOrder) = 0;
    virtual bool TryOpenReward(LevelCollection& level, const ComboMasterActivityChestConfig* chest,
                               Function<void()> next) = 0;

    bool AppliesTo(int levelId) const { return IsActivityLevel(levelId) && !DoesAllChestOpened(); }
};

class HalloweenCandyInLevel : public WarningEventInLevel, public ActivityModelInterface {
public:
    static constexpr EActivityType ActivityType = EActivityType::OPS_EVENT_TYPE_HALLOWEEN_CANDY;
    static constexpr const char* AvatarName = "pumpkinman";  // the customer in costume

    virtual const ActivityConfigInterface& Config() const = 0;
    // None for a level in which no candies are collected.
    virtual Ref<Node> CreateCounter(LevelCollection& level, Ref<Node> parent) = 0;
    virtual void FlyCandy(LevelCollection& level, const Customer& customer) = 0;
};

class FoodAdventureInLevel : public WarningEventInLevel {
public:
    virtual int OutputCoinNum() const = 0;
    virtual bool CanShowCoin(const Customer& customer) = 0;
    // Forgets what a level has collected.
    virtual void Init() = 0;
    virtual Text GetResFolder() const = 0;
};

class CollectionRankInLevel : public EventInLevel {
public:
    virtual bool CollectsSmiles() const = 0;
    // How much patience a served customer must have left to smile; none where nobody does. A level that outlasts the
    // event goes on counting.
    virtual std::optional<float> SmilePatience() const = 0;
    // Of a won level. It is also kept as AddScoreInLevel.
    virtual void AddScoreOfLevel(int smiles) = 0;
    virtual void CreateLevelShow(Ref<Node> parent, int smiles) = 0;
    // Before a lost level is given up.
    virtual void OpenWarning(LevelCollection& level) = 0;
};

// The spring day and the summer day.
class SeasonDayInLevel : public EventInLevel {
public:
    virtual void OpenBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
    // The folder of its windows.
    virtual Text GetUIPath() const = 0;
    // In place of the usual ones.
    virtual void OpenWinWindow(LevelCollection& level) = 0;
    virtual void OpenFailedWindow(LevelCollection& level) = 0;
};

class SummerDayInLevel : public SeasonDayInLevel {
public:
    // The best grade of each level, in the running event's record.
    virtual SavedMap<int, int>& LevelResults() = 0;
    virtual void OpenContinueOffer(LevelCollection& level) = 0;
};

// A run of levels in a restaurant of its own.
class ContinuousPassInLevel : public EventInLevel {
public:
    virtual bool IsActivityMap(int mapId) const = 0;
    // The place in the run, from 0.
    virtual int GetCurIndex(bool isInGame) const = 0;
    // In place of the usual ones. The notice is for a loss that has a run to lose.
    virtual void OpenSuccessWindow(LevelCollection& level) = 0;
    virtual void OpenNoticeWindow(LevelCollection& level) = 0;
    virtual void OpenFailedWindow(LevelCollection& level) = 0;
};

// A chain of levels, known by their places in it, that brings customers and a kitchen of its own.
class NoDieChallengeInLevel : public EventInLevel {
public:
    // Lays the challenge's level over the restaurant's row. False where it has no such level.
    virtual bool LayLevelOver(CopyConfig& restaurantsRow, int activityLevelId) const = 0;
    virtual const TimelineConfig* TimelineOf(int activityLevelId) const = 0;  // may be null
    virtual int UpgradeLevelOf(int activityLevelId, int upgradeId) const = 0;

    // In place of the usual ends: each opens the challenge's own window.
    virtual void OnLevelWon(LevelCollection& level) = 0;
    virtual void OnLevelLost(LevelCollection& level) = 0;
    virtual void OnLevelQuit(LevelCollection& level, bool isFromPause) = 0;
};

class InLevelEvents : public Singleton<InLevelEvents> {
public:
    template <class Event>
    class Place {
    public:
        void Enter(Ref<Event> newcomer) { event = newcomer; }
        Ref<Event> OpenOrNot() const { return event; }
        Ref<Event> IfOpen() const { return event && event->IsActivityOpened() ? event : nullptr; }

    private:
        Ref<Event> event;
    };

    Place<WinStreakInLevel> WinStreak;
    Place<MysteryBoxInLevel> MysteryBox;
    Place<MagicHatInLevel> MagicHat;
    Place<ComboMasterInLevel> ComboMaster;
    Place<HalloweenCandyInLevel> HalloweenCandy;
    Place<FoodAdventureInLevel> FoodAdventure;
    Place<CollectionRankInLevel> CollectionRank;
    Place<SeasonDayInLevel> SpringDay;
    Place<SummerDayInLevel> SummerDay;
    Place<ContinuousPassInLevel> ContinuousPass;
    Place<NoDieChallengeInLevel> NoDieChallenge;
    Place<EventInLevel> LevelRush;

    // What the streaks grant, each once, the win streak's first.
    List<BoostTypeEnum> FreeBoosts() const;
    // Calls that operation of each streak that counts in the restaurant.
    void TellStreaks(int mapId, void (StreakInLevel::*operation)()) const;
    // Neither an event's restaurant nor that of the continuous pass. Only there mystery box and magic hat count.
    static bool IsOrdinaryMap(int mapId);
    // None unless this is its restaurant.
    Ref<ContinuousPassInLevel> ContinuousPassOf(int mapId) const;
    // None unless the level is played for it, which it is to its end.
    Ref<CollectionRankInLevel> RankingOf(const LevelCollection& level) const;
    Ref<NoDieChallengeInLevel> ChallengeOf(const LevelCollection& level) const;

    // None unless it is open and its buff is the one in force.
    Ref<MagicHatInLevel> MagicHatInForce() const;
    // Whether levels lead over three stars, as the summer day's do.
    bool AreStarsPlayedFor() const;

    // The one of the two that is open, the spring day first; or none.
    Ref<SeasonDayInLevel> SeasonDay() const;
    // None unless this is its restaurant.
    Ref<SeasonDayInLevel> SeasonDayOf(int mapId) const;

    // Shows the notices of the level's buffs, one after the other, and then calls back; at once where there are none.
    void ShowBuffNotices(LevelCollection& level, Function<void()> done) const;

private:
    void ShowVideoBuffNotice(LevelCollection& level, Function<void()> done) const;
};

}  // namespace cooking
