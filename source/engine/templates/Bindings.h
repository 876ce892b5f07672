/*  What ties an object to view models and to other objects, as its template says. Each entry serves one member of the
    object, such as "text", or one setting of a component beside this one.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/records/RecordType.h"

namespace engine {

struct Binding {
    static constexpr int ofObject = -1;

    std::string member;            /* "text", "active", "press"; a setting's name */
    int component = ofObject;      /* the place on the object of the component that has the setting */
    std::vector<std::string> from; /* paths in the view model: "A.B", "^.Name" */
    std::string format;            /* puts their values together: "={0} / {1}", or a key of the localisation */
    bool isTwoWay = false;
    bool isPolled = false; /* read every frame */
    bool isNegated = false;
    Json is;  /* true for this value, or one of a list */
    Json map; /* from values to others; "*" is for the rest */

    std::string call; /* events only: an operation of the view model */
    Json with;        /* and its constant */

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

class Bindings : public Component {
public:
    static constexpr bool onlyOne = true;

    /*  Shared by all copies.  */
    Setting<std::shared_ptr<const std::vector<Binding>>> bind{this, "bind"};
    Setting<std::vector<WiredCall>> wire{this, "wire"};
};

}
