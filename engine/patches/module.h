// A shared object that is at hand as bytes. Whatever fails here raises an Error that says why.
#pragma once

#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/text.h"

namespace engine {

// The symbols of the routines that it defines for others, without those that came from headers. Nothing of it runs.
std::vector<Text> RoutinesDefinedBy(BytesView module);

// The module in memory, for good. It is made of these very bytes, never of a file that somebody could change.
class OpenModule {
public:
    explicit OpenModule(BytesView module);
    void* AddressOf(const Text& symbol) const;

private:
    void* handle;
};

}  // namespace engine
