// The decoration shop's button, its window with a display for each theme, and the look at one of them in the town.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/decoration_shop/decoration_shop_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/town_preview_window.h"

namespace events::decoration_shop {

// The way into the shop from the home screen. It is built only by Create, which returns no node
// for a closed event, so callers must expect null.
class DecorationShopButtonController : public EventButton {
    COMPONENT(DecorationShopButtonController)
public:
    // None while the shop is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Shop(); }
    void OnTap() override;
};

// The display of one theme. It acts on the copy it got in the last Refresh, so Refresh has to run
// before a tap can mean anything.
class DecorationShopCell : public Component {
    COMPONENT(DecorationShopCell)
public:
    void Refresh(const DecorationShopModel::DecorationShopUIModel& model);

    void Created() override;

private:
    struct CellView : View {
        VIEW(CellView, "decoration_shop/display")
        Bound<Button> button{this, ""};
        Bound<Animator> animator{this, ""};
        Bound<Image> icon{this, "IconGroup/Icon"};
        Bound<LocalizeTextMeshUi> name{this, "NameText"};
        // The numbers in these paths aren't the enum's values: State1 shows Selected (2), State2
        // Unowned (0) and State3 Owned (1).
        Bound<Node> selected{this, "State1"}, unowned{this, "State2"}, owned{this, "State3"};
        Bound<Button> search{this, "SearchButton"};
    };

    void OnTap();
    void OnPreviewClick();

    CellView view;
    DecorationShopModel::DecorationShopUIModel theme;
};

// The shop's window. It keeps its cells but no list of themes, and asks the model for them on each
// RefreshUI.
class DecorationShopController : public EventWindow {
    COMPONENT(DecorationShopController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    // The close button comes here too, so both ways out finish the guide and the popup stage.
    bool OnBack() override;

private:
    struct ShopView : View {
        VIEW(ShopView, "Prefabs/UI/Activities/DecorationShop/DecorationShop")
        Bound<Label> time{this, "Root/TimerGroup/Text"};
        Bound<Node> displays{this, "Root/MainGroup"};
        Bound<Button> close{this, "Root/CloseButton"}, buy{this, "Root/BuyButton"};
        // Its path starts at the buy button, so buy must be declared before it: members are
        // initialised in the order of declaration.
        Bound<Label> price{buy, "Label"};
    };

    void PrivateAwake() override;
    void Refresh();
    void OnBuy();

    ShopView view;
    // In the order of the themes. Refresh adds to it where a cell is lacking and takes none away.
    List<Ref<DecorationShopCell>> cells;
};

// The look at one theme in the town, between Open, which starts the preview, and LeadBack, which
// ends it.
class DecorationShopPreviewController : public TownPreviewWindow {
    COMPONENT(DecorationShopPreviewController)
public:
    static void Open(const DecorationShopModel::DecorationShopUIModel& model);

private:
    void LeadBack() override;

    DecorationShopModel::DecorationShopUIModel theme;
};

}  // namespace events::decoration_shop
