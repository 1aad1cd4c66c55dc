// The intro's subtitles: numbered blocks with a time range and a text key each, as subtitle files have them.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/routine.h"
#include "engine/ui/label.h"
#include "game/rooms.h"

namespace services {

struct SubtitleBlock {
    int Index = 0;            // 0: the blank between two
    double From = 0, To = 0;  // seconds
    Text Key;
};

class CGSubtitleParser {
public:
    // What doesn't fit is passed over.
    explicit CGSubtitleParser(TextView file);
    // For rising times; it moves on by one block a call at most. None behind the last.
    std::optional<SubtitleBlock> GetForTime(double time);

private:
    List<SubtitleBlock> subtitles;  // those still ahead
};

// Shows "CG/CGSubtitle" from now on, fading from one label to the other.
Routine ShowSubtitles(Ref<Label> current, Ref<Label> faded);

}  // namespace services
