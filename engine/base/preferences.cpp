/*
 * Holds typed values in a map and writes them all together as one packed string of bytes. Setters
 * only mark the map as changed; WriteChanges, called once a frame, hands it to copies, which
 * returns the edition of that write. Comparing this edition with the latest sync tells whether the
 * disk is up to date and which waiting callbacks can be answered. While isHeldBack is set, no
 * values are written.
 */
#include "engine/base/preferences.h"

#include "engine/base/threads.h"

namespace engine {

namespace {

constexpr double SecondsBetweenSyncs = 3, SecondsBetweenOlderCopies = 120;

// Behind the header that all copies have, there is for every value: its kind, the sizes of key and content, the key and
// the content.
template <class Number>
void PackNumber(Bytes& bytes, Number number) {
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

template <class Number>
bool UnpackNumber(BytesView& bytes, Number& number) {
    if (bytes.size() < sizeof number) return false;
    std::memcpy(&number, bytes.data(), sizeof number);
    bytes.remove_prefix(sizeof number);
    return true;
}

}  // namespace

Preferences::Preferences(Files& files, Text path) : copies(files, path) { ReadAgain(); }

Preferences::~Preferences() { WriteNow(); }

bool Preferences::ReadAgain() {
    found = copies.Read(packed);
    isHeldBack = found == SafeCopies::Lost || !copies.PutDamagedAside();
    if (found == SafeCopies::Lost) return false;
    // Replaces whatever was set meanwhile; when the disk had nothing, those values stay.
    if (found != SafeCopies::Nothing) Unpack();
    return true;
}

void Preferences::BeginAnew() {
    found = SafeCopies::Nothing;
    isHeldBack = !copies.PutDamagedAside();
}

Text Preferences::GetText(TextView key, const Text& otherwise) const {
    const Value* value = Find(key, Value::IsText);
    return value ? value->text : otherwise;
}

int Preferences::GetInt(TextView key, int otherwise) const {
    const Value* value = Find(key, Value::IsInt);
    return value ? value->whole : otherwise;
}

float Preferences::GetFloat(TextView key, float otherwise) const {
    const Value* value = Find(key, Value::IsFloat);
    return value ? value->fraction : otherwise;
}

void Preferences::SetText(TextView key, const Text& value) {
    Set(key, {.kind = Value::IsText, .text = value.IsNone() ? "" : value});
}
void Preferences::SetInt(TextView key, int value) { Set(key, {.kind = Value::IsInt, .whole = value}); }
void Preferences::SetFloat(TextView key, float value) { Set(key, {.kind = Value::IsFloat, .fraction = value}); }

bool Preferences::Has(TextView key) const { return values.contains(key); }

void Preferences::Delete(TextView key) {
    if (values.erase(key)) changed = true;
}

void Preferences::DeleteAll() {
    if (!values.empty()) changed = true;
    values.clear();
    copies.ForgetOlder();
}

void Preferences::WriteSoon(Function<void(FileResult)> done) {
    // Lets the next WriteChanges sync without waiting its turn. The callback waits for the write
    // still to come: with edition 7 not yet safe, for 8.
    nextSync = 0;
    asked.push_back({IsSafe() ? edition : edition + 1, std::move(done)});
}

FileResult Preferences::WriteNow(SafeCopies::Depth depth) {
    if (isHeldBack) return {FileResult::Refused};
    // A write under way may already cover everything, which IsSafe can tell only after the wait.
    // The second wait is for the write begun here, so that its result can be returned.
    copies.AwaitWrites();
    if (!IsSafe()) Write(depth);
    copies.AwaitWrites();
    return LatestWrite();
}

void Preferences::WriteChanges(double now) {
    if (isHeldBack) return;
    // After a sync at second 10, a change at 11 is written in that frame with OutlivesDeath only.
    // IsSafe stays false, so second 13 brings the next sync; one that failed is repeated in the
    // same way.
    if (now >= nextSync && !IsSafe()) {
        nextSync = now + SecondsBetweenSyncs;
        bool refreshesOlder = now >= nextOlder;
        if (refreshesOlder) nextOlder = now + SecondsBetweenOlderCopies;
        Write(refreshesOlder ? SafeCopies::OutlivesDamage : SafeCopies::OutlivesPowerCut);
    } else if (changed) {
        Write(SafeCopies::OutlivesDeath);
    }
    AnswerAsked();
}

FileResult Preferences::LatestWrite() {
    return isHeldBack ? FileResult{FileResult::Refused} : copies.LatestSync().result;
}

bool Preferences::IsSafe() {
    SafeCopies::Sync latest = copies.LatestSync();
    return !changed && latest.edition == edition && latest.result;
}

void Preferences::AnswerAsked() {
    if (asked.empty()) return;
    SafeCopies::Sync latest = copies.LatestSync();
    std::erase_if(asked, [&](Asked& each) {
        bool isOver = each.edition <= latest.edition;
        // Posted rather than called, since a callback that calls WriteSoon would add to the list
        // while it is being erased from.
        if (isOver) Post([done = std::move(each.done), latest] { done(latest.result); });
        return isOver;
    });
}

const Preferences::Value* Preferences::Find(TextView key, Value::Kind kind) const {
    auto found = values.find(key);
    return found != values.end() && found->second.kind == kind ? &found->second : nullptr;
}

void Preferences::Set(TextView key, Value value) {
    auto [entry, isNew] = values.try_emplace(key);
    // An equal value costs no write, but a new key counts as a change even if its value equals the
    // default one that try_emplace made.
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    changed = true;
}

void Preferences::Unpack() {
    edition = copies.Edition();
    values.clear();
    BytesView rest = BytesView(packed).substr(SafeCopies::HeaderSize);
    uint32_t keySize, size;
    char kind;
    while (UnpackNumber(rest, kind) && UnpackNumber(rest, keySize) && UnpackNumber(rest, size)) {
        // Added in 64 bits, because two large sizes could wrap around in 32 and pass. An entry
        // that is cut short ends the reading; those before it are kept.
        if (rest.size() < uint64_t(keySize) + size) break;
        Value value{.kind = Value::Kind(kind)};
        BytesView content = rest.substr(keySize, size);
        if (kind == Value::IsText) value.text = content;
        if (kind == Value::IsInt) UnpackNumber(content, value.whole);
        if (kind == Value::IsFloat) UnpackNumber(content, value.fraction);
        values[rest.substr(0, keySize)] = value;
        rest.remove_prefix(keySize + size);
    }
}

// In memory that is kept from write to write: the save alone may be a megabyte.
void Preferences::Write(SafeCopies::Depth depth) {
    packed.assign(SafeCopies::HeaderSize, '\0');
    for (const auto& [key, value] : values) {
        // The key "hp" with the whole number 7 takes 15 bytes: the kind 'i', the sizes 2 and 4,
        // "hp", and the four bytes of 7.
        packed += value.kind;
        PackNumber(packed, static_cast<uint32_t>(key.Bytes()));
        PackNumber(packed, static_cast<uint32_t>(value.kind == Value::IsText ? value.text.Bytes() : 4));
        packed += key;
        if (value.kind == Value::IsText) packed += value.text;
        if (value.kind == Value::IsInt) PackNumber(packed, value.whole);
        if (value.kind == Value::IsFloat) PackNumber(packed, value.fraction);
    }
    // Cleared whether or not the write succeeds: a failed sync shows in LatestSync, and IsSafe
    // stays false.
    changed = false;
    edition = copies.Write(packed, depth);
}

}  // namespace engine
