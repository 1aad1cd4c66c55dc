/*
 * Tests the marker that stands over an area whose buildings still have to be downloaded. The
 * fixture puts the folder of area 101 into a group on the server, prepares resources, saves and
 * tables, and then hangs up the marker. Its test taps the button without a network, with a failing
 * server and with a working one, and learns of the success from ShowBubbleEvent.
 */
#include "engine/assets/template.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/events/home_events.h"
#include "game/deco/widgets/ui_area_loading_component.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_root.h"
#include "tests/assets/packaged_game.h"
#include "tests/support/fake_device.h"

namespace deco::town_downloads_test {

const Text Marker = "UI/Canvas/WorldUIRoot/UIWorldAreaLoading(Clone)/";

// The buildings of area 101 are on the server.
class AnAreasMarker : public PackagedGame, public Object {
protected:
    AnAreasMarker() : PackagedGame({{"Prefabs/UI/None.txt", ""}}) {
        AssetConfigController::Instance().Groups = {{.Paths = {{"Prefabs/Decoration/Building/101"}}}};
        Await(ZupRes::InitAsync(true));
        StorageManager::Instance().Init();
        DecorationConfigManager::Instance().WorldConfigs = {{.id = 1, .areaIds = {101}}};
        marker = CreateFromTemplate(AreaLoadingView::TemplatePath, UIRoot::Instance().mWorldUIRoot);
        marker->Add<UIAreaLoadingComponent>()->SetData(101);
        // Registered before the first frame, so that no event of the marker is missed.
        EventDispatcher::Instance().AddEventListener(this, &AnAreasMarker::OnShowBubble);
        game.Tick();
    }
    void OnShowBubble(const ShowBubbleEvent& event) { showsBubbles = event.IsShow; }
    bool OffersDownload() const { return marker->Find("DownloadButton")->IsActiveInHierarchy(); }

    Ref<Node> marker;
    bool showsBubbles = false;
};

TEST_F(AnAreasMarker, OffersTheDownloadUntilItHasSucceeded) {
    game.device.reach = Reachability::None;
    game.Tap(Marker + "DownloadButton");
    EXPECT_TRUE(OffersDownload());

    game.device.reach = Reachability::LocalNetwork;
    game.server.Answer("/resources/", {.status = 500});
    game.Tap(Marker + "DownloadButton");
    EXPECT_EQ(game.TextOf(Marker + "ProgressSlider/ProgressText"), "0%");
    // After a failure the button has to come back, or the player could not try again.
    RunUntil([&] { return OffersDownload(); });
    EXPECT_FALSE(showsBubbles);
    UIManager::CloseWindow<UINetworkErrorController>();  // which stays away from the home screen
    game.Run(1);

    // The delay keeps the download running over several frames before it succeeds.
    Delay("/resources/", 0.5f);
    game.Tap(Marker + "DownloadButton");
    RunUntil([&] { return showsBubbles; });
    EXPECT_FALSE(marker->IsActive());
    // A vanished marker is not enough: the building itself must now be found.
    EXPECT_FALSE(TextAt("Prefabs/Decoration/Building/101/inn").IsNone());
}

}  // namespace deco::town_downloads_test
