/*
 * Implements the random number that depends on a call count, the search for an animator's clip,
 * and the starting and stopping of particles. The particle methods for lists hand each system to
 * the single forms, which share SystemsOf.
 */
#include "game/framework/engine_extension.h"

#include "game/core/singletons.h"

namespace framework {

namespace {

struct RandomIntCalls : Singleton<RandomIntCalls> {
    int count = 0;
};

std::vector<Ref<Particles>> SystemsOf(Ref<Particles> system, bool withChildren) {
    // A null system gives an empty list, so the loops of the callers need no check of their own.
    if (!system) return {};
    return withChildren ? system->node->AllBelow<Particles>() : std::vector{system};
}

}  // namespace

int EngineExtension::GetRandomInt() {
    int& calls = RandomIntCalls::Instance().count;
    // Counting stops at the largest int instead of overflowing. The first call can only give 0;
    // the third gives 0, 1 or 2.
    if (calls < std::numeric_limits<int>::max()) ++calls;
    return SharedRandom().IntBelow(0, calls);
}

const Clip* AnimatorUtils::GetClipInfo(Ref<Animator> animator, TextView clipName) {
    return animator && animator->Controller() ? animator->Controller()->FindClip(clipName) : nullptr;
}

void ParticleSystemUtils::Play(Ref<Particles> system, bool withChildren) {
    for (Ref<Particles> each : SystemsOf(system, withChildren)) each->Play();
}

void ParticleSystemUtils::Play(const List<Ref<Particles>>& systems, bool withChildren) {
    for (Ref<Particles> system : systems) Play(system, withChildren);
}

void ParticleSystemUtils::Stop(Ref<Particles> system, bool withChildren) {
    for (Ref<Particles> each : SystemsOf(system, withChildren)) each->Stop();
}

void ParticleSystemUtils::Stop(const List<Ref<Particles>>& systems, bool withChildren) {
    for (Ref<Particles> system : systems) Stop(system, withChildren);
}

}  // namespace framework
