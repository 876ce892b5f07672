/*
 * Gathers the shown things and people into one list and draws it for each camera, then lays the
 * interface over it. The interface painter in turn asks the studio, as its picture source, for
 * icons of models, portraits and still scenes. Colours, models and the world painter are shared by
 * all these paths.
 */
#include "engine/drawing/Studio.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/SceneFile.h"
#include "engine/drawing/Thing.h"
#include "engine/drawing/people/Person.h"
#include "engine/files/Files.h"
#include "engine/interface/Screen.h"

namespace engine {

// The members are set up in the order of their declaration: the folder and the tokens come first
// because the others are read from them.
Studio::Studio(std::filesystem::path folder, ModelLibrary& models)
    : folder_(std::move(folder))
    , tokens_(Json::ReadFile(folder_ / "interface/tokens.json"))
    , models(models)
    , people(folder_ / "people", models)
    , look(tokens_)
    , light_(Daylight::Read(Json::ReadFile(folder_ / "world/light.json"), "noon"))
    , thumbnails_(world, light_) {
    Screen::Current().ReadRules(tokens_["canvas"]);
    const std::string icons = ReadText(folder_ / "interface/icons.csv").value_or("");
    interface = std::make_unique<InterfacePainter>(look, tokens_, icons, static_cast<PictureSource&>(*this));
}

Studio::~Studio() = default;

void Studio::SetLight(std::string_view name) {
    light_ = Daylight::Read(Json::ReadFile(folder_ / "world/light.json"), name);
}

void Studio::Draw(const DrawTarget& target) {
    list_.Clear();
    for (Thing* thing : Thing::Shown())
        if (!thing->HasEnded()) thing->AddTo(list_, models.Colors());
    for (Person* person : Person::Shown())
        if (!person->HasEnded()) person->AddTo(list_, people);
    for (Camera* camera : Camera::All()) {
        // Comes before the view is read, so that a change it makes to the camera counts in this
        // picture.
        Camera::beforeDrawing(*camera, list_);
        const View view = camera->GetView();
        world.Draw(list_, view, light_, target);
        interface->DrawInWorld(view, target);
    }
    interface->Draw(target);
}

// No image comes back for other kinds and for unknown names.
std::optional<Image> Studio::Draw(IconStyle::Kind kind, const std::string& name, int side) {
    if (kind == IconStyle::Kind::Model && models.Has(name)) return thumbnails_.Draw(*models.Get(name), side);
    if (kind != IconStyle::Kind::Portrait || !people.Known().Find(name)) return std::nullopt;
    const PersonLook look = people.Find(name);
    PersonFigure figure;
    figure.Dress(people, look, People::Detail::Portrait);
    figure.Take(people.Clips().Find("idle_1").Sample(0.05f, people.PostureOf(look)));
    return thumbnails_.Draw(figure, side);
}

uint32_t Studio::DrawScene(const std::string& name, int width, int height) {
    // A new key leaves an empty entry. If the scene has no file the entry stays empty, and the
    // next call looks for the file again.
    std::unique_ptr<DrawnPicture>& picture = scenes_[Format("{0} {1} {2}", name, width, height)];
    // A scene is drawn once for each size and kept as long as the studio.
    if (picture) return picture->Texture();
    const std::filesystem::path file = folder_ / "interface/scenes" / (name + ".json");
    if (!std::filesystem::exists(file)) return 0;
    const SceneFile scene(Json::ReadFile(file), models, people, Json::ReadFile(folder_ / "world/light.json"));
    picture = std::make_unique<DrawnPicture>(width, height);
    world.Draw(scene.list, scene.view, scene.light, picture->Target());
    picture->Finish();
    return picture->Texture();
}

}
