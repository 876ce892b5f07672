/*
 * Puts the icon and the localized name of one grade into the widgets that the caller names.
 */
#include "game/features/sport/view/SportsmanTile.h"

#include "game/core/config/DataTables.h"
#include "game/ui/views/UIGenericView.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

void ShowGrade(UIGenericView& view, SportsmanType type, std::string_view iconAlias, std::string_view nameAlias) {
    const SportsmanData* const row = DataTables::Instance().sportsmen.Find(type);
    view.SetSprite(iconAlias, GUICollections::GetSportsmanIcon(type));
    // A grade without a row gets default Words instead of a name; the icon does not depend on the
    // row.
    view.SetText(nameAlias, row ? Words::Key(row->locNameId) : Words());
}

}
