/*
 * Gathers the town's lookup tables in one singleton and hands them out through static accessors of
 * DecoWorld. The accessors return references that can be changed, so callers write entries
 * directly, as the constructors of stages and nodes do with their own ids. Stages and nodes own
 * their nodes and items, and the tables only refer to them.
 */
#include "game/core/singletons.h"
#include "game/deco/deco_world.h"

namespace deco {

namespace {

struct TownRegistries : Singleton<TownRegistries> {
    Map<int, Ref<DecoWorld>> worlds;
    Map<int, Ref<DecoArea>> areas;
    Map<int, Ref<DecoStage>> stages;
    Map<int, Ref<DecoNode>> nodes;
    Map<int, Ref<DecoItem>> items;
    Map<EActivityType, List<Ref<DecoItem>>> activityItems;
    // Filled by DecoNode::UpdateSuggestNode, in the order in which the nodes are asked.
    List<Ref<DecoNode>> suggested;
    List<Ref<DecoNpc>> people;
    Map<int, Ref<PathPoint>> pathPoints;
};

}  // namespace

Map<int, Ref<DecoWorld>>& DecoWorld::WorldLib() { return TownRegistries::Instance().worlds; }
Map<int, Ref<DecoArea>>& DecoWorld::AreaLib() { return TownRegistries::Instance().areas; }
Map<int, Ref<DecoStage>>& DecoWorld::StageLib() { return TownRegistries::Instance().stages; }
Map<int, Ref<DecoNode>>& DecoWorld::NodeLib() { return TownRegistries::Instance().nodes; }
Map<int, Ref<DecoItem>>& DecoWorld::ItemLib() { return TownRegistries::Instance().items; }
List<Ref<DecoNode>>& DecoWorld::SuggestNode() { return TownRegistries::Instance().suggested; }
List<Ref<DecoNpc>>& DecoWorld::NpcLib() { return TownRegistries::Instance().people; }
Map<int, Ref<PathPoint>>& DecoWorld::PathPointLib() { return TownRegistries::Instance().pathPoints; }

Map<EActivityType, List<Ref<DecoItem>>>& DecoWorld::ActivityItemLib() {
    return TownRegistries::Instance().activityItems;
}

}  // namespace deco
