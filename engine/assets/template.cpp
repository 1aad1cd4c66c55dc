/*
 * Turns XML text into a tree of nodes with components. ParseTemplate checks the text, BuildFile
 * settles the parameters and builds the top node, and BuildNode and BuildContents descend from
 * there; an element that names a kit piece leads back into BuildFile with that piece's file.
 * Fields that point into the tree are gathered in a list on the way, so Link has to run after
 * BuildFile. Faults in the content are logged and that part is skipped, so a tree can come back
 * incomplete.
 */
#include "engine/assets/template.h"

#include <pugixml.hpp>

#include "engine/assets/element.h"
#include "engine/assets/template_check.h"
#include "engine/assets/words.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

using Parameters = std::unordered_map<std::string, std::string>;

// A template file, parsed once: the kit's are read again and again with other parameters.
struct ParsedTemplate {
    pugi::xml_document document;
    Text origin;
    Text source;
    int Line(const pugi::xml_node& element) const {
        TextView before = source.View().substr(0, static_cast<size_t>(std::max<ptrdiff_t>(element.offset_debug(), 0)));
        return 1 + static_cast<int>(std::count(before.begin(), before.end(), '\n'));
    }
    Text Where(const pugi::xml_node& element) const {
        return Format("{0}:{1}: <{2}>", origin, Line(element), element.name());
    }
};

bool IsComponentName(TextView name) { return !name.empty() && name[0] >= 'A' && name[0] <= 'Z'; }

// Copies an element with its child elements, leaving out text between them. `fill` decides what
// becomes of attribute values: the builder puts parameters in, ReadElement keeps them as written.
// It calls itself for each level, which is bearable because ParseTemplate has limited the depth.
Element ToElement(const ParsedTemplate& file, const pugi::xml_node& source,
                  const Function<Text(const pugi::xml_node&, TextView)>& fill) {
    Element element{.name = source.name(), .where = file.Where(source)};
    for (pugi::xml_attribute attribute : source.attributes())
        element.attributes.push_back({attribute.name(), fill(source, attribute.value())});
    for (pugi::xml_node child : source.children())
        if (child.type() == pugi::node_element) element.children.push_back(ToElement(file, child, fill));
    return element;
}

// Builds one tree. Messages name the file and line at fault, and building goes on without that part.
class TemplateBuilder {
public:
    explicit TemplateBuilder(Assets& assets) : assets(assets) {}

    // The top element's attributes are both the list of allowed parameters and their defaults;
    // `given` can only replace them. Its values were filled in by the caller already, so a piece
    // never sees the parameters of the file that uses it. `slot` is null when nobody will add
    // contents from outside. The result is null when the top node is left out by its own
    // condition.
    Ref<Node> BuildFile(const ParsedTemplate& file, Ref<Node> parent, const Parameters& given, Ref<Node>* slot) {
        pugi::xml_node top = file.document.document_element();
        Parameters parameters;
        for (pugi::xml_attribute parameter : top.attributes())
            if (TextView(parameter.name()) != "slot") parameters[parameter.name()] = parameter.value();
        for (const auto& [name, value] : given) {
            if (!parameters.contains(name)) {
                LogWarning(Format("{0}: there is no parameter \"{1}\"", file.origin, name));
                continue;
            }
            parameters[name] = value;
        }
        // The scope borrows the local parameters and ends with this call. Pending links outlive
        // it, which works because they keep filled text instead of the scope.
        Scope scope{&file, &parameters};
        pugi::xml_node element = top.first_child();
        while (element && element.type() != pugi::node_element) element = element.next_sibling();
        if (!element || IsComponentName(element.name())) {
            Complain(scope, top, "a template holds one node");
            return nullptr;
        }
        Ref<Node> root = BuildNode(scope, element, parent);
        if (root && slot) {
            Text path = Fill(scope, top, top.attribute("slot").value());
            *slot = root->Find(path);
            if (!*slot) Complain(scope, top, Format("the slot \"{0}\" is missing", path));
        }
        return root;
    }

    // Fields that point into the tree: they can be looked up once all of it stands.
    void Link(Ref<Node> root) {
        // Whatever LinkPiece couldn't settle is tried here with the real root. A link that finds
        // nothing leaves its field as it was.
        for (const PendingLink& link : links)
            if (!TryLink(link, root))
                LogWarning(Format("{0}: nothing fit for \"{1}\" at \"{2}\"", link.where, link.field->name, link.path));
    }

    // Counts elements, not names: an unknown component that is written twice adds 2.
    int missingComponents = 0;

private:
    // What an element is read against: the file gives messages their place, the parameters fill
    // its attributes. Both change together on entering a kit piece, while contents added to the
    // piece keep the user's scope.
    struct Scope {
        const ParsedTemplate* file;
        const Parameters* parameters;
    };
    struct PendingLink {
        Ref<Component> component;
        const Field* field;
        Text path, where;
    };

    // Without a root, paths from the root find nothing yet.
    static bool TryLink(const PendingLink& link, Ref<Node> root) {
        if (!link.component) return true;  // dropped with its node
        // "Box/Buy" is searched from the component's own node, "/Box/Buy" from the root as
        // "Box/Buy". For "/." the path left over is ".", which gives the root itself.
        bool fromRoot = link.path.View().starts_with('/');
        TextView path = link.path.View().substr(fromRoot ? 1 : 0);
        Ref<Node> from = fromRoot ? root : Ref<Node>(link.component->node);
        // With a null start the target is null as well, so a path from the root fails quietly in
        // LinkPiece and stays in the list for Link.
        Ref<Node> target = path == "." || !from ? from : from->Find(path);
        if (!target) return false;
        // The field is reached by its byte offset within the component, so the type written below
        // has to be the one that its kind stands for.
        char* place = reinterpret_cast<char*>(link.component.Get()) + link.field->offset;
        if (link.field->kind == FieldKind::Node) {
            *reinterpret_cast<Ref<Node>*>(place) = target;
            return true;
        }
        // The first component that the field accepts is taken, so their order on the node matters.
        // A node without a fitting one counts as not found.
        for (Component* candidate : target->Components()) {
            if (!link.field->accepts(candidate)) continue;
            *reinterpret_cast<Ref<Component>*>(place) = candidate;
            return true;
        }
        return false;
    }

    // A piece is linked within itself as soon as it stands: whoever uses it may rename its children.
    void LinkPiece(Ref<Node> piece) {
        // The test has an effect: TryLink sets the field, and a link that succeeded leaves the
        // list. Say a piece's field points to "Text" and the user then renames that child to
        // "BuyText": the field is set by then and keeps its node. Links whose component is gone
        // are passed over here, since they have no node to ask.
        std::erase_if(links, [&](const PendingLink& link) {
            return link.component && link.component->node->IsBelow(piece.Get()) && TryLink(link, nullptr);
        });
    }

    Text Where(const Scope& scope, const pugi::xml_node& element) { return scope.file->Where(element); }
    void Complain(const Scope& scope, const pugi::xml_node& element, TextView what) {
        LogWarning(Format("{0}: {1}", Where(scope, element), what));
    }

    // Replaces each {name} from left to right. With title set to "Shop", "Open {title} {0}"
    // becomes "Open Shop {0}", because names that begin with a digit are put back with their
    // braces. Inserted values aren't searched again, so braces inside them stay. An unknown name
    // is reported and leaves nothing behind.
    std::string Fill(const Scope& scope, const pugi::xml_node& element, TextView pattern) {
        std::string filled;
        while (true) {
            size_t open = pattern.find('{');
            // A missing "{" and one that is never closed both end up as npos in `close`, so one
            // test ends the loop and copies the rest unchanged.
            size_t close = open == TextView::npos ? open : pattern.find('}', open);
            if (close == TextView::npos) return filled.append(pattern);
            filled.append(pattern.substr(0, open));
            std::string name(pattern.substr(open + 1, close - open - 1));
            auto parameter = scope.parameters->find(name);
            if (!name.empty() && name[0] >= '0' && name[0] <= '9') {
                filled.append("{").append(name).append("}");
            } else if (parameter == scope.parameters->end()) {
                Complain(scope, element, Format("there is no parameter \"{0}\"", name));
            } else {
                filled += parameter->second;
            }
            pattern.remove_prefix(close + 1);
        }
    }

    bool Holds(const Scope& scope, const pugi::xml_node& element, const pugi::xml_attribute& condition) {
        std::string value = Fill(scope, element, condition.value());
        size_t equals = value.find('=');
        // The unfilled text decides whether this is a comparison, so a "=" that arrives inside a
        // parameter doesn't turn a plain test into one. "{tone}=Milk" becomes "Milk=Milk" and
        // holds when tone is "Milk"; with "Dark" the sides differ.
        if (TextView(condition.value()).find('=') == TextView::npos) return !value.empty() && value != "false";
        return value.substr(0, equals) == value.substr(equals + 1);
    }

    // Either condition is enough to leave the element out, and one that isn't written has no say.
    // An empty `if` leaves it out, an empty `unless` keeps it.
    bool IsLeftOut(const Scope& scope, const pugi::xml_node& element) {
        pugi::xml_attribute needed = element.attribute("if"), forbidden = element.attribute("unless");
        return (needed && !Holds(scope, element, needed)) || (forbidden && Holds(scope, element, forbidden));
    }

    Ref<Node> BuildNode(const Scope& scope, const pugi::xml_node& element, Ref<Node> parent) {
        // Children were tested by BuildContents before they got here. The top node of a file comes
        // straight from BuildFile and is tested only here.
        if (IsLeftOut(scope, element)) return nullptr;
        Ref<Node> node, slot;
        if (TextView(element.name()) == "node") {
            // In a plain node, new children go into the node itself. Only the top of a whole tree
            // has no parent; when that top is a kit piece, the null is handed on and the piece's
            // own top node is made this way.
            node = slot = parent ? Node::Create("node", parent) : Node::CreateTemplate("node");
            PlaceNode(scope, element, *node);
        } else {
            // The two can differ for a piece: components, `in` and `drop` apply to its top node,
            // plain children go into its slot.
            node = BuildKitPiece(scope, element, parent, slot);
        }
        if (node) BuildContents(scope, element, node, slot);
        return node;
    }

    // Also used for `in` elements, whose `path` says which child is meant and is therefore no
    // mistake here.
    void PlaceNode(const Scope& scope, const pugi::xml_node& element, Node& node) {
        for (pugi::xml_attribute attribute : element.attributes())
            if (!SetPlace(scope, element, node, attribute) && TextView(attribute.name()) != "path")
                Complain(scope, element, Format("a node has no \"{0}\"", attribute.name()));
    }

    // Elements take effect in the order they are written. An `in` or `drop` finds only children
    // that exist by then, and under the names that earlier elements gave them.
    void BuildContents(const Scope& scope, const pugi::xml_node& element, Ref<Node> node, Ref<Node> slot) {
        for (pugi::xml_node child : element.children()) {
            if (child.type() != pugi::node_element || IsLeftOut(scope, child)) continue;
            TextView kind = child.name();
            if (IsComponentName(kind)) {
                BuildComponent(scope, child, node);
            } else if (kind == "in") {
                ChangeChild(scope, child, node);
            } else if (kind == "drop") {
                // Destroyed at once, so that later paths don't find it and the pending links of
                // its components count as dropped.
                if (Ref<Node> dropped = FindChild(scope, child, node)) dropped->DestroyNow();
            } else if (slot) {
                BuildNode(scope, child, slot);
            } else {
                // Reached when the piece's slot path found no node. Components can still be added
                // then, because they don't need the slot.
                Complain(scope, child, "the place for it is gone");
            }
        }
    }

    Ref<Node> FindChild(const Scope& scope, const pugi::xml_node& element, Ref<Node> node) {
        std::string path = Fill(scope, element, element.attribute("path").value());
        // An empty path is turned away before the search, so an `in` or `drop` without one can't
        // act on anything.
        Ref<Node> child = path.empty() ? nullptr : node->Find(path);
        if (!child) Complain(scope, element, Format("there is no child \"{0}\"", path));
        return child;
    }

    void ChangeChild(const Scope& scope, const pugi::xml_node& element, Ref<Node> node) {
        Ref<Node> child = FindChild(scope, element, node);
        if (!child) return;
        PlaceNode(scope, element, *child);
        // The child is both node and slot here, so new nodes go directly below it, even if it came
        // from a piece that has a slot of its own.
        BuildContents(scope, element, child, child);
    }

    Ref<Node> BuildKitPiece(const Scope& scope, const pugi::xml_node& element, Ref<Node> parent, Ref<Node>& slot) {
        const ParsedTemplate* piece = KitPiece(element.name());
        if (!piece) {
            Complain(scope, element, "the kit has no such piece, and components begin with a capital letter");
            return nullptr;
        }
        // Counts pieces under construction within one another, not pieces in a file: 20 levels
        // pass, the 21st is refused. Each way out has to take its step back, or later pieces would
        // be refused too. What the user puts inside a piece is built after the count has gone
        // down, so it adds no level.
        if (++depth > 20) {
            Complain(scope, element, "the kit's pieces hold each other in a circle");
            --depth;
            return nullptr;
        }
        Parameters given;
        pugi::xml_node top = piece->document.document_element();
        // A place attribute goes to the piece only if the piece declares a parameter of that name,
        // and it is still applied to the node below. Every other attribute is passed on, declared
        // or not, so that BuildFile can report the unknown ones.
        for (pugi::xml_attribute attribute : element.attributes())
            if (top.attribute(attribute.name()) || !IsPlaceAttribute(attribute.name()))
                given[attribute.name()] = Fill(scope, element, attribute.value());
        Ref<Node> node = BuildFile(*piece, parent, given, &slot);
        --depth;
        if (!node) return nullptr;
        LinkPiece(node);
        // Applied last, so the user's attributes win over those in the piece's own file.
        // Parameters come by here too, and SetPlace ignores them by returning false.
        for (pugi::xml_attribute attribute : element.attributes()) SetPlace(scope, element, *node, attribute);
        return node;
    }

    const ParsedTemplate* KitPiece(const std::string& name);

    // `if` and `unless` are listed so that they aren't taken for parameters or unknown attributes;
    // SetPlace does nothing with them.
    static bool IsPlaceAttribute(TextView name) {
        for (TextView known : {"name", "active", "size", "width", "height", "at", "anchor", "pivot", "fill", "scale",
                               "turn", "layer", "tag", "if", "unless", "fillX", "fillY", "index"})
            if (name == known) return true;
        return false;
    }

    // Along one axis only; `first` is the distance at the left or top.
    static void Stretch(Node& node, bool across, float first, float last) {
        // Offsets grow to the right and upwards, so distances from the right and top edges are
        // negated. "24 10" gives offsets 24 and -10 across; downwards it gives -10's counterpart
        // 10 at the bottom and -24 at the top. The other axis gets back the values read here.
        Vec2 min = node.AnchorMin(), max = node.AnchorMax(), low = node.OffsetMin(), high = node.OffsetMax();
        if (across) {
            node.SetAnchors({0, min.y}, {1, max.y});
            node.SetOffsets({first, low.y}, {-last, high.y});
        } else {
            node.SetAnchors({min.x, 0}, {max.x, 1});
            node.SetOffsets({low.x, last}, {high.x, -first});
        }
    }

    // False when the attribute isn't about a node's place.
    bool SetPlace(const Scope& scope, const pugi::xml_node& element, Node& node, const pugi::xml_attribute& attribute) {
        TextView name = attribute.name();
        if (!IsPlaceAttribute(name)) return false;
        std::string value = Fill(scope, element, attribute.value());
        // Empty means unchanged, except for `active`, where an empty value switches the node off.
        if (value.empty() && name != "active") return true;
        std::vector<float> numbers;
        // Reads the value into `numbers` as well as checking the count, so it has to be called
        // before they are used. After a refusal the node stays as it was, yet SetPlace returns
        // true, because the attribute itself is a known one.
        auto wants = [&](size_t least, size_t most) {
            numbers = ReadNumbers(value);
            if (numbers.size() >= least && numbers.size() <= most) return true;
            Complain(scope, element, Format("{0}=\"{1}\" should be {2} to {3} numbers", name, value, least, most));
            return false;
        };
        if (name == "name") {
            node.SetName(value);
        } else if (name == "tag") {
            node.SetTag(value);
        } else if (name == "active") {
            node.SetActive(value != "false" && !value.empty());
        } else if (name == "layer") {
            if (wants(1, 1)) node.SetLayer(static_cast<int>(numbers[0]));
        } else if (name == "size") {
            // back() lets a single number serve for both: "40" is 40 by 40.
            if (wants(1, 2)) node.SetSize({numbers[0], numbers.back()});
        } else if (name == "width") {
            if (wants(1, 1)) node.SetWidth(numbers[0]);
        } else if (name == "height") {
            if (wants(1, 1)) node.SetHeight(numbers[0]);
        } else if (name == "at") {
            if (wants(2, 3)) node.SetAnchoredPosition3D({numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : 0});
        } else if (name == "scale") {
            // "2" scales all three axes by 2; in "2 3" the last number also serves as the third,
            // giving 2, 3, 3.
            if (wants(1, 3))
                node.SetLocalScale(numbers.size() == 1 ? Vec3(numbers[0], numbers[0], numbers[0])
                                                       : Vec3(numbers[0], numbers[1], numbers.back()));
        } else if (name == "turn") {
            // A single number turns the node around z, which is the turn within the plane of the
            // screen.
            if (wants(1, 3))
                node.SetLocalEuler(numbers.size() == 1 ? Vec3(0, 0, numbers[0])
                                                       : Vec3(numbers[0], numbers[1], numbers.back()));
        } else if (name == "fill") {
            if (!wants(1, 4)) return true;
            // Brings short forms into the order left, top, right, bottom: "24" becomes 24 on every
            // side, "10 20" becomes 10, 20, 10, 20.
            if (numbers.size() < 4) numbers = {numbers[0], numbers.back(), numbers[0], numbers.back()};
            node.SetAnchors({0, 0}, {1, 1});
            // The first pair is the lower left corner, the second the upper right: "1 2 3 4" gives
            // 1, 4 and -3, -2.
            node.SetOffsets({numbers[0], numbers[3]}, {-numbers[2], -numbers[1]});
        } else if (name == "fillX" || name == "fillY") {
            if (wants(1, 2)) Stretch(node, name == "fillX", numbers[0], numbers.back());
        } else if (name == "index") {
            if (wants(1, 1)) node.SetSiblingIndex(static_cast<int>(numbers[0]));
        } else if (name == "anchor" || name == "pivot") {
            std::optional<Vec2> anchor = ReadAnchor(value);
            if (!anchor) {
                Complain(scope, element, Format("{0}=\"{1}\" is no place: say \"top left\" or \"0.5 1\"", name, value));
                return true;
            }
            // Taken before the anchors and pivot change and set again afterwards, so that the node
            // keeps the size it had.
            Vec2 size = node.Size();
            if (name == "anchor") node.SetAnchors(*anchor, *anchor);
            // The pivot follows the anchor unless the element has its own `pivot`, whichever of
            // the two is written first.
            if (name == "pivot" || !element.attribute("pivot")) node.SetPivot(*anchor);
            node.SetSize(size);
        }
        return true;
    }

    // Uses a component that the node already has, if it is of this type or one derived from it,
    // and adds one only otherwise. That is how <Label size="30"/> inside an `in` changes the label
    // that came with the piece. Of several that fit, the last is taken.
    void BuildComponent(const Scope& scope, const pugi::xml_node& element, Ref<Node> node) {
        const ComponentType* type = ComponentType::Find(element.name());
        if (!type) {
            ++missingComponents;
            return Complain(scope, element, "no component is called that");
        }
        Ref<Component> component;
        for (Component* present : node->Components())
            if (type->includes(present)) component = present;
        if (!component) component = node->Add(*type);
        for (pugi::xml_attribute attribute : element.attributes()) {
            std::string value = Fill(scope, element, attribute.value());
            // BuildContents has already tested the conditions, so here they only have to be kept
            // from being looked up as fields.
            if (TextView(attribute.name()) == "if" || TextView(attribute.name()) == "unless") continue;
            // Switches the component itself and isn't looked up among its fields. Only "false"
            // turns it off.
            if (TextView(attribute.name()) == "enabled") {
                component->SetEnabled(value != "false");
                continue;
            }
            const Field* field = nullptr;
            for (const Field& candidate : type->Fields())
                if (candidate.name == attribute.name()) field = &candidate;
            if (!field) {
                Complain(scope, element, Format("there is no field \"{0}\"", attribute.name()));
            } else if (!SetField(scope, element, component, *field, value)) {
                Complain(scope, element, Format("{0}=\"{1}\" doesn't fit the field", field->name, value));
            }
        }
        // Comes after the attributes, so the component has its plain fields when it gets its
        // contents. Fields that point into the tree may still be waiting for their links.
        if (element.first_child()) ReadInside(scope, element, component);
    }

    // Elements inside a component make no nodes. They are handed over as data with the parameters
    // filled in, and their `if` and `unless` are passed along untested, like other attributes.
    void ReadInside(const Scope& scope, const pugi::xml_node& element, Ref<Component> component) {
        auto* reader = As<ElementReader>(component.Get());
        if (!reader) return Complain(scope, element, "this component holds nothing inside");
        auto fill = [&](const pugi::xml_node& at, TextView value) { return Text(Fill(scope, at, value)); };
        reader->ReadInside(ToElement(*scope.file, element, fill), assets);
    }

    bool SetField(const Scope& scope, const pugi::xml_node& element, Ref<Component> component, const Field& field,
                  const std::string& value) {
        // Only a text can be emptied this way; for other kinds an empty value counts as fitting
        // and changes nothing.
        if (value.empty() && field.kind != FieldKind::Text) return true;
        char* place = reinterpret_cast<char*>(component.Get()) + field.offset;
        // Writes straight into the field's memory, so Value must be exactly the field's own type;
        // this is why each case below wraps or casts its result. A value that couldn't be read
        // writes nothing and makes BuildComponent complain.
        auto set = [&]<class Value>(const std::optional<Value>& read) {
            if (read) *reinterpret_cast<Value*>(place) = *read;
            return read.has_value();
        };
        std::vector<float> numbers;
        // Relies on the vector kinds standing next to each other in FieldKind. An empty list has
        // to be refused here, because back() below needs at least one number.
        if (field.kind >= FieldKind::Vec2 && field.kind <= FieldKind::Vec4) {
            numbers = ReadNumbers(value);
            if (numbers.empty()) return false;
        }
        switch (field.kind) {
            case FieldKind::Bool:
                return set(ParseBool(value));
            case FieldKind::Int:
                return set(ParseInt(value));
            case FieldKind::Float:
                return set(ParseFloat(value));
            case FieldKind::Text:
                return set(std::optional<Text>(value));
            case FieldKind::Vec2:
                // "5" becomes 5, 5. Vec4 repeats its last number in the same way, and surplus
                // numbers are cut off.
                numbers.resize(2, numbers.back());
                return set(std::optional(Vec2{numbers[0], numbers[1]}));
            case FieldKind::Vec3:
                // Missing numbers become 0 here instead of repeating the last: "1 2" gives 1, 2,
                // 0.
                numbers.resize(3);
                return set(std::optional(Vec3{numbers[0], numbers[1], numbers[2]}));
            case FieldKind::Vec4:
                numbers.resize(4, numbers.back());
                return set(std::optional(Vec4{numbers[0], numbers[1], numbers[2], numbers[3]}));
            case FieldKind::Colour:
                return set(ReadColour(value));
            case FieldKind::Written:
                return field.read(value, place);
            // Stored as the position in the list of choices, starting at 0, so the second choice
            // is written as 1. The spelling has to match exactly.
            case FieldKind::Choice: {
                auto choice = std::find(field.choices.begin(), field.choices.end(), TextView(value));
                if (choice == field.choices.end()) return false;
                return set(std::optional(static_cast<int>(choice - field.choices.begin())));
            }
            case FieldKind::Node:
            case FieldKind::Component:
                // A later element may set the same field again, as when a user changes a piece.
                // Only the newest path may stay, or the older one would be looked up as well.
                std::erase_if(links,
                              [&](const auto& link) { return link.component == component && link.field == &field; });
                links.push_back({component, &field, value, Where(scope, element)});
                // Says only that the path was noted. Whether it leads anywhere is found out, and
                // reported, by Link.
                return true;
            case FieldKind::Asset:
                *reinterpret_cast<Ref<Asset>*>(place) = assets.Load(field.assetType, value);
                return true;
        }
        return false;
    }

    Assets& assets;
    // One list for the whole tree, pieces included: SetField adds to it, LinkPiece takes out what
    // it could settle, and Link goes through the rest.
    std::vector<PendingLink> links;
    int depth = 0;
};

constexpr int DeepestElement = 64;  // the builder takes stack for each

// Returning false from for_each stops the walk and makes traverse return false. The top element
// has depth 0, so 64 levels pass and anything below them is too deep.
bool IsNestedTooDeeply(pugi::xml_document& document) {
    struct : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node&) override { return depth() < DeepestElement; }
    } walker;
    return !document.traverse(walker);
}

// Null means that the fault has been logged already, so callers needn't report it. `topName` is
// the element that the file has to begin with, which lets ReadElement use the same checks for
// other kinds of files.
std::unique_ptr<ParsedTemplate> ParseTemplate(TextView xml, TextView origin, TextView topName = "template") {
    auto parsed = std::make_unique<ParsedTemplate>();
    parsed->origin = origin;
    parsed->source = xml;
    pugi::xml_parse_result result = parsed->document.load_buffer(xml.data(), xml.size());
    if (!result) {
        TextView before = xml.substr(0, static_cast<size_t>(std::max<ptrdiff_t>(result.offset, 0)));
        LogOnce(LogLevel::Error, Format("{0}:{1}: {2}", origin, 1 + std::count(before.begin(), before.end(), '\n'),
                                        result.description()));
        return nullptr;
    }
    // Has to come before anything that calls itself per level, such as ToElement or BuildNode.
    if (IsNestedTooDeeply(parsed->document)) {
        LogOnce(LogLevel::Error, Format("{0}: more than {1} elements lie within each other", origin, DeepestElement));
        return nullptr;
    }
    if (TextView(parsed->document.document_element().name()) != topName) {
        LogOnce(LogLevel::Error, Format("{0}: a {1} file begins with <{1}>", origin, topName));
        return nullptr;
    }
    return parsed;
}

// A piece of the kit, parsed once and kept like any other asset.
class KitPieceAsset : public Asset {
public:
    static constexpr const char* AssetType = "KitPiece";
    std::unique_ptr<ParsedTemplate> parsed;
};

// A missing file gives no asset, a damaged one gives an asset without a parsed document. KitPiece
// answers null to both.
Asset* ReadKitPiece(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    if (!xml) return nullptr;
    auto* piece = new KitPieceAsset;
    piece->parsed = ParseTemplate(*xml, request.path);
    return piece;
}
const AssetKind kitPieces(KitPieceAsset::AssetType, &ReadKitPiece);

const ParsedTemplate* TemplateBuilder::KitPiece(const std::string& name) {
    // "button" becomes "kit/button", while "shop.row" has a dot and becomes "shop/row", outside
    // the kit.
    std::string path = name.find('.') == std::string::npos ? "kit/" + name : name;
    std::replace(path.begin(), path.end(), '.', '/');
    Ref<KitPieceAsset> piece = assets.Load<KitPieceAsset>(path);
    return piece ? piece->parsed.get() : nullptr;
}

// Built with the template's default parameters, since an asset request brings none. The finished
// tree serves as the pattern that Template::Create copies.
Asset* ReadTemplateAsset(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    if (!xml) return nullptr;
    Ref<Node> root = ReadTemplate(request.assets, *xml, request.path);
    if (!root) return nullptr;
    auto* made = new Template;
    made->root = root;
    return made;
}
const AssetKind templates(Template::AssetType, &ReadTemplateAsset);

}  // namespace

Template::~Template() {
    // The root was built without a parent, so no other node takes it down and the asset has to do
    // it.
    if (root) root->DestroyNow();
}

// A text that can't be parsed gives no root and a count of 0. Unknown components don't prevent a
// tree, so a root can come together with a count above 0.
CheckedTemplate CheckTemplate(Assets& assets, TextView xml, TextView origin) {
    std::unique_ptr<ParsedTemplate> parsed = ParseTemplate(xml, origin);
    if (!parsed) return {};
    TemplateBuilder builder(assets);
    Ref<Node> root = builder.BuildFile(*parsed, nullptr, {}, nullptr);
    if (root) builder.Link(root);
    return {root, builder.missingComponents};
}

Ref<Node> ReadTemplate(Assets& assets, TextView xml, TextView origin) {
    return CheckTemplate(assets, xml, origin).root;
}

// No builder is involved: no nodes are made, and braces in the values stay as they are.
std::optional<Element> ReadElement(TextView xml, TextView origin, TextView name) {
    std::unique_ptr<ParsedTemplate> parsed = ParseTemplate(xml, origin, name);
    if (!parsed) return std::nullopt;
    auto asItStands = [](const pugi::xml_node&, TextView value) { return Text(value); };
    return ToElement(*parsed, parsed->document.document_element(), asItStands);
}

Ref<Node> CreateFromTemplate(TextView path, Ref<Node> parent) {
    Ref<Template> found = Assets::Current().Load<Template>(path);
    return found ? found->Create(parent) : nullptr;
}

}  // namespace engine
