#include "engine/drawing/Renderer.h"

#include "engine/Log.h"
#include "engine/drawing/AdaptiveQuality.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/Photo.h"
#include "engine/drawing/WorldShaders.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/interface/Screen.h"
#include "engine/time/Clock.h"

#include <cmath>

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

void Renderer::Draw(const DrawTarget& target, AdaptiveQuality* adaptive) {
    world.screen = adaptive ? adaptive->Current() : Quality::steps[Quality::FirstStep(target.isSimple)];
    live_.Refresh();
    if (target.hasSamples)
        DrawWorld(target);
    else
        CopyWorld(target, adaptive);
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

void Renderer::DrawAnew() {
    world.ForgetPictures();
    live_.Forget();
    worldPicture_.reset();
    interface->Repaint();
}

/*  Tells whether it had to be made anew.  */
bool Renderer::FitWorldPicture(const DrawTarget& target) {
    const auto part = [this](int side) { return std::max(1, int(std::lround(float(side) * world.screen.share))); };
    const int width = part(target.width), height = part(target.height);
    const DrawTarget has = worldPicture_ ? worldPicture_->Target() : DrawTarget();
    if (has.width == width && has.height == height && has.isSimple == world.screen.isSimple &&
        worldSamples_ == world.screen.samples)
        return false;
    worldPicture_.reset(); // the device may not have room for both
    worldSamples_ = world.screen.samples;
    worldPicture_ = std::make_unique<DrawnPicture>(width, height, world.screen.isSimple, worldSamples_);
    return true;
}

/*  Draws the world into a picture of its own, which has as many pixels and samples as the device can serve. Behind a
    window few simple pictures a second will do, and a slow device has the time for the window; but what comes out from
    behind the loading screen is drawn at once.  */
void Renderer::CopyWorld(const DrawTarget& target, AdaptiveQuality* adaptive) {
    const bool isNew = FitWorldPicture(target);
    interface->Prepare(target);
    const bool wasCovered = std::exchange(isCovered_, interface->CoversWorld());
    const bool comesOut = wasCovered && !isCovered_;
    const bool isStill = world.screen.isSimple && interface->DimsWorld() && ++framesDimmed_ % framesOfAStill != 0;
    if (isNew || comesOut || !isStill) {
        const DeviceTime time;
        const bool isMeasured = adaptive && !isCovered_ && !isNew && adaptive->IsDue(time.Seconds());
        if (isMeasured) gl.Finish();
        const double begin = time.Seconds();
        DrawWorld(worldPicture_->Target());
        worldPicture_->Finish();
        if (isMeasured) {
            gl.Finish(); // the device works on after the calls have returned
            adaptive->Take(time.Seconds(), time.Seconds() - begin);
        }
    }
    FillWithWorld(target);
}

/*  Drawn, not copied: some drivers can be told to give every window samples, into which nothing can be copied.  */
void Renderer::FillWithWorld(const DrawTarget& target) {
    if (!copy_) copy_.emplace("copy", "", screenVertex, copyFragment);
    gl.BindFramebuffer(GL_FRAMEBUFFER, target.frame);
    gl.Viewport(0, 0, target.width, target.height);
    gl.BindTexture(GL_TEXTURE_2D, worldPicture_->Texture());
    copy_->Use();
    gl.DrawArrays(GL_TRIANGLES, 0, 3);
    gl.UseProgram(0);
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
    const std::vector<Camera*> cameras = Camera::All();
    if (cameras.empty() || cameras[0]->backdrop() == View::Backdrop::Nothing) ClearTarget(target);
    for (Camera* camera : cameras) {
        Camera::beforeDrawing(*camera, list_);
        const View view = camera->GetView();
        world.Draw(list_, view, Light(camera->light()), target);
        if (!target.hasSamples) worldPicture_->SmoothEdges();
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
