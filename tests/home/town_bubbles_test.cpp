/*
 * Checks two bubbles that hang over the town, one for a building and one for a speaker. Each is
 * taken from the pool by SpawnBubble, driven by an event or a direct call, and then read through
 * its view or nodes.
 */
#include "game/deco/notices/town_bubbles.h"

#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/ui/ui_root.h"
#include "tests/home/at_home.h"

namespace home {
namespace {

// The prefab called name must carry the component Bubble, since that is what the caller gets back.
template <class Bubble>
Ref<Bubble> SpawnBubble(TextView name) {
    Ref<Node> bubble = SceneObjectPoolManager::Instance().SpawnSceneObject(Text("Prefabs/UI/UIWorld/") + name);
    bubble->SetParent(UIRoot::Instance().mWorldUIRoot, Keep::Nothing);
    return bubble->Get<Bubble>();
}

TEST(TownBubbles, ThatOfABuildingShowsItsDownloadAndGoesWhenAnotherIsChosen) {
    AtHome game;
    Ref bubble = SpawnBubble<UIWorldMainDialogInformationController>("UIWorldMainDialogInformation");
    bubble->Init();
    bubble->BuildingId = 7;
    bubble->DownloadProgress = [] { return 0.1234f; };
    // Choosing the bubble's own building 7 keeps it; choosing 8 sends it away. The text is read
    // after that: 0.1234 is 12.34 percent, shown with one decimal.
    for (int chosen : {7, 8}) {
        EventDispatcher::Instance().DispatchEvent(SelectItemEvent(0, chosen));
        game.Run(0.1f);
        EXPECT_EQ(bubble->IsLive(), chosen == 7);
    }
    EXPECT_EQ(bubble->view.progressText->GetText(), "12.3%");
}

TEST(TownBubbles, AShortLineIsSaidInTheSmallOne) {
    AtHome game;
    Ref bubble = SpawnBubble<UIWorldSceneNPCDialogController>("UIWorldSceneNPCDialog");
    // One bubble says all three lines, so the last shows that it also goes back from the large
    // form to the small one. Hide then returns the line said last and the offset it was given.
    for (auto [key, isShort] : {std::pair{"UI_home_store", true}, {"UI_rebuild_desc", false}, {"UI_home_map", true}}) {
        bubble->Show(key, {0, 2, 0});
        EXPECT_EQ(bubble->node->Find("DialogBgImageSingleLine")->IsActive(), isShort) << key;
    }
    Vec3 offset;
    EXPECT_EQ(bubble->Hide(offset), "Map");
    EXPECT_EQ(offset.y, 2);
}

}  // namespace
}  // namespace home
