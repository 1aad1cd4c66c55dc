/*
 * Sets up a whole game for the puzzle tests and brings it through the lobby into a level. A plan's
 * bays replace the boards in the game's data before anything is loaded; then come the coins and
 * boosters, and last the level is entered. From there the tests tap and let frames pass, waiting
 * for a condition or for rest. Discrepancies compares the board's state with the nodes on screen,
 * which is meaningful only when the game has come to rest.
 */
#include "tests/sorting_puzzle/puzzle_game.h"

#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/sorting_puzzle/control/tessart_data.h"
#include "game/sorting_puzzle/display/tessart_hud.h"
#include "game/sorting_puzzle/state_tessart.h"

namespace sorting_puzzle {
namespace {

// Only the boards and the belt's places are replaced. Every level points to the one small board,
// so a test can choose level 10 for its reward and still play a board of two bays.
Text DatabaseWith(const PuzzlePlan& plan) {
    GameDatabase database;
    EXPECT_TRUE(database.Read(*Assets::Current().ReadFile("tessart/game.json")));
    database.boards = {SmallBoard(plan.bays)};
    database.boards[0].closed = !plan.isOpenBelt;
    for (LevelDef& level : database.levels) {
        level.boardId = 1;
        level.conveyorSlots = plan.beltPlaces;
    }
    return ToJson(database);
}

// The stock is emptied first, so the count is exact whatever a new player is given. With 0 it
// simply stays empty.
void Own(int itemId, int count) {
    BrenvikItem::Cost(itemId, BrenvikItem::GetCount(itemId), "Test");
    if (count > 0) BrenvikItem::Add(itemId, count, "Test");
}

}  // namespace

// The order matters. The data must be in place before the lobby is reached, and the possessions
// and known obstacles must be set before the level is entered, which looks at them.
PuzzleGame::PuzzleGame(const PuzzlePlan& plan) {
    if (!plan.bays.empty())
        Assets::Current().AddSource(MemorySource({{"tessart/game.json", DatabaseWith(plan).Chars()}}));
    if (plan.hasCubes) {
        Bytes cubes = *Assets::Current().ReadFile("tessart/prefabs/tessartrootcubes.xml");
        Assets::Current().AddSource(MemorySource({{"tessart/prefabs/tessartroot.xml", cubes.c_str()}}));
    }
    GoToLobby(plan.level);
    Own(BrenvikItem::Coin, plan.coins);
    for (int booster : BrenvikItem::AllProps) Own(booster, plan.boosters);
    // Without this the windows that introduce obstacles would lie over the board and catch the
    // test's first taps.
    for (const FeatureDef& feature : TessartData::Database()->features)
        if (!plan.meetsObstacles) BrenvikEnv::Save().TessartIntroducedObstacles.Add(feature.id);
    BrenvikEntryModel::EnterLevel(plan.level);
    Tick();
    FinishSwitch();
}

// Asks for the controller anew at each call. It may be used only while a level has one, since the
// result is dereferenced unchecked.
GameController& PuzzleGame::Ctrl() { return *StateTessart::Controller(); }
int PuzzleGame::Coins() { return BrenvikItem::GetCount(BrenvikItem::Coin); }
int PuzzleGame::Lives() { return BrenvikItem::GetCurrentLive(); }

// Each character is the id of one bay, so "AC" taps A and then C. It waits before each tap until
// no cakes are leaving a bay, but not after the last one.
void PuzzleGame::TapBays(TextView ids) {
    for (size_t i = 0; i < ids.size(); ++i) {
        RunUntil([] { return !Ctrl().Animator->IsEjecting(); });
        TapBay(ids.substr(i, 1));
    }
}

void PuzzleGame::RunUntil(const Function<bool()>& isSo) {
    // The condition is tested before each frame, so one that already holds lets no time pass.
    // After 30 seconds the test is marked as failed but goes on.
    for (float seconds = 0; seconds < 30 && !isSo(); seconds += Frame) Tick(Frame);
    EXPECT_TRUE(isSo()) << "waited in vain";
}

void PuzzleGame::Settle() {
    RunUntil([] { return IsAtRest(Ctrl()); });
    // The outcome's window opens only after the board has come to rest, and needs this time before
    // it takes a tap.
    Run(0.8f, Frame);
}

std::vector<std::string> PuzzleGame::Discrepancies() {
    std::vector<std::string> lines;
    BoardView& view = *Ctrl().Board;
    for (const BayRuntime& bay : Board().Bays) {
        if (!bay.Open) continue;
        const std::pair<const char*, bool> mechanisms[] = {
            {"Ice", !bay.Done && Board().Iced(bay)},    {"Lock", !bay.Done && !bay.Lock.IsNone()},
            {"Barrier", !bay.Done && bay.Rock},         {"Curtain", !bay.Done && !bay.Curtain.IsNone()},
            {"Carpet", !bay.Done && bay.CarpetCovered}, {"Tape", Board().Taped(bay)},
            {"Lid", bay.Done && !bay.HasPlate()}};
        for (auto [name, isWanted] : mechanisms) {
            Ref<Node> shown = view.node->Find(Format("Built/Bay_{0}/Pivot/Mech_{1}", bay.Id, name));
            // A mechanism without a node is passed over; what is reported is a node that is shown
            // or hidden against the board's state.
            if (shown && shown->IsActive() != isWanted) lines.push_back(Format("{0} on {1}", name, bay.Id).ToString());
        }
    }
    size_t expected = Board().Belt.size();
    for (const BayRuntime& bay : Board().Bays) {
        // A completed bay may have its blocks on a plate, and they are then counted there and not
        // in its cells.
        const List<BlockRuntime>& blocks = bay.HasPlate() ? bay.PlatedBlocks : bay.Cells;
        expected += blocks.size();
        for (int slot = 0; slot < blocks.size(); ++slot) {
            const BlockVisual& visual = *view.VisualOf(blocks[slot]);
            // Hiding is allowed here, not demanded. In a tunnel with four blocks, slots 0 to 2 may
            // be hidden but slot 3, at the mouth, has to be seen.
            bool mayHide = !bay.Done && (Board().Sealed(bay) || (bay.Tunnel && slot + 1 < blocks.size()));
            Ref<Node> solid = visual.node->Find("Solid");
            // A block at rest lies in its slot, whole, at full size and with no node left over
            // from a movement.
            if ((visual.DisplayPosition() - view.SlotWorld(bay.Id, slot)).Length() > 0.01f || visual.IsChunked() ||
                visual.node->ChildCount() != 1 || solid->LocalScale() != Vec3(1, 1, 1) ||
                (!visual.node->IsActive() && !mayHide))
                lines.push_back(Format("the block in slot {0} of {1}", slot, bay.Id).ToString());
        }
    }
    for (const BlockRuntime& block : Board().Belt) {
        const BlockVisual& visual = *view.VisualOf(block);
        // On the belt the opposite holds: a block there is in pieces and always being moved.
        if (!visual.node->IsActive() || !visual.IsChunked() || !Ctrl().Animator->IsAnimating(block.Uid))
            lines.push_back("a block on the belt");
    }
    // The loops above start from the board's blocks, so only the total shows a visual that was
    // left behind without one.
    if (view.node->AllBelow<BlockVisual>(true).size() != expected) lines.push_back("the number of blocks");
    for (const OrderSlot& order : Board().Orders->Slots()) {
        if (order.Color.IsEmpty() || !Board().Orders->IsSlotVisible(order.Index)) continue;
        Ref<Node> food = Scene::Current().Find(Hud(Format("Safe/Orders/Order{0}/Food", order.Index)));
        if (!food || food->Get<Image>()->sprite != TessartHud::HudSprite("tsr_food_" + ToLower(order.Color)))
            lines.push_back(Format("the food of order {0}", order.Index).ToString());
    }
    return lines;
}

}  // namespace sorting_puzzle
