// Keeps the home screen's fixed buttons in step with the features behind them (ui/home_buttons.h). It sits on the
// window's root.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/label.h"
#include "game/ui/home_buttons.h"

namespace home {

struct EntryButtonPlace;

class EntryButtons : public Component {
    COMPONENT(EntryButtons)
public:
    void Refresh();
    // For those that don't ask their feature: mail, daily bonus, update notice and like-us.
    void Announce(HomeButton button, bool isShown);
    // Mail, daily bonus and like-us wait for their events anew.
    void HideAnnounced();
    Ref<Animator> AnimatorOf(HomeButton button) const { return parts.at(button).group->GetBelow<Animator>(true); }

    void Created() override;

private:
    struct Parts {
        const EntryButtonPlace* place = nullptr;
        Ref<Node> group, button, lock, badge;
        Ref<Label> count, timeLeft;
    };

    void Bind(const EntryButtonPlace& place);
    void Listen();
    void Refresh(const Parts& shown);
    bool IsShown(const Parts& shown, bool canOpen) const;
    void OnTap(HomeButton button);
    void OnStoreClicked();

    Map<HomeButton, Parts> parts;
};

}  // namespace home
