/*  How the world looks, in the graphics device's own language. One vertex and one fragment shader, from which
    definitions choose: PERSON or a thing, PLAIN for what needs no light (shadows, ghosts' depths, outlines), FLAT for
    pictures that lie in the world, GROUND for the shadow on a ground that is not drawn. SIMPLE lights each
    vertex twice, in the sun and in the shade, and leaves a pixel little more than the choice between the two.  */
#pragma once

#include <string_view>

namespace engine {

/*  What a view and its light say to all shaders; FrameValues in WorldPainter.cpp has the same order.  */
inline constexpr std::string_view frameBlock = R"(
layout(std140) uniform Frame {
    mat4 toScreen, toSun;
    vec4 eye;       // w: metres by which a place is lifted towards the sun before it asks for its shadow
    vec4 sunWay;    // w: softness of shadows in metres
    vec4 sun;       // w: the same as a share of the shadow map
    vec4 sky;
    vec4 ground;
    vec4 room;      // w: how much of the daylight comes in
    vec4 lamps;     // w: how much of their colour shines
    vec4 mist, mistOnScreen;
    vec4 mistRange; // where it begins, and 1 / its depth
};
uniform highp sampler2D rows; // everything that belongs to single pieces, row after row
vec4 row(int at) { return texelFetch(rows, ivec2(at & 1023, at >> 10), 0); }
// Squares come as two triangles each, one after the other: which one this is, and which corner. A device that draws in
// software would begin anew for each instance.
#define SQUARE (gl_VertexID / 6)
vec2 squareCorner(int vertex) {
    int corner = vertex % 6;
    corner = corner < 3 ? corner : corner == 3 ? 2 : corner == 4 ? 1 : 3;
    return vec2(corner & 1, corner >> 1);
}
#if defined(SIMPLE)
vec3 encoded(vec3 c) { return 1.138 * sqrt(c) - .138 * c; }
#else
vec3 encoded(vec3 c) { return mix(c * 12.92, 1.055 * pow(max(c, vec3(0.)), vec3(1. / 2.4)) - .055, step(.0031308, c)); }
#endif
vec3 decoded(vec3 c) { return mix(c / 12.92, pow((c + .055) / 1.055, vec3(2.4)), step(.04045, c)); }
// By Palette::Finish: strength and tightness of the sun's highlight, how much of the sky its edges mirror, metal or not
const vec4 finishes[5] = vec4[5](vec4(0., 1., 0., 0.), vec4(.9, 60., .55, 0.), vec4(.9, 60., .55, 0.),
                                 vec4(.34, 36., .14, 0.), vec4(.85, 22., .2, 1.));
// The colour of a finished surface from this side: metal is pale where it mirrors the horizon or the sun's side, and
// deep where it mirrors the ground.
vec3 polished(vec3 base, vec3 up, vec3 toEye, vec4 finish) {
    vec3 mirrored = reflect(-toEye, up);
    float skyward = smoothstep(-1., -.25, mirrored.y);
    if (finish.w > 0.) {
        float horizon = smoothstep(-.3, .02, mirrored.y) * (1. - smoothstep(.14, .5, mirrored.y));
        float window = smoothstep(.6, .95, dot(mirrored, normalize(sunWay.xyz + vec3(0., .35, 0.))));
        vec3 deep = base * (base * .5 + .1), pale = mix(sqrt(base), vec3(1.), .12);
        base = mix(mix(deep, base, smoothstep(-.85, -.1, mirrored.y)), pale, min(.4 * horizon + .9 * window, 1.));
    }
    float edge = 1. - max(dot(up, toEye), 0.);
    return mix(base, vec3(1.), edge * edge * edge * finish.z * skyward);
}
float highlight(vec3 up, vec3 toEye, vec4 finish) {
    return finish.x * pow(max(dot(up, normalize(toEye + sunWay.xyz)), 0.), finish.y);
}
// shine: the brightness of what shines by itself, and whether lamps light it
vec3 lighted(vec3 base, vec3 up, float sunlight, float gleam, vec2 shine, vec4 tint) {
    vec3 light = mix(ground.rgb, sky.rgb, up.y * .5 + .5) + sun.rgb * sunlight;
    vec3 c = base * mix(light, light * room.w + room.rgb * (.8 + .2 * up.y), shine.y) + sun.rgb * gleam;
    c = mix(c, lamps.rgb * shine.x, shine.x > 0. ? lamps.w : 0.);
#if defined(FLAT)
    return c;
#else
    return mix(c / max(1., max(c.r, max(c.g, c.b))), tint.rgb, tint.a);
#endif
}
// Near the ground things get less of the sky, on their sides more than on top.
vec3 grounded(float height, float up) {
    return 1. - vec3(.22, .26, .2) * (1. - smoothstep(0., .9, height)) * (1. - max(up, 0.));
}
float misty(float metres) {
    float far = clamp((metres - mistRange.x) * mistRange.y, 0., 1.);
    return far * far;
}
)";

/* Each piece has six rows: 0 to 2 its matrix, 3 own, 4 its tint, 5 its outline. For a thing, own.x
   is where its colours begin, own.y where the matrices of its moved parts begin (0: none), own.z a
   bit for each hidden part: 5 hides parts 0 and 2. With own.y at 900, part 2 reads rows 903 to
   905; part 0 never moves. For a person own.x leads to the bones, three rows each. A negative
   own.w means light of the room, its size is the opacity. Corners of hidden parts all fall on one
   point, so their triangles cover nothing. */
inline constexpr std::string_view worldVertex = R"(
uniform int first;
#if defined(PLAIN)
uniform mat4 toClip;
uniform float kerb; // what is lower sinks into the ground
out vec4 outline;
#elif defined(SIMPLE)
out vec3 inSun, inShade, inShadow;
flat out float opacity;
vec3 color, normal, world;
vec2 shine;
vec4 tint, finish;
#else
out vec3 color, normal, world, inShadow;
out vec2 shine;
out vec4 tint;
flat out vec4 finish;
out float opacity;
#endif

#if defined(PERSON)
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 direction;
layout(location = 2) in vec3 painted;
layout(location = 3) in uint joint;
layout(location = 4) in float weight;
vec3 turned(vec4 q, vec3 v) { return v + 2. * cross(q.xyz, cross(q.xyz, v) + q.w * v); }
#elif defined(FLAT) || defined(GROUND)
out vec2 inPicture;
#else
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 direction;
layout(location = 2) in uvec2 look; // number of the colour, of the part
layout(location = 3) in float shade;
#endif

void main() {
#if defined(FLAT) || defined(GROUND)
    int at = first + SQUARE * 6;
#else
    int at = first + gl_InstanceID * 6;
#endif
    vec4 x = row(at), y = row(at + 1), z = row(at + 2), own = row(at + 3);
    vec3 p, n;
    bool hidden = false;
#if defined(PERSON)
    int bone = int(own.x) + int(joint) * 3;
    vec4 carrier = row(bone + 1), turn = row(bone + 2);
    vec4 q = normalize(mix(dot(carrier, turn) < 0. ? -carrier : carrier, turn, weight));
    p = row(bone).xyz + turned(q, place);
    n = turned(q, direction.xyz);
#elif defined(FLAT) || defined(GROUND)
    inPicture = squareCorner(gl_VertexID);
    p = vec3(inPicture.x - .5, 0., inPicture.y - .5);
    n = vec3(0., 1., 0.);
#else
    p = place;
    n = direction.xyz;
    int part = int(look.y);
    hidden = (int(own.z) >> part & 1) == 1;
    if (part > 0 && own.y > 0.) {
        int moved = int(own.y) + (part - 1) * 3;
        vec4 a = row(moved), b = row(moved + 1), c = row(moved + 2);
        p = vec3(dot(a, vec4(p, 1.)), dot(b, vec4(p, 1.)), dot(c, vec4(p, 1.)));
        n = vec3(dot(a.xyz, n), dot(b.xyz, n), dot(c.xyz, n));
    }
#endif
    vec3 there = vec3(dot(x, vec4(p, 1.)), dot(y, vec4(p, 1.)), dot(z, vec4(p, 1.)));
#if defined(PLAIN)
    outline = row(at + 5);
    if (there.y < kerb) there.y -= kerb;
    gl_Position = hidden ? vec4(2.) : toClip * vec4(there, 1.);
#else
    // the cofactors keep a normal across its surface under any scale
    vec3 yz = cross(y.xyz, z.xyz);
    normal = normalize(vec3(dot(yz, n), dot(cross(z.xyz, x.xyz), n), dot(cross(x.xyz, y.xyz), n)))
           * sign(dot(x.xyz, yz));
    world = there;
    float aside = dot(normal, sunWay.xyz);
    inShadow = (toSun * vec4(there + normal * (sunWay.w * sqrt(max(0., 1. - aside * aside)) + eye.w), 1.)).xyz * .5 + .5;
    tint = row(at + 4);
    opacity = abs(own.w);
    shine = vec2(0., own.w < 0. ? 1. : 0.);
    finish = finishes[0];
#if defined(PERSON)
    color = painted;
#elif defined(FLAT) || defined(GROUND)
    color = tint.rgb;
#else
    vec4 paint = row(int(own.x) + int(look.x));
    color = paint.rgb * shade;
    shine.x = paint.a == 1. ? shade : 0.;
    finish = finishes[int(paint.a)];
#endif
#if defined(SIMPLE)
    float gleam = 0.;
#if !defined(PERSON) && !defined(FLAT)
    vec3 toEye = normalize(eye.xyz - there);
    color = polished(color, normal, toEye, finish) * grounded(there.y, normal.y);
    gleam = highlight(normal, toEye, finish) * .6; // a vertex spreads it wider than a pixel does
#endif
    inSun = encoded(lighted(color, normal, max(aside, 0.), gleam, shine, tint));
    inShade = encoded(lighted(color, normal, 0., 0., shine, tint));
#endif
    gl_Position = hidden ? vec4(2.) : toScreen * vec4(there, 1.);
#endif
}
)";

/* Results are multiplied by their opacity, as the blending expects. Places outside the shadow map
   count as sunlit. The full shader asks the map only where a surface faces the sun, and means
   sixteen lookups. The simple one looks up once and shares within a square of four pixels, where
   corner is -.5 or .5: if the left pixel has 1 and the right 0, dFdx is -1, so the left becomes 1
   - .5 = .5 and the right 0 + .5 = .5. It mixes colours that are already encoded, hence
   mistOnScreen in place of mist. */
inline constexpr std::string_view worldFragment = R"(
out vec4 result;
#if defined(PLAIN)
in vec4 outline;
void main() { result = vec4(outline.rgb, 1.) * outline.a; }
#elif defined(SIMPLE)
in vec3 inSun, inShade, inShadow;
flat in float opacity;
uniform highp sampler2DShadow shadows;
#if defined(FLAT)
in vec2 inPicture;
uniform sampler2D picture;
#endif

void main() {
    // The four pixels of a square look up different places and share the mean: a soft edge for the price of a hard one.
    vec2 corner = fract(gl_FragCoord.xy * .5) * 2. - 1.;
    vec2 place = (corner.yx * vec2(.35, -.35) + corner) * sun.w + inShadow.xy;
    float lit = texture(shadows, vec3(place, inShadow.z));
    lit -= dFdx(lit) * corner.x;
    lit -= dFdy(lit) * corner.y;
    vec2 aside = abs(inShadow.xy - .5);
    lit = max(lit, step(.5, max(aside.x, aside.y)));
    vec4 c = vec4(mix(inShade, inSun, lit), 1.);
#if defined(FLAT)
    c *= texture(picture, inPicture, -.4);
#endif
    result = vec4(mix(c.rgb, mistOnScreen.rgb * c.a, misty(1. / gl_FragCoord.w)), c.a) * opacity;
}
#else
in vec3 color, normal, world, inShadow;
in vec2 shine;
in vec4 tint;
flat in vec4 finish;
in float opacity;
uniform highp sampler2DShadow shadows;
#if defined(FLAT) || defined(GROUND)
in vec2 inPicture;
uniform sampler2D picture;
uniform vec2 rim; // the shadow fades towards the edges of a picture of this size: 2 / pixels; 0: nowhere
#endif

const vec2 taps[16] = vec2[16](
    vec2(.177, .0), vec2(-.226, .207), vec2(.035, -.394), vec2(.285, .371),
    vec2(-.522, -.092), vec2(.495, -.315), vec2(-.166, .615), vec2(-.316, -.607),
    vec2(.684, .250), vec2(-.712, .294), vec2(.343, -.734), vec2(.254, .809),
    vec2(-.765, -.443), vec2(.897, -.197), vec2(-.548, .779), vec2(-.126, -.976));

float sunlit() {
    if (any(lessThan(inShadow, vec3(0.))) || any(greaterThan(inShadow, vec3(1.)))) return 1.;
    float sum = 0.;
    for (int i = 0; i < 16; i++) sum += texture(shadows, vec3(inShadow.xy + taps[i] * sun.w, inShadow.z));
    return sum / 16.;
}

void main() {
    vec3 up = normalize(normal);
    float facing = max(dot(up, sunWay.xyz), 0.), lit = facing > 0. ? sunlit() : 0.;
#if defined(GROUND)
    vec2 aside = rim.x > 0. ? abs(gl_FragCoord.xy * rim - 1.) : vec2(0.);
    result = vec4(vec3(.16, .10, .12), 1.) * opacity * (1. - lit) * (1. - smoothstep(.6, 1., max(aside.x, aside.y)));
#else
    vec3 base = color;
    float cover = opacity;
#if defined(FLAT)
    vec4 drawn = texture(picture, inPicture, -.7);
    cover *= drawn.a;
    base *= decoded(drawn.rgb / max(drawn.a, .004));
#endif
    vec3 toEye = normalize(eye.xyz - world);
    base = polished(base, up, toEye, finish);
#if !defined(FLAT)
    base *= grounded(world.y, up.y);
#endif
    vec3 c = lighted(base, up, facing * lit, highlight(up, toEye, finish) * lit, shine, tint);
#if defined(PERSON)
    // A light edge sets people off from what is behind them.
    float rim = 1. - max(dot(up, toEye), 0.);
    c += sky.rgb * rim * rim * rim * .45 * smoothstep(-.2, .6, up.y);
#endif
#if defined(FLAT)
    c /= max(1., max(c.r, max(c.g, c.b)));
#endif
    result = vec4(encoded(mix(c, mist.rgb, misty(distance(eye.xyz, world)))), 1.) * cover;
#endif
}
#endif
)";

/*  What lies on the floor without being a thing: the shade around feet, the light of lamps, lines.  */
inline constexpr std::string_view floorVertex = R"(
uniform int first;
out vec2 aside;     // metres from the middle of the shade
out vec4 size;      // half sides of its rectangle, radius around them, strength
out vec4 color;
void main() {
    int at = first + SQUARE * 4;
    vec4 a = row(at), b = row(at + 1), c = row(at + 2);
    vec2 corner = squareCorner(gl_VertexID) * 2. - 1.;
    color = row(at + 3);
    vec3 there;
#if defined(LINES)
    vec2 way = b.xz - a.xz, side = normalize(vec2(way.y, -way.x) + vec2(0., 1e-9)) * a.w * .5;
    there = mix(a.xyz, b.xyz, corner.x * .5 + .5) + vec3(side.x, 0., side.y) * corner.y;
#else
    size = c;
    aside = corner * (c.xy + c.z + c.w);
    there = b.xyz + vec3(dot(a.xy, aside), 0., dot(a.zw, aside));
#endif
    gl_Position = toScreen * vec4(there, 1.);
}
)";

/* The distance is taken from a rectangle with round corners and runs from 0 to 1 over the spread.
   With half sides of .2, a radius of .1 and a spread of .5, a point .55 aside gives (.35 - .1) /
   .5 = .5. A shade falls from 1 to .5 at .47 and to 0 at 1, so that point gets .5 / .53 * .5 = .47
   of its strength. Lamps fall in three pieces that meet at .75 and .25. Their opacity is 0, since
   WorldPainter blends them by multiplying with the floor, and the picture's own opacity must stay. */
inline constexpr std::string_view floorFragment = R"(
in vec2 aside;
in vec4 size, color;
out vec4 result;
void main() {
#if defined(LINES)
    result = vec4(color.rgb, 1.) * color.a;
#else
    // full up to the rectangle widened by the radius, nothing at the edge of the spread
    float away = clamp((length(max(abs(aside) - size.xy, 0.)) - size.z) / size.w, 0., 1.);
#if defined(LAMPS)
    float k = away < .35 ? 1. - away / .35 * .25 : away < .7 ? .75 - (away - .35) / .35 * .5 : (1. - away) / .3 * .25;
    result = vec4(color.rgb * k, 0.);
#else
    float k = away < .47 ? 1. - away / .47 * .5 : (1. - away) / .53 * .5;
    result = vec4(color.rgb, 1.) * color.a * k;
#endif
#endif
}
)";

/*  Pictures that fill the whole target.  */
inline constexpr std::string_view screenVertex = R"(
out vec2 there;
void main() {
    there = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.;
    gl_Position = vec4(there * 2. - 1., .99999, 1.);
}
)";

/* Goes with screenVertex, whose three vertices give there the values (0, 0), (2, 0) and (0, 2).
   They span a triangle twice as wide and high as the target, of which just the part from 0 to 1 is
   seen, so there serves as the place in the picture without any change. The texel is passed on as
   it is: colours that were multiplied by their opacity when drawn stay so and must not be
   multiplied again. */
inline constexpr std::string_view copyFragment = R"(
in vec2 there;
out vec4 result;
uniform sampler2D picture;
void main() { result = texture(picture, there); }
)";

/*  The air above the horizon.  */
inline constexpr std::string_view skyFragment = R"(
in vec2 there;
out vec4 result;
uniform vec3 ahead, right, up, low, top;
void main() {
    vec2 p = there * 2. - 1.;
    float height = normalize(ahead + right * p.x + up * p.y).y;
    vec3 c = mix(low, top, smoothstep(.02, .5, height));
    result = vec4(encoded(mix(mist.rgb, c, smoothstep(-.01, .04, height))), 1.);
}
)";

/*  A line around what stands in the mask.  */
inline constexpr std::string_view outlineFragment = R"(
in vec2 there;
out vec4 result;
uniform sampler2D mask;
uniform vec2 reach; // thickness as a share of the picture
void main() {
    vec4 best = vec4(0.);
    for (int i = 0; i < 16; i++) {
        float a = float(i) * .3926991;
        vec4 near = texture(mask, there + vec2(cos(a), sin(a)) * reach);
        if (near.a > best.a) best = near;
    }
    result = best * (1. - texture(mask, there).a / max(best.a, .01));
}
)";

}
