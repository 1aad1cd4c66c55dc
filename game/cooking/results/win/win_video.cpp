/*
 * Chooses the rewarded video that the window offers, dresses its button and pays for it.
 * VideoCandidates lists the offers by preference, AdjuseVideoPositionType keeps the first that may
 * be shown, and OnClickRVButton takes it out of videoOffer and hands the ad logic a callback that
 * pays. The candidates read win and eventRows, so the rows have to be filled before.
 */
#include "game/config/sfx_name_const.h"
#include "game/config/tables/ad_tables.h"
#include "game/cooking/results/result_reports.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/res_util.h"

namespace cooking {

constexpr float VideoCountSeconds = 0.5f, SecondsToContinueAfterVideoTap = 2;

List<LevelWinUIController::VideoOffer> LevelWinUIController::VideoCandidates() const {
    List<VideoOffer> offers;
    // The event's offer goes first and so wins over the level's own whenever its video can be
    // shown.
    if (std::optional<WinVideoExtra> extra = EventVideoAfterWin()) {
        EventRow row = eventRows.Get(extra->row);
        offers.push_back({extra->placement, extra->resource, extra->amount, row.amount, row.reward.amount});
    }
    const WorldMapConfig& map = *LevelCollection->WorldMapConfig;
    // An offer's amount is what the video adds, not the total. For coins it equals what is shown
    // already, so a row of 50 counts up to 100.
    int coins = win->RewardCoinsBeforeVideo;
    if (LevelCollection->IsExtraMode())
        offers.push_back({VideoPosition::DoubleGachaponCooking, ResourceId::GachaCoin, map.RewardAdBonus,
                          view.gachaCoins->amount, map.ExtraLevelReward});
    else
        offers.push_back({VideoPosition::DoubleCoinCooking, ResourceId::Coin, coins, view.coins->amount, coins});
    return offers;
}

void LevelWinUIController::AdjuseVideoPositionType() {
    List<VideoOffer> offers = VideoCandidates();
    auto allowed = std::ranges::find_if(
        offers, [](const VideoOffer& offer) { return AdLogicManager::CanShowVideo(offer.placement, true); });
    if (allowed != offers.end()) videoOffer = *allowed;
    // Without an offer the placement falls back to the doubling one. That makes the return below
    // come before videoOffer is dereferenced.
    VideoPosition placement = videoOffer ? videoOffer->placement : VideoPosition::DoubleCoinCooking;
    view.videoButton.node->SetActive(videoOffer.has_value());
    AdRewardedVideoPlacementMonitor::Bind(view.videoButton.node, NameOf(placement));

    bool doubles = placement == VideoPosition::DoubleCoinCooking;
    view.doubleFace->SetActive(doubles);
    view.extraFace->Root()->SetActive(!doubles);
    if (doubles) return;
    view.extraFace->icon->sprite = ResUtil::GetIcon(videoOffer->resource);
    view.extraFace->amount->SetText(Format("+{0}", videoOffer->amount));
}

static void PayForWinVideo(VideoPosition placement, ResourceId resource, int amount) {
    const TableConfigRewardAd* row = AdLogicManager::GetConfigVideo(placement);
    UserDataMoudule::AddRes(resource, amount, {ItemChangeReason::Ads, row ? ToText(row->placeId) : ""}, true);
    // Saved at once, so that the payment does not wait for some later save.
    StorageManager::Instance().SaveToLocal();
}

void LevelWinUIController::OnClickRVButton() {
    if (IsPendantAnimating() || !videoOffer) return;
    // Taking the offer out lets it be used once: a second tap finds none and returns above. A tap
    // during a pendant's motion leaves it in place.
    VideoOffer offer = *std::exchange(videoOffer, std::nullopt);
    areButtonsUsed = true;
    view.continueButton->interactable = false;
    view.videoButton.node->SetActive(false);
    bool doubles = offer.placement == VideoPosition::DoubleCoinCooking;
    if (doubles) ReportVideoTap(offer.placement);

    // It is paid also when the window and the level have gone meanwhile.
    auto watched = [offer, doubles, level = LevelCollection] {
        PayForWinVideo(offer.placement, offer.resource, offer.amount);
        if (doubles && level) level->LevelResult.OnWatchVideo();
        // The payment comes first and depends on neither the row nor the level. Only the sound and
        // the counting need a row.
        if (!offer.row) return;
        AudioLogicManager::Instance().PlaySound(SfxNameConst::add_coins);
        CommonUtils::CountLabel(offer.row->GetTmpText(), offer.shown, offer.shown + offer.amount, VideoCountSeconds);
    };
    bool isAsked =
        Guarded("the video after a win", [&] { AdLogicManager::TryShowRewardedVideo(offer.placement, watched); });
    // Continue comes back by time and not by the video's end, so a video that never reports back
    // cannot lock the window. If asking for it failed, there is no wait.
    CallAfter(this, isAsked ? SecondsToContinueAfterVideoTap : 0,
              [this] { view.continueButton->interactable = !isContinuePressed; });
}

}  // namespace cooking
