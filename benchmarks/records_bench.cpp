// A save of a megabyte, read and written, beside the bare parse of its text.
#include <simdjson.h>

#include "benchmarks/figures.h"
#include "engine/base/json.h"
#include "engine/base/record.h"

using namespace engine;

namespace records_bench {

// The ids made from this run from 1011 to 7510, since the loop in MakeSaveText adds the count to
// its first id.
constexpr int Levels = 6500;  // which make a megabyte

struct MeasuredLevel {
    Saved<int> LevelId;
    Saved<int> BestScore;
    Saved<int> PlayCount;
    Saved<bool> IsSuccess;
    Saved<int64_t> LastPlayTime;
    Saved<float> Difficulty;
    Saved<Text> Source;
    SavedList<int> Boosts;
};
RECORD(MeasuredLevel)

struct MeasuredSave {
    Saved<Text> PlayerName;
    SavedMap<int, MeasuredLevel> Levels;
};
RECORD(MeasuredSave)

Text MakeSaveText() {
    MeasuredSave save;
    save.PlayerName = "Saffron";
    for (int id = 1011; id < 1011 + Levels; ++id) {
        // The reference is filled before the next Add, so it need not outlast a growing map.
        MeasuredLevel& level = save.Levels.Add(id);
        level.LevelId = id;
        level.BestScore = id * 7 % 3000;
        level.PlayCount = id % 9;
        level.IsSuccess = id % 4 != 0;
        // The product is an int, at most 7510 * 61007 = 458162570, and fits; the sum is 64 bits
        // wide.
        level.LastPlayTime = 1790000000000 + id * 61007;
        // The cast comes before the division, so eighths survive: id 1011 leaves 11, which gives
        // 1.375.
        level.Difficulty = float(id % 40) / 8;
        level.Source = "level_window";
        level.Boosts.AddRange({1, id % 10, 7});
    }
    return ToJson(save);
}

}  // namespace records_bench

FIGURES(Records) {
    using namespace records_bench;
    Text text = MakeSaveText();
    // simdjson reads a little past the end of its input, so the text is copied once, untimed, into
    // a buffer with room for that.
    simdjson::padded_string padded(text.View());
    simdjson::dom::parser parser;
    auto parse = [&] { bench::Keep(parser.parse(padded).error()); };

    bench::Compare("read a 1 MB save, against its parse", 4, [&] { bench::Keep(FromJson<MeasuredSave>(text)); }, parse);
    // Read outside the lambda, so that the second comparison times the writing alone.
    MeasuredSave save = FromJson<MeasuredSave>(text);
    bench::Compare("write a 1 MB save, against its parse", 2, [&] { bench::Keep(ToJson(save)); }, parse);
}
