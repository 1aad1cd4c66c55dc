// From a finger to a station. Tap areas may overlap: of those under the finger, nearest first, the tap goes to the
// first station that it would make do something. Failing that it may complete a double tap, or else it begins one.
#include <algorithm>

#include "engine/scene/engine.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/stations/base_component.h"
#include "game/core/debug_util.h"
#include "game/core/events/cooking_events.h"
#include "game/framework/my_main.h"
#include "game/services/set_model.h"
#include "game/ui/ui_root.h"

namespace cooking {
namespace {

constexpr double TapClockTolerance = 0.0005;  // frame times add up to a hair more than they should

double TapClock() { return Engine::Current().clock.unscaledTime; }

void AddLeaves(Ref<Node> group, List<Ref<Node>>& leaves) {
    for (Ref<Node> child : group->Children()) {
        if (child->ChildCount() == 0)
            leaves.push_back(child);
        else
            AddLeaves(child, leaves);
    }
}

void ReportTouched(const BaseComponent& station) {
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::TouchArea, station.BaseAreaId));
}

}  // namespace

// --- tap areas -------------------------------------------------------------------------------------------------------

void DeskController::CollectTapAreas() {
    ResponseRoot = Require("ResponseArea");
    List<Ref<Node>> leaves;
    AddLeaves(ResponseRoot, leaves);
    for (Ref<Node> leaf : leaves) {
        if (leaf->Parent() != ResponseRoot) leaf->SetParent(ResponseRoot, Keep::World);
        tapAreas.push_back({leaf, nullptr});
    }
    ResponseRoot->SetActive(false);
}

void DeskController::BindResponseArea(TextView areaName, Ref<BaseComponent> component, int level) {
    if (level < 0) return;
    if (!BindTapAreas(Format("{0}Level{1}", areaName, level), component)) BindTapAreas(areaName, component);
}

bool DeskController::BindTapAreas(TextView name, Ref<BaseComponent> component) {
    bool isFound = false;
    for (TapArea& area : tapAreas) {
        if (area.node->Name() != name) continue;
        if (area.station && area.station != component) DebugUtil::LogError("Two stations share the tap area {0}", name);
        area.station = component;
        isFound = true;
    }
    return isFound;
}

std::optional<Vec2> DeskController::ScreenPointOf(Ref<BaseComponent> component) const {
    for (const TapArea& area : tapAreas)
        if (area.station && area.station == component)
            return WorldToScreen(area.node->WorldCentre(), UIRoot::Instance().mUICamera);
    return std::nullopt;
}

// Only those that the tutorial lets through to a station, nearest first.
List<DeskController::TapArea> DeskController::TapAreasAt(Vec2 point) const {
    auto offset = [point](const TapArea& area) { return point - area.node->LocalPosition().XY(); };
    List<TapArea> hits;
    for (const TapArea& area : tapAreas)
        if (area.node->LocalRect().Contains(offset(area))) hits.push_back(area);
    DebugUtil::Log("共触发{0}个区域", hits.size());

    hits.RemoveIf([](const TapArea& area) {
        return !area.station || MyMain::myGame().GameGuideMgr->IsAreaIdInBlackList(area.station->BaseAreaId);
    });
    std::ranges::stable_sort(hits, {}, [&](const TapArea& area) { return offset(area).SquaredLength(); });
    return hits;
}

// --- taps ------------------------------------------------------------------------------------------------------------

void DeskController::CheckClickEvent(Vec2 clickPos, bool force) {
    if (!allowClickDesk && !force) return;
    if (clickPos != Vec2()) return DoCheckLickEvent(clickPos);

    const Input& input = Input::Current();
    for (const Touch& touch : input.Touches())
        if (touch.phase == TouchPhase::Began) TapAtPixel(touch.position);
    if (input.Touches().empty() && input.Mouse().wentDown) TapAtPixel(input.Mouse().position);
}

void DeskController::TapAtPixel(Vec2 pixel) {
    if (std::optional<Vec2> point = ScreenToLocal(pixel, *ResponseRoot, UIRoot::Instance().mUICamera))
        DoCheckLickEvent(*point);
}

void DeskController::DoCheckLickEvent(Vec2 clickLocalPos) {
    DebugUtil::Log("捕获鼠标点击的UI坐标:({0}, {1})", clickLocalPos.x, clickLocalPos.y);
    List<TapArea> hits = TapAreasAt(clickLocalPos);
    if (hits.empty() || TrySingleTap(hits) || TryRepeatedTap(hits)) return;
    PlainTap(hits.front());
}

bool DeskController::TrySingleTap(const List<TapArea>& hits) {
    for (const TapArea& hit : hits) {
        if (!hit.station->Precheck_OnBtnClick()) continue;
        DebugUtil::Log("触发单击{0}成功", hit.node->Name());
        lastClickStation = nullptr;
        hit.station->OnBtnClick(true);
        ReportTouched(*hit.station);
        return true;
    }
    return false;
}

// All taps of a row count from the first: a second one doesn't give the third more time.
bool DeskController::TryRepeatedTap(const List<TapArea>& hits) {
    if (!allowDoubleClickDesk || !lastClickStation) return false;
    if (TapClock() - lastClickTime > GameCommonConst::C_ClickDeltaTimeDuration + TapClockTolerance) return false;
    DebugUtil::Log("满足双击");

    const TapArea* hit = std::ranges::find(hits, lastClickStation, &TapArea::station);
    if (hit == hits.end() || !hit->station->Precheck_OnDoubleClick()) return false;
    DebugUtil::Log("触发双击{0}成功", hit->node->Name());

    BaseComponent& station = *hit->station;
    if (++station.ClickNumber < services::SetModel::Instance().TapsToDiscard()) return true;

    lastClickStation = nullptr;
    station.ClickNumber = 0;
    station.OnDoubleClick(true);
    ReportTouched(station);
    return true;
}

// Who hurries food along by tapping is not about to throw it away, though it may be done, or burnt, by his next tap.
void DeskController::PlainTap(const TapArea& hit) {
    lastClickStation = hit.station->Precheck_OnDoubleClick() ? hit.station : nullptr;
    lastClickTime = TapClock();
    hit.station->OnBtnClick(true);
    ReportTouched(*hit.station);
    DebugUtil::Log("触发无用事件{0}", hit.node->Name());
}

}  // namespace cooking
