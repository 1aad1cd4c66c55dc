/*
 * Reads the two tables of one restaurant into maps from level id to row text, replaces the rows of
 * stages that are put in, and writes everything back sorted by id. A row's text lacks its opening,
 * RowStart, which TableOf puts back; so LevelText and TimelineText begin with the bare id. Beside
 * the tables goes a file of seals, hashes of a level's two rows, by which IsEdited notices a later
 * change.
 */
#include "tools/level_dealer/tables.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace cooking {
namespace {

constexpr const char* RowStart = "\n  {\"LevelId\": ";

Text ReadFile(const Text& path) {
    std::ifstream file(path.Chars());
    if (!file) throw Error("There is no file " + path);
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

void WriteFile(const Text& path, const Text& text) {
    std::ofstream file(path.Chars());
    file << text.Chars();
    if (!file.flush()) throw Error(path + " can't be written");
}

// By the id with which each begins, without the commas between them.
Map<int, Text> RowsIn(const Text& table) {
    Map<int, Text> rows;
    List<Text> parts = Split(table, RowStart);
    // Part 0 is what stands before the first row.
    for (int i = 1; i < parts.size(); ++i) {
        Text row = TrimEnd(parts[i], "\n");
        // The last row still carries the end of the table, which is cut off here. The bracket that
        // closes "Infos" in a timeline row is indented, so it doesn't match.
        if (i + 1 == parts.size()) row = row.View().substr(0, row.View().rfind("\n]"));
        row = TrimEnd(row, ",");
        // From "1011, ..." the id 1011 is read; a row that doesn't begin with a number is filed
        // under 0.
        rows[ParseInt(row.View().substr(0, row.View().find(','))).value_or(0)] = row;
    }
    return rows;
}

Text TableOf(const Map<int, Text>& rows) {
    List<int> ids = rows.Keys();
    // Sorted, so that the same rows give the same file, in whatever order the map hands out its
    // keys.
    std::ranges::sort(ids);
    List<Text> lines;
    for (int id : ids) lines.push_back(RowStart + rows.at(id));
    return "[" + Join(lines, ",") + "\n]\n";
}

Text GuestText(const TimelineCustomerInfo& guest) {
    return Format("{{\"Time\": {0}, \"Foods\": [{1}]}}", guest.Time, Join(guest.Foods, ", "));
}

Text TimelineText(const DealtStage& stage) {
    List<Text> lines;
    for (const Wave& wave : stage.waves) {
        List<Text> guests;
        for (const TimelineCustomerInfo& guest : wave) guests.push_back(GuestText(guest));
        lines.push_back("\n    " + Join(guests, ", "));
    }
    return Format("{0}, \"Infos\": [{1}\n  ]}}", stage.level.LevelId, Join(lines, ","));
}

Text LevelText(const CopyConfig& row) {
    return Format(
        "{0}, \"MapId\": \"{1}\", \"LevelPassType\": {2}, \"LevelPassValue\": {3}, \"TimeOut\": {4}, "
        "\"LevelFailType\": [{5}], \"OverlappedDefaultPatience\": {6}, \"ShuffleTimeline\": {7}, "
        "\"LevelDifficult\": {8}, \"UnlockFragment\": {9}, \"BonusDiamond\": {10}, \"CookerExp\": {11}}}",
        row.LevelId, row.MapId, int(row.LevelPassType), row.LevelPassValue, row.TimeOut, int(row.LevelFailType[0]),
        row.OverlappedDefaultPatience, row.ShuffleTimeline, row.LevelDifficult, row.UnlockFragment, row.BonusDiamond,
        row.CookerExp);
}

}  // namespace

LevelTables::LevelTables(int mapId) : mapId(mapId) {
    levels = RowsIn(ReadFile(TableFile("level")));
    timelines = RowsIn(ReadFile(TableFile("timeline")));
    seals = FromJson<Map<Text, Text>>(ReadFile(SealsFile()));
}

Text LevelTables::TableFile(TextView table) const {
    return Format("content/Configs/Cooking/Map{0}Config/{1}.json", mapId, table);
}

Text LevelTables::SealsFile() const { return Format("tools/level_dealer/plans/dealt{0}.json", mapId); }

Text LevelTables::SealOf(int levelId) const {
    uint64_t hash = 14695981039346656037ull;  // FNV-1a, the same on every machine
    // Both rows go into one hash, so a change to either breaks the seal.
    for (char letter : std::string(levels.Get(levelId).View()) + std::string(timelines.Get(levelId).View()))
        hash = (hash ^ uint8_t(letter)) * 1099511628211ull;
    // The shift binds before the xor: the upper half is folded into the lower one before the cut
    // to 32 bits.
    return ToText(uint32_t(hash ^ hash >> 32));
}

bool LevelTables::IsEdited(int levelId) const {
    return levels.contains(levelId) && seals.Get(ToText(levelId)) != SealOf(levelId);
}

void LevelTables::Put(const DealtStage& stage) {
    levels[stage.level.LevelId] = LevelText(stage.level);
    timelines[stage.level.LevelId] = TimelineText(stage);
    // This must come last, since SealOf hashes the two rows as they stand in the maps.
    seals[ToText(stage.level.LevelId)] = SealOf(stage.level.LevelId);
}

void LevelTables::Save() const {
    WriteFile(TableFile("level"), TableOf(levels));
    WriteFile(TableFile("timeline"), TableOf(timelines));
    List<Text> lines;
    List<Text> ids = seals.Keys();
    std::ranges::sort(ids);
    for (const Text& id : ids) lines.push_back(Format("\n  \"{0}\": \"{1}\"", id, seals.at(id)));
    WriteFile(SealsFile(), "{" + Join(lines, ",") + "\n}\n");
}

}  // namespace cooking
