#include "play/Playthrough.h"
#include "engine/Facts.h"
#include "engine/files/Folders.h"
#include "engine/files/Resources.h"
#include "engine/interface/Alias.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "engine/pointer/Picking.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SavesStandIns.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/loading/IModalConfirmWindow.h"

#include <fstream>

namespace Quillfen::Liftora {

namespace {
struct Changes : IAddonInstaller {
    Playthrough::Change app, gym;
    Priority GetPriority() const override { return Priority(0); }
    void InstallApplication(Context& context) override {
        if (app) app(context);
    }
    void InstallSharedComponents(Context& context) override {
        if (gym) gym(context);
    }
};

std::vector<Text*> ShownTexts() {
    std::vector<Text*> texts = World::FindAll<Text>();
    std::erase_if(texts, [](const Text* text) { return text->Shown().empty(); });
    return texts;
}
}

Playthrough::Playthrough()
    : sinkBefore_(Log::SetSink([this](Log::Level level, const std::string& line) {
        log.push_back(line);
        if (level == Log::Level::Error) errors.push_back(line);
    })) {
    Folders::Use(folder.Path());
    Facts::Current().language = "English";
}

Playthrough::~Playthrough() {
    application_.reset();
    if (std::uncaught_exceptions() > 0)
        for (const std::string& line : log) std::puts(line.c_str());
    Log::SetSink(sinkBefore_);
    Folders::Forget();
    Resources::SetFolders({});
    Texts::SetSource(nullptr);
    Loc::Instance() = Loc();
}

// ------------------------------------------------------------------------------------------------------ before the start

void Playthrough::InApp(Change change) {
    const auto changes = std::make_shared<Changes>();
    changes->app = std::move(change);
    Add(changes);
}

void Playthrough::InGym(Change change) {
    const auto changes = std::make_shared<Changes>();
    changes->gym = std::move(change);
    Add(changes);
}

void Playthrough::Install(std::string_view file, std::optional<std::string_view> text) {
    namespace files = std::filesystem;
    if (!home_) {
        home_.emplace();
        for (const char* const data : {"content", "look"}) {
            files::create_directory(*home_ / data);
            for (const files::directory_entry& each : files::recursive_directory_iterator(data))
                if (each.is_directory())
                    files::create_directory(home_->Path() / each.path());
                else
                    files::create_symlink(files::absolute(each.path()), home_->Path() / each.path());
        }
    }
    const FilePath path = *home_ / file;
    files::remove(path);
    files::create_directories(path.parent_path());
    if (text) std::ofstream(path) << *text;
}

void Playthrough::PutSave(const Json& save) {
    InApp([save](Context& app) { app.Get<SaveInMemory>().bytes = SavePacker().Pack(save); });
}

Json Playthrough::SaveOf(const PlayerProfileData& player, DateTime at, int version) {
    const Serializer saves(Rules::Save);
    return Json::Map({{"header", saves.Write(SerializationHeader{at, version})},
                      {"PlayerProfile", saves.Write(ProfileSaveModel{player, {}})}});
}

// ------------------------------------------------------------------------------------------------------------ the program

void Playthrough::Start() {
    application_.reset();
    time_ = std::make_shared<SteppedTime>(today);
    application_.emplace(Application::Setup{time_, home_ ? home_->Path() : FilePath(), addons_}).Start();
}

void Playthrough::Enter() {
    Start();
    WaitForGym();
}

void Playthrough::WaitForEnd() {
    WaitUntil("the end", [this] { return !application_->engine.IsRunning(); });
}

void Playthrough::Quit() {
    application_->engine.Quit();
    WaitForEnd();
}

void Playthrough::Pause(double seconds) {
    application_->engine.SetPaused(true);
    application_->engine.RunFrame();
    time_->Move(seconds);
    application_->engine.SetPaused(false);
}

// ---------------------------------------------------------------------------------------------------------------- waiting

void Playthrough::Wait(double seconds) {
    const double end = time_->Seconds() + seconds;
    WaitUntil("a moment", [&] { return time_->Seconds() >= end; }, seconds + 1);
}

void Playthrough::WaitUntil(std::string_view what, const std::function<bool()>& test, double seconds) {
    const double begin = time_->Seconds();
    while (!test()) {
        const double waited = time_->Seconds() - begin;
        if (waited > seconds || !application_->engine.IsRunning())
            throw std::runtime_error(Format("the player has waited {0:F1} s in vain for {1}", waited, what));
        time_->SetStep(waited < 1 ? 1.0 / 60 : 0.05); // long waits in longer steps
        application_->engine.RunFrame();
    }
    time_->SetStep(1.0 / 60);
}

void Playthrough::WaitForGym(double seconds) {
    WaitUntil("the gym", [this] { return GetGame().HasStarted() && !IsLoadingScreenUp(); }, seconds);
}

void Playthrough::WaitForNextGym() {
    const int before = GetGame().GameStateGameCount();
    WaitUntil("the next gym", [&] { return GetGame().GameStateGameCount() > before; });
    WaitForGym();
}

void Playthrough::WaitToRead(std::string_view key, double seconds) {
    WaitUntil(key, [&] { return Reads(key); }, seconds);
}

// ------------------------------------------------------------------------------------------------------------- the screen

std::vector<std::string> Playthrough::Texts() const {
    std::vector<std::string> texts;
    for (const Text* text : ShownTexts()) texts.push_back(text->Shown());
    return texts;
}

bool Playthrough::Reads(std::string_view key) const {
    if (!Loc::Exists(key)) throw std::logic_error(Format("there is no text {0}", key));
    const std::string pattern = Loc::Get(key), words = pattern.substr(0, pattern.find('{'));
    return std::ranges::any_of(ShownTexts(), [&](const Text* text) { return text->Shown().starts_with(words); });
}

bool Playthrough::IsLoadingScreenUp() const { return World::Find("Global UI/Splash") != nullptr; }
bool Playthrough::IsMessageUp() const { return App().Get<IModalConfirmWindow>().IsShown(); }

void Playthrough::Tap(std::string_view key) {
    Wait(0.4); // it may still be coming in
    const std::vector<Text*> texts = ShownTexts();
    const auto found = std::ranges::find(texts.rbegin(), texts.rend(), Loc::Get(key), &Text::Shown);
    if (found == texts.rend()) throw std::runtime_error(Format("nothing on the screen says {0}", key));
    TapOn((*found)->GetObject());
}

void Playthrough::TapAlias(std::string_view alias) {
    const std::vector<Alias*> all = World::FindAll<Alias>();
    const auto found = std::ranges::find_if(all, [&](const Alias* each) { return each->alias() == alias; });
    if (found == all.end()) throw std::runtime_error(Format("there is no {0} on the screen", alias));
    TapOn((*found)->GetObject());
}

void Playthrough::TapOn(const SceneObject& object) {
    const Rectangle& rectangle = *object.GetRectangle();
    const Vector2 pixel(rectangle.ToScreen(rectangle.Bounds().Middle(), nullptr));
    const std::vector<PointerHit> hits = Picking::Elements(pixel);
    if (hits.empty() || !(object.IsBelow(*hits.front().object) || hits.front().object->IsBelow(object)))
        throw std::runtime_error(object.Path() + " cannot be reached");
    PointerInput::Current().Touch(0, pixel);
    application_->engine.RunFrame();
    PointerInput::Current().LiftTouch(0);
    application_->engine.RunFrame();
}

// ------------------------------------------------------------------------------------------------------ behind the screen

Context& Playthrough::App() const { return *Handle(World::FindFirst<AppRoot>())->GetContext(); }
Context& Playthrough::Gym() const { return *Handle(World::FindFirst<GameModeRoot>())->GetContext(); }
int Playthrough::Level() const { return Gym().Get<IPlayerProfileManager>().Level(); }

Json Playthrough::DeviceSave() const {
    const std::optional<Bytes>& bytes = App().Get<SaveInMemory>().bytes;
    return bytes ? SavePacker().Unpack(*bytes) : Json();
}

int Playthrough::Logged(std::string_view words) const {
    return static_cast<int>(
        std::ranges::count_if(log, [&](const std::string& line) { return line.find(words) != std::string::npos; }));
}

}
