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
    /*  Quads that show a texture of their own, by their places.  */
    struct Textured {
        size_t at;
        uint32_t texture;
    };
    const std::vector<Textured>& Textures() const { return textures_; }

private:
    uint32_t array_ = 0, buffer_ = 0;
    std::vector<Textured> textures_;
};

class QuadPainter {
public:
    QuadPainter();
    ~QuadPainter();
    QuadPainter(const QuadPainter&) = delete;
    QuadPainter& operator=(const QuadPainter&) = delete;

    void Send(GlyphAtlas& atlas);

    /*  Clear pictures of the size of the target, which quads of the kind Group show afterwards.  */
    void MakeLayers(int count, const DrawTarget& target);
    void BeginLayer(int layer);
    void Begin(const DrawTarget& target);
    /*  The matrix leads from the quads' pixels to the device's picture. Gives the number of calls, which is one more for
        each further texture.  */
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

    ShaderProgram program_;
    Pages pages_[2]; /* plain, coloured */
    Pages layers_;
    Vector2 layerSize_{0};
    uint32_t layerFrame_ = 0;
};

}
