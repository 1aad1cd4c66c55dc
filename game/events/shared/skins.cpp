/*
 * Dresses nodes in the look that an event has on at the moment. A node names its family and roles;
 * on creation it asks for the family's current skin, whose roles are read from a JSON file once
 * and then kept, and puts colours, sprite and text key on its components.
 */
#include "game/events/shared/skins.h"

#include "engine/base/json.h"
#include "engine/draw/look_words.h"
#include "engine/ui/image.h"
#include "engine/ui/shapes.h"
#include "engine/ui/surface.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace events {

const Skins::Roles* Skins::Current(const Text& name) {
    Family* family = Instance().families.Find(name);
    if (!family) return nullptr;
    // An empty map means that the file has not been read yet.
    if (family->skins.empty()) {
        Ref<TextAsset> file = ResourcesManager::Instance().LoadResource<TextAsset>("Configs/Skins/" + name);
        // The outer level is the skin and the inner one the role, so {"2": {"title": "x"}} becomes
        // skins["2"]["title"] = "x".
        for (const Json& skin : Json::Parse(Text(file->content)))
            for (const Json& role : skin) family->skins[skin.Name()][role.Name()] = role.AsText();
    }
    // The skin's name is asked for at each call, so a change shows on nodes made afterwards
    // without reading the file again.
    return &family->skins.at(family->current());
}

void Skinned::Fields(FieldList& f) {
    f("by", by);
    f("face", face);
    f("sprite", sprite);
    f("text", text);
}

void Skinned::Created() {
    const Skins::Roles* skin = Skins::Current(by);
    // A family that nobody has entered leaves the node as its template made it.
    if (!skin) return;
    if (!face.IsEmpty()) {
        Gradient colours = ReadGradient(skin->at(face)).value();
        if (Ref<Surface> surface = node->Get<Surface>()) surface->face = colours;
        if (Ref<Shape> shape = node->Get<Shape>()) shape->face = colours;
    }
    // Unlike the colours, which go to whichever of Surface and Shape is there, a sprite needs an
    // Image on the node and a text needs a LocalizeTextMeshUi.
    if (!sprite.IsEmpty())
        node->Get<Image>()->sprite = ResourcesManager::Instance().GetSpriteVariant(skin->at("atlas"), sprite);
    if (!text.IsEmpty()) node->Get<LocalizeTextMeshUi>()->SetTerm(skin->at(text));
}

}  // namespace events
