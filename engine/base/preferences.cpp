#include "engine/base/preferences.h"

#include <zlib.h>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

// Two files keep the values. The frame's quick writes go to the recent one, which a loss of power may damage; the other
// is written through, and then the recent one is made its twin. The newest whole one is read. Each holds: mark,
// checksum of all that follows, edition, and for every value its kind, the sizes of key and content, the key and the
// content.

namespace engine {

namespace {

constexpr BytesView PreferencesMark = "PREF";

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

uint32_t PreferencesChecksum(BytesView bytes) {
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

}  // namespace

Preferences::Preferences(Files& files, Text path) : files(files), path(path), recentPath(path + ".recent") {
    uint64_t safeEdition = Load(this->path), recentEdition = Load(recentPath);
    unsafe = safeEdition != recentEdition;
}

Preferences::~Preferences() { WriteNow(); }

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
    if (values.erase(key)) changed = unsafe = true;
}

void Preferences::DeleteAll() {
    if (!values.empty()) changed = unsafe = true;
    values.clear();
}

FileResult Preferences::WriteNow() {
    if (!unsafe) return {};
    changed = false;
    BytesView whole = Pack();
    FileResult result = files.WriteThrough(path, whole);
    if (!result) return result;
    unsafe = false;
    if (!files.Write(recentPath, whole)) files.Delete(recentPath);  // what was deleted must not live on there
    return result;
}

void Preferences::WriteChanges() {
    if (!changed) return;
    changed = false;  // a full disk is tried again with the next change, not in every frame
    if (!files.Write(recentPath, Pack())) LogWarning("The preferences could not be written");
}

const Preferences::Value* Preferences::Find(TextView key, Value::Kind kind) const {
    auto found = values.find(key);
    return found != values.end() && found->second.kind == kind ? &found->second : nullptr;
}

void Preferences::Set(TextView key, Value value) {
    auto [entry, isNew] = values.try_emplace(key);
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    changed = unsafe = true;
}

// Under a name of its own, since what lies aside already may be all that is left of an earlier game.
void Preferences::PutAside(const Text& damaged) {
    Text aside = damaged + ".damaged";
    for (int number = 2; files.Exists(aside); ++number) aside = Format("{0}.damaged{1}", damaged, number);
    if (!files.Rename(damaged, aside)) throw Error("The save is damaged, and can't be put aside: " + damaged);
    LogWarning("Damaged, and put aside: " + aside);
}

// Takes a file's values if it is newer than what is here, and answers its edition: 0 when it is missing or not whole.
uint64_t Preferences::Load(const Text& from) {
    FileResult read = files.Read(from, packed);
    if (read.kind == FileResult::Missing) return 0;
    if (!read) throw Error("The save is there, but can't be read, and is left as it is: " + from);

    BytesView rest = packed;
    uint32_t checksum = 0;
    uint64_t itsEdition = 0;
    bool whole = rest.starts_with(PreferencesMark);
    if (whole) rest.remove_prefix(PreferencesMark.size());
    whole = whole && UnpackNumber(rest, checksum) && checksum == PreferencesChecksum(rest) &&
            UnpackNumber(rest, itsEdition);
    if (!whole) {
        PutAside(from);
        return 0;
    }
    if (itsEdition <= edition) return itsEdition;

    edition = itsEdition;
    values.clear();
    uint32_t keySize, size;
    char kind;
    while (UnpackNumber(rest, kind) && UnpackNumber(rest, keySize) && UnpackNumber(rest, size)) {
        if (rest.size() < uint64_t(keySize) + size) break;
        Value value{.kind = Value::Kind(kind)};
        BytesView content = rest.substr(keySize, size);
        if (kind == Value::IsText) value.text = content;
        if (kind == Value::IsInt) UnpackNumber(content, value.whole);
        if (kind == Value::IsFloat) UnpackNumber(content, value.fraction);
        values[rest.substr(0, keySize)] = value;
        rest.remove_prefix(keySize + size);
    }
    return itsEdition;
}

// In memory that is kept from write to write: the save alone may be a megabyte.
BytesView Preferences::Pack() {
    packed = PreferencesMark;
    PackNumber(packed, uint32_t());  // room for the checksum
    size_t body = packed.size();
    PackNumber(packed, ++edition);
    for (const auto& [key, value] : values) {
        packed += value.kind;
        PackNumber(packed, static_cast<uint32_t>(key.Bytes()));
        PackNumber(packed, static_cast<uint32_t>(value.kind == Value::IsText ? value.text.Bytes() : 4));
        packed += key;
        if (value.kind == Value::IsText) packed += value.text;
        if (value.kind == Value::IsInt) PackNumber(packed, value.whole);
        if (value.kind == Value::IsFloat) PackNumber(packed, value.fraction);
    }
    uint32_t checksum = PreferencesChecksum(BytesView(packed).substr(body));
    std::memcpy(&packed[PreferencesMark.size()], &checksum, sizeof checksum);
    return packed;
}

}  // namespace engine
