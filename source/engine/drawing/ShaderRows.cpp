/*
 * Collects rows of four numbers in memory and sends them as a float texture, turning through
 * several textures so that one still being read is not overwritten.
 */
#include "engine/drawing/ShaderRows.h"

#include "engine/drawing/GraphicsCalls.h"

namespace engine {

ShaderRows::ShaderRows() {
    gl.GenTextures(tables, textures_);
    for (const uint32_t texture : textures_) {
        gl.BindTexture(GL_TEXTURE_2D, texture);
        // The default filter expects mipmaps, and without them the texture would read as black.
        gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
}

ShaderRows::~ShaderRows() { gl.DeleteTextures(tables, textures_); }

int ShaderRows::Add(const Vector4& row) {
    rows_.push_back(row);
    return Size() - 1;
}

int ShaderRows::Add(std::span<const Vector4> rows) {
    const int first = Size();
    rows_.insert(rows_.end(), rows.begin(), rows.end());
    return first;
}

// The fourth row of such a matrix is 0 0 0 1 and is left out.
int ShaderRows::Add(std::span<const Matrix> places) {
    const int first = Size();
    for (const Matrix& place : places)
        for (int row = 0; row < 3; ++row)
            rows_.emplace_back(place[0][row], place[1][row], place[2][row], place[3][row]);
    return first;
}

void ShaderRows::Send() {
    current_ = (current_ + 1) % tables;
    gl.BindTexture(GL_TEXTURE_2D, textures_[current_]);
    // 1024 rows need 2 lines, and an empty table still gets 1. The padding fills the last line, as
    // whole lines are uploaded.
    const int needed = Size() / width + 1;
    rows_.resize(size_t(needed) * width);
    int& height = heights_[current_];
    if (height < needed) {
        height = needed + needed / 2;
        gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, width, height, 0, GL_RGBA, GL_FLOAT, nullptr);
    }
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, needed, GL_RGBA, GL_FLOAT, rows_.data());
}

}
