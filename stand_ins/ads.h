// In place of an ad network: a placard that names its placement and counts five seconds down. The game stands still
// meanwhile. Whoever skips it gets no reward, and nobody earns anything.
#pragma once

#include "engine/outside/ads.h"
#include "stand_ins/room.h"

namespace stand_ins {

class DemoAds : public AdNetwork {
public:
    Task<bool> Start(const Text&) override { return AnswerNextFrame(true); }
    void Load(AdKind kind, const Text& unit) override;
    bool IsReady(const Text& unit) const override { return loaded.Contains(unit); }
    void EngineEnded() override;

    // Answers whether it was watched to its end.
    static Task<bool> ShowPlacard(AdKind kind, Text placement);

private:
    void Present(AdKind kind, const Text& unit, const Text& placement) override;
    Task<> Play(AdNews ad);

    List<Text> loaded;
};

}  // namespace stand_ins
