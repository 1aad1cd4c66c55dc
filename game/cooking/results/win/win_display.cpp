/*
 * Fills the window's nodes from the level, its win and the events. What is shown here also serves
 * later steps: bars put up through ShowBar, and widgets that name a target, enter flightTargets,
 * from which GetResTransform answers where a resource flies. Event rows are kept in eventRows,
 * from which the video's offer reads. So win has to be set before ShowLevelRewards, and the
 * level's own rows have to be shown before ShowEventRows, which counts the active ones to decide
 * how far they shrink.
 */
#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/results/win/extra_model_exp_progress_bar.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/core/utils/utils.h"
#include "game/progress/bars/currency_bars.h"

namespace cooking {

constexpr int WinRowsAtFullSize = 4;  // more of them shrink together

static void ShowWinReward(const WinRewardView& row, int64_t amount) {
    row.Root()->SetActive(true);
    row.amount->SetText(Utils::FormatNumber(amount));
}

void LevelWinUIController::ShowLevel() {
    const cooking::LevelCollection& level = *LevelCollection;
    bool isChallenge = level.IsExtraMode();
    view.character->SetActive(!isChallenge);
    view.stars->SetActive(!isChallenge);
    view.challenger->SetActive(isChallenge);
    view.trophy->SetActive(isChallenge);
    ShowStars(*view.stars);

    view.level->SetText(Format("{0} · {1}", LevelTitle(), Localized(level.WorldMapConfig->MapName)));
    view.bestCombo->node->Parent()->SetActive(level.ComboMgr->MaxComboRecord > 0);
    view.bestCombo->SetText(Utils::TimesText(level.ComboMgr->MaxComboRecord));
    view.guests->SetText(ToText(level.LevelResult.ServeCustomerCount));
    // What filled the bar, of which the coins are a part.
    bool hasTakings = level.CopyConfig.LevelPassType == LevelPassType::Coin && !isChallenge;
    view.takings->SetText(Utils::FormatNumber(level.LevelResult.CurrentScore));
    // Takings and guests share the place of one figure: exactly one of them shows. A challenge
    // shows its guests even where coins decide the level.
    view.takings->node->Parent()->SetActive(hasTakings);
    view.guests->node->Parent()->SetActive(!hasTakings);
}

// Adds the bar's component to the node at run time, so it is meant to be called once per node. The
// icon's node becomes the place that this resource flies to.
template <class Bar>
void LevelWinUIController::ShowBar(Ref<Node> barNode, ResourceId resource) {
    barNode->SetActive(true);
    Ref<Bar> bar = barNode->Add<Bar>();
    bar->HideAdd();
    flightTargets[resource] = bar->Icon()->node;
}

void LevelWinUIController::ShowLevelRewards() {
    ShowBar<HomeCoinNum>(view.coinBar, ResourceId::Coin);
    ShowWinReward(*view.coins, win->RewardCoinsBeforeVideo);
    // At most one kind of key has its bar here. The bar shows even when the win gave no keys,
    // while the row needs at least one.
    if (win->KeyKind == ResourceId::Key) {
        ShowBar<KeyNum>(view.keyBar, ResourceId::Key);
        if (win->Keys > 0) ShowWinReward(*view.keys, win->Keys);
    } else if (win->KeyKind == ResourceId::NewKey) {
        ShowBar<NewKeyNum>(view.newKeyBar, ResourceId::NewKey);
        if (win->Keys > 0) ShowWinReward(*view.newKeys, win->Keys);
    }
}

void LevelWinUIController::ShowChallengeRewards() {
    ShowBar<GachaNum>(view.gachaBar, ResourceId::GachaCoin);
    view.challengeBar->SetActive(true);
    challengeBar = view.challengeBar->Add<ExtraModelExpProgressBar>();
    // These amounts come from the map's configuration, not from win. The video's offer for a
    // challenge starts its count from the same ExtraLevelReward.
    ShowWinReward(*view.gachaCoins, LevelCollection->WorldMapConfig->ExtraLevelReward);
    ShowWinReward(*view.experience, LevelCollection->WorldMapConfig->ExtraLevelExp);
}

// --- of events -------------------------------------------------------------------------------------------------------

// It stands before the one that it is a copy of, which stays hidden.
static Ref<Node> CopyForEvent(Ref<Node> pattern, TextView name) {
    Ref<Node> copy = pattern->Copy();
    copy->SetName(name);
    // Taking the pattern's own index pushes the pattern one place on, so several copies stand in
    // the order in which they were made.
    copy->SetSiblingIndex(pattern->SiblingIndex());
    copy->SetActive(true);
    return copy;
}

void LevelWinUIController::ShowEventRows() {
    for (WinRow name : ValuesOf<WinRow>()) {
        // An event may have no entry at all, or an entry that answers with nothing for this level.
        // Both leave the row out.
        const auto* ask = WinEntries::Instance().Rows.Find(name);
        std::optional<WinReward> reward = ask ? (*ask)(*LevelCollection) : std::nullopt;
        if (!reward) continue;
        WinRewardView row;
        row.Bind(CopyForEvent(view.eventRow->Root(), NameOf(name)));
        row.icon->sprite = reward->icon;
        ShowWinReward(row, reward->amount);
        eventRows[name] = {*reward, row.icon.node, row.amount};
    }

    // Only active rows count, so the hidden pattern and rewards that this win lacks take no room.
    int rows = int(std::ranges::count_if(view.rewards->Children(), [](Ref<Node> row) { return row->IsActive(); }));
    // Six rows give a spread of 1.5: the group becomes 1.5 times as wide and is drawn at two
    // thirds, so it fills the same width as before. Up to four rows the spread stays 1.
    float spread = std::max(1.0f, float(rows) / WinRowsAtFullSize);
    view.rewards->SetWidth(view.rewards->Width() * spread);
    view.rewards->SetLocalScale(1 / spread);
}

void LevelWinUIController::AddEventBars() {
    for (WinBar name : ValuesOf<WinBar>()) {
        const auto* create = WinEntries::Instance().Bars.Find(name);
        if (!create) continue;
        Ref<Node> place = CopyForEvent(view.eventBar, NameOf(name));
        // The creator needs a node to build on, so the copy is made first and hidden again if no
        // bar comes of it.
        std::optional<WinWidget> bar = (*create)(place);
        place->SetActive(bar.has_value());
        if (bar) Keep(*bar);
    }
}

void LevelWinUIController::AddPendants() {
    List<Ref<Node>> free{view.firstPendant, view.secondPendant, view.thirdPendant};
    for (EActivityType type : InGameActivityButtonList()) {
        const auto* create = WinEntries::Instance().Pendants.Find(type);
        if (!create || free.empty()) continue;
        // A place is used up only when a pendant really comes. If the first type makes one and the
        // second declines, the third type gets secondPendant. Once all three are taken, the
        // remaining types are passed over.
        if (std::optional<WinWidget> pendant = (*create)(free.front(), *LevelCollection)) {
            Keep(*pendant);
            free.RemoveAt(0);
        }
    }
}

void LevelWinUIController::Keep(const WinWidget& widget) {
    if (widget.target) flightTargets.Add(widget.receives, widget.target);
    if (widget.isAnimating) pendantMotions.push_back(widget.isAnimating);
}

}  // namespace cooking
