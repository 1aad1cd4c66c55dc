// A record is a plain struct. One line in a source file describes it, and from then on it can be read, written, reset
// and inspected:
//
//     struct ShopRow { int id{}; float price{}; List<int> items; };     // in a header
//     RECORD(ShopRow)                                                   // in one source file
//
// Members are found by the compiler, so none can be missed. In JSON they have their own names; those of the player's
// save (saved.h) begin with a small letter there. A name that follows neither rule is given behind the type:
//
//     RECORD(ShopRow, {"id", "shop-id"})
//
// What stands below a member of type Computed ("Computed fromHere;") is neither read nor written.
#pragma once

#include <new>

#include "engine/base/saved_containers.h"
#include "engine/base/value_type.h"

namespace engine {

struct Computed {};
template <>
inline constexpr ValueType valueType<Computed>{};

// The record type of that name, or null. Where rooms have records of the same name, asking for it is an error.
const RecordType* FindRecord(TextView name);

// A new record of the type with that name; its place is null if there is none.
class NewRecord : public AnyValue {
public:
    explicit NewRecord(TextView name);
    NewRecord(NewRecord&& other) noexcept : AnyValue(other.Release()) {}
    ~NewRecord();
    // Give it into other hands, which then destroy it.
    AnyValue Release() { return std::exchange(static_cast<AnyValue&>(*this), AnyValue()); }
};

// Back to an empty save: numbers 0, bools false, texts "", saved lists and maps empty, records within likewise; all as
// changes that are reported. Enumerations stay.
void ClearSaved(AnyValue record);

// Everything below serves the line RECORD(Type).

struct RecordKey {
    TextView member;
    const char* key;
};
struct RecordSource {
    TextView type;
    RecordKey keys[8];
};

// Enters a record type into the registry.
struct RecordEntry {
    explicit RecordEntry(const RecordType& type);
    const RecordType& type;
    const RecordEntry* next;
};

#define RECORD(Type, ...) RECORD_NUMBERED(__COUNTER__, Type, __VA_ARGS__)
#define RECORD_NUMBERED(number, Type, ...) RECORD_ENTRY(number, Type, __VA_ARGS__)
#define RECORD_ENTRY(number, Type, ...)                   \
    static const engine::RecordEntry recordEntry##number( \
        engine::DefineRecord<Type>([] { return engine::RecordSource{#Type, {__VA_ARGS__}}; }));

template <class T>
concept IsSavedMember = requires { typename T::Stored; };

// The type of one member, made from the member itself.
struct MemberType {
    template <class Member>
    constexpr MemberType(const Member&) : size(sizeof(Member)), align(alignof(Member)) {
        if constexpr (IsSavedMember<Member>) {
            type = &valueType<typename Member::Stored>;
            isSaved = true;
            writesNow = Member::writesNow;
        } else {
            type = &valueType<Member>;
            isComputedMark = std::is_same_v<Member, Computed>;
            canMove = type->kind != ValueKind::Other || MovesAsBytes<Member>;
        }
    }
    const ValueType* type;
    uint32_t size;
    uint32_t align;
    bool isSaved = false;
    bool writesNow = false;
    bool isComputedMark = false;
    bool canMove = true;
};

template <int count>
struct MemberTypes {
    MemberType types[count];
};

// One case for each number of members.
template <int count, class Record>
constexpr MemberTypes<count> TypesOfMembers(const Record& record) {
#define RECORD_CASE(number, ...)      \
    if constexpr (count == number) {  \
        auto& [__VA_ARGS__] = record; \
        return {{__VA_ARGS__}};       \
    } else
#define RECORD_CASES(tens, ...)                                       \
    RECORD_CASE(tens * 10 + 1, __VA_ARGS__ a)                         \
    RECORD_CASE(tens * 10 + 2, __VA_ARGS__ a, b)                      \
    RECORD_CASE(tens * 10 + 3, __VA_ARGS__ a, b, c)                   \
    RECORD_CASE(tens * 10 + 4, __VA_ARGS__ a, b, c, d)                \
    RECORD_CASE(tens * 10 + 5, __VA_ARGS__ a, b, c, d, e)             \
    RECORD_CASE(tens * 10 + 6, __VA_ARGS__ a, b, c, d, e, f)          \
    RECORD_CASE(tens * 10 + 7, __VA_ARGS__ a, b, c, d, e, f, g)       \
    RECORD_CASE(tens * 10 + 8, __VA_ARGS__ a, b, c, d, e, f, g, h)    \
    RECORD_CASE(tens * 10 + 9, __VA_ARGS__ a, b, c, d, e, f, g, h, i) \
    RECORD_CASE(tens * 10 + 10, __VA_ARGS__ a, b, c, d, e, f, g, h, i, j)
#define TEN_MORE(x) x##0, x##1, x##2, x##3, x##4, x##5, x##6, x##7, x##8, x##9,
    static_assert(count <= 100,
                  "Records have at most 100 members: put some that belong together into one of their own");
    RECORD_CASES(0, )
    RECORD_CASES(1, TEN_MORE(k))
    RECORD_CASES(2, TEN_MORE(k) TEN_MORE(l))
    RECORD_CASES(3, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m))
    RECORD_CASES(4, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n))
    RECORD_CASES(5, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n) TEN_MORE(o))
    RECORD_CASES(6, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n) TEN_MORE(o) TEN_MORE(p))
    RECORD_CASES(7, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n) TEN_MORE(o) TEN_MORE(p) TEN_MORE(q))
    RECORD_CASES(8, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n) TEN_MORE(o) TEN_MORE(p) TEN_MORE(q) TEN_MORE(r))
    RECORD_CASES(
        9, TEN_MORE(k) TEN_MORE(l) TEN_MORE(m) TEN_MORE(n) TEN_MORE(o) TEN_MORE(p) TEN_MORE(q) TEN_MORE(r) TEN_MORE(s))
    static_assert(count == 0, "A record has at most 100 members: put some into a record of their own");
#undef TEN_MORE
#undef RECORD_CASES
#undef RECORD_CASE
}

// The names of the members. The compiler passes each as argument of a call that it makes for it, and behind the name of
// a plain struct the names of that one's members, indented deeper.
struct MemberNames {
    constexpr void Add(const char* indent, const char* name, bool isSaved) {
        bool isOwn = indent[2] == 0;
        if (isOwn && fields) fields[count].name = name;
        if (isOwn) ++count;
        if (isSaved && fields) fields[count - 1].lowerFirst = true;
    }
    RecordField* fields = nullptr;  // none while they are only counted
    int count = 0;
};
constexpr void NameMember(MemberNames&, const char*) {}
constexpr void NameMember(MemberNames&, const char*, const char*) {}
constexpr void NameMember(MemberNames& names, const char*, const char* indent, const char*, const char* name) {
    names.Add(indent, name, false);
}
template <class Member>
constexpr void NameMember(MemberNames& names, const char*, const char* indent, const char*, const char* name,
                          const Member&) {
    names.Add(indent, name, IsSavedMember<std::remove_cv_t<std::remove_pointer_t<Member>>>);
}

// A record that is never made: only its members are looked at.
template <class T>
union UnmadeRecord {
    constexpr UnmadeRecord() : none() {}
    constexpr ~UnmadeRecord() {}
    char none;
    T record;
};
template <class T>
consteval int CountMembers() {
    UnmadeRecord<T> unmade;
    MemberNames names;
    __builtin_dump_struct(&unmade.record, NameMember, names);
    return names.count;
}

template <int count>
struct FieldArray {
    RecordField fields[count];
};

// Calls that cannot be made while compiling: the compiler shows them, and the name that Refuse was called with.
void MemberHasATypeThatNoRecordCanHold();
void RecordHasNoSuchMember();
void RecordHasBitsOrBases();
constexpr void Refuse(TextView name, void (*reason)()) {
    if (!name.empty()) reason();
}

constexpr void CompleteFields(RecordField* fields, const MemberType* types, int count, size_t size,
                              const RecordSource& source) {
    size_t end = 0;
    bool isComputed = false;
    for (int i = 0; i < count; ++i) {
        const MemberType& member = types[i];
        RecordField& field = fields[i];
        end = (end + member.align - 1) / member.align * member.align;
        isComputed |= member.isComputedMark;
        bool isSimple = member.type->kind < ValueKind::List;
        field.type = isComputed && !isSimple ? &valueType<Computed> : member.type;
        field.offset = end;
        field.isSaved = member.isSaved;
        field.writesNow = member.writesNow;
        field.isComputed = isComputed;
        if (!member.canMove || (field.type->kind == ValueKind::Other && !isComputed))
            Refuse(field.name, MemberHasATypeThatNoRecordCanHold);
        end += member.size;
    }
    if (size - end >= 16) Refuse(source.type, RecordHasBitsOrBases);
    for (const RecordKey& key : source.keys) {
        if (key.member.empty()) continue;
        int i = 0;
        while (i < count && key.member != fields[i].name) ++i;
        if (i == count) Refuse(key.member, RecordHasNoSuchMember);
        fields[i].name = key.key;
        fields[i].lowerFirst = false;
    }
    for (int i = 0; i < count; ++i) fields[i].length = TextView(fields[i].name).size();
}

template <class T>
constexpr auto FieldsOf(const RecordSource& source) {
    constexpr int count = CountMembers<T>();
    UnmadeRecord<T> unmade;
    FieldArray<count> all;
    MemberNames names{all.fields};
    __builtin_dump_struct(&unmade.record, NameMember, names);
    MemberTypes<count> members = TypesOfMembers<count>(unmade.record);
    CompleteFields(all.fields, members.types, count, sizeof(T), source);
    return all;
}

constexpr TextView ShortName(TextView type) { return type.substr(type.rfind(':') + 1); }

template <class T, class Source>
struct RecordHome {
    // Other source files call it, so it must stay where the optimiser has inlined every call in this one.
    __attribute__((used)) friend const RecordType& DescribeRecord(RecordTag<T>) {
        static constexpr auto all = FieldsOf<T>(Source()());
        static constexpr RecordType type = {
            ShortName(Source()().type),           all.fields,
            sizeof(all) / sizeof(RecordField),    &valueType<T>,
            [](void* place) { new (place) T(); }, [](void* record) { static_cast<T*>(record)->~T(); },
        };
        return type;
    }
};
template <class T, class Source>
const RecordType& DefineRecord(Source) {
    static_assert(__is_aggregate(T), "A record is a plain struct: without constructors or private members");
    static_assert(sizeof(RecordHome<T, Source>));
    return RecordOf<T>();
}

}  // namespace engine
