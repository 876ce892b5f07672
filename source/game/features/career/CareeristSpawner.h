/*  Makes talents: it names them, and gives each the icons that he will show.  */
#pragma once

#include "game/features/career/Careerist.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

/* Keeps the settings for a talent's overhead icons and declares the spawner that creates him. The
   spawner fills in the steps that its base leaves to the persona type, namely the name and the
   extra components. The icons reach a person through the object set as careeristView. */
class CareeristOverheadView : public Component {
public:
    Setting<OverheadIconPrefab> exclamation{this, "Exclamation"};
    Setting<OverheadIconPrefab> trainingComplete{this, "TrainingComplete"};
    Setting<OverheadIconPrefab> levelUp{this, "LevelUp"};
};

class CareeristSpawner : public SpecificPersonaTypeSpawner<Careerist> {
    std::string GenerateName(PersonAppearance::Gender gender) const override;
    bool CheckForUniqueNames() const override { return true; }
    void AddSpecificComponents(PersonView& view) override;

    Setting<Handle<SceneObject>> careeristView{this, "careeristView"};
    Inject<CareerConfig> careerConfig{this};
};

}
