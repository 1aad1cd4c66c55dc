// A JSON text that is parsed once, for those who read several of its members into records.
//
//     JsonDocument menu(text);
//     menu.Read(dishes, {.member = "dishes"});
//     menu.Read(drinks, {.member = "drinks"});
#pragma once

#include <memory>

#include "engine/base/json.h"

namespace engine {

class JsonDocument {
public:
    // Raises an error if the text is malformed.
    explicit JsonDocument(TextView text);
    ~JsonDocument();

    // As ReadJson does, but raises an error where that fails.
    void Read(AnyValue into, const JsonRules& rules = {}) const;

private:
    struct Parsed;
    std::unique_ptr<Parsed> parsed;
};

}  // namespace engine
