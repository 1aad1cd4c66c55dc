// The prompts that are due (popup_sub_system.h) wait here, and show one at a time, the lowest priority number first.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/core/singletons.h"
#include "game/services/popup_sub_system.h"

namespace services {

class UIPopupManager : public Singleton<UIPopupManager> {
public:
    struct PopupData {
        PopupSubSystem::PopupType type{};
        unsigned level = 0;
        int priority = 0;
    };

    // Of two with one priority, only the first is queued.
    void Add(const PopupData& data);
    // Shows the first one in the next frame, unless a guide or a story is showing. The others wait for another call.
    void TryPopup();

    // Told as soon as a prompt has opened, or a story has kept it from opening.
    template <class Owner>
    void RegisterOnPopingEnd(Owner* owner, void (Owner::*method)()) {
        onPopingEnd.Add(owner, method);
    }
    template <class Owner>
    void UnRegisterOnPopingEnd(Owner* owner, void (Owner::*method)()) {
        onPopingEnd.Remove(owner, method);
    }

private:
    Routine PopUpInNextFrame();
    void EndPoping();

    List<PopupData> datas;  // by priority
    bool poping = false;
    Callbacks<> onPopingEnd;
};

}  // namespace services
