/*
 * Plays a lazy view through a load that succeeds and one that fails, and expects the spinner to go
 * away in both. The renderer added beside the view decides the kind of asset: an Icon finds its
 * picture, a ModelInstance finds no model.
 */
#include "game/ui/widgets/AddressableViews.h"

#include "engine/Play.h"
#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/files/Resources.h"
#include "engine/interface/widgets/Icon.h"

namespace Quillfen::Liftora {

using AddressableViewsTest = PlayTest;

TEST_F(AddressableViewsTest, ASpinnerTurnsUntilTheLoadIsOverHoweverItEnds) {
    Resources::SetLibrary<Model>({}); // no recipe leads to a model
    const std::pair<void (*)(SceneObject&), const char*> cases[] = {
        {[](SceneObject& object) { object.MakeRectangle(), object.Add<Icon>(); }, "loaded!"},
        {[](SceneObject& object) { object.Add<ModelInstance>(); }, "Failed to load asset"},
    };
    for (const auto& [addRenderer, logged] : cases) {
        SceneObject& parent = World::Create("Parent");
        SceneObject& object = World::Create("View", &parent);
        addRenderer(object);
        auto& view = object.Add<AddressableLazyView>();
        view.reference.Set("stats/Arms");
        view.spinnerTexture.Set("stats/Legs");
        // Both settings have to be in place before the start, which begins the load and puts the
        // spinner beside the view, under the same parent.
        World::Current().StartNew();
        EXPECT_TRUE(parent.Child("spinner"));
        Frames(3);
        EXPECT_FALSE(parent.Child("spinner"));
        EXPECT_THAT(log.lines.back(), HasSubstr(logged));
        if (const Icon* const icon = object.Get<Icon>()) EXPECT_EQ(icon->icon().name, "stats/Arms");
    }
}

}
