/*
 * Checks that messages made from schemas read and write the same bytes as the reference encoder,
 * and that merging, comparing, hashing and lookup by name agree with that format. Expected bytes
 * are written as hex, which FromHex and ToHex translate, and FullPantry is the message behind the
 * longest of them. Several tests encode, decode and encode again, since fields unknown to a schema
 * have to survive the round trip.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/base/error.h"
#include "engine/messages/schema.h"
#include "tests/engine/pantry.h"

using namespace engine;

namespace tests {

namespace {

// Takes two digits at a time. A single digit left at the end is dropped, and std::stoi throws if a
// pair does not begin with a hex digit.
Bytes FromHex(TextView hex) {
    Bytes bytes;
    for (size_t i = 0; i + 1 < hex.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

std::string ToHex(BytesView bytes) {
    std::string hex;
    // As a plain char, a byte from 0x80 up could be negative, and the shift would then give an
    // index before the string.
    for (unsigned char c : bytes) {
        hex += "0123456789abcdef"[c >> 4];
        hex += "0123456789abcdef"[c & 15];
    }
    return hex;
}

// Takes the values where encodings tend to differ: an empty jar, an empty text, a negative key and
// negative numbers. The debt of -5 fills ten bytes, while the -3 turns of the lid fit into one,
// 05, because that field is written in zigzag form.
SListPantry FullPantry() {
    SListPantry pantry;
    pantry.jars.emplace_back().label = "a";
    pantry.jars.emplace_back();
    pantry.byLabel["b"].weight = 1.5;
    pantry.notes[-2] = "";
    pantry.counts = {1, -1, 300};
    pantry.tags = {"x", ""};
    pantry.shelf = Shelf::TopLeft;
    pantry.debt = -5;
    pantry.newest.Make<Jar::Lid>().turns = -3;
    return pantry;
}

// The bytes in these tests were written by the reference encoder of the format, from the same schema.
constexpr TextView fullPantry =
    "0a0e0a0162120911000000000000f83f12030a016112001a0d08feffffffffffffffff011200220d01ffffffffffffffffff01ac022a01782a"
    "00"
    "300338fbffffffffffffffff0142020805";

}  // namespace

TEST(Messages, EncodeAsTheReferenceDoes) {
    EXPECT_EQ(ToHex(FullPantry().Encode()), fullPantry);
    // Two hex digits stand for one byte.
    EXPECT_EQ(FullPantry().EncodedSize(), fullPantry.size() / 2);

    CListPantry request;
    EXPECT_EQ(request.Encode(), "");
    request.page = -1;
    // A negative number is widened to 64 bits first, so -1 takes ten bytes after its tag 08.
    EXPECT_EQ(ToHex(request.Encode()), "08ffffffffffffffffff01");

    Jar jar;
    jar.label = "plum";
    jar.weight = -0.0;  // a default like 0: not written
    jar.price = std::numeric_limits<float>::quiet_NaN();
    jar.colour = static_cast<Jar::Colour>(9);
    jar.lid.Make();  // present, though empty
    // The length is given because the value starts with a zero byte, where a C string would end.
    jar.seal = Bytes("\0\xff", 2);
    jar.open = true;
    jar.bestBefore = UINT64_MAX;
    EXPECT_EQ(ToHex(jar.Encode()), "0a04706c756d1d0000c07f20092a0082010200ff8801019001ffffffffffffffffff01");

    EXPECT_EQ(Decode<Jar>(jar.Encode())->price != jar.price, true) << "NaN is read back";
}

TEST(Messages, ReadWhatTheReferenceWrote) {
    Maybe<SListPantry> pantry = Decode<SListPantry>(FromHex(fullPantry));
    ASSERT_TRUE(pantry);
    EXPECT_EQ(*pantry, FullPantry());
    EXPECT_EQ(pantry->counts, (List<int64_t>{1, -1, 300}));
    EXPECT_EQ(pantry->byLabel.at("b").weight, 1.5);
    EXPECT_EQ(pantry->newest.As<Jar::Lid>()->turns, -3);
    // The field holds one message out of several types; asking for another type gives null instead
    // of a wrong view of the bytes.
    EXPECT_FALSE(pantry->newest.As<Jar>());
    EXPECT_TRUE(Decode<SListPantry>("")) << "an empty answer has all fields at their default";
}

// Each row is decoded and encoded again. In "0a01780802" field 1 comes first as a text and then as
// the number 2; the schema has a number there, so the text is kept as unknown and written behind
// it: "08020a0178". A map keeps the place where a key first came, and its entries write key and
// value even when these are defaults, as in "1a0408001200".
TEST(Messages, ReadAnyOrderAndWriteTheirOwn) {
    struct {
        TextView what, type, read, written;
    } cases[] = {
        {"the last value wins", "CListPantry", "08010802", "0802"},
        {"unknown fields go last, as received", "CListPantry", "98868000010802a2060178", "08029886800001a2060178"},
        {"a value of another kind is unknown", "CListPantry", "0a01780802", "08020a0178"},
        {"groups are unknown as a whole", "CListPantry", "0b100113081c140c0802", "08020b100113081c140c"},
        {"lists of numbers may come one by one", "SListPantry", "20012002", "22020102"},
        {"a later entry of a map replaces the earlier one", "SListPantry",
         "1a050801120161"
         "1a050802120161"
         "1a050801120163",
         "1a050801120163"
         "1a050802120161"},
        {"an entry may be turned round, or lack a part", "SListPantry",
         "1a051201610801"
         "1a00",
         "1a050801120161"
         "1a0408001200"},

        {"a text that is no UTF-8 is mended", "Jar", "0a0361ff62", "0a0561efbfbd62"},
        {"other letters stay as they are", "Jar", "0a07c3b1f09f8d9421", "0a07c3b1f09f8d9421"},

        {"a field without a number", "CListPantry", "0001", "malformed"},
        {"a number that does not end", "CListPantry", "08ffffffffffffffffffff01", "malformed"},
        {"a value that is cut off", "Jar", "0a0561", "malformed"},
        {"a count beyond all bounds", "Jar", "0affffffffffffffffff01", "malformed"},
        {"an inner message that is cut off", "Jar", "2a0108", "malformed"},
        {"a group that does not end", "CListPantry", "0b1001", "malformed"},
        {"a group that ends another", "CListPantry", "0b14", "malformed"},
        {"a kind of value that does not exist", "CListPantry", "0e", "malformed"},
    };
    for (const auto& [what, type, read, written] : cases) {
        Maybe<Message> message = Decode(type, FromHex(read));
        EXPECT_EQ(message ? ToHex(message->Encode()) : "malformed", written) << what;
    }
    EXPECT_FALSE(Decode("Breakfast", "")) << "a name that no schema has";
    // 0x0b opens a group, so this is a hundred thousand of them inside each other. Following them
    // by plain recursion without a limit would overflow the stack.
    EXPECT_FALSE(Decode("CListPantry", Bytes(100000, 0x0b))) << "groups in groups must not exhaust the stack";
}

// Box has a Jar of its own beside the outer one. The check, made while compiling, is that one
// field takes the inner type and the other the outer.
static_assert(std::is_same_v<decltype(Box::own), Maybe<Box::Jar>> && std::is_same_v<decltype(Box::glass), Maybe<Jar>>);

// The value to place sits inside the payload that Place replaces, so it must be brought out before
// the old payload goes. The outer box then holds the innermost one directly.
TEST(Messages, PlaceAValueThatLiesInTheirOwnPayload) {
    Box outer;
    Box& inner = outer.within.Make<Box>().within.Make<Box>();
    inner.own.Make().beans = 7;
    Box expected;
    expected.within.Make<Box>().own.Make().beans = 7;
    EXPECT_TRUE(outer.Place(inner));
    EXPECT_EQ(outer, expected);
}

TEST(Messages, ReadAMemberThatComesAgainAndAgainWithUnknownFieldsInLinearTime) {
    // One piece is field 1 with 18 bytes in it: field 15, which the member's schema does not know,
    // with 16 letters. The pieces all go into the same member, whose unknown bytes grow to 3.6
    // million.
    Bytes once = "\x0a\x12\x7a\x10" + Bytes(16, 'x'), bytes;
    for (int i = 0; i < 200'000; ++i) bytes += once;
    // std::clock counts the processor time of this program, so waiting for other programs does not
    // add to it.
    std::clock_t start = std::clock();
    Maybe<Box> box = Decode<Box>(bytes);
    EXPECT_LT(std::clock() - start, 3 * CLOCKS_PER_SEC) << "copying all so far for each takes half a minute";
    EXPECT_EQ(box->own->Encode().size(), 200'000u * 18);
}

TEST(Messages, KeepFieldsOfANewerSchemaEverywhere) {
    SListPantry pantry = FullPantry();
    // The lid puts a newer field inside a jar too, so unknown fields have to be kept in inner
    // messages and not just at the top.
    pantry.jars[0].lid.Make().turns = 4;
    Maybe<PantryOfLastYear> old = Decode<PantryOfLastYear>(pantry.Encode());
    ASSERT_TRUE(old);
    EXPECT_EQ(old->jars[0].label, "a");
    // Encoding a copy also shows that copying takes the unknown fields along.
    EXPECT_EQ(*Decode<SListPantry>(PantryOfLastYear(*old).Encode()), pantry);

    PantryOfLastYear same = *old;
    EXPECT_EQ(same, *old);
    EXPECT_EQ(same.Hash(), old->Hash());
    same.Merge(*Decode<PantryOfLastYear>("\x38\x01"));
    EXPECT_NE(same, *old) << "unknown fields count too";
}

TEST(Messages, MergeFromAMessageAndFromBytesAlike) {
    SListPantry first, second;
    first.debt = 3;
    first.tags = {"a"};
    first.notes = {{1, "one"}, {2, "two"}};
    first.newest.Make<Jar>().label = "plum";
    first.newest.As<Jar>()->lid.Make().turns = 1;
    second.tags = {"b"};
    second.notes = {{1, "uno"}};
    second.newest.Make<Jar>().price = 2;
    second.newest.As<Jar>()->lid.Make();

    // Single values of the second message win only where they are set, so the debt stays 3. Lists
    // are joined, map entries are replaced by key, and messages of the same type are merged field
    // by field: the empty lid leaves turns at 1.
    SListPantry both = first;
    both.Merge(second);
    EXPECT_EQ(both.debt, 3);
    EXPECT_EQ(both.tags, (List<Text>{"a", "b"}));
    EXPECT_EQ(both.notes, (Map<int32_t, Text>{{1, "uno"}, {2, "two"}}));
    EXPECT_EQ(both.newest.As<Jar>()->label, "plum");
    EXPECT_EQ(both.newest.As<Jar>()->price, 2);
    EXPECT_EQ(both.newest.As<Jar>()->lid->turns, 1);
    // The format demands this: two encodings one after the other read as the merged message.
    EXPECT_EQ(*Decode<SListPantry>(first.Encode() + second.Encode()), both);

    second = {};
    second.newest.Make<Jar::Lid>();
    both.Merge(second);
    EXPECT_FALSE(both.newest.As<Jar>()) << "another member replaces the present one";
    EXPECT_EQ(*Decode<SListPantry>(first.Encode() + second.Encode())->newest.As<Jar::Lid>(), Jar::Lid());

    // Merging with itself reads the lists while they grow. It must end after one doubling.
    both.Merge(both);
    EXPECT_EQ(both.tags, (List<Text>{"a", "b", "a", "b"}));
    EXPECT_THROW(both.Merge(Jar()), Error);
}

// By the usual float rules a NaN would differ from itself and -0.0 would equal 0. Going by bits
// turns both round, and equal messages must also have equal hashes.
TEST(Messages, AreEqualByValueAndFloatsByBits) {
    Jar jar, other;
    EXPECT_EQ(jar.Hash(), 1u);
    jar.price = other.price = std::numeric_limits<float>::quiet_NaN();
    EXPECT_EQ(jar, other);
    EXPECT_EQ(jar.Hash(), other.Hash());
    jar.weight = -0.0;
    EXPECT_NE(jar, other);
    other = jar;
    other.lid.Make();
    EXPECT_NE(jar, other) << "an empty message is not an absent one";

    SListPantry one, two;
    one.notes = {{1, "a"}, {2, "b"}};
    two.notes = {{2, "b"}, {1, "a"}};
    // The order in which map entries were added must count neither for equality nor for the hash.
    EXPECT_EQ(one, two);
    EXPECT_EQ(one.Hash(), two.Hash());
    EXPECT_FALSE(static_cast<Message&>(jar) == one);
}

TEST(Messages, AreReachedByName) {
    Jar::Lid lid;
    lid.turns = 2;
    const Message& any = lid;
    EXPECT_EQ(any.Name(), "Lid");
    EXPECT_EQ(any.As<Jar::Lid>()->turns, 2);
    EXPECT_FALSE(any.As<Jar>());

    SListPantry pantry;
    EXPECT_TRUE(pantry.Place(any));
    EXPECT_EQ(pantry.newest.As<Jar::Lid>()->turns, 2);
    // Place looks for a member that can hold the message's type and reports false if there is
    // none.
    EXPECT_FALSE(pantry.Place(CListPantry()));

    EXPECT_EQ(lid.ToText(), pantry.ToText()) << "what a message holds never shows in its text";
    // Reaching through an absent message throws; it does not make one on the quiet. Make does
    // that.
    EXPECT_THROW(pantry.jars.emplace_back().lid->turns = 1, Error);
}

TEST(Messages, EnumeratorsHaveTwoNames) {
    EXPECT_EQ(NameOf(Shelf::TopLeft), "TopLeft");
    EXPECT_EQ(SchemaNameOf(Shelf::TopLeft), "SHELF_TOP_LEFT");
    EXPECT_EQ(NameOf(Shelf::Floor1B), "Floor1B");
    EXPECT_EQ(NameOf(Jar::Colour::Green2Nd), "Green2Nd");
    // A number without an enumerator is named by its digits. Finding takes either name, but minds
    // upper and lower case.
    EXPECT_EQ(NameOf(static_cast<Shelf>(10)), "10");
    EXPECT_EQ(FindValue<Shelf>("TopLeft"), Shelf::TopLeft);
    EXPECT_EQ(FindValue<Shelf>("SHELF_TOP_LEFT"), Shelf::TopLeft);
    EXPECT_EQ(FindValue<Shelf>("topleft"), std::nullopt);
}

static int shelfLoads = 0;
// The hook registers itself before main runs and is tied to the path of the schema, so LoadSchema
// has to use the very same path.
static SchemaHook shelfHook("tests/engine/shelf.proto", [] { ++shelfLoads; });

// The count holds only as long as nothing else in the test program has loaded the shelf schema
// before.
TEST(Messages, LoadingASchemaRunsItsHookOnce) {
    LoadSchema("tests/engine/pantry.proto");
    EXPECT_EQ(shelfLoads, 0);
    LoadSchema("tests/engine/shelf.proto");
    LoadSchema("tests/engine/shelf.proto");
    EXPECT_EQ(shelfLoads, 1);
}

}  // namespace tests
