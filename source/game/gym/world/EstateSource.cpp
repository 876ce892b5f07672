#include "game/gym/world/EstateSource.h"

#include "engine/drawing/ModelLibrary.h"
#include "engine/templates/TemplateLoader.h"
#include "game/gym/building/ClubBuilding.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  Members of a room that are not simply points in it.  */
constexpr std::string_view roomMembers[] = {"name",     "type",  "at",   "setup", "cellSize", "forbidden_borders",
                                            "entrance", "parts", "ends", "fixed", "zones",    "slots"};

TemplateTree MakeObject(std::string name, Json::Pairs members = {}) {
    return {std::move(name), Json::Map(std::move(members)), {}};
}

void AddComponent(TemplateTree& object, std::string_view is, Json settings) {
    settings.Insert(0, "is", "Quillfen.Liftora." + std::string(is));
    if (!object.members.Has("components")) object.members.Set("components", Json::List());
    object.members.Find("components")->Add(std::move(settings));
}

/*  {"recipe", "at", "yaw", "scale", "paint"}  */
TemplateTree MakeThing(const Json& from) {
    TemplateTree thing = MakeObject(from["recipe"].Text());
    for (const auto& [name, value] : from.Members())
        if (name == "yaw")
            thing.members.Set("turn", value);
        else if (name == "recipe" || name == "at" || name == "scale" || name == "paint")
            thing.members.Set(name, value);
    return thing;
}

/*  What is so large that a shade around its feet would be a stain.  */
TemplateTree MakeGround(const Json& from) {
    TemplateTree ground = MakeThing(from);
    ground.members.Set("shade", false);
    return ground;
}

/*  Something that is there in some stages of its room only: from one on, and up to another.  */
void ShowInStages(TemplateTree& object, size_t first, size_t last, size_t all) {
    Json modes = Json::List();
    for (size_t stage = 0; stage <= all; ++stage)
        modes.Add(stage >= first && stage <= last ? "AlwaysShowDefaultMaterials" : "AlwaysHide");
    AddComponent(object, "Rooms.View.LinearExpandToggle", Json::Map({{"expandLevelsModes", std::move(modes)}}));
}

void KeepStage(TemplateTree& room, size_t stage) {
    std::erase_if(room.children, [stage](const TemplateTree& child) {
        return std::ranges::any_of(child.members["components"].Elements(), [stage](const Json& component) {
            return component["expandLevelsModes"][stage].Text() == "AlwaysHide";
        });
    });
}

void RemoveComponents(TemplateTree& object) {
    for (TemplateTree& child : object.children) {
        child.members.Remove("components");
        RemoveComponents(child);
    }
}

/*  The parts by which a room grows, each with the site that stands there before, and the two walls at its ends, of
    which the second moves on with each part.  */
void AddParts(TemplateTree& room, const Json& from) {
    const Json& parts = from["parts"];
    const size_t all = parts.Size();
    for (size_t part = 0; part < all; ++part) {
        TemplateTree open = MakeGround(parts[part]), site = open;
        site.name = parts[part]["locked"].Text();
        site.members.Set("recipe", site.name);
        ShowInStages(site, 0, part, all);
        ShowInStages(open, part + 1, all, all);
        room.children.push_back(std::move(site));
        room.children.push_back(std::move(open));
    }
    const Json& ends = from["ends"];
    if (!ends.Size()) return;
    ShowInStages(room.children.emplace_back(MakeGround(ends[0])), 1, all, all);
    for (size_t stage = 1; stage <= all; ++stage) {
        TemplateTree& end = room.children.emplace_back(MakeGround(ends[1]));
        const Json& at = ends[1]["at"];
        end.members.Set(
            "at", Json::List({at[0].Number() * static_cast<double>(stage) / static_cast<double>(all), at[1], at[2]}));
        ShowInStages(end, stage, stage, all);
    }
}
}

void EstateSource::AddTo(TemplateLoader& templates, const std::filesystem::path& look, ModelLibrary& models) {
    templates.AddSource("Estate", EstateSource(Json::ReadFile(look / "world/estate.json"), models));
}

void EstateSource::operator()(TemplateTree& object) const {
    const Json& settings = object.members["source"];
    TemplateTree& rooms = object.children.emplace_back(MakeObject("_Rooms"));
    for (const Json& room : estate_["rooms"].Elements()) rooms.children.push_back(Room(room, settings));

    TemplateTree& places = object.children.emplace_back(MakeObject("Places"));
    for (const Json& place : estate_["places"].Elements()) {
        TemplateTree& thing =
            places.children.emplace_back(place["recipe"].Text() == "ground" ? MakeGround(place) : MakeThing(place));
        if (!place.Has("zone")) continue;
        thing.name = place["zone"].Text();
        TemplateTree& sign =
            thing.children.emplace_back(MakeObject("sign", {{"at", Json::List({0, place["sign"], 0})}}));
        AddComponent(sign, "View.UI.GlobalView.ZoneSignAnchor", Json::Map({{"gameZone", place["zone"]}}));
    }
    if (settings["scenery"].Flag()) RemoveComponents(object);
}

TemplateTree EstateSource::Room(const Json& from, const Json& settings) const {
    TemplateTree room = MakeObject(from["name"].Text(), {{"at", from["at"]}});
    Json setup = from["setup"];
    setup.Set("name", from["name"]);
    setup.Set("roomType", from["type"]);
    const Json& cellSize = from["cellSize"];
    AddComponent(room, "Rooms.View.RoomConductor",
                 Json::Map({{"roomSetupData", std::move(setup)},
                            {"coordsMapper", Json::Map({{"cellSize", cellSize}})},
                            {"zones", from["zones"]}}));

    AddParts(room, from);
    const size_t stages = from["parts"].Size();
    for (const Json& thing : from["fixed"].Elements())
        ShowInStages(room.children.emplace_back(MakeThing(thing)), static_cast<size_t>(thing["stage"].Whole()), stages,
                     stages);
    const bool isClub = from["type"].Text() == "Club";
    if (isClub && settings.Has("club")) room.children.push_back(ClubBuilding(estate_, from, settings["club"]).Make());
    const Json slots = settings["scenery"].Flag() ? Json::List() : from["slots"];
    for (const Json& slot : slots.Elements()) {
        TemplateTree& piece = room.children.emplace_back(Slot(slot, cellSize.Float()));
        if (slot.Has("stage")) ShowInStages(piece, static_cast<size_t>(slot["stage"].Whole()), stages, stages);
        if (slot.Has("tray"))
            room.children.push_back(MakeObject(slot["name"].Text() + "_tray", {{"at", slot["tray"]}}));
    }
    for (const auto& [name, point] : from.Members()) {
        if (std::ranges::find(roomMembers, name) != std::end(roomMembers)) continue;
        room.children.push_back({name, point.IsMap() ? point : Json::Map({{"at", point}}), {}});
    }
    if (settings.Has("stage")) KeepStage(room, static_cast<size_t>(settings["stage"].Whole()));
    return room;
}

/*  A piece that belongs to the room's plan: it covers the cells from its own on, and wall pieces face the other
    way.  */
TemplateTree EstateSource::Slot(const Json& slot, float cellSize) const {
    constexpr int yaws[] = {180, 90, 0, 270}, wallYaws[] = {180, 270, 0, 90};
    const auto model = models_.get().Get(slot["recipe"].Text());
    const auto heading = static_cast<size_t>(slot["heading"].Whole()) % 4;
    const bool isAcross = heading % 2 == 1;
    const auto middle = [&](size_t axis, int cells) {
        return (slot["cell"][axis].Float() + static_cast<float>(cells) / 2) * cellSize;
    };
    TemplateTree piece =
        MakeObject(slot["name"].Text(), {{"recipe", slot["recipe"]},
                                         {"at", Json::List({middle(0, isAcross ? model->cellsZ : model->cellsX), 0,
                                                            middle(1, isAcross ? model->cellsX : model->cellsZ)})},
                                         {"turn", (model->onWall ? wallYaws : yaws)[heading]},
                                         {"tag", "Equipment"}});
    AddComponent(
        piece, "Estate.ViewActors.EquipmentActor",
        Json::Map({{"initiallyLocked", slot["initiallyLocked"].Flag()}, {"editable", slot["editable"].Flag()}}));
    return piece;
}

}
