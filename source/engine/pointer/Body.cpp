/*
 * Turns a BodyShape into JSON and back. Read picks the kind by the first shape key that it finds,
 * and Write puts out that same key with the place and, if set, the trigger.
 */
#include "engine/pointer/Body.h"

namespace engine {

void Converter<BodyShape>::Read(const Json& from, BodyShape& into, Reading& reading) {
    using Kind = BodyShape::Kind;
    // Starts from the defaults, so that nothing of an earlier shape stays. For "recipe" they are
    // the whole answer, as Kind::Model is the default kind.
    into = {};
    if (from.Text() == "recipe") return;
    reading.Member(from, "at", into.at);
    reading.Member(from, "trigger", into.isTrigger);
    if (from.Has("box")) {
        into.kind = Kind::Box;
        reading.Member(from, "box", into.size);
    } else if (from.Has("ball")) {
        into.kind = Kind::Ball;
        reading.Member(from, "ball", into.size.x);
    } else if (from.Has("capsule")) {
        Vector2 size{0};
        into.kind = Kind::Capsule;
        reading.Member(from, "capsule", size);
        into.size = {size, 0};
    } else {
        Unexpected(from, "\"box\", \"ball\", \"capsule\" or \"recipe\"");
    }
}

Json Converter<BodyShape>::Write(const BodyShape& value, Writing& writing) {
    if (value.kind == BodyShape::Kind::Model) return "recipe";
    Json written = Json::Map();
    if (value.kind == BodyShape::Kind::Box) written.Set("box", writing.Write(value.size));
    if (value.kind == BodyShape::Kind::Ball) written.Set("ball", value.size.x);
    if (value.kind == BodyShape::Kind::Capsule) written.Set("capsule", writing.Write(Vector2(value.size)));
    written.Set("at", writing.Write(value.at));
    if (value.isTrigger) written.Set("trigger", true);
    return written;
}

}
