// The player's switches as a level sees them.
#pragma once

#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/common_set_model.h"

namespace services {

class SetModel : public Manager<SetModel> {
    COMPONENT(SetModel)
public:
    void Init() { CommonSetModel::Instance().Init(); }
    // Throwing food away takes three taps, not two.
    bool TripleClick() const { return GetStorage<StorageCook>().TripleClick; }
    int TapsToDiscard() const { return TripleClick() ? 3 : 2; }
    void SetTripleClick(bool takesThree) { GetStorage<StorageCook>().TripleClick = takesThree; }
};

}  // namespace services
