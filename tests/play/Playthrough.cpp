/*
 * Runs the whole game inside the test's process, on a clock that moves only as the test lets it.
 * What a test prepares is gathered first and handed to the application when it starts; after that,
 * waits and gestures drive the engine frame by frame. Each wait checks a condition between frames
 * and throws when game time runs out or the program ends. Texts and objects are looked up in the
 * live world, and fingers and keys go through the engine's shared input. The log, the folders and
 * the language belong to the process, so the constructor takes them over and the destructor gives
 * them back; two playthroughs must not overlap.
 */
#include "play/Playthrough.h"
#include "engine/Facts.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/interface/Alias.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "game/app/wiring/AppRoot.h"
#include "game/app/wiring/GameModeRoot.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/network/Player.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/window/Display.h"
#include "play/OpenLessons.h"

#include <fstream>

namespace Quillfen::Liftora {

namespace {
// One addon serves both kinds of change: InApp fills app, InGym fills gym, and the hook whose
// function is empty does nothing.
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

/*  Also writes the events into the log, in the game's own words.  */
struct LoggingAnalytics : AnalyticsManager {
    // An event "Claim" with the parameter coins of 5 becomes "[Analytics] Claim, coins = 5". The
    // line reaches the playthrough's log through the sink, where Logged can count it.
    static void Write(std::string_view name, const GameEventParams& parameters) {
        std::string listed;
        for (const GameEventParam& each : parameters) listed += Format(", {0} = {1}", each.name, each.value.Write());
        Log::Info("[Analytics] {0}{1}", name, listed);
    }
    void GameEvent(std::string_view name, const GameEventParams& parameters) override {
        Write(name, parameters);
        AnalyticsManager::GameEvent(name, parameters);
    }
    void ProgressionEvent(int newLevel, bool isFraud, const GameEventParams& parameters) override {
        // A new level has no event name of its own, so it is logged as "Level 5" and the like.
        Write(Format("Level {0}", newLevel), parameters);
        AnalyticsManager::ProgressionEvent(newLevel, isFraud, parameters);
    }
};

// Keeps the order in which the world gives the texts, on which Tap relies when it searches from
// the back.
std::vector<Text*> ShownTexts() {
    std::vector<Text*> texts = World::FindAll<Text>();
    std::erase_if(texts, [](const Text* text) { return text->Shown().empty(); });
    return texts;
}

/*  What comes later in the scene is drawn over what came before, so the last match is the topmost.  */
void FindLast(SceneObject& object, std::span<const std::string> names, SceneObject*& found) {
    // An inactive object hides all that is below it, so the search does not go down there.
    if (!object.IsActive()) return;
    const Alias* const alias = object.Get<Alias>();
    // Steps of the path need not be parent and child: for "VisitorQuests/Claim", any depth may lie
    // between the two. The names are passed by value, so a step matched in one branch is not taken
    // as matched in its neighbours. The last name is kept after a match, so a deeper object of the
    // same name takes the place of the one above it.
    if (object.Name() == names.front() || (alias && alias->alias() == names.front())) {
        if (names.size() == 1)
            found = &object;
        else
            names = names.subspan(1);
    }
    for (SceneObject* child : object.Children()) FindLast(*child, names, found);
}

// 0.4 seconds make 24 frames. There is at least one, so that a movement of no duration still
// arrives and nothing is divided by zero.
int FramesIn(double seconds) { return std::max(1, static_cast<int>(seconds * 60)); }
}

// The sink holds this object's address and must therefore be replaced before the object goes; the
// former one is kept for that. An error or a warning is stored twice, in the log and in its own
// list.
Playthrough::Playthrough(uint64_t seed)
    : random_(seed)
    , sinkBefore_(Log::SetSink([this](Log::Level level, const std::string& line) {
        log.push_back(line);
        if (level == Log::Level::Error) errors.push_back(line);
        if (level == Log::Level::Warning) warnings.push_back(line);
    }))
    , time_(std::make_shared<SteppedTime>(today)) {
    Folders::Use(folder.Path());
    InApp([](Context& app) { app.Bind<IAnalytics>().To<LoggingAnalytics>().Shared(); });
    // Wraps the provider of lessons that the gym has bound so far and binds the wrapper in its
    // place. As this runs only when a gym is installed, lessons left open after construction still
    // count. The binding gets the object itself, so lessons_ has to keep it alive.
    InGym([this](Context& gym) {
        Owned<OpenLessons> open = Make<OpenLessons>(gym.Get<ITutorialsProvider>(), openLessons_);
        gym.Bind<ITutorialsProvider>().To(*open);
        lessons_ = std::move(open);
    });
    // The flag is read when a gym is installed, not here, so a test may still set it after
    // construction.
    InGym([this](Context&) {
        if (!hasOffers) DataTables::Instance().specialOffers.clear();
    });
    // The environment gives the defaults; SetLanguage and SetScreen, called later, override them.
    // A size such as "1920x1080" changes only width and height, the rest stays as on the desktop.
    const char *const language = std::getenv("PLAY_LANGUAGE"), *const size = std::getenv("PLAY_SIZE");
    SetLanguage(language ? language : "en");
    if (size && size == std::string_view("phone"))
        screen_ = phone;
    else if (size && size == std::string_view("tablet"))
        screen_ = tablet;
    else if (size)
        std::sscanf(size, "%dx%d", &screen_.width, &screen_.height);
}

// The program goes first, while the sink and the folders that it uses are still in place.
Playthrough::~Playthrough() {
    Kill();
    SetLanguage("en");
    // Only an exception on its way out prints the log; an expectation that merely failed does not.
    if (std::uncaught_exceptions() > 0)
        for (const std::string& line : log) std::puts(line.c_str());
    Log::SetSink(sinkBefore_);
    Folders::Forget();
    Resources::SetFolders({});
    Texts::SetSource(nullptr);
    Loc::Instance() = Loc();
}

// ---------------------------------------------------------------------------------------------------- before the start

void Playthrough::InApp(Change change) {
    // Every call adds an addon of its own, so several changes add up rather than replace each
    // other.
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
            // The iterator gives a folder before what is in it, so the parent is there when a link
            // is made.
            for (const files::directory_entry& each : files::recursive_directory_iterator(data))
                if (each.is_directory())
                    files::create_directory(home_->Path() / each.path());
                else
                    files::create_symlink(files::absolute(each.path()), home_->Path() / each.path());
        }
    }
    const FilePath path = *home_ / file;
    // The link has to go before the writing: a stream opened on it would write through it into the
    // real file.
    files::remove(path);
    files::create_directories(path.parent_path());
    // Without a text the path stays empty after the removal, which is how a missing file is
    // played.
    if (text) std::ofstream(path) << *text;
}

void Playthrough::SetLanguage(std::string_view code) { Facts::Current().language = Facts::LanguageName(code); }

void Playthrough::PutSave(const Json& save) {
    WriteSafely(LocalSaveWorker::SaveFullPath(), PackSave(save));
    Preferences::Shared().Remove("_savefile_hash");
}

// The clock never goes back: a save older than the present leaves it alone, a later one moves it
// to the moment of saving. The application gets its clock when it is built, so this must come
// before Start. A file that cannot be read throws.
void Playthrough::TakeSave(const FilePath& file) {
    const Json save = UnpackSave(ReadBytes(file).value());
    PutSave(save);
    time_ = std::make_shared<SteppedTime>(std::max(Now(), SavedAt(save)));
}

Json Playthrough::SaveOf(PlayerProfileData player, DateTime at, int version) {
    constexpr int toldOfBreaksAt = 14; // the video breaks; who is beyond that has been told on his way
    // Level 14 leaves the flag as the caller set it, level 15 raises it. A flag that is already
    // set stays so.
    player.alreadyShowAds |= player.level > toldOfBreaksAt;
    const Serializer saves(Rules::Save);
    return Json::Map({{"header", saves.Write(SerializationHeader{at, version})},
                      {"PlayerProfile", saves.Write(ProfileSaveModel{player, {}})}});
}

// --------------------------------------------------------------------------------------------------------- the program

void Playthrough::Start() {
    // A program that still runs is killed, not quit, so it makes no last save. The new one takes
    // the clock and the addons as they are now.
    Kill();
    application_.emplace(Application::Setup{time_, home_ ? home_->Path() : FilePath(), addons_});
    Screen::Current().Set(screen_);
    application_->Start();
}

void Playthrough::Enter() {
    Start();
    WaitForGym();
}

void Playthrough::EnterAt(int level) {
    PutSave(SaveOf({.level = level}));
    Enter();
}

// The test is asked before WaitUntil looks whether the engine runs; so the end counts as success
// here, though in other waits it throws.
void Playthrough::WaitForEnd() {
    WaitUntil("the end", [this] { return !application_->engine.IsRunning(); });
}

void Playthrough::Quit() {
    application_->engine.Quit();
    WaitForEnd();
}

/*  A killed process runs no destructors, so what they log then is no error of the game.  */
void Playthrough::Kill() {
    // The display was made from the application's look, models and people, so it goes before them.
    display_.reset();
    // With two errors before and three more from the destructors, the list is cut back to two. A
    // program that has already ended by itself or by Quit gets the largest number instead, so
    // nothing is cut and the errors of its destructors count.
    const size_t errorsThen = IsRunning() ? errors.size() : std::numeric_limits<size_t>::max();
    application_.reset();
    errors.resize(std::min(errors.size(), errorsThen));
}

void Playthrough::Restart(TimeSpan away) {
    if (IsRunning()) Quit();
    StayAway(away);
    Enter();
}

void Playthrough::StayAway(TimeSpan away) {
    // The running application shares the old clock, so it must be gone before a new one takes its
    // place.
    Kill();
    time_ = std::make_shared<SteppedTime>(Now() + away);
}

void Playthrough::Pause(double seconds) {
    application_->engine.SetPaused(true);
    // One frame runs with the pause set before the time begins to pass.
    application_->engine.RunFrame();
    // Time passes in steps of at most a second, without frames: 2.5 seconds make steps of 1, 1 and
    // 0.5, and the engine is told after each that it still sleeps.
    for (; seconds > 0; --seconds) {
        time_->Move(std::min(seconds, 1.0));
        application_->engine.stillAsleep();
    }
    application_->engine.SetPaused(false);
}

// ------------------------------------------------------------------------------------------------------------- waiting

void Playthrough::Frames(int count) {
    for (int frame = 0; frame < count; ++frame) application_->engine.RunFrame();
}

void Playthrough::Wait(double seconds) {
    const double end = time_->Seconds() + seconds;
    // The additional second keeps the limit from striking before the end is reached, so this
    // throws only if the program ends meanwhile.
    WaitUntil("a moment", [&] { return time_->Seconds() >= end; }, seconds + 1);
}

// The seconds are those of the game's clock, not of the real one. A condition that holds at once
// costs no frame.
void Playthrough::WaitUntil(std::string_view what, const std::function<bool()>& test, double seconds) {
    const double begin = time_->Seconds();
    while (!test()) {
        const double waited = time_->Seconds() - begin;
        if (waited > seconds || !application_->engine.IsRunning())
            throw std::runtime_error(Format("the player has waited {0:F1} s in vain for {1}", waited, what));
        // Ten seconds take about 240 frames: 60 in the first second, then 20 in each. In a hurry
        // they take about 100.
        time_->SetStep(isInHurry ? 0.1 : waited < 1 ? 1.0 / 60 : 0.05); // long waits in longer steps
        application_->engine.RunFrame();
    }
    // The gestures count on sixtieths of a second when they turn seconds into frames.
    time_->SetStep(1.0 / 60);
}

void Playthrough::WaitForGym(double seconds) {
    // Both are needed, since the game may have started while the loading screen still covers it.
    WaitUntil("the gym", [this] { return GetGame().HasStarted() && !IsLoadingScreenUp(); }, seconds);
}

void Playthrough::GoToZida() {
    Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(
        std::make_shared<Player>(Player::From(PlayerDescriptor{.level = 58, .name = "Zida"})));
}

void Playthrough::WaitForNextGym() {
    // The count is taken on entry, so call this before the next gym has begun; later it would wait
    // for yet another one.
    const int before = GetGame().GameStateGameCount();
    WaitUntil("the next gym", [&] { return GetGame().GameStateGameCount() > before; });
    WaitForGym();
}

void Playthrough::WaitToRead(std::string_view key, double seconds) {
    WaitUntil(key, [&] { return Reads(key); }, seconds);
}

// ---------------------------------------------------------------------------------------------------------- the screen

std::vector<std::string> Playthrough::Texts() const {
    std::vector<std::string> texts;
    for (const Text* text : ShownTexts()) texts.push_back(text->Shown());
    return texts;
}

std::vector<std::string> Playthrough::TextsOverGym() const {
    // The layer is read by its name, as from a data file. A text counts if the canvas above it is
    // drawn in that layer or a later one, so each shown text needs a canvas above it.
    SortingLayer windows;
    ReadJson(Json("Windows"), windows);
    std::vector<std::string> texts;
    for (const Text* text : ShownTexts())
        if (text->GetObject().GetAbove<Canvas>()->DrawingOrder().first >= windows) texts.push_back(text->Shown());
    return texts;
}

bool Playthrough::Reads(std::string_view key) const {
    // A mistyped key throws, since a plain false would look like a text that is not shown yet.
    if (!Loc::Exists(key)) throw std::logic_error(Format("there is no text {0}", key));
    // Of "Level {0} reached" only "Level " is compared, with the beginning of each shown text. A
    // pattern without values is compared whole.
    const std::string pattern = Loc::Get(key), words = pattern.substr(0, pattern.find('{'));
    return std::ranges::any_of(ShownTexts(), [&](const Text* text) { return text->Shown().starts_with(words); });
}

bool Playthrough::IsLoadingScreenUp() const { return World::Find("Global UI/Splash") != nullptr; }
bool Playthrough::IsMessageUp() const { return App().Get<IModalConfirmWindow>().IsShown(); }

SceneObject* Playthrough::Find(std::string_view path) const {
    // The path type is used only to split the names at the slashes.
    const FilePath steps(path);
    const std::vector<std::string> names(steps.begin(), steps.end());
    SceneObject* found = nullptr;
    std::vector<Scene*> scenes = World::Current().LoadedScenes();
    // A later match replaces an earlier one, so the scene searched last wins; reversed, that is
    // the first.
    std::ranges::reverse(scenes); // the first scene's boxes stand over the gym
    for (const Scene* scene : scenes)
        for (SceneObject* root : scene->Roots()) FindLast(*root, names, found);
    return found;
}

SceneObject& Playthrough::Get(std::string_view path) const {
    SceneObject* const object = Find(path);
    if (!object) throw std::runtime_error(Format("there is no {0} on the screen", path));
    return *object;
}

void Playthrough::WaitToSee(std::string_view path, double seconds) {
    WaitUntil(path, [&] { return Sees(path); }, seconds);
}

std::string Playthrough::Read(std::string_view path) const {
    std::string words;
    for (const Text* text : Get(path).GetAllBelow<Text>())
        if (!text->Shown().empty()) words += (words.empty() ? "" : " ") + text->Shown();
    return words;
}

void Playthrough::Picture(std::string_view name) {
    const char* const pictures = std::getenv("PICTURES");
    if (!pictures || !*pictures) return;
    // Made with the first picture and dropped by Kill, so a restarted program gets a new one. The
    // numbers of the pictures go on across restarts.
    if (!display_)
        display_ = Display::OffScreen(application_->look, application_->models, application_->GetPeople(),
                                      application_->style, screen_.width, screen_.height);
    // The folder is named after the running test, so there must be one when a picture is taken.
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    const FilePath strip = FilePath(pictures) / Format("{0}.{1}", test.test_suite_name(), test.name());
    std::filesystem::create_directories(strip);
    std::string file = Format("{0:D2}-{1}.png", ++pictureCount_, name);
    // A slash in the name would otherwise be taken for a folder.
    std::ranges::replace(file, '/', '-'); // of a lesson and its step
    if (!display_ || !display_->Save(strip / file))
        throw std::runtime_error(Format("the picture {0} cannot be made", name));
}

// ----------------------------------------------------------------------------------------------------------- the hands

void Playthrough::Tap(std::string_view keyOrPath) {
    // The waiting comes before the search, so a button that appears meanwhile is found.
    Wait(secondsToReadButton);
    if (keyOrPath.find('/') != std::string_view::npos) return Tap(Get(keyOrPath));
    const std::vector<Text*> texts = ShownTexts();
    // Searches from the back, for the topmost. The whole text must be equal, unlike in Reads,
    // where its beginning is enough.
    const auto found = std::ranges::find(texts.rbegin(), texts.rend(), Loc::Get(keyOrPath), &Text::Shown);
    if (found == texts.rend()) throw std::runtime_error(Format("nothing on the screen says {0}", keyOrPath));
    Tap(**found);
}

void Playthrough::TapAlias(std::string_view alias) {
    // Takes the first match and does not wait, so the object must already be there.
    const std::vector<Alias*> all = World::FindAll<Alias>();
    const auto found = std::ranges::find_if(all, [&](const Alias* each) { return each->alias() == alias; });
    if (found == all.end()) throw std::runtime_error(Format("there is no {0} on the screen", alias));
    Tap(**found);
}

void Playthrough::Tap(const Spot& spot) {
    // The taps by text, path or alias all end here and are counted once; holding and dragging are
    // not counted.
    ++taps;
    PutFinger(spot);
    LiftFinger();
}

void Playthrough::Hold(const Spot& spot, double seconds) {
    PutFinger(spot);
    Wait(seconds);
    LiftFinger();
}

void Playthrough::Drag(const Spot& from, const Spot& to, double seconds) {
    PutFinger(from);
    MoveFinger(to, seconds);
    LiftFinger();
}

void Playthrough::PutFinger(const Spot& spot) {
    // Only the place where the finger comes down must be within reach; MoveFinger does not ask
    // this of its goal. The place is remembered as the start of the next movement.
    finger_ = spot.Reach();
    PointerInput::Current().Touch(0, finger_);
    Frames(1);
}

void Playthrough::MoveFinger(const Spot& to, double seconds) {
    const Vector2 start = std::exchange(finger_, to.Pixel());
    const int frames = FramesIn(seconds);
    // Counting from 1 to the last frame makes the finger end exactly on its goal: with 24 frames
    // the first step covers a 24th of the way.
    for (int frame = 1; frame <= frames; ++frame) {
        PointerInput::Current().MoveTouch(0, glm::mix(start, finger_, float(frame) / float(frames)));
        Frames(1);
    }
}

void Playthrough::LiftFinger() {
    PointerInput::Current().LiftTouch(0);
    Frames(1);
}

void Playthrough::Pinch(float factor, float degrees, double seconds) {
    PointerInput& input = PointerInput::Current();
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    // The wider of the two distances is what has to fit the screen. At a height of 720, factor 2
    // goes from a radius of 108 to 216, and factor 0.5 from 216 to 108.
    const float firstRadius = middle.y * 0.6f / std::max(factor, 1.0f);
    input.Touch(0, middle + Vector2(firstRadius, 0));
    input.Touch(1, middle - Vector2(firstRadius, 0));
    Frames(1);
    const int frames = FramesIn(seconds);
    for (int frame = 1; frame <= frames; ++frame) {
        const float share = float(frame) / float(frames), angle = glm::radians(degrees * share);
        // Both fingers stay opposite each other, so the middle of the gesture does not move while
        // it turns and grows.
        const Vector2 arm = Vector2(std::cos(angle), std::sin(angle)) * firstRadius * glm::mix(1.0f, factor, share);
        input.MoveTouch(0, middle + arm);
        input.MoveTouch(1, middle - arm);
        Frames(1);
    }
    // No frame runs between the two, so both fingers leave in the same frame.
    input.LiftTouch(1);
    LiftFinger();
}

void Playthrough::PressBack() {
    Keyboard::Current().Press(Key::Escape);
    Keyboard::Current().Release(Key::Escape);
    Frames(2);
}

void Playthrough::Type(std::string_view text) {
    Keyboard::Current().Type(text);
    Frames(1);
}

// --------------------------------------------------------------------------------------------------- behind the screen

Context& Playthrough::App() const { return *Handle(World::FindFirst<AppRoot>())->GetContext(); }
Context& Playthrough::Gym() const {
    // Looks again only when there is no gym yet or the remembered one is no longer active, as
    // after a change of gyms.
    if (!gym_ || !gym_->GetObject().IsActiveInScene()) gym_ = World::FindFirst<GameModeRoot>();
    return *gym_->GetContext();
}
int Playthrough::Level() const { return Gym().Get<IPlayerProfileManager>().Level(); }

Json Playthrough::DeviceSave() const {
    // Reads what was last written to the disk, which may lag behind the running game. Without a
    // file the result is an empty Json.
    const std::optional<Bytes> bytes = ReadBytes(LocalSaveWorker::SaveFullPath());
    return bytes ? UnpackSave(*bytes) : Json();
}

// A line that holds the words twice counts once. The log reaches back to the construction, across
// all restarts.
int Playthrough::Logged(std::string_view words) const {
    return static_cast<int>(
        std::ranges::count_if(log, [&](const std::string& line) { return line.find(words) != std::string::npos; }));
}

}
