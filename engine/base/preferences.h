// Small values by name, kept between two runs of the game. For the main thread.
#pragma once

#include <unordered_map>

#include "engine/base/function.h"
#include "engine/base/safe_copies.h"

namespace engine {

class Preferences {
public:
    explicit Preferences(Files& files, Text path = "persistent/preferences");
    ~Preferences();

    // What the disk had. Preferences that are lost begin empty and stay off the disk, until they are read after all or
    // begin anew. The damaged files are kept aside.
    SafeCopies::Found Found() const { return found; }
    bool ReadAgain();
    void BeginAnew();

    // The value, or the other one when there is none of this kind.
    Text GetText(TextView key, const Text& otherwise = "") const;
    int GetInt(TextView key, int otherwise = 0) const;
    float GetFloat(TextView key, float otherwise = 0) const;

    // Replaces a value of any kind. An empty text is there like any other.
    void SetText(TextView key, const Text& value);
    void SetInt(TextView key, int value);
    void SetFloat(TextView key, float value);

    bool Has(TextView key) const;
    void Delete(TextView key);
    void DeleteAll();

    // Changes reach the disk by themselves: in the next frame they outlast the game's death, within seconds a loss of
    // power too. Here the latter is asked for at once, and the callback learns in a later frame whether it worked.
    void WriteSoon(Function<void(FileResult)> done = {});
    // Waits for it. For when the game may get no further frame.
    FileResult WriteNow(SafeCopies::Depth depth = SafeCopies::OutlivesPowerCut);
    // Once a frame, with the real time in seconds.
    void WriteChanges(double now);
    // How the latest try to make changes outlive a loss of power has ended.
    FileResult LatestWrite();

private:
    struct Value {
        enum Kind : char { IsText = 't', IsInt = 'i', IsFloat = 'f' };
        Kind kind = IsText;
        Text text;
        int whole = 0;
        float fraction = 0;
        friend bool operator==(const Value&, const Value&) = default;
    };
    const Value* Find(TextView key, Value::Kind kind) const;
    void Set(TextView key, Value value);
    struct Asked {
        uint64_t edition;
        Function<void(FileResult)> done;
    };
    bool IsSafe();
    void Unpack();
    void Write(SafeCopies::Depth depth);
    void AnswerAsked();

    SafeCopies copies;
    SafeCopies::Found found;
    std::unordered_map<Text, Value> values;
    Bytes packed;
    uint64_t edition = 0;  // as last handed over to be written
    bool changed = false;  // since then
    bool isHeldBack = false;
    double nextSync = 0, nextOlder = 0;
    std::vector<Asked> asked;
};

}  // namespace engine
