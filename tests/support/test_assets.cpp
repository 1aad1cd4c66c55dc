/*
 * Answers the engine from the test's own files first, and from the built-in content for paths the
 * test hasn't named.
 */
#include "tests/support/test_assets.h"

#include "engine/platform/content.h"

namespace engine {

std::optional<Bytes> TestAssets::Overlay::Read(TextView path) {
    auto own = test.files.find(path);
    return own != test.files.end() ? own->second : BuiltInContent().Read(path);
}

bool TestAssets::Overlay::Has(TextView path) {
    auto own = test.files.find(path);
    return own != test.files.end() ? own->second.has_value() : BuiltInContent().Has(path);
}

// Paths that the test has named are taken out of the built-in list first: a replaced file is then
// listed once, a lost one not at all.
std::vector<Text> TestAssets::Overlay::List(TextView prefix) {
    std::vector<Text> found = BuiltInContent().List(prefix);
    std::erase_if(found, [this](const Text& path) { return test.files.contains(path); });
    for (const auto& [path, content] : test.files)
        if (content && path.View().starts_with(prefix)) found.push_back(path);
    std::sort(found.begin(), found.end());
    return found;
}

int TestAssets::Overlay::DelayMs(TextView path) {
    auto delay = test.delays.find(path);
    return delay != test.delays.end() ? delay->second : 0;
}

}  // namespace engine
