/*
 * Reads and writes the names of eases and ties the keys of a movement in files to its fields.
 */
#include "engine/interface/MotionStyle.h"

namespace engine {

void Converter<EaseName>::Read(const Json& from, EaseName& into, Reading&) {
    std::string name = from.Text();
    // Names in the enumeration have no hyphens, so "out-quad" is looked up as "outquad".
    std::erase(name, '-');
    const auto ease = EnumerationOf<Ease>().Find(name, true);
    if (!ease) Unexpected(from, "an ease, such as \"out-back\"");
    into.ease = static_cast<Ease>(*ease);
}
// Puts no hyphens back, and Read does without them.
Json Converter<EaseName>::Write(const EaseName& value, Writing&) { return NameOf(value.ease); }

// Keys may differ from members, as "move_up" fills up; existing files depend on the keys.
void MotionStyle::Describe(RecordType& record) {
    record.Field("time", &MotionStyle::time);
    record.Field("ease", &MotionStyle::ease);
    record.Field("loop", &MotionStyle::loops);
    record.Field("scale", &MotionStyle::scale);
    record.Field("move_up", &MotionStyle::up);
    record.Field("move_down", &MotionStyle::down);
    record.Field("spin", &MotionStyle::spin);
    record.Field("entrance", &MotionStyle::isEntrance);
    record.Field("appear_after", &MotionStyle::appearsAfter);
    record.Field("pieces", &MotionStyle::pieces);
    record.Field("fall", &MotionStyle::fall);
    record.Field("size", &MotionStyle::size);
    record.Field("colors", &MotionStyle::colors);
}

}
