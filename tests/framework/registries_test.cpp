/*
 * Checks the order in which SubSystemManager and ModuleManager call what is registered with them.
 * The services and modules write short notes into one shared string, which each test reads and
 * empties step by step. Other tests follow which service its type finds, and what becomes of one
 * that fails to start.
 */
#include <gtest/gtest.h>

#include "game/framework/module_manager.h"
#include "game/framework/sub_system_manager.h"
#include "tests/support/test_game.h"

namespace framework {

namespace {

// Shared by the whole file, because the managers create services and modules from their type alone
// and could not hand them a fixture's string.
std::string calls;

// Each letter makes a type of its own, and so a separate global instance.
template <char Name>
struct Service : GlobalSystem<Service<Name>>, IInitable, IStart, IUpdatable, IPauseListener {
    void Note(const char* what) { calls += what + std::string{Name, ' '}; }
    // Would note "published" if the service could already be found during its own Init. The tests
    // expect "init", so it is made known afterwards.
    void Init() override { Note(this->Existing() == this ? "published" : "init"); }
    void Start() override { Note("start"); }
    void Update(float) override { Note("update"); }
    void OnPauseChanged(bool pause) override { Note(pause ? "pause" : "resume"); }
    void Release() override { Note("release"); }
};

struct BrokenService : Service<'X'> {
    void Init() override { throw Error("broken"); }
};

// Notes + and - for enabling and disabling, and the bare letter for an update.
template <char Name>
struct NotingModule : ModuleBase {
    void OnEnable() override { calls += {'+', Name}; }
    void OnDisable() override { calls += {'-', Name}; }
    void Update(float) override { calls += Name; }
};

struct Registry : testing::Test {
    Registry() { calls.clear(); }
    static std::string Calls() { return std::exchange(calls, ""); }
    TestGame game;
    SubSystemManager registry;
};

}  // namespace

TEST_F(Registry, StartsAndReleasesByGroupsButUpdatesInTheOrderOfRegistration) {
    registry.AddSubSystem<Service<'A'>>("First");
    registry.AddGroup("Second");
    registry.AddSubSystem<Service<'B'>>();
    registry.AddSubSystem<Service<'C'>>("First");
    // Without a name, a service joins the group used last: B went to Second, but C has since made
    // that First. So the groups are A, C, D and then B, and release runs through them backwards.
    registry.AddSubSystem<Service<'D'>>();
    registry.AddSubSystem<SubSystem>();
    EXPECT_EQ(Calls(), "initA initB initC initD ");
    registry.Start();
    EXPECT_EQ(Calls(), "startA startC startD startB ");
    registry.Update(1);
    registry.OnPauseChanged(true);
    EXPECT_EQ(Calls(), "updateA updateB updateC updateD pauseA pauseB pauseC pauseD ");
    registry.Release();
    registry.Update(1);
    EXPECT_EQ(Calls(), "releaseB releaseD releaseC releaseA ");
    // Release does not destroy the service; it can still be found while the registry lives.
    EXPECT_TRUE(Service<'A'>::Existing());
}

TEST_F(Registry, NeedsAGroupAndRefusesANameTwice) {
    EXPECT_FALSE(registry.AddSubSystem<Service<'A'>>());
    EXPECT_EQ(Calls(), "");
    EXPECT_TRUE(registry.AddGroup("Gameplay"));
    EXPECT_FALSE(registry.AddGroup("Gameplay"));
    // The two refusals together leave one log line.
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(Registry, LeavesOutWhatFailsToInitialise) {
    EXPECT_THROW(registry.AddSubSystem<BrokenService>("Gameplay"), Error);
    registry.Update(1);
    // A service whose Init threw is not kept, so it gets no release either.
    registry.Release();
    EXPECT_EQ(Calls(), "");
    EXPECT_FALSE(BrokenService::Existing());
}

TEST_F(Registry, TheLastOfATypeIsFoundUntilItsRegistryEnds) {
    registry.AddSubSystem<Service<'A'>>("Gameplay");
    Service<'A'>* first = &Service<'A'>::Instance();
    {
        SubSystemManager other;
        other.AddSubSystem<Service<'A'>>("Gameplay");
        EXPECT_NE(&Service<'A'>::Instance(), first);
    }
    // The second service went with its registry, and the first does not take its place again,
    // although its own registry still holds it.
    EXPECT_THROW(Service<'A'>::Instance(), Error);
}

TEST_F(Registry, ModulesAreEnabledOnceAndTickedEvenWhenDisabled) {
    ModuleManager modules;
    Ref<NotingModule<'a'>> first = modules.RegisterModule<NotingModule<'a'>>();
    modules.RegisterModule<NotingModule<'b'>>();
    EXPECT_EQ(modules.RegisterModule<NotingModule<'a'>>(), first);
    EXPECT_FALSE(modules.Get<NotingModule<'c'>>());
    first->Enable();
    first->Disable();
    modules.Update(1);
    modules.Clean();
    // Registering a again and enabling it twice add nothing. After -a, the update still reaches
    // both, giving ab, and Clean disables b alone because a is off already.
    EXPECT_EQ(Calls(), "+a+b-aab-b");
}

}  // namespace framework
