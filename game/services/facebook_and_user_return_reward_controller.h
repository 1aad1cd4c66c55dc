// Thanks the player for binding an account, for liking the game's page or for coming back. Unlike the common reward
// window, it grants what it shows.
#pragma once

#include "game/ui/rewards/reward_window.h"

namespace services {

struct ThankYouView : View {
    VIEW(ThankYouView, "Prefabs/UI/CommonGetReward/FacebookAndUserReturnReward")
    Bound<LocalizeTextMeshUi> description{this, "DesText"};
    Bound<Node> likePose{this, "CharacterPose_FBLike"};
    Bound<Node> bindPose{this, "CharacterPose_FBBind"};
    Bound<Node> returnPose{this, "CharacterPose_Back"};
};

class FacebookAndUserReturnRewardController : public RewardWindow {
    COMPONENT(FacebookAndUserReturnRewardController)
public:
    enum class RewardType { FacebookBindReward, AppleBindReward, UserReturnReward, FacebookLikeUsReward };
    struct Data {
        RewardType rewardType{};
        List<UIItemData> rewards;
        int64_t DeltaDay = 0;  // that the player was away
    };

    // Grants, then opens in place of the settings.
    static void Show(RewardType rewardType, const List<UIItemData>& rewards, int64_t deltaDay = 0);
    // Only grants. The bars aren't told.
    static void AddReward(RewardType rewardType, const List<UIItemData>& rewards);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void ShowOccasion(const Data& data);

    ThankYouView thanks;
};

}  // namespace services
