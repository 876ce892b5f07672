/*  The interface's colours by the names of look/interface/tokens.json. "C" is the colour that a widget is given, so
    "C.lip" is "go.lip" on a green button.  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/values/Color.h"

namespace engine {

class InterfaceColors final : public ColorNames {
public:
    /*  Names that lead nowhere are logged.  */
    explicit InterfaceColors(const Json& tokens);

    /*  "#RRGGBB" is a name, too.  */
    std::optional<Color> Find(std::string_view name) const override { return Find(name, "sky"); }
    std::optional<Color> Find(std::string_view name, std::string_view given) const;

private:
    Map<std::string, Color> colors_;
};

}
