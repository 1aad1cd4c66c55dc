// A player in the merge event, whose finger knows the board's cells:
//
//     AtTheFair game;
//     game.Lay({{2, Wheat}, {3, Wheat}});
//     game.Drag(2, 3);
#pragma once

#include <gtest/gtest.h>

#include "engine/ui/screen_points.h"
#include "game/live/activity_type.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tables/table_loaders.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/camera_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"

namespace merge {

// Of the shipped event. Its first order wants a croissant.
enum ShippedItem { Wheat = 10101, Pretzel, Croissant, Bread, Seed = 10201, Precious = 10205, TopOfLine = 10207 };
// Ids within a line rise by one per level, so Croissant is 10103, two merges above Wheat.
enum ShippedProducer { Egg = 10601, Hen = 10703, Machine = 10901, Token = 11001 };
constexpr int Nothing = MergeManager::NoItem, MachineCell = MergeManager::MachineDefaultIndex;
using Status = MergeItemStatus;

inline int Tickets() { return home::Held(ResourceId::MergeEventCoin); }

// Changes the tables behind the loaders' backs, as another config would.
inline void EditItem(int id, const Function<void(MergeItem&)>& edit) {
    // Only the raw rows change here, so InitConfigs has to run after the edit. An id with no row
    // gets a new one first, with no next level, and edit always receives a row to fill in.
    List<MergeItem>& rows = JT5CfgKD4GameConfigManager::Instance().MergeItemList;
    auto row = std::ranges::find(rows, id, &MergeItem::id);
    edit(row != rows.end() ? *row : rows.emplace_back(MergeItem{.id = id, .image = "token", .next_level = -1}));
    GameConfigManager::Instance().InitConfigs();
}

inline void SetSetting(const Text& key, int value) {
    auto& rows = JT5CfgKD4GlobalConfigManager::Instance().GlobalConfigNumberList;
    // The row is appended and no earlier one is removed. The size is read before the push, so the
    // first row gets id 1.
    rows.push_back({rows.size() + 1, key, ToText(value)});
    GlobalConfigManager::Instance().InitConfigs();
}

struct Laid {
    int cell, id;
    Status state = Status::open;
};

// Nothing but the machine and these.
inline void LayOnly(const List<Laid>& items) {
    // The machine's cell is skipped, so what stands there outlasts each layout. Clearing comes
    // before laying, as the other order would wipe the new items too. Only the model changes here;
    // Lay adds the frames that the screen needs.
    for (int cell = 0; cell < BoardModel().GetBoardCount(); ++cell)
        if (!MergeManager::IsMachineIndex(cell)) BoardModel().RemoveBoardItem(cell);
    for (Laid item : items) BoardModel().SetNewBoardItem(item.cell, item.id, item.state, RefreshItemSource::notDeal);
}

class AtTheFair : public EventGame {
public:
    explicit AtTheFair(HomePlan plan = {.pastLevel = PastAllEventConditions})
        : EventGame(EActivityType::OPS_EVENT_TYPE_MERGE, plan) {}

    // Needs the merge screen to be open, since the instance is dereferenced unchecked. Lay opens
    // it when it is missing.
    static MergeBoard& Board() { return *MergeBoard::Instance(); }
    static Vec2 PixelAt(int cell) { return WorldToScreen(Board().IndexToPosition(cell), CameraManager::UICamera()); }
    static Vec2 PixelOn(Ref<Node> node) { return WorldToScreen(node->WorldCentre(), CameraManager::UICamera()); }

    // Past the help, until the order shows.
    void Enter() {
        // Marked before the button is used, so that the opening screen finds the help already
        // seen.
        Activity().GetStorageActivityData().IsFirstOpenHelp = true;
        Use("FoodDeliveryButton(Clone)");
        Run(1.2f, 0.1f);
    }
    void Lay(const List<Laid>& items) {
        // Only the first Lay of a game enters; later ones lay their items on the board that is
        // already open.
        if (!MergeBoard::Instance()) Enter();
        LayOnly(items);
        Settle();
    }

    void Settle() { Run(0.5f, 0.1f); }
    void TapCell(int cell) {
        Tap(PixelAt(cell));
        Settle();
    }
    // Returns right after the release, without frames for the board to settle, so a test can look
    // at the moment of the drop. Drag is the same with Settle after it.
    void DragTo(int from, Vec2 pixel) {
        Press(PixelAt(from));
        Move((PixelAt(from) + pixel) / 2);
        Move(pixel);
        Release(pixel);
    }
    void Drag(int from, int to) {
        DragTo(from, PixelAt(to));
        Settle();
    }

    // Once all has come to rest, each cell shows what the save holds, in its place.
    void ExpectScreenIsSave() {
        int shown = 0;
        for (int cell = 0; cell < BoardModel().GetBoardCount(); ++cell) {
            Ref<MergeBoardItem> item = Board().ViewAt(cell);
            // An empty view must match an empty cell, so a missing view and a surplus one both
            // fail. ASSERT leaves only this method; the test that called it goes on.
            ASSERT_EQ(item ? item->id : Nothing, BoardModel().IdAt(cell)) << "cell " << cell;
            if (!item) continue;
            ++shown;
            EXPECT_EQ(item->state, BoardModel().StatusAt(cell)) << "cell " << cell;
            EXPECT_EQ(item->index, cell);
            // Compared in pixels, with less than one allowed. The machine is exempt from this
            // check, not from those of id and state.
            Vec2 off = PixelOn(item->node) - PixelAt(cell);
            EXPECT_TRUE(MergeManager::IsMachineIndex(cell) || std::hypot(off.x, off.y) < 1) << "cell " << cell;
        }
        Ref<Node> content = Board().ViewAt(MachineCell)->node->Parent();
        auto isItem = [](Ref<Node> node) { return node->IsActive() && node->Get<MergeBoardItem>(); };
        // Counts the active item views under the machine's parent. A view left behind by a merge
        // belongs to no cell, so the loop above would miss it, but here it makes the count too
        // high.
        EXPECT_EQ(std::ranges::count_if(content->Children(), isItem), shown);
    }
};

}  // namespace merge
