// What a box or a stage will give, beside its button:
//
//     UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)->ShowTipMsg("201,100#101,5", box);
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/resource_id.h"
#include "game/ui/tips/tip_window.h"

namespace ui {

class TipRewardController : public TipBoxWindow {
    COMPONENT(TipRewardController)
public:
    static constexpr TextView Path = "Cooking/Common/TipReward";

    // Without any rewards it closes.
    void ShowTipMsg(const Map<ResourceId, int>& rewards, Ref<Node> target);
    void ShowTipMsg(TextView rewardConfig, Ref<Node> target);
    // One more, which need not be a resource.
    void AddReward(TextView atlasPath, TextView imageName, const Text& countStr);

private:
    void PrivateAwake() override;
    void Fill(Ref<Node> row, Ref<Sprite> sprite, const Text& count);

    Ref<Node> RewardTr;  // the first row, of which the others are copies
};

}  // namespace ui
