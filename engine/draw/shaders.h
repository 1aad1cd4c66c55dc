// Builds the graphics card's programs from their sources.
#pragma once

#include <string>
#include <vector>

namespace engine {

// The names are those of its inputs, from location 0 on, where the source doesn't tell them. An Error, with what the
// driver says, for a source that doesn't compile.
unsigned BuildShaderProgram(const std::string& vertex, const std::string& fragment,
                            const std::vector<const char*>& inputs = {});

}  // namespace engine
