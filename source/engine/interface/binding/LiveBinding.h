/*  A binding of one object while it is shown: reads from the view model and hands on,
    writes back where it goes both ways.  */
#pragma once

#include "engine/interface/binding/BoundPath.h"

namespace engine {

class CellList;
class Operation;

class LiveBinding final : private BoundPath::Owner {
public:
    LiveBinding() = default;
    ~LiveBinding() { Stop(); }

    /*  Reads everything anew, and from now on whenever it changes.  */
    void Start(const Binding& binding, SceneObject& object);
    void Stop();
    /*  The widget has changed the bound member; a two-way binding hands that to the view model.  */
    void WriteBack();

    /*  The step of the frame: reads the polled bindings, and all formatted ones after a change of language.  */
    static void Poll();

private:
    void FindTarget();
    void FindComponentMember();
    bool IsTargetGone() const;
    void OnPathChanged(const ListChange* change) override;
    void Update();
    Value ReadOne();
    bool HasPolledValueChanged();
    std::string InFormat();
    void Put(const Value& value, bool isWritten);
    void WarnOfLostPath(const BindingPath& path, const PathStart::From& from) const;
    void WarnOnce(std::string_view what);

    const Binding* binding_ = nullptr;
    SceneObject* object_ = nullptr;
    std::unique_ptr<BoundPath[]> paths_;

    // Where it leads: one of these, or the object itself.
    std::array<Handle<const Component>, 2> targets_; /* the components that have these members */
    std::array<SettingMember*, 2> settings_{};       /* a widget's text and icon may share one member */
    PropertyMember* property_ = nullptr;
    const Operation* operation_ = nullptr;
    CellList* cells_ = nullptr;

    bool isOn_ = false;
    bool isPutting_ = false; /* a change that the widget reports now is only an echo */
    bool hasFailed_ = false;
};

}
