#include "game/features/sport/view/SportsmanTile.h"

#include "game/core/config/DataTables.h"
#include "game/ui/views/UIGenericView.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

void ShowGrade(UIGenericView& view, SportsmanType type, std::string_view iconAlias, std::string_view nameAlias) {
    const SportsmanData* const row = DataTables::Instance().sportsmen.Find(type);
    view.SetSprite(iconAlias, GUICollections::GetSportsmanIcon(type));
    view.SetText(nameAlias, row ? Words::Key(row->locNameId) : Words());
}

std::string PortraitOf(SportsmanType type, PersonAppearance::Gender gender, int face) {
    if (type == SportsmanType::Sportsman_0)
        return ResourcesProvider::GetIcon(Format("beginner {0}", NameOf(gender)), face);
    return ResourcesProvider::GetIcon(Format("sportsman {0}", NameOf(gender)), static_cast<int>(type));
}

}
