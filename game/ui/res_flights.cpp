// The flights of ResUtil.
#include <memory>

#include "engine/ui/image.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/fly_effect_manager.h"
#include "game/ui/ui_manager.h"

namespace ui {

constexpr const char* ResFlyItemPath = "Prefabs/UI/UICommon/FlyItem";
constexpr const char* ResFlyItemImage = "KeyImage";
constexpr int MostResIcons = 3;
constexpr float ResFlightSeconds = 0.55f;

namespace {

// What has been given counts, also when nothing has flown, or when the window has gone with the icons that flew in it.
struct Arrival {
    ResourceId resource;
    bool hasLanded = false;

    explicit Arrival(ResourceId resource) : resource(resource) {}
    Arrival(const Arrival&) = delete;
    ~Arrival() {
        EventDispatcher* bus = hasLanded ? nullptr : EventDispatcher::Existing();
        if (bus) bus->DispatchEvent(ResChangeEvent(resource, ResHostUI::None));
    }
};

}  // namespace

static IResBarHost* HostOfFlight(ResHostUI hostUI) {
    if (hostUI == ResHostUI::None) DebugUtil::LogError("ResHostUI.None");
    return ResUtil::GetResBarHost(hostUI);
}

// The host may have gone while its icons flew.
static void EndFlightAt(ResHostUI hostUI) {
    if (IResBarHost* host = ResUtil::GetResBarHost(hostUI)) host->FlyEnd();
}

// The icons start as wide as the source and end as wide as the target. No icons land at once: the host has been told of
// a flight, and waits for its end.
static void FlyResIcons(IResBarHost& host, Ref<Node> item, int count, Ref<Node> source, Ref<Node> target,
                        Function<void()> landed) {
    if (count > 0) {
        float width = item->Find(ResFlyItemImage)->Size().x;
        FlyEffectManager::Instance().Fly(source, target, item, nullptr, host.flyParentTransform(), landed,
                                         std::min(count, MostResIcons), ResFlightSeconds, 0, true,
                                         source->Size().x / width, target->Size().x / width);
    }
    SceneObjectPoolManager::Instance().RecycleSceneObject(item);
    if (count <= 0) landed();
}

void ResUtil::FlyToResBar(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> source, Function<void()> onFinish,
                          int ignoreNumber, Ref<Sprite> iconSprite) {
    auto arrival = std::make_shared<Arrival>(resId);
    IResBarHost* host = HostOfFlight(hostUI);
    Ref<Node> bar = host && source ? host->GetResTransform(resId) : nullptr;
    if (!bar) return;
    host->FlyFromBegin();
    FlyResIcons(*host, getResFlyItem(resId, iconSprite), count, source, bar, [=] {
        onFinish();
        EndFlightAt(hostUI);
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(resId, hostUI, ignoreNumber));
        arrival->hasLanded = true;
    });
}

void ResUtil::FlyResToTarget(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> target, Function<void()> onFinish,
                             int ignoreNumber) {
    IResBarHost* host = HostOfFlight(hostUI);
    if (host) FlyResToTarget(hostUI, resId, count, host->GetResTransform(resId), target, onFinish, ignoreNumber);
}

void ResUtil::FlyResToTarget(ResHostUI hostUI, ResourceId resId, int count, Ref<Node> source, Ref<Node> target,
                             Function<void()> onFinish, int ignoreNumber) {
    IResBarHost* host = HostOfFlight(hostUI);
    if (!host || !source || !target) return;
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(resId, hostUI, ignoreNumber));
    host->FlyToBegin();
    FlyResIcons(*host, getResFlyItem(resId), count, source, target, [=] {
        EndFlightAt(hostUI);
        onFinish();
    });
}

void ResUtil::FlySprite(ResHostUI hostUI, Ref<Sprite> sprite, int count, Ref<Node> source, Ref<Node> target,
                        Function<void()> onFinish) {
    if (IResBarHost* host = HostOfFlight(hostUI))
        FlyResIcons(*host, getResFlyItem(ResourceId::None, sprite), count, source, target, std::move(onFinish));
}

IResBarHost* ResUtil::GetResBarHost(ResHostUI flyUI) {
    if (flyUI == ResHostUI::None || !ValuesOf<ResHostUI>().Contains(flyUI)) {
        DebugUtil::LogError("GetResBarHost 类型未处理:{0}", NameOf(flyUI));
        return nullptr;
    }
    if (flyUI == ResHostUI::DailyLoginMission) flyUI = ResHostUI::MainUI;  // its window has no bars of its own
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows()) {
        IResBarHost* host = window ? As<IResBarHost>(window.Get()) : nullptr;
        if (host && host->HostKind() == flyUI) return host;
    }
    return nullptr;
}

Ref<Node> ResUtil::getResFlyItem(ResourceId resourceId, Ref<Sprite> iconSprite) {
    Ref<Node> item = SceneObjectPoolManager::Instance().SpawnSceneObject(ResFlyItemPath);
    if (!iconSprite && resourceId != ResourceId::None) iconSprite = GetIcon(resourceId, ResourceIconType::Big);
    // The template's own sprite stays beneath, so that the next borrower finds nothing of this one.
    item->Find(ResFlyItemImage)->Get<Image>()->overrideSprite = iconSprite;
    return item;
}

}  // namespace ui
