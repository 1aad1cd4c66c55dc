#include "engine/base/preferences.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/memory_files.h"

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
    Preferences preferences(files);
    EXPECT_EQ(preferences.GetText("name"), "Ñandú");
    EXPECT_TRUE(preferences.Has("empty"));
    EXPECT_EQ(preferences.GetText("empty", "other"), "");
    EXPECT_EQ(preferences.GetInt("count"), -7);
    EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
    EXPECT_FALSE(preferences.Has("gone"));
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
        preferences.WriteChanges();
        preferences.SetInt("coins", 3);
        files.CrashNow();
    }
    files.Restart();
    EXPECT_EQ(Preferences(files).GetInt("coins"), 2);

    files.Place("persistent/preferences.recent", "");
    EXPECT_EQ(Preferences(files).GetInt("coins"), 2) << "the run after the crash has made it safe from a loss of power";
}

TEST(Preferences, ADamagedRecentFileFallsBackToTheSafeOne) {
    MemoryFiles files;
    Preferences written(files);
    written.SetInt("coins", 1);
    EXPECT_TRUE(written.WriteNow());
    written.SetInt("coins", 2);
    written.WriteChanges();
    Bytes recent = *files.Read("persistent/preferences.recent");
    for (size_t size : {size_t(0), size_t(3), recent.size() - 1}) {
        files.Place("persistent/preferences.recent", recent.substr(0, size));
        EXPECT_EQ(Preferences(files).GetInt("coins"), 1) << size;
    }
}

TEST(Preferences, DeletedValuesLeaveTheDisk) {
    MemoryFiles files;
    Preferences preferences(files);
    preferences.SetText("token", "secret");
    preferences.WriteChanges();
    preferences.DeleteAll();
    EXPECT_TRUE(preferences.WriteNow());
    for (const FileEntry& entry : files.ListAll("persistent")) {
        if (!entry.isFolder) EXPECT_EQ(files.Read(entry.path)->find("secret"), Bytes::npos) << entry.path.View();
    }
}

TEST(Preferences, AFullDiskIsReportedAndTriedAgain) {
    MemoryFiles files;
    Preferences preferences(files);
    preferences.SetInt("coins", 1);
    files.SetFreeSpace(0);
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
        Text unreadable;
        FileResult ReadFile(const Text& path, Bytes& content) override {
            return path == unreadable ? FileResult{FileResult::Failed} : MemoryFiles::ReadFile(path, content);
        }
    } files;
    Preferences(files).SetInt("coins", 7);
    for (const char* file : {"persistent/preferences", "persistent/preferences.recent"}) {
        files.unreadable = file;
        EXPECT_THROW(Preferences{files}, Error) << file;
    }
    files.unreadable = {};
    EXPECT_EQ(files.List("persistent").size(), 2u);
    EXPECT_EQ(Preferences(files).GetInt("coins"), 7);
}
