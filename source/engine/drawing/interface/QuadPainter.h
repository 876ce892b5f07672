/*  Hands the quads of the interface to the graphics device, and the pages of pictures that they show.

        QuadBuffer buffer;
        painter.Send(atlas);                    // both only when something has changed
        buffer.Set(quads);
        painter.Begin(target);
        painter.Draw(buffer, 0, quads.size(), toPicture);
        painter.End();                          // leaves the device without a program, blending or bound arrays  */
#pragma once

#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/ShaderProgram.h"
#include "engine/drawing/interface/InterfaceQuad.h"

#include <map>
#include <optional>
#include <span>
#include <vector>

namespace engine {

class GlyphAtlas;

/*  Quads in the device's memory.  */
class QuadBuffer {
public:
    QuadBuffer();
    ~QuadBuffer();
    QuadBuffer(const QuadBuffer&) = delete;
    QuadBuffer& operator=(const QuadBuffer&) = delete;

    void Set(std::span<const InterfaceQuad> quads);
    /*  The next draw begins with this one.  */
    void Bind(size_t first) const;
    /*  Neighbours of one kind and with one texture of their own, if any.  */
    struct Run {
        size_t first, end;
        InterfaceQuad::Kind kind;
        uint32_t texture;
    };
    const std::vector<Run>& Runs() const { return runs_; }

private:
    uint32_t array_ = 0, buffer_ = 0;
    std::vector<Run> runs_;
};

class QuadPainter {
public:
    QuadPainter() = default;
    ~QuadPainter();
    QuadPainter(const QuadPainter&) = delete;
    QuadPainter& operator=(const QuadPainter&) = delete;

    void Send(GlyphAtlas& atlas);

    /*  Makes clear pictures of the size of the target, which quads of the kind Group show afterwards.  */
    void MakeLayers(int count, const DrawTarget& target);
    void BeginLayer(int layer);
    void Begin(const DrawTarget& target);
    /*  The matrix leads from the quads' pixels to the device's picture. Gives the number of calls, which is one more
        for each further texture, and in a simple picture for each change of kind.  */
    int Draw(const QuadBuffer& buffer, size_t first, size_t count, const Matrix& toPicture);
    void End();

private:
    /*  The atlas's pages of one kind.  */
    struct Pages {
        uint32_t texture = 0;
        int layers = 0;
    };
    static void MakeTexture(Pages& pages, int layers, const Vector2& size, bool colored);
    void MakeRoom(GlyphAtlas& atlas, bool colored);
    void SendPage(GlyphAtlas& atlas, size_t page, bool whole);

    const ShaderProgram& ProgramFor(InterfaceQuad::Kind kind);

    std::map<std::optional<InterfaceQuad::Kind>, ShaderProgram> programs_; /* none: that for all kinds */
    bool isSimple_ = false;
    Pages pages_[2]; /* plain, coloured */
    Pages layers_;
    Vector2 layerSize_{0};
    uint32_t layerFrame_ = 0;
};

}
