/*  How an InterfaceQuad looks, in the graphics device's own language. Edges are as sharp as pixels allow at every size,
    because all shapes are distances from their edge. A device that draws in software walks every branch for every
    pixel, so it gets a program for each kind: there KIND is a constant.  */
#pragma once

#include <string_view>

namespace engine {

/* The corner comes from gl_VertexID: bit 0 picks left or right, bit 1 lower or upper. The quad
   grows past its half size to leave room for soft edges: a shape by one pixel (half a unit where
   an axis is 2 pixels long), a shadow by three deviations and one unit, an atlas picture by half a
   texel. With half 10 and a part 20 wide, at.x ends at 10.5 and inPage half a texel beyond the
   part. Atlas parts count from their upper edge, so y is flipped. A fade width of 0 gives 1, no
   fade; 5 pixels inside a fade of 10 gives 0.5. */
inline constexpr std::string_view interfaceVertex = R"(
layout(location = 0) in vec4 place;    // middle, half
layout(location = 1) in vec4 axes;     // right, up
layout(location = 2) in vec4 measures; // radius, border, blur, radius of the clip
layout(location = 3) in vec4 clip;
layout(location = 4) in vec4 clipRound;
layout(location = 5) in vec4 top;
layout(location = 6) in vec4 low;
layout(location = 7) in vec4 edge;
layout(location = 8) in vec4 part;
layout(location = 9) in float clipTurn;
layout(location = 10) in vec4 fadeBox;
layout(location = 11) in vec4 fadeWidths; // 255 pixels are 1
layout(location = 12) in uvec2 kind; // kind and layer
uniform mat4 toPicture;

out vec2 at, seen, seenTurned, inPage;
out vec4 inFade;
flat out vec2 half_;
flat out vec4 sizes, box, roundBox, upper, lower, border;
flat out uvec2 what;

void main() {
    half_ = place.zw;
    sizes = measures;
    box = clip;
    roundBox = clipRound;
    upper = top;
    lower = low;
    border = edge;
    what = kind;
    vec2 pixel = vec2(1. / max(length(axes.xy), 1e-4), 1. / max(length(axes.zw), 1e-4));
    vec2 beyond = kind.x == 1u ? vec2(measures.z * 3. + 1.) : kind.x == 0u ? pixel : part.z > 0. ? half_ / part.zw : vec2(0.);
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.;
    at = corner * (half_ + beyond);
    seen = place.xy + axes.xy * at.x + axes.zw * at.y;
    float angle = clipTurn * (6.2831853 / 65536.);
    vec2 way = vec2(cos(angle), sin(angle));
    seenTurned = clipTurn == 0. ? seen : vec2(dot(seen, way), dot(seen, vec2(-way.y, way.x)));
    vec4 fromEdges = vec4(seen - fadeBox.xy, fadeBox.zw - seen);
    inFade = mix(fromEdges / max(fadeWidths * 255., 1.), vec4(1.), equal(fadeWidths, vec4(0.)));
    vec2 inPicture = .5 + .5 * at / half_;
    inPage = kind.x == 4u ? inPicture : part.xy + vec2(inPicture.x, 1. - inPicture.y) * part.zw;
    gl_Position = toPicture * vec4(seen, 0., 1.);
}
)";

/* Colours are multiplied by their alpha first, so coverage, clips and fades scale all four
   channels alike. Coverage is .5 - off / pixel: half on the edge, full from half a pixel inside,
   none from half a pixel outside. A shadow is cut out where its shape stands, sizes.y higher, so
   nothing darkens through a translucent shape. The blur is summed only over rows within three
   deviations that the shape reaches. A group is fetched by gl_FragCoord, so its layer must hold it
   at the same screen pixels. Grain stays within half a colour step and is left out where both
   colours are equal. */
inline constexpr std::string_view interfaceFragment = R"(
precision highp sampler2DArray;
uniform sampler2DArray letters, pictures, groups;
uniform sampler2D own;
in vec2 at, seen, seenTurned, inPage;
in vec4 inFade; // for each edge: 0 on it, 1 where its fade ends
flat in vec2 half_;
flat in vec4 sizes, box, roundBox, upper, lower, border;
flat in uvec2 what;
out vec4 color;
#if !defined(KIND)
#define KIND what.x
#endif

float distanceTo(vec2 p, vec2 halfSize, float radius) {
    vec2 from = abs(p) - halfSize + radius;
    return min(max(from.x, from.y), 0.) + length(max(from, vec2(0.))) - radius;
}
float pixelOf(vec2 p) { // length of a pixel in the units of p
    vec2 x = dFdx(p), y = dFdy(p);
    return max(sqrt(abs(x.x * y.y - x.y * y.x)), 1e-5);
}
vec2 errorFunction(vec2 x) {
    vec2 a = abs(x), r = 1. + a * (.278393 + a * (.230389 + a * (.000972 + a * .078108)));
    r *= r;
    return sign(x) * (1. - 1. / (r * r));
}
// How much of a blurred shape lies here: exact from left to right, in four steps upwards.
float blurred(vec2 p, vec2 halfSize, float radius, float sigma) {
#if defined(SIMPLE)
    return smoothstep(-2.2 * sigma, 2.2 * sigma, -distanceTo(p, halfSize, radius));
#endif
    float from = clamp(-3. * sigma, p.y - halfSize.y, p.y + halfSize.y);
    float to = clamp(3. * sigma, p.y - halfSize.y, p.y + halfSize.y);
    float pace = (to - from) / 4., y = from + pace * .5, sum = 0.;
    for (int i = 0; i < 4; ++i, y += pace) {
        float inCorner = max(abs(p.y - y) - halfSize.y + radius, 0.);
        float wide = halfSize.x - radius + sqrt(max(radius * radius - inCorner * inCorner, 0.));
        vec2 ends = errorFunction((p.x + vec2(-wide, wide)) * (.70710678 / sigma));
        sum += (ends.y - ends.x) * .5 * exp(-.5 * y * y / (sigma * sigma)) * pace;
    }
    return sum * .39894228 / sigma;
}
vec4 multiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }

void main() {
    float pixel = pixelOf(at);
    vec4 fill = mix(multiplied(lower), multiplied(upper), clamp(.5 + .5 * at.y / half_.y, 0., 1.));
    if (KIND == 0u) {
        float off = distanceTo(at, half_, sizes.x);
        if (sizes.y > 0.) {
            vec4 line = multiplied(border) * clamp(.5 + (off + sizes.y) / pixel, 0., 1.);
            fill = fill * (1. - line.a) + line;
        }
        float grain = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(.06711, .00584)))) - .5; // no bands in gradients
        fill.rgb += upper == lower ? 0. : grain / 255. * fill.a;
        color = fill * clamp(.5 - off / pixel, 0., 1.);
    } else if (KIND == 1u) {
        float off = distanceTo(at - vec2(0., sizes.y), half_, sizes.x);
        color = fill * blurred(at, half_, sizes.x, sizes.z) * clamp(.5 + off / pixel, 0., 1.);
    } else if (KIND == 2u) {
        vec2 size = vec2(textureSize(letters, 0).xy);
        color = fill * texture(letters, vec3(inPage / size, float(what.y))).r;
    } else if (KIND == 6u) {
        float near = max(1. - length(at / half_), 0.);
        float ray = smoothstep(-.3, .3, sin(atan(at.y, at.x + 1e-4) * sizes.y));
        color = mix(multiplied(lower), multiplied(upper), near) * near * min(near * near * 1.7 + ray * .5, 1.);
    } else if (KIND == 5u) {
        color = texelFetch(groups, ivec3(gl_FragCoord.xy, what.y), 0) * upper.a;
    } else {
        vec2 size = vec2(textureSize(pictures, 0).xy);
        vec4 texel = KIND == 3u ? texture(pictures, vec3(inPage / size, float(what.y))) : texture(own, inPage);
        float off = distanceTo(at, half_, sizes.x);
        color = texel * multiplied(upper) * (sizes.x > 0. ? clamp(.5 - off / pixel, 0., 1.) : 1.);
    }
    float seenPixel = pixelOf(seen);
    vec2 inside = min(seenTurned - box.xy, box.zw - seenTurned) / seenPixel + .5;
    vec2 middle = (roundBox.xy + roundBox.zw) * .5;
    float off = distanceTo(seen - middle, roundBox.zw - middle, sizes.w);
    color *= clamp(min(min(inside.x, inside.y), .5 - off / seenPixel), 0., 1.);
    color *= smoothstep(0., 1., min(min(inFade.x, inFade.y), min(inFade.z, inFade.w)));
}
)";

}
