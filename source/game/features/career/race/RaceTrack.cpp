/*
 * Turns lists of props in the look's Json into scene objects under one parent. Floors and the
 * level's own props go through RepeatProp, which works out the positions along x, while those at
 * the start and the finish are placed once. Both ways end in PlaceProp, which creates the object
 * and gives its model the recipe, paint and shade.
 */
#include "game/features/career/race/RaceTrack.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/records/Convert.h"

namespace Quillfen::Liftora {

namespace {

void PlaceProp(const Json& prop, float x, float z, SceneObject& parent) {
    SceneObject& thing = World::Create(prop["recipe"].Text(), &parent);
    thing.transform.SetLocalPosition({x, prop["y"].Float(), z});
    thing.transform.SetLocalScale(prop["scale"].Float(1));
    thing.transform.SetYaw(prop["turn"].Float());
    Map<std::string, std::string> paint;
    if (prop.Has("paint")) ReadJson(prop["paint"], paint);
    ModelInstance& model = thing.Add<ModelInstance>();
    model.recipe.Set(prop["recipe"].Text());
    model.paint.Set(std::move(paint));
    model.shade.Set(prop["shade"].Flag(true));
    model.Refresh();
}

/*  What stands in the lanes does so between start and finish only.  */
void RepeatProp(const Json& prop, const Json& look, float distance, SceneObject& parent) {
    // The step is at least 1 metre, so a missing or zero "every" cannot keep the loops below from
    // ending.
    const float from = prop["from"].Float(), every = std::max(prop["every"].Float(), 1.0f);
    if (prop["lanes"].Flag()) {
        for (float x = from; x < distance; x += every)
            for (const Json& lane : look["lanes"].Elements()) PlaceProp(prop, x, lane.Float(), parent);
        return;
    }
    const float beyond = look["beyond"].Float();
    // Steps back from "from" by whole intervals to the first place not before -beyond. With from
    // 5, every 10 and beyond 22, floor(27 / 10) is 2, so x starts at -15.
    for (float x = from - every * std::floor((from + beyond) / every); x <= distance + prop["until"].Float(beyond);
         x += every)
        PlaceProp(prop, x, prop["z"].Float(), parent);
}

}

void BuildRaceTrack(const Json& look, std::string_view level, float distance, SceneObject& parent) {
    const Json& own = look["levels"][level];
    const Json colors = Json::Map({{"ground", own["ground"]}, {"track", own["track"]}});
    // Each floor is a copy, since the paint and height of the level are written into it and the
    // look is const.
    for (Json floor : look["floors"].Elements()) {
        floor.Set("paint", colors);
        if (floor["recipe"].Text() == "race_ground") floor.Set("y", own["groundHeight"]);
        RepeatProp(floor, look, distance, parent);
    }
    for (const Json& prop : own["props"].Elements()) RepeatProp(prop, look, distance, parent);
    for (const Json& prop : look["atStart"].Elements()) PlaceProp(prop, prop["x"].Float(), prop["z"].Float(), parent);
    for (const Json* props : {&look["atFinish"], &own["atFinish"]})
        for (const Json& prop : props->Elements())
            PlaceProp(prop, distance + prop["x"].Float(), prop["z"].Float(), parent);
}

}
