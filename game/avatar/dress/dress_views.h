// The children of the wardrobe's window and of its cells.
#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/toggle.h"
#include "game/ui/bars/bar_views.h"
#include "game/ui/bindings/binding.h"

namespace avatar {

// What the cells of parts and of suits share.
struct DressItemView : View {
    Bound<Button> self{this, ""};
    // Told apart by position alone, so the order matters to whoever picks one by index.
    Bound<Node> qualityFrames[3]{{this, "__OrdinaryGroup"}, {this, "__CommonlyGroup"}, {this, "__RareGroup"}};
    Bound<Button> purchaseButton{this, "PurchaseButton"};
    // The path starts at the purchase button, not at the cell, so it leads to
    // PurchaseButton/BtnImage/__CurrencyImage. Members are built in the order they are declared,
    // so the button must stay above what hangs on it.
    Bound<Image> currencyImage{purchaseButton, "BtnImage/__CurrencyImage"};
    BoundText label{purchaseButton, "BtnImage/__Label"};
    Bound<Node> ownedText{this, "__OwnedText"};
    Bound<Node> checkImage{this, "__CheckImage"};
    Bound<Node> selectImage{this, "__SelectImage"};
};

// DressUIContext::ItemOf builds a DressNormalCell from this template for a shop row that isn't a
// suit and has a part config.
struct DressUINormalCellView : DressItemView {
    VIEW(DressUINormalCellView, "Prefabs/UI/DressUI/DressUINormalCell")
    Bound<Image> iconImage{this, "__IconImage"};
};

// ItemOf builds a DressSuitCell from this one for a row of type Suit, provided the suit has a
// config for the role's gender.
struct DressUISuitCellView : DressItemView {
    VIEW(DressUISuitCellView, "Prefabs/UI/DressUI/DressUISuitCell")
    Bound<Node> infrequentGroup{this, "__InfrequentGroup"};
    BoundText titleText{this, "TitleGroup/__TitleText"};
    Bound<Node> characterRoot{this, "__CharacterRoot"};
};

// Not a DressItemView, as a colour has no quality frames, purchase button or owned text. ColorsOf
// builds one for each colour of a group and keeps it for later pages.
struct DressUIChangeColorCellView : View {
    VIEW(DressUIChangeColorCellView, "Prefabs/UI/DressUI/DressUIChangeColorCell")
    Bound<Button> self{this, ""};
    Bound<Surface> iconImage{this, "BtnImage/__IconImage"};
    Bound<Node> selectImage{this, "BtnImage/__SelectImage"};
};

struct DressUILevel2ToogleView : View {
    VIEW(DressUILevel2ToogleView, "Prefabs/UI/DressUI/DressUILevel2Toogle")
    Bound<Toggle> self{this, ""};
    Bound<Image> iconImage{this, "Background/__IconImage"};
};

// The cupboard with its tabs, which the making of a figure has too.
struct DressCupboardView : View {
    VIEW(DressCupboardView, "dress/cupboard")
    Bound<Node> fittingTabs{this, "FittingToogleGroup"};
    // These six are looked up below fittingTabs, so the group must stay declared before them, and
    // hiding its node hides them all.
    Bound<Toggle> clothToogle{fittingTabs, "ClothToogle"};
    Bound<Toggle> pantsToogle{fittingTabs, "PantsToogle"};
    Bound<Toggle> shoesToogle{fittingTabs, "ShoesToogle"};
    Bound<Toggle> headDecoToogle{fittingTabs, "HeadDecoToogle"};
    Bound<Toggle> apronToogle{fittingTabs, "ApronToogle"};
    Bound<Toggle> faceDecoToogle{fittingTabs, "FaceDecoToogle"};
    Bound<Node> faceTabs{this, "FaceToogleGroup"};
    // Looked up below faceTabs, and a different toggle from faceToogleLeft, which belongs to the
    // left group.
    Bound<Toggle> faceToogle{faceTabs, "FaceToogle"};
    Bound<Toggle> eyeToogle{faceTabs, "EyeToogle"};
    Bound<Toggle> browToogle{faceTabs, "BrowToogle"};
    Bound<Toggle> mouseToogle{faceTabs, "MouseToogle"};
    Bound<Toggle> noseToogle{faceTabs, "NoseToogle"};
    Bound<Toggle> beardToogle{faceTabs, "BeardToogle"};
    Bound<Toggle> suitToogle{this, "LeftToogleGroup/SuitToogle"};
    Bound<Toggle> fittingToogle{this, "LeftToogleGroup/FittingToogle"};
    Bound<Toggle> hairStyleToogle{this, "LeftToogleGroup/HairStyleToogle"};
    Bound<Toggle> faceToogleLeft{this, "LeftToogleGroup/FaceToogleLeft"};
    Bound<Node> suitHeading{this, "SuitHeading"};
    Bound<Node> hairHeading{this, "HairHeading"};
    Bound<Node> normalCellScrollView{this, "NormalCellScrollView"};
    Bound<Node> contentNormal{normalCellScrollView, "Viewport/__ContentNormal"};
    Bound<Node> suitCellScrollView{this, "SuitCellScrollView"};
    Bound<Node> contentSuit{suitCellScrollView, "Viewport/__ContentSuit"};
    Bound<Node> bodyChangeColorGroup{this, "__BodyChangeColorGroup"};
    Bound<Node> contentColor{bodyChangeColorGroup, "ScrollView/Viewport/__ContentColor"};
};

struct DressUIView : CodeGenView {
    VIEW(DressUIView, "Prefabs/UI/DressUI/DressUI")
    Bound<Node> root{this, "Root/CharacterGroup/__Root"};
    // DressUIController::SetRolePos mounts the figure here in the Body shop and on root in the
    // others.
    Bound<Node> bigRoot{this, "Root/CharacterGroup/__BigRoot"};
    Bound<Button> closeButton{this, "Root/CloseButton"};
    // Must carry a DressCupboard, which the controller fetches when it wakes.
    Bound<Node> mainUI{this, "Root/MainUI"};
    // These views only bind children; the controller adds the HomeCoinNum and DiamondNum
    // components to their nodes.
    Nested<HomeCoinNumView> homeCoinNum{this, "Root/TopUI/HomeCoinNum"};
    Nested<DiamondNumView> diamondNum{this, "Root/TopUI/DiamondNum"};
};

}  // namespace avatar
