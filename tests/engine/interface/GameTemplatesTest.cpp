/*  The templates of the game against what the engine makes of them.  */
#include "engine/Play.h"
#include "engine/files/Files.h"
#include "engine/interface/binding/Bindings.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/records/Csv.h"
#include "engine/templates/TemplateLoader.h"

#include <set>

namespace engine {
namespace {

class GameTemplatesTest : public PlayTest {
protected:
    // The names are taken first, because the reader is moved into the loader.
    GameTemplatesTest() {
        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        names = reader.Names();
        templates = std::make_unique<TemplateLoader>(std::move(reader));
    }
    /*  Calls back for every binding of a template with the object that has it.  */
    template <class Call> void EachBinding(const std::string& name, const Call& call) {
        // Bindings may be without a list, which is skipped. Whether an object is active is bound
        // in a component of its own, so the second loop hands those to the same call.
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
    // The object takes these itself, so no widget has to know them.
    const std::set<std::string> ofObject{"active", "this", "at", "width", "height", "turn", "scale"};
    for (const std::string& name : names)
        EachBinding(name, [&](const SceneObject& object, const Binding& binding) {
            // A binding that names a certain component is left out; only those to the object as a
            // whole look for a widget.
            if (binding.component != Binding::ofObject || ofObject.contains(binding.member)) return;
            bool isServed = false;
            // One widget on the object is enough. A call needs an event of that name, other
            // bindings a setting.
            object.Each<Widget>([&](const Widget& widget) {
                isServed |= binding.IsCall() ? EventMember::Find(widget, binding.member) != nullptr
                                             : FindSetting(widget, binding.member) != nullptr;
            });
            EXPECT_TRUE(isServed) << name << ": " << binding.member << " of " << object.Path();
        });
}

/*  members.csv says what the code behind a template will give it.  */
TEST_F(GameTemplatesTest, EveryBoundMemberHasAKindThatFits) {
    using Kinds = std::set<std::string_view>;
    // What a bound member may be given, by the kinds in members.csv. A number may fill a text, but
    // a text cannot fill a bar. Members that are not listed here are not checked.
    const std::map<std::string_view, Kinds> fitting{
        {"active", {"flag"}},           {"button", {"flag"}},
        {"toggle", {"flag"}},           {"scroll", {"flag"}},
        {"text", {"text", "number"}},   {"field", {"text"}},
        {"number", {"text", "number"}}, {"icon", {"sprite", "object"}},
        {"items", {"list", "object"}},  {"bar", {"number"}},
        {"slider", {"number"}},         {"chosen", {"number"}},
        {"scrolled", {"number"}},       {"fill", {"colour"}},
        {"press", {"operation"}},       {"change", {"operation"}},
        {"down", {"operation"}},        {"this", {"object"}},
    };
    const std::string text = ReadText("look/interface/templates/members.csv").value();
    std::map<std::string, std::set<std::string>> listed; /* by template and member; by member for used templates */
    for (Csv table(text); table.Next();) {
        const std::string window(table.Cells()[0]), member(table.Cells()[1]), kind(table.Cells()[2]);
        // A row "shop,price,number" is entered twice, as "shop:price" and as "price". The second
        // gathers the kinds of that member from all windows.
        listed[window + ":" + member].insert(kind);
        listed[member].insert(kind);
    }
    for (const std::string& name : names)
        EachBinding(name, [&](const SceneObject& object, const Binding& binding) {
            const auto expected = fitting.find(binding.member);
            // A map, a comparison or a format turns the value into something else, so the kind of
            // its source no longer says what arrives.
            const bool isChanged = !binding.map.IsNull() || !binding.is.IsNull() || !binding.format.empty();
            if (binding.component != Binding::ofObject || isChanged || expected == fitting.end()) return;
            // Only the first source is looked at. It is written as text to match the names in the
            // table.
            const std::string path = WriteJson(binding.IsCall() ? binding.call : binding.from[0]).Text();
            const auto own = listed.find(name + ":" + path);
            // The entry of the template itself comes first, then that of the member in any window.
            // A member found in neither gets an empty set here, and so fails below instead of
            // passing unseen.
            const std::set<std::string>& kinds = own == listed.end() ? listed[path] : own->second;
            // One fitting kind is enough, so a member that is a number in one window and a list in
            // another passes where either fits.
            EXPECT_TRUE(std::ranges::any_of(kinds, [&](const auto& kind) { return expected->second.contains(kind); }))
                << name << ": " << path << " does not fit " << binding.member << " of " << object.Path();
        });
}

}
}
