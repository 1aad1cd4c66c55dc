/*
 * Opens the level window for the tests and finds its parts by the ends of their paths. Taps and
 * readings alike go through one search, which takes what is shown in the opened window with the
 * highest canvas. Game time passes in steps of 0.05 seconds, so a test that gives no seconds sees
 * the moment right after the tap.
 */
#include "tests/home/level_window/level_window_game.h"

#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/home/level_window/level_list_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/cooking_data_utils.h"

namespace home {

static Ref<Node> ShownBelow(Ref<Node> node, TextView pathEnd) {
    if (!node->IsActive() || node->IsDoomed()) return nullptr;
    // The first match may be hidden while another further down is shown, so a hidden one doesn't
    // end the search: the children are asked next.
    if (Ref<Node> found = node->Find(pathEnd); found && found->IsActiveInHierarchy() && !found->IsDoomed())
        return found;
    for (Ref<Node> child : node->Children())
        if (Ref<Node> found = ShownBelow(child, pathEnd)) return found;
    return nullptr;
}

void LevelWindowGame::Open(float seconds) {
    CookingDataUtils::OpenCookingStart(-1);
    Run(seconds, Step);
}

Ref<Node> LevelWindowGame::Part(TextView pathEnd) {
    Ref<UIWindow> highest;
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
        if (window && window->IsWindowOpened() && ShownBelow(window->node, pathEnd))
            if (!highest || window->WindowCanvas->order > highest->WindowCanvas->order) highest = window;
    return highest ? ShownBelow(highest->node, pathEnd) : nullptr;
}

void LevelWindowGame::TapPart(TextView pathEnd, float secondsAfter) {
    Ref<Node> part = Part(pathEnd);
    // This leaves TapPart but not the test that called it, which goes on without the tap.
    ASSERT_TRUE(part) << pathEnd << " is not shown";
    Tap(part->Path());
    if (secondsAfter > 0) Run(secondsAfter, Step);
}

Text LevelWindowGame::Reads(TextView pathEnd) {
    Ref<Node> part = Part(pathEnd);
    return part ? *part->Get<Label>()->text : "not shown";
}

static Text LookOfCell(const LevelCellController& cell) {
    LevelCellView view;
    view.Bind(cell.node);
    // A box or a lock hides the rest of the cell, so both are asked before the stars. In the loop
    // a stage's star comes before its key: one stage won and a key on the next reads "3*k".
    if (view.keyBox->IsActive()) return "box";
    if (view.lockState->IsActive()) return "#";
    Text look = *view.starsText->text;
    for (int i = 0; i < SubLevelCount; ++i) {
        if (view.stars[i]->IsActiveInHierarchy()) look = look + "*";
        if (view.key[i].node->IsActiveInHierarchy()) look = look + "k";
    }
    return cell.IsSelected() ? Format("[{0}]", look) : look;
}

Text LevelWindowGame::Cells() {
    List<Text> looks;
    for (Ref<LevelCellController> cell : Part("LevelToggleList")->AllBelow<LevelCellController>())
        looks.push_back(LookOfCell(*cell));
    return Join(looks, " ");
}

LevelCollection* LevelWindowGame::RunIntoLevel() {
    // 100 steps of 0.05 seconds are the five seconds. The further second lets the level get under
    // way before it is handed out.
    for (int i = 0; i < 100 && !MyMain::myGame().IsInTinyGame(); ++i) Tick(Step);
    Run(1, Step);
    return MyMain::myGame().IsInTinyGame() ? MyMain::myGame().GetTinyGame()->Level().Get() : nullptr;
}

void LevelWindowGame::Kill() {
    files.CrashNow();
    Restart();
}

}  // namespace home
