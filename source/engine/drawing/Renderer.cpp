#include "engine/drawing/Renderer.h"

#include "engine/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/Photo.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/interface/Screen.h"

namespace engine {

namespace {
constexpr unsigned framesOfAStill = 4;
constexpr float finePeopleWithin = 34, simplyFineWithin = 15; /* metres to what the camera looks at */

void ClearTarget(const DrawTarget& target) {
    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.ClearColor(0, 0, 0, 1);
    gl.Clear(GL_COLOR_BUFFER_BIT);
}
}

Renderer::Renderer(std::filesystem::path folder, ModelLibrary& models, People& people, InterfaceLook& look)
    : folder_(std::move(folder))
    , lightFile_(Json::ReadFile(folder_ / "world/light.json"))
    , models(models)
    , people(people)
    , look(look)
    , thumbnails_(world, Light()) {
    const std::string icons = ReadText(folder_ / "interface/icons.csv").value_or("");
    interface = std::make_unique<InterfacePainter>(look, icons, static_cast<PictureSource&>(*this));
}

Renderer::~Renderer() = default;

const Daylight& Renderer::Light(std::string_view name) {
    const auto known = lights_.find(name);
    return (known != lights_.end() ? known : lights_.emplace(name, Daylight::Read(lightFile_, name)).first)->second;
}

void Renderer::Gather(std::span<Humanoid* const> persons, std::span<ModelInstance* const> things, DrawList& list) {
    list.Clear();
    for (Humanoid* person : persons) // first: they move their machines
        if (!person->HasEnded()) person->AddTo(list, people);
    for (ModelInstance* thing : things)
        if (!thing->HasEnded()) thing->AddTo(list, models.Colors());
}

void Renderer::Draw(const DrawTarget& target) {
    world.isScreenSimple = target.isSimple;
    live_.Refresh();
    if (target.isSimple)
        DrawSimpleWorld(target);
    else
        DrawWorld(target);
    interface->Draw(target);
}

void Renderer::DrawSketch(const DrawTarget& target) {
    isSketching_ = true;
    const double usual = std::exchange(interface->secondsForPictures, 0);
    ClearTarget(target);
    interface->Draw(target);
    interface->Repaint();
    interface->secondsForPictures = usual;
    isSketching_ = false;
}

/*  Draws into a picture of its own, where its edges are smoothed. Behind a window few pictures a second will do, and a
    slow device has the time for the window; but what comes out from behind the loading screen is drawn at once.  */
void Renderer::DrawSimpleWorld(const DrawTarget& target) {
    const bool fits = simple_ && simple_->Target().width == target.width && simple_->Target().height == target.height;
    if (!fits) simple_ = std::make_unique<DrawnPicture>(target.width, target.height, target.isSimple);
    interface->Prepare(target);
    const bool wasCovered = std::exchange(isCovered_, interface->CoversWorld());
    const bool comesOut = wasCovered && !isCovered_;
    if (!fits || comesOut || !interface->DimsWorld() || ++framesDimmed_ % framesOfAStill == 0)
        DrawWorld(simple_->Target());
    gl.BindFramebuffer(GL_READ_FRAMEBUFFER, simple_->Target().frame);
    gl.BindFramebuffer(GL_DRAW_FRAMEBUFFER, target.frame);
    gl.BlitFramebuffer(0, 0, target.width, target.height, 0, 0, target.width, target.height, GL_COLOR_BUFFER_BIT,
                       GL_NEAREST);
}

/*  Limbs have few sides, which one sees from near. Bodies take their time to make, so they follow
    one by one while frames hurry.  */
void Renderer::RefinePeople(bool isSimple) {
    const Camera* const camera = Camera::Main();
    const float distance = camera ? camera->GetView().focus : 0;
    const bool isNear = distance > 0 && distance < (isSimple ? simplyFineWithin : finePeopleWithin);
    const bool hurries = interface->secondsForPictures != InterfacePainter::unlimited;
    for (Humanoid* const person : Humanoid::Shown())
        if (person->SetDetail(isNear ? People::Detail::Fine : People::Detail::Plain) && hurries) break;
}

void Renderer::DrawWorld(const DrawTarget& target) {
    RefinePeople(target.isSimple);
    Gather(Humanoid::Shown(), ModelInstance::Shown(), list_);
    const size_t things = list_.things.size(), persons = list_.people.size();
    ClearTarget(target); // there may be no camera, or none with a backdrop
    for (Camera* camera : Camera::All()) {
        Camera::beforeDrawing(*camera, list_);
        const View view = camera->GetView();
        world.Draw(list_, view, Light(camera->light()), target);
        if (target.isSimple) simple_->SmoothEdges();
        interface->DrawInWorld(view, target);
        list_.Clear(things, persons); // what was handed in was for this camera
    }
}

std::optional<Image> Renderer::Draw(IconStyle::Kind kind, const std::string& name, int side) {
    if (kind == IconStyle::Kind::Model && models.Has(name)) return DrawThumbnail(name, side);
    if (kind != IconStyle::Kind::Portrait) return std::nullopt;
    const KnownPerson* const known = people.Known().Find(name);
    if (!known) return Photo::Draw(name, side);
    const HumanoidLook& look = *known;
    HumanoidFigure figure;
    figure.Dress(people, look, Portrait::DetailAt(side));
    figure.Take(people.Clips().Find("sitting_for_portrait").Sample(0, people.PostureOf(look)));
    return thumbnails_.Draw(figure, side, known->showsDress ? Portrait::Frame::Dress : Portrait::Frame::Face);
}

uint32_t Renderer::DrawScene(const Icon& icon, const std::string& name, int width, int height) {
    if (isSketching_ || missingScenes_.contains(name)) return 0;
    const Shared<SceneObject> scene = Resources::Load<SceneObject>(name);
    if (const uint32_t texture = scene ? DrawLiving(icon, *scene, width, height) : 0) return texture;
    Log::Warning("[Interface] there is no scene \"{0}\" with a camera", name);
    missingScenes_.insert(name);
    return 0;
}

uint32_t Renderer::DrawLiving(const Icon& icon, Object& living, int width, int height) {
    return live_.TextureOf(icon, living, width, height);
}

}
