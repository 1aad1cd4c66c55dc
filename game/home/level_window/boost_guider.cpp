/*
 * Starts at most one tutorial in a call, for the first boost slot that passes the checks; a later
 * call gets to the next, since a finished step is skipped.
 */
#include "game/home/level_window/boost_guider.h"

#include "game/config/cooking/level_progress.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/framework/my_main.h"
#include "game/home/level_window/level_cell_controller.h"
#include "game/home/level_window/level_start_panels.h"

namespace home {

struct BoostLesson {
    GuideStepEnum step;
    int tutorialId;
};
// In the order of the boosts' places.
constexpr BoostLesson BoostLessons[] = {{GuideStepEnum::E_SuperBoost, 40},
                                        {GuideStepEnum::E_DoubleProfit, 41},
                                        {GuideStepEnum::E_InstantBoost, 42},
                                        {GuideStepEnum::E_AutoServe, 44}};

Routine BoostGuider::StartGuider(Ref<LevelStart2PlayStateView> view, Ref<LevelCellController> selectedLevelCell) {
    co_await EndOfFrame();
    const LevelBoosts& row = view->Boosts();
    if (!row.model || !view->IsLive()) co_return;
    WorldGuideManagerQV3& guide = *MyMain::myGame().WorldGuideQv3;
    // One slot number indexes the boost models, the lessons, the buttons and the actions, so these
    // must share one order, and the model may hold no more boosts than the table has lessons.
    for (int slot = 0; slot < row.model->Boosts.size(); ++slot) {
        const BoostModel& boost = row.model->Boosts[slot];
        if (guide.IsFinished(BoostLessons[slot].step) || boost.Count < 1) continue;
        if (!CommonUtils::IsLevelReached(boost.StaticData->UnlockLevel)) continue;
        // Without a cell the guide gets an empty text in place of the level's id.
        guide.TryShowGuide({.step = BoostLessons[slot].step,
                            .target = row.GuideButtons[slot]->node,
                            .callbackInside = row.GuideActions[slot],
                            .tutorialId = BoostLessons[slot].tutorialId,
                            .subStep = 1,
                            .data1 = selectedLevelCell ? ToText(selectedLevelCell->LevelModel->LevelId()) : Text()});
        // One lesson at a time: the slots after this one wait for another call.
        co_return;
    }
}

}  // namespace home
