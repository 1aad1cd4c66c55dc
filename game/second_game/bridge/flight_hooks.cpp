// Where rewards land, and how they get there: by the host's flight into one of its bars, else by the second game's.
#include "engine/assets/template.h"
#include "engine/scene/scene.h"
#include "engine/ui/image.h"
#include "game/core/debug_util.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/fly_bundle.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/framework/ui_view.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/fly_effect_manager.h"
#include "game/ui/ui_window.h"

namespace second_game {

namespace {

// A place to land, with what to do on arrival. It keeps the getter rather than the node, so each
// question gets the present answer, and a node that was rebuilt or destroyed in mid-flight is
// noticed.
class BrenvikFlyTarget : public IFlyTarget {
public:
    BrenvikFlyTarget(GamePlayBridge::NodeGetter getTarget, Function<void()> onArrive)
        : getTarget(std::move(getTarget)), onArrive(std::move(onArrive)) {}

    // None once it is gone.
    Ref<Node> Target() const { return getTarget(); }
    // The zero vector once the node is gone, so a flight that still asks gets a position.
    Vec3 TargetPos() const override { return Target() ? Target()->Position() : Vec3(); }
    // Guarded because the caller ends the flight right after this. An exception here would leave
    // the start node standing and onFinish uncalled.
    void PlayFeedback() override { Guarded("[Brenvik飞行] 落点反馈异常", onArrive); }

private:
    GamePlayBridge::NodeGetter getTarget;
    Function<void()> onArrive;
};

using SharedFlyTarget = std::shared_ptr<BrenvikFlyTarget>;

// For each position a stack of targets. A window opened on top adds its own and receives the
// rewards, and when that is gone the one beneath serves again.
class FlyTargets : public Singleton<FlyTargets> {
public:
    void Add(FlyItemPosition position, GamePlayBridge::NodeGetter getTarget, Function<void()> onArrive) {
        // The getter is called whenever the list is cleaned or searched, so an empty one is kept
        // out.
        if (!getTarget) return;
        // Cleaning at each addition keeps the list from filling up with the targets of closed
        // windows.
        DropDead(position);
        targets[position].push_back(std::make_shared<BrenvikFlyTarget>(getTarget, onArrive));
    }
    void RemoveNewest(FlyItemPosition position) {
        // Takes the newest off before the dead are dropped. The other way round, a caller whose
        // node is already gone would lose its own target to the cleaning, and the pop would then
        // hit another's.
        if (!targets[position].empty()) targets[position].pop_back();
        DropDead(position);
    }
    // The newest that is alive; may be null.
    SharedFlyTarget Resolve(FlyItemPosition position) {
        const List<SharedFlyTarget>& list = targets[position];
        // From the end, as that is the newest. Dead ones are passed over here and stay until the
        // next addition or removal.
        for (int i = list.size() - 1; i >= 0; --i)
            if (list[i]->Target()) return list[i];
        return nullptr;
    }

private:
    void DropDead(FlyItemPosition position) {
        targets[position].RemoveIf([](const SharedFlyTarget& target) { return !target->Target(); });
    }
    Map<FlyItemPosition, List<SharedFlyTarget>> targets;
};

// On the node from which the host's flight starts. Whether the icons land or their window goes, the flight ends with
// it.
class FlightStart : public Component {
    COMPONENT(FlightStart)
public:
    Function<void()> finish;
    void Destroyed() override {
        // When the scene is quitting, the callback is left out, so it doesn't run while everything
        // is being torn down.
        if (!Scene::Current().IsQuitting()) finish();
    }
};

// All that one flight needs. The callbacks keep a copy of it, since the hooks start it from a
// temporary that is gone before the icons land. The shared target lives on in those copies.
struct RewardFlight {
    int itemId, count;
    Vec3 from;
    SharedFlyTarget target;
    Function<void()> onFinish;

    void Start(Ref<UIElement> host) const;
    void IntoBar(Ref<Node> parent) const;
    void AsBundle(Ref<UIElement> host) const;
    Ref<Node> AddStart(TextView name, Ref<Node> parent) const;
    void Finish() const;
};

void RewardFlight::Start(Ref<UIElement> host) const {
    Ref<Node> goal = target ? target->Target() : nullptr;
    // Without a place to land the reward doesn't fly, but Finish still runs, so the caller isn't
    // left waiting.
    if (!goal) return Finish();
    Ref<UIView> view = Brenvik::UIManager::Instance().FindViewContaining(goal);
    // The view that holds the goal takes the place of the caller's host, so the icons are parented
    // where the goal is.
    if (view) host = view;
    // A goal outside any ResBar gets the second game's own bundle, and one inside a bar the host's
    // flight.
    if (!goal->GetAbove<ResBar>()) return AsBundle(host);

    Ref<UIWindow> window = goal->GetAbove<UIWindow>();
    // A bar in one of the host's windows: the icons go under that window. Else they go under the
    // view or the caller's host, and without either under the topmost node above the goal.
    if (!view && window) return IntoBar(window->node);
    if (host) return IntoBar(host->node);
    while (goal->Parent()) goal = goal->Parent();
    IntoBar(goal);
}

void RewardFlight::IntoBar(Ref<Node> parent) const {
    constexpr int MostIcons = 3;
    constexpr float FlightSeconds = 0.7f, StartSwell = 1.5f;
    SceneObjectPoolManager& pool = SceneObjectPoolManager::Instance();
    Ref<Node> model = pool.SpawnSceneObject("Prefabs/UI/UICommon/FlyItem");
    Ref<Node> picture = model ? model->Find("KeyImage") : nullptr;
    if (!picture) {
        pool.RecycleSceneObject(model);
        return Finish();
    }
    bool isLife = itemId == BrenvikItem::Life;
    // Life takes the host's energy icon, and the rest their item's sprite. If none is found, the
    // prefab keeps its own picture.
    if (Ref<Sprite> icon = isLife ? ResUtil::GetIcon(ResourceId::Energy, ResourceIconType::Big) : ItemSprite(itemId))
        picture->Get<Image>()->sprite = icon;

    Ref<Node> start = AddStart("BrenvikFlyFrom", parent), goal = target->Target();
    // Finish hangs on the start node's destruction, not on arrival, so it also runs when the
    // parent window closes in mid-flight.
    start->Add<FlightStart>()->finish = [flight = *this] { flight.Finish(); };
    // Once the start node is gone, a further call returns at the first line, so feedback plays
    // once. Destroying the node is what triggers Finish, so the feedback comes before the caller's
    // onFinish.
    auto arrive = [start, reached = target] {
        if (!start) return;
        reached->PlayFeedback();
        start->DestroyNow();
    };
    // Scales the icon to the goal's width. A picture of 50 under a parent of scale 1, with a goal
    // of 80 at scale 0.5, gives 40 / 50 = 0.8, and the start is 1.5 times that, 1.2. A picture
    // without width would mean dividing by zero, so it keeps scale 1.
    float width = picture->Width() * parent->Scale().x;
    float endScale = width > 0 ? goal->Width() * goal->Scale().x / width : 1;
    // The count only sets how many icons are seen: 10 coins fly as 3, and a count of 0 still shows
    // 1.
    FlyEffectManager::Instance().Fly(start, goal, model, nullptr, parent, arrive, Clamp(count, 1, MostIcons),
                                     FlightSeconds, 0, true, StartSwell * endScale, endScale);
    pool.RecycleSceneObject(model);
}

void RewardFlight::AsBundle(Ref<UIElement> host) const {
    constexpr int MaxFlyObjCount = 6;
    constexpr float StartScale = 0.6f;
    bool isLife = itemId == BrenvikItem::Life;
    Ref<Template> model = ResTool::Load<Template>(isLife ? "Brenvik/UI/Fly/Fly_lives_collect_item"
                                                         : "Brenvik/UI/Fly/Fly_props_collect_item");
    // A host that is missing or closing can't carry the bundle. The flight then counts as finished
    // at once.
    if (!host || host->IsClosing() || !model) return Finish();
    // For a life the icon is null, so each copy keeps the picture of its own model.
    auto showIcon = [icon = isLife ? nullptr : ItemSprite(itemId)](Ref<Node> copy) {
        if (Ref<Image> image = copy->GetBelow<Image>(); image && icon) image->sprite = icon;
    };
    Ref<UIFlyBundle> bundle = host->BindElement<UIFlyBundle>(AddStart("BrenvikFlyBundle", host->node),
                                                             UIFlyBundle::Data{.templateObject = model,
                                                                               .count = Clamp(count, 1, MaxFlyObjCount),
                                                                               .target = target,
                                                                               .onInit = showIcon,
                                                                               .startScale = StartScale});
    // The bundle is removed before Finish, so the caller's code finds the flight's elements
    // already taken off the host. The bundle may be gone by then, hence the test.
    bundle->OnFinish = [bundle, flight = *this] {
        if (bundle) bundle->RemoveFromParent();
        flight.Finish();
    };
}

Ref<Node> RewardFlight::AddStart(TextView name, Ref<Node> parent) const {
    Ref<Node> start = Node::Create(name, parent);
    start->SetPosition(from);
    return start;
}

// The ways through Start end here: landing, a closed window, a missing goal or model. The change
// of currency is announced first, so listeners have heard of it before onFinish runs, and a
// failing onFinish can't hold it back.
void RewardFlight::Finish() const {
    BrenvikCurrency::NotifyCurrencyChanged(itemId);
    Guarded(Format("[BrenvikFly] 飞行结束回调异常（itemId={0}）", itemId), onFinish);
}

}  // namespace

void BrenvikBridgeInstaller::InstallFlyItem() {
    using NodeGetter = GamePlayBridge::NodeGetter;
    using Action = GamePlayBridge::Action;
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    bridge.AddFlyTarget = [](FlyItemPosition position, NodeGetter getTarget, Action onArrive) {
        FlyTargets::Instance().Add(position, getTarget, onArrive);
    };
    bridge.RemoveFlyTarget = [](FlyItemPosition position) { FlyTargets::Instance().RemoveNewest(position); };
    bridge.FlyReward = [](Ref<UIElement> host, int itemId, int count, Vec3 from, Action onFinish) {
        const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
        // An item without a row is looked up at position 0. If no living target is found, Start
        // gets null and finishes at once.
        SharedFlyTarget target = FlyTargets::Instance().Resolve(FlyItemPosition(row ? row->FlyTo : 0));
        RewardFlight{itemId, count, from, target, onFinish}.Start(host);
    };
    // The caller names the goal himself, so the registered targets aren't asked. The arrival
    // action is empty, as onFinish is all that he is told by.
    bridge.FlyRewardTo = [](Ref<UIElement> host, int itemId, int count, Vec3 from, NodeGetter goal, Action onFinish) {
        RewardFlight{itemId, count, from, std::make_shared<BrenvikFlyTarget>(goal, Action()), onFinish}.Start(host);
    };
}

}  // namespace second_game
