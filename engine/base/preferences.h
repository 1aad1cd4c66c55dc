// Small values by name, kept between two runs of the game. For the main thread.
#pragma once

#include <unordered_map>

#include "engine/base/files.h"

namespace engine {

class Preferences {
public:
    // An error when a file is there but can't be read: nothing must be written over it.
    explicit Preferences(Files& files, Text path = "persistent/preferences");
    ~Preferences();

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

    // Changes reach the disk by themselves in the next frame, which outlasts the game's death. This one returns when
    // they would outlast a loss of power too, and says whether that worked.
    FileResult WriteNow();
    // Once a frame: writes if anything has changed.
    void WriteChanges();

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
    uint64_t Load(const Text& path);
    void PutAside(const Text& damaged);
    BytesView Pack();

    Files& files;
    Text path, recentPath;
    std::unordered_map<Text, Value> values;
    Bytes packed;
    uint64_t edition = 0;  // grows with every write: the greater one of two files counts
    bool changed = false;  // since the last try to write
    bool unsafe = false;   // something isn't safe from a loss of power
};

}  // namespace engine
