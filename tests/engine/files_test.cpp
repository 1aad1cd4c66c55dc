/*
 * Paths are first checked on their own, then one set of tests runs against both the files of the
 * machine and those held in memory, which have to give the same results and the same kinds of
 * error. Full disks are tried on each form separately, since they are brought about differently.
 * Streams are read from several positions, at last through one that deciphers by position.
 */
#include "engine/base/files.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/memory_files.h"
#include "tests/support/machine_folder.h"

using namespace engine;

// Backslashes count as slashes, and empty parts and single dots drop out. A part that is just ".."
// is refused even where the path would stay inside, while "..a" is a plain name. One letter before
// a colon is taken for a drive, so "a/c:x" is refused but "12:30" is not.
TEST(PathBelow, PutsRightWhatStaysInsideAndRefusesTheRest) {
    struct {
        const char* path;
        const char* result;  // null: refused
    } cases[] = {
        {"a/b.txt", "root/a/b.txt"},
        {"a\\b//./c/", "root/a/b/c"},
        {"..a/b..", "root/..a/b.."},
        {"12:30", "root/12:30"},
        {"", nullptr},
        {"./", nullptr},
        {"/etc/passwd", nullptr},
        {"\\\\server\\share", nullptr},
        {"C:\\x", nullptr},
        {"a/c:x", nullptr},
        {"a/../../b", nullptr},
        {"a\\..\\b", nullptr},
        {"a\n", nullptr},
    };
    for (const auto& each : cases) {
        Text result = PathBelow("root", each.path);
        EXPECT_EQ(result.IsNone(), each.result == nullptr) << each.path;
        if (each.result) EXPECT_EQ(result.View(), each.result);
    }
}

namespace {

// Both forms must answer alike.
class FilesTest : public testing::TestWithParam<bool> {
protected:
    MachineFolder machine;
    MemoryFiles memory;
    // Both forms are built for every test and the parameter picks one. The reference has to come
    // after the members it may refer to.
    Files& files = GetParam() ? *machine.files : memory;
};

// Folders end in a slash and each entry in a blank, so one string shows kind and order together.
std::string PathsOf(const std::vector<FileEntry>& entries) {
    std::string paths;
    for (const FileEntry& entry : entries) paths.append(entry.path).append(entry.isFolder ? "/ " : " ");
    return paths;
}

}  // namespace

INSTANTIATE_TEST_SUITE_P(Forms, FilesTest, testing::Values(true, false),
                         [](const auto& form) { return form.param ? "Machine" : "Memory"; });

TEST_P(FilesTest, KeepsWhatIsWrittenAppendedAndCut) {
    // The length is given because a zero byte would end a plain string. All five bytes must come
    // back after the append.
    const BytesView withZero("a\0b", 3);
    EXPECT_TRUE(files.Write("persistent/one/two/x", withZero));
    EXPECT_TRUE(files.Append("persistent/one/two/x", "cd"));
    EXPECT_EQ(files.Read("persistent/one/two/x"), Bytes("a\0bcd", 5));
    EXPECT_TRUE(files.Truncate("persistent/one/two/x", 1));
    EXPECT_EQ(files.Read("persistent/one/two/x"), "a");
    EXPECT_TRUE(files.WriteThrough("persistent/one/two/x", "new"));
    EXPECT_TRUE(files.Append("temporary/fresh", "first"));
    EXPECT_EQ(files.Read("temporary/fresh"), "first");
    EXPECT_EQ(files.Find("persistent/one/two/x")->size, 3);
    // A folder comes before what is in it, and the folder asked about is not listed itself.
    EXPECT_EQ(PathsOf(files.ListAll("persistent")), "persistent/one/ persistent/one/two/ persistent/one/two/x ");
}

TEST_P(FilesTest, RenamesListsAndDeletesTrees) {
    // Each file holds its own first path, so it can be recognised after it was moved: "data/old"
    // later reads "data/ab".
    for (const char* path : {"data/a/1", "data/a/b/2", "data/ab", "data/old"}) ASSERT_TRUE(files.Write(path, path));
    EXPECT_EQ(PathsOf(files.List("data")), "data/a/ data/ab data/old ");
    // The folder "data/moved" does not exist yet and is made on the way. The next rename replaces
    // a file that is already there.
    EXPECT_TRUE(files.Rename("data/a", "data/moved/here"));
    EXPECT_TRUE(files.Rename("data/ab", "data/old"));
    EXPECT_EQ(files.Read("data/old"), "data/ab");
    EXPECT_EQ(PathsOf(files.ListAll("data")),
              "data/moved/ data/moved/here/ data/moved/here/1 data/moved/here/b/ data/moved/here/b/2 data/old ");
    EXPECT_TRUE(files.Delete("data/moved"));
    // Deleting what is already gone counts as success, and so does creating a folder twice.
    EXPECT_TRUE(files.Delete("data/moved"));
    EXPECT_EQ(PathsOf(files.ListAll("data")), "data/old ");
    EXPECT_TRUE(files.CreateFolder("data/x/y"));
    EXPECT_TRUE(files.CreateFolder("data/x/y"));
    EXPECT_TRUE(files.Find("data/x/y")->isFolder);
}

TEST_P(FilesTest, TellsWhatIsWrong) {
    Bytes content = "as before";
    EXPECT_EQ(files.Read("data/none", content).kind, FileResult::Missing);
    EXPECT_EQ(files.Truncate("data/none", 0).kind, FileResult::Missing);
    EXPECT_EQ(files.Rename("data/none", "data/other").kind, FileResult::Missing);
    ASSERT_TRUE(files.Write("data/file", ""));
    // A file stands where a folder would be needed. That is a fault of the disk's state, unlike
    // the paths below, which are refused for what they are.
    EXPECT_EQ(files.Write("data/file/below", "").kind, FileResult::Failed);
    EXPECT_EQ(files.Read("data", content).kind, FileResult::Failed);
    EXPECT_EQ(files.Write("built-in/x", "").kind, FileResult::Refused);
    EXPECT_EQ(files.Rename("data/file", "built-in/x").kind, FileResult::Refused);
    EXPECT_EQ(files.Delete("/tmp").kind, FileResult::Refused);
    EXPECT_EQ(files.Write("data/../../x", "").kind, FileResult::Refused);
    EXPECT_EQ(files.Write("elsewhere/x", "").kind, FileResult::Refused);
    // PathBelow answers with none here, and passing that straight on must end in a refusal too.
    EXPECT_EQ(files.Write(PathBelow("data", "../x"), "").kind, FileResult::Refused);
    // Neither of the failed reads may have touched the caller's bytes.
    EXPECT_EQ(content, "as before");
    EXPECT_FALSE(files.Open("data"));
    EXPECT_FALSE(files.Open("data/none"));
}

TEST_P(FilesTest, StreamsReadFromAnyPlace) {
    ASSERT_TRUE(files.Write("data/x", "0123456789"));
    auto stream = files.Open("data/x");
    ASSERT_TRUE(stream);
    EXPECT_TRUE(stream->Seek(4));
    char two[2];
    EXPECT_EQ(stream->Read(two, 2), 2u);
    EXPECT_EQ(BytesView(two, 2), "45");
    EXPECT_EQ(stream->ReadRest(), "6789");
    EXPECT_EQ(stream->Read(two, 2), 0u);
    // The stream has 10 bytes, so 11 lies beyond its end. The failed Seek leaves the position at
    // 10.
    EXPECT_FALSE(stream->Seek(11));
    EXPECT_EQ(stream->Position(), 10);
}

TEST(MachineFiles, TellAFullDiskFromOtherFaults) {
    MachineFolder machine;
    std::filesystem::create_directories(machine.root + "/data");
    // On Linux every write to /dev/full fails for want of space, so the link gives a full disk
    // without filling one.
    std::filesystem::create_symlink("/dev/full", machine.root + "/data/full");
    EXPECT_EQ(machine.files->Append("data/full", "x").kind, FileResult::DiskFull);
}

TEST(MemoryFiles, AFullDiskKeepsTheOldFile) {
    MemoryFiles files;
    ASSERT_TRUE(files.Write("data/x", "old"));
    files.SetFreeSpace(2);
    // Only the growth counts against the free space: "longer" needs 3 bytes more than "old" where
    // 2 are free, while "older" needs exactly 2 and fits.
    EXPECT_EQ(files.Write("data/x", "longer").kind, FileResult::DiskFull);
    EXPECT_EQ(files.Append("data/x", "...").kind, FileResult::DiskFull);
    EXPECT_EQ(files.Read("data/x"), "old");
    EXPECT_TRUE(files.Write("data/x", "older"));
}

TEST(DecipheringStream, DeciphersFromWhereItStands) {
    class Shifted : public DecipheringStream {
        using DecipheringStream::DecipheringStream;
        // position is the place of the first byte handed over, so each byte is moved back by its
        // own place in the stream.
        void Decipher(char* bytes, size_t count, int64_t position) override {
            for (size_t i = 0; i < count; ++i) bytes[i] -= static_cast<char>(position + static_cast<int64_t>(i));
        }
    };
    Shifted stream(StreamOf("aceg"));  // "abcd", each letter moved on by its place
    EXPECT_EQ(stream.ReadRest(), "abcd");
    // After the Seek the count has to go on from 2. Starting again at 0 would turn "eg" into "ef"
    // instead of "cd".
    EXPECT_TRUE(stream.Seek(2));
    EXPECT_EQ(stream.ReadRest(), "cd");
}
