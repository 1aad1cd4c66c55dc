// The framework's names for shuffling, and for playing what a tree of nodes holds. What is missing is harmless.
#pragma once

#include "engine/base/list.h"
#include "engine/base/random.h"
#include "engine/motion/animator.h"
#include "engine/motion/particles.h"
#include "engine/scene/engine.h"
#include "game/rooms.h"

namespace framework {

class ThreadSafeRandom {
public:
    static Random& ThisThreadsRandom() { return SharedRandom(); }
};

class EngineExtension {
public:
    template <class T>
    static void RandomShuffle(List<T>& list) {
        for (int count = list.size(); count > 1; --count)
            std::swap(list[SharedRandom().IntBelow(0, count)], list[count - 1]);
    }
    // From 0 to below the number of calls so far, this one included.
    static int GetRandomInt();

    static void PlayParticle(Ref<Node> target) { PlayParticles(target); }
    static void StopParticle(Ref<Node> target) { StopParticles(target); }
};

class Algorithm {
public:
    // Within one frame, lists of one length are all shuffled alike.
    template <class T>
    static void ShuffleInPlace(List<T>& list) {
        Random random(Engine::Current().clock.frame);
        for (int i = 0; i + 1 < list.size(); ++i) std::swap(list[i], list[random.IntBelow(i, list.size())]);
    }
};

class AnimatorUtils {
public:
    // The clip of exactly that name, or null.
    static const Clip* GetClipInfo(Ref<Animator> animator, TextView clipName);
};

class ParticleSystemUtils {
public:
    static void Play(Ref<Particles> system, bool withChildren);
    static void Play(const List<Ref<Particles>>& systems, bool withChildren);
    static void Stop(Ref<Particles> system, bool withChildren);
    static void Stop(const List<Ref<Particles>>& systems, bool withChildren);
};

}  // namespace framework
