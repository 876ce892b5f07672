/*  Per-instance data for the shaders: rows of four numbers in one texture, filled anew for each picture. A vertex
    shader finds its row by its instance number, so one draw call serves many different pieces.  */
#pragma once

#include "engine/values/Maths.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class ShaderRows {
public:
    ShaderRows();
    ~ShaderRows();
    ShaderRows(const ShaderRows&) = delete;
    ShaderRows& operator=(const ShaderRows&) = delete;

    /*  Empties the table and keeps room for rows that are set later.  */
    void Begin(size_t reserved) { rows_.assign(reserved, Vector4(0)); }
    void Set(size_t at, const Vector4& row) { rows_[at] = row; }
    /*  Each gives back where the first of the new rows stands.  */
    int Add(const Vector4& row);
    int Add(std::span<const Vector4> rows);
    int Add(std::span<const Matrix> places); /* three rows each */
    int Size() const { return static_cast<int>(rows_.size()); }

    /*  Sends the table to the device and leaves it bound to the active texture unit.  */
    void Send();

private:
    static constexpr int width = 1024; /* the shaders know it */
    std::vector<Vector4> rows_;
    /*  The device may still read the last tables.  */
    static constexpr int tables = 3;
    uint32_t textures_[tables] = {};
    int heights_[tables] = {};
    int current_ = 0;
};

}
