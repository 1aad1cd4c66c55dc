// The book of the restaurants' stories: a row of restaurants, and the chosen one's text beside its host. A tap on any
// cell raises "SelectRestaurantStory".
#pragma once

#include "engine/ui/scroll_view.h"
#include "game/avatar/role/role_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/services/story/restaurant_story_manager.h"
#include "game/services/story/story_speaker.h"
#include "game/ui/ui_window_controller.h"

namespace services {

// Its look follows from the state in Model and from being the selected one or not. Init must come
// before the other methods, which need both Model and the bound view.
class UIStoryIconCell : public Component {
    COMPONENT(UIStoryIconCell)
public:
    // The window goes by it to pick the first cell and to choose between page and tip.
    RestaurantStoryModel Model;

    void Init(const RestaurantStoryModel& model);
    // Needed again after a change of State or selection; nothing here watches them.
    void Refresh(bool isSelected);
    // Of one that can't be read: for a second, why not.
    void ShowTip();
    void HideTip();

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/UIStoryList/UIStoryIconCell")
        Bound<Node> unlocked{this, "StoryUnlock"};
        Bound<Image> unlockedIcon{this, "StoryUnlock/Icon"};
        // Lies inside StoryUnlock, so it is seen only while the cell isn't selected, whatever
        // Refresh sets.
        Bound<Node> reminder{this, "StoryUnlock/Reminder"};
        Bound<LocalizeTextMeshUi> unlockedTitle{this, "StoryUnlock/TextBg/MapIDText"};
        Bound<Node> selected{this, "StoryUnlockCheck"};
        Bound<Image> selectedIcon{this, "StoryUnlockCheck/Icon"};
        Bound<LocalizeTextMeshUi> selectedTitle{this, "StoryUnlockCheck/TextBg/MapIDText"};
        Bound<Node> locked{this, "StoryLock"};
        Bound<Image> lockedIcon{this, "StoryLock/Icon"};
        Bound<Node> lockTip{this, "StoryLock/TabImage"};
        Bound<LocalizeTextMeshUi> lockText{this, "StoryLock/TabImage/MapIDText"};
        Bound<Node> comingSoon{this, "StoryComingSoon"};
        Bound<Node> comingSoonTip{this, "StoryComingSoon/TabImage"};
    };

    // Goes by the row, not by State: with a row it is the lock tip, whose text Init may fill;
    // without one it is the coming-soon tip, whose text stays the prefab's.
    Ref<Node> Tip() const { return Model.StoryConfig ? view.lockTip : view.comingSoonTip; }
    Routine ShowTipBriefly();

    Parts view;
};

class UIStoryListController : public UIWindowController {
    COMPONENT(UIStoryListController)
public:
    static void Open();

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/UIStoryList/UIStoryList")
        Bound<LocalizeTextMeshUi> title{this, "Root/ContentGroup/Title"};
        Bound<ScrollView> page{this, "Root/ContentGroup/Scroll View"};
        Bound<LocalizeTextMeshUi> text{this, "Root/ContentGroup/Scroll View/Viewport/Content/ContentText"};
        Bound<Button> close{this, "Root/ContentGroup/Close"};
        Bound<Image> picture{this, "Root/NpcImage"};
        Bound<Node> anchor{this, "Root/NpcPoint"};
        Bound<ScrollView> row{this, "Root/StoryLevelScrollView"};
        Bound<Node> cells{this, "Root/StoryLevelScrollView/Viewport/Content"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    // Runs at every close, so that the main role isn't left among the window's nodes if it was
    // moved there.
    void OnCloseWindow(bool) override { RoleManager::Instance().ResetMainRoleToSceneRoot(); }

    int FirstToRead() const;
    void OnCellTapped(Ref<UIStoryIconCell> tapped);
    void ShowStory(const TableStory_Summary& story);

    Parts view;
    // In the order of the models; FirstToRead's result is an index into it and sets how far the
    // row scrolls.
    List<Ref<UIStoryIconCell>> cells;
    StorySpeaker host;
    // Gives ShowStory its y and z, and its x when a story names none.
    Vec3 picturePlace;
};

}  // namespace services
