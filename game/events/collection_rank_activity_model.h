// The ranking by what is collected in levels. It is never open yet, so it counts nothing.
#pragma once

#include "game/core/singletons.h"

namespace events {

class CollectionRankActivityModel : public Singleton<CollectionRankActivityModel> {
public:
    bool CheckCollectionType(int) const { return false; }
};

}  // namespace events
