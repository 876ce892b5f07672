/*
 * Makes a layer as large as the part below it, fills it with small coloured pieces, and lets one
 * tween move them all. A piece stores nothing about its path: each step works out position, turn,
 * scale and opacity anew from the piece's number and the share of time that has passed. When the
 * tween ends, the layer is destroyed with its pieces.
 */
#include "engine/interface/Confetti.h"

#include "engine/interface/MotionStyle.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/objects/World.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float latestStart = 0.35f, fadesFrom = 0.75f; /* shares of the time */
constexpr float widestSway = 0.06f;                     /* of the fall */
constexpr float mostSpin = 540, mostFlips = 1800;       /* degrees */

/*  A number from 0 to 1, evenly spread over the pieces. The game's random numbers stay as they are, whether anybody
    looks or not.  */
float Luck(size_t piece, int trait) {
    constexpr float steps[] = {0.618034f, 0.414214f, 0.732051f, 0.236068f};
    // Multiples of the step without their whole part: for trait 0 the first pieces get 0.618,
    // 0.236 and 0.854.
    return std::fmod(static_cast<float>(piece + 1) * steps[trait], 1.0f);
}

void AddPiece(SceneObject& confetti, const MotionStyle& style, size_t number) {
    SceneObject& piece = World::Create("Piece", &confetti);
    piece.MakeRectangle().SetMember("width", style.size.x);
    piece.GetRectangle()->SetMember("height", style.size.y);
    auto paper = std::make_shared<SurfaceStyle>();
    const std::string color = style.colors.empty() ? "C" : style.colors[number % style.colors.size()];
    paper->fill = {color, color};
    piece.Add<WidgetSurface>().surface.Set({{}, std::move(paper)});
    // Unseen until its own fall begins, see MovePiece.
    piece.Add<Group>().opacity.Set(0);
}

void MovePiece(SceneObject& piece, size_t number, const Area& room, float fall, float share) {
    const float start = Luck(number, 1) * latestStart;
    // Each piece needs 0.65 of the time. One that starts at 0.35 lands exactly at the end, one
    // that starts at 0.1 is done at 0.75.
    const float own = std::clamp((share - start) / (1 - latestStart), 0.0f, 1.0f);
    const float flip = (Luck(number, 2) + 0.5f) * own * mostFlips * degree;
    const float x =
        Mix(room.least.x, room.most.x, Luck(number, 0)) + std::sin(flip / 4 + start * 100) * widestSway * fall;
    // The depth differs from piece to piece, from 0.6 to 1.4 of the fall.
    const float y = room.most.y - own * fall * (0.6f + 0.8f * Luck(number, 3));
    piece.transform.SetLocalPosition({x, y, 0});
    piece.transform.SetLocalTurn(TurnOf({0, 0, (Luck(number, 2) - 0.5f) * 2 * mostSpin * (own + 1)}));
    // The narrowing width looks like paper turning over. It stops at a quarter, so a piece does
    // not vanish edge-on.
    piece.transform.SetLocalScale({1, Mix(0.25f, 1.0f, std::abs(std::cos(flip / 2))), 1});
    // Full until three quarters of its own way, then down to nothing: at 0.9 it is 0.1 / 0.25 =
    // 0.4.
    piece.Get<Group>()->opacity.Set(own > 0 ? std::min(1.0f, (1 - own) / (1 - fadesFrom)) : 0);
}
}

Tween ThrowConfetti(SceneObject& over, const MotionStyle& style) {
    SceneObject& confetti = World::Create("Confetti", &over);
    Rectangle& rectangle = confetti.MakeRectangle();
    for (const char* const side : {"width", "height"}) rectangle.SetMember(side, "*");
    rectangle.SetMember("free", true);
    confetti.Add<Group>().touch.Set(Touch::Through);
    for (int piece = 0; piece < style.pieces; ++piece) AddPiece(confetti, style, static_cast<size_t>(piece));

    const auto step = [&confetti, fall = style.fall](float share) {
        // The pieces are placed by the layer's bounds, which must be known already in the first
        // step.
        confetti.GetRectangle()->LayOutNow();
        const ChildList pieces = confetti.Children();
        for (size_t at = 0; at < pieces.size(); ++at)
            MovePiece(*pieces[at], at, confetti.GetRectangle()->Bounds(), fall, share);
    };
    return Tweens::Current().Start(&confetti, style.time, nullptr, step).Then(&confetti, [&confetti] {
        confetti.Destroy();
    });
}

}
