/*
 * Offers one purchase in a window, paid with coins or with a watched video, while the level is
 * paused. OnOpenWindow stores the offer in arg and the later steps read it from there: an Item is
 * added to the player's things here, CustomGoods are left to OnBought. Both ways of paying check
 * busy first, and once paid they call Close and then OnBought. GiveLevelBack undoes what opening
 * did to the level and the banner, whether the window leaves through Close or straight through
 * OnCloseWindow.
 */
#include "game/second_game/windows/buy_prop_notice.h"

#include "game/core/utils/utils.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/windows/gift_banner_host.h"
#include "game/second_game/windows/video_offer.h"

namespace second_game {

// A video gives this many whatever BuyCount says, and for lives too, where coins would fill up all
// that are missing.
constexpr int PropsForVideo = 1;  // not a pack

void BrenvikBuyPropNoticeController::Open(const Arg& arg) {
    BrenvikQv6Layer::Open<BrenvikBuyPropNoticeController>("Tessart/BrenvikBuyPropNotice", arg);
}

void BrenvikBuyPropNoticeController::PrivateAwake() {
    BuyPropNoticeController::PrivateAwake();
    parts.Bind(node);
    BindEvent(parts.video, &BrenvikBuyPropNoticeController::OnVideoClick);
}

void BrenvikBuyPropNoticeController::OnOpenWindow(const UIWindowData& data) {
    arg = data.Get<Arg>();
    // With nothing to sell it leaves before the level is paused, so pausedLevel stays null and
    // there is nothing to resume. Were both given, Item would win here and in the methods below.
    if (!arg.Item && !arg.Custom) return Disappear();
    // The caller's wish is narrowed by today's videos and written back, so the button and the
    // analytics event below agree on whether a video was offered.
    arg.ShowRv = arg.ShowRv && HasVideosToday(arg.AdType);
    arg.Item ? ShowItem(*arg.Item) : ShowGoods(*arg.Custom);
    view.price->SetText(Utils::FormatNumber(Price()));
    view.buy.node->SetActive(Price() > 0);
    parts.video.node->SetActive(arg.ShowRv);
    Text free = BrenvikText::Localize("UI_common_free");
    BrenvikLocalizeExtensions::SetText(
        parts.videoText, arg.Item ? Format("{0} {1}", free, core::Utils::TimesText(PropsForVideo)) : free);

    // The level is remembered, not looked up again on closing, so the one that was paused is the
    // one resumed. Outside a level it is null.
    pausedLevel = PlayOne::GetCurrentActive();
    if (pausedLevel) pausedLevel->Pause();
    if (arg.Item)
        BrenvikBi::SendGameEvent(BrenvikEvent::GameEventBuyItemPop, ToText(arg.Item->Id),
                                 arg.ShowRv ? "True" : "False");
    PlayAppearAnim();

    // Paying hides the panel alone. The window itself has to stay until the second callback closes
    // it, as Close also hides the banner. Both hold a Ref and test it, since either may run after
    // the window has gone.
    auto onPaid = [panel = Ref<Node>(view.notice)] {
        if (panel) panel->SetActive(false);
    };
    auto onAllFlown = [window = Ref(this)] {
        if (window) window->Close();
    };
    BrenvikGiftBannerHost::Show(view.notice, onPaid, onAllFlown);
}

void BrenvikBuyPropNoticeController::ShowItem(const Brenvik::Item& item) {
    BrenvikLocalizeExtensions::SetId(view.title, item.Name);
    BrenvikLocalizeExtensions::SetId(view.desc, item.Description);
    view.number->SetText(core::Utils::TimesText(item.BuyCount));
    view.icon->sprite = ItemSprite(item.Id);
}

void BrenvikBuyPropNoticeController::ShowGoods(const CustomGoods& goods) {
    BrenvikLocalizeExtensions::SetNoTransilationText(view.title, goods.Title);
    BrenvikLocalizeExtensions::SetNoTransilationText(view.desc, goods.Desc);
    view.number.node->SetActive(false);
    view.icon->sprite = goods.Icon;
    parts.overlay->sprite = goods.IconOverlay;
}

int BrenvikBuyPropNoticeController::Price() const {
    return arg.Item ? BrenvikAbSwitch::GetItemBuyPrice(arg.Item) : arg.Custom->Price;
}

// --- buying ----------------------------------------------------------------------------------------------------------

bool BrenvikBuyPropNoticeController::CloseIfGoodsAreGone() {
    // An item is never gone, nor are goods without a CanBuy. The question is asked at each tap
    // because the answer may have changed since the window opened.
    bool areGone = !arg.Item && arg.Custom->CanBuy && !arg.Custom->CanBuy();
    if (areGone) Close();
    return areGone;
}

void BrenvikBuyPropNoticeController::OnBuyWithDiamondButtonClick() {
    if (busy || CloseIfGoodsAreGone()) return;
    // Too few coins lead to the store with the price that is wanted. Nothing is taken, busy stays
    // false and this window stays open, so the player can tap again afterwards.
    if (BrenvikItem::GetCount(BrenvikItem::Coin) < Price())
        return BrenvikStoreUIController::Open(Price(), arg.Item ? "buy_item" : arg.Custom->ShopFrom, false);
    if (!(arg.Item ? PayForItem() : BrenvikItem::Cost(BrenvikItem::Coin, Price(), arg.Custom->CostReason))) return;
    busy = true;
    // Close comes before OnBought, so the level is running again by the time the caller uses what
    // was bought.
    Close();
    arg.OnBought(false);
    if (arg.Item)
        BrenvikBi::SendGameEvent(BrenvikEvent::GameEventAddItemRvSuccess, ToText(arg.Item->Id), NameOf(arg.AdType),
                                 "1");
}

bool BrenvikBuyPropNoticeController::PayForItem() {
    int id = arg.Item->Id;
    // Lives are sold as a refill, not as a pack: with a maximum of 5 and 3 left, count is 2, and
    // the price does not depend on it. With full lives count is 0, and the check below returns
    // before any coins are taken.
    int count =
        id == BrenvikItem::Life ? BrenvikItem::GetMaxLive() - BrenvikItem::GetCurrentLive() : arg.Item->BuyCount;
    if (count < 1 || !BrenvikItem::Cost(BrenvikItem::Coin, Price(), Format("BuyItem:{0},count={1}", id, count)))
        return false;
    BrenvikItem::Add(id, count, Format("BuyItem:price={0}", Price()));
    BrenvikCurrency::NotifyCurrencyChanged(id);
    return true;
}

// What it gives is the player's also when the window has gone meanwhile.
void BrenvikBuyPropNoticeController::OnVideoClick() {
    if (busy || CloseIfGoodsAreGone()) return;
    busy = true;
    // The callback gets its own copy of arg, as the window and its fields may be gone when the
    // video ends.
    PlayVideoOrSayLoading(arg.AdType, [window = Ref(this), offer = arg](bool watched) {
        // After a watched video busy stays true, so the closing window sells nothing more. After a
        // failed one it is false again and both buttons work.
        if (window) window->busy = watched;
        if (!watched) return;
        if (offer.Item) {
            BrenvikItem::Add(offer.Item->Id, PropsForVideo, Format("Ads:{0}", int(offer.AdType)));
            BrenvikCurrency::NotifyCurrencyChanged(offer.Item->Id);
        }
        if (window) window->Close();
        offer.OnBought(true);
    });
}

// --- closing ---------------------------------------------------------------------------------------------------------

void BrenvikBuyPropNoticeController::Close() {
    // Several paths may ask for closing, such as a purchase and then the banner's callback; only
    // the first one gets through.
    if (closing) return;
    GiveLevelBack();
    BuyPropNoticeController::Close();
}

// The back key and a change of state come here without Close.
void BrenvikBuyPropNoticeController::OnCloseWindow(bool destroy) {
    if (!closing) GiveLevelBack();
    BuyPropNoticeController::OnCloseWindow(destroy);
}

void BrenvikBuyPropNoticeController::GiveLevelBack() {
    // Set before anything else here, so that an OnCloseWindow that follows Close does not resume
    // the level a second time.
    closing = true;
    if (pausedLevel) pausedLevel->Resume();
    BrenvikGiftBannerHost::Hide();
}

}  // namespace second_game
