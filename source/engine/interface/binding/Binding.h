/*  The data bindings and wired events of an object, as its template describes them.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/objects/Value.h"
#include "engine/records/RecordType.h"

namespace engine {

/*  "A.B.C" from the nearest view model, "^.Name" from one further out.  */
struct BindingPath {
    uint8_t out = 0;
    std::vector<std::string> names; /* none: the view model itself */
};
template <> struct Converter<BindingPath> {
    static void Read(const Json& from, BindingPath& into, Reading&);
    static Json Write(const BindingPath& value, Writing&);
};

/*  Serves one member of an object, such as "text", or one setting of a component beside it.  */
struct Binding {
    static constexpr int ofObject = -1;

    std::string member;            /* "text", "active", "press"; a setting's name */
    int component = ofObject;      /* the place on the object of the component that has the setting */
    std::vector<BindingPath> from; /* members of the view model */
    std::string format;            /* puts their values together: "={0} / {1}", or a key of the localisation */
    bool isTwoWay = false;
    bool isPolled = false; /* read every frame */
    bool isNegated = false;
    Json is;  /* true for this value, or one of a list */
    Json map; /* from values to others; "*" is for the rest */

    BindingPath call; /* events only: an operation of the view model */
    Json with;        /* the constant that the operation gets */

    mutable bool isLost = false; /* no view model has it, and the log has said so */

    bool IsCall() const { return !call.names.empty(); }
    bool IsMapped() const { return !map.IsNull(); }
    /*  Applies "map", "is" and "not" to a value of the view model.  */
    Value Turned(Value value) const;
    std::string InFormat(const std::vector<std::string>& texts) const;
    static void Describe(RecordType& record);
};

/*  An event that calls an operation of a component in the same template.  */
struct WiredCall {
    std::string event; /* "press", or an event of a component here, else of the nearest view model */
    Handle<SceneObject> target;
    std::string operation;
    Json with;

    void Remap(const Copies& copies) { engine::Remap(target, copies); }
    static void Describe(RecordType& record);
};

}
