// For some groups of players, new tasks come in runs of which a few, drawn when the run begins, ask for other items or
// pay more stars. The rules are rows of the ads' config; the runs are saved.
#pragma once

namespace merge {

class MergeDifficultyManager {
public:
    static bool CanOpenDifficulty();
    // What the next task asks for. Moves the run on.
    static List<int> DifficultyLogic(List<int> mergeIds);
    // The item at that place of a task, some levels up or down its line.
    static int DifficultyLogic(int mergeId, int index);
    // A cheaper one that is related to its line.
    static int DifficultyReplace(int mergeId);
    static void ResetStorageDifficulty();
};

class MergeProductionManager {
public:
    static bool CanOpenProduction();
    // The stars that the next task pays. Moves the run on.
    static int ProductionLogic(int productNum);
    static void ResetStorageProduct();
};

}  // namespace merge
