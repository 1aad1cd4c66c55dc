// The living town: its frames without drawing, also in one ten times as large; its loading while the camera crosses
// it; and the calls that it is drawn in.
#include <algorithm>
#include <regex>

#include "benchmarks/figures.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/draw/screen.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/table_manager.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/ui/home_screen.h"
#include "game/ui/ui_root.h"

namespace deco {
namespace {

constexpr int TownRounds = 5, TimedRounds = 25, TimedTownFrames = 600;
constexpr float TownFrameSeconds = 1.0f / 60;
constexpr double MostSecondsOfAFrame = 0.0003, MostSecondsOfLoading = 0.004, MostGrowth = 1.5;
constexpr int MostDrawCalls = 30;
// Also the span of the crossing, from -27 to 27, so that the copies lie side by side.
constexpr float TownWidth = 54;
// Point ids have five digits, so adding this times the copy puts its number in front: point 10203
// becomes 310203 in copy 3. AddPathsOfPeople gets the same ids by joining text.
constexpr int PointIdsOfATown = 100000;

// The first world with nine more of all its areas, scenery and people's paths to the east. A copy's ids have its
// number in front.
class TenTowns : public AssetSource {
public:
    TenTowns() {
        Multiply<TableAreas>("areas",
                             [](TableAreas& row) { Prefix(row.id), Prefix(row.nextAreaId), Prefix(row.stages); });
        Multiply<TableStages>("stages", [](TableStages& row) {
            Prefix(row.id), Prefix(row.nextStageId), Prefix(row.nodes);
            for (int& id : row.npcPoints) id += copy * PointIdsOfATown;
        });
        Multiply<TableNpcPoint>("npcpoint", [](TableNpcPoint& row) { row.id += copy * PointIdsOfATown; });
        Multiply<TableNodes>("nodes", [](TableNodes& row) {
            Prefix(row.id), Prefix(row.defaultItem), Prefix(row.itemList), Prefix(row.dependNodeIds);
        });
        Multiply<TableItem>("item", [](TableItem& row) { Prefix(row.id); });
        // Item ids are text in this table, so the number is joined on as text. The x moves by
        // whole town widths, as it does for the areas on the map.
        Multiply<DecoItemPosConfig>("itemposconfig1", [](DecoItemPosConfig& row) {
            row.itemId = ToText(copy) + row.itemId;
            row.x += TownWidth * float(copy);
        });
        Multiply<DecoItemPosConfig>("worlditemconfig1",
                                    [](DecoItemPosConfig& row) { row.x += TownWidth * float(copy); });
        AddAreasToTheMap();
        AddPathsOfPeople();
    }
    std::optional<Bytes> Read(TextView path) override {
        return Has(path) ? std::optional(Bytes(files.at(path).View())) : std::nullopt;
    }
    bool Has(TextView path) override { return files.contains(path); }
    std::vector<Text> List(TextView) override { return {}; }

private:
    // The copy being made, 1 to 9. It is static because the row changes above capture nothing and
    // the Prefix functions are static; each loop sets it anew.
    inline static int copy = 0;

    static Text Shipped(const Text& path) { return Text(*BuiltInContent().Read(path)); }
    static Text TablePath(TextView name) { return Format("configs/globalanddecoration/{0}.json", name); }
    // Joins the digits, so 101 in copy 3 becomes 3101. Zero and negative ids stay as they are. A
    // result too large for an int makes stoi throw, as 123456789 would in copy 3.
    static void Prefix(int& id) { id = id > 0 ? std::stoi(std::to_string(copy) + std::to_string(id)) : id; }
    static void Prefix(engine::List<int>& ids) {
        for (int& id : ids) Prefix(id);
    }
    template <class Row>
    void Multiply(TextView table, Function<void(Row&)> change) {
        // Kept apart from the growing list, because the loop reads from it while rows are added to
        // the other. The original rows stay first and unchanged, followed by the nine copies.
        const engine::List<Row> shipped = TableManager::DeSerialize<Row>(Shipped(TablePath(table)));
        engine::List<Row> rows = shipped;
        for (copy = 1; copy < 10; ++copy)
            for (const Row& row : shipped) change(rows.emplace_back(row));
        files[TablePath(table)] = ToJson(rows);
    }
    void AddAreasToTheMap() {
        engine::List<TableWorlds> worlds = TableManager::DeSerialize<TableWorlds>(Shipped(TablePath("worlds")));
        const engine::List<int> areaIds = worlds.front().areaIds;
        Text anchors = "<node name=\"Areas\">";
        for (copy = 1; copy < 10; ++copy) {
            for (int areaId : areaIds) {
                // Equal to what Prefix gives as long as area ids have three digits: 3 * 1000 + 101
                // is 3101.
                worlds.front().areaIds.push_back(copy * 1000 + areaId);
                anchors = anchors + Format("<town.area name=\"{0}{1}\" at=\"{2} 0\"/>", copy, areaId, copy * TownWidth);
                // Each copied area gets a prefab file of its own, in which names that begin with
                // the area's id take the new one: name="101 becomes name="3101.
                files[Format("prefabs/decoration/area/world1/{0}{1}.xml", copy, areaId)] =
                    Replace(Shipped(Format("prefabs/decoration/area/world1/{0}.xml", areaId)),
                            Format("name=\"{0}", areaId), Format("name=\"{0}{1}", copy, areaId));
            }
        }
        files[TablePath("worlds")] = ToJson(worlds);
        Text map = "prefabs/decoration/world1/worldmap.xml";
        // The anchors start with the opening tag that they replace, so the new areas end up as the
        // first children of that node.
        files[map] = Replace(Shipped(map), "<node name=\"Areas\">", anchors);
    }
    void AddPathsOfPeople() {
        const Text path = "prefabs/decoration/world1/pathmap.xml";
        const std::string shipped = Shipped(path).ToString();
        // The marked raw strings are needed, since the pattern itself contains a bracket followed
        // by a quote, which would end a plain one.
        const std::regex people(R"re(people="([^"]*)")re"), id(R"(\d+)");
        const std::regex point(R"re(<node name="(\d{5})" at="(\S+) )re");
        std::smatch net;
        std::regex_search(shipped, net, people);
        std::string segments = net[1], points;
        for (copy = 1; copy < 10; ++copy) {
            // Every number in the list gets the copy's number in front, $& being the number found;
            // the signs between them stay.
            segments += ", " + std::regex_replace(net[1].str(), id, std::to_string(copy) + "$&");
            for (std::sregex_iterator each(shipped.begin(), shipped.end(), point), end; each != end; ++each) {
                // What follows the x and its blank, of which the text up to the line's end is
                // kept. A point's tag must therefore stand on one line. An at="12.5 4" in copy 2
                // becomes at="120.5 4".
                std::string rest = each->suffix();
                points += Format("<node name=\"{0}{1}\" at=\"{2} {3}", copy, (*each)[1].str(),
                                 std::stof((*each)[2]) + TownWidth * float(copy), rest.substr(0, rest.find('\n')))
                              .View();
            }
        }
        const std::string parent = "<node name=\"PathPoints\">";
        // The new points go in directly after the opening tag of their parent, before the shipped
        // ones.
        files[path] =
            Replace(Text(std::regex_replace(shipped, people, "people=\"" + segments + "\"")), parent, parent + points);
    }

    Map<Text, Text> files;
};

// At home, in a town that is built up to its last area, with themes. Its copies are finished, and people live there.
struct LivingTown {
    // Before the engine, which takes its address: members are made in this order and destroyed in
    // reverse.
    ManualClock clock;
    Engine engine{{.clock = &clock, .content = &BuiltInContent()}};

    explicit LivingTown(bool isTenfold = false) {
        // Added before the launch, so that the game finds the larger tables from its first read.
        if (isTenfold) Assets::Current().AddSource(std::make_unique<TenTowns>());
        Display::Current().Report({1334, 750});
        launch::LaunchPlan::Instance().Hurry();
        MyMain::Launch();
        while (!HomeScreen::Opened()) Tick();
        for (int areaId : {101, 102}) DebugBuildArea(*Town().FindArea(areaId));
        // The ids are those that TenTowns gave to its areas, such as 3108 for area 108 in copy 3.
        for (int copy = 1; isTenfold && copy < 10; ++copy)
            for (int areaId : {101, 102, 108, 109}) DebugBuildArea(*Town().FindArea(copy * 1000 + areaId));
        for (int themeId : {1, 2, 4}) Town().RewardAreaTheme(themeId, 3);
        Town().CurrentWorld->ShowBubble(true);
        // Ten seconds of town time, untimed, so that what the building set off can settle.
        for (int frame = 0; frame < TimedTownFrames; ++frame) Tick();
    }
    static DecoManager& Town() { return *DecoManager::Current(); }
    // Moves clock and engine by the same step, as the manual clock does not advance by itself.
    void Tick() {
        clock.Advance(TownFrameSeconds);
        engine.Tick(TownFrameSeconds);
    }
    // The mean over 600 frames, taken 25 times. The smallest mean is kept, since other work on the
    // machine can only add time.
    double MeanFrame() {
        double best = INFINITY;
        for (int round = 0; round < TimedRounds; ++round) {
            double seconds = bench::SecondsOf([this] {
                for (int frame = 0; frame < TimedTownFrames; ++frame) Tick();
            });
            best = std::min(best, seconds / TimedTownFrames);
        }
        return best;
    }
    // To all four corners, resting at each; the same frames every time.
    void Cross(float scale, int framesOfAMove, const Function<void()>& frame) {
        // Each move is followed by a rest half as long: with 120 frames a move, 180 frames pass
        // for each of the six goals, 1080 in all. The callback has to tick the town itself.
        for (Vec2 corner : {Vec2{-27, -13}, {27, -13}, {27, 13}, {-27, 13}, {-27, 0}, {27, 0}}) {
            Town().CurrentWorld->Graphic.focus(corner, scale, true, float(framesOfAMove) * TownFrameSeconds, {});
            for (int i = 0; i < framesOfAMove * 3 / 2; ++i) frame();
        }
    }
};

// Every round crosses a new town, so the loading happens again at the same frames. For each frame
// the fastest of the five rounds is kept, and the slowest of these is the answer. A frame that
// took 9 ms once and 3 ms otherwise counts as 3, while one that is slow in every round stays slow.
double SlowestFrameOfACrossing() {
    List<double> best;
    for (int round = 0; round < TownRounds; ++round) {
        LivingTown town;
        List<double> frames;
        for (float scale : {1.0f, 0.6f})
            town.Cross(scale, 120, [&] { frames.push_back(bench::SecondsOf([&] { town.Tick(); })); });
        if (best.empty()) best = frames;
        // The frames can be matched by their index because Cross calls back equally often in each
        // round.
        for (int i = 0; i < best.size(); ++i) best[i] = std::min(best[i], frames[i]);
    }
    return std::ranges::max(best);
}

// As far out as a finger zooms, and without the home screen.
int MostCallsOfTheTown() {
    LivingTown town;
    Screen picture = Screen::Picture(1334, 750);
    UIRoot::Instance().mUICamera->SetEnabled(false);
    int most = 0, frame = 0;
    town.Cross(1.432f, 120, [&] {
        // Only every twentieth frame has a picture to draw on, which makes 54 of the 1080.
        Drawing::Current().ShowOn(++frame % 20 == 0 ? &picture : nullptr);
        town.Tick();
        most = std::max(most, Drawing::Current().LastPicture().calls);
    });
    // Drawing holds a pointer to the local picture, so it must let go before the function returns.
    Drawing::Current().ShowOn(nullptr);
    return most;
}

}  // namespace
}  // namespace deco

FIGURES(Town) {
    using namespace deco;
    LogTarget outerLog = SetLogTarget({});  // as in a release
    // Each town is a temporary and gone at the end of its statement, so two engines never stand
    // side by side.
    double frame = LivingTown().MeanFrame();
    bench::Report("a frame of the town, against 0.3 ms", 1.0, frame, MostSecondsOfAFrame);
    // Held against the mean frame of the ordinary town and not against a fixed time, so the figure
    // tells how the cost grows with the town.
    bench::Report("in a town ten times as large", MostGrowth, LivingTown(true).MeanFrame(), frame);
    bench::Report("the slowest while crossing it, against 4 ms", 1.0, SlowestFrameOfACrossing(), MostSecondsOfLoading);
    bench::ReportCount("its draw calls at most, against 30", MostCallsOfTheTown(), MostDrawCalls);
    SetLogTarget(outerLog);
}
