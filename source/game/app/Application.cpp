/*
 * Finds the data folders, builds the engine and what it draws with, and brings up scenes. Start
 * shows the first scene and makes sure that the game's context has started; Show can also bring up
 * a scene without the game. The questions about loading, messages and saves look up their service
 * in the present world on each call.
 */
#include "game/app/Application.h"

#include "engine/container/Context.h"
#include "engine/drawing/people/People.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/templates/SceneLoader.h"
#include "game/app/startup/GymTransitions.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/Features.h"
#include "game/core/saves/WriteFailureNotice.h"
#include "game/gym/world/EstateSource.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

namespace {
/*  Gives the folder "look".  */
FilePath UseData(const FilePath& home) {
    const std::vector<FilePath> found = Resources::FindFolders({"content", "look"}, home);
    if (found.empty())
        throw FileError("the folders \"content\" and \"look\" are not beside the program; install it anew");
    Resources::SetFolders({found[0], found[1], found[0] / "machines"});
    return found[1];
}

/*  Null where a scene is shown in place of the game.  */
template <class Service> const Service* FindService() {
    // A scene shown by itself has no AppRoot. The callers take the null as "no", so IsLoading,
    // IsMessageUp and HasSavingFailed are false there.
    const auto root = World::FindFirst<AppRoot>();
    return root ? &root->GetContext()->Get<Service>() : nullptr;
}
}

// Members are built in the order in which the header declares them, not the order of this list.
// `look` must stay first: UseData sets the resource folders, and the style and the palette are
// read from the folder it returns.
Application::Application(Setup setup)
    : look(UseData(setup.home))
    , style(Json::ReadFile(look / "interface/tokens.json"))
    , engine({.time = std::move(setup.time)})
    , models(Palette(Json::ReadFile(look / "palette.json")))
    , addons_(std::move(setup.addons)) {
    Features::RegisterClasses();
    Screen::Current().ReadRules(style.tokens["canvas"]);
    models.AddFolder(look / "world/recipes");
    models.Publish();
    people_ = std::make_unique<People>(look / "people", models);
    // The function holds `this` and reads people_ when called, so it may be used only while both
    // live. A clip that is not known gives default facts.
    Animator::SetClips([this](std::string_view name) {
        const Clip* const clip = people_->Clips().TryFind(name);
        return clip ? Animator::ClipFacts{clip->Length(), clip->Speed()} : Animator::ClipFacts();
    });
}
// Takes back the function that points to this object. The members are still alive at this moment,
// so no call can meet a destroyed people_.
Application::~Application() { Animator::SetClips(nullptr); }

void Application::Start() {
    Show("Boot");
    const auto root = World::FindFirst<AppRoot>();
    // Loading to the end is not enough: the scene must have brought an AppRoot whose context has
    // started.
    if (!root || !root->GetContext()->HasStarted()) throw FileError("its first scene is damaged; install it anew");
}

bool Application::IsLoading() const {
    const auto* const transitions = FindService<GymTransitions>();
    return transitions && transitions->IsUnderway();
}

bool Application::IsMessageUp() const {
    const auto* const messageBox = FindService<IModalConfirmWindow>();
    return messageBox && messageBox->IsShown();
}

bool Application::HasSavingFailed() const {
    const auto* const notice = FindService<WriteFailureNotice>();
    return notice && notice->HasFailed();
}

void Application::Show(std::string_view scene) {
    TemplateReader reader;
    reader.AddFolder(look / "interface/templates");
    reader.AddFolder(look / "scenes");
    // Replaces the loader of an earlier call. It is a member, not a local, so it stays after this
    // function returns.
    TemplateLoader& templates = templates_.emplace(std::move(reader), Screen::Current().GetDevice());
    templates.lookups.Give<const ColorNames>(style.colors);
    EstateSource::AddTo(templates, look, models);
    if (!templates.HasScene(scene)) throw FileError(Format("there is no scene \"{0}\"", scene));

    World::Current().SetSceneSource(SceneLoader::From(templates));
    // Loading goes on over several frames, which are run here until it is done. The loop also ends
    // when the engine stops, so a program that is being closed does not hang; the scene may then
    // be incomplete.
    const Shared<SceneWork> load = World::Current().Load(scene);
    while (!load->IsDone() && engine.IsRunning()) engine.RunFrame();
}

}
