/*
 * Reads the settings of the gym's camera from the "camera" part of the world/estate record, afresh
 * at each call of Load, into a plain struct that the caller owns.
 */
#include "game/gym/camera/CameraSettings.h"

#include "engine/files/Resources.h"
#include "engine/records/Convert.h"

namespace Quillfen::Liftora {

namespace {
// ReadJson writes into an existing value; wrapped like this, vectors and lists of points can stand
// in the initializer below.
template <class T> T CameraValue(const Json& from) {
    T value{};
    ReadJson(from, value);
    return value;
}
}

CameraSettings CameraSettings::Load() {
    const auto estate = Resources::Load<Json>("world/estate");
    if (!estate) throw std::runtime_error("look/world/estate.json is missing");
    const Json& from = (*estate)["camera"];
    // Designated initializers must follow the order in which the struct declares its fields; a
    // field left out here silently keeps its default.
    return {.lookAt = CameraValue<Vector3>(from["look_at"]),
            .yaw = from["yaw"].Float(),
            .fieldOfView = from["fov"].Float(),
            .startZoom = from["start_zoom"].Float(),
            .cameraOrigin = CameraValue<Vector3>(from["center"]),
            .cameraMovementRadius = from["radius"].Float(),
            .moveMultiplier = from["moveMultiplier"].Float(),
            .smoothness = from["smoothness"].Float(),
            .moveThreshold = from["moveThreshold"].Float(),
            .centrationRadius = from["centrationRadius"].Float(),
            .panelHeight = from["panel_height"].Float(),
            .zoomDistanceCurve = Curve(CameraValue<std::vector<Vector2>>(from["distance"])),
            .zoomRotationCurve = Curve(CameraValue<std::vector<Vector2>>(from["pitch"])),
            .zoomMultiplier = from["zoomMultiplier"].Float(),
            .pinchThreshold = from["pinchThreshold"].Float(),
            .twistThreshold = from["twistThreshold"].Float(),
            .rotationSpeed = from["rotationSpeed"].Float(),
            .distanceToEnableGlobalView = from["global_view_from"].Float()};
}

}
