/*  A tree behind the bar, on screen. Its object is named like its row in the table. The actor keeps what the logic said
    last, and leads a state machine on its model there, one animation at a time: it sets "Busy" and sends an event, and
    the machine clears "Busy" when the model has played it.  */
#pragma once

#include "engine/objects/Operation.h"
#include "game/features/juicebar/IJuiceBarViews.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/world/Actor.h"
#include "game/ui/input/Selector.h"

namespace engine {
class StateMachine;
}

namespace Quillfen::Liftora {

class FruitTreeActor;

class IFruitTreeActorSharedDataProvider {
public:
    virtual ~IFruitTreeActorSharedDataProvider() = default;
    /*  The ring that a selected tree borrows; null if there is none.  */
    virtual SceneObject* GetCursorObject(const FruitTreeActor& actor) const = 0;
};

class FruitTreeActor : public Actor<std::string>, public ISelectable {
public:
    Setting<std::string> fruitTypeSprite{this, "fruitTypeSprite"};

    void Init(IFruitTreeActorSharedDataProvider& sharedDataProvider, RoomConductor& roomConductor,
              DisplayMode displayMode, FruitTreeInfo info);
    void UpdateState(FruitTreeInfo info);
    const FruitTreeInfo& Info() const { return info_; }
    void SetSelection(bool selected) override;
    TypeKey SelectionType() const override { return KeyOf<FruitTreeSelectionType>(); }
    void OnChangeSelection(bool isSelectedNow) override { SetSelection(isSelectedNow); }
    /*  True while its model plays something.  */
    bool IsBusy() const;
    /*  Metres from the ground to the top of the plant, or of the young one that stands there until it is bought.  */
    float Height() const;

private:
    void Play(std::string_view event);
    int ShownFruits() const;
    Routine CatchUp();

    /*  Recipes.  */
    Setting<std::string> fruitPrefab{this, "fruitPrefab"}, treePrefab{this, "treePrefab"};

    Handle<IFruitTreeActorSharedDataProvider> sharedDataProvider_;
    FruitTreeInfo info_;
    Handle<StateMachine> fsm_;
    Handle<SceneObject> assignedCursor_;
    bool isShownPlanted_ = false, isCatchingUp_ = false;
};

/*  What the tree's state machine can do with the model on the same object, whose parts "fruit_0", "fruit_1" … are its
    fruits. The operations return how many of those are seen afterwards.  */
class FruitTreeModel : public Component {
public:
    float Height(bool isGrown) const;

private:
    void OnWake() override;
    /*  Shows a young plant without fruit.  */
    int Reset(std::string tree, std::string fruit);
    int Restore(int fruits);
    int Plant(float seconds);
    int Grow(float seconds);
    int Drop(int fruits, float seconds);

    int Show(int fruits);
    void Shake(float seconds);
    void LetFall(float degrees, float seconds) const;

    Setting<std::string> machine{this, "machine"};
    Setting<float> youngScale{this, "youngScale"};
    Setting<Vector3> shake{this, "shake"};
    Setting<Handle<SceneObject>> fallingFruit{this, "fallingFruit"}; /* a template, whose place is that in the crown */
    Operation reset_{this, "Reset", &FruitTreeModel::Reset}, restore_{this, "Restore", &FruitTreeModel::Restore};
    Operation plant_{this, "Plant", &FruitTreeModel::Plant}, grow_{this, "Grow", &FruitTreeModel::Grow};
    Operation drop_{this, "Drop", &FruitTreeModel::Drop};

    std::string fruitRecipe_;
    int shown_ = 0;
};

}
