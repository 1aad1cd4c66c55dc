/*
 * Reports a subsystem asked for too early, naming the Instance function that called.
 */
#include "game/core/sub_system.h"

namespace core {

void FailOnUnregistered(std::source_location asked) {
    throw Error(Text("this subsystem is not registered: ") + asked.function_name(), asked);
}

}  // namespace core
