/*
 * Builds a restaurant map's desk and customers inside a running game and gives tests a way to look
 * at them. One KitchenRunner component, reached through Single, owns the level, the customer
 * manager and the guide events heard so far; KitchenGame keeps references into it. The constructor
 * sets up the managers, plans the level, creates the desk from the map's template and then brings
 * in the customers, in that order.
 */
#include "tests/cooking/kitchen_game.h"

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/ui_root.h"

namespace cooking {
namespace {

// Stands in for the level's play object.
class KitchenRunner : public Component {
    COMPONENT(KitchenRunner)
public:
    std::optional<LevelCollection> level;
    CustomerManager customers;
    List<GuideGameEvent> told;

    void Created() override { EventDispatcher::Instance().AddEventListener(this, &KitchenRunner::Hear); }
    void Frame() override {
        // The level must be in place before the first frame, but the desk may still be missing:
        // until DeskCtr is set, neither desk nor customers move.
        if (!level->DeskCtr) return;
        float dt = Engine::Current().clock.frameTime;
        level->DeskCtr->Tick(dt);
        customers.Tick(dt);
    }

private:
    void Hear(const GuideGameEvent& event) { told.push_back(event); }
};

void PlanCustomers(LevelCollection& level, const List<List<int>>& orders) {
    level.CopyConfig.ShuffleTimeline = 1;
    level.CopyConfig.TimeOut = 0;
    level.CopyConfig.OverlappedDefaultPatience = 600;
    level.TimelineConfig.Infos.clear();
    for (const List<int>& foods : orders) level.TimelineConfig.Infos.push_back({0, foods});
}

}  // namespace

KitchenGame::KitchenGame(const KitchenPlan& plan) : RunningGame(plan.assets, plan.screen) {
    MyMain::myGame().InitManagers();
    KitchenRunner& runner = *Single<KitchenRunner>();
    level = &runner.level.emplace(plan.levelId);
    PlanCustomers(*level, plan.orders);
    // Runs after the plan, so it can override those settings, and before MapId is read and the
    // desk is made.
    if (plan.change) plan.change(*level);

    Text map = Format("Prefabs/UI/Cooking/Map{0}/map{0}", level->MapId);
    level->DeskCtr = desk = CreateFromTemplate(map, UIRoot::Instance().mRoot)->Add<DeskController>();
    desk->Init(level);
    GameItemPool::Instance().TryInitAsync();
    GameItemPool::Instance().PreloadGame(level);

    level->CustomerMgr = &runner.customers;
    runner.customers.Init(*level);
    // Asks for as many customers as there are planned orders, whose timeline entries have time 0.
    runner.customers.ForceProduceCustomer(plan.orders.size());
    Tick();
}

bool KitchenGame::IsSounding(TextView sound) const {
    return bool(AudioManager::GetSoundAudio(AudioLogicManager::Instance().LoadAudio(AudioType::Sound, sound)));
}

List<int> KitchenGame::Told(GameGuideEventTypeEnum type) const {
    List<int> values;
    for (const GuideGameEvent& event : Single<KitchenRunner>()->told)
        if (event.GuideEventType == type) values.push_back(event.ParamId);
    return values;
}

Text ShownChildren(Ref<Node> node) {
    List<Text> names;
    for (Ref<Node> child : node->Children())
        if (child->IsActive()) names.push_back(child->Name());
    return Join(names, " ");
}

}  // namespace cooking
