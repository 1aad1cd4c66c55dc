/*
 * Feeds every bar on each change, the hidden ones too, so the one that a new count brings up is
 * already right. Created has to gather the bars first, and Init has to set the level before
 * SetCount looks up a row.
 */
#include "game/cooking/screens/combo_bars.h"

#include "engine/motion/animator.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/level_collection.h"

namespace cooking {

void ComboBars::Created() {
    for (int number = 1; number <= GameCommonConst::C_MaxComboUICount; ++number) {
        Ref<Node> bar = node->Find(Format("ComboSlider_{0}", number));
        ComboUIs.push_back({bar->Get<Slider>(), bar->Find("ComboTimeGroup/BgImage/ComboTimeText")->Get<Label>()});
    }
}

void ComboBars::Init(Ref<LevelCollection> levelCollection) {
    level = levelCollection;
    node->Get<Animator>()->Play("ComboIdle");
}

void ComboBars::SetCount(int count) {
    const ComboConfig* row = level->GetComboConfig(count);
    // A count that has no row falls back to the first bar.
    int shown = row ? row->ComboSlider : 1;
    int number = 0;
    for (const ComboUI& bar : ComboUIs) {
        // Bars are numbered from 1: with shown at 3, the entry at index 2 turns active and the
        // others go off.
        bar.ComboProgressSlider->node->SetActive(++number == shown);
        bar.ComboCountText->text = ToText(count);
    }
}

void ComboBars::SetProgress(float share) {
    for (const ComboUI& bar : ComboUIs) bar.ComboProgressSlider->SetValue(share);
}

}  // namespace cooking
