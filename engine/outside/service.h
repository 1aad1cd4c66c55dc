// What the game asks of the world around it: the device, the store, ads, sign-in, reporting.
//
//     Outside<PlatformStore>().Buy("gems_small");
//     bool shared = co_await Outside<ShareSheet>().Share({.text = invitation});
//
// The class of a service is also its absent form: calls are skipped, and questions are answered with "no". A platform
// or a test derives from it and gives that to the engine in its Surroundings. Call services in the main thread; answers
// and news arrive there, in a later frame.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/threads.h"
#include "engine/scene/task.h"

namespace engine {

class OutsideService {
public:
    OutsideService() = default;
    OutsideService(const OutsideService&) = delete;
    virtual ~OutsideService() = default;

    // A service outlives the engine: here it forgets what belonged to that run.
    virtual void EngineEnded() {}
};

// The services of the running engine.
class OutsideServices {
public:
    explicit OutsideServices(std::vector<OutsideService*> given);
    ~OutsideServices();
    static OutsideServices& Current();

    template <class Service>
    Service& Find() {
        for (OutsideService* service : services)
            if (auto* found = dynamic_cast<Service*>(service)) return *found;
        return static_cast<Service&>(AddAbsent(std::make_unique<Service>()));
    }

private:
    OutsideService& AddAbsent(std::unique_ptr<OutsideService> service);
    std::vector<OutsideService*> services;
    std::vector<std::unique_ptr<OutsideService>> absent;
};

// The service that the engine was given, or its absent form.
template <class Service>
Service& Outside() {
    return OutsideServices::Current().Find<Service>();
}

// For a service that knows its answer at once: the caller still gets it in the next frame.
template <class Answer>
Task<Answer> AnswerNextFrame(Answer answer) {
    TaskSource<Answer> source;
    Post([source, answer] { source.Finish(answer); });
    return source.GetTask();
}

}  // namespace engine
