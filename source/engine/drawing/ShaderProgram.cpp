/*
 * Builds a program from a vertex and a fragment text, each compiled behind the same head and the
 * same definitions. Errors go to the log and the object exists all the same, so callers need no
 * check. Uniform places are looked up by name when first asked for and then remembered.
 */
#include "engine/drawing/ShaderProgram.h"

#include "engine/Log.h"
#include "engine/drawing/GraphicsCalls.h"

#include <array>

namespace engine {

namespace {
// GLSL wants the version before anything else, so this stands in front of the definitions.
constexpr std::string_view shaderHead = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

void CompileInto(uint32_t program, std::string_view name, GLenum kind, std::array<std::string_view, 2> texts) {
    const GLuint shader = gl.CreateShader(kind);
    const char* const parts[] = {shaderHead.data(), texts[0].data(), texts[1].data()};
    // A string_view need not end in a zero, so the device is told each length.
    const GLint lengths[] = {GLint(shaderHead.size()), GLint(texts[0].size()), GLint(texts[1].size())};
    gl.ShaderSource(shader, 3, parts, lengths);
    gl.CompileShader(shader);
    GLint good = 1;
    gl.GetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        std::array<char, 1000> told{};
        gl.GetShaderInfoLog(shader, told.size(), nullptr, told.data());
        Log::Error("[Drawing] the shader of {0} does not compile: {1}", name, told.data());
    }
    gl.AttachShader(program, shader);
    gl.DeleteShader(shader); // once the program goes
}
}

ShaderProgram::ShaderProgram(std::string_view name, std::string_view definitions, std::string_view vertex,
                             std::string_view fragment)
    : program_(gl.CreateProgram()) {
    CompileInto(program_, name, GL_VERTEX_SHADER, {definitions, vertex});
    CompileInto(program_, name, GL_FRAGMENT_SHADER, {definitions, fragment});
    gl.LinkProgram(program_);
    GLint good = 1;
    gl.GetProgramiv(program_, GL_LINK_STATUS, &good);
    if (good) return;
    std::array<char, 1000> told{};
    gl.GetProgramInfoLog(program_, told.size(), nullptr, told.data());
    Log::Error("[Drawing] the shaders of {0} do not fit: {1}", name, told.data());
}

ShaderProgram::~ShaderProgram() { gl.DeleteProgram(program_); }

void ShaderProgram::Use() const { gl.UseProgram(program_); }

void ShaderProgram::TieBlock(const char* name, uint32_t buffer) const {
    const GLuint block = gl.GetUniformBlockIndex(program_, name);
    // A block that the program lacks, or that the linker dropped as unused, has no index and is
    // passed over.
    if (block != GL_INVALID_INDEX) gl.UniformBlockBinding(program_, block, buffer);
}

// A name the program does not know is remembered too, as -1, which the glUniform calls ignore.
int ShaderProgram::operator[](std::string_view uniform) const {
    for (const auto& [name, place] : uniforms_)
        if (name == uniform) return place;
    // The copy in the list also gives the device a text that ends in a zero.
    const auto& added = uniforms_.emplace_back(uniform, -1);
    return uniforms_.back().second = gl.GetUniformLocation(program_, added.first.c_str());
}

}
