/*
 * Checks how the save gets to the disk and back: when it is written, in what form, and what a
 * restart finds after a crash, a cut-off write, a full disk or damage. The tests change the
 * records through GetStorage, let frames pass or call Storage(), then either look at the stored
 * document or start the game again. Restart ends the game in an orderly way and keeps the latest
 * changes, while Crash keeps only what was already written.
 */
#include <gtest/gtest.h>

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "game/save/stored_save.h"
#include "tests/support/saved_game.h"

namespace save {

class LocalSave : public testing::Test, public SavedGame {
protected:
    using SavedGame::Run;
    static StorageCook& Cook() { return GetStorage<StorageCook>(); }
    // Reads and deciphers what is stored at this moment, not the records in memory.
    static Json Stored() { return Json::Parse(ReadStored(StorageKey)); }
    // The fallback of -1 tells a missing document from a stored level of 0.
    static int64_t StoredMaxLevel() { return Stored()["StorageCook"]["maxLevel"].AsInt(-1); }
    Preferences& Prefs() { return engine->preferences; }
};

TEST_F(LocalSave, WhatFeaturesSetSurvivesARestart) {
    Cook().MaxLevel = 1012;
    Cook().UpgradeData.MapUpgradeData.GetOrAdd("1").LevelResults.GetOrAdd("1011").Success = true;
    Cook().ExtraMode.UnlockAnimationDic.Set(-3, {{1, false}});
    // Too large for a signed 64-bit number or for an exact double, so it survives only if the
    // digits are kept as they are.
    GetStorage<StorageCommon>().PlayerId = UINT64_MAX;
    GetStorage<StorageCurrency>().UserResourceDic.GetOrAdd(201).SetValue(750);
    GetStorage<StorageGlobal>().HeadIconStatusDic.Set(3, HeadStatus::Current);
    Storage().SetRemoteVersionACK(4);
    Storage().SetRemoteVersionSYN(5);
    Storage().SaveToLocal();
    Text before = Storage().ToJson();
    uint64_t version = Storage().LocalVersion();

    Restart();
    EXPECT_EQ(Storage().ToJson(), before);
    EXPECT_EQ(GetStorage<StorageCurrency>().UserResourceDic[201].GetValue(), 750);
    EXPECT_EQ(Storage().LocalVersion(), version);
    EXPECT_EQ(Storage().RemoteVersionACK(), 4u);
    EXPECT_EQ(Storage().RemoteVersionSYN(), 5u);
}

TEST_F(LocalSave, IsOneEncipheredDocumentThatNoLogShows) {
    GetStorage<StorageCommon>().Email = "saffron@example.org";
    Restart();

    List<Text> roots;
    for (const Json& root : Stored()) roots.push_back(root.Name());
    EXPECT_EQ(ToJson(roots), R"(["StorageCommon","StorageGlobal","StorageDecoration","StorageCook","StorageActivity",)"
                             R"("StorageCurrency","StorageBrenvik","StorageBrenvikSetting"])");
    EXPECT_EQ(Stored()["StorageCommon"]["email"].AsText(), "saffron@example.org");
    // The address is found in the deciphered document above but not in the decoded Base64, so the
    // text is enciphered and not just encoded.
    EXPECT_EQ(FromBase64(Prefs().GetText(StorageKey))->find("saffron"), Bytes::npos);
    for (const Text& line : log) EXPECT_EQ(line.View().find("saffron"), TextView::npos) << line.View();
}

// A member without a value is left out of the local document, but is written as null in the one
// for the server.
TEST_F(LocalSave, OnlyTheServersFormHasNulls) {
    Storage().SaveToLocal();
    EXPECT_TRUE(Stored()["StorageGlobal"]["osVersion"].IsNone());
    EXPECT_EQ(Stored()["StorageCommon"]["email"].GetKind(), Json::Kind::Text);
    EXPECT_EQ(Json::Parse(Storage().ToJson())["StorageGlobal"]["osVersion"].GetKind(), Json::Kind::Null);
}

TEST_F(LocalSave, IsWrittenAtMostOnceASecondAlsoWhileTheGameStandsStill) {
    engine->clock.timeScale = 0;
    int writes = 0;
    for (int64_t frame = 1, last = -1; frame <= 35; ++frame) {
        Cook().MaxLevel = frame;
        Tick(0.1f);
        // Each frame sets a new level, so a write shows as a change of the stored one. Starting
        // from -1, a document that is not there yet counts as no write. 35 frames of 0.1 seconds
        // make 3.5 seconds and thus 3 writes.
        writes += std::exchange(last, StoredMaxLevel()) != StoredMaxLevel();
    }
    EXPECT_EQ(writes, 3);
}

TEST_F(LocalSave, RestsWhileNothingChangesAndThenWritesInTheNextFrame) {
    // Gives the changes of the start time to be written, so that the stamp read next is a settled
    // one.
    Run(4, 0.25f);
    int64_t stamp = Stored()["StorageCommon"]["updatedAt"].AsInt();
    uint64_t version = Storage().LocalVersion();
    Run(2, 0.25f);
    EXPECT_EQ(Stored()["StorageCommon"]["updatedAt"].AsInt(), stamp);

    Cook().MaxLevel = 1011;
    // More than a second has passed since the last write, so the change need not wait.
    Tick();
    EXPECT_EQ(StoredMaxLevel(), 1011);
    EXPECT_EQ(Stored()["StorageCommon"]["updatedAt"].AsInt(), clock.utcMs);
    EXPECT_EQ(Storage().LocalVersion(), version + 1);
}

TEST_F(LocalSave, ACrashLosesOnlyWhatWasNotUrgent) {
    GetStorage<StorageCurrency>().Energy = 4;
    // Energy is urgent and is written in this frame. The level changes within the same second, is
    // not urgent, and so is still unwritten when the crash comes.
    Tick();
    Cook().MaxLevel = 1011;
    Tick();
    Crash();
    EXPECT_EQ(GetStorage<StorageCurrency>().Energy, 4);
    EXPECT_EQ(Cook().MaxLevel, 0);
}

TEST_F(LocalSave, IsWrittenWhenTheGameGoesToTheBackground) {
    Cook().MaxLevel = 1011;
    // No frame follows, so leaving must itself write the save.
    Leave();
    Crash();
    EXPECT_EQ(Cook().MaxLevel, 1011);
}

TEST_F(LocalSave, AWriteThatWasCutOffIsNeverReadBack) {
    Cook().MaxLevel = 1011;
    Restart();
    Tick();
    Cook().MaxLevel = 1012;
    Storage().SaveToLocal();
    Tick();
    constexpr TextView Recent = "persistent/preferences.recent";
    Bytes whole = *files.Read(Recent);
    // Half a file stands for a write that was interrupted. The save with level 1011 must then be
    // found whole.
    files.Place(Recent, whole.substr(0, whole.size() / 2));

    Crash();
    EXPECT_EQ(Cook().MaxLevel, 1011);
    // The version has to come back together with the save it belongs to, or an older document
    // would pass for a newer one.
    EXPECT_EQ(Storage().LocalVersion(), 1u);
}

TEST_F(LocalSave, AFullDiskKeepsTheLastWholeSaveAndCatchesUpLater) {
    for (bool spaceReturns : {false, true}) {
        Cook().MaxLevel = 1011;
        Restart();
        files.SetFreeSpace(0);
        Cook().MaxLevel = 1012;
        // Makes the document longer than the stored one.
        Cook().ReunlockLevelIds.Add(std::string(100, '1'));
        Run(2, 0.25f);
        // Has to come before Restart, whose write is the one that catches up.
        if (spaceReturns) files.SetFreeSpace(-1);
        Restart();
        EXPECT_EQ(Cook().MaxLevel, spaceReturns ? 1012 : 1011);
        files.SetFreeSpace(-1);
    }
}

TEST_F(LocalSave, WhatCannotBeReadIsPutAsideAndNeverOverwritten) {
    // The damages get deeper one by one: not Base64, not from the cipher, JSON that is cut off,
    // and JSON with a list where a number belongs.
    const Function<void()> damages[] = {
        [&] { Prefs().SetText(StorageKey, "no Base64!"); },
        [&] { Prefs().SetText(StorageKey, Base64("not from our cipher")); },
        [&] { Utils::SaveToLocal(StorageKey, R"({"StorageCook":{"maxLevel":1013)"); },
        [&] { Utils::SaveToLocal(StorageKey, R"({"StorageCook":{"maxLevel":1013,"maxWorld":[]}})"); },
    };
    List<Text> damaged;
    for (const auto& damage : damages) {
        Cook().MaxLevel = 1011;
        Storage().SetRemoteVersionACK(9);
        // Writes the save and lets go of it, so that no later write covers the damage.
        Storage().Release();
        damage();
        damaged.push_back(Prefs().GetText(StorageKey));

        Restart();
        EXPECT_EQ(Cook().MaxLevel, 0);
        EXPECT_EQ(Storage().LocalVersion() + Storage().RemoteVersionACK(), 0u);  // so the server's profile comes back
    }
    Restart();
    // The four texts lie under the numbers 1 to 4 in the order of the damages: a later one does
    // not replace an earlier one.
    for (int i = 0; i < damaged.size(); ++i)
        EXPECT_EQ(Prefs().GetText(Format("StorageDataUnreadable{0}", i + 1)), damaged[i]);
}

TEST_F(LocalSave, ALostVersionKeepsTheDocumentAheadOfTheServer) {
    Cook().MaxLevel = 1011;
    Storage().SetRemoteVersionACK(40);
    Storage().Release();
    Prefs().SetText(LocalVersionKey, "?");
    Restart();
    EXPECT_EQ(Cook().MaxLevel, 1011);
    // One above the confirmed 40, so the document counts as changed and will be uploaded rather
    // than taken for an old one.
    EXPECT_EQ(Storage().LocalVersion(), 41u);
}

TEST_F(LocalSave, AGameThatNeverReadItDoesNotWriteIt) {
    Cook().MaxLevel = 1011;
    // The base class's Restart starts the game without loading the save, so the records are not
    // available.
    TestGame::Restart();
    EXPECT_THROW(Cook(), Error);
    // Neither this call nor the frames after it may replace the stored save with empty records.
    Storage().SaveToLocal();
    Run(2, 0.25f);
    Restart();
    EXPECT_EQ(Cook().MaxLevel, 1011);
}

TEST_F(LocalSave, ReloadForgetsWhatCameAfterRelease) {
    Cook().GuiderStepArray.Add(1);
    Storage().Release();
    Cook().GuiderStepArray.Add(2);
    Run(2, 0.25f);
    Storage().Reload();
    EXPECT_EQ(Cook().GuiderStepArray.size(), 1);
    EXPECT_EQ(Storage().LocalVersion(), 1u);
}

TEST_F(LocalSave, ClearAllMakesANewInstallation) {
    int runs = 0;
    // Returns whether the function ran, which happens once per installation: a restart does not
    // bring it back, ClearAll does.
    auto runOnce = [&] { return Storage().RunOnce([&] { ++runs; }); };
    EXPECT_TRUE(runOnce());
    Cook().MaxLevel = 1011;
    Storage().SetRemoteVersionACK(7);
    Restart();
    EXPECT_FALSE(runOnce());

    Storage().ClearAll();
    Restart();
    EXPECT_EQ(Cook().MaxLevel, 0);
    EXPECT_EQ(Storage().LocalVersion() + Storage().RemoteVersionACK() + Storage().RemoteVersionSYN(), 0u);
    EXPECT_TRUE(runOnce());
    EXPECT_EQ(runs, 2);
}

}  // namespace save
