// Watches what a folder's files ask the disk to keep, and tells what a power cut would leave of them: a file's content
// as it was when it was synced, else nothing. Its name counts as soon as it has it, or only once the folder was synced
// too; both happen.
//
//     SyncedDisk disk(folder);
//     ... MachineFiles write into it ...
//     MemoryFiles left;
//     disk.CutPower(left, SyncedDisk::NamesLast);
#pragma once

#include <map>
#include <mutex>
#include <thread>

#include "engine/base/function.h"
#include "engine/base/memory_files.h"

namespace engine {

class SyncedDisk {
public:
    enum Names { NamesLast, NamesAreLost };  // those that their folder has not synced yet

    explicit SyncedDisk(std::string folder);
    ~SyncedDisk();

    // What would be left of it now, as "persistent/…".
    void CutPower(MemoryFiles& left, Names names);
    // Runs before every sync, in the thread that asks for it.
    Function<void()> atEverySync;
    int SyncsInThisThread();

    void HearSync(int descriptor);

private:
    struct Kept {
        int descriptor;  // stays open, so that the number of the file is not given to another
        Bytes content;
    };
    std::map<std::string, uint64_t> NamesNow() const;

    std::string folder;
    std::recursive_mutex lock;
    std::map<uint64_t, Kept> synced;  // by the file's number
    std::map<std::string, uint64_t> syncedNames;
    std::map<std::thread::id, int> syncs;
};

}  // namespace engine
