/*
 * Keeps modules in the order they were added, and updates and disables them in that order.
 */
#include "game/framework/module_manager.h"

namespace framework {

void ModuleManager::Add(const void* type, std::unique_ptr<ModuleBase> module) {
    // Enabled before it is listed, so Find doesn't return a module that is still being enabled.
    module->Enable();
    modules.push_back({type, std::move(module)});
}

ModuleBase* ModuleManager::Find(const void* type) const {
    for (const Entry& entry : modules)
        if (entry.type == type) return entry.module.get();
    return nullptr;
}

void ModuleManager::Update(float elapsed) {
    for (const Entry& entry : modules) entry.module->Update(elapsed);
}

void ModuleManager::Clean() {
    // The modules are disabled but stay in the list.
    for (const Entry& entry : modules) entry.module->Disable();
}

}  // namespace framework
