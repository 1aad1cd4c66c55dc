// The live events that a level asks: for free boosts, for widgets, for warnings. The level decides when and in which
// order, and knows none of them: each enters itself at its place here, and brings its own widgets and windows.
//
//     InLevelEvents::Instance().WinStreak.Enter(&inLevel);        // a WinStreakInLevel that the event keeps
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/config/cooking/boost_type.h"
#include "game/cooking/level/combo_manager.h"
#include "game/core/singletons.h"

// clang-format off
namespace engine { class Image; }
namespace config { class LocalizeTextMeshUi; }
// clang-format on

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
};

class MysteryBoxInLevel : public StreakInLevel {
public:
    virtual int GetWinLevelContinuousAmount() const = 0;
};

class MagicHatInLevel : public WarningEventInLevel {
public:
    virtual bool IsHatActived() const = 0;
    virtual void OpenBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
};

class ComboMasterInLevel : public WarningEventInLevel {
public:
    struct Sign {
        Ref<Node> node;
        ComboManager::OnAddCombo onAddCombo;
    };

    virtual bool IsActivityLevel(int levelId) const = 0;
    virtual bool DoesAllChestOpened() const = 0;
    virtual bool DoesMeetTarget(int levelId, int combo) const = 0;
    virtual void OnEnterLevel(bool withDisplay) = 0;
    // The level's combo target, shown large before it starts.
    virtual Ref<Node> CreateDisplay(Ref<Node> parent, int levelId, Function<void()> finished) = 0;
    virtual Sign CreateSign(Ref<Node> parent, int levelId) = 0;

    bool AppliesTo(int levelId) const { return IsActivityLevel(levelId) && !DoesAllChestOpened(); }
};

class HalloweenCandyInLevel : public WarningEventInLevel {
public:
    // None for a level in which no candies are collected.
    virtual Ref<Node> CreateCounter(LevelCollection& level, Ref<Node> parent) = 0;
    virtual void FlyCandy(LevelCollection& level, const Customer& customer) = 0;
};

class FoodAdventureInLevel : public WarningEventInLevel {
public:
    virtual int OutputCoinNum() const = 0;
};

class CollectionRankInLevel : public EventInLevel {
public:
    virtual bool CollectsSmiles() const = 0;
};

// The spring day and the summer day.
class SeasonDayInLevel : public EventInLevel {
public:
    virtual void OpenBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
};

enum class EventBuffKind { None, SpringSummerDay, MagicHat };

// The buffs in force: that of an event, and that for a video.
class BuffInLevel : public Object {
public:
    virtual EventBuffKind Kind() const = 0;
    virtual bool IsVideoBuffModel() const = 0;
    virtual bool HasActivedBuffConfig() const = 0;
    virtual bool IsActivedAnyBuff(const LevelCollection& level) const = 0;
    virtual bool Grants(const LevelCollection& level, BoostTypeEnum boost) const = 0;

    virtual void SetBuffIcon(Ref<Image> image, const LevelCollection& level) = 0;
    virtual void SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection& level) = 0;
    virtual void OpenVideoBuffNotice(LevelCollection& level, Function<void()> closed) = 0;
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
    Place<SeasonDayInLevel> SpringDay, SummerDay;
    Ref<BuffInLevel> Buff;

    // What the streaks grant, each once, the win streak's first.
    List<BoostTypeEnum> FreeBoosts() const;
    // Calls that operation of each streak that counts in the restaurant.
    void TellStreaks(int mapId, void (StreakInLevel::*operation)()) const;
    // Neither an event's restaurant nor that of the continuous pass. Only there mystery box and magic hat count.
    static bool IsOrdinaryMap(int mapId);

    // None when the level has no buff.
    Ref<BuffInLevel> BuffOf(const LevelCollection& level) const;
    // None unless it is open and its buff is the one in force.
    Ref<MagicHatInLevel> MagicHatInForce() const;
    // Whether levels lead over three stars, as the summer day's do.
    bool AreStarsPlayedFor() const;

    // Shows the notices of the level's buffs, one after the other, and then calls back; at once where there are none.
    void ShowBuffNotices(LevelCollection& level, Function<void()> done) const;

private:
    void ShowVideoBuffNotice(LevelCollection& level, Function<void()> done) const;
};

}  // namespace cooking
