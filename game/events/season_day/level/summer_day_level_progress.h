// The three stars of a summer day's level, on a <season_day.stars>.
#pragma once

#include "engine/scene/node.h"
#include "game/config/cooking/level_rows.h"

namespace cooking {
class LevelResult;
}

namespace events::season_day {

// Those that have been earned, and the scores that the others ask for.
class SummerDayLevelProgress : public Component {
    COMPONENT(SummerDayLevelProgress)
public:
    void Refresh(const CopyConfig& level);

protected:
    static constexpr int StarCount = 3;

    // By grade, from 0.
    Ref<Node> Star(int grade) const { return node->Find(Format("StarsState/Star{0}/Won", grade + 1)); }
    // Without a score the text is hidden.
    void ShowScore(int grade, std::optional<int> score) const;
};

// After a win: the bar fills to its score, and the stars that are new light up in turn.
class SummerDayLevelWinProgress : public SummerDayLevelProgress {
    COMPONENT(SummerDayLevelWinProgress)
public:
    List<Ref<Node>> FlyPositions;  // of the new stars

    void Refresh(const LevelResult& result);

private:
    Routine FillBar(int grade, int score);
    Routine LightStars(int from, int to);
};

}  // namespace events::season_day
