#include "engine/outside/service.h"

#include "engine/base/error.h"

namespace engine {

static OutsideServices* currentOutsideServices = nullptr;

OutsideServices::OutsideServices(std::vector<OutsideService*> given) : services(std::move(given)) {
    currentOutsideServices = this;
}

OutsideServices::~OutsideServices() {
    for (OutsideService* service : services) service->EngineEnded();
    currentOutsideServices = nullptr;
}

OutsideServices& OutsideServices::Current() {
    if (!currentOutsideServices) throw Error("no engine is running");
    return *currentOutsideServices;
}

OutsideService& OutsideServices::AddAbsent(std::unique_ptr<OutsideService> service) {
    services.push_back(service.get());
    return *absent.emplace_back(std::move(service));
}

}  // namespace engine
