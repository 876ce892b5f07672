/*  How every window of the club shows a grade: the portrait of one who wears its dress, and its name.  */
#pragma once

#include "game/features/sport/SportTables.h"

#include <string_view>

namespace Quillfen::Liftora {

class UIGenericView;

void ShowGrade(UIGenericView& view, SportsmanType type, std::string_view iconAlias = "icon",
               std::string_view nameAlias = "gradeName");
/*  For somebody who has a name but no face yet. Of beginners there are four faces, since several stand side by side.  */
std::string PortraitOf(SportsmanType type, PersonAppearance::Gender gender, int face);

}
