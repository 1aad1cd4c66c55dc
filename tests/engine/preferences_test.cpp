/*
 * Checks what preferences keep after a quit, a crash, a power cut or damage to their files. Most
 * tests write through one object, do something to the files, and read them with a new object,
 * which stands for the next run of the game. Destroying an object writes what is still unwritten,
 * so scopes and temporaries decide when a run ends. The files lie either in memory, where they can
 * be damaged at will, or in a real folder whose syncs are watched. Changes pass through a recent
 * copy before they reach the synced one, and an older copy is the last resort.
 */
#include "engine/base/preferences.h"

#include <gtest/gtest.h>

#include <atomic>

#include "engine/base/memory_files.h"
#include "engine/scene/engine.h"
#include "tests/support/machine_folder.h"
#include "tests/support/synced_disk.h"

using namespace engine;

TEST(Preferences, AnswerByKindAndOutliveTheRun) {
    MemoryFiles files;
    {
        Preferences preferences(files);
        preferences.SetText("name", "Ñandú");
        preferences.SetText("empty", "");
        preferences.SetInt("count", -7);
        preferences.SetFloat("volume", 0.1f);
        preferences.SetInt("gone", 1);
        preferences.Delete("gone");
    }
    // The first object had to be destroyed before this one reads, as that is what wrote the
    // values.
    Preferences preferences(files);
    EXPECT_EQ(preferences.GetText("name"), "Ñandú");
    EXPECT_TRUE(preferences.Has("empty"));
    EXPECT_EQ(preferences.GetText("empty", "other"), "");
    EXPECT_EQ(preferences.GetInt("count"), -7);
    EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
    EXPECT_FALSE(preferences.Has("gone"));
    // A value of another kind counts as missing, so the fallback is returned instead of a
    // conversion.
    EXPECT_EQ(preferences.GetInt("name", 5), 5);
    EXPECT_TRUE(preferences.GetText("count", {}).IsNone());
}

TEST(Preferences, ACrashLosesOnlyTheFrame) {
    MemoryFiles files;
    {
        Preferences preferences(files);
        preferences.SetInt("coins", 1);
        EXPECT_TRUE(preferences.WriteNow());
        preferences.SetInt("coins", 2);
        preferences.WriteChanges(0);
        preferences.SetInt("coins", 3);
        // Comes before the end of the scope, so that the destructor cannot save the 3. The 2 was
        // handed over by WriteChanges and survives.
        files.CrashNow();
    }
    files.Restart();
    EXPECT_EQ(Preferences(files).GetInt("coins"), 2);

    // Emptying the recent copy leaves just the synced one, which must have received the 2 when the
    // line above opened the preferences.
    files.Place("persistent/preferences.recent", "");
    EXPECT_EQ(Preferences(files).GetInt("coins"), 2) << "the run after the crash has made it safe from a loss of power";
}

TEST(Preferences, AGameThatDiesBeforeAFileHasItsNameLosesNothing) {
    MemoryFiles files;
    Preferences(files).SetInt("coins", 1);
    Bytes before = *files.Read("persistent/preferences.recent");
    Preferences(files).SetInt("coins", 2);
    Bytes after = *files.Read("persistent/preferences.recent");
    // A new copy is first written under a name ending in .new. If it is whole, its 2 counts
    // although it was never renamed; if it was cut in half, it is ignored and the 1 remains.
    for (const auto& [unnamed, coins] : {std::pair(after, 2), {after.substr(0, after.size() / 2), 1}}) {
        for (const char* file : {"persistent/preferences", "persistent/preferences.recent"}) files.Place(file, before);
        files.Place("persistent/preferences.recent.new", unnamed);
        EXPECT_EQ(Preferences(files).GetInt("coins"), coins);
    }
}

TEST(Preferences, APowerCutAtAnyMomentLosesSecondsAtMost) {
    constexpr float LongestLoss = 3.5f;
    MachineFolder machine;
    SyncedDisk disk(machine.root + "/persistent");
    // Atomic because the hook below may be called from the thread that syncs while the loop raises
    // the value.
    std::atomic<float> safe = 0;
    auto expectLeft = [&](float atLeast) {
        for (SyncedDisk::Names names : {SyncedDisk::NamesLast, SyncedDisk::NamesAreLost}) {
            MemoryFiles left;
            disk.CutPower(left, names);
            Preferences found(left);
            EXPECT_NE(found.Found(), SafeCopies::Lost);
            EXPECT_GE(found.GetFloat("now"), atLeast);
        }
    };
    // Set before the preferences are created, so their first syncs are checked as well. They are
    // declared last and thus destroyed first, while everything the hook refers to still exists.
    disk.atEverySync = [&] { expectLeft(safe); };
    Preferences preferences(*machine.files);
    for (float now = 0; now < 130; now += 0.5f) {
        preferences.SetFloat("now", now);
        preferences.WriteChanges(now);
        // This kind of write outlives the death of the game but not a power cut, so up to 3.5
        // seconds may be missing: at 10 seconds, a value of at least 6.5 must be found.
        preferences.WriteNow(SafeCopies::OutlivesDeath);
        safe = now - LongestLoss;
        expectLeft(safe);
    }
    // Without an argument the write also has to survive a power cut, so the last value of the
    // loop, 129.5, must be there in full.
    preferences.WriteNow();
    expectLeft(129.5f);
}

TEST(Preferences, WhatIsWantedSoonWaitsForNoOtherSync) {
    MachineFolder machine;
    SyncedDisk disk(machine.root + "/persistent");
    Preferences preferences(*machine.files);
    for (int coins : {1, 2}) {
        preferences.SetInt("coins", coins);
        // The second change comes only 0.1 seconds after the first. Without this call it could
        // wait for a later sync and be missing after the power cut.
        if (coins == 2) preferences.WriteSoon([](FileResult) {});
        preferences.WriteChanges(coins * 0.1);
        preferences.WriteNow(SafeCopies::OutlivesDeath);
    }
    MemoryFiles left;
    disk.CutPower(left, SyncedDisk::NamesLast);
    EXPECT_EQ(Preferences(left).GetInt("coins"), 2);
}

TEST(Preferences, NoFrameWaitsForTheDisk) {
    MachineFolder machine;
    SyncedDisk disk(machine.root + "/persistent");
    Engine engine({.files = machine.files.get()});
    std::optional<FileResult> written;
    for (int frame = 0; !written; ++frame) {
        engine.preferences.SetInt("frame", frame);
        // The value of frame 10 is set before the request, so it has to be part of what is
        // written.
        if (frame == 10) engine.preferences.WriteSoon([&](FileResult result) { written = result; });
        engine.Tick(0.1f);
        // Gives the thread that writes some time; the loop ends when the callback has come.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(*written);
    EXPECT_EQ(disk.SyncsInThisThread(), 0);
    MemoryFiles left;
    disk.CutPower(left, SyncedDisk::NamesAreLost);
    // Frames that passed before the write may be in it too, hence at least 10 and not exactly 10.
    EXPECT_GE(Preferences(left).GetInt("frame"), 10);
}

TEST(Preferences, TheNewestWholeCopyCounts) {
    // After the four writes below, the recent copy holds 4, the synced one 3 and the older one 2.
    // Each case damages some of them and names the best one left. Falling back to the synced copy
    // still counts as Newest.
    const char *recent = "persistent/preferences.recent", *synced = "persistent/preferences",
               *older = "persistent/preferences.older";
    struct {
        std::vector<const char*> damaged;
        SafeCopies::Found found;
        int coins;
    } cases[] = {
        {{}, SafeCopies::Newest, 4},
        {{synced, older}, SafeCopies::Newest, 4},
        {{recent}, SafeCopies::Newest, 3},
        {{recent, synced}, SafeCopies::Older, 2},
        {{recent, synced, older}, SafeCopies::Lost, 0},
    };
    for (const auto& each : cases) {
        MemoryFiles files;
        Preferences written(files);
        int coins = 0;
        for (double now : {0, 130, 140, 141}) {  // alone, then with an older copy, without one, and unsynced
            written.SetInt("coins", ++coins);
            written.WriteChanges(now);
        }
        for (const char* file : each.damaged) {
            Bytes bytes = *files.Read(file);
            // One changed bit in the last byte is enough for a copy to be refused.
            bytes.back() ^= 1;
            files.Place(file, bytes);
        }
        Preferences read(files);
        EXPECT_EQ(read.Found(), each.found);
        EXPECT_EQ(read.GetInt("coins"), each.coins);
    }
}

TEST(Preferences, ThatAreLostStayOnTheDiskUntilThePlayerHasChosen) {
    constexpr const char* File = "persistent/preferences";
    for (bool comesBack : {true, false}) {
        MemoryFiles files;
        Preferences(files).SetInt("coins", 7);
        // Without its first byte the file cannot be read, and the recent copy is deleted below, so
        // nothing whole is left.
        Bytes whole = *files.Read(File), damaged = whole.substr(1);
        files.Delete("persistent/preferences.recent");
        files.Place(File, damaged);

        Preferences preferences(files);
        preferences.SetInt("coins", 1);
        preferences.WriteChanges(0);
        // As long as the old values count as lost, nothing may be written over them; the new 1
        // stays in memory.
        EXPECT_FALSE(preferences.WriteNow());
        EXPECT_FALSE(preferences.ReadAgain());
        EXPECT_EQ(files.Read(File), damaged);
        if (comesBack) files.Place(File, whole);
        // If the whole file is back, its 7 replaces the 1 set meanwhile. Otherwise BeginAnew
        // accepts the loss, keeps the 1 and puts the damaged file aside.
        if (!preferences.ReadAgain()) preferences.BeginAnew();
        EXPECT_TRUE(preferences.WriteNow());
        EXPECT_EQ(Preferences(files).GetInt("coins"), comesBack ? 7 : 1);
        if (!comesBack) EXPECT_EQ(files.Read("persistent/preferences.damaged"), damaged);
    }
}

TEST(Preferences, DeletedValuesLeaveTheDisk) {
    MemoryFiles files;
    Preferences preferences(files);
    preferences.SetText("token", "secret");
    preferences.WriteChanges(0);
    preferences.DeleteAll();
    EXPECT_TRUE(preferences.WriteNow());
    // Looks through each file in the folder, since the deleted text had also gone into the recent
    // copy.
    for (const FileEntry& entry : files.ListAll("persistent")) {
        if (!entry.isFolder) EXPECT_EQ(files.Read(entry.path)->find("secret"), Bytes::npos) << entry.path.View();
    }
}

TEST(Preferences, AFullDiskIsReportedAndTriedAgain) {
    MemoryFiles files;
    Preferences preferences(files);
    preferences.SetInt("coins", 1);
    files.SetFreeSpace(0);
    // A failed write leaves the change pending, so the second call still has something to write.
    EXPECT_EQ(preferences.WriteNow().kind, FileResult::DiskFull);
    files.SetFreeSpace(1000);
    EXPECT_TRUE(preferences.WriteNow());
    EXPECT_EQ(Preferences(files).GetInt("coins"), 1);
}

TEST(Preferences, AFlippedBitAfterACleanQuitLosesNothing) {
    for (Text file : {"persistent/preferences", "persistent/preferences.recent"}) {
        MemoryFiles files;
        Preferences(files).SetInt("coins", 7);
        std::vector<Bytes> flipped;
        for (int round = 0; round < 2; ++round) {
            Bytes& bytes = flipped.emplace_back(*files.Read(file));
            // Flips the last byte in the first round and the one before it in the second, so the
            // two damaged files differ. The run in between has to restore the file, or the second
            // round would not start from a whole one.
            bytes[bytes.size() - 1 - round] ^= 1;
            files.Place(file, bytes);
            EXPECT_EQ(Preferences(files).GetInt("coins"), 7) << file.View();
        }
        EXPECT_EQ(files.Read(file + ".damaged"), flipped[0]) << "what was put aside is never overwritten";
        EXPECT_EQ(files.Read(file + ".damaged2"), flipped[1]);
    }
}

TEST(Preferences, AFileThatCannotBeReadIsNoReasonToStartOver) {
    struct : MemoryFiles {
        bool areUnreadable = false;
        FileResult ReadFile(const Text& path, Bytes& content) override {
            FileResult read = MemoryFiles::ReadFile(path, content);
            // Only a successful read is turned into a failure; a missing file keeps its own
            // result, so the two can be told apart.
            return read && areUnreadable ? FileResult{FileResult::Failed} : read;
        }
    } files;
    Preferences(files).SetInt("coins", 7);
    files.areUnreadable = true;
    Preferences preferences(files);
    EXPECT_EQ(preferences.Found(), SafeCopies::Lost);
    files.areUnreadable = false;
    EXPECT_TRUE(preferences.ReadAgain());
    EXPECT_EQ(preferences.GetInt("coins"), 7);
}
