// A game whose package is in bundles: it was shipped with version 1's manifest and its bundle "base", and the rest is
// on the content server.
#pragma once

#include <gmock/gmock.h>

#include <thread>

#include "engine/assets/package_maker.h"
#include "engine/base/ciphers.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/package/bundle_keys.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/resources_manager.h"
#include "tests/support/test_game.h"

namespace assets {

// Building the fixture writes sources below data/source, publishes them as version 1 into
// data/server, copies part of that into the built-in folder and lets the simulated server answer
// from data/server. A later Publish changes what the server offers but not what was shipped, so a
// test can let the two differ.
class PackagedGame : public testing::Test {
protected:
    // With `files`, the game's own tables and windows are shipped too, and these over them.
    explicit PackagedGame(const Map<Text, Text>& files = {}) {
        for (const char* file : {"configs/none.txt", "prefabs/ui/none.txt"}) Write(file, "");  // no bundle may be empty
        if (!files.empty())
            for (TextView folder : {"configs/", "prefabs/ui/"})
                for (const Text& file : Assets::Current().ListFiles(folder))
                    Write(file, *Assets::Current().ReadFile(file));
        for (const auto& [file, content] : files) Write(AssetPath(file), content);
        // Patches carries the Install tag like base, but it is not among the bundles that are
        // shipped below.
        Write("package.xml", R"(<package>
            <bundle folder="base" tags="Install"/> <bundle folder="Patches" tags="Install"/>
            <bundle folder="a" tags="a"/> <bundle folder="b" tags="b"/> <bundle folder="c" tags="c"/>
            <bundle folder="configs" tags="Install"/> <bundle folder="prefabs/ui" tags="Install"/>
            <bundle folder="sprites" tags="sprites"/>
            <bundle folder="prefabs/decoration/building/101" tags="res:prefabs/decoration/building/101"/>
        </package>)");
        // Each of these files contains its own path without the extension, so a test can compare
        // the loaded text with the path it asked for.
        for (const char* file :
             {"base/sign", "b/text", "c/text", "Patches/none", "prefabs/decoration/building/101/inn"})
            Write(Text(file) + ".txt", file);
        Write("a/text.txt", large);
        Write("sprites/xmas.atlas", R"(<atlas><alias name="tree" is="town/fir"/></atlas>)");
        // Publishing has to come after all writes and before the listing below, which picks the
        // shipped files from the result.
        Publish("1");
        // An entry has two fields, the file name and the MD5 of its content in hex. The version
        // line with spaces around it and the line with three fields are there because the reader
        // has to cope with both.
        Text list = " #version\t1 \nthree\tfields\there\n";
        for (const FileEntry& entry : game.files.List("data/server")) {
            Text name = entry.path.View().substr(entry.path.View().rfind('/') + 1);
            Bytes content = *game.files.Read(entry.path);
            // Published names are recognised by their beginning, and the folder prefabs/ui appears
            // in them as prefabs-ui.
            bool isShipped = StartsWith(name, "base") || StartsWith(name, "configs") || StartsWith(name, "prefabs-ui");
            if (isShipped) list = list + name + "\t" + Hex(Md5(content)) + "\n";
            // Files of the package itself, such as Main_1.manifest, are placed beside the bundles
            // but get no line in the list.
            if (isShipped || StartsWith(name, "Main"))
                game.files.Place(ZupRes::BuildinRoot() + "/Main/" + name, content);
        }
        game.assets.Put("ZupBuildin.txt", list);
        // The content is looked up when a request comes in, so the files of a later Publish are
        // served without registering again.
        game.server.Answer("/resources/android/v1_0_0/", [this](const HttpRequest& request) { return Serve(request); });
    }

    void Write(TextView file, TextView content) { game.files.Place(Text("data/source/") + file, Bytes(content)); }
    // ASSERT_TRUE returns from the function it stands in, which is why this one has to be void.
    void Publish(TextView version, std::optional<PackageRecipe::Shipping> shipping = {}) {
        Text secret = AssetConfigController::Instance().EnhancedEncryptionSecret;
        auto encipher = [secret](Bytes bundle) { return BundleKeys::Enciphered(secret, bundle); };
        ASSERT_TRUE(MakePackage(game.files, {"Main", version, "data/source", "data/server", encipher, shipping}));
    }
    // Only the last part of the address counts, without its query:
    // /resources/android/v1_0_0/Main_2.manifest?x=1 reads data/server/Main_2.manifest. Without a
    // question mark, find gives npos and the whole name stays.
    std::optional<Bytes> Served(TextView address) {
        TextView name = address.substr(address.rfind('/') + 1);
        return game.files.Read(Text("data/server/") + name.substr(0, name.find('?')));
    }
    HttpReply Serve(const HttpRequest& request) {
        std::optional<Bytes> content = Served(request.address);
        return content ? HttpReply::File(request, *content) : HttpReply{.status = 404};
    }
    // Serves the usual content late. It also replaces an earlier answer for the same part of an
    // address, so a delay of 0 ends a failure that a test had set up.
    void Delay(TextView addressPart, float seconds) {
        game.server.Answer(addressPart, [this, seconds](const HttpRequest& request) {
            HttpReply reply = Serve(request);
            reply.delay = seconds;
            return reply;
        });
    }

    // Files are checked by workers, which count real time. Each frame leaves them more of it: the game gives up after a
    // while.
    void RunUntil(Function<bool()> isDone, float step = 0.05f) {
        // The sleep grows from 0.1 ms in the first frame to about 40 ms in the last, so quick work
        // is noticed quickly, and a condition that is never met fails after some 400 seconds.
        for (int i = 0; i < 20000 && !isDone(); ++i) {
            game.Tick(step);
            std::this_thread::sleep_for(std::chrono::microseconds(100 + 2 * i));
        }
        ASSERT_TRUE(isDone());
    }
    template <class T>
    T Await(Task<T> task, float step = 0.05f) {
        RunUntil([&] { return task.IsDone(); }, step);
        return task.Result();
    }
    // A load that finds nothing gives a default Text, which the tests recognise by IsNone.
    static Text TextAt(TextView path) {
        Ref<TextAsset> text = ResourcesManager::Instance().LoadResource<TextAsset>(path);
        return text ? Text(text->content) : Text();
    }

    TestGame game;
    // Big enough for a download to be seen under way and to be broken off in its middle.
    Bytes large = Bytes(600000, 'a');
};

}  // namespace assets
