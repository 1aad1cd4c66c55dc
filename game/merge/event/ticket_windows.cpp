/*
 * Offers a player without tickets the ways to more: buy the bundle, watch a video or win a level.
 * MergeLackEventCoinController::Open shows the bundle first if it can be bought and hands it
 * OpenItself, so turning the bundle down leads to the window with the free ways. The amounts and
 * prices on show are read from the activity's configs as each window awakes.
 */
#include "game/merge/event/ticket_windows.h"

#include "game/ads/ad_logic_manager.h"
#include "game/ads/rules/placement_monitors.h"
#include "game/config/tables/ad_tables.h"
#include "game/core/events/resource_events.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/store/price_label.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr VideoPosition TicketVideo = VideoPosition::MergeEnergy;

// --- no tickets ------------------------------------------------------------------------------------------------------

void MergeLackEventCoinController::Open() {
    Activity().CanShowBundle() ? MergeBundleController::Open(&OpenItself) : OpenItself();
}

void MergeLackEventCoinController::OpenItself() {
    UIManager::OpenWindow<MergeLackEventCoinController>(Activity().GetUIPath() + "/UIInsufficientEnergy");
}

void MergeLackEventCoinController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &MergeLackEventCoinController::Close);
    BindEvent(view.play, &MergeLackEventCoinController::OnPlay);
    // PayForVideo is static and holds no window, so the tickets still arrive if this one closes
    // during the video.
    BindEvent(view.video, [] { AdLogicManager::TryShowRewardedVideo(TicketVideo, &PayForVideo); });
    view.perWin->text = Format("+{0}", Activity().LevelProduce());
    view.videoText->text = Format("+{0}", Activity().ActivityConfig()->RVReward);
    AdRewardedVideoPlacementMonitor::Bind(view.video.node, NameOf(TicketVideo));
    view.video.node->SetActive(AdLogicManager::CanShowVideo(TicketVideo, true));
    CountDown(Activity());
}

// The window may be gone by then.
void MergeLackEventCoinController::PayForVideo() {
    constexpr ResourceId ticket = ResourceId::MergeEventCoin;
    // An event that ended during the video pays nothing.
    if (!Activity().IsActivityOpened()) return;
    const TableConfigRewardAd* video = AdLogicManager::GetConfigVideo(TicketVideo);
    int tickets = Activity().ActivityConfig()->RVReward;
    // Added before any window is looked for, so the tickets don't depend on one being open.
    UserDataMoudule::AddRes(ticket, tickets, {ItemChangeReason::Ads, video ? ToText(video->placeId) : Text("")});
    Bus().DispatchEvent(EventEnum::RefreshMergeMainUI);
    Ref window = events::OpenedWindow<MergeLackEventCoinController>();
    // With no icon to fly from, the ticket bar is told of the change by an event instead.
    if (!window) return void(Bus().DispatchEvent(ResChangeEvent(ticket, ResHostUI::MergeMainUI)));
    ResUtil::FlyToResBar(ResHostUI::MergeMainUI, ticket, tickets, window->view.videoIcon.node);
    window->Close();
}

void MergeLackEventCoinController::OnPlay() {
    Close();
    if (Ref<MergeMainController> main = MergeMainController::Instance()) main->Close();
    if (Ref<HomeScreen> home = HomeScreen::Opened()) home->OnBtnNextLevel();
}

// --- the bundle ------------------------------------------------------------------------------------------------------

void MergeBundleController::Open(Function<void()> closeAction) {
    UIManager::OpenWindow<MergeBundleController>(Activity().GetUIPath() + "/FoodDeliveryReward")->closeAction =
        closeAction;
}

void MergeBundleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    CountDown(Activity());
    const MergeActivityBundleConfig* bundle = MergeActivityConfigManager::Instance().GetBundleConfig();
    List<UIItemData> rewards = bundle ? bundle->RewardList() : List<UIItemData>();
    // Without a bundle or its rewards only the close button works. Past this line `bundle` isn't
    // null, as the rewards came from it.
    if (rewards.empty()) return;
    BindEvent(view.buy, [shopId = bundle->ShopId] { Activity().Purchase(shopId); });
    PriceLabel::Show(view.price, bundle->ShopId);
    view.tag->SetActive(!bundle->Discount.IsEmpty());
    view.discount->text = bundle->Discount;
    events::ShowReward(view.first, rewards.front());
    // Of three rewards the first fills its own slot and the other two go to the group.
    events::ShowRewards(view.others, {rewards.begin() + 1, rewards.end()});
}

bool MergeBundleController::OnBack() {
    // The action is a member of the window that closes, so a copy is taken first. It runs last and
    // unchecked, so Open must be given one.
    Function<void()> next = closeAction;
    Close();
    PopTempCahcedUI();
    next();
    return true;
}

}  // namespace merge
