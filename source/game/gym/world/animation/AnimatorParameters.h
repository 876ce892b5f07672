/*  Components and state behaviours with which scenes set an animator's parameters without code of their own. An
    animator knows the kind of each parameter, so a value is always a number: 1 and 0 for a flag or a trigger.  */
#pragma once

#include "engine/motion/Animator.h"
#include "engine/objects/Operation.h"
#include "engine/pointer/Colliders.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The base of the components: one parameter of one animator, by default that of the same object.  */
class AnimatorParameterComponent : public Component {
protected:
    void Set(float value) const;
    float Get() const;

private:
    Animator* FindAnimator() const;

    Setting<Handle<Animator>> animator{this, "animator"};
    Setting<std::string> parameterName{this, "parameterName"};
};

/*  Offers the parameter to the wires of a template. Nothing shipped uses it yet.  */
class AnimatorParameterProxy : public AnimatorParameterComponent {
public:
    void SetBoolParameter(bool value) { Set(value); }
    void SetIntParameter(int value) { Set(static_cast<float>(value)); }
    void SetFloatParameter(float value) { Set(value); }
    bool GetBoolParameter() { return Get() != 0; }
    int GetIntParameter() { return static_cast<int>(Get()); }
    float GetFloatParameter() { return Get(); }

private:
    Operation setBool{this, "SetBoolParameter", &AnimatorParameterProxy::SetBoolParameter};
    Operation setTrigger{this, "SetTriggerParameter", &AnimatorParameterProxy::SetBoolParameter};
    Operation setInt{this, "SetIntParameter", &AnimatorParameterProxy::SetIntParameter};
    Operation setFloat{this, "SetFloatParameter", &AnimatorParameterProxy::SetFloatParameter};
    Operation getBool{this, "GetBoolParameter", &AnimatorParameterProxy::GetBoolParameter};
    Operation getInt{this, "GetIntParameter", &AnimatorParameterProxy::GetIntParameter};
    Operation getFloat{this, "GetFloatParameter", &AnimatorParameterProxy::GetFloatParameter};
};

/*  Sets the parameter when it starts, and again whenever it is asked to. Nothing shipped uses it yet.  */
class SetAnimatorParameter : public AnimatorParameterComponent {
public:
    void SetParameter() { Set(value()); }

private:
    void OnStart() override { SetParameter(); }

    Setting<float> value{this, "value"};
    Operation setParameter{this, "SetParameter", &SetAnimatorParameter::SetParameter};
};

/*  Holds the parameter at one value while any collider is inside its object's trigger volume, and else at another.
    Nothing shipped uses it yet.  */
class TriggerSetAnimatorParameter : public AnimatorParameterComponent, public IVolumeListener {
    void OnTriggerEnter(Collider& collider) override;
    void OnTriggerExit(Collider& collider) override { Forget(&collider); }
    void OnUpdate() override { Forget(nullptr); } // a collider that is destroyed inside never leaves
    void Forget(const Collider* collider);

    Setting<float> valueOnEnter{this, "valueOnEnter", 1};
    Setting<float> valueOnExit{this, "valueOnExit", 0};
    std::vector<Handle<Collider>> enteredColliders_;
};

/*  Draws the parameter anew: a number from `min` to `max`, or a flag or trigger by the toss of a coin.
    Nothing shipped uses it yet.  */
class ParameterRandomizerStateBehaviour : public StateBehaviour {
    void OnEnter(Animator& animator, Moment) override { GenerateIf(generateOnEnter(), animator); }
    void OnStep(Animator& animator, Moment) override { GenerateIf(generateOnUpdate(), animator); }
    void OnExit(Animator& animator, Moment) override { GenerateIf(generateOnExit(), animator); }
    void GenerateIf(bool isWanted, Animator& animator) const;

    Setting<std::string> parameterName{this, "parameterName"};
    Setting<bool> generateOnEnter{this, "generateOnEnter", true};
    Setting<bool> generateOnExit{this, "generateOnExit"};
    Setting<bool> generateOnUpdate{this, "generateOnUpdate"};
    Setting<float> min{this, "min", 0};
    Setting<float> max{this, "max", 1};
};

enum class SetOn { Self, Parent, Siblings, SelfAndSiblings, Childs, ChildsTree };

/*  Sets a parameter of this animator or of those of related objects: to a value, or to that of `otherParameter`.
    Nothing shipped uses it yet.  */
class SetParameterStateBehaviour : public StateBehaviour {
    void OnEnter(Animator& animator, Moment) override { PropagateIf(setOnEnter(), animator); }
    void OnStep(Animator& animator, Moment) override { PropagateIf(setOnUpdate(), animator); }
    void OnExit(Animator& animator, Moment) override { PropagateIf(setOnExit(), animator); }
    void PropagateIf(bool isWanted, const Animator& own) const;
    void SetOnChildren(const SceneObject& parent, std::string_view path, float number) const;
    void SetOnObject(const SceneObject& object, float number) const;

    Setting<std::string> parameterName{this, "parameterName"};
    Setting<SetOn> setFor{this, "setFor"};
    Setting<std::string> objectPath{this, "objectPath"}; /* only objects of these names, one name a level */
    Setting<float> value{this, "value"};
    Setting<std::string> otherParameter{this, "otherParameter"};
    Setting<bool> setOnEnter{this, "setOnEnter", true};
    Setting<bool> setOnExit{this, "setOnExit"};
    Setting<bool> setOnUpdate{this, "setOnUpdate"};
};

}
