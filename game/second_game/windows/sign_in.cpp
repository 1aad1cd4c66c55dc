/*
 * Fills the sign-in calendar with one card a day and grants today's rewards, either singly for a
 * tap or doubled for a payment. Init builds the cards and buttons, Refresh gives each card its
 * state from the model, and both ways of claiming end in ShowGranted, which closes the window and
 * shows the rewards. The paying flag keeps the two ways apart while a payment is running. A card
 * can be filled only once, so a new day replaces the cards instead of refreshing them.
 */
#include "game/second_game/windows/sign_in.h"

#include "engine/assets/template.h"
#include "game/config/texts/localization_manager.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/services/cross_days_system.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/store_cells.h"
#include "game/second_game/views/host_canvas.h"
#include "game/store/price_label.h"

namespace second_game {

// --- a day -----------------------------------------------------------------------------------------------------------

static void ShowSignInReward(ItemAmount reward, Ref<Node> icon, Ref<Node> number) {
    // Set has switched the originals off, so they, and the copies ShowSeveral makes of them, are
    // switched on here.
    icon->SetActive(true);
    icon->Get<Image>()->sprite = ItemSprite(reward.first);
    number->SetActive(true);
    number->Get<LocalizeTextMeshUi>()->SetText(BrenvikStoreCells::RewardText(reward.first, reward.second));
}

// The day counts from 0 and the title from 1, so dayIndex 3 reads as day 4. ShowSeveral adds
// copies that nothing here takes away, which is why a second call on the same card would pile them
// up.
void BrenvikSignInCell::Set(int dayIndex, const List<ItemAmount>& rewards, State state) {
    bool isDue = state == State::CanClaim;
    node->Find("GreenBG")->SetActive(isDue);
    node->Find("YellowBG")->SetActive(!isDue);
    // The title and the number are looked up inside the chosen background, as each background has
    // its own; the icon belongs to the card itself.
    Ref<Node> card = node->Find(isDue ? "GreenBG" : "YellowBG");
    card->Find("TitleText")
        ->Get<LocalizeTextMeshUi>()
        ->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_daily_bonus_day", dayIndex + 1));

    Ref<Node> icon = node->Find("Icon"), number = card->Find("NumText");
    icon->SetActive(false);
    number->SetActive(false);
    // An empty list also goes to ShowSeveral, whose loop then does nothing, so icon and number
    // stay hidden.
    rewards.size() == 1 ? ShowSignInReward(rewards[0], icon, number) : ShowSeveral(rewards, icon, number);
    if (state == State::Claimed) number->SetActive(false);  // the tick takes its place

    Ref<Node> mask = node->Find("BGMask"), tick = node->Find("OverIcon");
    mask->SetActive(state == State::Claimed || state == State::Missed);
    tick->SetActive(state == State::Claimed);
    // ShowSeveral has appended its copies as the last children, which are drawn on top. Moving the
    // mask and then the tick to the end puts the mask over the rewards and the tick over the mask.
    mask->SetAsLastSibling();
    tick->SetAsLastSibling();
}

// One below the other, each with its count beside it, as large as the card allows.
void BrenvikSignInCell::ShowSeveral(const List<ItemAmount>& rewards, Ref<Node> icon, Ref<Node> number) {
    constexpr float TitleHeight = 46, Margin = 8, NumberWidth = 88;
    int count = std::min<int>(rewards.size(), 3);
    for (int k = 0; k < count; ++k) {
        // For a card of 200 by 200 and two rewards, step is (200 - 46 - 8) / 2 = 73 and the width
        // would allow 200 - 88 - 16 = 96, so side is 73. The rows are centred at y = 17.5 and y =
        // -55.5, and the lower one ends at -92, which leaves the margin of 8 above the edge at
        // -100.
        float step = (node->Height() - TitleHeight - Margin) / float(count);
        float side = std::min(step, node->Width() - NumberWidth - 2 * Margin);
        float y = node->Height() / 2 - TitleHeight - step * (float(k) + 0.5f);
        Ref<Node> picture = icon->CopyInto(node), amount = number->CopyInto(node);
        picture->SetSize({side, side});
        // Picture and number are centred as a pair. With side 73 the picture reaches from -80.5 to
        // -7.5 and the number from there to 80.5.
        picture->SetAnchoredPosition({-NumberWidth / 2, y});
        // The position below is reckoned from the card's centre, so the copy must not keep
        // whatever anchors and pivot the original has.
        amount->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        amount->SetPivot({0.5f, 0.5f});
        amount->SetSize({NumberWidth, 40});
        amount->SetAnchoredPosition({side / 2, y});
        ShowSignInReward(rewards[k], picture, amount);
    }
}

// --- the window ------------------------------------------------------------------------------------------------------

void BrenvikSignInController::Open() {
    BrenvikQv6Layer::Open<BrenvikSignInController>(BeginnerSignInModel::GetUIPath() + "/BeginnerSignIn");
}

void BrenvikSignInController::Init() {
    GetItem<LocalizeTextMeshUi>("Root/Head/Title")->SetTerm("Brenvik_UI_sign_in_title");
    AddCells();

    // The host's button is only hidden, as its parent is where this game's own buttons are put.
    view.claim.node->SetActive(false);
    buttons.Bind(CreateFromTemplate(SignInButtons::TemplatePath, view.claim.node->Parent()));
    BindEvent(buttons.claim, &BrenvikSignInController::OnClaimClick);
    // It shares the handler of the claim button, which merely closes the window once today is
    // claimed.
    BindEvent(buttons.claimed, &BrenvikSignInController::OnClaimClick);
    BindEvent(buttons.twice, &BrenvikSignInController::OnDoubleClick);
    const Config<Brenvik::Shop>* table = BrenvikConfig::GameConfig().ShopConfig();
    // Without the table or the row, shop stays null: no price is bound, and Refresh keeps the
    // double button hidden, so OnDoubleClick can rely on shop.
    shop = table ? table->TryGetById(DoubleShopId) : nullptr;
    if (!shop) return;
    // The text is handed over as a function that holds the row and not the window.
    PriceLabel::Show(buttons.twiceText->GetTmpText(),
                     [row = shop] { return row->GetLocalizedPrice() + "  " + BrenvikText::Localize(DoubleTerm); });
}

// The last stands where the host shows its buildings.
void BrenvikSignInController::AddCells() {
    Ref<Node> large = view.lastDayItem.node;
    for (int day = 0; day < Days; ++day) {
        Ref<Node> cell = CreateFromTemplate(BeginnerSignInModel::GetResFolder() + "/BeginnerSignInItem",
                                            day + 1 < Days ? Ref<Node>(view.content) : large->Parent());
        cell->SetName(Format("Day{0}", day + 1));
        // The cards take no taps; claiming goes through the buttons below them.
        cell->Get<Button>()->Destroy();
        brenvikCells.push_back(cell->Add<BrenvikSignInCell>());
    }
    Ref<Node> last = brenvikCells.back()->node;
    last->SetSize(large->Size());
    // The large item's pivot need not be its centre, so the offset to the centre of its rectangle
    // is added. With a size of 200 by 100 and the pivot in the lower left corner, that is (100,
    // 50).
    last->SetLocalPosition(large->LocalPosition() + Vec3(large->LocalRect().Centre()));
    large->SetActive(false);
}

void BrenvikSignInController::Refresh() {
    using enum BrenvikSignInCell::State;
    // Claimed is tested first, so today's card changes from CanClaim to Claimed. With today at 3
    // and days 0 and 2 claimed, day 1 is Missed, day 3 CanClaim and the later ones Future.
    int today = Model::GetCurrentDayIndex();
    for (int day = 0; day < Days; ++day)
        brenvikCells[day]->Set(day, Model::GetRewards(day, 1),
                               Model::IsClaimed(day) ? Claimed
                               : day == today        ? CanClaim
                               : day < today         ? Missed
                                                     : Future);
    bool isClaimed = Model::IsTodayClaimed();
    buttons.claim.node->SetActive(!isClaimed);
    buttons.twice.node->SetActive(!isClaimed && shop);
    buttons.claimed.node->SetActive(isClaimed);
}

void BrenvikSignInController::OnOpenWindow(const UIWindowData& data) {
    UIBeginnerSignInController::OnOpenWindow(data);
    CrossDaysSystem::Instance().Register(this, &BrenvikSignInController::OnNewDay);
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventDailyGiftShow);
}

// Who comes back to it on the next morning is to see what he will get.
void BrenvikSignInController::OnNewDay() {
    // The list is emptied before AddCells appends to it, since Refresh finds a day's card by its
    // index. The old cards go at once, so they never stand beside the new ones of the same names.
    for (Ref<BrenvikSignInCell> cell : std::exchange(brenvikCells, {})) cell->node->DestroyNow();
    AddCells();
    Refresh();
}

bool BrenvikSignInController::OnBack() {
    Disappear();
    return true;
}

// --- claiming --------------------------------------------------------------------------------------------------------

Text BrenvikSignInController::ItemsToString(const List<ItemAmount>& items) {
    Text text = "";
    for (auto [id, count] : items) text = text + Format("[{0},{1}]", id, count);
    return text;
}

static void ReportSignInClaim(const SevenSignBase* row, const List<ItemAmount>& rewards, int multiple) {
    // Without a row there is no id to report; the claim itself goes on regardless.
    if (row)
        BrenvikBi::SendGameEvent(BrenvikEvent::GameEventDailyGiftGet, ToText(row->Id),
                                 BrenvikSignInController::ItemsToString(rewards), ToText(multiple));
}

void BrenvikSignInController::OnClaimClick() {
    // While a payment runs, a plain claim would hand out the same day a second time.
    if (paying) return;
    if (Model::IsTodayClaimed()) return Disappear();
    // The day is read once, before SignSuccess, so that the row, the rewards and the reason given
    // to the bag all speak of the same day.
    int day = Model::GetCurrentDayIndex();
    const SevenSignBase* row = Model::GetConfig(day);
    List<ItemAmount> rewards = Model::GetRewards(row, 1);
    ReportSignInClaim(row, rewards, 1);
    for (auto [id, count] : rewards)
        BrenvikItem::Bag::AddItem(id, count, BrenvikItem::Bag::ReasonCode::DailyBonus, ToText(day));
    Model::SignSuccess();
    EventDispatcherExtension::Invoke(GameEvent::SignRewardEvent());
    ShowGranted(rewards);
}

// The sign-in's system grants it with the payment, so that it doesn't depend on this window.
void BrenvikSignInController::OnDoubleClick() {
    // The flag is set only if today is still unclaimed, because the exchange is not reached
    // otherwise. A second tap finds it true and starts no second payment.
    if (Model::IsTodayClaimed() || std::exchange(paying, true)) return;
    const SevenSignBase* row = Model::GetConfig(Model::GetCurrentDayIndex());
    // The answer may come after the window is gone, so it holds a Ref and tests it before each
    // use. The row is fetched beforehand, so the report names the day on which the payment began.
    SevenSignSystem::Instance().BuyDouble(*shop, [window = Ref(this), row](bool paid, const List<ItemAmount>& granted) {
        if (window) window->paying = false;
        if (!paid) return;
        ReportSignInClaim(row, granted, 2);
        if (window && window->IsWindowOpened()) return window->ShowGranted(granted);
        // With no window there is no reward popup either, so the counters are told of each item
        // directly.
        for (auto [id, count] : granted) BrenvikCurrency::NotifyCurrencyChanged(id);
    });
}

void BrenvikSignInController::ShowGranted(const List<ItemAmount>& rewards) {
    // The calendar goes first, so that the reward popup does not open beneath it; SignClaim is
    // raised last.
    Disappear();
    BrenvikRewardPopup::Show(rewards);
    EventDispatcherExtension::Invoke(GameEvent::SignClaim());
}

}  // namespace second_game
