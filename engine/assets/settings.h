// Settings records: a record (record.h) that is written down as a JSON file among the assets.
//
//     int lives = Settings<KitchenSettings>("settings/kitchen").lives;
#pragma once

#include "engine/base/text.h"
#include "engine/base/value_type.h"

namespace engine {

const void* LoadSettings(TextView path, const ValueType& type, void* (*make)(), void (*free)(void*));

// Read on first use, and again after it was unloaded: good for the statement, so ask each time. What the file leaves
// out is as in a new record; so is all of it when the file is missing or damaged, which is logged.
template <class T>
const T& Settings(TextView path) {
    return *static_cast<const T*>(LoadSettings(
        path, valueType<T>, []() -> void* { return new T{}; }, [](void* record) { delete static_cast<T*>(record); }));
}

}  // namespace engine
