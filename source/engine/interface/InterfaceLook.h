/*  All that look/interface/tokens.json measures, once for the program: fonts and styles of texts, colours, surfaces,
    rings, movements. Whatever is shown looks here.

        InterfaceLook look(Json::ReadFile("look/interface/tokens.json"));

    A program without it shows nothing: its texts need no room.  */
#pragma once

#include "engine/interface/InterfaceColors.h"
#include "engine/interface/MotionStyle.h"
#include "engine/interface/SurfaceStyle.h"
#include "engine/interface/text/Typesetter.h"

namespace engine {

class InterfaceLook {
public:
    explicit InterfaceLook(Json file);
    InterfaceLook(const InterfaceLook&) = delete;
    ~InterfaceLook();
    /*  None while there is none.  */
    static InterfaceLook* Current();

    const Json tokens;
    const FontSet fonts;
    const InterfaceColors colors;
    Typesetter texts{fonts};

    // The surface of that name. An empty one, with a log line, where there is none.
    const SurfaceStyle& Surface(std::string_view name);
    const Border& Ring(std::string_view name);
    const ShadowStyle& Shadow(std::string_view name);
    const MotionStyle& Motion(std::string_view name);

private:
    Map<std::string, SurfaceStyle> surfaces_;
    Map<std::string, Border> rings_;
    Map<std::string, ShadowStyle> shadows_;
    Map<std::string, MotionStyle> motions_;
};

}
