// The engine's own version, which version files record: bundles of another major version can't be read.
#pragma once

namespace engine {

constexpr const char* EngineVersionText = "1.0.0";

}  // namespace engine
