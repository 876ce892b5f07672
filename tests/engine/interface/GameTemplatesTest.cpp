/*  The templates of the game against what the engine makes of them.  */
#include "engine/Play.h"
#include "engine/interface/binding/Bindings.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/records/Csv.h"
#include "engine/templates/TemplateLoader.h"

namespace engine {
namespace {

class GameTemplatesTest : public PlayTest {
protected:
    GameTemplatesTest() {
        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        names = reader.Names();
        templates = std::make_unique<TemplateLoader>(std::move(reader));
    }
    /*  Calls back for every binding of a template with the object that has it.  */
    template <class Call> void EachBinding(const std::string& name, const Call& call) {
        for (const Bindings* bindings : templates->Get(name)->GetAllBelow<Bindings>(Among::All))
            if (bindings->bind())
                for (const Binding& binding : *bindings->bind()) call(bindings->GetObject(), binding);
        for (const BoundActive* active : templates->Get(name)->GetAllBelow<BoundActive>(Among::All))
            call(active->GetObject(), *active->bind());
    }

    std::vector<std::string> names;
    std::unique_ptr<TemplateLoader> templates;
};

TEST_F(GameTemplatesTest, EveryBindingServesAWidget) {
    const std::set<std::string> ofObject{"active", "this", "at", "width", "height", "turn", "scale"};
    for (const std::string& name : names)
        EachBinding(name, [&](const SceneObject& object, const Binding& binding) {
            if (binding.component != Binding::ofObject || ofObject.contains(binding.member)) return;
            bool isServed = false;
            object.Each<Widget>([&](const Widget& widget) {
                isServed |= binding.IsCall() ? EventMember::Find(widget, binding.member) != nullptr
                                             : FindSetting(widget, binding.member) != nullptr;
            });
            EXPECT_TRUE(isServed) << name << ": " << binding.member << " of " << object.Path();
        });
}

}
}
