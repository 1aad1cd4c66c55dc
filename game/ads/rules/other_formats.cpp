// Banners, boxes and offer walls. They have no checks of their own, and their refusals are only logged.
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/rules/ad_reports.h"
#include "game/core/debug_util.h"
#include "game/net/messages/bi.h"

namespace ads {

// FirstRefusal gives the reason of a refusal, or none when the ad may show. The word only names
// the format in the warning and has no part in the decision.
bool AdLogicManager::AllowsFormat(AD_Type type, TextView word, const Text& placementId) const {
    std::optional<AdFailedReason> refusal = FirstRefusal(type, placementId);
    if (refusal) DebugUtil::LogWarning("不能曝{0}{1}广告位，原因是：{2}", word, placementId, NameOf(*refusal));
    return !refusal;
}

bool AdLogicManager::ShouldShowBanner(const Text& placementId) const {
    return AllowsFormat(AD_Type::Banner, "banner", placementId);
}

bool AdLogicManager::ShouldShowMrec(const Text& placementId) const {
    return AllowsFormat(AD_Type::Mrec, "Mrec", placementId);
}

bool AdLogicManager::ShouldShowOfferWall(const Text& placementId) const {
    return AllowsFormat(AD_Type::OfferWall, "OfferWall", placementId);
}

// True means that the checks passed and the banner was asked for, not that it is on the screen.
bool AdLogicManager::TryShowBanner(const Text& placementId) {
    DebugUtil::Log("尝试展示Banner ：{0}", placementId);
    if (!ShouldShowBanner(placementId)) return false;
    AdsManager::Instance().ShowBanner();
    return true;
}

bool AdLogicManager::TryShowMrecrInternal(const Text& placementId) {
    DebugUtil::Log("尝试展示Mrec ：{0}", placementId);
    if (!ShouldShowMrec(placementId)) return false;
    AdsManager::Instance().ShowMrec();
    return true;
}

// False can come from the checks or from ShowOfferwall. When the checks refuse, neither callback
// is called and no display is reported.
bool AdLogicManager::TryShowOfferWallInternal(const Text& placementId, const Text& name, int waitRequestMillisecond,
                                              Completion showPreCallback, Completion showPostCallback) {
    DebugUtil::Log("尝试展示OfferWall ：{0}", placementId);
    if (!ShouldShowOfferWall(placementId)) return false;
    ReportOfferWallDisplay(placementId);
    // The wrapper copies what it needs, since the wall may close after this method has returned.
    // The showing is reported before the caller's own callback runs, and that callback is told of
    // success and failure alike.
    return AdsManager::Instance().ShowOfferwall(name, waitRequestMillisecond, showPreCallback, [=](bool success) {
        if (success) ReportOfferWallShown(placementId);
        showPostCallback(success);
    });
}

}  // namespace ads
