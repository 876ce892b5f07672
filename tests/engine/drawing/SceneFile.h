/*  A scene as a plain list in a file, for tests, benchmarks and to look at: a camera, a light, and recipes with their
    places.

        {"camera": {"at": [6, 0, 6], "yaw": 45, "pitch": 45, "dist": 33, "fov": 28}, "light": "noon", "items": [
          {"recipe": "treadmill", "at": [2, 0, 3], "yaw": 180, "room": true}]}  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/View.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include <deque>
#include <fstream>
#include <iterator>

namespace engine {

inline Json ReadJsonFile(const std::filesystem::path& file) {
    /* Binary mode keeps the bytes as they are on any platform. A file that cannot be opened reads
       as empty text, and what follows is then up to the parser. */
    std::ifstream stream(file, std::ios::binary);
    return Json::Parse(std::string(std::istreambuf_iterator<char>(stream), {}));
}

inline Vector3 ReadVector(const Json& list) { return {list[0].Float(), list[1].Float(), list[2].Float()}; }

struct SceneFile {
    DrawList list;
    View view;
    Daylight light;
    /* A deque leaves its vectors in place as it grows, so the colours of earlier things stay
       valid. */
    std::deque<std::vector<Vector4>> paints; /* that the list refers to */

    /* The models must outlive the scene, as its things keep bare pointers to them. */
    SceneFile(const Json& file, ModelLibrary& models, const Json& lights) {
        const Json& camera = file["camera"];
        view = View::Towards(ReadVector(camera["at"]), camera["yaw"].Float(), camera["pitch"].Float(), camera["dist"].Float(),
                             camera["fov"].Float(28));
        view.height = camera["ortho"].Float();
        if (file.Has("background")) {
            view.backdrop = View::Backdrop::Color;
            /* Text that is no colour gives a fully transparent black. */
            view.color = Color::Parse(file["background"].Text()).value_or(Color{0, 0, 0, 0});
        }
        view.groundShadow = file["ground"].Flag() ? 0.22f : 0;
        light = Daylight::Read(lights, file["light"].Text("noon"));
        for (const Json& item : file["items"].Elements()) Add(item, models);
    }

private:
    void Add(const Json& item, ModelLibrary& models) {
        DrawnThing thing;
        thing.model = models.Get(item["recipe"].Text()).get();
        /* With the next line, a thing is scaled first, then turned, then moved: with scale 2, yaw
           180 and at [2, 0, 3], the point (1, 0, 0) becomes (2, 0, 0), then (-2, 0, 0), and lands
           at (0, 0, 3). */
        thing.place = glm::translate(Matrix(1), ReadVector(item["at"])) * glm::mat4_cast(TurnOf({0, item["yaw"].Float(), 0}));
        thing.place = glm::scale(thing.place, Vector3(item["scale"].Float(1)));
        thing.hidden = thing.model->HiddenWhen(false);
        /* Named parts are added to the mask the model starts with, so a scene can hide more but
           not less. */
        for (const Json& part : item["hide"].Elements()) thing.hidden |= thing.model->Hidden(thing.model->Part(part.Text()));
        if (item.Has("paint")) {
            /* Painting works on a copy, so another item of the same recipe keeps the model's own
               colours. */
            paints.push_back(thing.model->colors);
            thing.model->Paint(paints.back(), ReadPaint(item["paint"]), models.Colors());
            thing.colors = paints.back();
        }
        thing.look.indoors = item["room"].Flag();
        thing.look.darkensFloor = item["shade"].Flag(true);
        list.things.push_back(thing);
    }
};

}
