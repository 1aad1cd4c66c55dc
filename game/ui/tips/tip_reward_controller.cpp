/*
 * Lists rewards in a box beside a node, with an icon and an amount in every row. The string form
 * is parsed and handed to the map form, which uses RewardTr for the first entry and copies of it
 * for the rest. AddReward then appends a row whose picture comes from an atlas.
 */
#include "game/ui/tips/tip_reward_controller.h"

#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/framework/rewards.h"
#include "game/ui/res_util.h"

namespace ui {

void TipRewardController::PrivateAwake() {
    Back = GetItem("TipPrompt/Input");
    TextBack = GetItem("TipPrompt/Input/Image");
    RewardTr = GetItem("TipPrompt/Input/Image/EndlessReward");
}

void TipRewardController::ShowTipMsg(const Map<ResourceId, int>& rewards, Ref<Node> target) {
    if (rewards.empty()) return Disappear();
    PointAt(target);
    bool isFirst = true;
    for (const auto& [id, amount] : rewards) {
        // exchange yields true just once, so a map of two ids fills RewardTr and one copy.
        Ref<Node> row = std::exchange(isFirst, false) ? RewardTr : RewardTr->Copy();
        Fill(row, ResUtil::GetIcon(id), StringUtils::AmountText({id, amount}));
    }
}

void TipRewardController::ShowTipMsg(TextView rewardConfig, Ref<Node> target) {
    ShowTipMsg(CommonUtils::RewardStringToData(rewardConfig), target);
}

void TipRewardController::AddReward(TextView atlasPath, TextView imageName, const Text& countStr) {
    // A copy even when it is the only call, so that RewardTr keeps the first reward.
    Fill(RewardTr->Copy(), ResourcesManager::Instance().GetSpriteVariant(atlasPath, imageName), countStr);
}

void TipRewardController::Fill(Ref<Node> row, Ref<Sprite> sprite, const Text& count) {
    GetItem<LocalizeTextMeshUi>("Text", row)->SetText(count);
    Ref<Image> icon = GetItem<Image>("Image", row);
    icon->sprite = sprite;
    // Comes after the sprite is set, because the size is taken from it.
    icon->SetNativeSize();
}

}  // namespace ui
