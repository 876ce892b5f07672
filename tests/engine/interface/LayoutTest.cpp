/*
 * Builds small trees of rectangles on a canvas of 1000 x 500 and checks the sizes and places that
 * the layout gives them. Parts get their wishes as JSON members, and a Word stands in for a text
 * with a known size. A wish or a change is mostly followed by Frames(1), because the layout does
 * its work when a frame ends; a few expectations come before it on purpose. The expected numbers
 * are sums of widths and gaps.
 */
#include "engine/interface/Layout.h"

#include "engine/Play.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"

namespace engine {
namespace {

/*  A text of one line that counts how often it is asked.  */
struct Word : Content {
    float width = 0;
    // Mutable, because the layout measures through const methods. A test sets it to 0 and later
    // reads from it whether the layout has measured this word again.
    mutable int asked = 0;
    explicit Word(float wide)
        : width(wide) {}
    // A width of 0 makes the word empty, which is how a test gets a cell that takes no room in a
    // row.
    bool IsEmpty() const override { return width == 0; }
    // The comma counts the question first and then gives the width.
    float Width() const override { return ++asked, width; }
    float HeightFor(float) const override { return ++asked, 20; }
    bool IsText() const override { return true; }
};

class LayoutTest : public PlayTest {
protected:
    // Must come before the constructor runs its body, which puts the Canvas on this object.
    SceneObject& canvas = World::Create("Canvas");
    LayoutTest() {
        canvas.Add<Canvas>().canvas.Set(Vector2(1000, 500));
        // The rectangle gets its size here as well, without waiting for a frame: one test measures
        // against it before the first frame has run.
        canvas.GetRectangle()->SetSize({1000, 500});
    }
    // Sets the members in the order given, parsing each value as JSON, so a string needs its own
    // quotes, as in "\"*\"". Without a word the rectangle has no content.
    static SceneObject& Add(SceneObject& parent, std::initializer_list<std::pair<const char*, const char*>> place,
                            const Word* word = nullptr) {
        SceneObject& object = World::Create("Part", &parent);
        Rectangle& rectangle = object.MakeRectangle();
        for (const auto& [member, value] : place) rectangle.SetMember(member, Json::Parse(value));
        rectangle.SetContent(word);
        return object;
    }
    /*  Measures from the parent's left edge.  */
    static float Left(const SceneObject& object) {
        // The local position is that of the pivot, seen from the parent's pivot, so both left
        // edges have to be added. A part 50 wide with its centre at 55, in a row 600 wide with its
        // pivot in the middle, lies at 55 - 25 + 300 = 330.
        const Rectangle& rectangle = *object.GetRectangle();
        return object.transform.LocalPosition().x + rectangle.Bounds().least.x - rectangle.Parent()->Bounds().least.x;
    }
};

TEST_F(LayoutTest, MeasuresOnlyWhatHasChanged) {
    Word first(100), second(50);
    SceneObject& panel = Add(canvas, {{"row", "10"}});
    SceneObject& one = Add(panel, {}, &first);
    // The second word lies one level deeper, in a column of its own, so that the test also covers
    // a nested group whose neighbour changes.
    Add(Add(panel, {{"column", "0"}}), {}, &second);
    Frames(1);
    // The panel has no size of its own and takes that of its content: 100 + 10 + 50 wide and one
    // line of 20 high.
    EXPECT_EQ(panel.GetRectangle()->Size(), Vector2(160, 20));

    first.asked = second.asked = 0;
    Frames(3);
    EXPECT_EQ(first.asked + second.asked, 0);
    // A new width in the word tells the layout nothing; only Changed on the rectangle that shows
    // it does.
    first.width = 140;
    one.GetRectangle()->Changed();
    EXPECT_EQ(panel.GetRectangle()->Size().x, 160) << "the frame has not ended";
    // Lays out without waiting for the end of the frame: 140 + 10 + 50 = 200. The second word
    // keeps the size measured before and is not asked again.
    panel.GetRectangle()->LayOutNow();
    EXPECT_EQ(panel.GetRectangle()->Size().x, 200);
    EXPECT_GT(first.asked, 0);
    EXPECT_EQ(second.asked, 0);
}

TEST_F(LayoutTest, ARowClosesItsGaps) {
    SceneObject& row = Add(canvas, {{"width", "600"}, {"height", "100"}, {"row", "10"}});
    const Word words[] = {Word(100), Word(100), Word(100), Word(0)};
    std::vector<SceneObject*> cells;
    // By reference, so that a cell gets the address of the word in the array and not that of a
    // copy that ends with its turn.
    for (const Word& word : words) cells.push_back(&Add(row, {}, &word));
    SceneObject& last = Add(row, {{"width", "50"}});
    Frames(1);
    // Three words of 100, each followed by a gap of 10, make 330. The empty word adds neither a
    // width nor a gap.
    EXPECT_EQ(Left(last), 330) << "the word that is empty takes no room";

    cells[0]->SetActive(false);
    cells[1]->Destroy();
    Frames(1);
    // One cell is inactive and another destroyed, so only the third word and its gap come before:
    // 100 + 10.
    EXPECT_EQ(Left(last), 110);
    cells[0]->SetActive(true);
    // The order of the children is the order in the row: the last part now begins at 0, and the
    // first word follows at 50 + 10 = 60.
    last.MoveFirst();
    Frames(1);
    EXPECT_EQ(Left(last), 0);
    EXPECT_EQ(Left(*cells[0]), 60);
}

TEST_F(LayoutTest, WhatCodeHasSetHolds) {
    SceneObject& window = Add(canvas, {{"at", R"(["TL", 100, 40])"}, {"column", "0"}});
    Word word(100);
    SceneObject& text = Add(window, {}, &word);
    Frames(1);
    // The offset of "TL" counts inwards from the corner, while y in a position points up, so 40
    // down becomes -40.
    EXPECT_EQ(window.GetRectangle()->Position(), Vector2(100, -40));
    // A position set by code holds when the content changes: the window grows to 200 below, but is
    // not put back to 100.
    window.GetRectangle()->SetPosition({-300, -40}); // slides out
    word.width = 200;
    text.GetRectangle()->Changed();
    Frames(1);
    EXPECT_EQ(window.GetRectangle()->Position(), Vector2(-300, -40));
    EXPECT_EQ(window.GetRectangle()->Size().x, 200);

    // A width set by code also goes before the content: the word still asks for 200, yet the
    // column around it becomes 320 wide.
    text.GetRectangle()->SetWidth(320);
    text.GetRectangle()->Changed();
    Frames(1);
    EXPECT_EQ(window.GetRectangle()->Size().x, 320);
    // Setting the member anew is a new wish, and it replaces the position that code had set.
    window.GetRectangle()->SetMember("at", Json::Parse(R"(["TL", 50, 40])"));
    Frames(1);
    EXPECT_EQ(window.GetRectangle()->Position(), Vector2(50, -40)) << "the wish has changed";

    SceneObject& free = Add(canvas, {});
    // Spans the left quarter and the full height of the canvas. When that is 2000 wide, the size
    // becomes 0.25 x 2000 = 500, and the position still moves it 8 to the right.
    free.GetRectangle()->SetAnchors({0, 0}, {0.25f, 1});
    free.GetRectangle()->SetPosition({8, 0});
    canvas.Get<Canvas>()->canvas.Set(Vector2(2000, 500));
    Frames(2);
    EXPECT_EQ(free.GetRectangle()->Size(), Vector2(500, 500));
    EXPECT_EQ(Left(free), 8);
}

TEST_F(LayoutTest, WhatDependsOnNoContentIsThereAtOnce) {
    // The margin takes 100 + 50 off the width and 20 + 20 off the height, which leaves 850 x 460.
    SceneObject& window = Add(canvas, {{"width", "\"*\""}, {"height", "\"*\""}, {"margin", "[100, 20, 50, 20]"}});
    SceneObject& button = Add(window, {{"width", "60"}, {"height", "40"}, {"at", R"(["BR", 10, 4])"}});
    // Read before any frame has run: neither size hangs on a content, so the place must be right
    // already, and the frame below must not move it.
    const Vector3 before = button.transform.LocalPosition();
    EXPECT_EQ(window.GetRectangle()->Size(), Vector2(850, 460));
    // The offset from the lower right corner counts inwards: 850 - 10 - 60 = 780.
    EXPECT_EQ(Left(button), 780);
    Frames(1);
    EXPECT_EQ(button.transform.LocalPosition(), before);
}

TEST_F(LayoutTest, AGroupTakesBackWhatWasMovedWhenItIsAsked) {
    SceneObject& row = Add(canvas, {{"row", "10"}});
    SceneObject& first = Add(row, {{"width", "50"}});
    SceneObject& second = Add(row, {{"width", "50"}});
    Frames(1);
    second.transform.SetLocalPosition({500, 0, 0}); // dragged
    // Has the row laid out again for a reason that has nothing to do with the dragged part, which
    // must stay where it was put.
    first.GetRectangle()->Changed();
    Frames(1);
    EXPECT_EQ(second.transform.LocalPosition().x, 500);
    // Drops what was moved by hand, so the second part goes back to 50 + 10 = 60.
    row.GetRectangle()->Regroup();
    Frames(1);
    EXPECT_EQ(Left(second), 60);

    SceneObject& guest = World::Create("Guest", &canvas);
    guest.MakeRectangle().SetSize({50, 50});
    guest.transform.SetPosition({3, 4, 0});
    // Keeping the place in the world writes a local position, just as dragging does. It must not
    // count as moved by hand here: the guest comes third, at 2 x (50 + 10) = 120.
    guest.SetParent(&row, KeepPlace::InWorld);
    Frames(1);
    EXPECT_EQ(Left(guest), 120) << "who is new in a group gets a place in it";
}

TEST_F(LayoutTest, RowsRunTheOtherWayInArabic) {
    SceneObject& row = Add(canvas, {{"width", "500"}, {"height", "100"}, {"row", "10"}});
    SceneObject& part = Add(Add(row, {{"width", "50"}}), {});
    // A fixed row is placed like the others by the row around it, but what lies in it keeps
    // running from the left.
    SceneObject& fixed = Add(row, {{"width", "100"}, {"row", R"({"fixed": true})"}});
    SceneObject& number = Add(fixed, {{"width", "20"}});
    Frames(1);
    Texts::SetSource({}, {}, "ar");
    Frames(1);
    // The texts are shared by all tests, so the source is put back at once. No frame runs after
    // this, so the places below are still those laid out in Arabic.
    Texts::SetSource({});
    // Counted from the right edge of 500: the first cell begins at 500 - 50 = 450, the fixed one
    // at 450 - 10 - 100 = 340.
    EXPECT_EQ(Left(*part.Parent()), 450);
    EXPECT_EQ(Left(fixed), 340);
    EXPECT_EQ(Left(number), 0);
    EXPECT_TRUE(Layout::Current().IsMirrored(*part.GetRectangle()));
    EXPECT_FALSE(Layout::Current().IsMirrored(*number.GetRectangle()));
}

TEST_F(LayoutTest, WhatWasHiddenIsLaidOutWhenItShows) {
    SceneObject& window = Add(canvas, {{"width", "\"*\""}, {"height", "\"*\""}});
    window.SetActive(false);
    SceneObject& part = Add(window, {{"width", "\"50%\""}, {"height", "100"}});
    // The part was added below an inactive window, and now the canvas goes too, so the next frame
    // passes without laying it out. The wish for 50% has to wait until both are active again.
    canvas.SetActive(false);
    Frames(1);
    canvas.SetActive(true);
    window.SetActive(true);
    Frames(1);
    EXPECT_EQ(part.GetRectangle()->Size(), Vector2(500, 100));
}

/*  What is in a part of fixed size is laid out without a look at its surroundings, unless these change as well.  */
TEST_F(LayoutTest, APartOfFixedSizeMissesNothingWhenItsSurroundingsChange) {
    const Word word(60);
    // Window and card have fixed sizes, and the column within takes the size of its words. A
    // change in the column therefore need not reach beyond the card.
    SceneObject& window = Add(canvas, {{"width", "400"}, {"height", "200"}});
    SceneObject& card = Add(window, {{"width", "100"}, {"height", "50"}});
    SceneObject& column = Add(card, {{"column", "0"}});
    SceneObject& first = Add(column, {}, &word);
    SceneObject& second = Add(column, {}, &word);
    // Both words are still unmeasured after the first frame, so a size of 60 x 20 later on proves
    // that the column was laid out then.
    for (SceneObject* part : {&first, &second}) part->SetActive(false);
    Frames(1);

    first.SetActive(true);
    // Changes the surroundings in the same frame as the content, so the layout has work both
    // inside the card and outside of it and must lose neither.
    window.GetRectangle()->SetWidth(500);
    Frames(1);
    EXPECT_EQ(first.GetRectangle()->Size(), Vector2(60, 20)) << "they have grown";

    second.SetActive(true);
    // Hides the window before the change below has been laid out. The frame passes over it, and
    // the work must still be waiting when the window returns.
    window.SetActive(false);
    Frames(1);
    window.SetActive(true);
    Frames(1);
    EXPECT_EQ(second.GetRectangle()->Size(), Vector2(60, 20)) << "they were hidden for a frame";
}

}
}
