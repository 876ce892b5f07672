/*
 * Names the saved fields of a placement and turns its heading into a yaw and back, by fixed
 * tables.
 */
#include "game/gym/grid/PlacementInRoom.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void PlacementInRoom::Describe(RecordType& record) {
    record.Field("Position", &PlacementInRoom::position);
    record.Field("Heading", &PlacementInRoom::heading);
}

std::string PlacementInRoom::ToString() const { return Format("{0} ({1})", position.ToString(), heading); }

float PlacementInRoom::GetHeadingDegrees(bool invert) const {
    constexpr float degrees[] = {180, 90, 0, 270}, inverted[] = {180, 270, 0, 90};
    return heading < 0 || heading > 3 ? 0 : (invert ? inverted : degrees)[heading];
}

// Undoes the table that is not inverted. The comparison is exact, so 360 or -90 gives 0.
int PlacementInRoom::GetHeadingFromDegrees(float degrees) {
    return degrees == 0 ? 2 : degrees == 90 ? 1 : degrees == 270 ? 3 : 0;
}

}
