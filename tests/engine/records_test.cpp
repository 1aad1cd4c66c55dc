// How records are described, kept in JSON and saved. The first test is the one to copy from.
#include <gmock/gmock.h>

#include "engine/base/error.h"
#include "engine/base/inspect.h"
#include "engine/base/json.h"
#include "engine/base/record.h"

using namespace engine;

namespace records_test {

// A row of a table: plain members, named as in the document.
struct OfferRow {
    int id{};
    float price{};
    Text title;
    // A list that is missing in the document stays none, which differs from an empty one and is
    // left out when written.
    List<int> items;
};
RECORD(OfferRow)

// A part of the player's save: its members report their changes, and begin with a small letter in JSON.
struct StorageRole {
    // Saved counts a change in saveChanges when the value really differs; SavedNow also asks for a
    // write at once.
    Saved<int> Gender;
    SavedNow<int> UseShopSuit;
    Saved<Text> Skin;
};
RECORD(StorageRole)

TEST(Records, OneLineMakesAStructReadableWritableAndSaved) {
    List<OfferRow> offers;
    ASSERT_TRUE(ReadTable(R"([{"id":7,"price":4.99,"items":[1,2]},{"id":8,"title":"Sunday"}])", offers));
    EXPECT_EQ(offers[0].items.size(), 2);
    EXPECT_TRUE(offers[1].items.IsNone());
    EXPECT_EQ(ToJson(offers[1]), R"({"id":8,"price":0,"title":"Sunday"})");

    StorageRole role;
    uint64_t before = saveChanges.version;
    role.Gender = 1;
    role.Gender = 1;  // no change
    EXPECT_EQ(saveChanges.version, before + 1);
    // Skin was never set, so it is left out, while a number is written even when it is 0.
    EXPECT_EQ(ToJson(role), R"({"gender":1,"useShopSuit":0})");
}

// Covers counting on after a given value (Epic is 6), an expression (Best is 4097), a second name
// for the same value, and a negative one.
ENUM(Rarity, Common, Rare = 5, Epic, Best = (1 << 12) | 1, Special = Rare, Last = -7)

struct Inner {
    // These defaults matter: a new list item or a missing member starts with them.
    int a = 3;
    Text name = "x";
};
RECORD(Inner)

struct Everything {
    bool yes{};
    int8_t tiny{};
    uint64_t huge{};
    double wide{};
    float narrow{};
    Rarity rarity{};
    Text text;
    Inner inner;
    // Boxed, because a struct cannot contain itself directly.
    Boxed<Everything> child;
    List<Inner> list;
    Map<int, Text> byNumber;
    Map<Text, Map<int, bool>> byName;
    // Marks where the document ends: the members after it are neither read nor written.
    Computed fromHere;
    int total = 9;
    List<Inner*> parts;
};
// The pair gives a member another name in JSON.
RECORD(Everything, {"wide", "wide-one"})

struct RowInCapitals {
    // Three names that differ in little but case, for the test of anyCase.
    int Id{};
    int id2{};
    int ID2{};
};
RECORD(RowInCapitals)

static std::string Why(TextView text, AnyValue into, const JsonRules& rules = {}) {
    Text error;
    // An empty answer means success, so a comparison shows the message when a read fails.
    return ReadJson(text, into, rules, &error) ? "" : error.ToString();
}

TEST(Json, ReadsBackWhatItWrites) {
    // The text is in the exact form the writer produces, so it can be compared as a whole. It
    // holds the limits of number types, escaped and unescaped letters, a map in the order 5, -1,
    // which must not be sorted, and an empty map, which is written, unlike one that is none.
    TextView text =
        R"({"yes":true,"tiny":-128,"huge":18446744073709551615,"wide-one":0.1,"narrow":1e-05,"rarity":4097,)"
        R"("text":"\"\\\n\u0001 Ñandú 🍔","inner":{"a":1,"name":"n"},"child":{"yes":false,"tiny":0,"huge":0,)"
        R"("wide-one":0,"narrow":16777216,"rarity":0,"inner":{"a":3,"name":"x"}},"list":[{"a":3,"name":""}],)"
        R"("byNumber":{"5":"b","-1":"a"},"byName":{"z":{},"a":{"2":true,"1":false}}})";
    Everything all;
    ASSERT_EQ(Why(text, all), "");
    EXPECT_EQ(all.child->narrow, 16777216.0f);
    EXPECT_EQ(all.byNumber.at(-1), "a");
    EXPECT_TRUE(all.byName.at("a").at(2));
    EXPECT_EQ(ToJson(all), text);
    EXPECT_EQ(Json::Parse(text).ToText(), text);
}

TEST(Json, TakesNumbersAndBoolsAsTextsAndLeavesTheRestOut) {
    Everything all;
    // A null leaves the inner record at its defaults, unknown members are skipped, and total is
    // ignored because it comes after the Computed mark.
    ASSERT_EQ(Why(R"({"yes":"True","tiny":"-5","huge":"18446744073709551615","narrow":"1.5","rarity":"Epic","text":12,
                      "inner":null,"wide-one":3,"unknown":[{}],"total":1,"list":null,"child":null})",
                  all),
              "");
    EXPECT_EQ(ToJson(all), R"({"yes":true,"tiny":-5,"huge":18446744073709551615,"wide-one":3,"narrow":1.5,"rarity":6,)"
                           R"("text":"12","inner":{"a":3,"name":"x"}})");
    EXPECT_EQ(all.total, 9);
    // A missing text is left out as a member, but in a list it has to be written as null to keep
    // the positions.
    EXPECT_EQ(ToJson(List<Text>{"a", {}}), R"(["a",null])");
    EXPECT_EQ(ToJson(OfferRow(), JsonNone::Null), R"({"id":0,"price":0,"title":null,"items":null})");
}

TEST(Json, FailsAsAWholeAndSaysWhere) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"tiny":1,"list":[{"a":1},{"a":"x"}]})", "Expected a whole number that fits at list[1].a"},
        {R"({"tiny":1,"tiny":128})", "Expected a whole number that fits at tiny"},
        {R"({"tiny":1,"tiny":1.5})", "Expected a whole number that fits at tiny"},
        {R"({"tiny":1,"huge":-1})", "Expected a whole number that fits at huge"},
        {R"({"tiny":1,"byNumber":{"x":"y"}})", "Expected a whole number as name at byNumber.x"},
        {R"({"tiny":1,"list":{}})", "Expected a list at list"},
        {R"({"tiny":1,"child":{"inner":[]}})", "Expected an object at child.inner"},
        {R"({"tiny":1,"text":{}})", "Expected a text at text"},
        {R"([])", "Expected an object at the top"},
    };
    Everything all;
    // Most of the documents below begin with a valid tiny of 1. That it is still 7 at the end
    // proves that a failed read changes nothing, not even what came before the error.
    all.tiny = 7;
    for (auto [text, error] : cases) {
        EXPECT_EQ(Why(text, all), error);
        Text fillError;
        EXPECT_FALSE(FillJson(text, all, {}, &fillError));
        EXPECT_EQ(fillError, error);
    }
    // The last one is complete but holds a byte that is not valid UTF-8.
    for (const char* malformed : {"", "{", R"({"tiny":1)", R"({"tiny":1}})", "{\"text\":\"\xff\"}"})
        EXPECT_NE(Why(malformed, all), "") << malformed;
    EXPECT_EQ(all.tiny, 7);
    EXPECT_EQ(ToJson(all.list), "null");
    EXPECT_THROW(FromJson<Everything>("{"), Error);
}

TEST(Json, FillsWhatIsThere) {
    Everything all;
    all.inner = {1, "old"};
    all.list = {{1, "one"}};
    all.byNumber = {{1, "a"}, {2, "b"}};
    uint64_t before = saveChanges.version;
    StorageRole role;
    ASSERT_TRUE(FillJson(R"({"gender":2,"skin":null})", role));
    // Records are filled member by member, so the name stays "old". List items are added at the
    // end, starting from the defaults, which gives the second one its "x". Map entries replace
    // those with the same key and leave the others.
    ASSERT_TRUE(FillJson(R"({"inner":{"a":5},"text":null,"list":[{"a":2}],"byNumber":{"3":"c","1":"z"}})", all));
    EXPECT_EQ(ToJson(all.inner), R"({"a":5,"name":"old"})");
    EXPECT_EQ(ToJson(all.list), R"([{"a":1,"name":"one"},{"a":2,"name":"x"}])");
    EXPECT_EQ(ToJson(all.byNumber), R"({"1":"z","2":"b","3":"c"})");
    EXPECT_EQ(role.Gender, 2);
    // Loading is no change by the player, so it must not cause another save.
    EXPECT_EQ(saveChanges.version, before);

    // Parts whose types the document's reader does not know.
    Map<Text, AnyValue> roots = {{"StorageRole", role}, {"Everything", all}};
    // The map leads from a name to an existing object, which is filled in place: role keeps its
    // gender of 2. Names without an entry, such as Other, are skipped.
    ASSERT_TRUE(FillJson(R"({"StorageRole":{"useShopSuit":1},"Other":{"a":1}})", roots));
    EXPECT_TRUE(ToJson(roots).View().starts_with(R"({"StorageRole":{"gender":2,"useShopSuit":1},"Everything":{)"));
}

TEST(Json, MatchesNamesInAnyCaseOnlyIfAsked) {
    RowInCapitals row;
    ASSERT_EQ(Why(R"({"id":1,"ID2":3,"id2":2})", row), "");
    EXPECT_EQ(ToJson(row), R"({"Id":0,"id2":2,"ID2":3})");
    // An exact name goes first, so ID2 and id2 still find their own members; only id, which has no
    // exact match, falls to Id.
    ASSERT_EQ(Why(R"({"id":1,"ID2":3,"id2":2})", row, {.anyCase = true}), "");
    EXPECT_EQ(ToJson(row), R"({"Id":1,"id2":2,"ID2":3})");
}

TEST(Json, ReadsTablesAndMembersOfLargerDocuments) {
    List<RowInCapitals> rows;
    // A table may be a bare list or an object around one. A failed read leaves the rows as they
    // were.
    EXPECT_TRUE(ReadTable(R"({"v":[{"Id":1}]})", rows));
    EXPECT_EQ(rows.size(), 1);
    EXPECT_FALSE(ReadTable(R"( {"v":[{"Id":1}]})", rows));  // a blank before the brace: only the first letter counts
    EXPECT_FALSE(ReadTable("", rows));
    EXPECT_EQ(rows.size(), 1);
    EXPECT_TRUE(ReadJson(R"({"order":[{"Id":1},{"Id":2}]})", rows, {.member = "order"}));
    EXPECT_EQ(rows.size(), 2);
    // The member is looked up with its exact case. If it is missing, the read succeeds and leaves
    // the rows none.
    EXPECT_TRUE(ReadJson(R"({"order":[]})", rows, {.member = "Order"}));
    EXPECT_TRUE(rows.IsNone());
}

TEST(Json, WritesNothingThatCannotBeReadAgain) {
    // Includes the largest float, the smallest normal one and the smallest of all, as well as a
    // product that carries a rounding error. Each must come back as the same number.
    float numbers[] = {0.1f, 3.4028235e38f, 1.17549435e-38f, 1e-45f, -0.0f, 16777216, 4.99f, 0.3f * 3};
    for (float number : numbers) EXPECT_EQ(FromJson<float>(ToJson(number)), number) << ToJson(number).Chars();
    for (double wide : {1.2345678901234568e20, -9.876543210987654e18}) EXPECT_EQ(FromJson<double>(ToJson(wide)), wide);
    // JSON has no word for a value that is not a number, so it becomes null.
    EXPECT_EQ(ToJson(List<float>{4.99f, 12, std::nanf("")}), "[4.99,12,null]");
    // Each broken byte becomes one replacement character: one for ff, and two for e2 82, which
    // lacks its third byte. The valid é between them stays.
    EXPECT_EQ(ToJson(Text("a\xff\xc3\xa9\xe2\x82z")), "\"a\uFFFDé\uFFFD\uFFFDz\"");
}

TEST(Json, TreesAnswerNoneForWhatIsNotThere) {
    // The large number is 2^53 + 1, which a double cannot hold, so whole numbers must be kept as
    // such.
    Json tree = Json::Parse(R"({"b":{"n":9007199254740993,"t":"5"},"a":[1,2.5]})");
    EXPECT_EQ(tree["b"]["n"].AsInt(), 9007199254740993);
    EXPECT_EQ(tree["b"]["t"].AsInt(), 5);
    EXPECT_EQ(tree["a"][1].AsFloat(), 2.5);
    EXPECT_EQ(tree["a"].Name(), "a");
    // A missing part answers with none again, so a chain of lookups needs no check in between.
    EXPECT_TRUE(tree["x"][3]["y"].IsNone());
    EXPECT_EQ(tree["x"].AsText("none"), "none");
    EXPECT_TRUE(Json::Parse("{]").IsNone());
}

TEST(Records, AreFoundByName) {
    NewRecord made("Inner");
    ASSERT_TRUE(made.As<Inner>());
    EXPECT_EQ(made.As<Inner>()->a, 3);
    // Asking for the wrong type gives null and no cast.
    EXPECT_FALSE(made.As<Everything>());
    EXPECT_FALSE(NewRecord("Unheard").place);
}

TEST(Enumerations, KnowTheirNames) {
    EXPECT_EQ(NameOf(Rarity::Epic), "Epic");
    EXPECT_EQ(NameOf(Rarity::Best), "Best");
    EXPECT_EQ(NameOf(Rarity::Special), "Rare");  // the first of two names
    EXPECT_EQ(NameOf(static_cast<Rarity>(99)), "99");
    EXPECT_EQ(FindValue<Rarity>("Last"), Rarity::Last);
    // Digits are taken as the value itself, while names have to match in case.
    EXPECT_EQ(FindValue<Rarity>("6"), Rarity::Epic);
    EXPECT_EQ(FindValue<Rarity>("epic"), std::nullopt);
    // Six names but five values, as Rare and Special are both listed.
    EXPECT_EQ(ValuesOf<Rarity>().size(), 6);
}

TEST(Saved, ReportsEachChange) {
    StorageRole role;
    saveChanges = {};
    // Going from none to an empty text is a change, and so is going back, although a comparison
    // treats the two as equal. That makes two changes for three assignments.
    role.Skin = "";  // was never set
    role.Skin = "";
    role.Skin = Text();
    EXPECT_EQ(saveChanges.version, 2u);
    role.Gender += 2;
    EXPECT_FALSE(saveChanges.writeNow);
    ++role.UseShopSuit;
    EXPECT_TRUE(saveChanges.writeNow);
    EXPECT_EQ(saveChanges.version, 4u);
    EXPECT_TRUE(role.Gender == 2 && role.Skin == "" && role.Skin->IsNone());
}

struct StorageTask {
    Saved<int> Done;
    Saved<Rarity> Rank;
};
RECORD(StorageTask)

struct StorageRoom {
    SavedNow<Text> Title{"first"};
    SavedList<StorageTask> Tasks;
    SavedMap<int, StorageRole> Roles;
    // This container asks for a write and an upload with each change, unlike Order below, so a
    // test can tell whose urgency was used.
    SavedMap<Text, int> Counts{{.writeNow = true, .uploadNow = true}};
    SavedList<int> Order;
    StorageTask Task;
};
RECORD(StorageRoom)

// How often a call reports a change.
template <class Call>
static int ChangesOf(Call call) {
    // Takes the difference, so the result does not depend on what was counted before.
    uint64_t before = saveChanges.version;
    call();
    return static_cast<int>(saveChanges.version - before);
}

TEST(Saved, ContainersReportEachCallOnce) {
    StorageRoom room;
    auto& counts = room.Counts;
    auto& order = room.Order;
    saveChanges = {};
    EXPECT_EQ(ChangesOf([&] { order.AddRange({3, 1, 2}); }), 1);
    // Index 0 already holds 3, so nothing changes.
    EXPECT_EQ(ChangesOf([&] { order.Set(0, 3); }), 0);
    EXPECT_EQ(ChangesOf([&] { order.Sort(std::less<int>()); }), 1);
    EXPECT_EQ(ChangesOf([&] { EXPECT_EQ(ToJson(order.ConvertAll([](int n) { return n > 1; })), "[false,true,true]"); }),
              0);
    // The list has three items, so index 4 is out of range. A call that throws must not count as a
    // change.
    EXPECT_EQ(ChangesOf([&] { EXPECT_THROW(order.Insert(4, 0), Error); }), 0);
    EXPECT_EQ(ChangesOf([&] { order.Remove(9); }), 1);  // also when there is nothing to remove
    EXPECT_EQ(ChangesOf([&] { EXPECT_THROW(order.RemoveAt(3), Error); }), 0);
    EXPECT_EQ(ChangesOf([&] { EXPECT_THROW(order.Set(3, 0), Error); }), 0);
    // Two items go, but it is one call and thus one change; [1] is left.
    EXPECT_EQ(ChangesOf([&] { EXPECT_EQ(order.RemoveIf([](int n) { return n > 1; }), 2); }), 1);
    EXPECT_FALSE(saveChanges.uploadNow);

    // A new entry is a change even if its value is the default 0.
    EXPECT_EQ(ChangesOf([&] { counts.Set("a", 0); }), 1);
    EXPECT_EQ(ChangesOf([&] { counts.Set("a", 0); }), 0);
    EXPECT_EQ(ChangesOf([&] { EXPECT_THROW(counts.Add("a", 1), Error); }), 0);
    // Reading a missing key throws and does not create it, as a std::map would.
    EXPECT_EQ(ChangesOf([&] { EXPECT_THROW(counts["b"], Error); }), 0);
    EXPECT_EQ(ChangesOf([&] { counts.Remove("b"); }), 1);
    EXPECT_TRUE(saveChanges.uploadNow && saveChanges.writeNow);
    EXPECT_EQ(ToJson(room), R"({"title":"first","tasks":[],"roles":{},"counts":{"a":0},"order":[1],)"
                            R"("task":{"done":0,"rank":0}})");
}

// `auto room = rooms[id]; room.Level = 1;` would lose the value.
static_assert(!std::is_copy_constructible_v<StorageRoom> && !std::is_copy_constructible_v<Saved<int>> &&
              !std::is_copy_constructible_v<SavedList<int>> && !std::is_copy_constructible_v<SavedMap<int, int>>);

TEST(Saved, AContainerMayAskForAWriteOnlyWhenItIsAssigned) {
    SavedList<int> tasks{{.writeNowWhenAssigned = true}};
    saveChanges = {};
    tasks.Add(1);
    EXPECT_FALSE(saveChanges.writeNow);
    // Adding an item has only counted a change; replacing the list as a whole is what asks for the
    // write.
    tasks = SavedList<int>();
    EXPECT_TRUE(saveChanges.writeNow);
}

TEST(Saved, AssigningAWholeContainerIsAChangeOfItsOwnUrgency) {
    StorageRoom room, other;
    other.Order.AddRange({1, 2});
    other.Roles.Add(7);
    room.Counts.Set("a", 1);
    saveChanges = {};
    EXPECT_EQ(ChangesOf([&] { room.Order = std::move(other.Order); }), 1);
    EXPECT_EQ(ChangesOf([&] { room.Roles = std::move(other.Roles); }), 1);
    EXPECT_FALSE(saveChanges.uploadNow);
    // The assigned map has no urgency of its own. The target keeps the one it was made with and
    // reports by it.
    EXPECT_EQ(ChangesOf([&] { room.Counts = SavedMap<Text, int>(); }), 1);
    EXPECT_TRUE(saveChanges.uploadNow && room.Counts.Urgency().uploadNow);
    EXPECT_TRUE(room.Order.size() == 2 && room.Roles.contains(7) && room.Counts.empty());

    // The title is "first" in both records and the task is unchanged, so neither is counted.
    EXPECT_EQ(ChangesOf([&] { room = {}; }), 4);  // each container of the record
    EXPECT_EQ(ToJson(room), ToJson(StorageRoom()));
}

TEST(Saved, RecordsStayWhereTheyAre) {
    StorageRoom room;
    StorageTask& task = room.Tasks.Add();
    StorageRole& role = room.Roles.GetOrAdd(7);
    // Inserting at the front 50 times would move the items of a plain vector. The references taken
    // above must stay valid, and key 7 must find the role that is already there.
    for (int i = 0; i < 50; ++i) room.Tasks.Insert(0, {i}), room.Roles.GetOrAdd(i);
    EXPECT_EQ(ChangesOf([&] { room.Tasks.Sort([](auto& a, auto& b) { return a.Done < b.Done; }); }), 1);
    EXPECT_EQ(ChangesOf([&] { task.Done = 5, role.Gender = 1; }), 2);
    // Two tasks had a Done of 0 when sorting: the one inserted at i = 0, which stood just before
    // this one, and this one. Sorting keeps the order of equals, so it comes second; the later
    // change to 5 does not move it.
    EXPECT_EQ(room.Tasks.IndexOf(task), 1);
    EXPECT_EQ(room.Roles[7].Gender, 1);
}

TEST(Saved, ClearingIsAChangeOfWhatWasNotClear) {
    StorageRoom room;
    room.Task.Rank = Rarity::Epic;
    room.Task.Done = 1;
    room.Roles.Add(1).Skin = "x";
    saveChanges = {};
    // Clearing sets the title to an empty text and not back to "first". The enum is left alone:
    // Rank is still 6 below.
    EXPECT_EQ(ChangesOf([&] { ClearSaved(room); }), 1 + 4 + 1);  // the title, each container, the task's Done
    EXPECT_TRUE(saveChanges.writeNow && saveChanges.uploadNow);
    EXPECT_EQ(ToJson(room), R"({"title":"","tasks":[],"roles":{},"counts":{},"order":[],"task":{"done":0,"rank":6}})");
    // The title and Done are clear by now, but the four containers report each clearing, even of
    // nothing.
    EXPECT_EQ(ChangesOf([&] { ClearSaved(room); }), 4);
}

static std::string Tell(const Inspected& value) {
    // Writes name:type=value and then the parts in the same form, depth first, so one text shows
    // the whole tree.
    std::string text = value.Name().ToString() + ":" + value.TypeName().ToString() + "=" + value.ValueText().ToString();
    for (const Inspected& part : value.Parts()) text += " " + Tell(part);
    return text;
}

TEST(Records, CanBeInspectedAndSetByText) {
    StorageRoom room;
    room.Tasks.Add({2, Rarity::Rare});
    room.Counts.Set("a", 1);
    // The value of a record or a container is the number of its parts. Names are those of the
    // members in the code, without the small first letter used in JSON.
    EXPECT_EQ(Tell(Inspected(room)),
              ":StorageRoom=6 Title:Text=first Tasks:List<StorageTask>=1 0:StorageTask=2 Done:int32=2 Rank:enum=Rare "
              "Roles:Map<int32, StorageRole>=0 Counts:Map<Text, int32>=1 a:int32=1 Order:List<int32>=0 "
              "Task:StorageTask=2 Done:int32=0 Rank:enum=Common");
    // What is inspected refers to the room itself, so setting a part later changes the room. Part
    // 5 is Task, and its part 0 is Done.
    Inspected title = Inspected(room).Parts()[0], done = Inspected(room).Parts()[5].Parts()[0];
    // The text is taken as it stands, with its quotes. The second call succeeds too but changes
    // nothing, so one change is counted.
    EXPECT_EQ(ChangesOf([&] { EXPECT_TRUE(title.Set("\"new\"") && title.Set("\"new\"")); }), 1);
    EXPECT_EQ(ChangesOf([&] { EXPECT_FALSE(done.Set("much")); }), 0);
    EXPECT_TRUE(done.Set("12"));
    EXPECT_EQ(room.Task.Done, 12);
    EXPECT_EQ(room.Title, "\"new\"");
}

}  // namespace records_test
