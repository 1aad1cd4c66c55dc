// The player's switches as a level sees them. They can't be changed yet.
#pragma once

#include "game/services/common_set_model.h"

namespace services {

class SetModel : public Manager<SetModel> {
    COMPONENT(SetModel)
public:
    void Init() { CommonSetModel::Instance().Init(); }
};

}  // namespace services
