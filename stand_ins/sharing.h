// The system's sheet for sharing. Nothing leaves this machine: the text can be copied, and the picture saved.
#pragma once

#include "engine/outside/sheets.h"
#include "stand_ins/room.h"

namespace stand_ins {

constexpr const char* SharedPictureFile = "persistent/shared.jpg";

class DemoShareSheet : public ShareSheet {
public:
    Task<bool> Share(const ThingToShare& thing) override;
};

}  // namespace stand_ins
