/*
 * Draws one cell of the level list and carries out its taps. Init gives the cell its model, and
 * the model decides the look: a level follows its state in Refresh, while a key box and the cell
 * at a world's end share ShowKeyBox. Tap branches the same way, to the next world, the box or the
 * choice of a level. A choice is announced by an event that the other cells hear too, which is how
 * they lose their mark. Created must come before Init, as it binds the view that Init draws on.
 */
#include "game/home/level_window/level_cell_controller.h"

#include "engine/ui/pointer.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/home/level_window/level_window_reports.h"
#include "game/home/worlds/fragment1_controller.h"
#include "game/home/worlds/ui_new_world_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/ui/animation_utils.h"
#include "game/ui/res_util.h"

namespace home {

constexpr float BoxOpeningSeconds = 1.3f;

// Counts on the states from Normal to Star3 being consecutive: Normal gives 0, Star3 gives 3.
std::optional<int> StarsOfLevel(const LevelModel& level) {
    if (level.LevelState < LevelState::Normal || level.LevelState > LevelState::Star3) return std::nullopt;
    return int(level.LevelState) - int(LevelState::Normal);
}

// A level without a star count stands in as SubLevelCount, which no valid sub-level reaches, so it
// shows no keys. With one star, sub-level 0 is won, and 1 and 2 still hold a key if their config
// gives one.
bool HoldsKeyOn(const LevelModel& level, int subLevel) {
    return StarsOfLevel(level).value_or(SubLevelCount) <= subLevel &&
           level.GetSublevelConfig(subLevel).UnlockFragment > 0;
}

// Below zero while the player's record falls short of what the worlds before this one produce.
static int KeysWonSince(int worldId) {
    return KeyModel::PlayerKeysRecord() - CommonUtils::KeysProducedBeforeWorld(worldId);
}

// --- its look --------------------------------------------------------------------------------------------------------

void LevelCellController::Created() {
    view.Bind(node);
    view.root->clicked.Add(this, [this] {
        AudioLogicManager::Instance().PlaySound("sfx_ui_levels_chooselevels");
        Tap();
    });
    EventDispatcher::Instance().AddEventListener(this, &LevelCellController::OnTouchLevelCell);
}

void LevelCellController::Init(const EnterRestaurantParm& parm, Ref<progress::LevelModel> m) {
    windowMapId = parm.MapId;
    LevelModel = m;
    OnSelected(false);
    Ref<Sprite> icon = ResUtil::GetIcon(CookingDataUtils::GetResourceId(parm.MapId), ResourceIconType::Big);
    for (Bound<Image>& key : view.key) key->sprite = icon;
    if (HoldsLevel()) return Refresh();
    // For the next world the record must cover what the worlds before it produce, the current one
    // included.
    ShowKeyBox(KeysWonSince(ClientMgr::Instance().CurrWorldId + 1) >= 0);
}

void LevelCellController::Refresh() {
    LevelState state = LevelModel->LevelState;
    if (state == LevelState::Hide) return node->SetActive(false);
    if (state == LevelState::KeyBox)
        return ShowKeyBox(KeysWonSince(ClientMgr::Instance().CurrWorldId) >= GetTargetKey());

    bool isLocked = state == LevelState::Locked;
    std::optional<int> stars = StarsOfLevel(*LevelModel);
    CanKeyBoxOpen = false;
    view.anim->Play("LevelCell_idle");
    view.root->interactable = !isLocked;
    view.keyBox->SetActive(false);
    view.enabledState->SetActive(true);
    view.normalState.node->SetActive(!isLocked);
    view.starBG->SetActive(!isLocked);
    view.lockState->SetActive(isLocked);
    view.starsState->SetActive(stars.has_value());
    view.completeState->SetActive(state == LevelState::Star3);
    view.againState->SetActive(state == LevelState::Reunlock);
    view.keys->SetActive(LevelModel->KeyState == KeyState::Normal);
    // No star count, as with a locked level, takes the first tone, a level at 0 stars the second,
    // and one star or more the third.
    SetTone(!stars ? tones::Grape : *stars == 0 ? tones::Leaf : tones::Sun);
    if (stars) ShowStars(*stars);
    if (isLocked) ShowLock();
}

void LevelCellController::SetTone(const Tone& tone) {
    view.normalState->tone = tone;
    view.starsText->on = tone;
}

void LevelCellController::ShowStars(int count) {
    view.starsText->text = ToText(LevelModel->Idx);
    for (int i = 0; i < SubLevelCount; ++i) {
        view.stars[i]->SetActive(i < count);
        view.key[i].node->Parent()->SetActive(HoldsKeyOn(*LevelModel, i));
    }
}

void LevelCellController::ShowLock() {
    OnSelected(false);
    view.lockText->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_level_cell_locked", LevelModel->Idx - 1);
}

void LevelCellController::ShowKeyBox(bool canOpen) {
    CanKeyBoxOpen = canOpen;
    // Stays tappable even when it can't open, since TapKeyBox and TapNextWorld make their own
    // checks.
    view.root->interactable = true;
    view.enabledState->SetActive(false);
    view.keyBox->SetActive(true);
    view.anim->Play(canOpen ? "LevelCell_maxbox" : "LevelCell_loop");
}

// A box of another restaurant asks for that restaurant's record; the level's own is used at home,
// or when the other has no model.
int LevelCellController::GetTargetKey() const {
    const RestaurantModel* other = ClientMgr::Instance().GetRestaurantModel(LevelModel->MapId());
    return LevelModel->MapId() == windowMapId || !other ? LevelModel->AllKeysRecord() : other->AllKeysRecord;
}

Vec3 LevelCellController::GetUnlockedKeyPosition() const {
    // The last sub-level won is stars - 1: with two stars, sub-level 1 is asked whether it gave a
    // key.
    int stars = StarsOfLevel(*LevelModel).value_or(0);
    bool cameWithKey = stars > 0 && LevelModel->GetSublevelConfig(stars - 1).UnlockFragment > 0;
    return cameWithKey ? view.key[0].node->Position() : node->Position();
}

void LevelCellController::PlayLevelKeyCollectAnimation() { CommonUtils::DoScale(view.root.node); }

// --- taps ------------------------------------------------------------------------------------------------------------

Function<void()> LevelCellController::ClickAction() {
    return [cell = Ref(this)] { cell->Tap(); };
}

void LevelCellController::Tap() {
    if (!HoldsLevel()) return TapNextWorld();
    if (LevelModel->LevelState == LevelState::KeyBox) return TapKeyBox();
    view.anim->Play("Press");
    OnSelected(true);
    // The mark is set before the event goes out; OnTouchLevelCell then spares this cell and clears
    // the others.
    EventDispatcher::Instance().DispatchEvent(TouchLevelCellEvent(this));
}

void LevelCellController::OnTouchLevelCell(const TouchLevelCellEvent& touch) {
    if (touch.LevelCellController.Get() != this) OnSelected(false);
}

void LevelCellController::TapKeyBox() {
    // CanPayFor decides here, not CanKeyBoxOpen, which compares the keys ever won.
    if (!RestaurantUtils::CanPayFor(*LevelModel))
        return Fragment1Controller::Open(KeysWonSince(ClientMgr::Instance().CurrWorldId), GetTargetKey(), nullptr);
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_unlocklevels");
    if (LevelModel->MapId() == windowMapId)
        RestaurantUtils::UnlockRoundOf(*LevelModel);
    else
        Start(UnlockRestaurant());
}

Routine LevelCellController::UnlockRestaurant() {
    ReportRestaurantKeyBox(*LevelModel);
    // Held until the routine ends, so it spans the wait for the opening clip.
    TouchLock lock(this);
    PlayOpenBoxAnimation();
    co_await Seconds(BoxOpeningSeconds);
    EventDispatcher::Instance().DispatchEvent(EventEnum::CLOSE_LEVEL_PROPERY_WINDOW);
    RestaurantUtils::UnlockRestaurantOf(*LevelModel);
}

void LevelCellController::TapNextWorld() {
    int worldId = LevelModel->NextWorldId;
    // A world beyond the highest id gets a window; one within it is entered at once.
    if (ClientMgr::Instance().WorldIdMax() < worldId) return UINewWorldController::Open(worldId, false);
    FsmParamDecoration town;
    town.WorldId = worldId;
    ReportEnterWorld(worldId);
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, town, true);
}

}  // namespace home
