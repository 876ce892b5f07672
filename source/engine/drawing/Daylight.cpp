/*
 * Turns one variant of the light file into a Daylight. Colour texts become linear colours, those
 * of sun, sky, ground and room times their power. What the file leaves out gets a default, either
 * here or from Daylight itself.
 */
#include "engine/drawing/Daylight.h"

#include "engine/Log.h"
#include "engine/drawing/Palette.h"
#include "engine/records/Json.h"
#include "engine/values/Color.h"

namespace engine {

namespace {
Vector3 ColorOf(const Json& text) { return Palette::Linear(Color::Parse(text.Text()).value_or(Color())); }
Vector3 Lit(const Json& source) { return ColorOf(source["color"]) * source["power"].Float(1); }
}

Daylight Daylight::Read(const Json& file, std::string_view name) {
    const Json& variants = file["variants"];
    const Json* found = variants.Find(name);
    if (!found) Log::Warning("[Drawing] the light {0} is not in light.json", name);
    // Without variants there is no first one to fall back on, so the defaults of Daylight serve.
    if (!found && variants.Size() == 0) return {};
    const Json& variant = found ? *found : variants.Members().front().second;

    const Json &sun = variant["sun"], &room = variant["room"], &lamps = variant["lamps"], &fog = variant["fog"];
    Daylight light;
    // Light travels along the turned +z, so the way to the sun is the opposite.
    light.toSun = -(TurnOf({sun["pitch"].Float(50), sun["yaw"].Float(), 0}) * Vector3(0, 0, 1));
    light.sun = Lit(sun);
    light.sky = Lit(variant["sky"]);
    light.ground = Lit(variant["ground"]);
    light.room = Lit(room);
    light.outside = room["outside"].Float(1);
    light.lamps = ColorOf(lamps["color"]);
    light.lampPower = lamps["power"].Float();
    const Color lamp = Color::Parse(lamps["color"].Text()).value_or(Color());
    // The lamp's own colour is squared here: a red of 0.5 at power 1 gives 0.25 * 0.6 = 0.15.
    light.pools =
        Vector3(lamp.red * lamp.red, lamp.green * lamp.green, lamp.blue * lamp.blue) * (0.6f * light.lampPower);
    light.softness = variant["softness"].Float(light.softness);
    light.contact = variant["contact"].Float(light.contact);
    light.contactSpread = variant["contact_spread"].Float(light.contactSpread);
    light.mist = ColorOf(fog["color"]);
    light.mistFrom = fog["from"].Float(light.mistFrom);
    light.mistTo = fog["to"].Float(light.mistTo);
    light.skyTop = ColorOf(variant["sky_top"]);
    light.skyLow = ColorOf(variant["sky_low"]);
    return light;
}

}
