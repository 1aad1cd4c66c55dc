// Rows of the player's avatar and its wardrobe.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// The constants of dressing up; the first row counts.
struct TableDressConstConfig {
    int id{};
    int GameOutNPCRefreshTime{};
    Text MaleChangeClothesAction;
    Text FemaleChangeClothesAction;
    int NPCMoveSpeed{};
    int GameOutNPC{};
};

// A skeleton.
struct TableSkeletonConfig {
    int id{};
    Text skeletonData;
    Text skeletonMaterial;
};

// A part that can be worn.
struct TableBodySlotConfig {
    int id{};  // avatar part id
    Text name;
    Text remarks;  // for authors only
    int gender{};  // gender of the part
    Text set;      // suit that the part belongs to
    int type{};    // body slot kind
    int colour{};
    List<int> inColourArea;  // colour areas of the part
    List<int> correspondid;  // skeleton attachments of the part (correspond rows)
    Text narrowImage;        // small picture
    Text iconName;
    int takeOff{};  // can be taken off when not 0
};

// What a part hangs on the skeleton.
struct TableCorrespondConfig {
    int id{};
    Text remarks;  // for authors only
    Text skinName;
    Text attachmentName;
    Text image;
    Text slotNames;
    int colour{};
};

// What hangs on every avatar.
struct TableExtensionConfig {
    int id{};
    int correspondId{};  // extra skeleton attachment added to every avatar
    int gender{};
};

// Parts that can't be worn together.
struct TableConflictConfig {
    int id{};
    Text name;
    List<int> replacementRelationship;  // parts replaced when this one is worn
    int gender{};
    int Solution{};  // how the conflict is solved
};

// A colour for parts.
struct TableColourConfig {
    int id{};
    Text name;
    int type{};
    Text Colorscale;
    int gender{};
    int defaultColor{};  // default colour when not 0
};

// A suit.
struct TableSetConfig {
    int id{};
    Text setName;   // suit key
    Text showName;  // a text key
    int gender{};
    List<int> element;    // part ids of the suit
    Text setNarrowImage;  // small picture
    Text iconName;
    Text diamond;
};

// A page of the dress shop.
struct TableShopSetUpconfig {
    int id{};
    Text pageName;
    int shopType{};
    int pageTypeDelete{};
    int shopNum{};
    Text iconImage;
    Text iconName;
};

// A part in the dress shop.
struct TableDressShopConfig {
    int id{};      // avatar part id
    Text Comment;  // for authors only
    int shopType{};
    int gender{};
    int subType{};
    int sellpageId{};
    int quality{};
    int diamond{};     // price in gems
    int weights{};     // sort weight
    int sell{};        // on sale when not 0
    int DressOfSet{};  // suit that it belongs to
};

}  // namespace config
