#include "engine/patches/patches.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/base/ciphers.h"
#include "engine/scene/task.h"
#include "tests/engine/patches/till.h"
#include "tests/support/test_game.h"

namespace engine {

class PatchesTest : public testing::Test {
protected:
    static Bytes Module(TextView name) {
        Text folder = (std::filesystem::read_symlink("/proc/self/exe").parent_path() / "patches").string();
        auto files = MachineFiles({.persistent = folder, .temporary = folder, .data = folder, .builtIn = folder});
        return files->Read(PathBelow(BuiltInFolder, Text(name) + ".so")).value();
    }
    Bytes Signed(BytesView module) const { return *SignedPatch(key, module); }

    TestGame game;
    Bytes key = SecretBytes(32);
    Patches patches{*PublicKeyOf(key)};
    Till till;
};

TEST_F(PatchesTest, ReplacesRoutinesForAllCallersAndPutsThemBack) {
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(patches.Load("till", Signed(Module("new_till")))) << game.log.back().View();
        EXPECT_EQ(Till::Price(3), 300);
        EXPECT_EQ(till.Tip(50), 12);
        EXPECT_EQ(till.Bill(2), 227);

        patches.Unload("till");
        EXPECT_EQ(till.Bill(2), 11);
    }
}

TEST_F(PatchesTest, ACoroutineEndsAsItBegan) {
    Task<int> before = till.Count(1);
    ASSERT_TRUE(patches.Load("till", Signed(Module("new_till"))));
    Task<int> patched = till.Count(1);
    patches.Unload("till");
    Task<int> after = till.Count(1);
    game.Run(0.1f);
    EXPECT_EQ(before.Result(), 1);
    EXPECT_EQ(patched.Result(), 8);
    EXPECT_EQ(after.Result(), 1);
}

TEST_F(PatchesTest, TheLatestPatchOfARoutineHolds) {
    patches.Load("till", Signed(Module("new_till")));
    {
        Patches others(*PublicKeyOf(key));
        others.Load("lunch", Signed(Module("free_lunch")));
        EXPECT_EQ(till.Bill(2), 7);
    }
    EXPECT_EQ(till.Bill(2), 227);

    patches.Load("till", Signed(Module("free_lunch")));
    EXPECT_EQ(till.Bill(2), 1) << "nothing stays of the patch that had the name before";
}

TEST_F(PatchesTest, ABadPatchIsNotOpenedAndChangesNothing) {
    Bytes forged = Module("forged");
    Bytes changed = Signed(forged);
    changed[forged.size() - 1] ^= 1;
    const std::pair<Bytes, const char*> cases[] = {
        {*SignedPatch(SecretBytes(32), forged), "signature is wrong"},
        {changed, "signature is wrong"},
        {forged, "signature is wrong"},
        {"", "too short"},
        {Signed("a list of dishes"), "no shared object"},
        {Signed(forged.substr(0, forged.size() / 2)), "no whole shared object"},
        {Signed(Module("unknown_routine")), "no routine _ZN6engine8Discount"},
        {Signed(Module("library_routine")), "can't be replaced"},
    };
    ASSERT_TRUE(patches.Load("till", Signed(Module("new_till"))));
    for (const auto& [patch, reason] : cases) {
        SCOPED_TRACE(reason);
        game.log.clear();
        EXPECT_FALSE(patches.Load("till", patch));
        ASSERT_EQ(game.log.size(), 1u);
        EXPECT_THAT(game.log[0].ToString(), testing::HasSubstr(reason));
        EXPECT_EQ(Till::Price(3), 300);
        EXPECT_EQ(Till::modulesOpened, 0);
    }
}

}  // namespace engine
