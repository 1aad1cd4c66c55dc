/*
 * Turns experience won on a challenge map into levels. A map's UpdateNeedExp lists the price of
 * each step; SetCurrentExp pays these prices one after another and saves the level reached and
 * what is left over.
 */
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/analytics/bi_util.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/res_util.h"

namespace progress {

// From each level to the next.
static List<int> ExperienceSteps(int mapId) {
    List<int> steps;
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    // An unknown map or one without prices has no steps, so its top level is 1.
    if (!map || map->UpdateNeedExp.IsEmpty()) return steps;
    // "10,20,30" gives three steps; an entry that can't be read costs 1.
    for (const Text& step : Split(map->UpdateNeedExp, ",")) steps.push_back(ParseInt(step).value_or(1));
    return steps;
}

static void ReportChallengeLevel(int mapId, int level) {
    BiUtil::SendGameEvent(GameEventType::GameEventMapUpgrade, ToText(mapId), ToText(level));
}

void ExtraModeManager::SaveMapWin(int mapId) { Saved().MapInfo.Set(mapId, Saved().MapInfo.Get(mapId) + 1); }

// Three steps join four levels, hence the one more.
int ExtraModeManager::GetMaxLevel(int mapId) const { return ExperienceSteps(mapId).size() + 1; }

int ExtraModeManager::GetTotalExp(int mapId, int level) const {
    List<int> steps = ExperienceSteps(mapId);
    // Level 1 pays the first entry. The clamp lets the top level, which has no next step, answer
    // the last price.
    return steps.empty() ? 1 : steps[Clamp(level, 1, steps.size()) - 1];
}

void ExtraModeManager::SetCurrentExp(int mapId, int exp, bool isOverride) {
    if (!isOverride) exp += GetCurrentlExp(mapId);
    // With steps 10,20,30 at level 1 and a sum of 33, 10 and then 20 are paid, which leaves level
    // 3 with 3 left over. At the top level the loop stops and any surplus is saved unspent.
    for (int level = GetCurrentLevel(mapId); !IsReachMaxLevel(mapId) && exp >= GetTotalExp(mapId, level); ++level) {
        exp -= GetTotalExp(mapId, level);
        // Saved within the loop, because IsReachMaxLevel is asked by map alone and isn't given the
        // local level.
        Saved().CurrentLevelDic.Set(mapId, level + 1);
        ReportChallengeLevel(mapId, level + 1);
    }
    Saved().CurrentExpDic.Set(mapId, exp);
}

// Takes the level before the map, unlike the other methods here. With four levels, 3 picks the
// icon ending in 3, while 4 and above pick "max".
Ref<Sprite> ExtraModeManager::GetLevelSprite(int level, int mapId) const {
    Text name = Format("levelProperty_challenge_exe_icon_{0}", level < GetMaxLevel(mapId) ? ToText(level) : "max");
    return ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", name);
}

void ExtraModeManager::FlyToResBar(ResHostUI hostUI, Ref<Node> from, Ref<Node> to, int count, Ref<Sprite> expSprite,
                                   Function<void()> onFinish) {
    ResUtil::FlySprite(hostUI, expSprite, count, from, to, std::move(onFinish));
}

}  // namespace progress
