// All services that a development build on the desktop gives its engine in place of a phone's. A new stand-in is a
// class of engine/outside, one line in stand_ins.cpp, and a Sheet if it shows something.
#pragma once

#include "engine/outside/service.h"
#include "game/net/wire/signer.h"
#include "stand_ins/room.h"

namespace stand_ins {

class StandIns {
public:
    // The signer has the key of the local server.
    explicit StandIns(Signer signer);
    StandIns(const StandIns&) = delete;

    // They end with this, which must outlast the engine.
    std::vector<OutsideService*> Services() const;

private:
    Signer signer;
    std::vector<std::unique_ptr<OutsideService>> services;
};

}  // namespace stand_ins
