/*
 * Turns the estate's JSON description into a tree of template objects: rooms, places and walkways.
 * Room adds the view, the parts that grow, fixed things, equipment and trees, and marks what
 * depends on the room's stage with toggles. If the settings name a stage, KeepStage reads those
 * toggles and drops what is hidden in it. For mere scenery the components are stripped at the very
 * end, after the toggles have served.
 */
#include "game/gym/world/EstateSource.h"

#include "engine/drawing/ModelLibrary.h"
#include "engine/records/Convert.h"
#include "engine/templates/TemplateLoader.h"
#include "game/gym/building/ClubBuilding.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  Members of a room that are not simply points in it.  */
constexpr std::string_view roomMembers[] = {"name",     "type",  "at",   "setup", "cellSize", "view",  "sign",
                                            "entrance", "parts", "ends", "fixed", "zones",    "slots", "trees"};

TemplateTree MakeObject(std::string name, Json::Pairs members = {}) {
    return {std::move(name), Json::Map(std::move(members)), {}};
}

void AddComponent(TemplateTree& object, std::string_view is, Json settings) {
    settings.Insert(0, "is", "Quillfen.Liftora." + std::string(is));
    // Components stay in the order of adding. MakeFruitTree and Slot rely on this, as they take
    // the first one for the actor.
    if (!object.members.Has("components")) object.members.Set("components", Json::List());
    object.members.Find("components")->Add(std::move(settings));
}

/*  An object as scenes write it, but for "yaw". Without a name it is called like its zone or its recipe.  */
TemplateTree MakeThing(const Json& from) {
    constexpr std::string_view passedOn[] = {"recipe", "at",       "turn",   "scale",      "paint",  "tag",
                                             "body",   "obstacle", "ground", "components", "active", "indoors"};
    TemplateTree thing = MakeObject(from[from.Has("name") ? "name" : from.Has("zone") ? "zone" : "recipe"].Text());
    // Members outside the list, such as "drivesTo" or "inset", are dropped here; the callers read
    // them from the JSON themselves.
    for (const auto& [name, value] : from.Members())
        if (name == "yaw" || std::ranges::count(passedOn, name))
            thing.members.Set(name == "yaw" ? "turn" : name, value);
    for (const Json& child : from["children"].Elements()) thing.children.push_back(MakeThing(child));
    return thing;
}

Json ListOf(const Vector3& point) { return Json::List({point.x, point.y, point.z}); }

void AddSign(TemplateTree& object, const Json& zone, Json at) {
    AddComponent(object.children.emplace_back(MakeObject("sign", {{"at", std::move(at)}})),
                 "View.UI.GlobalView.ZoneSignAnchor", Json::Map({{"gameZone", zone}, {"signPrefab", "ZoneSign"}}));
}

/*  {"name", "from": [x, z], "to": [x, z], "height", "area", "components"}  */
TemplateTree MakeWalkway(const Json& way) {
    // The two corners become a middle and a size: from [0, 0] to [4, 10] gives an object at x 2, z
    // 5 with a ground of 4 by 10.
    const Area area{{way["from"][0].Float(), way["from"][1].Float()}, {way["to"][0].Float(), way["to"][1].Float()}};
    TemplateTree walkway = MakeObject(
        way["name"].Text(),
        {{"at", ListOf({area.Middle().x, way["height"].Float(), area.Middle().y})},
         {"ground", Json::Map({{"size", Json::List({area.Size().x, area.Size().y})}, {"area", way["area"]}})}});
    if (way.Has("components")) walkway.members.Set("components", way["components"]);
    return walkway;
}

/*  Its part "upper" opens when the camera is on that side, and its part "roof" while the room is active.  */
void MakeWall(TemplateTree& object, int outwards) {
    // UnlockToggleBase looks for this tag before it switches a hider on or off. Without it the
    // wall's hider would not follow the room's state.
    object.members.Set("tag", "RoomWall");
    AddComponent(object, "View.Actions.AutoHider",
                 Json::Map({{"directions", Json::List({outwards})}, {"part", "upper"}}));
}

/*  It is hidden with its wall, whose plane lies so far before it.  */
void HangOnWall(TemplateTree& object, const Json& inset) {
    object.members.Set("tag", "RoomWall");
    AddComponent(object, "View.Actions.AutoHider",
                 Json::Map({{"directions", Json::List({180})}, {"inset", inset.Float()}}));
}

TemplateTree MakeEntrance(const Json& entrance, float blockMetres) {
    Rotation rotation{};
    ReadJson(entrance["rotation"], rotation);
    const Json& block = entrance["block"];
    // The object stands in the middle of its block: block [3, 0] with blocks of 2 metres gives x 7
    // and z 1. The segment below it is moved by half a block along the object's own z axis, so it
    // turns with the entrance.
    TemplateTree wall = MakeObject(
        "Entrance", {{"recipe", entrance["recipe"]},
                     {"at", ListOf(Vector3(block[0].Float() + 0.5f, 0, block[1].Float() + 0.5f) * blockMetres)},
                     {"turn", 90 * QuarterTurns(rotation)},
                     {"shade", false}});
    MakeWall(wall, 180);
    TemplateTree& sector = wall.children.emplace_back(
        MakeObject("Segment", {{"at", ListOf({0, 0, blockMetres / 2})}, {"body", entrance["body"]}}));
    AddComponent(sector, "Rooms.View.PresetWallSector",
                 Json::Map({{"borderType", "Full"},
                            {"rotation", entrance["rotation"]},
                            {"roomBlockX", block[0]},
                            {"roomBlockY", block[1]},
                            {"width", entrance["body"]["box"][0]}}));
    return wall;
}

/*  {"recipe", "fruit", "at"}, laid over what all fruit trees have in common; "body" for a plant of another size.  */
TemplateTree MakeFruitTree(const Json& from, Json common) {
    // The common description comes by value, so these changes stay with this one tree.
    common.Set("name", from["recipe"]);
    common.Set("at", from["at"]);
    if (from.Has("body")) common.Set("body", from["body"]);
    TemplateTree tree = MakeThing(common);
    // The common description needs at least one child, which takes the tree's model, and a first
    // component that is the actor.
    tree.children.at(0).members.Set("recipe", from["recipe"]);
    Json& actor = tree.members.Find("components")->Elements().front();
    actor.Set("treePrefab", from["recipe"]);
    actor.Set("fruitPrefab", from["fruit"]);
    actor.Set("fruitTypeSprite", "resource/" + from["fruit"].Text());
    return tree;
}

/*  Makes a thing that is so large that a shade around its feet would be a stain.  */
TemplateTree MakeGround(const Json& from) {
    TemplateTree ground = MakeThing(from);
    ground.members.Set("shade", false);
    return ground;
}

/*  Something that is there in some stages of its room only: from one on, and up to another.  */
void ShowInStages(TemplateTree& object, size_t first, size_t last, size_t all) {
    // The list has one more entry than there are parts, because stage 0 is the room before its
    // first part. With first 1, last 2 and all 3 it reads hidden, shown, shown, hidden.
    Json modes = Json::List();
    for (size_t stage = 0; stage <= all; ++stage)
        modes.Add(stage >= first && stage <= last ? "AutoHideDefaultMaterials" : "AlwaysHide");
    AddComponent(object, "Rooms.View.LinearExpandToggle", Json::Map({{"expandLevelsModes", std::move(modes)}}));
}

// Removes what would be hidden in that stage. It checks only the room's direct children, which is
// where Room and AddParts put their toggles, so a toggle further down would go unnoticed.
void KeepStage(TemplateTree& room, size_t stage) {
    std::erase_if(room.children, [stage](const TemplateTree& child) {
        return std::ranges::any_of(child.members["components"].Elements(), [stage](const Json& component) {
            return component["expandLevelsModes"][stage].Text() == "AlwaysHide";
        });
    });
}

// The object passed in keeps its own members, and only what lies below it is stripped. The toggles
// go as well, so KeepStage has to be done by then.
void LeaveOnlyLooks(TemplateTree& object) {
    for (TemplateTree& child : object.children) {
        for (const char* const member : {"components", "body", "obstacle", "ground"}) child.members.Remove(member);
        LeaveOnlyLooks(child);
    }
}

/*  Sends a car round the traffic's corners, from its place on the way to one of them. It cuts each corner.  */
void AddTraffic(TemplateTree& places, TemplateTree car, size_t nextCorner, const Json& traffic) {
    // Needs at least two corners in different places, since the index is taken modulo their number
    // and each way between neighbours is normalized.
    const Json& corners = traffic["corners"];
    const auto cornerAt = [&](size_t index) {
        const Json& corner = corners[index % corners.Size()];
        return Vector3(corner[0].Float(), 0, corner[1].Float());
    };
    TemplateTree route = MakeObject("Route");
    Json waypoints = Json::List();
    // The turn is the angle from -z to the way: a way towards -z gives 0 degrees, one towards +x
    // gives -90.
    const auto addWaypoint = [&](Json at, const Vector3& way) { // things show their front towards -z
        route.children.push_back(
            MakeObject("Waypoint", {{"at", std::move(at)}, {"turn", std::atan2(-way.x, -way.z) / degree}}));
        waypoints.Add(traffic["waypoint"]);
    };
    // One full round is added so that the corner before it can be had by subtracting 1, also for
    // corner 0. With four corners and nextCorner 0, first is 4 and the one before is 3, with no
    // wrap below zero.
    const size_t first = nextCorner + corners.Size();
    // The route starts where the car stands, heading along the side it is on.
    addWaypoint(car.members["at"], cornerAt(first) - cornerAt(first - 1));
    // Each corner gets two waypoints, one before it on the incoming side and one behind it on the
    // outgoing side. Four corners thus make nine waypoints with the starting one.
    for (size_t corner = first; corner < first + corners.Size(); ++corner)
        for (const auto [from, cut] : {std::pair(corner - 1, -1.0f), {corner, 1.0f}}) {
            const Vector3 way = cornerAt(from + 1) - cornerAt(from);
            // At most a third of the side is cut at either end, so the cuts of a short side cannot
            // meet. On a side of 12 metres a cut of 5 becomes 4, which leaves 4 metres straight.
            const float metres = std::min(traffic["cut"].Float(), glm::length(way) / 3);
            addWaypoint(ListOf(cornerAt(corner) + glm::normalize(way) * metres * cut), way);
        }
    AddComponent(route, "View.WaypointsWalker.WaypointsRouteDefinition",
                 Json::Map({{"waypointsList", std::move(waypoints)}}));
    // Replaces whatever components the place had; the walker is then added behind the animator.
    car.members.Set("components", Json::List({traffic["animator"]}));
    // The path names the route by the index it is about to get among the places: with five
    // children there already it is "@../5". The route must therefore be the very next child added,
    // before the car.
    AddComponent(car, "View.WaypointsWalker.WaypointsWalker",
                 Json::Map({{"routes", Json::List({Format("@../{0}", places.children.size())})},
                            {"movementSpeeds", traffic["speeds"]}}));
    places.children.push_back(std::move(route));
    places.children.push_back(std::move(car));
}

/*  The parts by which a room grows, each with the site that stands there before, and the two walls at its ends, of
    which the second moves on with each part.  */
void AddParts(TemplateTree& room, const Json& from) {
    const Json& parts = from["parts"];
    const size_t all = parts.Size();
    for (size_t part = 0; part < all; ++part) {
        // The site is copied before the open part gets its floor, ground and wall hider, so it has
        // none of these.
        TemplateTree open = MakeGround(parts[part]), site = open;
        site.name = parts[part]["locked"].Text();
        site.members.Set("recipe", site.name);
        site.members.Set("body", parts[part]["floor"]);
        AddComponent(site, "Rooms.View.RoomSite", Json::Map({{"stage", part + 1}}));
        open.members.Set("ground", "recipe");
        open.children.push_back(
            MakeObject("Floor", {{"layer", "WorldFloor"}, {"tag", "RoomFloor"}, {"body", parts[part]["floor"]}}));
        MakeWall(open, 180);
        // Site and open part share the stages without gap or overlap. Of three parts, the one with
        // index 1 shows its site in stages 0 and 1 and is open in 2 and 3.
        ShowInStages(site, 0, part, all);
        ShowInStages(open, part + 1, all, all);
        room.children.push_back(std::move(site));
        room.children.push_back(std::move(open));
    }
    const Json& ends = from["ends"];
    // A room without end walls is finished here.
    if (!ends.Size()) return;
    MakeWall(room.children.emplace_back(MakeGround(ends[0])), 90);
    // The first end stays in one place, so a single wall serves for all stages from 1 on.
    ShowInStages(room.children.back(), 1, all, all);
    // The second end is made once for each stage and shown in that stage alone. With x 30 and
    // three parts the walls stand at 10, 20 and 30.
    for (size_t stage = 1; stage <= all; ++stage) {
        TemplateTree& end = room.children.emplace_back(MakeGround(ends[1]));
        const Json& at = ends[1]["at"];
        end.members.Set(
            "at", Json::List({at[0].Number() * static_cast<double>(stage) / static_cast<double>(all), at[1], at[2]}));
        MakeWall(end, 90);
        ShowInStages(end, stage, stage, all);
    }
}
}

void EstateSource::AddTo(TemplateLoader& templates, const std::filesystem::path& look, ModelLibrary& models) {
    // The estate and the equipment template are read once, when the source is added, and not again
    // for each object built from it. A missing equipment template fails here.
    templates.AddSource("Estate", EstateSource(Json::ReadFile(look / "world/estate.json"),
                                               templates.ReadTree("Equipment").value(), models));
}

void EstateSource::operator()(TemplateTree& object) const {
    // This reference points into the object's members, so it stays valid while children are added
    // below.
    const Json& settings = object.members["source"];
    TemplateTree& rooms = object.children.emplace_back(MakeObject("_Rooms"));
    for (const Json& room : estate_["rooms"].Elements()) rooms.children.push_back(Room(room, settings));

    // Adding to the children may move the rooms' object in memory, so the reference to it must not
    // be used from here on.
    TemplateTree& places = object.children.emplace_back(MakeObject("Places"));
    // A place with "drivesTo" becomes a car with its own route; the number is the index of the
    // corner it heads for first.
    for (const Json& place : estate_["places"].Elements())
        if (place.Has("drivesTo"))
            AddTraffic(places, Place(place), static_cast<size_t>(place["drivesTo"].Whole()), estate_["traffic"]);
        else
            places.children.push_back(Place(place));

    TemplateTree& grounds = object.children.emplace_back(MakeObject("Grounds"));
    for (const Json& way : estate_["grounds"].Elements()) grounds.children.push_back(MakeWalkway(way));
    // Has to come last, because it strips the components which the steps above have added.
    if (settings["scenery"].Flag()) LeaveOnlyLooks(object);
}

TemplateTree EstateSource::Place(const Json& from) const {
    const std::string& recipe = from["recipe"].Text();
    TemplateTree place = recipe == "ground" ? MakeGround(from) : MakeThing(from);
    // An obstacle listed for the recipe takes precedence over one the place brings itself.
    if (estate_["obstacles"].Has(recipe)) place.members.Set("obstacle", estate_["obstacles"][recipe]);
    if (from.Has("zone")) AddSign(place, from["zone"], Json::List({0, from["sign"], 0}));
    // Marked points of the model become empty child objects of the same name, at the same place.
    // The recipe must have a model, also when it is a ground.
    for (const ModelPart& part : models_.get().Get(recipe)->parts)
        if (part.name == "icon_attachment" || part.name == "OverheadPos")
            place.children.push_back(MakeObject(part.name, {{"at", ListOf(part.at)}}));
    return place;
}

/*  The view of the room's kind, and the zone in which the room is active; the city has none.  */
void EstateSource::AddView(TemplateTree& room, const Json& from) const {
    const Json& setup = from["setup"];
    const std::string& mode = setup["roomExpandMode"].Text();
    // Starts from a copy of the settings common to all rooms, over which the room's own values are
    // laid.
    Json view = estate_["room_view"];
    for (const auto& [name, value] : from["view"].Members()) view.Set(name, value);
    AddComponent(room,
                 mode == "BlockGrid" ? "Rooms.View.BlockGridRoomView"
                 : mode == "Linear"  ? "Rooms.View.LinearExpandRoomView"
                                     : "Rooms.View.FixedSizeRoomView",
                 std::move(view));
    if (!from.Has("cellSize")) return;

    // Sizes are counted in blocks for a block grid and in cells otherwise. Cells of 0.5 metres and
    // a block size of 4 make a unit of 2 metres.
    const float unit = from["cellSize"].Float() * (mode == "BlockGrid" ? setup["expandStepOrBlockSize"].Float() : 1);
    const Vector3 size(setup["maxSizeX"].Float() * unit, 0, setup["maxSizeY"].Float() * unit);
    // The room's origin is a corner of its floor, hence the middle at half the size. A floor of 10
    // by 8 metres with a margin of 2 gets a box of 14 by 12 around 5, 4. The margin is added to
    // the height too, which makes it 4.
    room.members.Set("body", Json::Map({{"box", ListOf(size + 2 * estate_["activity_margin"].Float())},
                                        {"at", ListOf(size / 2.0f)},
                                        {"trigger", true}}));
    if (from.Has("entrance")) room.children.push_back(MakeEntrance(from["entrance"], unit));
}

TemplateTree EstateSource::Room(const Json& from, const Json& settings) const {
    TemplateTree room = MakeObject(from["name"].Text(), {{"at", from["at"]}});
    // The setup is copied and completed with the name and the type, which the description keeps
    // outside it.
    Json setup = from["setup"];
    setup.Set("name", from["name"]);
    setup.Set("roomType", from["type"]);
    const Json& cellSize = from["cellSize"];
    AddComponent(room, "Rooms.View.RoomConductor",
                 Json::Map({{"roomSetupData", std::move(setup)},
                            {"coordsMapper", Json::Map({{"cellSize", cellSize}})},
                            {"zones", from["zones"]}}));

    if (!settings["scenery"].Flag()) AddView(room, from);
    if (from.Has("sign")) AddSign(room, from["sign"]["zone"], from["sign"]["at"]);

    AddParts(room, from);
    const size_t stages = from["parts"].Size();
    // Roofs are left out only if the club settings are there and do not ask for them.
    const bool hasRoofs = !settings.Has("club") || settings["club"]["roofs"].Flag();
    for (const Json& thing : from["fixed"].Elements()) {
        if (!hasRoofs && thing["tag"].Text() == "RoomRoof") continue;
        TemplateTree& fixed = room.children.emplace_back(MakeThing(thing));
        const auto model = models_.get().Get(thing["recipe"].Text());
        if (model->takesFloor) fixed.members.Set("obstacle", "recipe");
        if (model->onWall) HangOnWall(fixed, thing["inset"]);
        // A fixed thing stays from its own stage up to the last one.
        ShowInStages(fixed, static_cast<size_t>(thing["stage"].Whole()), stages, stages);
    }
    const bool isClub = from["type"].Text() == "Club";
    if (isClub && settings.Has("club")) room.children.push_back(ClubBuilding(estate_, from, settings["club"]).Make());
    // Scenery has no equipment, and so no trays either.
    const Json slots = settings["scenery"].Flag() ? Json::List() : from["slots"];
    // The trays are gathered in one object beside the equipment. Each is named after its slot, and
    // the object is added only if there is a tray.
    TemplateTree trays = MakeObject("_JuiceTrays");
    for (const Json& slot : slots.Elements()) {
        TemplateTree& piece = room.children.emplace_back(Slot(slot, cellSize.Float()));
        if (slot.Has("stage")) ShowInStages(piece, static_cast<size_t>(slot["stage"].Whole()), stages, stages);
        if (slot.Has("tray")) trays.children.push_back(MakeObject(slot["name"].Text(), {{"at", slot["tray"]}}));
    }
    if (!trays.children.empty()) room.children.push_back(std::move(trays));
    for (const Json& tree : from["trees"].Elements())
        room.children.push_back(MakeFruitTree(tree, estate_["fruit_tree"]));
    // Any member that roomMembers does not list becomes an object of that name, either a full
    // description or a bare position. A new member with another meaning has to be entered in that
    // list, or it would turn up in the room as an object.
    for (const auto& [name, point] : from.Members()) {
        if (std::ranges::find(roomMembers, name) != std::end(roomMembers)) continue;
        room.children.emplace_back(MakeThing(point.IsMap() ? point : Json::Map({{"at", point}}))).name = name;
    }
    // Comes after all children have been added, since it judges them by their toggles.
    if (settings.Has("stage")) KeepStage(room, static_cast<size_t>(settings["stage"].Whole()));
    return room;
}

/*  A piece that belongs to the room's plan: it covers the cells from its own on, and wall pieces face the other
    way.  */
TemplateTree EstateSource::Slot(const Json& slot, float cellSize) const {
    // The tables differ only for headings 1 and 3: heading 1 turns a floor piece by 90 degrees and
    // a wall piece by 270.
    constexpr int yaws[] = {180, 90, 0, 270}, wallYaws[] = {180, 270, 0, 90};
    const auto model = models_.get().Get(slot["recipe"].Text());
    const auto heading = static_cast<size_t>(slot["heading"].Whole()) % 4;
    const bool isAcross = heading % 2 == 1;
    // Gives the middle of the covered cells in metres: from cell 3 on, two cells of 0.5 metres
    // have their middle at (3 + 1) * 0.5 = 2.
    const auto middle = [&](size_t axis, int cells) {
        return (slot["cell"][axis].Float() + static_cast<float>(cells) / 2) * cellSize;
    };
    TemplateTree piece = piece_;
    piece.name = slot["name"].Text();
    // At an odd heading the piece lies across, so its two extents change places. A piece of 1 by 2
    // cells at cell [3, 5] then covers two cells along x and one along z, with its middle at 4 and
    // 5.5 cells.
    piece.members.Set("at", Json::List({middle(0, isAcross ? model->cellsZ : model->cellsX), 0,
                                        middle(1, isAcross ? model->cellsX : model->cellsZ)}));
    piece.members.Set("turn", (model->onWall ? wallYaws : yaws)[heading]);
    piece.children.at(0).children.at(0).members.Set("recipe", slot["recipe"]); // Look/Model

    Json& actor = piece.members.Find("components")->Elements().front();
    // What the slot does not mention keeps the value from the equipment template.
    for (const char* setting : {"estateType", "showAtLevel", "initiallyLocked", "editable"})
        if (slot.Has(setting)) actor.Set(setting, slot[setting]);
    const Json cell = Json::Map({{"x", slot["cell"][0]}, {"y", slot["cell"][1]}});
    // The actor is told its cell and heading as the plan counts them, while "at" and "turn" above
    // hold metres and degrees. The two have to describe the same place.
    actor.Set("placement", Json::Map({{"Position", cell}, {"Heading", slot["heading"]}}));
    return piece;
}

}
