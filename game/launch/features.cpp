#include "game/launch/features.h"

#include "game/core/singletons.h"

// Each defines its EnterFeature in its folder's enter.cpp.
#define FEATURE(Namespace) \
    namespace Namespace {  \
    void EnterFeature();   \
    }
#include "game/launch/features.list"
#undef FEATURE

namespace launch {

namespace {

struct Features : Singleton<Features> {
    Features() {
#define FEATURE(Namespace) ::Namespace::EnterFeature();
#include "game/launch/features.list"
#undef FEATURE
    }
};

}  // namespace

void EnterFeatures() { Features::Instance(); }

}  // namespace launch
