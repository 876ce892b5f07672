/*
 * Ties the fields of surface and shadow styles to their names in files, and converts fills, radii
 * and borders from and to Json. Reading accepts short forms, and writing returns to the short form
 * where one says the same.
 */
#include "engine/interface/SurfaceStyle.h"

#include "engine/values/Numbers.h"

namespace engine {

float Radius::In(float width, float height) const {
    const float smaller = std::min(width, height);
    // In a box of 200 by 40, a part of 0.3 gives 12, and a fixed 50 is cut to 20, half the smaller
    // side. The inner max keeps the upper limit from falling below 0 for a negative size, which
    // clamp does not allow.
    return std::clamp(isPart ? value * smaller : value, 0.0f, std::max(smaller / 2, 0.0f));
}

void ShadowStyle::Describe(RecordType& record) {
    record.Field("y", &ShadowStyle::down);
    record.Field("blur", &ShadowStyle::blur);
    record.Field("color", &ShadowStyle::color);
}

void SurfaceStyle::Describe(RecordType& record) {
    record.Field("radius", &SurfaceStyle::radius);
    record.Field("fill", &SurfaceStyle::fill);
    record.Field("border", &SurfaceStyle::border);
    record.Field("lip", &SurfaceStyle::lip);
    record.Field("shadow", &SurfaceStyle::shadow);
    record.Field("rays", &SurfaceStyle::rays);
    record.Field("tail", &SurfaceStyle::tail);
    record.Field("height", &SurfaceStyle::height);
    record.Field("size", &SurfaceStyle::size);
    record.Field("min_width", &SurfaceStyle::leastWidth);
    record.Field("pad", &SurfaceStyle::pad);
}

void Converter<Fill>::Read(const Json& from, Fill& into, Reading&) {
    const bool isPair = from.Size() == 2 && from[0].IsText() && from[1].IsText();
    if (!isPair && !from.IsText()) Unexpected(from, "a colour or [top, bottom]");
    // A single colour becomes both ends, so a plain fill is a pair of equals, which is how Write
    // knows it again.
    into = isPair ? Fill{from[0].Text(), from[1].Text()} : Fill{from.Text(), from.Text()};
}
Json Converter<Fill>::Write(const Fill& value, Writing&) {
    if (value.top == value.low) return value.top;
    return Json::List({value.top, value.low});
}

void Converter<Radius>::Read(const Json& from, Radius& into, Reading&) {
    std::string_view text = from.Text();
    const bool isPart = text.ends_with('%');
    if (isPart) text.remove_suffix(text.ends_with(" %") ? 2 : 1);
    const auto part = isPart ? ParseNumber<float>(text) : std::nullopt;
    // A text that ends in the sign but holds no number fails here too, since it is no number
    // itself.
    if (!part && !from.IsNumber()) Unexpected(from, "a number or \"30 %\"");
    into = part ? Radius{*part / 100, true} : Radius{from.Float(), false};
}
Json Converter<Radius>::Write(const Radius& value, Writing&) {
    if (!value.isPart) return value.value;
    // The blank before the sign is one that Read takes off again: 0.25 is written as "25 %" and
    // read back as 0.25.
    return Format("{0} %", value.value * 100);
}

void Converter<Border>::Read(const Json& from, Border& into, Reading&) {
    if (!from[0].IsNumber() || !from[1].IsText()) Unexpected(from, "[width, colour]");
    into = {from[0].Float(), from[1].Text()};
}
Json Converter<Border>::Write(const Border& value, Writing&) { return Json::List({value.width, value.color}); }

}
