/*  A value that the author of a scene or template gives to a component. Read it like a function:

        class CameraController : public Component {
            Setting<float> maxZoom{this, "maxZoom", 1};
            Setting<Handle<SceneObject>> target{this, "target"};      // "@Panel/List" in the file
            Setting<std::vector<Handle<Button>>> tabs{this, "tabs"};

    Anything that can be read from a document can be a setting, described records and lists of them too.  */
#pragma once

#include "engine/objects/Copies.h"
#include "engine/objects/SceneObject.h"
#include "engine/records/Convert.h"

namespace engine {

/*  Leads from a path in a file to the object that it means, while settings are read.  */
class ObjectFinder {
public:
    using Find = std::function<SceneObject*(std::string_view path)>;
    explicit ObjectFinder(Find find);
    ~ObjectFinder();
    /*  Throws JsonError for a text that is no path, or leads nowhere.  */
    static SceneObject* Object(const Json& from);

private:
    Find find_;
    ObjectFinder* outer_;
};

class SettingMember : public Member {
public:
    static constexpr Kind kind = Kind::Setting;

    std::string_view Name() const { return name_; }
    virtual void Read(const Json& from) = 0;
    virtual Json Write() const = 0;
    virtual void CopyFrom(const SettingMember& other, const Copies& copies) = 0;

protected:
    SettingMember(Object* owner, std::string_view name)
        : Member(owner, kind)
        , name_(name) {}

private:
    std::string_view name_;
};

/*  References inside a value after a copy; a record that holds handles brings a Remap of its own.  */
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

    void Read(const Json& from) override { ReadJson(from, value_); }
    Json Write() const override { return WriteJson(value_); }
    void CopyFrom(const SettingMember& other, const Copies& copies) override {
        value_ = static_cast<const Setting&>(other).value_;
        Remap(value_, copies);
    }

private:
    T value_;
};

template <class T> struct Converter<Handle<T>> {
    static void Read(const Json& from, Handle<T>& into, Reading&) {
        SceneObject* const object = ObjectFinder::Object(from);
        if constexpr (std::same_as<T, SceneObject>)
            into = object;
        else
            into = object ? object->Get<T>() : nullptr;
    }
    static Json Write(const Handle<T>&, Writing&) { return nullptr; }
};

/*  The setting of an object by its name; none when it has none.  */
SettingMember* FindSetting(const Object& object, std::string_view name);
/*  From one object to another of the same class.  */
void CopySettings(const Object& from, const Object& to, const Copies& copies);

}
