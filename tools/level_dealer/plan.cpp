/*
 * Turns the words of a planned stage into a StagePlan. Parse tries each word as a flag, then
 * against the lists of targets, rules and modes, and last as an act, and raises an error if none
 * knows it. The acts keep the order in which they are written, one for each third.
 */
#include "tools/level_dealer/plan.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"

namespace cooking {

RECORD(LevelPlan)

constexpr const char *Targets[] = {"coins", "dishes", "likes", "combos"},
                     *Rules[] = {"", "no-waste", "nothing-burnt", "nobody-leaves", "no-mistakes"},
                     *Modes[] = {"", "hard", "super-hard"};

// A word's place in its list becomes the value of the enum, so the lists must keep the enum's
// order.
template <class Kind, int Count>
static bool ReadWord(const char* const (&words)[Count], const Text& word, Kind& kind) {
    for (int i = 0; i < Count; ++i) {
        if (word != words[i]) continue;
        kind = Kind(i);
        return true;
    }
    return false;
}

static bool ReadAct(const Text& word, List<Act>& acts) {
    for (Act act : ValuesOf<Act>()) {
        if (NameOf(act) != word) continue;
        acts.push_back(act);
        return true;
    }
    return false;
}

StagePlan StagePlan::Parse(TextView text) {
    StagePlan stage;
    // With empty pieces dropped, no word meets the empty entries of the lists; a stage has those
    // values by saying nothing.
    for (const Text& word : Split(Replace(text, ",", " "), " ", EmptyPieces::Drop)) {
        bool* flag = word == "clock"   ? &stage.hasClock
                     : word == "hasty" ? &stage.isHasty
                     : word == "key"   ? &stage.givesKey
                                       : nullptr;
        if (flag)
            *flag = true;
        else if (!ReadWord(Targets, word, stage.target) && !ReadWord(Rules, word, stage.forbidden) &&
                 !ReadWord(Modes, word, stage.mode) && !ReadAct(word, stage.acts))
            throw Error(Format("\"{0}\" says nothing of a stage, in \"{1}\"", word, text));
    }
    if (stage.acts.size() != 3) throw Error(Format("A stage has three thirds, unlike \"{0}\"", text));
    return stage;
}

}  // namespace cooking
