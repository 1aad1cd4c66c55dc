// The list of the restaurants' own stories: each opens with a level, and is unread until the player has chosen it.
#pragma once

#include "game/config/tables/story_tables.h"
#include "game/core/singletons.h"

namespace services {

enum class RestaurantStoryState { Locked, Unlock, Read, ComingSoon };

struct RestaurantStoryModel {
    const TableStory_Summary* StoryConfig = nullptr;  // none: the one that is coming soon
    RestaurantStoryState State{};

    bool IsReadable() const { return State == RestaurantStoryState::Unlock || State == RestaurantStoryState::Read; }
};

class RestaurantStoryManager : public Singleton<RestaurantStoryManager> {
public:
    // In the order of the table and as they stand now, with the coming one behind them.
    List<RestaurantStoryModel> GetRestaurantStoryModels() const;
    RestaurantStoryState GetRestaurantStoryState(const TableStory_Summary* summary) const;
    // Nothing for one that can't be read yet.
    void ReadRestaurantStory(RestaurantStoryModel& model);

    static int UnlockLevel();
    bool CheckIfCanOpen() const;
    bool CheckForUnread() const;
    // All are unread again.
    void Reset();
};

}  // namespace services
