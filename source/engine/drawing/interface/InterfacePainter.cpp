#include "engine/drawing/interface/InterfacePainter.h"

#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/Viewer.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/objects/World.h"

#include <glm/ext/matrix_transform.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr size_t mostLayers = 4; /* each has the size of the screen */
constexpr float around = 1;      /* of its size: by how much a canvas in the world may stick out of itself */

Matrix Scaled(float scale) { return glm::scale(Matrix(1), {scale, scale, 1}); }

/*  Leads from pixels, counted from the lower left corner, to the device's picture.  */
Matrix PixelsToPicture(const Vector2& size) {
    return glm::scale(glm::translate(Matrix(1), {-1, -1, 0}), {2 / size.x, 2 / size.y, 1});
}

Matrix WorldToPixels(const Canvas& canvas, float scale, const Vector2& size) {
    if (canvas.IsInWorld()) return Scaled(scale) * canvas.GetTransform().ToLocal();
    const Viewer* const camera = canvas.GetCamera();
    if (!camera) return Matrix(1);
    Matrix seen(1);
    if (camera->GetView().height <= 0) // what lies behind the canvas is nearer to the middle
        seen[2].w = canvas.GetTransform().Scale().z / canvas.distance();
    return glm::translate(Matrix(1), {size * 0.5f, 0}) * Scaled(scale) * seen * canvas.GetTransform().ToLocal();
}

/*  How much of the world it hides, of 255; 0 for one that leaves some of the screen free.  */
uint32_t HiddenBy(const InterfaceQuad& quad, const Vector2& screen) {
    if (quad.kind != InterfaceQuad::Kind::Shape) return 0;
    const Area covered = quad.Bounds();
    const bool isWhole =
        glm::all(glm::lessThan(covered.least, Vector2(1))) && glm::all(glm::greaterThan(covered.most, screen - 1.0f));
    return isWhole ? std::min(quad.top >> 24, quad.low >> 24) : 0;
}

/*  Whether the camera before which it stands shows it.  */
bool IsShown(const Canvas& canvas) {
    if (!canvas.camera()) return true;
    const Viewer* const camera = canvas.GetCamera();
    return camera && canvas.camera()->IsActiveInScene() && camera->GetView().layers >> canvas.GetObject().layer & 1;
}

/*  How many pixels a unit in the middle of a canvas in the world has, in steps, so that texts are not drawn anew
    whenever the camera moves. 0 for one that is not in the picture.  */
float ScaleInView(const Canvas& canvas, const Matrix& toPicture, const Vector2& size) {
    const Matrix toClip = toPicture * canvas.GetTransform().ToWorld();
    const Area box = canvas.GetObject().GetRectangle()->Bounds();
    const Vector2 half = box.Size() * (0.5f + around), middle = box.Middle();
    Vector4 least(1);
    float nearest = -1;
    for (const Vector2& corner : {half, -half, Vector2(half.x, -half.y), Vector2(-half.x, half.y)}) {
        const Vector4 seen = toClip * Vector4(middle + corner, 0, 1);
        least = glm::min(least, Vector4(seen.x - seen.w, -seen.x - seen.w, seen.y - seen.w, -seen.y - seen.w));
        nearest = std::max(nearest, seen.w);
    }
    if (nearest <= 0 || glm::any(glm::greaterThan(least, Vector4(0)))) return 0;
    const float depth = std::max((toClip * Vector4(middle, 0, 1)).w, 0.1f);
    const auto lengthOf = [&](int axis) { return glm::length(Vector2(toClip[axis]) * size * 0.5f) / depth; };
    const float pixels = std::max(lengthOf(0), lengthOf(1));
    return pixels > 0 ? std::exp2(std::ceil(std::log2(pixels) * 2) / 2) : 0;
}
}

InterfacePainter::InterfacePainter(InterfaceLook& look, std::string_view icons, PictureSource& pictures)
    : atlas_(look.fonts)
    , icons_(look.tokens, icons, look.fonts)
    , pictures_(atlas_, pictures)
    , brush_(look.fonts, atlas_)
    , widgets_(look, icons_, pictures_, brush_)
    , painter_(widgets_, brush_) {}

// -------------------------------------------------------------------------------------------------------------- sheets

/*  Keeps a sheet for each canvas that is no part of another. Tells whether there are others than before.  */
bool InterfacePainter::FindSheets() {
    const auto isTop = [](const Handle<Canvas>& canvas) { return canvas && canvas->Acts() && !canvas->IsPart(); };
    const auto count = static_cast<size_t>(std::ranges::count_if(Layout::Current().Canvases(), isTop));
    const auto isThere = [&isTop](const Sheet& sheet) { return isTop(sheet.canvas); };
    if (count == sheets_.size() && std::ranges::all_of(sheets_, isThere)) return false;

    std::vector<Sheet> before = std::exchange(sheets_, {});
    for (Canvas* const canvas : World::FindAll<Canvas>()) {
        if (!isTop(canvas)) continue;
        const auto known = std::ranges::find(before, canvas, [](const Sheet& sheet) { return sheet.canvas.Get(); });
        sheets_.push_back(known == before.end() ? Sheet{canvas} : std::move(*known));
    }
    return true;
}

/*  Paints what has changed on the canvases for which there is a scale. Pictures that were drawn meanwhile, and those
    that had to make room for others, concern all of them. Tells whether anything is different from before.  */
template <class Scale> bool InterfacePainter::Paint(bool inWorld, const Vector2& size, const Scale& scaleOf) {
    cost_ = {};
    if (FindSheets()) hasOtherSheets_[0] = hasOtherSheets_[1] = true;
    bool isNew = std::exchange(hasOtherSheets_[inWorld], false), drewPictures = false;
    for (;;) {
        for (Sheet& sheet : sheets_)
            if (sheet.canvas->IsInWorld() == inWorld) isNew |= Paint(sheet, scaleOf(*sheet.canvas), size);
        const bool hasForgotten = std::exchange(forgotten_, atlas_.Forgotten()) != atlas_.Forgotten();
        const bool hasPictures = !hasForgotten && !drewPictures && pictures_.DrawWaiting(secondsForPictures);
        if (!hasForgotten && !hasPictures) break;
        drewPictures |= hasPictures;
        Repaint();
    }
    device_.Send(atlas_);
    return isNew;
}

void InterfacePainter::Repaint() {
    atlas_.BeginRound();
    for (Sheet& sheet : sheets_) sheet.isStale = true;
}

bool InterfacePainter::Paint(Sheet& sheet, float scale, const Vector2& size) {
    const Canvas& canvas = *sheet.canvas;
    const uint32_t looks = canvas.GetObject().GetRectangle()->Looks();
    const auto isSame = [&] {
        return !sheet.isStale && sheet.looks == looks && sheet.scale == scale && sheet.size == size &&
               sheet.parts[0].order == canvas.DrawingOrder();
    };
    const bool wasSeen = sheet.scale > 0;
    if (scale <= 0) {
        sheet.scale = 0;
        return wasSeen;
    }
    if (isSame()) return false;
    const Area seen = canvas.IsInWorld() ? InterfaceBrush::Clip().box : Area{Vector2(0), size};
    painter_.Paint(canvas, WorldToPixels(canvas, scale, size), scale, seen, sheet.parts);
    sheet.scale = scale;
    sheet.size = size;
    sheet.looks = looks;
    sheet.isStale = false;
    ++cost_.painted;
    return true;
}

// ------------------------------------------------------------------------------------------------------------- drawing

void InterfacePainter::Prepare(const DrawTarget& target) {
    const Vector2 size(target.width, target.height);
    const float scale = Screen::Current().Scale();
    if (Paint(false, size, [scale](const Canvas& canvas) { return IsShown(canvas) ? scale : 0; })) {
        GatherScreen();
        hidden_ = 0;
        for (const InterfaceQuad& quad : std::span(quads_).first(onScreenCount_))
            hidden_ = std::max(hidden_, HiddenBy(quad, size));
        DrawLayers(target);
    }
    prepared_ = forgotten_;
}

/*  What the world's canvases have made the atlas forget since then is painted anew.  */
void InterfacePainter::Draw(const DrawTarget& target) {
    if (prepared_ != atlas_.Forgotten()) Prepare(target);
    prepared_.reset();
    device_.Begin(target);
    DrawQuads(onScreen_, 0, onScreenCount_, PixelsToPicture({target.width, target.height}));
    device_.End();
    pictures_.BeginFrame();
}

/*  Gathers all quads in their order, where each faint group is one; then those of the groups. When a crowd of them lies
    over each other, as after many rewards at once, the later ones fade quad by quad: hardly anybody sees that, and
    everybody would notice the time that layers take.  */
void InterfacePainter::GatherScreen() {
    order_.clear();
    for (Sheet& sheet : sheets_)
        if (sheet.scale > 0 && !sheet.canvas->IsInWorld())
            for (PaintedPart& part : sheet.parts) {
                part.place = order_.size();
                order_.push_back(&part);
            }
    std::ranges::sort(order_, {}, [](const PaintedPart* part) { return std::pair(part->order, part->place); });

    quads_.clear();
    layers_.clear();
    for (const PaintedPart* const part : order_) {
        const std::span<const InterfaceQuad> quads = part->quads;
        size_t next = 0;
        for (const FaintGroup& group : part->groups) {
            AddQuads(quads.subspan(next, group.first - next));
            const std::span<const InterfaceQuad> own = quads.subspan(group.first, group.count);
            if (const std::optional<InterfaceQuad> shown = DrawnBefore(group, own)) {
                quads_.push_back(*shown);
            } else {
                AddQuads(own);
                for (InterfaceQuad& quad : std::span(quads_).last(own.size())) quad.Fade(group.opacity);
            }
            next = group.first + group.count;
        }
        AddQuads(quads.subspan(next));
    }
    onScreenCount_ = quads_.size();
    for (Layer& layer : layers_) {
        layer.first = quads_.size();
        AddQuads(layer.quads);
    }
    onScreen_.Set(quads_);
}

void InterfacePainter::AddQuads(std::span<const InterfaceQuad> quads) {
    quads_.insert(quads_.end(), quads.begin(), quads.end());
}

/*  Groups that do not touch each other share a layer. Gives the quad that shows the group, or none if all layers are
    taken there.  */
std::optional<InterfaceQuad> InterfacePainter::DrawnBefore(const FaintGroup& group,
                                                           std::span<const InterfaceQuad> quads) {
    const Area area{glm::floor(group.bounds.least) - 1.0f, glm::ceil(group.bounds.most) + 1.0f}; // edges are soft
    const auto hasRoom = [&area](const Layer& layer) {
        return std::ranges::none_of(layer.taken, [&area](const Area& taken) { return taken.Overlaps(area); });
    };
    auto layer = std::ranges::find_if(layers_, hasRoom);
    if (layer == layers_.end()) {
        if (layers_.size() == mostLayers) return {};
        layer = layers_.insert(layer, Layer());
    }
    layer->taken.push_back(area);
    layer->quads.insert(layer->quads.end(), quads.begin(), quads.end());

    InterfaceQuad shown{.middle = area.Middle(), .half = area.Size() * 0.5f};
    shown.top = Color().Faded(group.opacity).Bytes();
    shown.kind = InterfaceQuad::Kind::Group;
    shown.layer = static_cast<uint8_t>(layer - layers_.begin());
    return shown;
}

void InterfacePainter::DrawLayers(const DrawTarget& target) {
    if (layers_.empty()) return;
    device_.MakeLayers(static_cast<int>(layers_.size()), target);
    for (size_t at = 0; at < layers_.size(); ++at) {
        device_.BeginLayer(static_cast<int>(at));
        DrawQuads(onScreen_, layers_[at].first, layers_[at].quads.size(),
                  PixelsToPicture({target.width, target.height}));
        device_.End();
    }
}

void InterfacePainter::DrawInWorld(const View& view, const DrawTarget& target) {
    const Vector2 size(target.width, target.height);
    const Matrix toPicture = view.ToPicture(size.x / size.y);
    const auto scaleOf = [&](const Canvas& canvas) {
        return view.layers >> canvas.GetObject().layer & 1 ? ScaleInView(canvas, toPicture, size) : 0;
    };
    const bool isNew = Paint(true, size, scaleOf);
    inWorld_.clear();
    for (Sheet& sheet : sheets_)
        if (sheet.scale > 0 && sheet.canvas->IsInWorld()) inWorld_.push_back(&sheet);
    if (inWorld_.empty()) return;
    if (isNew) {
        quads_.clear();
        for (Sheet* const sheet : inWorld_) {
            sheet->first = quads_.size();
            for (const PaintedPart& part : sheet->parts) AddQuads(part.quads);
            sheet->count = quads_.size() - sheet->first;
        }
        placed_.Set(quads_);
    }
    const auto depthOf = [&](const Sheet* sheet) {
        return -(toPicture * sheet->canvas->GetTransform().ToWorld()[3]).w;
    };
    std::ranges::sort(inWorld_, {}, depthOf); // the farthest first
    device_.Begin(target);
    gl.Enable(GL_DEPTH_TEST);
    gl.DepthMask(false);
    gl.Enable(GL_POLYGON_OFFSET_FILL); // they win against the wall or floor on which they lie
    gl.PolygonOffset(-1, -4);
    for (const Sheet* const sheet : inWorld_) {
        const Matrix toWorld = sheet->canvas->GetTransform().ToWorld() * Scaled(1 / sheet->scale);
        DrawQuads(placed_, sheet->first, sheet->count, toPicture * toWorld);
    }
    gl.Disable(GL_POLYGON_OFFSET_FILL);
    gl.DepthMask(true);
    gl.Disable(GL_DEPTH_TEST);
    device_.End();
}

void InterfacePainter::DrawQuads(const QuadBuffer& buffer, size_t first, size_t count, const Matrix& toPicture) {
    if (count == 0) return;
    cost_.draws += device_.Draw(buffer, first, count, toPicture);
    cost_.quads += static_cast<int>(count);
}

}
