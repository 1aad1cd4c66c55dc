// Rows of the tables that belong to no one feature.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// A number that tunes the game.
struct TableGlobal_Config_Number {
    int id{};
    Text key;
    float value{};
    Text desc;  // for authors only
    Text log;   // for authors only
};

// A text that tunes the game.
struct TableGlobal_Config_String {
    int id{};
    Text key;
    Text value;
    Text desc;  // for authors only
};

// Name and pictures of a resource. Only what has a row here can be given as a reward.
struct TableGlobalItem {
    int id{};   // resource id
    Text name;  // name (searched by name for mail rewards)
    Text pic_res;
    Text pic_res_big;
    Text pic_res_special;
};

// A restaurant in the list of restaurants.
struct TableCooking_Room {
    int id{};  // the map
    Text BgPic;
    Text IconPic;
    Text MapNameKey;
    bool IsOpen{};
};

// A picture that players can choose for themselves.
struct TablePlayerHead {
    int id{};
    Text Icon;
    int status{};  // availability of the icon
    Text info;     // for authors only
};

// The look of one kind of loading screen.
struct TableLoadingTransitionConfig {
    int id{};
    int type{};  // loading screen kind
    Text outFrame;
    Text innerFrame;
    Text mainColor;
    Text bgColor;
    Text labelBgColor;
    Text textColor;
};

// When a popup may show on the home screen.
struct TableGlobal_Popup {
    int id{};
    int priority{};  // order of the home-screen popup
    Text type;
    int first_show_level{};  // first level at which it may show
    int limit_per_day{};
    int show_every_level{};  // level interval between shows
    Text desc;               // for authors only
};

// Where the button of a live event stands on the home screen.
struct TableEventButtonSort {
    int id{};
    Text eventName;
    bool isInLevelWin{};
    int sort{};
};

// A reminder that the device shows while the game is closed.
struct TablePushNotification {
    int id{};
    Text type;
    Text text;
    int timeInSecond{};
    int timeInDay{};
};

// When the player is asked for consent to tracking; the first row counts.
struct TableIDFAConfig {
    int id{};
    bool show{};
    int unlockLevel{};  // first level at which the tracking-consent request may show
    Text iOSVersion;    // lowest system version
    Text rewards;       // a reward text
};

// A button of the debug panel.
struct TableGlobal_Debug {
    int id{};
    Text TypeText;  // menu group of the debug button
    Text ButtonText;
    Text CallIdOrName;  // debug action to call
    int Param1{};
    int InputParamCount{};  // number of typed parameters
    Text desc;              // for authors only
    Text log;               // for authors only
};

}  // namespace config
