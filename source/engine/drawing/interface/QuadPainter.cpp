/*
 * Copies the pages of the atlas into array textures and draws quads as instances of one strip of
 * four corners. QuadBuffer holds the quads and their runs; QuadPainter walks the runs and starts a
 * new call only where the program or the quads' own texture has to change. Send and MakeLayers
 * bind textures while they work, so Begin, which binds those that the shader reads, has to come
 * after them. Layers are drawn first, each after its BeginLayer, and the target that shows them
 * follows with a Begin of its own.
 */
#include "engine/drawing/interface/QuadPainter.h"

#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/interface/InterfaceShader.h"
#include "engine/interface/text/GlyphAtlas.h"

#include <cstddef>

namespace engine {

namespace {
struct QuadField {
    int count;
    GLenum kind;
    size_t at;
};
// The order gives each field its place in the shader, from 0 on, so both have to change together.
// Bytes arrive there as 0 to 1, since Bind has them normalised; shorts arrive as floats of the
// same value.
constexpr QuadField quadFields[] = {
    {4, GL_FLOAT, offsetof(InterfaceQuad, middle)},        {4, GL_FLOAT, offsetof(InterfaceQuad, right)},
    {4, GL_FLOAT, offsetof(InterfaceQuad, radius)},        {4, GL_FLOAT, offsetof(InterfaceQuad, clip)},
    {4, GL_FLOAT, offsetof(InterfaceQuad, clipRound)},     {4, GL_UNSIGNED_BYTE, offsetof(InterfaceQuad, top)},
    {4, GL_UNSIGNED_BYTE, offsetof(InterfaceQuad, low)},   {4, GL_UNSIGNED_BYTE, offsetof(InterfaceQuad, edge)},
    {4, GL_UNSIGNED_SHORT, offsetof(InterfaceQuad, part)}, {1, GL_UNSIGNED_SHORT, offsetof(InterfaceQuad, clipTurn)},
    {4, GL_FLOAT, offsetof(InterfaceQuad, fadeBox)},       {4, GL_UNSIGNED_BYTE, offsetof(InterfaceQuad, fadeWidths)},
};
// The place after the last of the twelve above, thus 12. It stands apart because it is read as
// integers.
constexpr GLuint kindField = std::size(quadFields);
}

QuadBuffer::QuadBuffer() {
    gl.GenVertexArrays(1, &array_);
    gl.GenBuffers(1, &buffer_);
    gl.BindVertexArray(array_);
    for (GLuint place = 0; place <= kindField; ++place) {
        gl.EnableVertexAttribArray(place);
        // Moves on once for each quad instead of once for each corner, so all four corners see the
        // same values.
        gl.VertexAttribDivisor(place, 1);
    }
    gl.BindVertexArray(0);
}

QuadBuffer::~QuadBuffer() {
    gl.DeleteBuffers(1, &buffer_);
    gl.DeleteVertexArrays(1, &array_);
}

void QuadBuffer::Set(std::span<const InterfaceQuad> quads) {
    runs_.clear();
    for (size_t at = 0; at < quads.size(); ++at) {
        const InterfaceQuad& quad = quads[at];
        // A run starts empty and the line below it adds the quad: kinds A, A, B without textures
        // give the runs 0 to 2 and 2 to 3.
        if (runs_.empty() || runs_.back().kind != quad.kind || runs_.back().texture != quad.Texture())
            runs_.push_back({at, at, quad.kind, quad.Texture()});
        ++runs_.back().end;
    }
    gl.BindBuffer(GL_ARRAY_BUFFER, buffer_);
    gl.BufferData(GL_ARRAY_BUFFER, GLsizeiptr(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
}

// Moves the start of every field to the first quad, so that the instances of a draw can count from
// 0. The buffer has to be bound before the pointers are set, since each of them remembers the
// buffer of that moment.
void QuadBuffer::Bind(size_t first) const {
    const auto from = [first](size_t at) { return reinterpret_cast<const void*>(first * sizeof(InterfaceQuad) + at); };
    gl.BindVertexArray(array_);
    gl.BindBuffer(GL_ARRAY_BUFFER, buffer_);
    GLuint place = 0;
    for (const auto& [count, kind, at] : quadFields)
        gl.VertexAttribPointer(place++, count, kind, kind == GL_UNSIGNED_BYTE, sizeof(InterfaceQuad), from(at));
    gl.VertexAttribIPointer(kindField, 2, GL_UNSIGNED_BYTE, sizeof(InterfaceQuad), from(offsetof(InterfaceQuad, kind)));
}

const ShaderProgram& QuadPainter::ProgramFor(InterfaceQuad::Kind kind) {
    // A simple picture has a small program for each kind; otherwise one program, under the empty
    // key, serves them all.
    const auto key = isSimple_ ? std::optional(kind) : std::nullopt;
    if (const auto known = programs_.find(key); known != programs_.end()) return known->second;
    const std::string definitions = key ? "#define SIMPLE\n#define KIND " + std::to_string(int(kind)) + "u\n" : "";
    const ShaderProgram& program =
        programs_.try_emplace(key, "interface", definitions, interfaceVertex, interfaceFragment).first->second;
    program.Use();
    // A program keeps these units, so they are set once, when it is made. They have to match what
    // Begin binds to 0, 1 and 2, and Draw to 3.
    gl.Uniform1i(program["letters"], 0);
    gl.Uniform1i(program["pictures"], 1);
    gl.Uniform1i(program["groups"], 2);
    gl.Uniform1i(program["own"], 3);
    return program;
}

QuadPainter::~QuadPainter() {
    // What was never made has the name 0, which the device ignores.
    for (const Pages& pages : {pages_[0], pages_[1], layers_}) gl.DeleteTextures(1, &pages.texture);
    gl.DeleteFramebuffers(1, &layerFrame_);
}

void QuadPainter::Send(GlyphAtlas& atlas) {
    gl.PixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // Lets a changed region be read straight out of the whole page, whose rows are longer than the
    // region's. Both settings go back to the device's defaults at the end, as other uploads would
    // be skewed by them.
    gl.PixelStorei(GL_UNPACK_ROW_LENGTH, GlyphAtlas::pageSize);
    for (const bool colored : {false, true}) MakeRoom(atlas, colored);
    for (size_t page = 0; page < atlas.PageCount(); ++page) SendPage(atlas, page, false);
    gl.PixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    gl.PixelStorei(GL_UNPACK_ALIGNMENT, 4);
}

void QuadPainter::MakeTexture(Pages& pages, int layers, const Vector2& size, bool colored) {
    pages.layers = layers;
    if (!pages.texture) gl.GenTextures(1, &pages.texture);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, pages.texture);
    // Gives the texture new storage under its old name, so whatever it held is lost.
    gl.TexImage3D(GL_TEXTURE_2D_ARRAY, 0, colored ? GL_RGBA8 : GL_R8, GLsizei(size.x), GLsizei(size.y), layers, 0,
                  colored ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, nullptr);
    // The device's default for shrinking wants smaller levels, which are not made here; without
    // this the texture would be incomplete.
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        gl.TexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        gl.TexParameteri(GL_TEXTURE_2D_ARRAY, edge, GL_CLAMP_TO_EDGE);
}

void QuadPainter::MakeRoom(GlyphAtlas& atlas, bool colored) {
    // At least one layer, so that there is a texture to bind even without a page of this kind.
    int needed = 1;
    for (size_t page = 0; page < atlas.PageCount(); ++page)
        if (atlas.IsColored(page) == colored) needed = std::max(needed, atlas.LayerOf(page) + 1);
    Pages& pages = pages_[colored];
    if (pages.layers >= needed) return;
    MakeTexture(pages, needed, Vector2(GlyphAtlas::pageSize), colored);
    // The larger texture is empty, so every page of its kind is sent whole, not just its changes.
    for (size_t page = 0; page < atlas.PageCount(); ++page)
        if (atlas.IsColored(page) == colored) SendPage(atlas, page, true);
}

void QuadPainter::SendPage(GlyphAtlas& atlas, size_t page, bool whole) {
    AtlasRegion region = atlas.TakeChanges(page);
    if (whole) region = {0, 0, GlyphAtlas::pageSize, GlyphAtlas::pageSize};
    if (region.IsEmpty()) return;
    const bool colored = atlas.IsColored(page);
    // The region's first pixel within the page: x 10 and y 2 give 2 * pageSize + 10, and four
    // times as many bytes if coloured.
    const size_t first = static_cast<size_t>(region.y) * GlyphAtlas::pageSize + static_cast<size_t>(region.x);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, pages_[colored].texture);
    gl.TexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, region.x, region.y, atlas.LayerOf(page), region.width, region.height, 1,
                     colored ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE,
                     atlas.Pixels(page).data() + first * (colored ? 4 : 1));
}

void QuadPainter::MakeLayers(int count, const DrawTarget& target) {
    const Vector2 size(target.width, target.height);
    if (layers_.layers < count || layerSize_ != size) MakeTexture(layers_, count, size, true);
    layerSize_ = size;
    isSimple_ = target.isSimple;
    if (!layerFrame_) gl.GenFramebuffers(1, &layerFrame_);
}

void QuadPainter::BeginLayer(int layer) {
    Begin({layerFrame_, int(layerSize_.x), int(layerSize_.y), isSimple_});
    gl.ActiveTexture(GL_TEXTURE2);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, 0); // nobody may read what is being drawn
    gl.ActiveTexture(GL_TEXTURE0);
    // One frame serves all layers, each attached in its turn. Begin has bound it by now, which
    // this call relies on.
    gl.FramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, layers_.texture, 0, layer);
    gl.ClearColor(0, 0, 0, 0);
    gl.Clear(GL_COLOR_BUFFER_BIT);
}

void QuadPainter::Begin(const DrawTarget& target) {
    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.Viewport(0, 0, target.width, target.height);
    gl.Enable(GL_BLEND);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    isSimple_ = target.isSimple;
    gl.ActiveTexture(GL_TEXTURE2);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, layers_.texture);
    gl.ActiveTexture(GL_TEXTURE1);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, pages_[1].texture);
    gl.ActiveTexture(GL_TEXTURE0);
    gl.BindTexture(GL_TEXTURE_2D_ARRAY, pages_[0].texture);
}

int QuadPainter::Draw(const QuadBuffer& buffer, size_t first, size_t count, const Matrix& toPicture) {
    int calls = 0;
    // Draws what has gathered since the last call and moves first up to the end of it.
    const auto drawUntil = [&](size_t end) {
        buffer.Bind(first);
        gl.DrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(end - first));
        first = end;
        ++calls;
    };
    const size_t end = first + count;
    uint32_t bound = 0;
    const ShaderProgram* used = nullptr;
    for (const QuadBuffer::Run& run : buffer.Runs()) {
        if (run.end <= first || run.first >= end) continue;
        // What has gathered needs the program and texture still bound, so it is drawn before
        // either changes. Runs without a texture fit in with any: textures 0, 5, 0, 5, 7 make two
        // calls, the second from 7 on.
        if (used && (isSimple_ || (bound && run.texture && run.texture != bound))) drawUntil(run.first);
        if (!used || isSimple_) {
            used = &ProgramFor(run.kind);
            used->Use();
            gl.UniformMatrix4fv((*used)["toPicture"], 1, false, &toPicture[0][0]);
        }
        if (!run.texture || run.texture == bound) continue;
        gl.ActiveTexture(GL_TEXTURE3);
        gl.BindTexture(GL_TEXTURE_2D, bound = run.texture);
        gl.ActiveTexture(GL_TEXTURE0);
    }
    drawUntil(end);
    return calls;
}

void QuadPainter::End() {
    gl.BindVertexArray(0);
    gl.UseProgram(0);
    gl.Disable(GL_BLEND);
}

}
