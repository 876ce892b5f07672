/*
 * Renders interface templates, filled with sample data, into images, and supplies the model,
 * portrait and scene pictures that the painter asks for. The constructor sets the screen and the
 * source of texts for the whole program, then makes one canvas object that holds whatever is
 * shown. Show empties this canvas and passes on to ShowToo, which adds a template and runs one
 * engine frame. The public Draw then paints the canvas into a picture as large as the current
 * screen and reads it back.
 */
#include "engine/drawing/interface/WindowPictures.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/drawing/SceneFile.h"
#include "engine/drawing/people/PersonFigure.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/records/Csv.h"
#include "engine/templates/SampleModel.h"

#include <fstream>
#include <sstream>

namespace engine {

namespace {
const std::string templateFolder = "look/interface/templates";
const Fill plainGround{"#D9EFF3", "#C9E3EA"}, behindModal{"scrim", "scrim"};

// A file that cannot be opened gives an empty string, not an error.
std::string ReadAll(const std::string& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// The column has the name of the language code, except that "en" reads "English"; without such a
// column value() throws. Where an id occurs twice, emplace keeps the first row.
std::map<std::string, std::string, std::less<>> ReadWords(std::string_view language) {
    std::map<std::string, std::string, std::less<>> words;
    const std::string text = ReadAll("content/BalanceTables/Localization.csv");
    Csv table(text);
    const size_t key = table.Column("id").value();
    const size_t word = table.Column(language == "en" ? "English" : language).value();
    while (table.Next()) words.emplace(table.Cells()[key], table.Cells()[word]);
    return words;
}

ModelLibrary ReadModels() {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    return models;
}
}

WindowPictures::WindowPictures(const ScreenFacts& screen, std::string_view language)
    : words_(ReadWords(language))
    , models_(ReadModels())
    , people_("look/people", models_)
    , thumbnails_(world_, Daylight::Read(Json::ReadFile("look/world/light.json"), "noon")) {
    // The lambda holds this, so the destructor has to take the source away before words_ is gone.
    // A key without a word is shown as it stands.
    Texts::SetSource(
        [this](std::string_view key) {
            const auto found = words_.find(key);
            return found == words_.end() ? std::string(key) : found->second;
        },
        {",", "\u00A0"});
    const Json tokens = Json::ReadFile("look/interface/tokens.json");
    Screen::Current().ReadRules(tokens["canvas"]);
    Screen::Current().Set(screen);
    look_ = std::make_unique<InterfaceLook>(tokens);
    look_->SetLanguage(language);
    reader_.AddFolder(templateFolder);
    templates_ = std::make_unique<TemplateLoader>(reader_, Screen::Current().GetDevice());
    canvas_ = &World::Create("Canvas");
    canvas_->Add<Canvas>();
    painter_ = std::make_unique<InterfacePainter>(*look_, tokens, ReadAll("look/interface/icons.csv"),
                                                  static_cast<PictureSource&>(*this));
    painter_->newPictures = SIZE_MAX;
}

WindowPictures::~WindowPictures() {
    if (canvas_) canvas_->Destroy();
    Texts::SetSource({});
}

std::optional<Image> WindowPictures::Draw(IconStyle::Kind kind, const std::string& name, int side) {
    // A model that the library lacks falls through to the next test and gets nullopt there, as an
    // unknown person does.
    if (kind == IconStyle::Kind::Model && models_.Has(name)) return thumbnails_.Draw(*models_.Get(name), side);
    if (kind != IconStyle::Kind::Portrait || !people_.Known().Find(name)) return std::nullopt;
    const PersonLook look = people_.Find(name);
    PersonFigure figure;
    figure.Dress(people_, look, People::Detail::Portrait);
    figure.Take(people_.Clips().Find("idle_1").Sample(0.05f, people_.PostureOf(look)));
    return thumbnails_.Draw(figure, side);
}

uint32_t WindowPictures::DrawScene(const std::string& name, int width, int height) {
    // The key holds the size too, so the same scene in another size is drawn anew. Without a scene
    // file the entry stays null, and the next call looks for the file again. The texture belongs
    // to the picture kept here.
    std::unique_ptr<DrawnPicture>& picture = scenes_[Format("{0} {1} {2}", name, width, height)];
    if (picture) return picture->Texture();
    const std::string file = "look/interface/scenes/" + name + ".json";
    if (!std::filesystem::exists(file)) return 0;
    const SceneFile scene(Json::ReadFile(file), models_, people_, Json::ReadFile("look/world/light.json"));
    picture = std::make_unique<DrawnPicture>(width, height);
    world_.Draw(scene.list, scene.view, scene.light, picture->Target());
    picture->Finish();
    return picture->Texture();
}

void WindowPictures::AddShade(const Fill& fill) {
    SceneObject& shade = World::Create("Shade", canvas_.Get());
    Rectangle& rectangle = shade.MakeRectangle();
    rectangle.SetMember("screen", true);
    auto style = std::make_shared<SurfaceStyle>();
    style->fill = fill;
    shade.Add<WidgetSurface>().surface.Set({{}, std::move(style)});
}

bool WindowPictures::Show(std::string_view sample, bool hasGround) {
    // Goes through a copy, so that destroying children cannot disturb the loop. What was shown
    // before is gone even if the new sample turns out to be unknown.
    for (SceneObject* const child : std::vector(canvas_->Children())) child->Destroy();
    hasGround_ = hasGround;
    if (!hasGround) AddShade(plainGround);
    return ShowToo(sample);
}

bool WindowPictures::ShowToo(std::string_view sample) {
    // "UnlockWindow.waiting" reads the template "UnlockWindow" and the sample file
    // "UnlockWindow.waiting.json". Without a dot find gives npos, and the whole text is the name.
    const std::string name(sample.substr(0, sample.find('.')));
    const auto tree = reader_.Read(name, Screen::Current().GetDevice());
    if (!tree) return false;
    const Json& components = tree->members["components"];
    const auto isModal = [](const Json& component) { return component["isModal"].Flag(); };
    // The scrim has to be added before the template, to come beneath it. hasGround_ is what the
    // last Show was told; on the plain ground there is no scrim.
    if (hasGround_ && std::ranges::any_of(components.Elements(), isModal)) AddShade(behindModal);
    const std::string file = templateFolder + "/samples/" + std::string(sample) + ".json";
    const bool hasSample = std::filesystem::exists(file);
    SampleModel(*templates_, hasSample ? Json::ReadFile(file) : Json::Map()).Show(name, *canvas_);
    Engine::Current().RunFrame();
    return true;
}

Image WindowPictures::Draw(const Ground& ground) {
    const ScreenFacts& screen = Screen::Current().Facts();
    DrawnPicture picture(screen.width, screen.height);
    const DrawTarget target = picture.Target();
    // The ground comes first because the interface is painted over it.
    if (ground) ground(target);
    painter_->Draw(target);
    picture.Finish();
    return picture.Read();
}

}
