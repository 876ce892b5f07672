/*
 * Draws templates and scenes with a small set-up of the engine. The constructor fills places that
 * the whole engine shares (texts, screen, resource folders, models, scene source) and makes one
 * canvas; the destructor empties the texts, folders and scene source again. Show clears what stood
 * there, then either loads a scene or lays a ground and hands over to ShowToo, which fills a
 * template from its sample file. Draw renders whatever is shown at that moment.
 */
#include "engine/preview/WindowPictures.h"

#include "engine/Engine.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Motions.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/records/Csv.h"
#include "engine/templates/SampleModel.h"
#include "engine/templates/SceneLoader.h"

namespace engine {

namespace {
/*  The template that shows all widgets, and what it needs to have a pixel for a unit.  */
constexpr std::string_view sheet = "kit";
constexpr const char* sheetRules = R"({"min_width": 1920, "min_height": {"desktop": 1080}})";

constexpr const char* gymBehind = "scene:SmallGym";
const Fill plainGround{"#D9EFF3", "#C9E3EA"}, behindModal{"scrim", "scrim"};

// Without the file the text is a bare header, so the map stays empty and texts appear as their
// keys. A language without a column falls back to the id column, with the same effect. Of rows
// with the same id the first one counts, since emplace does not replace.
std::map<std::string, std::string, std::less<>> ReadWords(const FilePath& file, std::string_view language) {
    std::map<std::string, std::string, std::less<>> words;
    const std::string text = ReadText(file).value_or("id,English");
    Csv table(text);
    const size_t key = table.Column("id").value();
    const size_t word = table.Column(language == "en" ? "English" : language).value_or(key);
    while (table.Next()) words.emplace(table.Cells()[key], table.Cells()[word]);
    return words;
}

ModelLibrary ReadModels(const FilePath& look) {
    ModelLibrary models{Palette(Json::ReadFile(look / "palette.json"))};
    models.AddFolder(look / "world/recipes");
    return models;
}
}

WindowPictures::WindowPictures(const FilePath& home, const ScreenFacts& screen, std::string_view language)
    : home_(home)
    , look_(Json::ReadFile(home / "look/interface/tokens.json"))
    , words_(ReadWords(home / "content/BalanceTables/Localization.csv", language))
    , models_(ReadModels(home / "look")) {
    // This function holds `this`, so it must not outlive the object; the destructor replaces it.
    Texts::SetSource(
        [this](std::string_view key) {
            const auto found = words_.find(key);
            return found == words_.end() ? std::string(key) : found->second;
        },
        {",", "\u00A0"}, language);
    Screen::Current().Set(screen);
    Resources::SetFolders({home / "content", home / "look"});
    models_.Publish();
    people_.emplace(home / "look/people", models_);
    renderer_ = std::make_unique<Renderer>(home / "look", models_, *people_, look_);
    Screen::Current().ReadRules(look_.tokens["canvas"]);
    // Painter() reaches through renderer_, so this has to come after the renderer is made.
    Painter().secondsForPictures = InterfacePainter::unlimited;
    reader_.AddFolder(home / "look/interface/templates");
    reader_.AddFolder(home / "look/scenes");
    templates_ = std::make_unique<TemplateLoader>(reader_, Screen::Current().GetDevice());
    World::Current().SetSceneSource(SceneLoader::From(*templates_));
    canvas_ = &World::Create("Canvas");
    canvas_->Add<Canvas>();
}

WindowPictures::~WindowPictures() {
    // The canvas is held by a handle and may be gone already, for example destroyed by somebody
    // else.
    if (canvas_) canvas_->Destroy();
    World::Current().SetSceneSource({});
    Texts::SetSource({});
    Resources::SetFolders({});
}

// Runs whole engine frames until the work is done. There is no time limit: work that never ends
// keeps the caller here.
void WindowPictures::Await(const SceneWork& work) {
    while (!work.IsDone()) Engine::Current().RunFrame();
}

SceneObject& WindowPictures::AddScreen() {
    SceneObject& screen = World::Create("Screen", canvas_.Get());
    screen.MakeRectangle().SetMember("screen", true);
    return screen;
}

void WindowPictures::AddShade(const Fill& fill) {
    auto style = std::make_shared<SurfaceStyle>();
    style->fill = fill;
    AddScreen().Add<WidgetSurface>().surface.Set({{}, std::move(style)});
}

bool WindowPictures::Show(std::string_view sample, bool isPlain) {
    for (SceneObject* const child : canvas_->Children()) child->Destroy();
    // The name is taken out of scene_ in the same step, so a later Show does not unload this scene
    // again.
    if (!scene_.empty()) Await(*World::Current().Unload(std::exchange(scene_, {})));
    const bool isSheet = sample == sheet;
    // The rules are read anew on each call, so those of the widget sheet do not stay in force for
    // the next window.
    Screen::Current().ReadRules(isSheet ? Json::Parse(sheetRules) : look_.tokens["canvas"]);
    // Scenes come first: a name that is both a scene and a template loads the scene, and isPlain
    // then has no effect.
    if (templates_->HasScene(sample)) {
        scene_ = sample;
        Await(*World::Current().Load(scene_));
        return true;
    }
    isPlain_ = isPlain || isSheet;
    if (isPlain_) {
        AddShade(plainGround);
    } else {
        Icon& gym = AddScreen().Add<Icon>();
        gym.SetIcon(gymBehind);
        gym.cover.Set(true);
    }
    return ShowToo(sample);
}

bool WindowPictures::ShowToo(std::string_view sample) {
    // The part before the first dot names the template, the whole text names the sample:
    // "UnlockWindow.waiting" shows UnlockWindow with UnlockWindow.waiting.json. Without a dot both
    // are the same.
    const std::string name(sample.substr(0, sample.find('.')));
    const auto tree = reader_.Read(name, Screen::Current().GetDevice());
    if (!tree) return false;
    const Json& components = tree->members["components"];
    const auto isModal = [](const Json& component) { return component["isModal"].Flag(); };
    // isPlain_ is what the last Show left, so a window laid over another follows the ground below
    // it.
    if (!isPlain_ && std::ranges::any_of(components.Elements(), isModal)) AddShade(behindModal);
    const FilePath file = home_ / "look/interface/templates/samples" / (std::string(sample) + ".json");
    const bool hasSample = std::filesystem::exists(file);
    // A missing sample file is no error; the template is then shown with an empty map.
    SampleModel(*templates_, hasSample ? Json::ReadFile(file) : Json::Map()).Show(name, *canvas_);
    for (Motions* const motions : canvas_->GetAllBelow<Motions>()) motions->SetEnabled(false); // all at rest
    Engine::Current().RunFrame();
    return true;
}

Image WindowPictures::Draw(bool isSimple) {
    // The picture gets its size from the screen facts that the constructor was given.
    const ScreenFacts& screen = Screen::Current().Facts();
    DrawnPicture picture(screen.width, screen.height, isSimple);
    renderer_->Draw(picture.Target());
    picture.Finish();
    return picture.Read();
}

}
