/*  One run of layout over what has changed in an area: a whole canvas, or a part of it whose size is fixed, so that
    nothing around it depends on what is in it. Widths first: natural ones from the leaves up, then given ones from the
    root down; then heights in the same way, because texts are as high as their width makes them.  */
#pragma once

#include "engine/interface/Rectangle.h"

namespace engine {

class LayoutPass {
public:
    LayoutPass(Rectangle& area, bool isRightToLeft);
    void Run();
    /*  Whether a change in it, but not of it, can be laid out without a look at anything around it.  */
    static bool IsArea(const Rectangle& rectangle);

    /*  What can be said of a rectangle before any run: its anchors, and what depends
        neither on a group nor on content.  */
    static void Foresee(Rectangle& rectangle);

private:
    using Axis = int; /* 0: x, from the left; 1: y, from the top */
    struct Wishes;
    struct Line;

    template <class Call> static void EachShown(const Rectangle& parent, const Call& call);
    template <class Call> static void EachInFlow(const Rectangle& parent, const Call& call);
    static void FindShown(Rectangle& rectangle);
    static bool IsBlank(const Rectangle& rectangle);
    static bool HasText(const Rectangle& rectangle);

    // These find the natural sizes.
    float Natural(Rectangle& rectangle, Axis axis) const;
    float Outer(Rectangle& rectangle, Axis axis) const; /* with its margin */
    float SizeInside(Rectangle& rectangle, Axis axis) const;
    float SizeOfContent(const Rectangle& rectangle, Axis axis) const;

    // These give each rectangle its size and place.
    /*  Where the room is as it was, only what has changed in it gets a new place.  */
    enum class Room { Same, Other };
    void Arrange(Rectangle& rectangle, Axis axis, Room room);
    void PlaceFreely(const Rectangle& parent, Rectangle& child, Axis axis) const;
    void PlaceByCode(const Rectangle& parent, Rectangle& child, Axis axis) const;
    float OffsetOf(const Rectangle& parent, Axis axis) const;
    float FromScreen(const Rectangle& rectangle, Axis axis) const;

    static bool IsAlong(const GroupLayout& group, Axis axis);
    static Edges PadOf(const Rectangle& rectangle);
    static int ColumnsOf(const Rectangle& rectangle);
    void PlaceGroup(const Rectangle& parent, Axis axis) const;
    void FillColumns(const Line& line) const;
    void PlaceInGrid(const Line& line) const;
    void PlaceAcross(const Line& line) const;
    void PlaceAlong(const Line& line) const;
    static float GiveShares(const Line& line, float unit);
    static float TakeFromTexts(const Line& line, float lacking);

    // The form that code reads.
    struct Anchors {
        float from, to, pivot;
    };
    void Apply(const Rectangle& parent, Rectangle& child) const;
    static bool IsInGroup(const Rectangle& rectangle);
    static Anchors AnchorsOf(const Rectangle& child, Axis axis, bool isInGroup);

    Rectangle& area_;
    Rectangle& top_;
    const bool isRightToLeft_;
    Edges unsafe_;
};

}
