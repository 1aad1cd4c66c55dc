// The window in which the player makes their figure.
#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/toggle.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/bound_scroll_view.h"

namespace ui {

// The board behind the name step.
struct UI_PopBoard_bgView : CodeGenView {};

// The role-creation window.
struct CreateRoleUIView : CodeGenView {
    // The window has three steps under Root: sex, appearance and name. The sex step has a next
    // button, the appearance step has return, next and random, and the name step has return,
    // random and finish.
    PLANNED_VIEW(CreateRoleUIView, "Prefabs/UI/*/CreateRoleUI")
    Bound<Node, Image, Canvas> self{this, ""};
    Bound<Node> characterGroup{this, "Root/__CharacterGroup"};
    // Not the window's own Root node: its full path is Root/__CharacterGroup/__Root.
    Bound<Node> root{characterGroup, "__Root"};
    Bound<Node> bigRoot{characterGroup, "__BigRoot"};
    Bound<Node> selectSex{this, "Root/__SelectSex"};
    Bound<Node> sexCharacterRoot{selectSex, "__SexCharacterRoot"};
    Bound<Toggle> femaleToggle{selectSex, "SexToggleGroup/FemaleToggle"};
    Bound<Toggle> maleToggle{selectSex, "SexToggleGroup/MaleToggle"};
    // The appearance step has a NextButton too. The step each one starts from keeps them apart.
    Bound<Button> selectSexNextButton{selectSex, "NextButton"};
    Bound<Node> selectAppearance{this, "Root/__SelectAppearance"};
    Bound<Node> mainUI{selectAppearance, "__MainUI"};
    // "Toogle" is how these node names are spelled, while the sex step uses "Toggle". Respelling
    // the string would look for another node.
    Bound<Toggle> clothToogle{mainUI, "FittingToogleGroup/ClothToogle"};
    Bound<Toggle> pantsToogle{mainUI, "FittingToogleGroup/PantsToogle"};
    Bound<Toggle> shoesToogle{mainUI, "FittingToogleGroup/ShoesToogle"};
    Bound<Toggle> headDecoToogle{mainUI, "FittingToogleGroup/HeadDecoToogle"};
    Bound<Toggle> apronToogle{mainUI, "FittingToogleGroup/ApronToogle"};
    Bound<Toggle> faceDecoToogle{mainUI, "FittingToogleGroup/FaceDecoToogle"};
    // One of six toggles for parts of the face. The left-hand tab for the face is another toggle,
    // faceToogleLeft.
    Bound<Toggle> faceToogle{mainUI, "FaceToogleGroup/FaceToogle"};
    Bound<Toggle> eyeToogle{mainUI, "FaceToogleGroup/EyeToogle"};
    Bound<Toggle> browToogle{mainUI, "FaceToogleGroup/BrowToogle"};
    Bound<Toggle> mouseToogle{mainUI, "FaceToogleGroup/MouseToogle"};
    Bound<Toggle> noseToogle{mainUI, "FaceToogleGroup/NoseToogle"};
    Bound<Toggle> beardToogle{mainUI, "FaceToogleGroup/BeardToogle"};
    // Brings its own viewport and content members, found as Viewport and Content.
    BoundScrollView normalCellScrollView{mainUI, "NormalCellScrollView"};
    // The cells' container is called __ContentNormal, so it needs its own binding; the scroll
    // view's content member looks for Content instead. The suit and colour lists follow the same
    // pattern.
    Bound<Node> contentNormal{normalCellScrollView, "Viewport/__ContentNormal"};
    BoundScrollView suitCellScrollView{mainUI, "SuitCellScrollView"};
    Bound<Node> contentSuit{suitCellScrollView, "Viewport/__ContentSuit"};
    Bound<Toggle> suitToogle{mainUI, "LeftToogleGroup/SuitToogle"};
    Bound<Toggle> fittingToogle{mainUI, "LeftToogleGroup/FittingToogle"};
    Bound<Toggle> hairStyleToogle{mainUI, "LeftToogleGroup/HairStyleToogle"};
    Bound<Toggle> faceToogleLeft{mainUI, "LeftToogleGroup/FaceToogleLeft"};
    // Holds the colour list and the two tip images at its ends.
    Bound<Node> bodyChangeColorGroup{mainUI, "__BodyChangeColorGroup"};
    Bound<Image> upTip{bodyChangeColorGroup, "__UpTip"};
    Bound<Image> bottomTip{bodyChangeColorGroup, "__BottomTip"};
    BoundScrollView scrollView{bodyChangeColorGroup, "ScrollView"};
    Bound<Node> contentColor{scrollView, "Viewport/__ContentColor"};
    Bound<Node> rightUI{selectAppearance, "__RightUI"};
    Bound<Node> appearanceCharacterRoot{rightUI, "__AppearanceCharacterRoot"};
    Bound<Button> selectAppearanceReturnButton{rightUI, "ReturnButton"};
    Bound<Button> selectAppearanceNextButton{rightUI, "NextButton"};
    Bound<Button> selectAppearanceRandomButton{rightUI, "RandomButton"};
    // Bound as an Image, where the other two steps are plain Nodes.
    Bound<Image> selectName{this, "Root/__SelectName"};
    // The nested view binds nothing itself, so this fixes just the place of the board.
    Nested<UI_PopBoard_bgView> uiPopBoardBg{selectName, "BGGroup/UI_PopBoard_bg"};
    Bound<Button> selectNameRandomButton{selectName, "RandomButton"};
    Bound<Button> finishButton{selectName, "FinishButton"};
    Bound<Button> selectNameReturnButton{selectName, "ReturnButton"};
};

}  // namespace ui
