/*  What the managers of quests and their views know of each other.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IUpdatableView {
public:
    virtual ~IUpdatableView() = default;
    /*  Asks the view to refresh itself soon.  */
    virtual void ScheduleUpdateView() = 0;
};

/*  The presenter of all quests, as its nested presenters see it.  */
class IQuestsPresenter {
public:
    virtual ~IQuestsPresenter() = default;
    /*  Selects a visitor and brings him into view beside the list of quests.  */
    virtual void SelectVisitorById(int id) = 0;
};

enum class NestedQuestView { Visitors, DailyBonus, Juicers };

/*  Shows one kind of quests. Its feature binds it, and the presenter of all quests attaches and ends it:

        gym.Bind<INestedQuestPresenter>(NestedQuestView::Visitors).To<PresentationQuestsVisitor>();  */
class INestedQuestPresenter {
public:
    virtual ~INestedQuestPresenter() = default;
    /*  Called before its manager starts. This is where it makes itself that manager's view.  */
    virtual void Attach(IQuestsPresenter& parent) = 0;
    virtual void OnDestroy() {}
};

}
