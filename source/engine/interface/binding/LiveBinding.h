/*  A binding of one object while it is shown: reads from the view model and hands on, writes back where it goes both ways. */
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
    /*  The object has changed the member that it serves.  */
    void WriteBack();

    /*  The step of the frame: whatever changes without notice is read, and after a change of the language all formats.  */
    static void Poll();

private:
    void FindTarget();
    void OnPathChanged(const ListChange* change) override;
    void Update();
    Value ReadOne();
    bool HasChangedUnsaid();
    std::string InFormat();
    void Put(const Value& value, bool isWritten);
    void SayLost(const BindingPath& path, const PathStart::From& from) const;
    void Fault(std::string_view what);

    const Binding* binding_ = nullptr;
    SceneObject* object_ = nullptr;
    std::unique_ptr<BoundPath[]> paths_;

    // Where it leads: one of these, or the object itself.
    std::array<SettingMember*, 2> settings_{}; /* a widget's text and icon may share one member */
    PropertyMember* property_ = nullptr;
    const Operation* operation_ = nullptr;
    CellList* cells_ = nullptr;

    bool isOn_ = false;
    bool isPutting_ = false; /* what the object tells now is its own echo */
    bool hasFailed_ = false;
};

}
