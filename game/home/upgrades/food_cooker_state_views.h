// The panel beside the shelves, in its two states: what the chosen item's next level brings and costs, or when it is
// unlocked.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/progress/upgrades/upgrade_detail_model.h"

namespace home {

// One thing that an upgrade improves: a bar with its value now, and beyond that the next.
struct FoodCookerUpgradePropView : View {
    Bound<Image> icon{this, "Icon"};
    Bound<Node> schedule{this, "UpgradeScheduleGroup"};
    Bound<Slider> current{schedule, "UpgradeScheduleCurrent"};
    Bound<Slider> next{schedule, "UpgradeScheduleNext"};
    Bound<Node> arrow{schedule, "ArrowImage"};
    Bound<LocalizeTextMeshUi> currentText{schedule, "CurrentText"};
    Bound<LocalizeTextMeshUi> nextText{schedule, "NextText"};

    void Refresh(bool active, int level, const Text& from, const Text& to);
};

struct UpgradePanelView : View {
    VIEW(UpgradePanelView, "upgrades/upgrade_panel")
    Bound<LocalizeTextMeshUi> name{this, "DescriptionGroup/TitleBg/TitleText"};
    Bound<Image> foodImage{this, "DescriptionGroup/FoodGroup/FoodImage"};
    Bound<Image> cookerImage{this, "DescriptionGroup/CookerGroup/CookerImage"};
    Nested<FoodCookerUpgradePropView> coin{this, "DescriptionGroup/UpgradeInfoGroup/Coin"};
    Nested<FoodCookerUpgradePropView> time{this, "DescriptionGroup/UpgradeInfoGroup/Time"};
    Nested<FoodCookerUpgradePropView> trench{this, "DescriptionGroup/UpgradeInfoGroup/Trench"};

    Bound<Node> timeRow{this, "Slider"};  // where the times stand; the tutorial points at it
    Bound<LocalizeTextMeshUi> description{this, "DescriptionText"};
    Bound<LocalizeTextMeshUi> duration{this, "TimerImage/TimerText"};
    Bound<Slider> countdown{this, "TimeGroup"};
    Bound<LocalizeTextMeshUi> countdownText{countdown, "TimerText"};
    Bound<Node> finished{this, "Finished"};

    Bound<Button> upgrade{this, "UpgradeButton"};
    Bound<LocalizeTextMeshUi> coinPrice{upgrade, "BtnImage/RewardGroup/Reward1/NumberText"};
    Bound<LocalizeTextMeshUi> gemPrice{upgrade, "BtnImage/RewardGroup/Reward2/NumberText"};

    Bound<Node> speedUps{this, "ButtonObject"};
    Bound<Button> speed{speedUps, "SpeedButton"};
    Bound<LocalizeTextMeshUi> speedPrice{speed, "BtnImage/NumberText"};
    Bound<Button> video{speedUps, "GetForFreeButton"};
    Bound<LocalizeTextMeshUi> videoText{video, "BtnImage/UpgradeText"};
    Bound<Node> greyVideo{speedUps, "GetForFreeButtonGrey"};
};

class FoodCookerUpgradeStateView : public GuidedUpgradePanel {
    COMPONENT(FoodCookerUpgradeStateView)
public:
    void SetActive(bool show) { node->SetActive(show); }
    void Refresh(std::shared_ptr<UpgradeDetailModel> detail);
    UpgradeShopItemModel& Model() const { return *detailModel->TheItemModel; }
    // Ends the countdown.
    void StopRVButtonRoutine() { ticking.Kill(); }

    Ref<Node> SliderNode() const override { return view.timeRow; }
    Ref<Node> UpgradeButtonNode() const override { return view.upgrade.node; }
    // For half a second no tap buys anything: the panel has just changed under the finger.
    void RestButtons();
    // Taps within half a second of one are ignored.
    void OnReadyUpgradeClick() override;

    void Created() override;
    void Enabled() override;

private:
    void StartCountdown();
    void ShowItem();
    void ShowOffer();
    void RefreshLeftTime(bool reportsVideo);
    void OnSpeedButtonClick();
    void OnRVButtonClick();
    int SecondsLeft() const;

    UpgradePanelView view;
    std::shared_ptr<UpgradeDetailModel> detailModel;
    Tween ticking, clickRest;
    bool isVideoMonitored = false;
};

class FoodCookerLockedStateView : public Component {
    COMPONENT(FoodCookerLockedStateView)
public:
    void SetActive(bool show) { node->SetActive(show); }
    void Refresh(const UpgradeDetailModel& detailModel);
    void Created() override { view.Bind(node); }

private:
    struct LockedView : View {
        VIEW(LockedView, "upgrades/locked_panel")
        Bound<Image> image{this, "ShowGroup/BG/MiddleGroup/IconImage"};
        Bound<LocalizeTextMeshUi> name{this, "ShowGroup/BG/NameGroup/NameText"};
        Bound<LocalizeTextMeshUi> level{this, "ShowGroup/BG/LevelText"};
    };

    LockedView view;
};

// The shop's gems, for one who lacks them to upgrade that item or to speed it up.
enum class LacksGemsFor { Upgrade = 1, SpeedUp };
void OpenGemStore(const UpgradeShopItemModel& item, LacksGemsFor purpose);

}  // namespace home
