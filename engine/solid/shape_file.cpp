// Shapes as content writes them down: see shape.h.
#include "engine/assets/element.h"
#include "engine/assets/words.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/solid/shape_builder.h"

namespace engine {

namespace {

constexpr float UsualBevel = 0.16f;

// Owns the shapes of one file, with their names. They are held by pointer, so their addresses stay
// the same while the list grows.
class ShapeFile : public Asset {
public:
    static constexpr const char* AssetType = "ShapeFile";
    std::vector<std::pair<Text, std::unique_ptr<SolidShape>>> shapes;
};

// Numbers left out count as 0 and those after the third are dropped: "2 1" gives (2, 1, 0), and a
// missing attribute (0, 0, 0) without a complaint.
Vec3 VectorOf(const Element& part, TextView attribute) {
    std::vector<float> numbers = ReadNumbers(part[attribute]);
    if (numbers.empty() && !part[attribute].IsEmpty()) part.Complain(Format("its {0} is not numbers", attribute));
    numbers.resize(3);
    return {numbers[0], numbers[1], numbers[2]};
}

// "#FFF0CC", "white paint" or "white paint 0.5", from this word on. Without a word it stays as it is.
bool ReadFinish(const List<Text>& words, int first, Finish& finish) {
    if (first >= words.size()) return true;
    std::optional<Colour> colour = ReadColour(words[first]);
    int count = words.size() - first;
    // Checked before anything is written, so a bad colour leaves the finish as it was.
    if (!colour || count > 3 || (count > 1 && words[first + 1] != "paint")) return false;
    finish.colour = *colour;
    // A colour without "paint" takes earlier paint away. "paint" alone means a full share, and so
    // does a share that is no number.
    finish.paint = count == 1 ? 0 : count == 2 ? 1 : ParseFloat(words.back()).value_or(1);
    return true;
}

// The finish is a copy that is carried from step to step, which is how a colour lasts until the
// next one.
Profile ProfileOf(const Element& part, Finish finish) {
    Profile profile;
    for (const Text& step : Split(part["profile"], ";")) {
        List<Text> words = Split(step, " ", EmptyPieces::Drop);
        // Also the number of words to skip: in "round 0.1 0.1 #FFF0CC" the radii are words 1 and 2
        // and the colour is word 3. Round needs a point to start from, so in a first step the word
        // is read as a number instead, which fails and brings a complaint.
        int first = !profile.Points().empty() && !words.empty() && words[0] == "round";
        std::optional<float> x = words.size() > first + 1 ? ParseFloat(words[first]) : std::nullopt;
        std::optional<float> y = x ? ParseFloat(words[first + 1]) : std::nullopt;
        if (!y || !ReadFinish(words, first + 2, finish))
            part.Complain(Format("\"{0}\" is no step of a profile", step));
        else if (first)
            profile.Round({*x, *y}, finish);
        else
            profile.To({*x, *y}, finish);
    }
    return profile;
}

void AddPart(const Element& part, const Finish& finish, ShapeBuilder& builder) {
    Vec3 size = VectorOf(part, "size");
    float radius = part.Number("radius"), length = part.Number("length");
    if (part.name == "box") {
        // A bevel left out is made to fit the corners and half the height: radius 0.3 and height
        // 0.2 give 0.1.
        builder.AddBox(size, radius, part.Number("bevel", std::min({radius, size.y / 2, UsualBevel})), finish);
    } else if (part.name == "ball") {
        builder.AddBall(radius, finish);
    } else if (part.name == "rod") {
        builder.AddRod(length, radius, part.Number("bevel", std::min(radius * 0.6f, length / 2)), finish);
    } else if (part.name == "loft") {
        builder.AddLoft(size.XY(), radius, ProfileOf(part, finish));
    } else if (part.name == "strip") {
        // Stands the profile's plane across x; its two places lie half a unit to either side.
        Quat alongX = Quat::Euler({0, 90, 0});
        builder.AddSweep(ProfileOf(part, finish),
                         {Matrix::Place({-0.5f, 0}, alongX, {1, 1, 1}), Matrix::Place({0.5f, 0}, alongX, {1, 1, 1})});
    } else {
        part.Complain("there is no such part of a shape");
    }
}

std::unique_ptr<SolidShape> ShapeOf(const Element& shape) {
    shape.Allow({"name", "gloss"});
    ShapeBuilder builder;
    for (const Element& part : shape.children) {
        part.Allow({"at", "turn", "repeat", "step", "colour", "gloss", "size", "radius", "bevel", "length", "profile"});
        // The part's own gloss comes first, then the shape's, then the default.
        Finish finish{.gloss = part.Number("gloss", shape.Number("gloss", Finish().gloss))};
        if (!ReadFinish(Split(part["colour"], " ", EmptyPieces::Drop), 0, finish)) part.Complain("that is no colour");
        // At -0.5 with a step of 0.5, three copies stand at -0.5, 0 and 0.5. The place is set
        // before each one, as the builder applies it while points are added.
        for (int i = 0; i < part.Number("repeat", 1); ++i) {
            Vec3 at = VectorOf(part, "at") + VectorOf(part, "step") * static_cast<float>(i);
            builder.place = Matrix::Place(at, Quat::Euler(VectorOf(part, "turn")), {1, 1, 1});
            AddPart(part, finish, builder);
        }
    }
    return builder.Make();
}

Asset* ReadShapeFile(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    std::optional<Element> root = xml ? ReadElement(*xml, request.path, "shapes") : std::nullopt;
    if (!root) return nullptr;
    auto* file = new ShapeFile;
    for (const Element& shape : root->children) {
        file->shapes.emplace_back(shape["name"], ShapeOf(shape));
        file->shapes.back().second->whole = file;
    }
    return file;
}

// "Kitchen/shapes/loaf" is split at its last slash into the file "Kitchen/shapes" and the name
// "loaf". A path without a slash or an unknown name gives null; of two equal names the first one
// counts.
Ref<Asset> FindShapeInFile(Assets& assets, TextView path) {
    size_t slash = path.rfind('/');
    Ref<ShapeFile> file = slash == TextView::npos ? nullptr : assets.Load<ShapeFile>(path.substr(0, slash));
    if (!file) return nullptr;
    for (const auto& [name, shape] : file->shapes)
        if (name == path.substr(slash + 1)) return shape.get();
    return nullptr;
}

const AssetKind shapeFileKind(ShapeFile::AssetType, &ReadShapeFile);
// A shape has no file of its own: its reader gives null, and the finder looks in the ShapeFile.
const AssetKind shapeKind(
    SolidShape::AssetType, [](const AssetRequest&) -> Asset* { return nullptr; }, &FindShapeInFile);

}  // namespace

}  // namespace engine
