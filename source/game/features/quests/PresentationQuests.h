/*  The presenter of all quests. It attaches the presenters that the kinds of quests have bound, see
    INestedQuestPresenter, and does for them what needs the gym's other presenters.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/quests/LogicQuests.h"

namespace Quillfen::Liftora {

class PresentationQuests : public BasePresenterOf<IQuestsPresenter, LogicQuests>, public IQuestsPresenter {
public:
    void Subscribe(LogicQuests&) override;
    void SelectVisitorById(int id) override;

private:
    void OnDestroyed() override;

    std::vector<Handle<INestedQuestPresenter>> nested_;
};

}
