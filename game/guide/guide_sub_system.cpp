/*
 * Runs one table row at a time as the current guide. Trigger picks the first row that fits, drops
 * whatever was running, and either starts a level or starts a routine that waits for the target
 * and opens the portrait window. FinishCurrent closes that window, reports, marks the row as
 * finished and triggers GuideEnd, which is how guides form chains. currentConfig points into
 * configList, so that list has to stay unchanged while a guide runs.
 */
#include "game/guide/guide_sub_system.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/table_manager.h"
#include "game/core/debug_util.h"
#include "game/core/routine_manager.h"
#include "game/guide/guide_hooks.h"
#include "game/guide/guide_reports.h"
#include "game/guide/teaching.h"
#include "game/guide/ui_guide_portrait_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace guide {

constexpr int OnlyBeforeFirstUpgrade = 1;  // a row's triggerLimit
constexpr int NoGuideRunning = -1;

static StorageGuide& SavedGuides() { return GetStorage<StorageGlobal>().Guide; }

// The place in town whose bubble it points at, or 0.
static int PlaceOf(const TableGuide& row) {
    // Only the first target counts. NodeBubble with the parameter "12" gives 12; a parameter that
    // is no number gives 0, the same as a row without a place.
    bool isOfPlace = !row.targetTypes.empty() && GuideTargetType(row.targetTypes[0]) == GuideTargetType::NodeBubble;
    return isOfPlace && !row.targetParams.empty() ? ParseInt(row.targetParams[0]).value_or(0) : 0;
}

// A player who looks around before his first win may have built it already, or have no key for it yet.
static bool IsBuilt(const TableGuide& row) { return PlaceOf(row) && GuideHooks::IsBuilt(PlaceOf(row)); }
// A row without a place costs nothing here, so it must pass, or showGuide would wait for it
// forever.
static bool CanBePaid(const TableGuide& row) { return !PlaceOf(row) || GuideHooks::CanBePaid(PlaceOf(row)); }

static bool limitTest(const TableGuide& row) {
    if (row.triggerLimit != OnlyBeforeFirstUpgrade || !GuideHooks::HasBoughtUpgrade()) return true;
    // Sent each time such a row is turned down. findMatchConfig asks limitTest last, so a row that
    // is finished or already built sends nothing.
    ReportUpgradeGuideNeedless();
    return false;
}

static void SaveFinish(const TableGuide& row) {
    SavedGuides().GuideFinished.Set(row.guideId, row.guideId);
    // A saveGroup of "12;13" marks guides 12 and 13 as finished along with the row's own.
    for (const Text& other : Split(row.saveGroup, ";", EmptyPieces::Drop))
        SavedGuides().GuideFinished.Set(other, other);
}

static void triggerAction(const TableGuide& row) {
    if (GuideSubSystem::ActionTrigger(row.actionTrigger) != GuideSubSystem::ActionTrigger::CookingDirectly) return;
    std::optional<int> levelId = ParseInt(row.actionParam);
    // Caught in trigger, which logs it and returns false.
    if (!levelId) throw Error(Format("\"{0}\" is no level", row.actionParam));
    GuideHooks::StartLevel(*levelId);
}

const List<TableGuide>& GuideSubSystem::Rows() {
    if (!configList.IsNone()) return configList;
    configList = TableManager::Instance().GetTable<TableGuide>();
    std::ranges::stable_sort(configList, {}, &TableGuide::id);
    return configList;
}

List<Ref<Node>> GuideSubSystem::TargetsOf(const TableGuide& row) {
    // A row without parameters still gets one lookup, with an empty name. Otherwise the shorter
    // list decides: two types with one parameter give one target.
    List<Text> params = row.targetParams.IsNone() ? List<Text>{""} : row.targetParams;
    List<Ref<Node>> found;
    for (int i = 0; i < std::min(params.size(), row.targetTypes.size()); ++i)
        found.push_back(GetTarget(GuideTargetType(row.targetTypes[i]), params[i]));
    return found;
}

bool GuideSubSystem::IsFinished(TextView guideId) const {
    // While teaching is off every guide counts as finished, so Trigger starts none. DebugTrigger
    // doesn't ask.
    return Teaching::Instance().IsOff || cacheGuideFinished.Contains(guideId) ||
           !Text(SavedGuides().GuideFinished.Get(guideId)).IsEmpty();
}

bool GuideSubSystem::IsShowingGuide() const { return currentConfig && UIGuidePortraitController::HoldsPlayer(); }

// --- beginning -------------------------------------------------------------------------------------------------------

bool GuideSubSystem::Trigger(GuideTrigger position, TextView param) {
    return trigger(findMatchConfig(position, param));
}

bool GuideSubSystem::DebugTrigger(int guideId) {
    const TableGuide* row = std::ranges::find(Rows(), guideId, &TableGuide::id);
    return row != Rows().end() && trigger(row);
}

const TableGuide* GuideSubSystem::findMatchConfig(GuideTrigger position, TextView param) {
    for (const TableGuide& row : Rows()) {
        if (GuideTrigger(row.triggerPosition) != position || (!param.empty() && row.triggerParam != param)) continue;
        if (!IsFinished(row.guideId) && !IsBuilt(row) && limitTest(row)) return &row;
    }
    return nullptr;
}

bool GuideSubSystem::trigger(const TableGuide* row) {
    if (!row) return false;
    CancelCurrent();  // or its window would go on pointing at what no longer ends a guide
    currentConfig = row;
    SavedGuides().GuidingId = row->id;
    DebugUtil::Log("Begin GuideId:{0}", row->guideId);
    try {
        // Rows with an action of 1 or more open no window here.
        if (row->actionTrigger < 1)
            showing = RoutineManager::Instance().StartRoutine(showGuide());
        else
            triggerAction(*row);
        return true;
    } catch (const Error& error) {
        DebugUtil::LogError("GuideSubSystem exception:{0}", error.Message());
        return false;
    }
}

Routine GuideSubSystem::showGuide() {
    const TableGuide& row = *currentConfig;
    if (UIGuidePortraitController::IsBarredByLevel(row)) co_return;
    // Without targets the window opens at once. Otherwise at least two frames end before the first
    // look, and the wait has no time limit: it lasts until the first target is active and its
    // place can be paid, or until CancelCurrent stops the routine. The other targets of the row
    // are not waited for.
    for (bool isThere = row.targetTypes.empty(); !isThere;) {
        co_await EndOfFrame();
        co_await EndOfFrame();
        List<Ref<Node>> found = TargetsOf(row);
        isThere = found.empty() || (found[0] && found[0]->IsActive() && CanBePaid(row));
    }
    UIGuidePortraitController::Open({&row});
}

// --- ending ----------------------------------------------------------------------------------------------------------

void GuideSubSystem::FinishCurrent(GuideTargetType sourceTarget) {
    const TableGuide* row = currentConfig;
    bool asksForOne = row && sourceTarget != GuideTargetType::None && !row->targetTypes.empty();
    // If the row points first at MainPlay and the player used NodeBuy, the guide goes on. A source
    // of None, or a row without targets, skips this test.
    if (asksForOne && GuideTargetType(row->targetTypes[0]) != sourceTarget) return;
    // Its window goes first: the next guide of a chain may open it at once.
    CancelCurrent();
    // The row was copied above because CancelCurrent clears currentConfig. With no guide running,
    // the window has still been closed by now.
    if (!row) return;
    ReportNamedEvent(row->bi);
    setFinished(*row);
}

void GuideSubSystem::CancelCurrent() {
    currentConfig = nullptr;
    showing.Stop();
    UIGuidePortraitController::Close();
}

void GuideSubSystem::setFinished(const TableGuide& row) {
    DebugUtil::Log("GuideSubSystem finish guide id = {0}.", row.guideId);
    // Comes before Trigger, which may store the id of the next guide in the same field. The
    // finished mark has to be set before it too, or a row that follows its own end would start
    // again.
    SavedGuides().GuidingId = NoGuideRunning;
    // Not both: another player's save may take the place of this one.
    row.saveFlag ? SaveFinish(row) : cacheGuideFinished.push_back(row.guideId);
    Trigger(GuideTrigger::GuideEnd, row.guideId);
}

void GuideSubSystem::ForceFinish(TextView stepId) {
    const TableGuide* row = std::ranges::find(Rows(), Text(stepId), &TableGuide::guideId);
    // Ignores saveFlag, leaves a running guide alone and triggers no follower. An unknown id does
    // nothing.
    if (row != Rows().end()) SaveFinish(*row);
}

}  // namespace guide
