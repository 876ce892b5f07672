/*
 * Carries out one run from its options: the game or a scene, in a window or unseen, or a single
 * picture of a window template. Run settles the display question first, then the folder and its
 * lock, the log, the settings folder, the clock and the language, as later steps rely on them. It
 * ends in Play, which runs frames until the engine leaves or the time is up, or in DrawWindow,
 * which runs no game frames. Failures leave as exceptions whose text is meant for the player.
 */
#include "game/app/Program.h"

#include "engine/Log.h"
#include "engine/files/FolderLock.h"
#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "engine/preview/WindowPictures.h"
#include "engine/records/Convert.h"
#include "game/app/Application.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/saves/format/SavePacker.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/gym/world/EstateSource.h"
#include "platform/reports/CrashReport.h"
#include "platform/window/Display.h"

namespace Quillfen::Liftora {

namespace {
constexpr const char* missingDriver =
    "no graphics driver for OpenGL ES 3 was found. Install that of your graphics card, or the packages libegl1, "
    "libgles2 and libgl1-mesa-dri, which draw without one. \"--headless\" needs none";

/*  How many seconds the loading goes on under a mere notice. One that takes longer waits for an answer.  */
constexpr double longestLoadUnderNotice = 5;

[[noreturn]] void FailPicture(const std::string& file) {
    throw FileError(Format("the picture {0} cannot be written; see that its folder is there and is yours", file));
}

/*  A headless run outruns the device's clock, and the next one must not begin before its save.  */
void CatchUpWithSave(SteppedTime& time) {
    // A save dated 10:20 and read at 10:00 moves the clock on by 1200 s. Since saved starts as
    // now, a folder without a save moves nothing, and the clock is not turned back for an older
    // one.
    const DateTime now = time.Utc();
    DateTime saved = now;
    try {
        if (const std::optional<Bytes> save = ReadBytes(LocalSaveWorker::SaveFullPath()))
            ReadJson(SavePacker().Unpack(*save)["header"]["saveDate"], saved);
    } catch (const std::exception&) {} // the game reads it again, and says what is wrong
    if (saved > now) time.Move((saved - now).Seconds());
}
}

void Program::Run() {
    // The display is asked about only when the run is to be seen. GoHeadless has to come before
    // the later uses of IsSeen, which decide on the clock, the display and how strict UseFolder
    // is. The warning waits until there is a log.
    const bool lacksDisplay = IsSeen() && !GraphicsDevice::HasDisplay();
    if (lacksDisplay) options_.GoHeadless();
    // The lock outlives the application, which is declared later and so destroyed first. For a
    // window template or a scene it stays empty: no saves folder is taken, and the log gets an
    // empty path.
    std::optional<FolderLock> lock;
    if (options_.window.empty() && options_.scene.empty()) UseFolder(lock);
    log_.emplace(lock ? Folders::Persistent() : FilePath(),
                 options_.showsLog ? LogFile::Console::All : LogFile::Console::Troubles);
    if (lacksDisplay)
        Log::Warning("[Start] There is no display, so the game runs headless for {0} s of game time",
                     *options_.seconds);

    if (!options_.settings.empty() && !std::filesystem::is_directory(options_.settings))
        throw OptionError(Format("--settings takes a folder, and there is none called \"{0}\"", options_.settings));
    preferredSettingsFolder = options_.settings;

    Application::Setup setup;
    const auto stepped = std::make_shared<SteppedTime>();
    setup.time = stepped;
    if (IsSeen()) setup.time = std::make_shared<DeviceTime>();
    Application application(std::move(setup));
    if (lock && !IsSeen()) CatchUpWithSave(*stepped);
    if (!options_.language.empty()) ChangeLanguage();
    if (options_.window.empty())
        Play(application);
    else
        DrawWindow(application.look.parent_path());
}

void Program::UseFolder(std::optional<FolderLock>& lock) const {
    if (options_.folder.empty())
        Folders::UseOwn("liftora");
    else
        Folders::Use(options_.folder);
    const std::string folder = Folders::Persistent().string();
    // The lock is put into the caller's optional and stays there after NotWritable too, so a run
    // in a window goes on with it. InUse ends both kinds of run.
    const FolderLock::Outcome outcome = lock.emplace(folder).GetOutcome();
    if (outcome == FolderLock::Outcome::InUse)
        throw FileError(Format("it is already open, with the saves in {0}. Close the other window first", folder));
    // In a window the game goes on, and tells the player as soon as it cannot save.
    if (outcome == FolderLock::Outcome::NotWritable && !IsSeen())
        throw FileError(Format("nothing can be written in {0}. Name another place with \"--folder\"", folder));
    platform::ReportCrashesIn(folder);
}

void Program::ChangeLanguage() const {
    const DataTablesLocalizationDataProvider texts;
    Loc& loc = Loc::Instance();
    loc.Init(texts);
    std::string known;
    // The codes passed over are gathered for the error: with the languages en and de its text says
    // "one of en, de".
    for (const Loc::LocalizationLanguageItem& language : loc.AllSupportedLanguages()) {
        if (language.Code() == options_.language) return loc.SetLanguage(language.localizationId, texts);
        known += Format("{0}{1}", known.empty() ? "" : ", ", language.Code());
    }
    throw OptionError(Format("--lang takes one of {0}, not \"{1}\"", known, options_.language));
}

std::unique_ptr<Display> Program::OpenDisplay(Application& application) const {
    // Null is the answer only for a headless run without a picture; otherwise there is a display
    // or the error about the driver. The default width and height count off screen, while a window
    // is asked for a size only if hasSize is set.
    if (options_.isHeadless && options_.picture.empty()) return nullptr;
    WindowPlace asked;
    if (options_.hasSize) asked = {.width = options_.width, .height = options_.height};
    std::unique_ptr<Display> display =
        IsSeen() ? Display::InWindow(application.engine, application.look, application.models, application.GetPeople(),
                                     application.style, asked)
                 : Display::OffScreen(application.look, application.models, application.GetPeople(), application.style,
                                      options_.width, options_.height);
    if (!display) throw std::runtime_error(missingDriver);
    return display;
}

void Program::Play(Application& application) const {
    Engine& engine = application.engine;
    const std::unique_ptr<Display> display = OpenDisplay(application);
    if (options_.scene.empty())
        application.Start();
    else
        application.Show(options_.scene);

    const Clock& clock = Clock::Current();
    const auto isHeldUp = [&] { return application.IsLoading() && application.IsMessageUp(); };
    double lastFree = 0;
    // Without seconds the comparison with 0.0 is true and the answer false, so only the engine
    // ends the run. With 30 it ends at 30 s of game time. With 0 it ends when the loading does, or
    // once a message has held the loading up for more than 5 s: lastFree follows the clock until
    // the message appears, say at 12 s, and the run gives up after 17 s.
    const auto isTimeUp = [&] {
        if (options_.seconds != 0.0) return options_.seconds && clock.GameTime() >= *options_.seconds;
        if (!isHeldUp()) lastFree = clock.GameTime();
        return !application.IsLoading() || clock.GameTime() - lastFree > longestLoadUnderNotice;
    };
    const auto runFrame = [&] {
        if (display) display->Take();
        engine.RunFrame();
        if (display) display->Show();
    };
    while (!engine.IsLeaving() && !isTimeUp()) runFrame();
    // The picture and the unanswered message are both dealt with before Quit, since the closing
    // frames can change either. The failures are thrown only after the engine has stopped running.
    const bool isPictureMissing = !options_.picture.empty() && !display->Save(options_.picture);
    const bool isUnanswered = isHeldUp();
    engine.Quit();
    while (engine.IsRunning()) runFrame();
    Log::Info("[Start] {0} frames in {1:F1} s of game time", clock.Frame(), clock.GameTime());
    if (isPictureMissing) FailPicture(options_.picture);
    if (display) return; // the screen has told him
    if (isUnanswered)
        throw std::runtime_error("the start waits for an answer to its message. Open the game in a window");
    if (application.HasSavingFailed())
        throw FileError(
            Format("a save could not be written in {0}. See that there is room", Folders::Persistent().string()));
}

void Program::DrawWindow(const FilePath& home) const {
    const auto device = GraphicsDevice::OffScreen();
    if (!device) throw std::runtime_error(missingDriver);
    WindowPictures pictures(home, {.width = options_.width, .height = options_.height},
                            options_.language.empty() ? "en" : options_.language);
    EstateSource::AddTo(pictures.Templates(), home / "look", pictures.GetRenderer().models);
    if (!pictures.Show(options_.window))
        throw OptionError(Format("There is no window \"{0}\" to draw", options_.window));
    if (!pictures.Draw().Write(options_.picture)) FailPicture(options_.picture);
}

}
