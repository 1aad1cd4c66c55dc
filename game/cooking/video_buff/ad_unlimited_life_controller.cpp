/*
 * Fills the window with the length of the offer and ties its buttons to closing and to the
 * rewarded video. PayEndlessLives goes along with the video request as its callback: it closes the
 * window, grants the time and, if the home screen is open, flies an icon to the resource bar.
 */
#include "game/cooking/video_buff/ad_unlimited_life_controller.h"

#include "engine/base/calendar.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/video_buff/video_random_buff_model.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace cooking {

constexpr VideoPosition EndlessLivesVideo = VideoPosition::UnlimitEnergy;

static void PayEndlessLives() {
    UIManager::CloseWindow<AdUnlimitedLifeController>();
    // The configured duration is in seconds, hence the factor. The lives are granted before the
    // home screen is looked up, so they don't depend on the flight.
    EnergyModel::Instance().SetEnergyUnlimitedTime(VideoRandomBuffModel::Ad_unlimited_lives_duration() * SecondMs,
                                                   {ItemChangeReason::Ads, ToText(int(EndlessLivesVideo))});
    if (Ref<HomeScreen> home = HomeScreen::Opened())
        ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Energy_Infinity, 1, home->node);
}

void AdUnlimitedLifeController::PrivateAwake() {
    view.Bind(node);
    // Whole minutes, rounded down: 1800 seconds show as 30, and 90 as 1.
    view.duration->SetText(ToText(VideoRandomBuffModel::Ad_unlimited_lives_duration() / 60) +
                           LocalizationManager::Instance().GetLocalizedString("&key.UI_common_time_m"));
    BindEvent(view.close, &AdUnlimitedLifeController::Disappear);
    BindEvent(view.video, [] { AdLogicManager::TryShowRewardedVideo(EndlessLivesVideo, &PayEndlessLives); });
    AdRewardedVideoPlacementMonitor::Bind(view.video.node, NameOf(EndlessLivesVideo));
}

void AdUnlimitedLifeController::OnCloseWindow(bool) { PopupManager::Instance().BreakPopupChecking(); }

}  // namespace cooking
