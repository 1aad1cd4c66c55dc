// A real level with its screen at hand, and live events that are closed until a test opens them.
#pragma once

#include "engine/ui/label.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/events/candy/halloween_candy_activity_config_manager.h"
#include "tests/cooking/level_game.h"

namespace cooking {

// What the events were asked to show, and the call with which the last of it is closed.
struct EventDiary {
    // Entries are joined in the order of the calls: a hat notice and then the hat's leaving read
    // "hat notice, hat left". Nothing here empties it, so a test that wants later entries alone
    // clears it first.
    Text shown = "";
    // Holds the latest callback handed over. No fake calls it by itself, so the game waits until a
    // test does.
    Function<void()> close;

    void Note(TextView what, Function<void()> closed = {}) {
        shown = shown.IsEmpty() ? Text(what) : shown + ", " + what;
        // An entry without a callback leaves the earlier one in place, so a window can still be
        // closed after other notes.
        if (closed) close = closed;
    }
    Ref<Node> Make(TextView name, Ref<Node> parent, Function<void()> closed = {}) {
        Note(name, closed);
        return Node::Create(name, parent);
    }
};

// Derives from the interface given as Kind, so one template serves unrelated events with the same
// switch, name and diary.
template <class Kind>
struct FakeLevelEvent : Kind {
    // Null until the constructor of FakeLevelEvents sets it, and used without a check, so these
    // fakes work as its members and not alone.
    EventDiary* diary = nullptr;
    Text name;
    bool isOpen = false;

    bool IsActivityOpened() const override { return isOpen; }
};

// For the events that warn with a FailWarning. Members of the base are reached through this->,
// because the base depends on Kind and its names are not found otherwise.
template <class Kind>
struct FakeWarningEvent : FakeLevelEvent<Kind> {
    Text ActivityId() const override { return this->name; }
    void OpenWarning(const FailWarning& warning) override {
        this->diary->Note(this->name + " warning", warning.closeWarningAction);
    }
};

template <class Kind>
struct FakeStreakEvent : FakeWarningEvent<Kind> {
    List<BoostTypeEnum> buffs;

    List<BoostTypeEnum> GetActivedBuffs() const override { return buffs; }
    void SaveCurrentWinCount() override {}
    void RecoveryWinCount() override {}
    void ResetSaveWinCount() override {}
    Ref<Node> CreateSmallFoodWidget(Ref<Node> parent) override {
        return this->diary->Make(this->name + " sweets", parent);
    }
};

// Hands out pointers to its own members, the diary and the buff among them, so it must stay where
// it was built: a copy's events would still write to the diary of the first.
struct FakeLevelEvents {
    FakeLevelEvents();

    struct : FakeStreakEvent<WinStreakInLevel> {
        Ref<Node> CreateBuffWidget(Ref<Node> parent, LevelCollection&, BoostTypeEnum, Ref<Node> icon) override {
            return diary->Make("streak " + icon->Name(), parent);
        }
        void OpenStartPanel(Ref<Node> parent, int, int) override { diary->Make("streak start", parent); }
    } streak;

    struct : FakeStreakEvent<MysteryBoxInLevel> {
        int wins = 0;
        int GetWinLevelContinuousAmount() const override { return wins; }
        // Creates the node without a diary entry, so a test looks for it in the tree.
        void CreateTargetPanel(Ref<Node> parent, LevelCollection&) override { Node::Create("box panel", parent); }
        void Reset() override { wins = 0; }
    } box;

    struct : FakeWarningEvent<MagicHatInLevel> {
        bool IsHatActived() const override { return true; }
        void CreateTargetPanel(Ref<Node> parent) override { Node::Create("hat panel", parent); }
        void OpenBuffNotice(LevelCollection&, Function<void()> closed) override { diary->Note("hat notice", closed); }
        void OnGameExit() override { diary->Note("hat left"); }
    } hat;

    struct : FakeWarningEvent<ComboMasterInLevel> {
        // With a target of 0, any combo from 0 up meets it. The value of told stays -1 until a
        // sign is given a best combo, so a best of 0 can be told from no call.
        int target = 0, told = -1;
        const ComboMasterActivityChestConfig* chest = nullptr;
        bool IsActivityLevel(int) const override { return true; }
        bool DoesAllChestOpened() const override { return false; }
        bool DoesMeetTarget(int, int combo) const override { return combo >= target; }
        int GetStage4BI(int) const override { return 2; }
        void OnLevelStart() override {}
        void OnEnterLevel(bool) override {}
        const ComboMasterActivityChestConfig* SaveSpoonCount(int, int) override { return chest; }
        Ref<Node> CreateDisplay(Ref<Node> parent, int, Function<void()> finished) override {
            return diary->Make("display", parent, finished);
        }
        // The sign is a node together with a function that keeps the best combo in told and
        // returns it. The function captures this, so it may be called only while the fakes live.
        Sign CreateSign(Ref<Node> parent, int) override {
            return {diary->Make("sign", parent), [this](int best, bool) { return told = best; }};
        }
        bool TryOpenStartPanel(Ref<Node> parent, int, const ComboMasterActivityChestConfig*, int) override {
            return bool(diary->Make("master start", parent));
        }
        // Reports the reward as opened at once, but the next step waits until a test calls the
        // diary's close.
        bool TryOpenReward(LevelCollection&, const ComboMasterActivityChestConfig*, Function<void()> next) override {
            diary->Note("master reward", next);
            return true;
        }
    } master;

    struct : FakeWarningEvent<FoodAdventureInLevel> {
        int coins = 0;
        int OutputCoinNum() const override { return coins; }
        bool CanShowCoin(const Customer&) override { return false; }
        // Clears the coins, so a test has to set them after this has been called.
        void Init() override { coins = 0; }
        Text GetResFolder() const override { return "Prefabs/UI/Activities/FoodAdventure"; }
    } adventure;

    struct : FakeWarningEvent<HalloweenCandyInLevel> {
        const ActivityConfigInterface& Config() const override {
            return events::candy::HalloweenCandyActivityConfigManager::Instance();
        }
        void AddScoreCount(int, const ItemChangeReasonArgs&) override {}
        Ref<Node> CreateCounter(LevelCollection&, Ref<Node> parent) override { return diary->Make("candies", parent); }
        void FlyCandy(LevelCollection&, const Customer&) override { diary->Note("candy flies"); }
    } candy;

    struct : FakeLevelEvent<CollectionRankInLevel> {
        bool CollectsSmiles() const override { return true; }
        // A present value of 0, which is not the same as an empty optional.
        std::optional<float> SmilePatience() const override { return 0; }
        void AddScoreOfLevel(int smiles) override { diary->Note(Format("{0} smiles", smiles)); }
        void CreateLevelShow(Ref<Node> parent, int) override { diary->Make("smiles", parent); }
        void OpenWarning(LevelCollection&) override { diary->Note("rank warning"); }
    } rank;

    struct : FakeLevelEvent<SummerDayInLevel> {
        // Handed out by reference, so grades written through LevelResults land here, where a test
        // can read them or set them beforehand.
        SavedMap<int, int> grades;
        SavedMap<int, int>& LevelResults() override { return grades; }
        Text GetUIPath() const override { return "Activities/SummerDay"; }
        void OpenBuffNotice(LevelCollection&, Function<void()> closed) override {
            diary->Note("summer notice", closed);
        }
        void OpenWinWindow(LevelCollection&) override { diary->Note("summer win"); }
        void OpenFailedWindow(LevelCollection&) override { diary->Note("summer failed"); }
        void OpenContinueOffer(LevelCollection&) override { diary->Note("summer offer"); }
    } summer;

    struct : FakeLevelEvent<ContinuousPassInLevel> {
        int mapId = 0;
        bool IsActivityMap(int map) const override { return map == mapId; }
        int GetCurIndex(bool) const override { return 2; }
        void OpenSuccessWindow(LevelCollection&) override { diary->Note("pass win"); }
        void OpenNoticeWindow(LevelCollection&) override { diary->Note("pass notice"); }
        void OpenFailedWindow(LevelCollection&) override { diary->Note("pass failed"); }
    } pass;

    // Stands apart from the templates above, as it has no opening: its state is the kind, the
    // video flag and the granted boost. By default no buff is active.
    struct : BuffInLevel {
        EventDiary* diary = nullptr;
        EventBuffKind kind = EventBuffKind::None;
        bool isVideo = false;
        BoostTypeEnum granted = BoostTypeEnum::None;

        void AddActivityBuff(const TinyGameFsmParam&) override {}
        void ActivedBuff(LevelCollection&) override {}
        // The one call here that lets the game change the buff; the kind and the granted boost are
        // left to the test.
        void SetVideoBuff(bool isEarned) override { isVideo = isEarned; }
        bool UseBoost(LevelCollection&) override { return false; }
        int AddCustomer(const LevelCollection&) const override { return 0; }
        float AddComboReward(const LevelCollection&) const override { return 1; }
        float AddFoodReward(const LevelCollection&) const override { return 1; }
        EventBuffKind Kind() const override { return kind; }
        bool IsVideoBuffModel() const override { return isVideo; }
        bool IsActivedAnyBuff(const LevelCollection&) const override { return isVideo || kind != EventBuffKind::None; }
        bool Grants(const LevelCollection&, BoostTypeEnum boost) const override { return boost == granted; }
        void SetBuffIcon(Ref<Image>, const LevelCollection&) override {}
        void SetBuffDescription(Ref<LocalizeTextMeshUi>, const LevelCollection&) override {}
        void OpenVideoBuffNotice(LevelCollection&, Function<void()> closed) override {
            diary->Note("video notice", closed);
        }
    } buff;

    EventDiary diary;
};

// Build it, set the events or the row, and then call ResetByGame on the screen where it must take
// the change up.
class ScreenGame : public LevelGame {
public:
    explicit ScreenGame(const LevelPlan& plan);

    FakeLevelEvents events;

    GameUIController& Screen() const { return *Level().GameUICtr; }
    // All by the path below the window.
    Ref<Node> Part(TextView path) const { return Screen().node->Find(path); }
    // A missing part counts as not shown, so false does not tell a wrong path from a hidden node.
    bool Shows(TextView path) const { return Part(path) && Part(path)->IsActiveInHierarchy(); }
    Text Reads(TextView path) const { return *Part(path)->Get<Label>()->text; }
    void TapPart(TextView path) { Tap(Part(path)->Path()); }
    // Those of the named children that show: "Buff1 Buff3".
    Text ShownOf(TextView path, const List<Text>& names) const;

    Text Remaining() const { return Reads("TopGameUI/Image/NumberText"); }
    float Fill() const;
    // The next customer is seated, and is sent the whole order.
    Ref<Customer> ServeCustomer();
    int Ends() const { return ends.count; }

private:
    struct : Object {
        int count = 0;
    } ends;
};

}  // namespace cooking
