// Where each sprite atlas lies, in high and in standard definition. One with a single variant, as all of
// content/sprites are, needs no row.
#pragma once

#include "engine/base/list.h"
#include "game/rooms.h"

namespace core {

struct AtlasPathNode {
    Text AtlasName;
    Text HdPath;
    Text SdPath;
};

struct AtlasConfigController {
    static constexpr const char* Path = "Settings/AtlasConfigController";

    List<AtlasPathNode> AtlasPathNodeList;

    static AtlasConfigController& Instance();

    // By the name behind the last "/"; null when there is none.
    const AtlasPathNode* GetAtlasPath(TextView atlasName) const;

    // For preparing a build: enters the atlas files that lie below the data folder followed by this path ("/Export").
    void ParseAtlasPath(TextView path);
};

}  // namespace core
