/*  How every window of the club shows a grade: the portrait of one who wears its dress, and its name.  */
#pragma once

#include "game/features/sport/SportTables.h"

#include <string_view>

namespace Quillfen::Liftora {

class UIGenericView;

void ShowGrade(UIGenericView& view, SportsmanType type, std::string_view iconAlias = "icon",
               std::string_view nameAlias = "gradeName");

}
