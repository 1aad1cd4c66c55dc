/*
 * Draws the sign-in days as a row of cells, with a fixed item of the prefab for the last one. Init
 * brings the model up to date and makes the cells, then Refresh fills them, so the two must run in
 * that order. The claim and close buttons and Back all end in OnClaimClick, which leaves closing
 * the window and granting to the model.
 */
#include "game/home/daily/ui_beginner_sign_in_controller.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/home/daily/ui_welfare_controller.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace home {

namespace {

Text TitleOfSignInDay(const BeginnerSignInModel::BeginnerSignInUIModel& day) {
    // Day counts from 0, the title from 1.
    return LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_daily_bonus_day", day.Day + 1);
}

}  // namespace

void BeginnerSignInItem::Created() {
    view.Bind(node);
    OnClick(view.button, this, &BeginnerSignInItem::OnTap, false);
}

void BeginnerSignInItem::SetData(const BeginnerSignInModel::BeginnerSignInUIModel& shown) {
    using enum BeginnerSignInModel::BeginnerSignInRewardState;
    // A copy is kept because OnTap needs the day's type and rewards later.
    day = shown;
    bool isSingle = day.Is(BeginnerSignInModel::RewardStyle::Normal);
    // A Normal day shows the icon of its one reward, so its list must not be empty; the other
    // styles take their picture from the table.
    view.icon->sprite =
        isSingle ? ResUtil::GetIcon(day.RewardList.front().id, ResourceIconType::Big)
                 : ResourcesManager::Instance().GetSpriteVariant(BeginnerSignInModel::GetAtlas(), day.Config.icon);
    // Both looks get their texts whatever the state, and only one of them is shown below.
    for (SiginInState* look : {&*view.canClaimState, &*view.normalState}) {
        look->title->SetText(TitleOfSignInDay(day));
        look->count.node->SetActive(isSingle && day.RewardState != Claimed);
        if (isSingle) look->count->SetText(StringUtils::TimesText(day.RewardList.front()));
    }
    view.canClaimState.node->SetActive(day.RewardState == CanClaim);
    view.normalState.node->SetActive(day.RewardState != CanClaim);
    view.claimedMark->SetActive(day.RewardState == Claimed);
    view.mask->SetActive(day.RewardState == Claimed);
}

void BeginnerSignInItem::OnTap() {
    if (!day.Is(BeginnerSignInModel::RewardStyle::Box)) return;
    Map<ResourceId, int> rewards;
    // Adds up entries of the same resource: two entries of 2 and 3 become a single 5 in the tip.
    for (UIItemData reward : day.RewardList) rewards[reward.id] += reward.count;
    UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)->ShowTipMsg(rewards, view.tipBoxPosition);
}

void UIBeginnerSignInController::Open() {
    UIManager::OpenWindow<UIBeginnerSignInController>(BeginnerSignInModel::GetUIPath() + "/BeginnerSignIn");
}

void UIBeginnerSignInController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.claim, &UIBeginnerSignInController::OnClaimClick);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.lastDayItem, [this] {
        // Leaves without claiming, so the day stays due.
        Disappear();
        UIWelfarePreviewBuildingController::Open(BeginnerSignInModel::PreviewFrom::BeginnerSignIn);
    });
    Init();
    Refresh();
}

void UIBeginnerSignInController::Init() {
    BeginnerSignInModel& week = BeginnerSignInModel::Instance();
    week.Init();
    Text cellPath = BeginnerSignInModel::GetResFolder() + "/BeginnerSignInItem";
    // One cell fewer than there are days, since the last has its own item: seven rows give six
    // cells. Counting the cells already made lets Init run again without doubling them.
    while (cells.size() < week.SignInUIModels.size() - 1)
        cells.push_back(CreateFromTemplate(cellPath, view.content)->Add<BeginnerSignInItem>());
}

void UIBeginnerSignInController::Refresh() {
    const auto& days = BeginnerSignInModel::Instance().SignInUIModels;
    // Runs over the cells, not the days, which leaves out the last day.
    for (int day = 0; day < cells.size(); ++day) cells[day]->SetData(days[day]);
    if (!days.empty()) view.lastDayTitle->SetText(TitleOfSignInDay(days.back()));
}

bool UIBeginnerSignInController::OnBack() {
    OnClaimClick();
    return true;
}

void UIBeginnerSignInController::OnClaimClick() {
    // The tip belongs to a box in this window, so it must not outlast it.
    UIManager::CloseWindow<TipRewardController>();
    PopupManager::Instance().FinishCurrentStage(false);
    BeginnerSignInModel::Instance().Claim();
}

}  // namespace home
