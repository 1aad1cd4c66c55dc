/*
 * Shows the player's keys against the cost, and Init decides from the two numbers what the button
 * does. With too few keys it closes the window and goes to find one; otherwise it only closes.
 * Open calls Init on the window it gets back, so PrivateAwake must have bound the view by then.
 */
#include "game/home/worlds/fragment1_controller.h"

#include "game/config/cooking/level_ids.h"
#include "game/home/worlds/world_reports.h"
#include "game/progress/start/restaurant_utils.h"

namespace home {

void Fragment1Controller::Open(int playerKeys, int keysCost, Ref<LevelModel> levelModel) {
    UIManager::OpenWindow<Fragment1Controller>("Common/Fragment1")->Init(playerKeys, keysCost, levelModel);
}

void Fragment1Controller::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &Fragment1Controller::Disappear);
    BindEvent(view.find, &Fragment1Controller::OnBtnFindKey);
}

void Fragment1Controller::OnOpenWindow(const UIWindowData&) { ReportKeysLacking(); }

void Fragment1Controller::Init(int playerKeys, int keysCost, Ref<LevelModel> levelModel) {
    level = levelModel;
    // Equal numbers are enough: 1 of 2 lacks keys, 2 of 2 does not.
    lacksKeys = playerKeys < keysCost;
    view.keys->SetText(Format("{0}/{1}", playerKeys, keysCost));
    view.findText->SetTerm(lacksKeys ? "&key.UI_button_find" : "&key.UI_frag_more_popup_title_text");
    view.findKey->SetActive(lacksKeys);
}

void Fragment1Controller::OnBtnFindKey() {
    ReportFindKey();
    Disappear();
    if (!lacksKeys) return;
    RestaurantUtils::FindKey();
    if (level) ReportFindKeyFor(CommonUtils::GetRoundIdByLevelId(level->LevelId()));
}

}  // namespace home
