/*
 * Draws the pieces from which the board window is built, each from the config row and the lap that
 * the model holds at that moment. Cells and boxes keep no state of progress, so they must be
 * refreshed when the lap or the claims change. The piece only moves when told and hands back its
 * tween, so that the caller can wait for each hop.
 */
#include "game/events/dice_board/windows/board_widgets.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/utils/string_utils.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/player_manager.h"
#include "game/ui/tips/tip_reward_controller.h"
#include "game/ui/ui_manager.h"

namespace events::dice_board {

// Both count from 1 in the config and in the names of nodes and sprites.
constexpr int CellStyles = 3, ChestKinds = 4;

Ref<Sprite> BoardSprite(TextView name) {
    return ResourcesManager::Instance().GetSpriteVariant(Board().GetAtlas(), name);
}

// A building without an icon falls through to a chest. A BoxType outside 1 to 4, such as 0 or 7,
// gets the picture of chest 4.
Ref<Sprite> PictureOf(const FoodAdventureLapRewardConfig& box) {
    if (Ref<Sprite> building =
            box.IsBuilding() ? TownPrizes::BuildingIcon(StringUtils::StringToInt(box.Reward)) : nullptr)
        return building;
    bool isKnown = box.BoxType >= 1 && box.BoxType <= ChestKinds;
    return BoardSprite(Format("UI_FoodAdventure_Icon_Box_{0}", isKnown ? box.BoxType : ChestKinds));
}

// --- cells -----------------------------------------------------------------------------------------------------------

void FoodAdventureMainCell::Refresh() {
    const FoodAdventurePositionRewardConfig& row = BoardConfig().PositionRewardConfigs[position];
    // Style 2 leaves only Box2 on. An unknown style touches none, so the boxes stay as they were.
    if (row.Style >= 1 && row.Style <= CellStyles)
        for (int style = 1; style <= CellStyles; ++style)
            view.box.node->Find(Format("Box{0}", style))->SetActive(style == row.Style);
    // What a cell pays can change with the lap, so it is asked anew each time.
    std::optional<UIItemData> reward = row.CurrentReward(Board().CurrentLap());
    // Just one of three shows: the reward if there is one, else the start sign on cell 0 and a
    // star on the others.
    view.start->SetActive(position == 0 && !reward);
    view.box.node->Find("Star")->SetActive(position != 0 && !reward);
    view.reward.node->SetActive(reward.has_value());
    if (!reward) return;
    ShowReward(view.reward.node, *reward);
    view.reward.node->Find("Text")->Get<Label>()->text = StringUtils::AmountText(*reward);
}

// Cells are created switched off, and the node must be active before its clip can play.
void FoodAdventureMainCell::Appear() {
    node->SetActive(true);
    view.box->Play("Open");
}

// --- the piece -------------------------------------------------------------------------------------------------------

void FoodAdventurePlayer::Created() {
    PlayerManager& player = PlayerManager::Instance();
    node->Find("LocationGroup/PersonImage")->Get<Image>()->sprite = player.GetHeadIcon(player.CurrentHeadConfig().id);
}

Tween FoodAdventurePlayer::HopTo(Ref<Node> point, float seconds) {
    AudioLogicManager::Instance().PlaySound("sfx_foodadventure_player_move");
    node->Get<Animator>()->Play("Jump");
    // Takes the point's local position as it is, so the parents of piece and point must share one
    // coordinate space.
    return MoveLocalTo(node, point->LocalPosition(), seconds);
}

// --- boxes -----------------------------------------------------------------------------------------------------------

void TellWhatIsIn(const FoodAdventureLapRewardConfig& box, Ref<Node> target) {
    // A building's Reward is a number and not a list of rewards, so there is nothing to unpack for
    // a balloon.
    if (!box.IsBuilding())
        UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)
            ->ShowTipMsg(RewardSetOf(box.Reward), target);
}

void FoodAdventureBoxItem::Created() {
    view.Bind(node);
    // The box is read at the tap, so the handler set here serves whatever row Refresh has put in
    // since.
    OnClick(view.button, this, [this] { TellWhatIsIn(box, node->Find("__TipBoxPosition")); });
}

void FoodAdventureBoxItem::Refresh(const FoodAdventureLapRewardConfig& shown) {
    box = shown;
    view.picture->sprite = PictureOf(box);
    view.lap->text = ToText(box.Lap);
    // On the box that the player is heading for. The mark lies inside the open part, so a claimed
    // box hides it in any case.
    view.next->SetActive(box.Lap == Board().PlayingLapConfig().Lap);
    view.open->SetActive(!Board().IsClaimedLapReward(box.Lap));
    view.claimed->SetActive(Board().IsClaimedLapReward(box.Lap));
}

void FoodAdventureCoinNum::Created() {
    SetUp(DiceCoin, node->Find("BgImage/__Image")->Get<Image>(), node->Find("BgImage/__NumberText")->Get<Label>());
}

}  // namespace events::dice_board
