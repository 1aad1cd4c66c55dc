// Rows of what the player builds in the town: worlds have areas, areas stages, stages nodes, and nodes take items.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct TableWorlds {
    int id{};
    List<int> areaIds;  // area ids of the world, in order
};

struct TableAreas {
    int id{};
    List<int> mapIds;  // map ids tied to the area (downloads, area of a map)
    bool isShowArea{};
    Text comment;       // for authors only
    float darkColor{};  // colour factor of the area while it is masked (1 otherwise)
    List<int> stages;
    int nextAreaId{};
    int storyId{};
    int isDefaultUnlock{};  // unlocked from the start when greater than 0 and the area has no saved state
    Text areaName;          // a text key
    Text icon;
    float previewScale{};
};

struct TableStages {
    int id{};
    Text beizhu;  // for authors only
    int nextStageId{};
    List<int> nodes;
    int npcCheckCD{};       // interval between two people spawn checks of the stage
    List<int> npcCountMax;  // maximum number of people, indexed by the device quality level
    List<int> npcPoints;
};

// A place where an item is built.
struct TableNodes {
    int id{};
    Text comment;             // for authors only
    Text title;               // a text key
    bool ownDefault{};        // owned from the start
    List<int> dependNodeIds;  // nodes that must be built first (a node with any stays locked)
    int type{};
    int defaultOwned{};  // owned from the start when not 0 (tested when buying)
    int icon{};
    int costKeyType{};  // resource kind paid for the node
    int price{};
    int defaultItem{};   // item shown before a choice is made
    List<int> itemList;  // item ids that can be placed on the node
    int animationType{};
    int suggestLevel{};  // suggestion order: the node with the lowest value is suggested first
    float cameraFocus{};
    float cameraFocusPad{};
};

// A building.
struct TableItem {
    int id{};
    Text comment;  // for authors only
    Text name;     // a text key
    Text buildingIcon;
    Text battlePassActivityName;  // the kind of event whose pass grants it, if any
    int source{};                 // how the item is obtained (source kind)
    Text sourceParam;
    int qualityLevel{};
    int cornerTag{};
    int openResource{};  // resource id that pays for the item
    int price{};         // price in that resource
    Text BuildingInArea;
};

// Where an item stands.
struct DecoItemPosConfig {
    int decoType{};
    Text itemId;
    float x{};
    float y{};
    float z{};  // also orders the items
};

// A premium item.
struct TableSpecial {
    int id{};
    Text name;  // a text key
    Text icon;
    Text rewardItem;  // reward text of the premium decoration item
    int cameraScale{};
};

// The theme that a live event gives an area.
struct TableActivityAreaStage {
    int id{};
    int themeid{};
    int areaId{};
    bool isShowArea{};
    Text name;  // a text key
    Text stageIcon;
    Text activityName;  // the kind of event that owns it, if any
    int stageid{};
    List<int> item_group;  // ids of the buildings granted or shown by the stage
    List<int> npcPoints;
};

// A festival theme in the directory of decorations.
struct TableFestivalTheme {
    int id{};
    Text keyId;  // key of the festival theme (download tag and item view)
    Text name;   // a text key
    Text icon;
    int areaId{};
};

}  // namespace config
