/*
 * Shows a fruit tree by steering a state machine towards the latest known state. The actor keeps
 * that target in info_, while the machine holds the number of fruits on show, and CatchUp plays
 * one event after another until both agree. FruitTreeModel does the visible work: it scales the
 * tree, hides or shows its fruit parts and lets copies of the fruit fall. Its animation steps
 * return the count that is shown afterwards.
 */
#include "game/features/juicebar/view/FruitTreeActor.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "engine/statemachine/MachineFiles.h"
#include "engine/statemachine/StateMachine.h"
#include "game/core/audio/Sound.h"
#include "game/gym/world/RememberParent.h"
#include "game/ui/overhead/OverheadUIIcon.h"

namespace Quillfen::Liftora {

void FruitTreeActor::Init(IFruitTreeActorSharedDataProvider& sharedDataProvider, RoomConductor& roomConductor,
                          DisplayMode displayMode, FruitTreeInfo info) {
    Actor::Init(GetObject().Name(), roomConductor, displayMode, KeepPlace::Local);
    sharedDataProvider_ = &sharedDataProvider;
    info_ = std::move(info);
    fsm_ = StateMachine::Find(GetObject());
    // Without a machine the tree stays still: IsBusy is then true and UpdateState starts nothing.
    // ShownFruits has no such check and may be called only when there is one.
    if (!fsm_) return;

    fsm_->Set("FruitPrefab", fruitPrefab());
    fsm_->Set("TreePrefab", treePrefab());
    fsm_->Set("TreeIconSprite", fruitTypeSprite());
    Play("FullReset");
    isShownPlanted_ = info_.unlocked;
    if (!isShownPlanted_) return;
    // Set before the event is sent, so that the restored tree starts with the right count and
    // CatchUp has nothing to replay.
    fsm_->Set("FruitCount", info_.numFruits);
    Play("SaveRestore");
}

void FruitTreeActor::UpdateState(FruitTreeInfo info) {
    info_ = std::move(info);
    // One routine at a time. An update that comes while it runs only changes info_, which the loop
    // reads anew on each round.
    if (fsm_ && info_.unlocked && !std::exchange(isCatchingUp_, true)) StartRoutine(CatchUp());
}

bool FruitTreeActor::IsBusy() const { return !fsm_ || fsm_->Get("Busy").To<bool>(); }
int FruitTreeActor::ShownFruits() const { return fsm_->Get("FruitCount").To<int>(); }

float FruitTreeActor::Height() const {
    const auto model = GetObject().GetBelow<FruitTreeModel>(Among::All);
    return model ? model->Height(/*isGrown=*/info_.unlocked) : 0;
}

void FruitTreeActor::Play(std::string_view event) {
    // Busy is set before the event goes out; if the machine finished at once, setting it
    // afterwards would leave it on and CatchUp waiting. Nothing in the actor clears it.
    fsm_->Set("Busy", true);
    fsm_->Send(event);
}

Routine FruitTreeActor::CatchUp() {
    // A new tree with 2 fruits plays PlantTree, AddFruit, AddFruit. One that shows 5 and should
    // have 2 plays CollectFruits once, with a CollectDelta of 3.
    while (!isShownPlanted_ || ShownFruits() != info_.numFruits) {
        if (IsBusy()) {
            co_await NextFrame();
        } else if (!std::exchange(isShownPlanted_, true)) {
            Play("PlantTree");
        } else {
            const int surplus = ShownFruits() - info_.numFruits;
            fsm_->Set("CollectDelta", std::max(0, surplus));
            Play(surplus > 0 ? "CollectFruits" : "AddFruit");
        }
    }
    isCatchingUp_ = false;
}

void FruitTreeActor::SetSelection(bool selected) {
    // The cursor comes from a shared provider, so it goes back to its own parent first, even if
    // this tree is selected again.
    if (const Handle cursor = std::exchange(assignedCursor_, nullptr)) {
        if (const auto home = cursor->Get<RememberParent>()) home->ResetParent();
        cursor->SetActive(false);
    }
    if (OverheadUIIcon* const icon = GetOverheadUIIcon()) icon->frontIcon = selected;
    if (!selected) return;

    Sound::VisitorSelect();
    assignedCursor_ = sharedDataProvider_->GetCursorObject(*this);
    AssignChildObject(assignedCursor_.Get(), KeepPlace::Local);
    if (assignedCursor_) assignedCursor_->SetActive(true);
}

// ----------------------------------------------------------------------------------------------------------- the model

void FruitTreeModel::OnWake() { GetObject().Add<StateMachine>().Run(machine(), ReadMachine(machine())); }

float FruitTreeModel::Height(bool isGrown) const {
    // The bounds are those of the unscaled model, so a young tree needs the same factor that Reset
    // gives its transform.
    return GetObject().Get<ModelInstance>()->GetModel()->bounds.most.y * (isGrown ? 1 : youngScale());
}

int FruitTreeModel::Reset(std::string tree, std::string fruit) {
    auto& model = *GetObject().Get<ModelInstance>();
    model.recipe.Set(std::move(tree));
    // Must come before Show, which goes through the parts of the current model.
    model.Refresh();
    fruitRecipe_ = std::move(fruit);
    GetTransform().SetLocalScale(youngScale());
    return Show(0);
}

int FruitTreeModel::Restore(int fruits) {
    GetTransform().SetLocalScale(1);
    return Show(fruits);
}

int FruitTreeModel::Plant(float seconds) {
    ScaleTo(GetObject(), 1, seconds).With(Ease::OutBack);
    return shown_;
}

int FruitTreeModel::Grow(float seconds) {
    Shake(seconds);
    return Show(shown_ + 1);
}

int FruitTreeModel::Drop(int fruits, float seconds) {
    Shake(seconds);
    // No more copies fall than the model has parts, but the count still drops by the full number.
    // With 4 falling, they are turned by 0, 90, 180 and 270 degrees; with none, the loop and its
    // division are skipped.
    const int falling = std::min(fruits, static_cast<int>(GetObject().Get<ModelInstance>()->GetModel()->parts.size()));
    for (int each = 0; each < falling; ++each)
        LetFall(360.0f * static_cast<float>(each) / static_cast<float>(falling), seconds);
    return Show(shown_ - fruits);
}

int FruitTreeModel::Show(int fruits) {
    constexpr std::string_view prefix = "fruit_";
    auto& model = *GetObject().Get<ModelInstance>();
    int place = 0;
    // With 5 fruit parts and 3 fruits, places 0 to 2 stay visible and 3 and 4 are hidden. If there
    // are more fruits than parts, all parts show and shown_ still keeps the true number.
    for (const auto recipe = model.GetModel(); const ModelPart& part : recipe->parts)
        if (part.name.starts_with(prefix)) model.Hide(part.name, place++ >= fruits);
    return shown_ = fruits;
}

void FruitTreeModel::Shake(float seconds) { PunchScale(GetObject(), shake(), seconds, /*swings=*/4); }

void FruitTreeModel::LetFall(float degrees, float seconds) const {
    // The copy hangs on the tree's parent, so the scaling and shaking of the tree do not move it.
    SceneObject& fruit = World::Copy(*fallingFruit(), GetObject().Parent(), [this](SceneObject& copy) {
        copy.Get<ModelInstance>()->recipe.Set(fruitRecipe_);
    });
    fruit.transform.SetLocalPosition(TurnOf({0, degrees, 0}) * fruit.transform.LocalPosition());
    // The fall takes the given seconds and the shrinking half as long again: 2 seconds make 3 in
    // all. Destroying comes last, since both movements need the object.
    Sequence(&fruit)
        .Add(MoveLocalAxisTo(fruit, 1, 0, seconds).With(Ease::OutBounce))
        .Add(ScaleTo(fruit, 0, seconds / 2).With(Ease::InBack))
        .Add([&fruit] { fruit.Destroy(); });
}

}
