// The special customers that the player has bought. It knows which of them are chosen to come, but sells none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace progress {

class SpecialCustomerModel : public Singleton<SpecialCustomerModel> {
public:
    List<Text> SelectedNPCNames() const {
        const SavedList<Text>& saved = GetStorage<StorageGlobal>().SpecialCustomer.SelectedNPCNames;
        return {saved.begin(), saved.end()};
    }
};

}  // namespace progress
