// The level window: the screen of one restaurant, and the door to every level. It holds the strip of restaurants and
// four tabs, each a component of its own: levels, dishes, cookers and the challenge. It is opened through a
// RestaurantModelController, and is made anew each time.
#pragma once

#include "engine/motion/animator.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/ui/ui_window_controller.h"

namespace home {

class ExtraModeController;
class FoodCookerListController;
class FoodCookerLockedStateView;
class FoodCookerUpgradeStateView;
class LevelListController;
class LevelMapView;

// The events that send the player here, and want him back when he closes the window. Of several, the first counts.
enum class EventToReturnTo { Pass, Roulette, NewRoulette };

struct LevelTabView : View {
    Bound<Toggle> toggle{this, ""};
    Bound<Node> canUpgrade{this, "UpgradeNotice"};
    Bound<Node> upgrading{this, "UpgradeingNotice"};
};

struct LevelPropertyView : View {
    VIEW(LevelPropertyView, "Prefabs/UI/Cooking/LevelProperty/LevelProperty")
    Bound<Node> root{this, "ROOT"};
    Bound<Animator> strip{root, "SelectLevelGroup"};
    Bound<Button> boostsNotice{root, "LevelPropertyBoostsNotice"};
    Bound<Node> topUI{root, "TopUI"};
    Bound<Node> coins{topUI, "HomeCoinNum"};
    Bound<Node> gems{topUI, "DiamondNum"};

    Bound<Node> board{root, "NoodleShopGroup/Root"};
    Bound<Button> close{board, "close"};
    Bound<LocalizeTextMeshUi> title{board, "TitleText"};
    Bound<Node> titleBg{board, "UI_PopBoard_bg/TitleBg2"};
    Bound<Node> challengeBg{board, "UI_PopBoard_bg/ChallengebgBoard"};
    Bound<LocalizeTextMeshUi> challengeTitle{challengeBg, "TitleText"};
    Bound<Node> rebuild{board, "RebuildGroup"};
    Bound<Button> rebuildButton{rebuild, "RebuildButton"};

    Bound<Node> page{board, "LevelPropertyNode"};
    Nested<LevelTabView> levelTab{page, "ToggleGroup/LevelToggle"};
    Nested<LevelTabView> foodTab{page, "ToggleGroup/FoodToggle"};
    Nested<LevelTabView> cookerTab{page, "ToggleGroup/CookerToggle"};
    Bound<Toggle, Animator> challengeTab{page, "ToggleGroup/ChallengeToggle"};
    Bound<Node> levelList{page, "LevelToggleList"};
    Bound<Node> foodList{page, "FoodToggleList"};
    Bound<Node> cookerList{page, "CookerToggleList"};
    Bound<Node> challengeList{page, "ChallengeToggleList"};
    Bound<Node> foodCookerStates{page, "__FoodCookerStates"};
    Bound<Node> fcStateInfo{foodCookerStates, "__FCStateInfo"};
    Bound<Node> fcLockedState{foodCookerStates, "__FCLockedState"};
    Bound<Node> flightLayer{this, "__Mask"};
};

class LevelPropertyController : public UIWindowController {
    COMPONENT(LevelPropertyController)
public:
    struct Data {
        EnterRestaurantParm param;
        bool forceSelectLevelToggle = false;
    };

    // One that is open shows that restaurant instead, on its levels.
    static void Open(const EnterRestaurantParm& parm);
    static void Close();
    // The page that sends the player to the town, in place of the tabs.
    static void CanShowRebuildNode(bool show);
    // Its close button then leads back to that event. Any other way out forgets it.
    static void ReturnTo(EventToReturnTo event, Function<void()> openWindow);

    void RefreshUI(const EnterRestaurantParm& parm, bool forceSelectLevelToggle);
    // Only while the levels are shown.
    void FocusOnLevel(Ref<LevelModel> levelModel);
    // The badges of the tabs.
    void RefreshItem();

    // First the help on boosts, if that lies over it.
    bool OnBack() override;
    void Frame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& opening) override;
    void OnCloseWindow(bool destroy) override;

    void AddTabs();
    void InitTabs();
    void SelectOpeningTab();
    void FindUpgrade();
    void OnTabChosen(Ref<Toggle> tab);
    bool TryEnterChallenge();
    void ShowExtraMode(bool isShow);
    void PlayChallengeUnlock();
    Text MapName() const;

    void OnUpgradeChanged(const FCUpgradeEvent& change);
    void OnMapTabStateChanged(const ShowMapTabStateChangedEvent& change);
    void ToggleBoostsNotice();
    void OnClickClose();
    void OnClickRebuild();

    LevelPropertyView view;
    EnterRestaurantParm param;
    Ref<Toggle> currentToggle;
    Ref<LevelMapView> levelMapView;
    Ref<LevelListController> levelList;
    Ref<FoodCookerListController> foodList, cookerList;
    Ref<ExtraModeController> extraModeController;
    Ref<FoodCookerUpgradeStateView> fcStateInfo;
    Ref<FoodCookerLockedStateView> fcLockedState;
    bool isClosing = false;
};

}  // namespace home
