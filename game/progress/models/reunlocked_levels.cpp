/*
 * After a level is played, chooses finished levels of the same restaurant to offer again and
 * records their ids in the save. GenerateReunlockLevel first drops surplus offers, then splits the
 * restaurant's levels into quarters and draws from those that have room. SaveReunlockLevel touches
 * the saved list alone, so a drawn level keeps its LevelState until a later update from storage.
 */
#include "engine/base/random.h"
#include "game/core/debug_util.h"
#include "game/progress/models/world_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr int MostReunlocked = 2;               // in one restaurant
constexpr int FinishedBeforeFirstReunlock = 4;  // in the first world; in later ones a single level will do

using Quarter = List<LevelModel*>;

void WorldModel::SaveReunlockLevel(int levelId, bool isPlink) {
    SavedList<Text>& saved = GetStorage<StorageCook>().ReunlockLevelIds;
    Text id = ToText(levelId);
    if (saved.Contains(id) == isPlink) return;
    if (isPlink)
        saved.Add(id);
    else
        saved.Remove(id);
}

static bool MayBeReunlocked(const LevelModel* level) {
    return level->LevelState == LevelState::Star3 && !level->StaticData->InvalidExtraLevel;
}

// Two choices are needed because the played level counts as one even while its state is Reunlock,
// and DrawLevelToReunlock then filters it out. With fewer, the draw could face an empty list.
static bool HasRoomForReunlock(const Quarter& quarter, int playedId) {
    int choices = 0;
    for (const LevelModel* level : quarter) {
        bool isPlayed = level->LevelId() == playedId && !level->StaticData->InvalidExtraLevel;
        if (level->LevelState == LevelState::Reunlock && !isPlayed) return false;
        choices += isPlayed || MayBeReunlocked(level);
    }
    return choices >= 2;
}

static List<Quarter> QuartersWithRoom(const List<LevelModel*>& levels, int playedId) {
    List<Quarter> quarters;
    // Rounded up, so there are at most four parts: 10 levels give a size of 3 and parts of 3, 3, 3
    // and 1. A part of one level can't reach two choices.
    int size = (levels.size() + 3) / 4;
    for (int first = 0; first < levels.size(); first += size) {
        Quarter quarter(levels.begin() + first, levels.begin() + std::min(first + size, levels.size()));
        if (HasRoomForReunlock(quarter, playedId)) quarters.push_back(std::move(quarter));
    }
    return quarters;
}

// Takes the quarter out of the list.
static int DrawLevelToReunlock(List<Quarter>& quarters) {
    int index = SharedRandom().IntBelow(0, quarters.size());
    Quarter choices = std::move(quarters[index]);
    quarters.RemoveAt(index);
    choices.RemoveIf(std::not_fn(MayBeReunlocked));
    return choices[SharedRandom().IntBelow(0, choices.size())]->LevelId();
}

void WorldModel::GenerateReunlockLevel(int levelId) {
    auto finished = std::ranges::count_if(Levels, [](const LevelModel* level) {
        return level->LevelState == LevelState::Star3 || level->LevelState == LevelState::Reunlock;
    });
    const LevelModel* played = GetLevelWithSubLevel(levelId);
    if (!played || finished < (StaticData->WorldId == 1 ? FinishedBeforeFirstReunlock : 1)) return;

    List<LevelModel*> levels = GetLevelsOfMap(played->MapId()), others = levels;
    others.RemoveIf(
        [&](auto* level) { return level->LevelState != LevelState::Reunlock || level->LevelId() == levelId; });
    // Two other offers stay if the played level wasn't an offer itself, and nothing is drawn.
    // Otherwise they are cut to one, which leaves room for one draw, or for two if there are no
    // others.
    bool isFull = others.size() >= MostReunlocked && played->LevelState != LevelState::Reunlock;
    for (; others.size() > (isFull ? MostReunlocked : MostReunlocked - 1); others.pop_back()) {
        SaveReunlockLevel(others.back()->LevelId(), false);
        // Has to precede QuartersWithRoom, which turns away a quarter that holds another level in
        // Reunlock.
        others.back()->LevelState = LevelState::Star3;
    }

    List<Quarter> quarters = QuartersWithRoom(levels, levelId);
    for (int nth = 1; nth <= MostReunlocked - others.size() && !quarters.empty(); ++nth) {
        int drawn = DrawLevelToReunlock(quarters);
        SaveReunlockLevel(drawn, true);
        DebugUtil::Log("生成的紫色关卡 {0}:{1}", nth, drawn);
        // The played level gives up its record once a replacement is drawn; if no quarter has
        // room, the record stays.
        if (nth == 1) SaveReunlockLevel(levelId, false);
    }
}

}  // namespace progress
