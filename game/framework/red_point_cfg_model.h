// Which red points there are.
#pragma once

#include "game/framework/red_point_center.h"

namespace framework {

class RedPointCfgModel : public Singleton<RedPointCfgModel> {
public:
    Map<Text, RedPointConfig> Cfg;

    // Fills Cfg anew, with points that are not linked yet.
    void Init();
};

}  // namespace framework
