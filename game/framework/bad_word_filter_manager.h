// Keeps bad words out of the names that players give themselves. The list has one word a line.
#pragma once

#include "engine/base/list.h"
#include "game/core/singletons.h"

namespace framework {

class BadWordFilterManager : public Singleton<BadWordFilterManager> {
public:
    BadWordFilterManager();

    List<Text> CensoredWords;  // in lower case

    // Whether one of the words stands anywhere in the text, in any case.
    bool CensorText(TextView text) const;
};

}  // namespace framework
