/*
 * Keeps a sale's place on the home screen up to date: either event rebuilds it through Reload,
 * while the countdown only refreshes it.
 */
#include "game/store/sale_button_list.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"

namespace store {

void SaleButtonList::TakePlace(TextView name, const EventName& first, const EventName& second) {
    place = HomeScreen::Opened()->FindObj(Text("LeftGroup/SaleGroup/") + name);
    for (const EventName& event : {first, second})
        EventDispatcher::Instance().AddEventListener(event, this, &SaleButtonList::Reload);
    Reload();
    CallEvery(this, 1, 1, &SaleButtonList::Tick, "countdown");
}

// The old button goes first, so a missing template leaves the place empty.
Ref<Node> SaleButtonList::CreateButton(const Text& path) {
    RemoveButton();
    Ref<Template> design = ResourcesManager::Instance().LoadResource<Template>("Prefabs/UI/Cooking/" + path);
    return design ? design->Create(place) : nullptr;
}

void SaleButtonList::Reload() {
    ReloadFromData();
    Tick();
}

}  // namespace store
