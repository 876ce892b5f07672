/*
 * Draws one cell of the bench: the grade, how many there are, and the marks of training and
 * selection.
 */
#include "game/features/sport/view/SportsmenView.h"

#include "engine/interface/widgets/Text.h"
#include "game/features/sport/view/SportsmanTile.h"
#include "game/player/economy/view/AmountFormatters.h"

namespace Quillfen::Liftora {

void SportsmenViewItem::Show(const LogicSportsmen::SportsmenSelection& line) {
    // Kept because ShowLines and the tap handler ask the cell for its line later.
    line_ = line;
    UIGenericView& view = *GenericView();
    ShowGrade(view, line.sportsmanType);
    // Despite its alias this widget holds the count; the grade's name goes to the default alias of
    // ShowGrade.
    view.SetText("txtName", AmountFormatters::Times(line.count));
    view.GetComponent<Text>("txtName")->ink.Set(line.isTraining ? trainingInk() : restingInk());
    view.SetActive("timeIcon", line.isTraining);
}

void SportsmenViewItem::SetSelected(bool selected) {
    UIBaseViewListItem::SetSelected(selected);
    GenericView()->SetActive("selected", selected);
}

}
