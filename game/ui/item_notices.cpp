/*
 * Both notices bind their view and buttons on awake and leave through the disappearing animation.
 * The item notice is opened first and filled afterwards by SetData, which stores the values and
 * redraws; its OK button runs the callback and then closes. The level notice receives its level
 * with the opening data instead, and its two buttons do nothing but close it.
 */
#include "game/ui/item_notices.h"

#include "engine/base/error.h"
#include "game/core/utils/utils.h"
#include "game/ui/rewards/effect_manager.h"
#include "game/ui/tips/tip_box_controller.h"

namespace ui {

constexpr float NoticedItemFlightSeconds = 1.2f, NoticedItemFlightScale = 0.8f;

void Notice4Controller::PrivateAwake() {
    view.Bind(node);
    root = view.panel;
    BindEvent(view.CloseButton, &Notice4Controller::OnClickCloseButton);
    BindEvent(view.OKButton, &Notice4Controller::OnClickOKButton);
    // With this one hidden, a tap can only leave the notice through the OK button, which runs the
    // callback.
    view.CloseButton->node->SetActive(false);
}

void Notice4Controller::SetData(Ref<Sprite> iconSprite, int itemNum, const Text& titleString,
                                Function<void()> okCallback, BoostTypeEnum itemID) {
    TitleString = titleString;
    ItemNum = itemNum;
    ImageSprite = iconSprite;
    ItemID = itemID;
    if (okCallback) OKCallback = okCallback;
    ReloadUI();
}

void Notice4Controller::ReloadUI() {
    view.TitleText->SetText(TitleString);
    view.NumText->SetText(Utils::TimesText(ItemNum));
    if (ImageSprite) view.IconImage->sprite = ImageSprite;
    // Comes after the sprite is set, since the native size is taken from it.
    view.IconImage->SetNativeSize();
}

void Notice4Controller::OnClickOKButton() {
    // A second tap while the notice is still disappearing would run the callback again.
    view.OKButton->interactable = false;
    // Only this item flies off. The flight starts at the icon's place, so it is launched before
    // the closing animation begins.
    if (ItemID == BoostTypeEnum::SmallFood)
        EffectManager::Instance().FlySprite(view.IconImage->sprite, view.IconImage->node->Position().XY(), {},
                                            NoticedItemFlightSeconds, 1, {}, NoticedItemFlightScale, true);
    Guarded("the answer to an item notice", OKCallback);
    OnClickCloseButton();
}

void Notice4Controller::OnClickCloseButton() {
    PlayDisappearAnim([this] { Disappear(); });
}

void Notice3Controller::Open(int unlockLevel) {
    UIManager::OpenWindow<Notice3Controller>("Notice/Notice3", Data{unlockLevel});
}

void Notice3Controller::PrivateAwake() {
    view.Bind(node);
    root = view.panel;
    BindEvent(view.CloseButton, &Notice3Controller::OnButtonButtonClick);
    // The same handler as the close button, since there is nothing to choose here.
    BindEvent(view.ButtonButton, &Notice3Controller::OnButtonButtonClick);
}

void Notice3Controller::OnOpenWindow(const UIWindowData& data) {
    PlayAppearAnim();
    view.LevelText->SetText(LevelLabelText(data.Get<Data>().levelId));
}

void Notice3Controller::OnButtonButtonClick() {
    PlayDisappearAnim([this] { Disappear(); });
}

}  // namespace ui
