/*
 * Turns the steps of tutorials into analytics events by looking them up in constant tables. The
 * public functions differ only in the table they read and in the column, begun or ended, shown or
 * pressed, that they pass on as a pointer to member. The two Send overloads find the row, leave if
 * that column is empty, and add the level, food or window data that belongs to the event. Nothing
 * is kept between calls, so a step reported twice is sent twice.
 */
#include "game/cooking/guide/tutorial_reports.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/progress/client_mgr.h"

namespace cooking {

namespace tutorial_reports {

using enum GameEventType;
using Report = std::optional<GameEventType>;

// The last two have the level in front.
enum class StepFacts { None, Level, DroppedFood, BurntFood };

// One step and the events for its two moments. An empty Report keeps that moment silent, while the
// other can still be sent.
struct LevelStep {
    int stepId;
    Report begun, ended;
    StepFacts facts = StepFacts::None;
};

// The lookup stops at the first row with the id, so an id must stand here only once: a second row
// for it would never be reached.
constexpr LevelStep LevelSteps[] = {
    {103, GameEventFtePopDrumstick, GameEventFteTapDrumstick},
    {105, GameEventFteDrumstickDone, GameEventFteTapDrumstickReady},
    {106, GameEventFtePopVege, GameEventFteTapVege},
    {107, GameEventFteDrumstickVegeReady, GameEventFteServeDrumstickVege},
    {111, GameEventFtePopCokeReady, GameEventFteTapServeCoke},
    {201, GameEventTimeModeTutorial61, {}},
    {301, GameEventFteFailThrowFood, {}, StepFacts::Level},
    {401, GameEventFteFailBurnFood, {}, StepFacts::Level},
    {502, GameEventFteFailCustomerLeave, {}, StepFacts::Level},
    {601, GameEventFteLikeGoalTutorial71, {}},
    {901, GameEventFtePopDoubleClickFood, {}, StepFacts::DroppedFood},
    {903, {}, GameEventFteThrowFood, StepFacts::DroppedFood},
    {1001, GameEventFtePopBurnFood, {}, StepFacts::BurntFood},
    {1003, {}, GameEventFteThrowBurnedFood, StepFacts::BurntFood},
    {1101, GameEventFtePopCandyTutorial, {}},
    {1105, GameEventFtePopUseCandyTutorial, {}},
    {1106, {}, GameEventFteTapUseCandy},
    {1107, GameEventFtePopAutoUseCandy, {}},
    {1201, GameEventFtePopCakeTutorial, {}},
    {1506, {}, GameEventFteCompleteTutorial91},
    {4107, GameEventFteComboStart81, {}},
    {4113, GameEventFteComboHighlightDish181, GameEventFteComboTapDish181},
    {4114, GameEventFteComboHighlightDish281, GameEventFteComboTapDish281},
    {4115, GameEventFteComboHighlightDish381, GameEventFteComboTapDish381},
    {4116, {}, GameEventFteComboEnd81},
    {4201, {}, GameEventFteTapEggLevel21},
};

constexpr std::pair<int, GameEventType> LevelTutorials[] = {{11, GameEventFteTapUseCandy},
                                                            {12, GameEventFteTapUseCake},
                                                            {13, GameEventCompleteTutorial161},
                                                            {14, GameEventFteCompleteTutorial51}};

// Stands for every sub-step of a window step. All rows are tried, so a step with such a row and
// one for a sub-step would send both.
constexpr int AnySubStep = -1;

// Both moments are optional here too; pressed has a default, so that a row can end after shown.
struct WindowStep {
    GuideStepEnum step;
    int subStep;
    Report shown, pressed{};
};

constexpr WindowStep WindowSteps[] = {
    {GuideStepEnum::E_SuperBoost, AnySubStep, GameEventFtePopUltraCookerTutorial, GameEventFtePopUltraCookerTutorial},
    {GuideStepEnum::E_BoostStore, 1, GameEventFtePopFreeBoostsTutorial, GameEventFteTapOpenShop},
    {GuideStepEnum::E_BoostStore, 2, {}, GameEventFteTapShopTabBoost},
    {GuideStepEnum::E_BoostStore, 3, GameEventFtePopBuyBoostTutorial, GameEventFteTapFreeButtonShop},
    {GuideStepEnum::E_HourlyBonus, AnySubStep, GameEventFtePopCandyTutorial, GameEventFteTapCandyMaker},
    {GuideStepEnum::E_InstantBoost, AnySubStep, GameEventFtePopInstantCookTutorial},
    {GuideStepEnum::E_DoubleProfit, 1, GameEventFtePopDoublePriceTutorial},
    {GuideStepEnum::E_DoubleProfit, 2, GameEventPopUseBoostToPlay},
    {GuideStepEnum::E_AddComboTime, AnySubStep, GameEventFtePopComboBoostTutorial},
    {GuideStepEnum::E_AutoServe, AnySubStep, GameEventFtePopComboBoostTutorial},
    {GuideStepEnum::E_ReUnlockLv, AnySubStep, GameEventFtePopBonusLevelTutorial},
    {GuideStepEnum::E_CollectFrag, AnySubStep, GameEventFtePopTier2Tutorial},
};

// The pointer to member picks the column. Step 901 with begun sends its event with the level and
// the dropped food; with ended it finds the row but an empty Report, and sends nothing.
static void Send(Report LevelStep::* moment, int stepId, int levelId, const GuideGameEvent& trigger) {
    const LevelStep* row = std::ranges::find(LevelSteps, stepId, &LevelStep::stepId);
    if (row == std::end(LevelSteps) || !(row->*moment)) return;
    // Just one of the trigger's two food ids is read, as the row says; for other rows the text
    // stays empty.
    Text food = row->facts == StepFacts::DroppedFood ? ToText(trigger.DropFoodId)
                : row->facts == StepFacts::BurntFood ? ToText(trigger.BurnFoodId)
                                                     : Text();
    // The food comes after the level, so every row with facts fills in the level, also those that
    // are about a food.
    BiUtil::SendGameEvent(*(row->*moment), row->facts == StepFacts::None ? Text() : ToText(levelId), food);
}

// The extra value for a window event. Three steps have one; for the rest it is an empty text.
static Text DataOf(const WorldGuideDataQV3& shown) {
    if (shown.step == GuideStepEnum::E_SuperBoost) return shown.data1;
    if (shown.step != GuideStepEnum::E_AutoServe && shown.step != GuideStepEnum::E_ReUnlockLv) return {};
    // Taken from the player's current world at the time of sending, not from the step that is
    // passed in.
    return ToText(CommonUtils::GetFirstReunlockLevel(ClientMgr::Instance().CurrWorldId));
}

// The type of the member pointer chooses between this overload and the one for level steps.
// Sub-step 2 of E_BoostStore matches its row when shown, but that Report is empty, so only the
// press is sent.
static void Send(Report WindowStep::* moment, const WorldGuideDataQV3& shown) {
    for (const WindowStep& row : WindowSteps)
        if (row.step == shown.step && (row.subStep == AnySubStep || row.subStep == shown.subStep) && row.*moment)
            BiUtil::SendGameEvent(*(row.*moment), DataOf(shown));
}

}  // namespace tutorial_reports

void ReportLevelStepBegun(int stepId, int levelId, const GuideGameEvent& trigger) {
    tutorial_reports::Send(&tutorial_reports::LevelStep::begun, stepId, levelId, trigger);
}

void ReportLevelStepEnded(int stepId, int levelId, const GuideGameEvent& trigger) {
    tutorial_reports::Send(&tutorial_reports::LevelStep::ended, stepId, levelId, trigger);
}

// A group that is not in the table sends nothing, so callers may pass any id.
void ReportLevelTutorialEnded(int groupId) {
    for (auto [id, report] : tutorial_reports::LevelTutorials)
        if (id == groupId) BiUtil::SendGameEvent(report);
}

void ReportGuideStepShown(const WorldGuideDataQV3& step) {
    tutorial_reports::Send(&tutorial_reports::WindowStep::shown, step);
}

void ReportGuideStepPressed(const WorldGuideDataQV3& step) {
    tutorial_reports::Send(&tutorial_reports::WindowStep::pressed, step);
}

}  // namespace cooking
