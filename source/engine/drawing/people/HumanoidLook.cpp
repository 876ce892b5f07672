/*
 * Ties the fields of a look to the names they have in records; KnownPerson takes over this list
 * and adds its own field.
 */
#include "engine/drawing/people/HumanoidLook.h"

#include "engine/records/RecordType.h"

namespace engine {

void HumanoidLook::Describe(RecordType& record) {
    record.Field("gender", &HumanoidLook::gender);
    record.Field("race", &HumanoidLook::race);
    record.Field("mood", &HumanoidLook::mood);
    record.Field("bodyType", &HumanoidLook::bodyType);
    record.Field("head", &HumanoidLook::head);
    record.Field("torso", &HumanoidLook::torso);
    record.Field("legs", &HumanoidLook::legs);
}

}
