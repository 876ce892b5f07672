/*
 * Turns the palette's JSON into linear colours by name, with the number of the finish in w, and
 * converts single colours between the written and the linear form.
 */
#include "engine/drawing/Palette.h"

#include "engine/Log.h"
#include "engine/records/Json.h"

#include <cmath>

namespace engine {

Palette::Palette(const Json& file) {
    for (const auto& [name, value] : file["colors"].Members()) {
        const auto color = Color::Parse(value.Text());
        // A value that cannot be parsed is logged, and its name still gets a colour, the default
        // one.
        if (!color) Log::Warning("[Drawing] the palette's colour {0} is written {1}, not #RRGGBB", name, value.Write());
        colors_.Set(name, Vector4(Linear(color.value_or(Color())), 0));
    }
    static constexpr std::pair<const char*, Finish> finishes[] = {
        {"lamp", Finish::Lamp}, {"glass", Finish::Glass}, {"lacquer", Finish::Lacquer}, {"metal", Finish::Metal}};
    // Needs the colours to be there already: names without one are skipped. A colour listed under
    // two finishes keeps the later of this table.
    for (const auto& [word, finish] : finishes)
        for (const Json& name : file["finishes"][word].Elements())
            if (Vector4* const color = colors_.Find(name.Text())) color->w = static_cast<float>(finish);
}

const Vector4* Palette::Find(std::string_view name) const { return colors_.Find(name); }

float Palette::Linear(float share) {
    // The sRGB curve, straight near black: 0.5 becomes about 0.214.
    return share <= 0.04045f ? share / 12.92f : std::pow((share + 0.055f) / 1.055f, 2.4f);
}
Vector3 Palette::Linear(const Color& color) { return {Linear(color.red), Linear(color.green), Linear(color.blue)}; }

Color Palette::Written(const Vector3& linear) {
    const auto written = [](float share) {
        return share <= 0.0031308f ? share * 12.92f : 1.055f * std::pow(share, 1 / 2.4f) - 0.055f;
    };
    return {written(linear.x), written(linear.y), written(linear.z)};
}

}
