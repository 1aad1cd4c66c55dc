/*
 * Enters and leaves the merge game as a state, and moves aside the parts of the screen it was
 * entered from. EnterFinish asks AnimControlManager which screen's parts are shown, hides those,
 * opens the main window and later brings the resource bar back. Parts have to be registered
 * through InitAnimControl beforehand; an unknown key counts as not shown.
 */
#include "game/merge/screens/state_merge_game.h"

#include "game/config/hub/config_hub_manager.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/common/routine_manager.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/ui_manager.h"

namespace merge {

// Longer than the default moveTime of 0.3 s, so a bar sliding out at that pace has arrived before
// it is called back.
constexpr float ResBarReturnDelay = 0.5f;

// --- the state -------------------------------------------------------------------------------------------------------

Task<bool> StateMergeGame::PreEnterAsync(AnyFsmParam) {
    MergeGuides().CloseCurrent();
    MergeResourceManager::Instance().CancelMergeResource();
    KD4::UserGroupManager::UpdateSubUserGroup();
    co_return true;
}

void StateMergeGame::EnterFinish() {
    using enum AnimKey;
    AnimControlManager& parts = AnimControlManager::Instance();
    // Der_Select is hidden within this branch, so the question has to be settled before parts are
    // moved. Only one screen's set is put away.
    if (parts.IsShow(Der_Select)) {
        for (AnimKey key : {Der_Top, Der_Select}) parts.AnimShow(key, false);
        parts.AnimShow(Main_ResBar, false, true);
    } else if (parts.IsShow(Main_Bottom)) {
        for (AnimKey key : {Main_ResBar, Main_Group, Main_Bottom}) parts.AnimShow(key, false);
    }
    // The window is opened as part of the condition, so the bar returns only above a window that
    // did open.
    if (Activity().IsActivityOpened() &&
        UIManager::OpenWindow<MergeMainController>(Activity().GetUIPath() + "/FoodDeliveryMain"))
        KD4::RoutineManager::WaitForSecends(ResBarReturnDelay,
                                            [] { AnimControlManager::Instance().AnimShow(Main_ResBar, true); });
    MergeGuides().FinishCurrent();
}

void StateMergeGame::Exit() {
    if (Ref<MergeMainController> window = MergeMainController::Instance()) {
        window->Close();
        ConfigHubManager::Instance().CheckRemoteConfig();
    }
    // Windows go before the pool and the atlas, which they may still be using.
    UIManager::Instance().ClearAllWindows();
    KD4ObjectPoolManager::Instance().DestoryPool();
    MergeConfigManager::ClearAtlas();
}

// --- making way ------------------------------------------------------------------------------------------------------

void AnimControlManager::InitAnimControl(AnimKey key, Ref<Node> part, bool isAnimator, float moveTime) {
    if (!part) return;
    // The present place is kept as the shown one, so a part must be registered while it stands
    // there.
    Vec2 shown = part->AnchoredPosition(), hidden = shown;
    // These are absolute heights, not offsets: a bottom bar shown at y = 40 hides at y = -300 and
    // keeps its x. The keys not named here hide where they are shown, so without an Animator they
    // don't move.
    if (key == AnimKey::Main_Bottom) hidden.y = -300;
    if (key == AnimKey::Der_Top) hidden.y = 240;
    if (key == AnimKey::Der_Select) hidden.y = -440;
    // A new part under a used key needs RemoveAnim first.
    animControlDatas.Add(key, {part, isAnimator, moveTime, shown, hidden});
}

void AnimControlManager::AnimShow(AnimKey key, bool show, bool immediately, Function<void()> ended) {
    AnimStruct* data = animControlDatas.Find(key);
    // The exchange sets isShow as the motion begins, so IsShow tells where a part is heading, not
    // whether it has arrived.
    if (!data || !data->part || std::exchange(data->isShow, show) == show) return ended();
    // A reversal halfway stops the old slide and starts from where the part is.
    KillTweens(data->part);
    Vec2 place = show ? data->initPositon : data->endPosition;
    // Parts with an Animator play their clip even when `immediately` is set.
    if (data->isAnimator) {
        Ref<Animator> animator = data->part->Get<Animator>();
        return animator ? animator->PlayThen(show ? "appear" : "disappear", this, ended) : ended();
    }
    if (!immediately)
        return void(MoveAnchoredTo(data->part, place, data->moveTime).Ease(Ease::Linear).OnComplete(this, ended));
    data->part->SetAnchoredPosition(place);
    ended();
}

}  // namespace merge
