/*
 * Compiles a vertex and a fragment shader and links them into one program, throwing an Error at
 * the first step that fails.
 */
#include "engine/draw/shaders.h"

#include <epoxy/gl.h>

#include "engine/base/error.h"

namespace engine {

static unsigned Compile(unsigned stage, const std::string& source) {
    unsigned shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    // Empty at first, so that the message ends properly even if the driver writes nothing.
    char log[1024] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw Error(Text("A shader doesn't compile: ") + log);
}

unsigned BuildShaderProgram(const std::string& vertex, const std::string& fragment,
                            const std::vector<const char*>& inputs) {
    unsigned program = glCreateProgram();
    glAttachShader(program, Compile(GL_VERTEX_SHADER, vertex));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER, fragment));
    // Locations count only from the next linking on, so they are set before it: the first name
    // gets 0, the second 1.
    for (size_t i = 0; i < inputs.size(); ++i) glBindAttribLocation(program, unsigned(i), inputs[i]);
    glLinkProgram(program);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) throw Error("A shader program doesn't link");
    return program;
}

}  // namespace engine
