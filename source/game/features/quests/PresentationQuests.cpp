#include "game/features/quests/PresentationQuests.h"

#include "engine/container/Context.h"

namespace Quillfen::Liftora {

void PresentationQuests::Subscribe(LogicQuests&) {
    for (const NestedQuestView kind :
         {NestedQuestView::Visitors, NestedQuestView::DailyBonus, NestedQuestView::Juicers}) {
        INestedQuestPresenter* const nested = binder->Find<INestedQuestPresenter>(kind);
        if (!nested) continue;
        nested_.emplace_back(nested);
        nested->Attach(*this);
    }
}

void PresentationQuests::OnDestroyed() {
    for (auto nested = nested_.rbegin(); nested != nested_.rend(); ++nested)
        if (*nested) (*nested)->OnDestroy();
    BasePresenterOf::OnDestroyed();
}

void PresentationQuests::SelectVisitorById(int) {}

}
