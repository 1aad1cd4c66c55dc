// The food adventure, a board game whose dice are bought with coins that customers bring. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace cooking {
class Customer;
}

namespace events {

class FoodAdventureModel : public Singleton<FoodAdventureModel> {
public:
    bool IsActivityOpened() const { return false; }
    bool CanShowCoin(const cooking::Customer&) { return false; }
    // Forgets what a level has collected.
    void Init() {}
    Text GetResFolder() const { return "Prefabs/UI/Activities/FoodAdventure"; }
};

}  // namespace events
