/*  Thirty templates with their samples, as a browser has laid them out. measured/boxes.json has a line for each picture:
    [sample, device, language, [x, y, width, height of every object that shows, from the upper left corner]]. What was
    shown lies beside it, so these boxes hold whatever becomes of the game's own templates, words and tokens.  */
#include "engine/Play.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Motions.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/templates/SampleModel.h"
#include "engine/templates/TemplateLoader.h"

#include <map>

namespace engine {
namespace {

// The path is relative, so the tests have to run from the directory that holds tests.
Json ReadMeasured(const std::string& file) { return Json::ReadFile("tests/engine/interface/measured/" + file); }

// The device chooses the templates, the screen decides how large the canvas becomes. Both must be
// set before a sample is shown.
struct TestedDevice {
    Device device;
    ScreenFacts screen;
};
// The keys are the device names as boxes.json writes them; an unknown one makes at() throw.
const std::map<std::string, TestedDevice> devices{
    {"desktop", {Device::Desktop, {1920, 1080}}},
    {"tablet", {Device::Tablet, {2048, 1536, 264, true}}},
    {"phone", {Device::Phone, {2340, 1080, 400, true, {91.125f, 0, 91.125f, 20.25f}}}},
};

class MeasuredLayoutTest : public PlayTest {
protected:
    // The source set below holds a pointer to this object, so it has to go before the words do.
    ~MeasuredLayoutTest() override { Texts::SetSource({}); }

    void SetLanguage(const std::string& language) {
        // Captures a copy of the language, so the source does not change when the caller's string
        // does. The second mark, a space that does not break, parts the thousands.
        Texts::SetSource([=, this](std::string_view key) { return words[key][language].Text(); }, {",", "\u00A0"},
                         language);
    }
    TemplateLoader& Templates(Device device) {
        // Refers to the slot in the map, which is empty at the first call for a device. The loader
        // made then is put into it and serves the later pictures too.
        std::unique_ptr<TemplateLoader>& loader = loaders[device];
        if (loader) return *loader;
        TemplateReader reader;
        for (const auto& [name, content] : templates.Members()) reader.Add(name + ".json", content.Write());
        return *(loader = std::make_unique<TemplateLoader>(std::move(reader), device));
    }

    /*  Compares an object and all below it, without their turns and scales. Tells whether all are right.  */
    bool Compare(const SceneObject& object, const Vector2& corner, std::span<const Json>& expected) {
        const Rectangle& rectangle = *object.GetRectangle();
        // A hidden object has no box in the list, so it takes none from it, and nothing below it
        // is looked at.
        if (!rectangle.IsShown()) return true;
        const Area own = rectangle.Bounds(), parent = rectangle.Parent()->Bounds();
        const Vector2 place(object.transform.LocalPosition());
        // Turns y over: positions count up from the parent's pivot, boxes down from the upper left
        // corner. In a parent reaching up to 100, a part 50 high with its centre at 60 begins 100
        // - 60 - 25 = 15 below the top.
        const Vector2 at =
            corner + Vector2(place.x + own.least.x - parent.least.x, parent.most.y - place.y - own.most.y);
        const float box[] = {at.x, at.y, own.Size().x, own.Size().y};
        // Up to 2 units of difference pass on each side. A list that has run out counts as a wrong
        // box, before its numbers are read.
        for (size_t side = 0; side < 4; ++side)
            if (expected.size() < 4 || std::abs(box[side] - expected[side].Float()) > 2) {
                ADD_FAILURE() << object.Path() << ": " << testing::PrintToString(box);
                return false;
            }
        // The span is shared by the whole walk, so the boxes must stand in the order of the tree,
        // a parent before its children.
        expected = expected.subspan(4);
        // Stops at the first child that is wrong, since the boxes after it could belong to other
        // objects.
        return std::ranges::all_of(object.Children(),
                                   [&](const SceneObject* child) { return Compare(*child, at, expected); });
    }

    InterfaceLook look{ReadMeasured("tokens.json")};
    const Json templates = ReadMeasured("templates.json"), samples = ReadMeasured("samples.json"),
               words = ReadMeasured("words.json");
    std::map<Device, std::unique_ptr<TemplateLoader>> loaders;
};

TEST_F(MeasuredLayoutTest, TemplatesLieWhereABrowserPutsThem) {
    SceneObject& canvas = World::Create("Canvas");
    canvas.Add<Canvas>();
    std::string language;
    for (const Json& picture : ReadMeasured("boxes.json").Elements()) {
        const std::string& sample = picture[0].Text();
        SCOPED_TRACE(sample + ", " + picture[1].Text() + ", " + picture[2].Text());
        if (language != picture[2].Text()) SetLanguage(language = picture[2].Text());
        const auto& [device, screen] = devices.at(picture[1].Text());
        Screen::Current().Set(screen);
        SampleModel model(Templates(device), samples[sample]);
        // The name of a sample begins with that of its template, up to the first dot; without a
        // dot it is the whole name.
        SceneObject& shown = *model.Show(sample.substr(0, sample.find('.')), canvas);
        // Motions would move or scale parts while the frame runs, and the boxes were measured at
        // rest.
        for (Motions* const motions : shown.GetAllBelow<Motions>()) motions->SetEnabled(false);
        Frames(1);
        std::span<const Json> expected = picture[3].Elements();
        // Boxes left over are reported only after a walk without errors, as a walk that broke off
        // leaves some in any case.
        if (Compare(shown, {0, 0}, expected)) EXPECT_TRUE(expected.empty()) << "something does not show";
        shown.Destroy();
        // Lets the destroyed objects go before the next picture is shown on the same canvas.
        Frames(1);
    }
}

}
}
