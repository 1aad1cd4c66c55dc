// The cards on the shelf of premium sets.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/task.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/deco/premium/ui_premium_special_item.h"
#include "game/ui/lists/table_view.h"

namespace deco {

// Created wires the buttons once, and Init may run many times, because the table reuses cards for
// other sets as the shelf scrolls.
class UIPremiumDecorationItem : public TableViewCell {
    COMPONENT(UIPremiumDecorationItem)
public:
    static constexpr const char* TemplatePath = "Prefabs/UI/UIPremiumDecoration/DecorationItem";

    void Init(const UIPremiumSpecialItem& set);
    // False until Init has run, so OnClaim can call it on an empty card.
    bool IsEnableGetReward() const { return specialItem && specialItem->IsClaimable(); }
    void Created() override;

private:
    struct SetView : View {
        // The same path as the template the shop creates the card from, so the paths below start
        // at the card's root.
        VIEW(SetView, UIPremiumDecorationItem::TemplatePath)
        Bound<LocalizeTextMeshUi> title{this, "Title"};
        Bound<Image> icon{this, "Icon"};
        Bound<Button> preview{this, "PreviewBtn"};
        Bound<Node> toGet{this, "StatesGroup/ToGetState"};
        // Play and tip lie under toGet and disappear with it, so Init switches the group alone.
        // The claim button depends on claimable in the same way.
        Bound<Button> play{toGet, "ToGetBtn"};
        Bound<LocalizeTextMeshUi> tip{toGet, "TipBox/Input/Image/Text2"};
        Bound<Node> claimable{this, "StatesGroup/ClaimState"};
        Bound<Button> claim{claimable, "ClaimBtn"};
        Bound<Node> claimed{this, "StatesGroup/ClaimCheckState"};
    };

    void OnPlay();
    void OnClaim();
    void OnPreview();
    // These outlive the card and its window.
    static Task<> focusToBuildingItemAsync(UIPremiumSpecialItem set);
    // Also awaited by focusToBuildingItemAsync, which must not go on until the items stand.
    static Task<> ChangeBuilding(UIPremiumSpecialItem set);

    SetView view;
    // Empty until Init. OnPlay and OnPreview read it without asking, so a card needs its set
    // before it can be clicked.
    std::optional<UIPremiumSpecialItem> specialItem;
};

// The last card, which promises more.
class UIPremiumDecorationCSItem : public TableViewCell {
    // Has nothing to fill in, and the shop skips Init for it.
    COMPONENT(UIPremiumDecorationCSItem)
public:
    static constexpr const char* TemplatePath = "Prefabs/UI/UIPremiumDecoration/DecorationCSItem";
};

}  // namespace deco
