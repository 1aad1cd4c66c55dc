// Whether any of the lobby's daily features wants to pop up. It only asks, and opens nothing.
#pragma once

#include "engine/base/list.h"
#include "game/core/singletons.h"

namespace second_game {

class UnlockSystem : public Singleton<UnlockSystem> {
public:
    using Checker = bool (*)();

    void RegisterPopupChecker(Checker checker) {
        if (checker && !popupCheckers.Contains(checker)) popupCheckers.push_back(checker);
    }
    bool HasAnySystemCanPopup() const {
        return std::ranges::any_of(popupCheckers, [](Checker canPopUp) { return canPopUp(); });
    }

private:
    List<Checker> popupCheckers;
};

}  // namespace second_game
