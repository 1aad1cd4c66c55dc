// Players' saves hold these names and numbers: none may change. A new member gets a value in whole_save.json, and a
// line in written_at_once.txt if it asks for that.
#include <gtest/gtest.h>

#include <fstream>
#include <set>
#include <sstream>

#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "engine/platform/content.h"
#include "game/save/events/pass_records.h"
#include "game/save/events/season_records.h"
#include "game/save/storage_global.h"
#include "tests/support/saved_game.h"

namespace save::stored_format_test {

// Enum values are stored as their numbers, so reordering the enumerators would give old saves
// another meaning. These checks stop the build if that happens.
static_assert(int(HeadStatus::Lock) == 0 && int(HeadStatus::Unlock) == 1 && int(HeadStatus::Current) == 2);
static_assert(int(DailyLoginMissionDayState::Lock) == 0 && int(DailyLoginMissionDayState::Unlock) == 1 &&
              int(DailyLoginMissionDayState::IsGotten) == 2);
static_assert(int(ChristmasTaskState::None) == 0 && int(ChristmasTaskState::Lock) == 1 &&
              int(ChristmasTaskState::Running) == 4 && int(ChristmasTaskState::Available) == 5 &&
              int(ChristmasTaskState::IsGot) == 6);

// Reads a file from the test folder, found relative to the content folder. A file that cannot be
// opened gives an empty text, not an error.
Text Pinned(const std::string& file) {
    std::stringstream content;
    content << std::ifstream(ContentFolder().ToString() + "/../tests/save/" + file).rdbuf();
    return content.str();
}

// Each value of a document on a line, behind its path.
void Flatten(const Json& json, const Text& path, std::set<Text>& lines) {
    // A value without parts ends the path: {"StorageCook":{"maxLevel":7}} gives
    // "/StorageCook/maxLevel = 7". Empty lists and maps get a line too, so their loss is noticed.
    if (json.size() == 0) lines.insert(path + " = " + json.ToText());
    for (const Json& part : json) Flatten(part, path + "/" + part.Name(), lines);
}

// Compares in both directions, so that a new member that is not pinned fails just like a lost one,
// and names each line that differs.
void ExpectSame(const std::set<Text>& pinned, const std::set<Text>& now) {
    for (const Text& line : pinned) EXPECT_TRUE(now.contains(line)) << "lost: " << line.View();
    for (const Text& line : now) EXPECT_TRUE(pinned.contains(line)) << "not pinned: " << line.View();
}

TEST(TheStoredSave, WithEveryRecordFilledIsWrittenBackAsItWasRead) {
    SavedGame game;
    Text stored = Pinned("whole_save.json");
    ASSERT_TRUE(game.Storage().FromJson(stored));
    std::set<Text> read, written;
    Flatten(Json::Parse(stored), "", read);
    Flatten(Json::Parse(game.Storage().ToJson()), "", written);
    ExpectSame(read, written);
}

// The members of a record and of all within it: "StorageCook MaxLevel Boosts+upload".
void ListUrgentMembers(const ValueType& type, std::set<Text>& lines, std::set<const RecordType*>& seen) {
    // A list or map has no members of its own to report, so the search goes on in its element
    // type.
    if (type.element) return ListUrgentMembers(*type.element, lines, seen);
    // Visiting a record type only once avoids repeated work and ends the recursion for types that
    // contain themselves.
    if (!type.record || !seen.insert(&type.record()).second) return;
    const RecordType& record = type.record();
    // A real instance is needed because containers carry their urgency in the object, where the
    // type's description does not show it.
    void* place = operator new(type.size);
    record.construct(place);
    Text urgent = "";
    for (const RecordField& field : record) {
        SaveUrgency urgency{field.writesNow};
        bool isContainer = field.type->kind == ValueKind::List || field.type->kind == ValueKind::Map;
        // The urgency lies directly behind the container, at its offset plus its size. It is
        // copied as bytes because the member's type is not known here.
        if (field.isSaved && isContainer)
            std::memcpy(&urgency, static_cast<char*>(place) + field.offset + field.type->size, sizeof urgency);
        // A member written at once is listed by its bare name. One that only asks for an upload
        // becomes "Name(later)+upload".
        if (urgency.writeNow || urgency.uploadNow || urgency.writeNowWhenAssigned)
            urgent = Format("{0} {1}{2}{3}", urgent, field.Name(),
                            urgency.writeNow               ? ""
                            : urgency.writeNowWhenAssigned ? "(assigned)"
                                                           : "(later)",
                            urgency.uploadNow ? "+upload" : "");
        ListUrgentMembers(*field.type, lines, seen);
    }
    // The memory came from a plain operator new, so the record has to be destroyed by hand before
    // it is freed.
    record.destroy(place);
    operator delete(place);
    if (!urgent.IsEmpty()) lines.insert(record.name + urgent);
}

TEST(TheStoredSave, IsWrittenAtOnceForTheseMembers) {
    std::set<Text> lines;
    // Shared by all roots, so a record type used in several of them is listed once.
    std::set<const RecordType*> seen;
    for (const RecordType* root : GameRoots()) ListUrgentMembers(*root->type, lines, seen);
    // Dropping empty pieces keeps the line break at the end of the file from counting as a pinned
    // line.
    List<Text> pinned = Split(Pinned("written_at_once.txt"), "\n", EmptyPieces::Drop);
    ExpectSame({pinned.begin(), pinned.end()}, lines);
}

}  // namespace save::stored_format_test
