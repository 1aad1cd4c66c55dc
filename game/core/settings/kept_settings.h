// A settings record that is read on first use and kept for the run, also when unused assets are unloaded.
#pragma once

#include "engine/assets/settings.h"
#include "game/core/singletons.h"

namespace core {

// The record names its file in `Path`.
template <class Record>
Record& KeptSettings() {
    struct Kept : Singleton<Kept> {
        Record values = Settings<Record>(Record::Path);
    };
    return Kept::Instance().values;
}

}  // namespace core
