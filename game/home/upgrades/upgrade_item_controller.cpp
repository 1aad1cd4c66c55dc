/*
 * Draws one item as a card and plays its introductions. Init stores the model and Refresh derives
 * the whole look from the item's state, starting the unpacking by itself when the item is about to
 * unlock. Both animations switch the button off, and Introduce, which they share, records the item
 * as introduced and switches the button on again. The steps are timed with After, in unscaled
 * time.
 */
#include "game/home/upgrades/upgrade_item_controller.h"

#include "game/framework/audio_logic_manager.h"
#include "game/home/upgrades/upgrade_dialogs.h"
#include "game/home/upgrades/upgrade_pictures.h"
#include "game/ui/tips/tip_box_controller.h"

namespace home {

constexpr float CardUnpackDelay = 0.5f;
// From the beginning of the motion.
constexpr float CardRattleSeconds = 0.8f, CardMotionSeconds = 1, CardUnpackedSeconds = 1.25f;

static void PlayCardSound(TextView name) { AudioLogicManager::Instance().PlaySound(name); }

void UpgradeItemController::Created() {
    view.Bind(node);
    view.button->clicked.Add(this, &UpgradeItemController::OnClick);
}

// Must come before any other call that reads the item, since TheItemModel is dereferenced
// unchecked.
void UpgradeItemController::Init(std::shared_ptr<UpgradeShopItemModel> model) {
    TheItemModel = std::move(model);
    Refresh();
}

void UpgradeItemController::Refresh() {
    const UpgradeShopItemModel& item = *TheItemModel;
    bool isLocked = item.ItemState == UpgradeShopItemState::Locked;
    // An item still waiting to be unpacked never counts as being at the top here, so it keeps its
    // state plate and gets no star.
    bool isAtTop = item.ItemState == UpgradeShopItemState::Unlock && item.IsMaxLevel();
    // Every refresh takes the recommendation away, so a caller that wants it must call
    // ShowRecommend afterwards.
    ShowRecommend(false);
    view.star->SetActive(isAtTop);
    view.state.node->SetActive(!isAtTop);
    view.state->tone = isLocked ? tones::Stone : tones::Leaf;
    SetTextUI(isLocked);
    if (isLocked) {
        view.picture->sprite = UpgradeCommonSprite("upgrade_icon_parcel");
        view.stateIcon->SetSprite("icons/lock");
    } else {
        ShowUpgradePicture(view.picture, item.Mapid, *item.StaticData);
        view.stateIcon->sprite = WorldCoinIcon();
    }
    // Has to stay last: it hides the picture and the plate, and the lines above would show the
    // plate again.
    if (item.ItemState == UpgradeShopItemState::WillUnlock) PlayWillUnlockAnim(CardUnpackDelay);
}

void UpgradeItemController::SetTextUI(bool isLocked) {
    const UpgradeConfig& row = *TheItemModel->StaticData;
    view.lockedText->SetActive(isLocked);
    view.levelText.node->SetActive(!isLocked);
    // Level 1 with 20 of 50 experience reads "LV:1 EXP:20/50". The text is set for a locked item
    // as well, though its node is hidden.
    view.levelText->text = Format("LV:{0} EXP:{1}/{2}", row.Level, TheItemModel->CookerExp, row.CookerExp);
}

void UpgradeItemController::ShowUnpacked(bool isUnpacked) {
    view.picture.node->SetActive(isUnpacked);
    view.state.node->SetActive(isUnpacked);
    view.box->SetActive(!isUnpacked);
}

void UpgradeItemController::Introduce(TextView state) {
    view.button.Its<Animator>()->Play(state);
    // Saved as the animation begins, after the delay, and not when it was scheduled.
    TheItemModel->SaveIntroduced();
    After(CardMotionSeconds, [this] { view.button->interactable = true; });
}

// With Refresh's delay of 0.5 the animation starts at 0.5 seconds, the sounds follow at 1.3 and
// 1.5, the button works again at 1.5, and the box gives way to the picture at 1.75.
void UpgradeItemController::PlayWillUnlockAnim(float delayTime) {
    view.button->interactable = false;
    ShowUnpacked(false);
    After(delayTime, [this] { Introduce("unlock"); });
    After(delayTime + CardRattleSeconds, [] { PlayCardSound("sfx_upgrade"); });
    After(delayTime + CardMotionSeconds, [] { PlayCardSound("sfx_upgrade_unlock"); });
    After(delayTime + CardUnpackedSeconds, [this] { ShowUnpacked(true); });
}

void UpgradeItemController::PlayUpLevelAnim(float delayTime) {
    view.button->interactable = false;
    PlayCardSound("sfx_upgrade_unlock");
    After(delayTime, [this] {
        PlayCardSound("sfx_upgrade");
        Introduce("doupgrade");
    });
}

// A card that is neither locked nor at its top level does nothing when tapped.
void UpgradeItemController::OnClick() {
    if (TheItemModel->ItemState == UpgradeShopItemState::Locked) {
        PlayCardSound("sfx_upgrade_locked");
        Text winFirst = LevelToWinText(TheItemModel->UnlockLevelId);
        // Without a text for the unlocking level, the tap gives only the sound.
        if (!winFirst.IsNone()) TipBoxController::Open(winFirst, node, 0, 0);
    } else if (TheItemModel->IsMaxLevel()) {
        UIManager::OpenWindow<UpgradeUI3Controller>(
            UpgradeUI3Controller::Path, UpgradeDialog::Data{std::make_shared<UpgradeDetailModel>(TheItemModel)});
    }
}

}  // namespace home
