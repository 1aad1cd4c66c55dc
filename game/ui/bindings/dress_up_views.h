// The dress-up window and the cells of its shop.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/toggle.h"
#include "game/ui/bars/bar_views.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/bound_scroll_view.h"

namespace ui {

// One colour cell of the dress-up colour list.
struct DressUIChangeColorCellView : CodeGenView {
    // The folder is written out, as in the other views of this header, so this path is literal.
    PLANNED_VIEW(DressUIChangeColorCellView, "Prefabs/UI/DressUI/DressUIChangeColorCell")
    Bound<Button, Image, Animator> self{this, ""};
    // BtnImage is just a step on the way here and is not bound itself.
    Bound<Image> iconImage{this, "BtnImage/__IconImage"};
    Bound<Image> selectImage{this, "BtnImage/__SelectImage"};
};

// One second-level tab toggle of the dress-up shop.
struct DressUILevel2ToogleView : CodeGenView {
    PLANNED_VIEW(DressUILevel2ToogleView, "Prefabs/UI/DressUI/DressUILevel2Toogle")
    Bound<Toggle> self{this, ""};
    Bound<Image> iconImage{this, "Background/__IconImage"};
};

// One single-item cell of the dress-up shop.
struct DressUINormalCellView : CodeGenView {
    PLANNED_VIEW(DressUINormalCellView, "Prefabs/UI/DressUI/DressUINormalCell")
    Bound<Button> self{this, ""};
    // The look of the cell is split over three groups, each with its own background, and of these
    // just the rare one has a light. Nothing here makes them exclusive, so the code that fills a
    // cell must choose one and hide the others, above all when a cell is reused.
    Bound<Node> ordinaryGroup{this, "__OrdinaryGroup"};
    Bound<Image> uibgOrdinary{ordinaryGroup, "__UIBG_Ordinary"};
    Bound<Node> commonlyGroup{this, "__CommonlyGroup"};
    Bound<Image> uibgCommonly{commonlyGroup, "__UIBG_Commonly"};
    Bound<Node> rareGroup{this, "__RareGroup"};
    Bound<Image> uibgRare{rareGroup, "__UIBG_Rare"};
    Bound<Image> uibgLight{rareGroup, "__UIBG_Light"};
    Bound<Button> purchaseButton{this, "PurchaseButton"};
    Bound<Image> currencyImage{purchaseButton, "BtnImage/__CurrencyImage"};
    // The price label and the currency image both sit inside the button, while ownedText lies
    // outside it. The owned mark can thus be shown without the button.
    BoundText label{purchaseButton, "BtnImage/__Label"};
    BoundText ownedText{this, "__OwnedText"};
    Bound<Image> checkImage{this, "__CheckImage"};
    Bound<Image> selectImage{this, "__SelectImage"};
    Bound<Image> iconImage{this, "__IconImage"};
};

// One suit cell of the dress-up shop.
struct DressUISuitCellView : CodeGenView {
    PLANNED_VIEW(DressUISuitCellView, "Prefabs/UI/DressUI/DressUISuitCell")
    Bound<Button> self{this, ""};
    Bound<Node> ordinaryGroup{this, "__OrdinaryGroup"};
    Bound<Image> uibgOrdinary{ordinaryGroup, "__UIBG_Ordinary"};
    // The title is repeated inside the ordinary, commonly and rare groups under the same path, so
    // a suit's name must be written to the text of the group that is shown.
    BoundText ordinaryGroupTitleText{ordinaryGroup, "TitleGroup/__TitleText"};
    Bound<Node> commonlyGroup{this, "__CommonlyGroup"};
    Bound<Image> uibgCommonly{commonlyGroup, "__UIBG_Commonly"};
    BoundText commonlyGroupTitleText{commonlyGroup, "TitleGroup/__TitleText"};
    Bound<Node> rareGroup{this, "__RareGroup"};
    Bound<Image> uibgRare{rareGroup, "__UIBG_Rare"};
    Bound<Image> uibgLight{rareGroup, "__UIBG_Light"};
    BoundText rareGroupTitleText{rareGroup, "TitleGroup/__TitleText"};
    // The fourth group, which single-item cells do not have. It binds a background but neither a
    // title nor a light, so code that runs over the groups cannot expect a title in each.
    Bound<Node> infrequentGroup{this, "__InfrequentGroup"};
    Bound<Image> uibgInfrequent{infrequentGroup, "__UIBG_Infrequent"};
    // Takes the place of the single-item cell's iconImage: a suit cell offers a node for a figure
    // rather than an icon to set.
    Bound<Node> characterRoot{this, "__CharacterRoot"};
    Bound<Button> purchaseButton{this, "PurchaseButton"};
    // Bound as a Button inside another Button, where the single-item cell merely passes through
    // BtnImage. A click handler has to be put on the intended one of the two.
    Bound<Button> btnImage{purchaseButton, "BtnImage"};
    Bound<Image> currencyImage{btnImage, "__CurrencyImage"};
    BoundText label{btnImage, "__Label"};
    BoundText ownedText{this, "__OwnedText"};
    Bound<Image> checkImage{this, "__CheckImage"};
    Bound<Image> selectImage{this, "__SelectImage"};
};

// The dress-up window.
struct DressUIView : CodeGenView {
    PLANNED_VIEW(DressUIView, "Prefabs/UI/DressUI/DressUI")
    Bound<Node, Image> self{this, ""};
    // Unlike in the role-creation window, the character nodes are bound straight from the view
    // with their full paths.
    Bound<Node> root{this, "Root/CharacterGroup/__Root"};
    Bound<Node> bigRoot{this, "Root/CharacterGroup/__BigRoot"};
    Bound<Button> closeButton{this, "Root/CloseButton"};
    Bound<Button> shareButton{this, "Root/ShareButton"};
    // The toggles, lists and colour group have the same member names as in CreateRoleUIView, but
    // sit under Root/MainUI instead of Root/__SelectAppearance/__MainUI. The two structs have no
    // common base that holds these members, so a toggle added to one has to be added to the other
    // by hand.
    Bound<Toggle> clothToogle{this, "Root/MainUI/FittingToogleGroup/ClothToogle"};
    Bound<Toggle> pantsToogle{this, "Root/MainUI/FittingToogleGroup/PantsToogle"};
    Bound<Toggle> shoesToogle{this, "Root/MainUI/FittingToogleGroup/ShoesToogle"};
    Bound<Toggle> headDecoToogle{this, "Root/MainUI/FittingToogleGroup/HeadDecoToogle"};
    Bound<Toggle> apronToogle{this, "Root/MainUI/FittingToogleGroup/ApronToogle"};
    Bound<Toggle> faceDecoToogle{this, "Root/MainUI/FittingToogleGroup/FaceDecoToogle"};
    Bound<Toggle> faceToogle{this, "Root/MainUI/FaceToogleGroup/FaceToogle"};
    Bound<Toggle> eyeToogle{this, "Root/MainUI/FaceToogleGroup/EyeToogle"};
    Bound<Toggle> browToogle{this, "Root/MainUI/FaceToogleGroup/BrowToogle"};
    Bound<Toggle> mouseToogle{this, "Root/MainUI/FaceToogleGroup/MouseToogle"};
    Bound<Toggle> noseToogle{this, "Root/MainUI/FaceToogleGroup/NoseToogle"};
    Bound<Toggle> beardToogle{this, "Root/MainUI/FaceToogleGroup/BeardToogle"};
    BoundScrollView normalCellScrollView{this, "Root/MainUI/NormalCellScrollView"};
    // The container has its own name, so the content member of BoundScrollView, which looks for
    // Content, does not stand for it.
    Bound<Node> contentNormal{normalCellScrollView, "Viewport/__ContentNormal"};
    BoundScrollView suitCellScrollView{this, "Root/MainUI/SuitCellScrollView"};
    Bound<Node> contentSuit{suitCellScrollView, "Viewport/__ContentSuit"};
    Bound<Toggle> suitToogle{this, "Root/MainUI/LeftToogleGroup/SuitToogle"};
    Bound<Toggle> fittingToogle{this, "Root/MainUI/LeftToogleGroup/FittingToogle"};
    Bound<Toggle> hairStyleToogle{this, "Root/MainUI/LeftToogleGroup/HairStyleToogle"};
    // Picks the face section in the left-hand tabs; faceToogle above is one entry within that
    // section's group.
    Bound<Toggle> faceToogleLeft{this, "Root/MainUI/LeftToogleGroup/FaceToogleLeft"};
    Bound<Node> bodyChangeColorGroup{this, "Root/MainUI/__BodyChangeColorGroup"};
    Bound<Image> upTip{bodyChangeColorGroup, "__UpTip"};
    Bound<Image> bottomTip{bodyChangeColorGroup, "__BottomTip"};
    BoundScrollView scrollView{bodyChangeColorGroup, "ScrollView"};
    Bound<Node> contentColor{scrollView, "Viewport/__ContentColor"};
    // The two counters are whole views placed in the window, so their inner nodes are reached
    // through them.
    Nested<HomeCoinNumView> homeCoinNum{this, "Root/TopUI/HomeCoinNum"};
    Nested<DiamondNumView> diamondNum{this, "Root/TopUI/DiamondNum"};
};

}  // namespace ui
