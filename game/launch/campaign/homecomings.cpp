/*
 * Splits the stream of popups into rows: Tidying starts an empty one, HasPopped extends it and
 * copies it to the longest once it outgrows that.
 */
#include "game/launch/campaign/homecomings.h"

#include "game/ui/popup_manager.h"

namespace launch {

void Homecomings::Listen() {
    PopupManager& manager = PopupManager::Instance();
    manager.Tidying.Add(&manager, [this] {
        ++count;
        row.clear();
    });
    manager.HasPopped.Add(&manager, [this](TextView popup) {
        ++popups;
        row.emplace_back(popup);
        mostInARow = std::max(mostInARow, row.size());
        if (row.size() > longest.size()) longest = row;
    });
}

}  // namespace launch
