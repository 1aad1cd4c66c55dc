// The window of a won level. `Open` has the win saved and paid (level_win.h), also where the window fails. Continue
// flies the rewards to their bars, shows the way to the restaurant's next box, and goes home; further taps hurry it on.
// Events add to it through results/result_hooks.h.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/results/result_hooks.h"
#include "game/cooking/results/win/level_win.h"
#include "game/cooking/screens/level_window.h"
#include "game/ui/bars/res_bar_host.h"

namespace cooking {

class ExtraModelExpProgressBar;

struct WinRewardView : View {
    Bound<Image> icon{this, "Icon"};
    Bound<LocalizeTextMeshUi> amount{this, "AmountText"};
};

struct LevelWinView : View {
    VIEW(LevelWinView, "Prefabs/UI/Cooking/LevelFinish/LevelWinUI")
    struct VideoFace : View {
        Bound<Image> icon{this, "Icon"};
        Bound<LocalizeTextMeshUi> amount{this, "CurrencyCountText"};
    };

    Bound<Animator> animator{this, ""};
    Bound<Node> root{this, "LevelWinUI"};
    Bound<Node> bars{root, "CurrencyGroup"};
    Bound<Node> coinBar{bars, "HomeCoinNum"};
    Bound<Node> keyBar{bars, "KeyNum"};
    Bound<Node> newKeyBar{bars, "KeyWorld2Num"};
    Bound<Node> gachaBar{bars, "GachaponNum"};
    Bound<Node> challengeBar{bars, "ChallengeLevelProgress"};
    Bound<Node> eventBar{bars, "EventNum"};  // to be copied, as is the event's row

    Bound<Node> character{root, "Hosts/CharacterPose"};
    Bound<Node> challenger{root, "Hosts/CharacterPose_ExtraMode"};
    Bound<Node> stars{root, "Stars"};
    Bound<Node> trophy{root, "Trophy"};
    Bound<Node> title{root, "TitleText"};
    Bound<Node> paper{root, "Paper"};
    Bound<LocalizeTextMeshUi> level{paper, "LevelText"};
    Bound<LocalizeTextMeshUi> bestCombo{paper, "Figures/BestCombo/AmountText"};
    Bound<LocalizeTextMeshUi> takings{paper, "Figures/Takings/AmountText"};
    Bound<LocalizeTextMeshUi> guests{paper, "Figures/Guests/AmountText"};

    Bound<Node> rewards{root, "Rewards"};
    Nested<WinRewardView> coins{rewards, "Coins"};
    Nested<WinRewardView> keys{rewards, "Keys"};
    Nested<WinRewardView> newKeys{rewards, "Keys2World"};
    Nested<WinRewardView> eventRow{rewards, "EventCoin"};
    Nested<WinRewardView> gachaCoins{rewards, "ExtraModeCoin"};
    Nested<WinRewardView> experience{rewards, "ExtraModeExeCoin"};

    Bound<Node> firstPendant{root, "FirstActivityFloatPos"};
    Bound<Node> secondPendant{root, "SecoundActivityFloatPos"};
    Bound<Node> thirdPendant{root, "ThirdActivityFloatPos"};

    Bound<Node> buttons{root, "Button"};
    Bound<Button> continueButton{buttons, "UpgradeButton"};
    Bound<Button> videoButton{buttons, "RetryButton"};
    Bound<Node> doubleFace{videoButton, "BtnImage/ButtonText"};
    Nested<VideoFace> extraFace{videoButton, "BtnImage/Currency"};
};

class LevelWinUIController : public LevelWindow, public IResBarHost {
    COMPONENT(LevelWinUIController)
public:
    const ComboMasterActivityChestConfig* Chest = nullptr;  // that this win has opened

    // Or the window of the event whose restaurant it is.
    static void Open(Ref<cooking::LevelCollection> lvCollection, const ComboMasterActivityChestConfig* chestConfig);
    static void Close();

    // For pendants. Without an open window these do nothing.

    // Continue or the video's button has been pressed: pendants take no more taps.
    static bool IsClickContinue();
    // Title, rewards and buttons make room, or come back.
    static void RefreshNodeState(bool show);
    static Ref<Node> GetLevelRushGiftBoxParentNode();
    // What a pendant has granted: it flies to the bars at home, with the box.
    static void SetLevelRushRewards(const Map<ResourceId, int>& dict);

    void OnClickCompletedButton();
    void OnClickRVButton();
    bool OnBack() override;

    ResHostUI HostKind() const override { return ResHostUI::LevelWinUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override { return flightTargets.Get(resourceId); }
    Ref<Node> flyParentTransform() override { return node; }
    void OnNumberAnimationEnd() override;

private:
    struct EventRow {
        WinReward reward;
        Ref<Node> icon;
        Ref<LocalizeTextMeshUi> amount;
    };
    // What the video pays, and the row that counts up then.
    struct VideoOffer {
        VideoPosition placement;
        ResourceId resource;
        int amount;
        Ref<LocalizeTextMeshUi> row;
        int64_t shown;
    };

    void PrivateAwake() override;
    void Init(Ref<cooking::LevelCollection> levelCollection, const LevelWin& unpaid);
    void OnPaid(const LevelWin& paid);
    bool IsPendantAnimating() const;
    void ShowComboResultThenStrips();

    // What it shows (win_display.cpp)
    void ShowLevel();
    void ShowLevelRewards();
    void ShowChallengeRewards();
    void ShowEventRows();
    void AddEventBars();
    void AddPendants();
    void Keep(const WinWidget& widget);
    template <class Bar>
    void ShowBar(Ref<Node> bar, ResourceId resource);

    // Its video (win_video.cpp)
    List<VideoOffer> VideoCandidates() const;
    void AdjuseVideoPositionType();

    void FlyRewards();
    Routine LeaveSoon();
    void Leave();
    void ShowBox();
    void OnResultSaved();

    LevelWinView view;
    std::optional<LevelWin> win;
    Ref<ExtraModelExpProgressBar> challengeBar;
    Map<WinRow, EventRow> eventRows;
    Map<ResourceId, Ref<Node>> flightTargets;
    List<Function<bool()>> pendantMotions;
    Map<ResourceId, int> levelRushRewards;
    std::optional<VideoOffer> videoOffer;
    bool areButtonsUsed = false, isContinuePressed = false, isLeaving = false;
};

}  // namespace cooking
