// Rows of the story and of the guides that teach the game.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// A line of dialogue.
struct TableStory {
    int id{};
    int next_id{};  // next line (0: end of the dialogue)
    Text desc;      // for authors only
    int story_type{};
    int triggerPosition{};
    Text triggerParam;
    Text bi;       // analytics name
    Text bi_skip;  // analytics name of a skip
    int role_id{};
    Text role_param;  // role pose or expression
    int position{};   // side of the speaker
    bool skip{};
    Text bgImage;
    Text en;  // text key of the line
};

// Somebody who speaks.
struct TableStory_Role {
    int id{};
    Text role_name;  // a text key
    Text des;        // for authors only
    Text skeleton_file_name;
    Text pic_file_name_prefix;
};

// An entry in the list of stories.
struct TableStory_Summary {
    int id{};
    int unlock_level{};
    Text label;  // a text key
    int role_id{};
    Text role_param;  // role pose
    Text title;       // a text key
    Text content;     // a text key
    Text icon;
    Text lockIcon;
    int resetX{};
    int resetPadX{};
};

// A step of a guide.
struct TableGuide {
    int id{};
    Text guideId;     // guide key (saved when finished)
    Text desc;        // for authors only
    Text textGuide;   // text key of the guide bubble
    Text bi;          // analytics step name
    bool saveFlag{};  // saved as finished when true
    Text saveGroup;   // guide ids finished together, separated by ";"
    int triggerPosition{};
    Text triggerParam;
    int triggerLimit{};       // condition kind tested before showing
    List<int> targetTypes;    // kinds of the highlighted targets
    List<Text> targetParams;  // paths or ids of the targets
    int actionTrigger{};      // action kind run at the end
    Text actionParam;
    bool clickAnyWhereToFinish{};
    bool rectShape{};
    bool clearMask{};  // no dark mask when true
    int arrowPos{};
    Text npcName;  // guide character
    int npcPos{};
};

}  // namespace config
