/*
 * Turns the description of a still scene into a view, a light and a list of what to draw. The
 * constructor reads the camera and the light, then hands each item to AddPerson or AddThing, which
 * append to the list. A thing with a user calls AddPerson itself, because the palms of the posed
 * person go into the pose of the thing. The list refers to poses, colours and figures kept in
 * deques here, so it must not outlive this object.
 */
#include "engine/drawing/SceneFile.h"

#include "engine/records/RecordType.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

namespace {
constexpr float shadowOnGround = 0.22f;

Vector3 VectorOf(const Json& list) { return {list[0].Float(), list[1].Float(), list[2].Float()}; }

// Scales first, then turns, then moves, so that neither scale nor turn shifts the place given in
// "at".
Matrix PlaceOf(const Json& item) {
    const Matrix turned = glm::mat4_cast(TurnOf({0, item["yaw"].Float(), 0}));
    return glm::scale(glm::translate(Matrix(1), VectorOf(item["at"])) * turned, Vector3(item["scale"].Float(1)));
}
}

SceneFile::SceneFile(const Json& file, ModelLibrary& models, People& people, const Json& lights) {
    const Json& camera = file["camera"];
    view = View::Towards(VectorOf(camera["at"]), camera["yaw"].Float(), camera["pitch"].Float(), camera["dist"].Float(),
                         camera["fov"].Float(28));
    view.height = camera["ortho"].Float();
    if (file.Has("background")) {
        view.backdrop = View::Backdrop::Color;
        view.color = Color::Parse(file["background"].Text()).value_or(Color{0, 0, 0, 0});
    }
    view.groundShadow = file["ground"].Flag() ? shadowOnGround : 0;
    light = Daylight::Read(lights, file["light"].Text("noon"));
    for (const Json& item : file["items"].Elements())
        if (item.Has("person"))
            AddPerson(item["person"], PlaceOf(item), item, people);
        else
            AddThing(item, models, people);
}

// The look is either the name of a known person or a map of features read over the defaults. The
// pose goes back to the caller, as AddThing needs its palms.
Pose SceneFile::AddPerson(const Json& person, const Matrix& place, const Json& item, People& people) {
    PersonLook look = person["look"].IsText() ? people.Find(person["look"].Text()) : PersonLook();
    if (person["look"].IsMap()) ReadJson(person["look"], look);
    const Clip& clip = people.Clips().Find(person["clip"].Text());
    const Pose pose = clip.Sample(person["t"].Float(), people.PostureOf(look));
    PersonFigure& figure = figures_.emplace_back();
    figure.Dress(people, look);
    figure.Take(pose);
    figure.AddTo(list, place, {.indoors = item["room"].Flag(), .darkensFloor = place[3].y < 0.05f});
    return pose;
}

void SceneFile::AddThing(const Json& item, ModelLibrary& models, People& people) {
    DrawnThing thing;
    thing.model = models.Get(item["recipe"].Text()).get();
    thing.place = PlaceOf(item);
    ModelMoment moment;
    Palms palms;
    if (const Json* user = item.Find("user")) {
        // A copy, because the clip of the model is filled in where the user names none.
        Json person = *user;
        if (!person.Has("clip")) person.Set("clip", thing.model->clip);
        const ModelPoint* const point = thing.model->Point("working_point");
        const Matrix at =
            point ? glm::translate(Matrix(1), point->at) * glm::mat4_cast(TurnOf({0, point->yaw, 0})) : Matrix(1);
        const Pose pose = AddPerson(person, thing.place * at, item, people);
        // The palms go from the person's space into the model's own, so thing.place is left out
        // here.
        palms = {Vector3(at * Vector4(pose.PalmL(), 1)), Vector3(at * Vector4(pose.PalmR(), 1))};
        moment = {.motion = "work", .phase = person["t"].Float(), .works = true, .palms = &palms};
    }
    // A deque leaves its elements where they are when it grows, so what earlier things refer to
    // stays valid.
    thing.model->Pose(moment, parts_.emplace_back());
    thing.parts = parts_.back();
    thing.hidden = thing.model->HiddenWhen(moment.works);
    for (const Json& part : item["hide"].Elements())
        thing.hidden |= thing.model->Hidden(thing.model->Part(part.Text()));
    if (item.Has("paint")) {
        // The paint goes onto a copy, since other things may share the model and its colours.
        paints_.push_back(thing.model->colors);
        thing.model->Paint(paints_.back(), ReadPaint(item["paint"]), models.Colors());
        thing.colors = paints_.back();
    }
    thing.look.indoors = item["room"].Flag();
    thing.look.darkensFloor = item["shade"].Flag(true);
    const int columns = item["tiles"].Size() ? int(item["tiles"][0].Whole()) : 1;
    const int rows = item["tiles"].Size() ? int(item["tiles"][1].Whole()) : 1;
    const Matrix first = thing.place;
    for (int tile = 0; tile < columns * rows; ++tile) {
        // With 3 columns, tile 4 stands at x 1, z 1. The step is taken in the piece's own axes, so
        // the rows turn with it.
        thing.place = glm::translate(first, Vector3(tile % columns, 0, tile / columns));
        list.things.push_back(thing);
    }
}

}
