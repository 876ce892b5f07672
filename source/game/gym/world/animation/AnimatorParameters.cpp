/*
 * Writes numbers into animator parameters, from components and from animator states. The
 * components go through AnimatorParameterComponent, which finds the animator and addresses the
 * parameter by the hash of its name. The state behaviours run their enter, step and exit hooks
 * through one method with a flag that says whether that moment is wanted, and look parameters up
 * by name where they need the kind.
 */
#include "game/gym/world/animation/AnimatorParameters.h"

#include "engine/objects/SceneObject.h"
#include "engine/pointer/Collider.h"
#include "engine/values/Random.h"

namespace Quillfen::Liftora {

namespace {
using ParameterKind = AnimationParameter::Kind;

// The pointer leads into the animator's own list, so it is for use at once and not for keeping. An
// unknown name gives null.
const AnimationParameter* FindParameter(const Animator& animator, std::string_view name) {
    const auto found = std::ranges::find(animator.Parameters(), name, &AnimationParameter::name);
    return found == animator.Parameters().end() ? nullptr : &*found;
}
}

Animator* AnimatorParameterComponent::FindAnimator() const {
    // An animator set by hand wins over the one on the same object; with neither, Set does nothing
    // and Get gives 0.
    return animator() ? animator().Get() : GetObject().Get<Animator>();
}

void AnimatorParameterComponent::Set(float value) const {
    if (Animator* const target = FindAnimator()) target->Set(HashOf(parameterName()), value);
}

float AnimatorParameterComponent::Get() const {
    const Animator* const target = FindAnimator();
    return target ? target->Get(HashOf(parameterName())) : 0;
}

void TriggerSetAnimatorParameter::OnTriggerEnter(Collider& collider) {
    enteredColliders_.emplace_back(&collider);
    // Only the first collider to come in writes the value; more of them merely lengthen the list.
    if (enteredColliders_.size() == 1) Set(valueOnEnter());
}

void TriggerSetAnimatorParameter::Forget(const Collider* collider) {
    // A handle to a destroyed collider reads as null, so Forget(nullptr) sweeps those out.
    const size_t gone =
        std::erase_if(enteredColliders_, [collider](const Handle<Collider>& each) { return each.Get() == collider; });
    // OnUpdate comes here every frame. Without the test of gone, an empty volume would write the
    // exit value each time and override whatever else sets the parameter.
    if (gone > 0 && enteredColliders_.empty()) Set(valueOnExit());
}

void ParameterRandomizerStateBehaviour::GenerateIf(bool isWanted, Animator& animator) const {
    // An empty or reversed range draws nothing, and that holds for flags and triggers too, though
    // they do not use the range.
    const AnimationParameter* const parameter =
        isWanted && min() < max() ? FindParameter(animator, parameterName()) : nullptr;
    if (!parameter) return;
    Random& random = Random::Shared();
    switch (parameter->kind) {
    case ParameterKind::Number: return animator.Set(parameter->id, random.Between(min(), max()));
    // The upper bound of Whole is exclusive, hence the 1 added: from 1 to 3 it draws 1, 2 or 3.
    // Fractions are cut off first.
    case ParameterKind::Whole: return animator.Set(parameter->id, float(random.Whole(int(min()), int(max()) + 1)));
    default: return animator.Set(parameter->id, float(random.Whole(0, 2)));
    }
}

void SetParameterStateBehaviour::PropagateIf(bool isWanted, const Animator& own) const {
    if (!isWanted) return;
    float number = value();
    if (!otherParameter().empty()) {
        const AnimationParameter* const other = FindParameter(own, otherParameter());
        // A missing source parameter, or a trigger, which has no lasting value to copy, cancels
        // the whole action; the fixed value does not step in.
        if (!other || other->kind == ParameterKind::Trigger) return;
        number = own.Get(other->id);
    }

    const SceneObject& object = own.GetObject();
    // The own object is set directly, so objectPath does not filter it and it needs no parent.
    if (setFor() == SetOn::Self || setFor() == SetOn::SelfAndSiblings) SetOnObject(object, number);
    if (setFor() == SetOn::Childs || setFor() == SetOn::ChildsTree) SetOnChildren(object, objectPath(), number);
    // What follows goes through the parent, which an object at the root lacks.
    if (!object.Parent()) return;
    if (setFor() == SetOn::Parent) SetOnObject(*object.Parent(), number);
    if (setFor() == SetOn::Siblings || setFor() == SetOn::SelfAndSiblings)
        SetOnChildren(*object.Parent(), objectPath(), number);
}

// Takes one name off the path for each level. For ChildsTree, "A/B" goes into the children named A
// and sets those named B beneath them. An empty path matches every child, and with ChildsTree goes
// down through the whole tree.
void SetParameterStateBehaviour::SetOnChildren(const SceneObject& parent, std::string_view path, float number) const {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash), rest = slash == path.npos ? "" : path.substr(slash + 1);
    for (const SceneObject* child : parent.Children()) {
        if (!path.empty() && child->Name() != name) continue;
        // A path with names left over has not reached its objects yet. Outside ChildsTree nothing
        // goes deeper, so there a path of two names sets nothing.
        if (rest.empty()) SetOnObject(*child, number);
        if (setFor() == SetOn::ChildsTree && (path.empty() || !rest.empty())) SetOnChildren(*child, rest, number);
    }
}

void SetParameterStateBehaviour::SetOnObject(const SceneObject& object, float number) const {
    // Objects without an animator are passed over.
    if (Animator* const animator = object.Get<Animator>()) animator->Set(HashOf(parameterName()), number);
}

}
