// A document that outlives the game's death, a power cut and a damaged file. It lies on the disk in three copies, of
// which the newest whole one counts:
//
//     PATH.recent  gets every change at once; a power cut may damage it
//     PATH         is synced, and a few seconds behind
//     PATH.older   is synced too, and minutes behind
//
// They are written aside, so that no frame waits for the disk; in files that answer at once, within the call.
#pragma once

#include <condition_variable>
#include <thread>

#include "engine/base/files.h"

namespace engine {

class SafeCopies {
public:
    // Every document begins with so many bytes of room, for a mark, a checksum and its edition.
    static constexpr size_t HeaderSize = 16;

    enum Found {
        Nothing,
        Newest,
        Older,  // all newer ones are damaged
        Lost    // all are damaged or can't be read
    };
    enum Depth {
        OutlivesDeath,
        OutlivesPowerCut,
        OutlivesDamage  // also refreshes the older copy
    };
    // How the latest try to make an edition outlive a power cut has ended.
    struct Sync {
        uint64_t edition = 0;
        FileResult result;
    };

    SafeCopies(Files& files, Text path);
    ~SafeCopies();  // waits for what is being written

    // None of the files changes.
    Found Read(Bytes& document);
    uint64_t Edition() const { return edition; }
    // What is damaged makes room for new copies. False, and they must not be written, when it can't be moved.
    bool PutDamagedAside();

    // Takes the document, and gives memory for the next one. Of those that wait only the newest is written.
    uint64_t Write(Bytes& document, Depth depth);
    void AwaitWrites();
    Sync LatestSync();
    // The next document leaves no older one behind.
    void ForgetOlder();

private:
    struct Job {
        Bytes document;
        uint64_t edition = 0;
        Depth depth = OutlivesDeath;
        bool forgetsOlder = false;
    };
    void WriteAside();
    void WriteWaiting(std::unique_lock<std::mutex>& hold);
    FileResult WriteCopies(Job& job);

    Files& files;
    Text recent, synced, older;
    std::vector<Text> damaged;
    uint64_t edition = 0;  // grows with every document

    std::mutex lock;  // for all below
    std::condition_variable changed;
    Job waiting, writing;
    bool hasWaiting = false, isWriting = false, isEnding = false;
    Sync latestSync;
    std::thread writer;
};

}  // namespace engine
