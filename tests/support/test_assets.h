// Assets that a test writes down and changes while the game runs. They lie over the built-in ones.
//
//     game.assets.Put("shop/sign.txt", "Open");
//     game.assets.Delay("shop/sign", 2000);
#pragma once

#include "engine/assets/assets.h"

namespace engine {

class TestAssets {
public:
    void Put(TextView file, TextView content) { files[AssetPath(file)] = Bytes(content); }
    // The file is missing from now on, also a built-in one.
    void Lose(TextView file) { files[AssetPath(file)] = std::nullopt; }
    // Loads with a callback take this long. The path is the asset's, without extension.
    void Delay(TextView path, int milliseconds) { delays[AssetPath(path)] = milliseconds; }

    // What the engine is given as its built-in assets.
    AssetSource& Source() { return source; }

private:
    struct Overlay final : AssetSource {
        explicit Overlay(TestAssets& test) : test(test) {}
        std::optional<Bytes> Read(TextView path) override;
        bool Has(TextView path) override;
        std::vector<Text> List(TextView prefix) override;
        int DelayMs(TextView path) override;
        TestAssets& test;
    };
    Overlay source{*this};
    std::unordered_map<Text, std::optional<Bytes>> files;
    std::unordered_map<Text, int> delays;
};

}  // namespace engine
