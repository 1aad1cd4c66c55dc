// One set of templates for an event that comes in several looks. A node names the roles that it plays:
//
//     <node name="Sky"><Surface face="#2B1F6E #B0509A"/><Skinned by="pass" face="sky"/></node>
//     <icon sprite="BattlePassAtlas/hero"><Skinned by="pass" sprite="hero"/></icon>
//
// content/Configs/Skins/pass.json gives each skin its atlas, in which sprites are named by their roles, and its colours
// and text keys: {"2": {"atlas": "BattlePass2Atlas", "sky": "#D9542B #FFC85A", "title": "…"}}. The event enters which
// skin is on: Skins::Enter("pass", [] { return ToText(Model().GetTypeNum()); });
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/core/singletons.h"

namespace events {

class Skins : public Singleton<Skins> {
public:
    using Roles = Map<Text, Text>;

    static void Enter(const Text& family, Function<Text()> current) { Instance().families[family].current = current; }
    // Null for a family that nobody has entered; an Error for a skin that its file lacks.
    static const Roles* Current(const Text& family);

private:
    struct Family {
        Function<Text()> current;
        Map<Text, Roles> skins;  // read at the first use
    };
    Map<Text, Family> families;
};

// Dresses its node once, when that is made.
class Skinned : public Component {
    COMPONENT(Skinned)
public:
    void Fields(FieldList& f) override;
    void Created() override;

private:
    Text by, face, sprite, text;
};

}  // namespace events
