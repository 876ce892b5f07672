/*
 * Binds the names that a record uses to the fields of a PersonLook; a name changed here no longer
 * matches records written with the old one.
 */
#include "engine/drawing/people/PersonLook.h"

#include "engine/records/RecordType.h"

namespace engine {

void PersonLook::Describe(RecordType& record) {
    record.Field("gender", &PersonLook::gender);
    record.Field("race", &PersonLook::race);
    record.Field("mood", &PersonLook::mood);
    record.Field("bodyType", &PersonLook::bodyType);
    record.Field("head", &PersonLook::head);
    record.Field("torso", &PersonLook::torso);
    record.Field("legs", &PersonLook::legs);
}

}
