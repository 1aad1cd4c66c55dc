// The catalogue of all that can stand in the town. It does not open yet.
#pragma once

#include "game/rooms.h"

namespace deco {

class UIDecorationDirectoryNoticeController {
public:
    enum class ViewMode { Area, Item, AreaStage, FestivalTheme, FestivalItem };
    enum class OpenSource { ButtonClick, LongPress };

    static void Open(ViewMode, OpenSource, int /*areaId*/) {}
};

}  // namespace deco
