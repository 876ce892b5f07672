/*  A serialized field of a component, set by the author of a scene or template. Read it by calling it:

        class CameraController : public Component {
            Setting<float> maxZoom{this, "maxZoom", 1};
            Setting<Handle<SceneObject>> target{this, "target"};      // "@Panel/List" in the file
            Setting<std::vector<Handle<Button>>> tabs{this, "tabs"};

    Anything that can be read from a document can be a setting, described records and lists of them too.  */
#pragma once

#include "engine/objects/Copies.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Value.h"

namespace engine {

/*  Resolves a reference in a file ("@Panel/List") to its object. It is given to the
    serializer that reads the settings.  */
class ObjectFinder {
public:
    virtual ~ObjectFinder() = default;
    /*  Throws JsonError if there is no such object.  */
    virtual SceneObject& Find(const Json& from) = 0;
};

class SettingMember : public Member {
public:
    static constexpr Kind kind = Kind::Setting;

    std::string_view Name() const { return name_; }
    /*  Throws JsonError. References to objects need a serializer that was given an ObjectFinder.  */
    virtual void Read(const Json& from, const Serializer& serializer = Serializer::Plain()) = 0;
    /*  Bindings assign through these: a run-time value, or one in the form of files. Both
        throw JsonError for a wrong type.  */
    virtual void Take(const Value& value) = 0;
    virtual void TakeWritten(const Json& value) { Read(value); }
    virtual Json Write() const = 0;
    virtual void CopyFrom(const SettingMember& other, const Copies& copies) = 0;

protected:
    SettingMember(Object* owner, std::string_view name)
        : Member(owner, kind)
        , name_(name) {}

private:
    std::string_view name_;
};

/*  Converts a value to T. If T is a handle to a component and the value is a scene object,
    takes that object's component.  */
template <class T> T ValueAs(const Value& value) {
    T direct = value.To<T>();
    if constexpr (IsHandle<T>::value && !std::same_as<T, Handle<SceneObject>>) {
        const auto* const object = direct ? nullptr : dynamic_cast<SceneObject*>(value.GetObject());
        if (object) return object->template Get<typename IsHandle<T>::Target>();
    }
    return direct;
}

/*  Points the handles inside a value at their copies after cloning. A record that
    holds handles needs its own Remap.  */
template <class T> void Remap(T& value, const Copies& copies) {
    if constexpr (requires { value.Remap(copies); }) value.Remap(copies);
}
template <class T> void Remap(Handle<T>& value, const Copies& copies) { value = copies.Of(value); }
template <class T> void Remap(std::vector<T>& values, const Copies& copies) {
    for (T& value : values) Remap(value, copies);
}

template <class T> class Setting : public SettingMember {
public:
    Setting(Object* owner, std::string_view name, T value = T())
        : SettingMember(owner, name)
        , value_(std::move(value)) {}

    const T& operator()() const { return value_; }
    void Set(T value) { value_ = std::move(value); }

    void Read(const Json& from, const Serializer& serializer = Serializer::Plain()) override {
        serializer.Read(from, value_);
    }
    void Take(const Value& value) override { value_ = ValueAs<T>(value); }
    Json Write() const override { return WriteJson(value_); }
    void CopyFrom(const SettingMember& other, const Copies& copies) override {
        value_ = static_cast<const Setting&>(other).value_;
        Remap(value_, copies);
    }

private:
    T value_;
};

template <class T> struct Converter<Handle<T>> {
    static void Read(const Json& from, Handle<T>& into, Reading& reading) {
        into = nullptr;
        if (from.IsNull()) return;
        SceneObject& object = reading.Get<ObjectFinder>().Find(from);
        if constexpr (std::same_as<T, SceneObject>)
            into = &object;
        else
            into = object.Get<T>();
        constexpr std::string_view name = TypeName<T>();
        if (!into) throw JsonError(object.Path() + " has no " + std::string(name.substr(name.rfind(':') + 1)));
    }
    static Json Write(const Handle<T>&, Writing&) { return nullptr; }
};

/*  Finds an object's setting by name; null if it has none.  */
SettingMember* FindSetting(const Object& object, std::string_view name);
/*  Copies all settings between two objects of the same class.  */
void CopySettings(const Object& from, const Object& to, const Copies& copies);

}
