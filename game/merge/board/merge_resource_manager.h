// Where something that leads to a wanted item can be had: on the board, in the bag or among the rewards. And the marker
// and the short lines that point the player there.
#pragma once

#include "game/merge/tables/table_holders.h"

namespace merge {

class MergeResourceManager : public Singleton<MergeResourceManager> {
public:
    enum class MergeSourcesType { None, Board, Pack, Reward };

    // The items that produce it, then those that produce these, and so on.
    static List<int> GetMergeReLineToChild(const MergeItem* config);
    // It, and all that it merges into.
    static List<int> GetMergeProducts(int id);
    // With `checkBox` a chest doesn't count.
    static bool HaveMergeItem(int mergeId, bool checkBox);

    // Points at a ready item on the board; else opens the bag; else points at the rewards; else at an item that cools.
    void GetMergeResource(int id);
    MergeSourcesType MergeSources() const { return source; }
    // Whether it points at that slot of the bag.
    bool MergeResourceHandle(int index) const { return source == MergeSourcesType::Pack && packResIndex == index; }
    // Only a hint of that kind; one at the rewards not while its item is still among them.
    void CancelMergeResource(MergeSourcesType type);
    void CancelMergeResource();

private:
    bool PointAt(const List<int>& products);
    bool MergeResourceInBoard(const List<int>& products, bool checkCD);
    bool MergeResourceInPack(const List<int>& products);
    bool MergeResourceInReward(const List<int>& products);

    MergeSourcesType source = MergeSourcesType::None;
    int packResIndex = -1, rewardResId = -1;
};

class MergePromptManager {
public:
    // The marker goes after a few seconds, or with the hint.
    static void ShowPrompt(Vec3 position);
    static void HidePrompt();

    // A line that rises in the middle of the screen.
    static void ShowTextPrompt(const Text& localKey = "UI_board_full");
    static void ShowBagTextPrompt() { ShowTextPrompt("UI_inventory_full"); }
    static void ShowBagFullTextPrompt() { ShowTextPrompt("ui_tips_chest_drop_package"); }
};

}  // namespace merge
