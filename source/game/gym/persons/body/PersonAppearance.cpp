/*
 * Pairs field names with the members of an appearance and of its body parts.
 */
#include "game/gym/persons/body/PersonAppearance.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void PersonAppearance::BodyPart::Describe(RecordType& record) {
    record.Field("meshIdx", &BodyPart::meshIdx);
    record.Field("clothesIdx", &BodyPart::clothesIdx);
}

void PersonAppearance::Describe(RecordType& record) {
    record.Field("bodyParts", &PersonAppearance::bodyParts);
    // The value given to OmitWhen is also the member's initial value, so a fresh object already
    // holds it; change both together.
    record.Field("gender", &PersonAppearance::gender).OmitWhen(Gender::Female);
    record.Field("race", &PersonAppearance::race);
    record.Field("visibleMood", &PersonAppearance::visibleMood).OmitWhen(VisibleMood::Good);
    record.Field("bodyType", &PersonAppearance::bodyType);
    record.Field("viewType", &PersonAppearance::viewType);
}

}
