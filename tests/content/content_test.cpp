// Checks all that lies under content/ as a compiler checks code.
#include <gmock/gmock.h>

#include <pugixml.hpp>

#include "engine/assets/template.h"
#include "engine/assets/view.h"
#include "engine/draw/material.h"
#include "engine/motion/animator.h"
#include "engine/motion/skeleton.h"
#include "tests/support/test_game.h"

namespace engine::content_test {

// The XML files that begin with this element.
std::vector<Text> FilesOf(TextView topElement) {
    // A broken file is reported and the walk goes on, so one run names them all.
    std::vector<Text> files;
    for (const Text& file : Assets::Current().ListFiles("")) {
        if (!file.View().ends_with(".xml")) continue;
        Bytes xml = *Assets::Current().ReadFile(file);
        pugi::xml_document document;
        pugi::xml_parse_result parsed = document.load_buffer(xml.data(), xml.size());
        EXPECT_TRUE(parsed) << file.View() << ": " << parsed.description();
        if (document.document_element().name() == topElement) files.push_back(file);
    }
    // Without this check a renamed element would leave the loops of the callers empty, and their
    // tests would pass with nothing checked.
    EXPECT_FALSE(files.empty()) << "no file begins with <" << topElement << ">";
    return files;
}

void ExpectStatesFitTheirNodes(const Text& file, const Animator& animator) {
    Text where = Format("{0}: the animator of \"{1}\"", file, animator.node->Path());
    // An animator may leave its start state empty; a name that is given must exist.
    if (!animator.start.IsEmpty() && !animator.HasState(animator.start))
        ADD_FAILURE() << where.View() << " has no state \"" << animator.start.View() << "\" to start with";
    if (!animator.Controller()) return;
    for (const AnimatorState& state : animator.Controller()->states)
        for (const ClipTrack& track : state.clip->tracks)
            if (!animator.node->Find(track.path))
                ADD_FAILURE() << where.View() << " has no \"" << track.path.View() << "\" for " << state.name.View();
}

void ExpectAnimatorsFit(const Text& file) {
    // The kit's pieces move children that their users add.
    Ref<Template> drawn = file.View().starts_with("kit/") ? nullptr : Assets::Current().Load<Template>(file);
    // Null stands for a kit piece, which is skipped, or for a template that didn't load, which the
    // test below has already reported by the time it calls this.
    if (!drawn) return;
    for (Ref<Animator> animator : drawn->root->AllBelow<Animator>(true)) ExpectStatesFitTheirNodes(file, *animator);
}

// An unknown attribute and a missing sprite, clip or sound are only lines in the log of a running game. A piece with
// parameters is loaded with its defaults, so give it some that work.
TEST(Content, EveryFileLoadsWithoutALineInTheLogAndFindsWhatItMoves) {
    TestGame game;
    const std::pair<const char*, const char*> kinds[] = {{"clip", ClipAsset::AssetType},
                                                         {"controller", AnimatorController::AssetType},
                                                         {"material", Material::AssetType},
                                                         {"skeleton", Skeleton::AssetType},
                                                         {"template", Template::AssetType}};
    for (auto [topElement, assetType] : kinds) {
        for (const Text& file : FilesOf(topElement)) {
            if (!Assets::Current().Load(assetType, file)) ADD_FAILURE() << file.View() << " doesn't load";
            // The exchange empties the log after each file, so every line is blamed on the file
            // whose load wrote it.
            for (const Text& line : std::exchange(game.log, {})) ADD_FAILURE() << file.View() << ": " << line.View();
        }
    }
    for (const Text& file : FilesOf("template")) ExpectAnimatorsFit(file);
}

TEST(Content, EveryViewFindsItsChildrenInItsTemplate) {
    TestGame game;
    // Each problem becomes its own failure, so a single run lists them all.
    for (const Text& problem : CheckViews()) ADD_FAILURE() << problem.View();
}

TEST(Content, EveryViewBindsToItsStub) {
    TestGame game;
    for (const ViewKind* kind : ViewKind::All()) {
        // The kind's make gives a plain pointer, which is owned here so that the view is freed
        // after each round.
        std::unique_ptr<View> view(kind->make());
        // The stub is made from the view's template path and read as a template, so binding is
        // tested against the stub's nodes and not those of the real file.
        Ref<Node> stub = ReadTemplate(Assets::Current(), StubTemplate(kind->templatePath), view->Name());
        for (const Text& missing : view->BindAndCheck(stub)) ADD_FAILURE() << missing.View();
    }
    // The log gathers lines over all the views and is checked once, after the last.
    EXPECT_THAT(game.log, testing::IsEmpty());
}

}  // namespace engine::content_test
