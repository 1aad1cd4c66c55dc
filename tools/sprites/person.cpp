/*
 * Puts the still of a person together from pieces that are drawn one by one. DrawPerson loads the
 * skeleton and one look into a Still, begins the look's own pose and then the wanted animation,
 * and goes through the skeleton's slots in their order. For a slot, Still tells the sprite, the
 * bone and the colour; FindPiece gets the recipe, DrawSprite draws it, and LayFound lays it on the
 * canvas through the inverse of the bone's placement. The canvas is finer than asked for and is
 * shrunk once, at the end.
 */
#include "tools/sprites/person.h"

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "engine/motion/round_turn.h"
#include "tools/sprites/drawing.h"

namespace {

constexpr float PersonWidth = 480, PersonHeight = 560;
constexpr int Finer = 2;  // turned pieces are drawn so much larger, and brought to size together

using Pair = engine::Vec2;

// x' = a x + c y + left, y' = b x + d y + up
struct Placement {
    float a = 1, b = 0, c = 0, d = 1, left = 0, up = 0;
    // The inner placement acts first: (outer * inner) * point equals outer * (inner * point).
    Placement operator*(const Placement& inner) const {
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                a * inner.left + c * inner.up + left,
                b * inner.left + d * inner.up + up};
    }
    Pair operator*(Pair point) const { return {a * point.x + c * point.y + left, b * point.x + d * point.y + up}; }
    // Needs a placement that doesn't flatten: with a scale of 0 in either direction, whole is 0
    // and there is no way back. For x' = 2x + 6 and y' = 2y, whole is 4 and left becomes -2 * 6 /
    // 4 = -3, so x = x' / 2 - 3.
    Placement Inverse() const {
        float whole = a * d - b * c;
        return {d / whole, -b / whole, -c / whole, a / whole, (c * up - d * left) / whole, (b * left - a * up) / whole};
    }
};

// Empty text gives the fallback, and a single number counts for both: "3" is read as 3, 3.
// Whatever follows the second number is ignored.
Pair ReadPair(const char* text, Pair otherwise) {
    std::istringstream numbers(text);
    if (!(numbers >> otherwise.x)) return otherwise;
    if (!(numbers >> otherwise.y)) otherwise.y = otherwise.x;
    return otherwise;
}

// The name of the parent bone, empty at the root, then the bone's place, scale and turn (in
// degrees) within that parent.
struct Bone {
    std::string around;
    Pair at, scale;
    float turn;
    engine::RoundTurn round;
};

// The little of a skeleton (engine/motion/skeleton.h) that a still needs: its first moment.
class Still {
public:
    Still(const std::string& content, const std::string& name) {
        skeleton.load_file((content + "/Skeletons/person.xml").c_str());
        looks.load_file((content + "/people/" + name + ".xml").c_str());
        look = looks.child("look");
        for (pugi::xml_node bone : skeleton.child("skeleton").children("bone")) ReadBone(bone, "");
    }

    // Changes bones and slots for good, so calls build on each other: a second animation starts
    // from the pose that the first one left. False when the skeleton has no animation of this
    // name.
    bool Begin(const std::string& animation) {
        pugi::xml_node found =
            skeleton.child("skeleton").find_child_by_attribute("animation", "name", animation.c_str());
        for (pugi::xml_node change : found.children()) {
            std::string kind = change.name(), on = change.attribute("on").value();
            // What follows the first colon is the value of the first key, and the later keys don't
            // matter to a still.
            const char* first = std::strchr(change.attribute("keys").value(), ':');
            // A change of picture counts only if it happens at moment 0; without an "at" it is
            // read as 0 too.
            if (kind == "show" && change.attribute("at").as_float() == 0)
                shown[on] = change.attribute("picture").value();
            if (kind == "fade" && std::atof(first + 1) <= 0) shown[on] = "";
            // Asked with count, since the square brackets below would create a bone for an unknown
            // name.
            if (!bones.count(on) || !first) continue;
            Pair value = ReadPair(first + 1, {});
            // A bone with a reach isn't shifted when it moves: the way goes into its round turn,
            // which bends the pieces over it. Moves and turns add up, scales multiply.
            if (kind == "move") (bones[on].round.reach == Pair() ? bones[on].at : bones[on].round.by) += value;
            if (kind == "scale") bones[on].scale = bones[on].scale * value;
            if (kind == "turn") bones[on].turn += value.x;
        }
        return bool(found);
    }

    Placement Place(const std::string& name) {
        const Bone& bone = bones[name];
        float angle = bone.turn * float(M_PI) / 180, c = std::cos(angle), s = std::sin(angle);
        // Scales first, then turns, then shifts. With a turn of 90, scale 1 and at 10, 0, the
        // point 5, 0 lands on 10, 5. Place then goes up through the parents, so the result leads
        // from the bone's own space to that of the whole person.
        Placement own{c * bone.scale.x, s * bone.scale.x, -s * bone.scale.y, c * bone.scale.y, bone.at.x, bone.at.y};
        return bone.around.empty() ? own : Place(bone.around) * own;
    }

    // The round bone that this one turns with; none, by its name, for one that turns with nothing.
    std::string RoundOver(std::string name) {
        while (!name.empty() && bones[name].round.IsNone()) name = bones[name].around;
        return name;
    }
    const engine::RoundTurn& TurnOf(const std::string& round) { return bones[round].round; }

    // What the slot shows, with the look's words in its path; none for a part that the look lacks.
    pugi::xml_node PictureOf(pugi::xml_node slot, std::string& path) {
        std::string name = slot.attribute("name").value();
        // What an animation has set wins over what the slot shows by itself.
        auto changed = shown.find(name);
        std::string shows = changed == shown.end() ? slot.attribute("shows").value() : changed->second;
        for (pugi::xml_node picture : skeleton.child("skeleton").child("skin").children("picture")) {
            if (picture.attribute("slot").value() != name || picture.attribute("name").value() != shows) continue;
            path = picture.attribute("sprite").value();
            size_t begin = path.find('{'), end = path.find('}');
            if (begin == std::string::npos) return picture;
            // The braces hold the name of an attribute of the look, and only its first word goes
            // into the path, since colours may follow it: with b="c #112233", a/{b} becomes a/c. A
            // look without the attribute gives no picture.
            pugi::xml_attribute part = look.attribute(path.substr(begin + 1, end - begin - 1).c_str());
            std::string word;
            std::istringstream(part.value()) >> word;
            path.replace(begin, end - begin + 1, word);
            return part ? picture : pugi::xml_node();
        }
        return {};
    }

    Pixel ColourOf(pugi::xml_node slot) const {
        // Starts as opaque white, so a slot without colours leaves its drawing as it is. Each
        // colour found, the slot's own or the one that the look dyes it with, multiplies the
        // result.
        Pixel colour = 1;
        std::istringstream words(std::string(slot.attribute("colour").value()) + " " +
                                 look.attribute(slot.attribute("dyed").value()).value());
        for (std::string word; words >> word;) {
            if (word[0] != '#') continue;
            colour *= ParseColour(word.substr(0, 7).c_str());
            // The last two of eight digits are the opacity. It scales all four channels, as
            // colours here are multiplied by their alpha: #ff000080 gives about 0.5, 0, 0, 0.5.
            if (word.size() == 9) colour *= float(std::strtol(word.c_str() + 7, nullptr, 16)) / 255;
        }
        return colour;
    }

    pugi::xml_object_range<pugi::xml_named_node_iterator> Slots() {
        return skeleton.child("skeleton").children("slot");
    }
    bool Exists() const { return bool(look); }
    std::string Build() const { return look.attribute("pose").value(); }

private:
    void ReadBone(pugi::xml_node bone, const std::string& around) {
        std::string name = bone.attribute("name").value();
        // A missing scale must become 1, as 0 would flatten the bone and everything below it.
        bones[name] = {around,
                       ReadPair(bone.attribute("at").value(), {0, 0}),
                       ReadPair(bone.attribute("scale").value(), {1, 1}),
                       bone.attribute("turn").as_float(),
                       {ReadPair(bone.attribute("round").value(), {0, 0}), {0, 0}}};
        for (pugi::xml_node child : bone.children()) ReadBone(child, name);
    }

    pugi::xml_document skeleton, looks;
    pugi::xml_node look;
    std::map<std::string, Bone> bones;
    std::map<std::string, std::string> shown;
};

const Recipe* FindPiece(const std::string& path, const std::string& folder) {
    // Read once, on the first call, with the folder of that call; the language lets only one
    // thread fill it. The map never changes afterwards, so the returned pointers stay good.
    // Another atlas name makes at() throw.
    static const std::map<std::string, std::vector<Recipe>> atlases = {
        {"DressSkins", ReadAtlas(folder + "/DressSkins.xml")}, {"figures", ReadAtlas(folder + "/figures.xml")}};
    size_t slash = path.find('/');
    for (const Recipe& recipe : atlases.at(path.substr(0, slash)))
        if (recipe.name == path.substr(slash + 1)) return &recipe;
    return nullptr;
}

// The point that a turn brings to where this one is.
Pair TurnedBack(const engine::RoundTurn& turn, Pair seen) {
    Pair point = seen;
    // There is no formula for the way back, so the guess is moved by the error that is left. If
    // the turn were a plain shift by 5, the first pass would already be exact; a bend needs more
    // of them.
    for (int i = 0; i < 6; ++i) point += seen - turn * point;
    return point;
}

// `find` leads from a point of the lower picture, seen from the middle of its lower edge, to one of the upper picture,
// seen from its centre.
template <class Find>
void LayFound(Picture& under, const Picture& over, const Find& find) {
    // Clear outside the picture, so that its rim blends into nothing.
    auto pixel = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < over.width && y < over.height ? over.At(x, y) : Pixel(0);
    };
    for (int row = 0; row < under.height; ++row)
        for (int column = 0; column < under.width; ++column) {
            // The centre of the pixel, with y turned upwards: in a canvas 100 wide and 50 high,
            // the lowest left pixel is -49.5, 0.5.
            Pair from = find(Pair{column + 0.5f - under.width / 2.0f, under.height - row - 0.5f});
            // Pixel i has its centre at i + 0.5, hence the half taken off: the centre of a picture
            // 10 wide is 4.5, evenly between pixels 4 and 5.
            float fromX = over.width / 2.0f - 0.5f + from.x, fromY = over.height / 2.0f - 0.5f - from.y;
            int left = int(std::floor(fromX)), top = int(std::floor(fromY));
            // Column or row -1 still counts, as its neighbour 0 is inside the picture.
            if (left < -1 || top < -1 || left >= over.width || top >= over.height) continue;
            float u = fromX - left, v = fromY - top;
            Pixel above = (pixel(left, top) * (1 - u) + pixel(left + 1, top) * u) * (1 - v) +
                          (pixel(left, top + 1) * (1 - u) + pixel(left + 1, top + 1) * u) * v;
            under.At(column, row) = above + under.At(column, row) * (1 - above.a);
        }
}

}  // namespace

Picture DrawPerson(const Part& part, float scale, const EmojiFont& font, const std::string& folder,
                   std::string& complaint) {
    Still still(folder + "/..", part.person);
    // The look's pose comes first, because the animation adds to it.
    if (!still.Exists() || !still.Begin(still.Build()) || !still.Begin(part.doing)) {
        complaint = "nobody is called " + part.person + ", or he can't " + part.doing;
        return {};
    }
    float detail = scale * Finer;
    Picture person(int(PersonWidth * detail), int(PersonHeight * detail));
    for (pugi::xml_node slot : still.Slots()) {
        std::string path, name = slot.attribute("name").value();
        // Spaces on both sides make only whole names match: "arm" isn't found in "forearm".
        // Without layers all slots are drawn.
        if (!part.layers.empty() && (" " + part.layers + " ").find(" " + name + " ") == std::string::npos) continue;
        pugi::xml_node shown = still.PictureOf(slot, path);
        if (!shown) continue;
        const Recipe* piece = FindPiece(path, folder);
        if (!piece) {
            complaint = part.person + " wears " + path + ", which isn't drawn";
            return {};
        }
        // A copy, because the recipe found is shared by all calls.
        Recipe recipe = *piece;
        recipe.scale = detail;
        Picture drawing = DrawSprite(recipe, font, folder, complaint);
        if (!complaint.empty()) return {};
        // Only a person with all his layers gets his colours; chosen layers keep those of the
        // drawing.
        if (part.layers.empty()) Tint(drawing, still.ColourOf(slot));

        Pair size = ReadPair(shown.attribute("size").value(), {100, 100});
        Pair at = ReadPair(shown.attribute("at").value(), {0, 0});
        std::string bone = slot.attribute("bone").value(), round = still.RoundOver(bone);
        // From pixels of the drawing, seen from its centre, to units of the bone: 100 units from
        // 200 pixels make 0.5. Then `larger` leads from units to pixels of the canvas.
        Placement inside{size.x / drawing.width, 0, 0, size.y / drawing.height, at.x, at.y},
            larger{detail, 0, 0, detail};
        // Inverted, because LayFound asks for each pixel of the canvas where it comes from.
        Placement back = (larger * still.Place(bone) * inside).Inverse();
        if (round.empty()) {
            LayFound(person, drawing, [&](Pair seen) { return back * seen; });
        } else {
            Placement turning = larger * still.Place(round), turningBack = turning.Inverse();
            const engine::RoundTurn& turn = still.TurnOf(round);
            // The turn is defined in the space of the round bone, so a pixel goes there, is turned
            // back, returns to the canvas, and is then looked up like that of a flat piece.
            LayFound(person, drawing,
                     [&](Pair seen) { return back * (turning * TurnedBack(turn, turningBack * seen)); });
        }
    }
    return Resized(person, person.width / Finer, person.height / Finer);
}
