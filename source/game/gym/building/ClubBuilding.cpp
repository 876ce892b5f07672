/*
 * Turns a club's plan into a tree of recipe parts without building any scene object. The
 * constructor marks the open blocks in a bit map; Make then lays the walls around them and goes
 * over the whole grid, giving each block floor tiles or a roof if it is open, and a locked part if
 * not. Each part goes through AddPart, which returns its members so that the caller can set
 * further keys. Positions are in metres on the ground plane, where the y of a Vector2 becomes the
 * third coordinate.
 */
#include "game/gym/building/ClubBuilding.h"

#include "engine/files/Resources.h"
#include "engine/values/Format.h"

namespace Quillfen::Liftora {

namespace {
/*  The recipes stand in the order of BorderType.  */
constexpr const char* wallRecipes[] = {"wall_full",         "wall_full",     "wall_inner_corner",
                                       "wall_outer_corner", "wall_gap_left", "wall_gap_right"};
// Both the floor where no area of the plan says otherwise and the sign that a block may get a
// training mat.
constexpr const char* firstFloor = "floor_00";
constexpr Rotation entranceRotation = Rotation::By180Clockwise;
constexpr float segmentAside = 1.1f; /* the two segments that a paint decorates lie so far from the wall's middle */

/*  Where a wall of so many quarter turns stands, seen from its block's middle.  */
Vector2 Outwards(int rotation) {
    // From turn 0 the sides are +y, +x, -y and -x. The remainder lets callers add turns freely,
    // but a negative sum would index before the array.
    constexpr Vector2 sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    return sides[rotation % 4];
}

Vector2 Outwards(const BorderSector& wall) {
    const bool isCorner = wall.type == BorderType::InnerCorner || wall.type == BorderType::OuterCorner;
    const int turns = QuarterTurns(wall.rotation);
    // A corner points along the diagonal between two sides: with 0 turns it is (0, -1) + (-1, 0) =
    // (-1, -1).
    return isCorner ? Outwards(turns + 2) + Outwards(turns + 3) : Outwards(turns);
}

// The rotation counts quarter turns and is stored in degrees, so 3 becomes 270. Callers finish
// with the returned members before they add the next part.
Json& AddPart(TemplateTree& building, const std::string& recipe, Vector2 at, int rotation = 0) {
    const Json members =
        Json::Map({{"recipe", recipe}, {"at", Json::List({at.x, 0, at.y})}, {"turn", 90 * rotation}, {"shade", false}});
    return building.children.emplace_back(TemplateTree{recipe, members, {}}).members;
}

/*  The last of the areas in which a point lies says it.  */
std::string RecipeAt(const Json& areas, Vector2 point, std::string recipe) {
    // The lower bounds belong to an area and the upper ones do not, so areas that share an edge
    // never both claim a point on it. A point in none keeps the recipe that was passed in.
    for (const Json& area : areas.Elements()) {
        const Json &from = area["from"], &to = area["to"];
        if (point.x >= from[0].Float(-INFINITY) && point.y >= from[1].Float(-INFINITY) &&
            point.x < to[0].Float(INFINITY) && point.y < to[1].Float(INFINITY))
            recipe = area["recipe"].Text();
    }
    return recipe;
}
}

ClubBuilding::ClubBuilding(const Json& estate, const Json& club, const Json& plan)
    : entrance_(club["entrance"])
    , plan_(plan)
    , cameraYaw_(estate["camera"]["yaw"].Float())
    , metres_(static_cast<int>(club["setup"]["expandStepOrBlockSize"].Float() * club["cellSize"].Float()))
    , hasRoofs_(plan["roofs"].Flag())
    , open_(static_cast<int>(club["setup"]["maxSizeX"].Whole()), static_cast<int>(club["setup"]["maxSizeY"].Whole())) {
    // Each row holds how many blocks are open, counted from x = 0: the rows 3, 2 open (0,0),
    // (1,0), (2,0), (0,1) and (1,1).
    for (size_t row = 0; row < plan["blocks"].Size(); ++row)
        open_.Set(0, static_cast<int>(row), static_cast<int>(plan["blocks"][row].Whole()), 1, true);
}

TemplateTree ClubBuilding::Make() const {
    TemplateTree building{"Building", Json::Map(), {}};
    for (const BorderSector& wall : BorderBuilder::Create(open_)) AddWall(building, wall);
    for (int y = 0; y < open_.SizeY(); ++y)
        for (int x = 0; x < open_.SizeX(); ++x)
            open_.IsOccupied({x, y}) ? AddOpenBlock(building, {x, y}) : AddClosedBlock(building, {x, y});
    return building;
}

Vector2 ClubBuilding::MiddleOf(RoomCoordinates block) const {
    return (Vector2(block.x, block.y) + 0.5f) * static_cast<float>(metres_);
}

// A wall hides the room if its outer side faces the camera. At a yaw of 45 degrees ahead is about
// (0.71, 0.71), so a wall towards -y gives -0.71 and is cut. The small margin keeps walls seen
// edge-on, whose product is 0 but for rounding.
bool ClubBuilding::HidesRoom(const BorderSector& wall) const {
    const Vector2 ahead(std::sin(cameraYaw_ * degree), std::cos(cameraYaw_ * degree));
    return !hasRoofs_ && glm::dot(Outwards(wall), ahead) < -0.01f;
}

void ClubBuilding::AddWall(TemplateTree& building, const BorderSector& wall) const {
    const int turns = QuarterTurns(wall.rotation);
    const bool isFull = wall.type == BorderType::Full;
    const bool isEntrance = isFull && wall.rotation == entranceRotation &&
                            wall.position.x == entrance_["block"][0].Whole() &&
                            wall.position.y == entrance_["block"][1].Whole();
    const Vector2 middle = MiddleOf(wall.position), out = Outwards(wall);
    // The paint is looked up on the wall's line, half a block out. With blocks of 4 metres, the +x
    // wall of block (0,0) asks at (4, 2), which an area ending at x = 4 does not contain.
    const std::string paint = RecipeAt(plan_["walls"], middle + out * (static_cast<float>(metres_) / 2), "wall_00");
    const Shared<Json> paintFile = Resources::Load<Json>("world/recipes/walls/" + paint);

    Json& piece = AddPart(building, isEntrance ? entrance_["recipe"].Text() : wallRecipes[static_cast<int>(wall.type)],
                          middle, turns);
    piece.Set("indoors", !hasRoofs_);
    if (paintFile) piece.Set("paint", (*paintFile)["slots"]);
    // A wall in front of the camera loses its upper part and gets no pattern.
    if (HidesRoom(wall)) return void(piece.Set("hide", Json::List({"upper"})));
    if (!isFull || hasRoofs_ || !paintFile || !(*paintFile)["shapes"].Size()) return;
    // One pattern for each half, with the side towards the other half hidden. For block (0,0) of 4
    // metres and 0 turns they stand at x = 0.9 and 3.1, both at y = 4.
    for (const float aside : {-segmentAside, segmentAside}) {
        const Vector2 at = middle + out * (static_cast<float>(metres_) / 2) + Outwards(turns + 1) * aside;
        Json& pattern = AddPart(building, paint, at, turns);
        pattern.Set("indoors", true);
        pattern.Set("hide", Json::List({aside < 0 ? "right" : "left"}));
    }
}

void ClubBuilding::AddOpenBlock(TemplateTree& building, RoomCoordinates block) const {
    if (hasRoofs_) return void(AddPart(building, "roof_block", MiddleOf(block), RoofTurns(block)));
    // The index runs along x first: with 4 metres, tile 5 is column 1 of row 1, and its middle
    // lies at (1.5, 1.5) in the block.
    for (int tile = 0; tile < metres_ * metres_; ++tile) {
        const Vector2 at = Vector2(block.x * metres_ + tile % metres_, block.y * metres_ + tile / metres_) + 0.5f;
        AddPart(building, RecipeAt(plan_["floors"], at, firstFloor), at).Set("indoors", true);
    }
    if (RecipeAt(plan_["floors"], MiddleOf(block), firstFloor) == firstFloor)
        AddPart(building, "training_mat", MiddleOf(block)).Set("indoors", true);
}

void ClubBuilding::AddClosedBlock(TemplateTree& building, RoomCoordinates block) const {
    const auto [x, y] = block;
    // As 100 is even and leaves 1 when divided by 3, the recipe follows y alone and the turns
    // follow x + y. Blocks (1,2) and (2,2) share a recipe but have 0 and 1 turns.
    const int number = x * 100 + y; // neighbours look different
    // Corners count here, but not for the sign below, which needs an open block at one of the four
    // sides. At the rim these windows reach past the grid.
    const bool isNear = open_.IsAnyOccupied(x - 1, y - 1, 3, 3);
    AddPart(building, Format("locked_{0}_{1}", isNear ? "near" : "far", number % 2), MiddleOf(block), number % 3);
    if (open_.IsAnyOccupied(x - 1, y, 3, 1) || open_.IsAnyOccupied(x, y - 1, 1, 3))
        AddPart(building, "expand_sign", MiddleOf(block)).Set("shade", true);
}

}
