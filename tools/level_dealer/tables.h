// The tables `level` and `timeline` of a restaurant as texts, so that a row that stays keeps every letter. What the
// dealer has written it knows again: a row that looks otherwise now was edited by a person, and is his.
#pragma once

#include "engine/base/map.h"
#include "tools/level_dealer/stage_search.h"

namespace cooking {

class LevelTables {
public:
    // From the project's folder, where the game's content lies.
    explicit LevelTables(int mapId);

    bool Has(int levelId) const { return levels.contains(levelId); }
    bool IsEdited(int levelId) const;
    void Put(const DealtStage& stage);
    void Save() const;

private:
    Text TableFile(TextView table) const;
    Text SealsFile() const;
    Text SealOf(int levelId) const;

    int mapId;
    Map<int, Text> levels, timelines;
    Map<Text, Text> seals;
};

}  // namespace cooking
