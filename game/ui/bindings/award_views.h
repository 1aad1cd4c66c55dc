// The panel that hands over an award.
#pragma once

#include "game/ui/bindings/binding.h"

namespace ui {

// Binding it also moves the panel to its parent's origin, through CentredView.
struct PublicGetAwardView : CentredView {
    VIEW(PublicGetAwardView, "Prefabs/UI/Common/PublicGetAward")
    Bound<Node, Image> self{this, ""};
    BoundText titleText{this, "__TitleText"};
    Bound<Node> awardTypeGroup{this, "__AwardTypeGroup"};
    // Searched from awardTypeGroup, not from the root, so that field must stay declared above this
    // one: members are built in the order of their declaration.
    Bound<Node> achievementCircleGroup{awardTypeGroup, "__AchievementCircleGroup"};
    Bound<Image> galleryAwardTypeImage{awardTypeGroup, "__GalleryAwardTypeImage"};
    BoundText descriptionText{this, "__DescriptionText"};
    Bound<Image> content{this, "goods/__Content"};
    Bound<Button, Image> acceptButton{this, "__AcceptButton"};
};

}  // namespace ui
