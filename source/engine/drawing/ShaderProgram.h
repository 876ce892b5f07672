/*  A program of the graphics device from the texts of its two shaders, which may share definitions:

        ShaderProgram lines("lines", "#define LINES\n", floorVertex, floorFragment);
        lines.Use();
        gl.Uniform1i(lines["first"], 4);  */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class ShaderProgram {
public:
    /*  A text that does not compile is logged; the program then draws nothing.  */
    ShaderProgram(std::string_view name, std::string_view definitions, std::string_view vertex,
                  std::string_view fragment);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;

    void Use() const;
    /*  Ties a block of values to the buffer with this number.  */
    void TieBlock(const char* name, uint32_t buffer) const;
    /*  Where a uniform value is set. Asks the device once for each name.  */
    int operator[](std::string_view uniform) const;

private:
    uint32_t program_ = 0;
    mutable std::vector<std::pair<std::string, int>> uniforms_;
};

}
