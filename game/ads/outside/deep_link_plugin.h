// Raises a DeepLinkEvent with the query of each link that opens the game, also of the one that has started it.
#pragma once

#include "game/core/singletons.h"

namespace ads {

class DeepLinkPlugin : public Singleton<DeepLinkPlugin> {
public:
    DeepLinkPlugin();

private:
    void OnDynamicLink(const Text& link);
};

}  // namespace ads
