/*
 * Drives Fsm with scripted states and a curtain whose animations end when the test says so. States
 * and callbacks add words to one shared story, so each expected string gives the exact order of
 * calls. Where the curtain is drawn, a change waits until the test calls shown, and the new state
 * is finished once hidden is called. Elsewhere a change runs through within the call, unless the
 * entry waits for a frame.
 */
#include "game/framework/fsm.h"

#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "tests/support/test_game.h"

namespace framework {

namespace {

struct ScriptedState : IFsmState {
    ScriptedState(FsmStateType type, Text& story) : type(type), story(story) {}
    void Note(const char* what) { story = story + what + NameOf(type) + " "; }
    FsmStateType Type() const override { return type; }
    // Noted before the wait and the throw, so an entry that hangs or fails still appears in the
    // story. The three flags are set by the test before it asks for the change.
    Task<bool> PreEnterAsync(AnyFsmParam) override {
        Note("enter");
        if (takesAFrame) co_await NextFrame();
        if (fails) throw Error("no such level");
        co_return isReady;
    }
    void EnterFinish() override { Note("finish"); }
    void Update(float) override { Note("update"); }
    void Exit() override { Note("exit"); }

    FsmStateType type;
    Text& story;
    bool takesAFrame = false, fails = false, isReady = true;
};

// The test says when its animations end.
struct HandDrawnCurtain : FsmCurtain {
    // Emptied by WithdrawRetry, so a test can see whether an offer still stands.
    Function<void()> retry;
    void OfferRetry(Function<void()> offered) override { retry = offered; }
    void WithdrawRetry() override { retry = {}; }
    void Show(FsmStateType, const AnyFsmParam&, Function<void()> then) override {
        // Thrown before anything is stored, so a refusal leaves the curtain as it was.
        if (refuses) throw Error("wrong parameter");
        isOpen = true;
        shown = then;
    }
    bool IsOpen() const override { return isOpen; }
    // The curtain counts as closed as soon as hiding begins, while the end of the animation waits
    // for the test to call hidden.
    void Hide(Function<void()> then) override {
        isOpen = false;
        hidden = then;
    }
    bool isOpen = false, refuses = false;
    Function<void()> shown, hidden;
};

// Fsm owns the states and the curtain; the raw pointers are kept to steer them. The order of
// members matters: fsm is built from curtain, and story has to outlive the states that refer to
// it. UpgradeShop is left unregistered and serves as the unknown state.
struct StateMachine : testing::Test {
    using enum FsmStateType;
    StateMachine() {
        for (FsmStateType type : {Launch, Login, Decoration, Cooking, Dress, Merge, Tessart})
            fsm.RigsterState(type, std::unique_ptr<IFsmState>(states[type] = new ScriptedState(type, story)));
    }
    void Change(FsmStateType type, bool force = false) {
        fsm.ChangeState(type, nullptr, force, [this] { story = story + "callback "; });
    }
    // Goes by way of Launch, which draws no curtain, so the wanted state is entered within the
    // call, even if it was the current one. The story of getting there is thrown away.
    void BeginIn(FsmStateType type) {
        Change(Launch);
        Change(type);
        Story();
    }
    Text Story() { return std::exchange(story, ""); }

    TestGame game;
    Text story = "";
    HandDrawnCurtain* curtain = new HandDrawnCurtain;
    Fsm fsm{std::unique_ptr<FsmCurtain>(curtain)};
    std::unordered_map<FsmStateType, ScriptedState*> states;
};

}  // namespace

TEST_F(StateMachine, ChangesWithinTheCallAndEntersAnewOnlyByForce) {
    fsm.Update(1);
    Change(Decoration);
    EXPECT_EQ(Story(), "enterDecoration callback finishDecoration ");
    Change(Decoration);
    EXPECT_EQ(Story(), "");
    Change(Decoration, true);
    EXPECT_EQ(Story(), "exitDecoration enterDecoration callback finishDecoration ");
    states[Login]->isReady = false;
    Change(Login);
    // Without a curtain, a state that answers false still gets its callback called but is not
    // finished.
    EXPECT_EQ(Story(), "exitDecoration enterLogin callback ");
    EXPECT_EQ(fsm.PreviousState()->Type(), Decoration);
}

TEST_F(StateMachine, RefusesUnknownAndDoubleStates) {
    BeginIn(Login);
    Change(UpgradeShop);
    EXPECT_EQ(Story(), "");
    EXPECT_TRUE(Contains(game.log.back(), "ChangeState, new state is null!"));
    EXPECT_THROW(fsm.RigsterState(Login, std::make_unique<ScriptedState>(Login, story)), Error);
}

TEST_F(StateMachine, DrawsTheCurtainOnlyBetweenTheTownAndThreeStates) {
    Text covered = "";
    for (FsmStateType from : {Launch, Decoration, Cooking, Dress, Merge, Tessart})
        for (FsmStateType to : {Decoration, Cooking, Dress, Merge, Tessart}) {
            BeginIn(from);
            // Forced, since a change from a state to itself would otherwise do nothing.
            Change(to, true);
            // Resets the curtain for the next pair. As shown is not called, a covered change stops
            // before its old state is left.
            if (std::exchange(curtain->isOpen, false)) covered = covered + NameOf(from) + ">" + NameOf(to) + " ";
        }
    EXPECT_EQ(covered,
              "Decoration>Cooking Decoration>Dress Decoration>Merge Cooking>Decoration Dress>Decoration "
              "Merge>Decoration ");
}

TEST_F(StateMachine, WorksBehindTheCurtainAndFinishesWhateverTheStateAnswered) {
    BeginIn(Decoration);
    states[Cooking]->takesAFrame = true;
    states[Cooking]->isReady = false;
    Change(Cooking);
    EXPECT_EQ(Story(), "");
    curtain->shown();
    // The entry still waits for its frame, yet the new state already receives updates.
    fsm.Update(1);
    EXPECT_EQ(Story(), "exitDecoration enterCooking updateCooking ");
    EXPECT_TRUE(curtain->isOpen);
    game.Run(0.1f);
    EXPECT_EQ(Story(), "callback ");
    curtain->hidden();
    // Finished although the state answered false, unlike a change without the curtain.
    EXPECT_EQ(Story(), "finishCooking ");
}

TEST_F(StateMachine, OverlappingChangesBothFinishTheLaterState) {
    states[Tessart]->takesAFrame = true;
    Change(Tessart);
    Change(Login);
    game.Run(0.1f);
    // When Tessart's entry resumes after its frame, Login is current, so the first change calls
    // its own callback but finishes Login a second time.
    EXPECT_EQ(Story(), "enterTessart exitTessart enterLogin callback finishLogin callback finishLogin ");
}

TEST_F(StateMachine, FinishesTheEntryItselfWhenTheCurtainIsGone) {
    BeginIn(Decoration);
    Change(Dress);
    // Nothing is left to hide, so the state is finished without hidden being called.
    curtain->isOpen = false;
    curtain->shown();
    EXPECT_EQ(Story(), "exitDecoration enterDress callback finishDress ");
}

TEST_F(StateMachine, AFailedEntryOpensTheCurtainAndLeadsToTheLogin) {
    BeginIn(Decoration);
    states[Cooking]->fails = true;
    Change(Cooking);
    curtain->shown();
    EXPECT_FALSE(curtain->isOpen);
    curtain->hidden();
    // Neither the failed change nor the one to Login calls the callback.
    EXPECT_EQ(Story(), "exitDecoration enterCooking exitCooking enterLogin finishLogin ");
    EXPECT_TRUE(Contains(game.log.back(), "no such level"));
}

TEST_F(StateMachine, AFailedEntryWithoutTheCurtainOffersToLogInAgain) {
    BeginIn(Login);
    states[Decoration]->fails = true;
    Change(Decoration);
    EXPECT_EQ(Story(), "exitLogin enterDecoration ");
    // Copied first, because the call withdraws the offer and would otherwise empty the function
    // while it runs.
    Function<void()> retry = curtain->retry;
    retry();
    EXPECT_EQ(Story(), "exitDecoration enterLogin finishLogin ");
    EXPECT_FALSE(curtain->retry);
}

TEST_F(StateMachine, NothingChangesWhenTheCurtainRefusesTheParameter) {
    BeginIn(Decoration);
    curtain->refuses = true;
    Change(Cooking);
    EXPECT_EQ(Story(), "");
    EXPECT_TRUE(Contains(game.log.back(), "wrong parameter"));
}

}  // namespace framework
