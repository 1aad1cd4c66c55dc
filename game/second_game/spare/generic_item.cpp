/*
 * Dresses a cell for an item: Fill hides the optional children, then shows an avatar's picture, an
 * icon alone, or an icon with a count. Hiding comes first because a cell that is used again would
 * otherwise keep the marks of its former item. Children are looked up by path and skipped when
 * absent, so one routine serves templates of different make.
 */
#include "game/second_game/spare/generic_item.h"

#include "engine/ui/image.h"
#include "game/core/utils/utils.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/reward_lists.h"

namespace second_game {

using Style = BrenvikGenericItem::Style;

static void SetActive(Ref<Node> cell, TextView path, bool active) {
    if (Ref<Node> child = cell->Find(path)) child->SetActive(active);
}

// A child without an Image is left untouched, not even switched on.
static void ShowImage(Ref<Node> cell, TextView path, Ref<Sprite> sprite) {
    Ref<Node> child = cell->Find(path);
    if (!child || !child->Get<Image>()) return;
    child->Get<Image>()->sprite = sprite;
    child->SetActive(true);
}

static void FillAvatar(Ref<Node> cell, int itemId) {
    if (Ref<Node> effects = cell->Find("Vfx")) {
        effects->SetActive(true);
        // The parent is on but its effects are all off, so that one can be shown later by
        // switching on that child alone.
        for (Ref<Node> effect : effects->Children()) effect->SetActive(false);
    }
    // Fill's list of hidden children leaves out "Icon", so it is hidden here. An avatar brings it
    // back below, a frame appears on "EndlessLive" instead, and an item without a row shows
    // neither.
    SetActive(cell, "Icon", false);
    const Config<Brenvik::Avatar>* table = BrenvikConfig::GameConfig().AvatarConfig();
    if (const Brenvik::Avatar* row = table ? table->GetById(itemId) : nullptr)
        ShowImage(cell, row->Type == AvatarType::Frame ? "EndlessLive" : "Icon",
                  AvatarSystem::GetStaticItemSprite(itemId));
}

static void ShowCount(Ref<Node> cell, const Brenvik::Item& row, int itemNum, Style style) {
    constexpr std::tuple<Style, TextView, TextView> Layouts[] = {
        // what bears the count, and the mark
        {Style::EndlessLive, "RewardBG", "EndlessLive"},
        {Style::BgX2, "DoubleTag", ""},
        {Style::Endless, "EndlessBanner", ""},
        {Style::Normal, "NumText", ""},
        {Style::LittleEndlessAndNormal, "NumText", "EndlessIcon"}};
    // EffectParam is read only for items of unlimited time, thanks to the order of the two tests.
    bool isMarked = row.IsUnlimitedTime() && row.EffectParam[0] != BrenvikItem::Life;
    if (style == Style::None) style = isMarked ? Style::Endless : Style::Normal;
    // The avatar styles have no row here, so with them the loop ends without showing a count.
    for (auto [its, bearer, mark] : Layouts) {
        if (its != style) continue;
        // The mark depends on the item, not on the style alone: LittleEndlessAndNormal shows
        // "EndlessIcon" for an unlimited item and only the number for others.
        if (!mark.empty()) SetActive(cell, mark, isMarked);
        SetActive(cell, bearer, true);
        // "NumText" is itself the label, while the other bearers hold theirs as a child, as in
        // "DoubleTag/NumText".
        if (Ref<Node> label = cell->Find(bearer == "NumText" ? Text(bearer) : Text(bearer) + "/NumText"))
            BrenvikLocalizeExtensions::SetText(label->Get<LocalizeTextMeshUi>(), RewardCountText(&row, itemNum, "×"));
    }
}

void BrenvikGenericItem::Fill(Ref<Node> trans, int itemId, int itemNum, Style style) {
    const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
    if (!trans || !row) return;
    for (TextView child : {"EndlessLive", "NumText", "EndlessIcon", "DoubleTag", "EndlessBanner", "RewardBG", "Vfx"})
        SetActive(trans, child, false);
    // The item's kind decides here, so an avatar ignores both the style and the count.
    if (row->ItemKind == Brenvik::ItemKind::Avatar) return FillAvatar(trans, itemId);
    ShowImage(trans, "Icon", ItemSprite(itemId));
    if (row->ItemKind != Brenvik::ItemKind::MixBox) ShowCount(trans, *row, itemNum, style);
}

Text BrenvikGenericItem::GetItemNumStr(int itemId, int itemNum) {
    const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
    // For an unlimited item itemNum plays no part; an unknown item falls through to the plain
    // count.
    return row && row->IsUnlimitedTime() ? Brenvik::Utils::FormatItemTimeStamp(row->EffectParam[1])
                                         : core::Utils::TimesText(itemNum);
}

}  // namespace second_game
