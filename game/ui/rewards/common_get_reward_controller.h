// Tells the player what has been granted; it grants nothing itself. When it is closed, the icons fly to their bars:
//
//     for (auto [id, amount] : rewards) CommonUtils::AddReward(id, amount, reason, false);
//     CommonGetRewardController::Open(rewards);
//
// For nothing to show no window opens, and `onClosed` doesn't run. What comes while it is open is shown after it.
#pragma once

#include "game/ui/rewards/reward_window.h"

namespace ui {

class CommonGetRewardController : public RewardWindow {
    COMPONENT(CommonGetRewardController)
public:
    static constexpr const char* Path = "CommonGetReward/CommonGetReward";

    // Something that no table has.
    struct CustomReward {
        Ref<Sprite> Icon;
        Text CountText{};
        Function<void(Ref<Node>)> OnFly{};  // gets the item as the window goes
    };
    struct Data {
        Map<ResourceId, int> rewards{};
        List<int> modelRewards{};
        List<Ref<Sprite>> spriteList{};
        List<CustomReward> customRewards{};
        RewardSource source = RewardSource::Other;
        Function<void()> onClosed{};
        Function<void()> OnFlyEnd{};  // once for each item that has flown
        bool flyToResBar = true;
        Text titleKey{};

        int Count() const { return rewards.size() + modelRewards.size() + spriteList.size() + customRewards.size(); }
    };

    static void Open(const Map<ResourceId, int>& rewards, RewardSource source = RewardSource::Other,
                     const Text& titleKey = {}, bool flyToResBar = true, Function<void()> onClosed = {},
                     Function<void()> onFlyEnd = {});
    // Amounts of the same resource are added up.
    static void Open(const List<UIItemData>& rewardsList, RewardSource source = RewardSource::Other,
                     bool flyToResBar = true, Function<void()> onClosed = {}, Function<void()> onFlyEnd = {});
    // Collectible models, which always fly.
    static void Open(const List<int>& modelRewards, RewardSource source = RewardSource::Other, bool flyToResBar = true,
                     Function<void()> onClosed = {}, Function<void()> onFlyEnd = {});
    static void OpenCustom(const List<CustomReward>& rewards, const Text& titleKey = {}, Function<void()> onClosed = {},
                           int forceSortingOrder = UIManager::NoForcedOrder);
    // For an opener that has dimmed the screen already.
    static void HideBackgroundImage();

    bool OnBack() override;
    void Destroyed() override;

protected:
    // Opens a window of that class, or waits for the one that is open.
    template <class Window>
    static void Present(const Data& data, int order = UIManager::NoForcedOrder);

    void OnOpenWindow(const UIWindowData& data) override;

private:
    void AddModels(const Data& data);
    void AddResources(const Data& data);

    List<Function<void()>> waiting;
};

// The same with large pictures. It tells of no flight's end.
class CommonGetSpecialRewardController : public CommonGetRewardController {
    COMPONENT(CommonGetSpecialRewardController)
public:
    static constexpr const char* Path = "CommonGetReward/CommonGetSpecialReward";

    static void Open(const List<Ref<Sprite>>& spriteList, RewardSource source = RewardSource::Other,
                     bool flyToResBar = true, Function<void()> onClosed = {});
    static void Open(const List<int>& modelRewards, RewardSource source = RewardSource::Other, bool flyToResBar = true,
                     Function<void()> onClosed = {});

private:
    TextView RewardItemTemplate() const override { return GlobalTemplatePath::CommonGetSpecialRewardItem; }
};

}  // namespace ui
