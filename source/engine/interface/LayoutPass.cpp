/*
 * Turns what each rectangle wants into a size and a place, and those into the anchors that code
 * reads. Run marks what is shown, then Arrange goes down the tree once for each axis: a parent
 * places its children, as a group or freely, and asks for natural sizes on the way. Results gather
 * in laidOut_, counted from the upper left corner, until Apply turns them into anchors, pivot and
 * position, which count upwards. Axis 0 has to be done first, since heights of texts and the
 * columns of a grid are worked out from laidOut_.size.x.
 */
#include "engine/interface/LayoutPass.h"

#include "engine/interface/Canvas.h"

namespace engine {

namespace {
using Kind = Extent::Kind;
// Texts in a row that is too narrow keep at least a tenth of their width: with 100 units of text
// and 150 lacking, 90 are taken.
constexpr float mostTakenFromText = 0.9f;

float Before(const Edges& edges, int axis) { return axis ? edges.top : edges.left; }
float After(const Edges& edges, int axis) { return axis ? edges.bottom : edges.right; }
float Around(const Edges& edges, int axis) { return Before(edges, axis) + After(edges, axis); }
/*  Points count from the lower left corner, layout from the upper left one.  */
float FromStart(const Vector2& point, int axis) { return axis ? 1 - point.y : point.x; }

// Children without a rectangle are passed over, and so is what lies below them.
template <class Call> void EachChild(const Rectangle& parent, const Call& call) {
    for (const SceneObject* child : parent.GetObject().Children())
        if (Rectangle* const rectangle = child->GetRectangle()) call(*rectangle);
}
}

/*  What layout reads of a rectangle along one axis.  */
struct LayoutPass::Wishes {
    const Rectangle& rectangle;
    const Place& place;
    Axis axis;

    Wishes(const Rectangle& of, Axis along)
        : rectangle(of)
        , place(of.place_)
        , axis(along) {}

    // A size that code has set goes before the one in the place and counts as fixed.
    Extent Size() const { return IsByCode() ? Extent{Kind::Fixed, rectangle.size_[axis]} : OfAuthor(); }
    // The least size is applied last and wins over the most: least 50 and most 30 give 50. A size
    // set by code is not limited.
    float Limited(float size) const {
        return IsByCode() ? rectangle.size_[axis] : std::max(Least(), std::min(place.most[axis], size));
    }
    // A least size in the place replaces that of the surface, even when it is smaller. A surface
    // has one for the width alone.
    float Least() const {
        if (place.least) return (*place.least)[axis];
        return !axis && rectangle.surface_ ? rectangle.surface_->leastWidth : 0;
    }
    /*  Parts of the parent and of the rectangle itself.  */
    float Anchor() const { return place.anchor ? FromStart(*place.anchor, axis) : IsStretched() ? 0 : 0.5f; }
    // Without a pivot of its own a rectangle hangs by the point it is anchored at, so one anchored
    // at the right edge ends there.
    float Pivot() const { return place.pivot ? FromStart(*place.pivot, axis) : Anchor(); }
    // Asks for the author's wish and not for Size, so a stretched rectangle keeps counting as one
    // after code has set its size.
    bool IsStretched() const { return OfAuthor().kind == Kind::Rest; }

private:
    bool IsByCode() const { return rectangle.byCode_[static_cast<size_t>(axis)].isSized; }
    // The place goes first, then the surface, and the default Extent is for rectangles where
    // neither says anything.
    Extent OfAuthor() const {
        if (const auto& own = axis ? place.height : place.width) return *own;
        const auto& surface = rectangle.surface_;
        const auto own = !surface ? std::nullopt : axis ? surface->height : surface->width;
        return own ? Extent{Kind::Fixed, *own} : Extent{};
    }
};

namespace {
/*  How many rows a grid has that fills columns.  */
int RowsThatFit(const GroupLayout& grid, float innerHeight) {
    // The last row has no gap below it, so one gap is added to the height: cells of 40 with gaps
    // of 10 in a height of 190 give 200 / 50 = 4 rows. The step is kept at 1 or more, as it is
    // divided by.
    const float step = std::max(grid.cellHeight.value_or(0) + grid.gap.y, 1.0f);
    return std::max(1, static_cast<int>((innerHeight + grid.gap.y) / step));
}
}

/*  A group, along one axis.  */
struct LayoutPass::Line {
    const Rectangle& parent;
    const GroupLayout& group;
    Axis axis;
    // Put then counts from the other end: in a width of 300, a child of 50 at 20 goes to 230.
    bool isMirrored;
    float given;        /* the whole size */
    float start, inner; /* without the padding */
    float gap, align;

    /*  Sizes and places of children are with their margins.  */
    void Put(Rectangle& child, float at, float size) const { Seat(child, isMirrored ? given - at - size : at, size); }
    // Takes the margins off again: 100 units at 10 with margins of 5 are stored as 90 at 15. It
    // does not mirror, and a left margin stays on the left in rows that run back too.
    void Seat(Rectangle& child, float at, float size) const {
        child.laidOut_.at[axis] = at + Before(child.place_.margin, axis);
        child.laidOut_.size[axis] = size - Around(child.place_.margin, axis);
    }
};

// Goes by isShown as FindShown has left it, so that has to run before sizes are asked for.
template <class Call> void LayoutPass::EachShown(const Rectangle& parent, const Call& call) {
    EachChild(parent, [&](Rectangle& child) {
        if (child.laidOut_.isShown) call(child);
    });
}
/*  Calls back for the children that their parent places if it is a group.  */
template <class Call> void LayoutPass::EachInFlow(const Rectangle& parent, const Call& call) {
    EachShown(parent, [&](Rectangle& child) {
        if (!child.place_.isFree) call(child);
    });
}

LayoutPass::LayoutPass(Rectangle& area, bool isRightToLeft)
    : area_(area)
    , top_(area.Top())
    , isRightToLeft_(isRightToLeft) {}

bool LayoutPass::IsArea(const Rectangle& rectangle) {
    // A dirty rectangle still waits for a place from its parent, so it can't stand alone. As
    // isShown tells of the object's own switch and not of those above it, the scene is asked as
    // well.
    const bool isSettled = rectangle.laidOut_.isShown && !rectangle.laidOut_.isDirty;
    return isSettled && !rectangle.content_ && Wishes(rectangle, 0).Size().kind == Kind::Fixed &&
           Wishes(rectangle, 1).Size().kind == Kind::Fixed && rectangle.object_.IsActiveInScene();
}

void LayoutPass::Run() {
    FindShown(area_);
    if (const auto canvas = top_.GetObject().Get<Canvas>()) unsafe_ = canvas->Unsafe();
    if (&area_ != &top_) {
        // The box of the area itself stays as it is; only what lies in it is arranged.
        for (const Axis axis : {0, 1}) Arrange(area_, axis, Room::Same);
        return;
    }
    for (const Axis axis : {0, 1}) {
        // Nothing places the top, so its natural size is also its given one. With a size of 1000
        // and unsafe edges of 40 and 20, its children get 940 units that start at 40.
        const float size = Natural(top_, axis), start = Before(unsafe_, axis), inner = size - Around(unsafe_, axis);
        Rectangle::LaidOut& box = top_.laidOut_;
        // Must be compared before the lines below overwrite the old values.
        const bool isSame = top_.size_[axis] == size && box.size[axis] == inner && box.at[axis] == start;
        // The top keeps two sizes: size_ is the whole canvas, the box is what lies within the
        // unsafe edges. PlaceByCode and Apply rely on the difference.
        top_.size_[axis] = top_.beyond_[axis] = size;
        box.size[axis] = inner;
        box.at[axis] = start;
        Arrange(top_, axis, isSame ? Room::Same : Room::Other);
    }
    top_.laidOut_.isDirty = false;
}

/*  What is switched off or blank has no part in the rest.  */
void LayoutPass::FindShown(Rectangle& rectangle) {
    bool any = false;
    EachChild(rectangle, [&](Rectangle& child) {
        // The child's own children come first, because IsBlank reads showsChildren. A child that
        // is not dirty keeps what an earlier run found.
        if (child.laidOut_.isDirty && child.object_.IsActive()) FindShown(child);
        child.laidOut_.isShown = child.object_.IsActive() && !IsBlank(child);
        any |= child.laidOut_.isShown;
    });
    rectangle.laidOut_.showsChildren = any;
}

/*  Without text or icon, an object that has nothing else to show either is as good as not there.  */
bool LayoutPass::IsBlank(const Rectangle& rectangle) {
    // An object that has no content at all is not blank and keeps its room. One that is stretched
    // in width stays too, and so still gets its share of a row.
    const bool isEmpty = rectangle.content_ && rectangle.content_->IsEmpty();
    return isEmpty && !rectangle.surface_ && !rectangle.laidOut_.showsChildren && !Wishes(rectangle, 0).IsStretched();
}

// Looks through all shown levels below, and goes into no further child once a text is found.
bool LayoutPass::HasText(const Rectangle& rectangle) {
    bool has = rectangle.content_ && rectangle.content_->IsText();
    EachShown(rectangle, [&has](const Rectangle& child) { has = has || HasText(child); });
    return has;
}

// ------------------------------------------------------------------------------------------------------- natural sizes

float LayoutPass::Natural(Rectangle& rectangle, Axis axis) const {
    Rectangle::LaidOut& known = rectangle.laidOut_;
    // Each size is worked out once and then remembered, so the mark has to be cleared when
    // something inside changes. Arrange does so for heights as soon as widths are given out.
    if (std::exchange(known.knowsNatural[static_cast<size_t>(axis)], true)) return known.natural[axis];
    const Wishes wishes(rectangle, axis);
    const Extent size = wishes.Size();
    // A share or a part of the parent is not known yet at this point, so it counts as large as
    // what is in it.
    const float natural = size.kind == Kind::Fixed ? size.value : SizeInside(rectangle, axis);
    return known.natural[axis] = wishes.Limited(natural);
}

float LayoutPass::Outer(Rectangle& rectangle, Axis axis) const {
    return Natural(rectangle, axis) + Around(rectangle.place_.margin, axis);
}

/*  The room that its own text or icon takes.  */
float LayoutPass::SizeOfContent(const Rectangle& rectangle, Axis axis) const {
    const Content* const content = rectangle.content_;
    if (!content) return 0;
    const Edges& inset = rectangle.place_.inset;
    if (!axis) return content->Width() + Around(inset, 0);
    const Extent wanted = Wishes(rectangle, 0).Size();
    // A text is measured in the width it has been given: a box of 200 with insets of 10 leaves
    // 180. An icon goes by its fixed width or its own, which need no earlier step.
    const float width = content->IsText()            ? rectangle.laidOut_.size.x - Around(inset, 0)
                        : wanted.kind == Kind::Fixed ? wanted.value
                                                     : content->Width();
    return content->HeightFor(width) + Around(inset, 1);
}

/*  The room that it takes together with its children.  */
float LayoutPass::SizeInside(Rectangle& rectangle, Axis axis) const {
    const float own = SizeOfContent(rectangle, axis);
    const auto& group = rectangle.place_.group;
    float sum = 0, most = 0;
    int count = 0;
    EachInFlow(rectangle, [&](Rectangle& child) {
        // Without a group an offset takes room as well, whichever way it points: a child of 100
        // moved by -10 needs 110.
        const float size = Outer(child, axis) + (group ? 0 : std::abs(child.place_.offset[axis]));
        sum += size;
        most = std::max(most, size);
        ++count;
    });
    // Children outside a group may lie over each other, so the largest one decides.
    if (!group) return std::max(own, most);
    const float pad = Around(PadOf(rectangle), axis), gap = group->gap[axis];
    if (group->kind == GroupLayout::Kind::Grid) {
        const float cell = (axis ? group->cellHeight : group->cellWidth).value_or(most);
        const Extent height = Wishes(rectangle, 1).Size();
        // Without a fixed height it is not known how many rows fit, and one is assumed.
        const int rows = group->fillsColumns && height.kind == Kind::Fixed
                             ? RowsThatFit(*group, height.value - Around(PadOf(rectangle), 1))
                             : 1;
        // The width of the grid is not known yet when widths are asked for, so the columns follow
        // from the number of children, rounded up: 7 children in 3 rows need (7 + 2) / 3 = 3
        // columns. Where neither rows nor columns are fixed, all children stand side by side.
        const int columns = axis || group->columns ? ColumnsOf(rectangle) : (count + rows - 1) / rows,
                  cells = axis ? (count + columns - 1) / columns : columns;
        // An empty grid comes to 0 cells here, and the limit keeps its gaps from becoming
        // negative.
        return pad + static_cast<float>(cells) * cell + static_cast<float>(std::max(0, cells - 1)) * gap;
    }
    // Three children of 50 with gaps of 10 and a padding of 20 in all need 20 + 150 + 20 = 190.
    // The rectangle's own text or icon counts across the group, not along it.
    if (IsAlong(*group, axis)) return pad + sum + static_cast<float>(std::max(0, count - 1)) * gap;
    return pad + std::max(own, most);
}

// --------------------------------------------------------------------------------------------------------- given sizes

void LayoutPass::Arrange(Rectangle& rectangle, Axis axis, Room room) {
    if (!axis && rectangle.laidOut_.isListed)
        FindShown(rectangle);                              // it has changed inside, and its own run comes later
    if (!axis) rectangle.laidOut_.knowsNatural[1] = false; // texts may have other widths now
    const auto& group = rectangle.place_.group;
    if (group) {
        // PlaceGroup overwrites the sizes of the children in flow, so the old ones are kept for
        // the comparison below.
        EachShown(rectangle, [axis](Rectangle& child) { child.laidOut_.before = child.laidOut_.size[axis]; });
        PlaceGroup(rectangle, axis);
    }
    EachShown(rectangle, [&](Rectangle& child) {
        Rectangle::LaidOut& box = child.laidOut_;
        if (!group) box.before = box.size[axis];
        const bool hasFollowed = child.size_[axis] != box.before; // the anchors, when a parent changed
        const bool isMoved = hasFollowed || (!group && room == Room::Other);
        // A free child that has neither changed nor got other room can stay. One that fills the
        // screen is placed again regardless, since its place depends on where its parent is. In a
        // group no child is passed over, as its neighbours may have pushed it.
        if (!group && !isMoved && !box.isDirty && !child.place_.fillsScreen) return;
        box.isDirty |= isMoved;
        if (!group || child.place_.isFree) PlaceFreely(rectangle, child, axis);
        const bool isResized = hasFollowed || box.size[axis] != box.before;
        box.isDirty |= isResized;
        // Apply may change the pivot, so the old one is kept to compare with.
        const Vector2 pivot = child.pivot_;
        // Apply writes both axes at once and therefore waits for the heights. It has to come
        // before the step down, because Apply for the children reads size_ of this child.
        if (axis) Apply(rectangle, child);
        const bool isOther = isResized || child.pivot_ != pivot; // what is in it counts from there
        if (box.isDirty) Arrange(child, axis, isOther ? Room::Other : Room::Same);
        // The mark has to outlast the widths, or the heights of this child would be passed over.
        if (axis) box.isDirty = false;
    });
    if (!axis) return;
    EachChild(rectangle, [](Rectangle& child) {
        if (!child.laidOut_.isShown) child.Follow();
    });
}

void LayoutPass::PlaceFreely(const Rectangle& parent, Rectangle& child, Axis axis) const {
    Rectangle::LaidOut& box = child.laidOut_;
    const Place& place = child.place_;
    const float given = parent.laidOut_.size[axis];
    if (place.fillsScreen) {
        // Takes back the way from the screen's corner to the parent: below a parent that lies at
        // 120, the child gets -120. The parents are placed first, so their places on this axis are
        // final.
        box.at[axis] = -FromScreen(parent, axis);
        box.size[axis] = top_.size_[axis];
        return;
    }
    if (child.isAnchoredByCode_) return PlaceByCode(parent, child, axis);
    const Wishes wishes(child, axis);
    const Extent wanted = wishes.Size();
    const float room = given - Around(place.margin, axis), anchor = wishes.Anchor();
    // A share fills the room within its margins, while a part is taken of the whole size with
    // margins: in 200 with margins of 10, they are 180, and 100 for a half.
    const float size = wishes.Limited(wanted.kind == Kind::Rest   ? room
                                      : wanted.kind == Kind::Part ? given * wanted.value
                                                                  : Natural(child, axis));
    // At the far edge an offset counts inwards. In a room of 200, a child of 50 with anchor and
    // pivot 1 and an offset of 10 gets 200 - 10 - 50 = 140, and so ends 10 before the edge.
    const float inwards = anchor == 1 ? -1 : 1;
    box.size[axis] = size;
    box.at[axis] = Before(place.margin, axis) + room * anchor + inwards * place.offset[axis] - wishes.Pivot() * size;
}

/*  Places a child by the anchors that code has set.  */
void LayoutPass::PlaceByCode(const Rectangle& parent, Rectangle& child, Axis axis) const {
    // Anchors count from the whole canvas at the top and not from its safe area, so OffsetOf is
    // taken off at the end.
    const float length = &parent == &top_ ? top_.size_[axis] : parent.laidOut_.size[axis];
    const float from = child.anchorMin_[axis], to = child.anchorMax_[axis], pivot = child.pivot_[axis];
    // Anchors at 0.25 and 0.75 in a length of 400 with 20 beyond them give 220.
    const float size = length * (to - from) + child.beyond_[axis];
    const float low = length * Mix(from, to, pivot) + child.position_[axis] - pivot * size;
    child.laidOut_.size[axis] = size;
    // For heights the place is turned to count from the top: with a length of 400, a size of 100
    // that begins 50 above the bottom lies at 250.
    child.laidOut_.at[axis] = (axis ? length - low - size : low) - OffsetOf(parent, axis);
}

/*  Its children count from the safe area of a canvas.  */
float LayoutPass::OffsetOf(const Rectangle& parent, Axis axis) const {
    return &parent == &top_ ? Before(unsafe_, axis) : 0;
}

float LayoutPass::FromScreen(const Rectangle& rectangle, Axis axis) const {
    float from = 0;
    // The rectangle has to be the top or lie below it, since the loop ends nowhere else.
    for (const Rectangle* each = &rectangle; each != &top_; each = each->Parent()) from += each->laidOut_.at[axis];
    return from + Before(unsafe_, axis);
}

// -------------------------------------------------------------------------------------------------------------- groups

bool LayoutPass::IsAlong(const GroupLayout& group, Axis axis) {
    // Every kind but a row runs along y here, a grid too, so callers deal with grids before they
    // ask.
    return (group.kind == GroupLayout::Kind::Row) == !axis;
}

Edges LayoutPass::PadOf(const Rectangle& rectangle) {
    // May be asked of groups only. Padding in the group replaces that of the surface as a whole,
    // not edge by edge.
    if (rectangle.place_.group->pad) return *rectangle.place_.group->pad;
    return rectangle.surface_ ? rectangle.surface_->pad.value_or(Edges()) : Edges();
}

/*  How many columns it has. Its width must be known, unless it has a fixed number of them.  */
int LayoutPass::ColumnsOf(const Rectangle& rectangle) {
    const GroupLayout& group = *rectangle.place_.group;
    // With neither a number of columns nor a cell width there is one column.
    if (group.columns || !group.cellWidth) return std::max(1, group.columns);
    const float inner = rectangle.laidOut_.size.x - Around(PadOf(rectangle), 0), gap = group.gap.x;
    // As with rows, one gap is added for the last cell: cells of 100 with gaps of 10 in 320 give
    // 330 / 110 = 3. There is at least one column, as callers divide by the result.
    return std::max(1, static_cast<int>((inner + gap) / (*group.cellWidth + gap)));
}

void LayoutPass::PlaceGroup(const Rectangle& parent, Axis axis) const {
    const GroupLayout& group = *parent.place_.group;
    const Edges pad = PadOf(parent);
    const float given = parent.laidOut_.size[axis];
    // A column has no order from left to right to turn round; PlaceAcross turns its alignment
    // instead.
    const bool runsBack = isRightToLeft_ && !group.keepsOrder && group.kind != GroupLayout::Kind::Column;
    const Line line{
        .parent = parent,
        .group = group,
        .axis = axis,
        .isMirrored = !axis && runsBack,
        .given = given,
        .start = Before(pad, axis),
        .inner = given - Around(pad, axis),
        .gap = group.gap[axis],
        .align = FromStart(group.align, axis),
    };
    // This goes before the kind of the group, so a group that fills columns does not reach the
    // other ways.
    if (group.fillsColumns)
        FillColumns(line);
    else if (group.kind == GroupLayout::Kind::Grid)
        PlaceInGrid(line);
    else if (IsAlong(group, axis))
        PlaceAlong(line);
    else
        PlaceAcross(line);
}

void LayoutPass::FillColumns(const Line& line) const {
    const GroupLayout& group = line.group;
    const Vector2 cell{group.cellWidth.value_or(0), group.cellHeight.value_or(0)}, step = cell + group.gap;
    // The number of rows means something on the second axis alone, where inner is a height; it is
    // not used before.
    const int rows = RowsThatFit(group, line.inner);
    int place = 0;
    EachInFlow(line.parent, [&](Rectangle& child) {
        Rectangle::LaidOut& box = child.laidOut_;
        box.size[line.axis] = cell[line.axis];
        if (line.axis) { // only now it is known how many fit below each other
            // With 3 rows, child number 5, counted from 0, goes to column 5 / 3 = 1 and row 5 % 3
            // = 2.
            box.at = Vector2(Before(PadOf(line.parent), 0), line.start) + step * Vector2(place / rows, place % rows);
            // The line is mirrored on axis 0 alone, but x is set during axis 1 here, so it is
            // turned by hand.
            if (isRightToLeft_ && !group.keepsOrder) box.at.x = line.parent.laidOut_.size.x - box.at.x - cell.x;
        }
        ++place;
    });
}

void LayoutPass::PlaceInGrid(const Line& line) const {
    const Axis axis = line.axis;
    const int columns = ColumnsOf(line.parent);
    int count = 0;
    float highest = 0;
    EachInFlow(line.parent, [&](Rectangle& child) {
        // Without a cell height all rows are as high as the highest child, which has to be known
        // before the first one is placed.
        if (axis) highest = std::max(highest, Outer(child, 1));
        ++count;
    });
    const int cells = axis ? (count + columns - 1) / columns : columns;
    const float gaps = line.gap * static_cast<float>(cells - 1);
    // Without a cell width the columns share the room: 320 with two gaps of 10 gives three columns
    // 100 each.
    const float size = axis ? line.group.cellHeight.value_or(highest)
                            : line.group.cellWidth.value_or((line.inner - gaps) / static_cast<float>(columns));
    // Room that is left moves the whole grid: 30 units and an alignment of 0.5 move it by 15.
    // Where cells need more than there is, the grid begins at the start and runs over the end.
    const float rest = std::max(0.0f, line.inner - static_cast<float>(cells) * size - gaps) * line.align;
    int place = 0;
    EachInFlow(line.parent, [&](Rectangle& child) {
        // In 3 columns, child number 4 goes to column 4 % 3 = 1 and row 4 / 3 = 1.
        const int cell = axis ? place / columns : place % columns;
        line.Put(child, line.start + rest + static_cast<float>(cell) * (size + line.gap), size);
        ++place;
    });
}

void LayoutPass::PlaceAcross(const Line& line) const {
    // This does not ask for keepsOrder: the alignment of widths turns even in a group that keeps
    // its order.
    const bool isTurned = isRightToLeft_ && !line.axis && line.align != 0.5f;
    const float align = isTurned ? 1 - line.align : line.align;
    EachInFlow(line.parent, [&](Rectangle& child) {
        const Wishes wishes(child, line.axis);
        const Extent wanted = wishes.Size();
        const float around = Around(child.place_.margin, line.axis);
        // What fits its content is cut down to the room, while a fixed size may stick out.
        const float size = wanted.kind == Kind::Rest    ? line.inner
                           : wanted.kind == Kind::Part  ? line.inner * wanted.value
                           : wanted.kind == Kind::Fixed ? Outer(child, line.axis)
                                                        : std::min(line.inner, Outer(child, line.axis));
        // The limits are meant without margins, so these are taken off first and added again.
        const float limited = wishes.Limited(size - around) + around;
        // The alignment is turned already, so this must not go through Put. A child of 120 in a
        // room of 100 that is centred begins 10 before it.
        line.Seat(child, line.start + (line.inner - limited) * align, limited);
    });
}

/*  Places the children one after the other: shares get what the others leave, and where that is too little, texts give
    way.  */
void LayoutPass::PlaceAlong(const Line& line) const {
    const Axis axis = line.axis;
    // Gaps begin at minus one, so that three children come to two gaps.
    float sum = 0, ofShares = 0, shares = 0, gaps = -line.gap;
    // The boxes hold sizes with margins from here on, until Put takes these off.
    const auto sizeOf = [axis](Rectangle& child) -> float& { return child.laidOut_.size[axis]; };
    EachInFlow(line.parent, [&](Rectangle& child) {
        const Wishes wishes(child, axis);
        const Extent wanted = wishes.Size();
        const bool isShare = wanted.kind == Kind::Rest;
        float& size = sizeOf(child);
        // A share begins with its least size; what it gets beyond that is settled once all others
        // are known.
        size = isShare                     ? wishes.Least() + Around(child.place_.margin, axis)
               : wanted.kind == Kind::Part ? wanted.value * line.inner
                                           : Outer(child, axis);
        sum += size;
        gaps += line.gap;
        if (!isShare) return;
        shares += wanted.value;
        ofShares += size;
    });
    // With 300 inside, a text of 100 and two equal shares without a least size, 200 are left. The
    // least sizes of shares go back into what is divided, so each share is then worth 100.
    float rest = line.inner - sum - gaps;
    if (rest > 0 && shares > 0)
        rest -= GiveShares(line, (rest + ofShares) / shares);
    else if (rest < 0 && !axis)
        rest += TakeFromTexts(line, -rest);

    // Room is left over when there are no shares or their limits stop them, and the alignment
    // moves the children by it. When room is lacking they begin at the start.
    float at = line.start + std::max(0.0f, rest) * line.align;
    EachInFlow(line.parent, [&](Rectangle& child) {
        const float size = sizeOf(child);
        line.Put(child, at, size);
        at += size + line.gap;
    });
}

/*  Tells how much was given.  */
float LayoutPass::GiveShares(const Line& line, float unit) {
    float given = 0;
    EachInFlow(line.parent, [&](Rectangle& child) {
        const Wishes wishes(child, line.axis);
        const Extent wanted = wishes.Size();
        if (wanted.kind != Kind::Rest) return;
        float& size = child.laidOut_.size[line.axis];
        const float before = size;
        // A share of 2 at 50 a unit gets 100, but not less than the least size it already has.
        size = wishes.Limited(std::max(size, wanted.value * unit));
        // Counts the growth alone, because the caller's sum already holds the size from before.
        given += size - before;
    });
    return given;
}

/*  Each by its part. Tells how much was taken.  */
float LayoutPass::TakeFromTexts(const Line& line, float lacking) {
    const auto givesWay = [&line](const Rectangle& child) {
        // Fixed sizes and parts keep their width, as does what fits its content but has no text in
        // it.
        return Wishes(child, line.axis).Size().kind == Kind::Fit && HasText(child);
    };
    float whole = 0;
    EachInFlow(line.parent, [&](Rectangle& child) {
        if (givesWay(child)) whole += child.laidOut_.size.x;
    });
    // Without texts nothing can be taken, and the division below would have no whole.
    if (whole <= 0) return 0;
    const float taken = std::min(lacking, whole * mostTakenFromText);
    EachInFlow(line.parent, [&](Rectangle& child) {
        // Texts of 200 and 100 that must give 60 are multiplied by 1 - 60 / 300 = 0.8 and become
        // 160 and 80. Their heights are measured later, in the new width.
        if (givesWay(child)) child.laidOut_.size.x *= 1 - taken / whole;
    });
    return taken;
}

// -------------------------------------------------------------------------------------------- the form that code reads

void LayoutPass::Foresee(Rectangle& rectangle) {
    const bool isInGroup = IsInGroup(rectangle);
    const Place& place = rectangle.place_;
    for (const Axis axis : {0, 1}) {
        const auto [from, to, pivot] = AnchorsOf(rectangle, axis, isInGroup);
        rectangle.anchorMin_[axis] = from;
        rectangle.anchorMax_[axis] = to;
        rectangle.pivot_[axis] = pivot;
        const Wishes wishes(rectangle, axis);
        const Extent size = wishes.Size();
        const float margins = Around(place.margin, axis), anchor = wishes.Anchor();
        // A fixed size stands whole beyond anchors that meet in one point. A stretched one spans
        // its parent and loses the margins. Other sizes wait for a run.
        rectangle.beyond_[axis] = size.kind == Kind::Fixed  ? wishes.Limited(size.value)
                                  : size.kind == Kind::Rest ? -margins
                                                            : 0;
        // A place in a group depends on the neighbours, and one that code has set must not be
        // overwritten.
        if (isInGroup || rectangle.byCode_[static_cast<size_t>(axis)].isMoved) continue;
        // Stretched between margins of 20 and 10, the middle moves by 20 - 15 = 5. Anchored at the
        // far edge instead, the rectangle moves by 20 - 30 = -10, which leaves the second margin
        // free.
        const float at = Before(place.margin, axis) - margins * (wishes.IsStretched() ? 0.5f : anchor) +
                         (anchor == 1 ? -1 : 1) * place.offset[axis];
        rectangle.position_[axis] = axis ? -at : at;
    }
    rectangle.Follow();
}

bool LayoutPass::IsInGroup(const Rectangle& rectangle) {
    const Rectangle* const parent = rectangle.Parent();
    return parent && parent->place_.group && !rectangle.place_.isFree;
}

void LayoutPass::Apply(const Rectangle& parent, Rectangle& child) const {
    const bool isInGroup = IsInGroup(child);
    // Anchors that code has set stay as they are, except in a group, which puts its own in their
    // place.
    if (child.isAnchoredByCode_ && !isInGroup) return child.Follow();
    for (const Axis axis : {0, 1}) {
        const float length = parent.size_[axis], size = child.laidOut_.size[axis];
        // The parent's size_ includes the unsafe edges of a canvas, so their offset is added
        // before the place is turned to count from below.
        const float at = child.laidOut_.at[axis] + OffsetOf(parent, axis), low = axis ? length - at - size : at;
        const auto [from, to, pivot] = AnchorsOf(child, axis, isInGroup);
        child.anchorMin_[axis] = from;
        child.anchorMax_[axis] = to;
        child.pivot_[axis] = pivot;
        // With anchors at 0 and 1 in a length of 400, a size of 360 is stored as -40.
        child.beyond_[axis] = size - length * (to - from);
        child.size_[axis] = size;
        child.Want(axis, low + pivot * size - length * Mix(from, to, pivot), isInGroup);
    }
    child.PlaceTransform();
}

/*  The anchors count upwards, while a place in a file counts from the top.  */
LayoutPass::Anchors LayoutPass::AnchorsOf(const Rectangle& child, Axis axis, bool isInGroup) {
    const Place& place = child.place_;
    const auto upwards = [axis](float fromStart) { return axis ? 1 - fromStart : fromStart; };
    const Wishes wishes(child, axis);
    const float ownPivot = place.pivot ? (*place.pivot)[axis] : 0.5f;
    // Children in a group hang at its upper left corner, which is 0 in x and 1 in y.
    if (isInGroup) return {upwards(0), upwards(0), ownPivot};
    if (place.fillsScreen || wishes.IsStretched()) return {0, 1, ownPivot};
    const float anchor = upwards(wishes.Anchor()), pivot = upwards(wishes.Pivot());
    const Extent wanted = wishes.Size();
    const float part = wanted.kind == Kind::Part ? wanted.value : 0;
    // A part is expressed by the anchors, so that it grows with its parent: a half with anchor and
    // pivot at 0.5 reaches from 0.25 to 0.75.
    return {anchor - pivot * part, anchor + (1 - pivot) * part, pivot};
}

}
