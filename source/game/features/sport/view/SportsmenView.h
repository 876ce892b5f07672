/*  The list of the bench: one cell for each grade, and another for those who train for it.  */
#pragma once

#include "game/features/sport/LogicSportsmen.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class SportsmenViewItem : public UIBaseViewListItem {
public:
    void Show(const LogicSportsmen::SportsmenSelection& line);
    const LogicSportsmen::SportsmenSelection& Line() const { return line_; }
    void SetSelected(bool selected) override;

private:
    Setting<std::string> restingInk{this, "restingInk"}, trainingInk{this, "trainingInk"}; /* of the count */
    LogicSportsmen::SportsmenSelection line_;
};

/*  A window with such cells.  */
template <class List> class SportsmenCells : public List {
public:
    /*  The ring stays with the line that had it, and the list where it was scrolled to while it keeps its length.  */
    void ShowLines(const std::vector<LogicSportsmen::SportsmenSelection>& lines) {
        const auto before = this->SelectedItem() ? std::optional(this->SelectedItem()->Line()) : std::nullopt;
        if (lines.size() != this->Count()) this->UpdateItemsCount(lines.size());
        SportsmenViewItem* selected = nullptr;
        for (size_t at = 0; at < lines.size(); ++at) {
            (*this)[at].Show(lines[at]);
            if (before && before->IsSameKindAs(lines[at])) selected = &(*this)[at];
        }
        this->SetSelectedItem(selected, /*needUpdate=*/false);
    }
};

class SportsmenView : public SportsmenCells<UIBaseViewList<SportsmenViewItem>>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::SportsmansList(); }
    bool LeadsTo(WindowType next) const override { return next == WindowTypes::SportsmenAgency(); }
    void SetSportsmenCount(std::string text) { GenericView()->SetText("count", std::move(text)); }
};

}
