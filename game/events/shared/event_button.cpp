/*
 * Makes nodes from templates and keeps an event's button current. A tap goes to the subclass only
 * if the home screen takes taps and the event is still shown. One refresh either hides the node or
 * rewrites its time, news mark and remaining face; it runs on creation, from the repeating call
 * that enabling starts, and on events it was subscribed to.
 */
#include "game/events/shared/event_button.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/home_screen.h"

namespace events {

Ref<Node> CreateFrom(TextView templatePath, Ref<Node> parent) {
    Ref<Template> model = ResourcesManager::Instance().LoadResource<Template>(templatePath);
    if (!model) throw Error(Format("There is no template \"{0}\"", templatePath));
    return model->Create(parent);
}

void EventButton::Created() {
    view.Bind(node);
    OnClick(view.button, this, [this] {
        // Both conditions are asked at the tap, because the event can end between two refreshes.
        if (HomeScreen::IsCanCliciked() && IsShown()) OnTap();
    });
    Refresh();
}

void EventButton::Enabled() { CallEvery(this, 1, 1, &EventButton::Refresh, "countdown"); }

void EventButton::Refresh() {
    // Hiding goes one way: nothing in this method sets the node active again.
    if (!IsShown()) return node->SetActive(false);
    view.time->text = TimeText();
    view.news->SetActive(HasNews());
    ShowState();
}

void EventButton::RefreshOn(const EventName& event) {
    EventDispatcher::Instance().AddEventListener(event, this, &EventButton::Refresh);
}

void EventButton::PlayAnimation(Function<void()> onAnimationEnd) {
    Start(CommonUtils::PlayAnimation(view.face, "BattlePassButton_Root", {}, std::move(onAnimationEnd)));
}

}  // namespace events
