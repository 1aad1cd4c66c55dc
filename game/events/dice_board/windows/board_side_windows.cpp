/*
 * Runs the small windows around the dice board and its button at home. The die window plays a
 * throw that the model has already paid out, then hands the result to the board when its clip
 * ends. The bundle and lack-of-coins windows share one bundle view and one way to buy, and the
 * latter can also earn coins by a video or send the player to a level. Coins from a video are
 * announced by RefreshUI, so that an open board redraws its price. Closing the help leads on to
 * the guide on the board.
 */
#include "game/events/dice_board/windows/board_side_windows.h"

#include "engine/motion/clip_events.h"
#include "game/ads/ad_logic_manager.h"
#include "game/ads/rules/placement_monitors.h"
#include "game/config/tables/ad_tables.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/events/dice_board/windows/food_adventure_main_controller.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/net/messages/item_changes.h"
#include "game/store/price_label.h"
#include "game/ui/res_util.h"

namespace events::dice_board {

// The sprites count on from here: face 1 is Random_dice_1_6 and face 6 is Random_dice_1_11.
constexpr int NumberOfFirstFace = 6;
constexpr float SecondsOfAFace = 0.1f;

template <class Window>
static Ref<Window> OpenOfBoard(TextView name) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Board().GetUIPath(), name));
}

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> FoodAdventureButtonController::Create(Ref<Node> parent, EActivityType) {
    // The caller gets null for a closed event and must allow for it.
    if (!Board().IsActivityOpened()) return nullptr;
    Board().SendShowEntryBI();
    Ref button = CreateFrom<FoodAdventureButtonController>(Board().GetResFolder() + "/FoodAdventureButton", parent);
    // Purchases and video coins dispatch this event, and either may make a roll affordable.
    button->RefreshOn(EventEnum::RefreshUI);
    return button->node;
}

void FoodAdventureButtonController::OnTap() { FoodAdventureMainController::Open(); }

// --- the die ---------------------------------------------------------------------------------------------------------

void FoodAdventureRollRandomDiceController::Open(const RollResult& roll) {
    Ref die = OpenOfBoard<FoodAdventureRollRandomDiceController>("FoodAdventureRollRandomDice");
    die->GetItem<Label>("TitleGroup/NumberText")->text = ToText(roll.DiceNum);
    die->Start(die->Tumble(roll.DiceNum));
    // The roll is captured by value because it outlives this call. The board is looked up only at
    // the end, as it may have been closed by then.
    HearClipEvent(die.Get(), "end", [die, roll] {
        die->Close();
        if (Ref board = OpenedWindow<FoodAdventureMainController>()) board->Jump(roll);
    });
    AudioLogicManager::Instance().PlaySound("sfx_foodadventure_roll_dice");
}

void FoodAdventureRollRandomDiceController::PrivateAwake() {
    // Open plays the die's own sound in place of the default ones.
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    // The guide's target is the roll button, and a die on screen means that it was pressed.
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::FoodAdventureDiceButton);
}

Routine FoodAdventureRollRandomDiceController::Tumble(int diceNum) {
    // Eight fixed faces and then the real one, at 0.1 s each, so the result lies there after 0.8
    // s.
    for (int face : {2, 6, 3, 1, 5, 4, 6, 2, diceNum}) {
        GetItem<Image>("Dicec_N")->sprite = BoardSprite(Format("Random_dice_1_{0}", NumberOfFirstFace + face - 1));
        co_await Seconds(SecondsOfAFace);
    }
}

// --- offers of coins -------------------------------------------------------------------------------------------------

static void BuyBundle() { Board().Purchase(RewardSource::FoodAdventureMainController); }

void BoardBundleView::Fill() const {
    const FoodAdventureBundleConfig* bundle = Board().CurrentBundleConfig();
    // No bundle gives an empty list too, so past the return below the bundle is known not to be
    // null.
    List<UIItemData> rewards = bundle ? StringUtils::StringToAwards(bundle->Reward) : List<UIItemData>();
    Root()->SetActive(!rewards.empty());
    if (rewards.empty()) return;
    PriceLabel::Show(price, bundle->ShopId);
    tag->SetActive(!bundle->Discount.IsEmpty());
    discount->text = bundle->Discount;
    // Shown for a bundle that can be bought a single time.
    onlyOnce->SetActive(bundle->BuyNum == 1);
    ShowReward(first, rewards.front());
    // The first reward has its own place; taking it out keeps it from showing twice. Of three
    // rewards, one goes to the top and two to the group.
    rewards.RemoveAt(0);
    ShowRewards(others, rewards);
}

void FoodAdventureBundleController::Open() {
    OpenOfBoard<FoodAdventureBundleController>("FoodAdventureLotteryPackage");
}

void FoodAdventureBundleController::PrivateAwake() {
    // Binding comes first: Fill and the buttons work on nodes that it finds.
    view.Bind(node);
    view.bundle->Fill();
    BindEvent(view.close, &FoodAdventureBundleController::Close);
    BindEvent(view.bundle->buy, [] { BuyBundle(); });
    CountDown(Board());
}

void FoodAdventureLackEventCoinController::Open() {
    OpenOfBoard<FoodAdventureLackEventCoinController>("FoodAdventureLotteryInsufficient");
}

void FoodAdventureLackEventCoinController::PrivateAwake() {
    view.Bind(node);
    view.bundle->Fill();
    // The same RVReward that OnVideo pays, so label and payment agree.
    view.videoCoins->text = Format("+{0}", Board().ActivityConfig()->RVReward);
    AdRewardedVideoPlacementMonitor::Bind(view.video.node, NameOf(VideoPosition::FoodAdventureEnergy));
    // The button is hidden, not greyed, when no video can be shown.
    view.video.node->SetActive(AdLogicManager::CanShowVideo(VideoPosition::FoodAdventureEnergy, true));
    BindEvent(view.close, &FoodAdventureLackEventCoinController::Close);
    BindEvent(view.play, &FoodAdventureLackEventCoinController::OnPlay);
    BindEvent(view.video, &FoodAdventureLackEventCoinController::OnVideo);
    BindEvent(view.bundle->buy, [] { BuyBundle(); });
    CountDown(Board());
}

// Both windows close before the next level is started. Without an open home screen it ends there.
void FoodAdventureLackEventCoinController::OnPlay() {
    Close();
    UIManager::CloseWindow<FoodAdventureMainController>();
    if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
}

// The coins are the player's also when the window has gone meanwhile.
void FoodAdventureLackEventCoinController::OnVideo() {
    // Keeps a second tap from asking for another video while this one runs.
    view.video->interactable = false;
    // Read before the video, so the player gets the amount that was promised when he tapped.
    int coins = Board().ActivityConfig()->RVReward;
    AdLogicManager::TryShowRewardedVideo(VideoPosition::FoodAdventureEnergy, [coins, self = Ref(this)] {
        const TableConfigRewardAd* row = AdLogicManager::GetConfigVideo(VideoPosition::FoodAdventureEnergy);
        // A placement without a config row still pays; only the note on the reason is empty.
        UserDataMoudule::AddRes(DiceCoin, coins, {ItemChangeReason::Ads, row ? ToText(row->placeId) : Text("")}, true);
        // Sent after the coins are in, since the board asks CanRoll again when it hears this.
        EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
        if (!self) return;
        self->Close();
        ResUtil::FlyToResBar(ResHostUI::FoodAdventrueMainUI, DiceCoin, coins, self->view.video.node);
    });
}

// --- the rules, and the warning --------------------------------------------------------------------------------------

void FoodAdventureHelpController::Open() { OpenOfBoard<FoodAdventureHelpController>("FoodAdventureHelp"); }

// The board opens the help by itself the first time, so its guide waits until the help is out of
// the way. The base class closes first.
void FoodAdventureHelpController::OnCloseWindow(bool destroy) {
    EventHelpWindow::OnCloseWindow(destroy);
    if (Ref board = OpenedWindow<FoodAdventureMainController>()) board->TryShowGuide();
}

// Names the coins earned so far in this level; they reach the purse only through AddCoin.
void FoodAdventureFailedController::ShowStake() {
    view.scene->Find("RewardGroup/Label")->Get<Label>()->text = Utils::TimesText(Board().OutputCoinNum);
    view.text->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_foodadventure_fail_desc",
                                                                                    Board().OutputCoinNum));
}

}  // namespace events::dice_board
