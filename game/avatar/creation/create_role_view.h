// The children of the window in which a player makes his figure.
#pragma once

#include "engine/ui/input_field.h"
#include "game/avatar/dress/dress_cupboard.h"

namespace avatar {

// A path counts from the node named before it, so maleToggle sits at
// Root/__SelectSex/SexToggleGroup/MaleToggle, and a panel that is moved in the prefab needs only
// its own path changed.
struct CreateRoleUIView : View {
    VIEW(CreateRoleUIView, "Prefabs/UI/DressUI/CreateRoleUI")
    Bound<Node> characterGroup{this, "Root/__CharacterGroup"};
    // Stage of the gender and name pages. The pages move its parent between their places, so
    // characterGroup's path holds only until the first page is shown.
    Bound<Node> root{characterGroup, "__Root"};
    // Stage of the appearance page; Present leaves just one of the two active.
    Bound<Node> bigRoot{characterGroup, "__BigRoot"};

    Bound<Node> selectSex{this, "Root/__SelectSex"};
    Bound<Node> sexCharacterRoot{selectSex, "__SexCharacterRoot"};
    Bound<Toggle> femaleToggle{selectSex, "SexToggleGroup/FemaleToggle"};
    Bound<Toggle> maleToggle{selectSex, "SexToggleGroup/MaleToggle"};
    Bound<Button> selectSexNextButton{selectSex, "NextButton"};

    Bound<Node> selectAppearance{this, "Root/__SelectAppearance"};
    Bound<DressCupboard> mainUI{selectAppearance, "__MainUI"};
    Bound<Node> rightUI{selectAppearance, "__RightUI"};
    Bound<Node> appearanceCharacterRoot{rightUI, "__AppearanceCharacterRoot"};
    Bound<Button> selectAppearanceReturnButton{rightUI, "ReturnButton"};
    Bound<Button> selectAppearanceNextButton{rightUI, "NextButton"};
    Bound<Button> selectAppearanceRandomButton{rightUI, "RandomButton"};

    Bound<Node> selectName{this, "Root/__SelectName"};
    Bound<Node> nameCharacterRoot{selectName, "__NameCharacterRoot"};
    // CreateNamePage writes here through ShowName, which keeps the page's own copy of the name
    // equal.
    Bound<InputField> input{selectName, "InputField"};
    Bound<Button> selectNameRandomButton{selectName, "RandomButton"};
    Bound<Button> finishButton{selectName, "FinishButton"};
    Bound<Button> selectNameReturnButton{selectName, "ReturnButton"};
};

}  // namespace avatar
