/*  What the logic of the sport club asks of its presenters.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IPresentationSportsmen {
public:
    virtual ~IPresentationSportsmen() = default;

    /*  The first redraws the bench's counter, the second its list.  */
    virtual void UpdateHUD() = 0;
    virtual void UpdateView() = 0;
    /*  The offer of a longer bench.  */
    virtual void ShowExpandMembersLimit() = 0;
    virtual void HideExpandWindow() = 0;
    /*  This visitor would like to stay, and the bench has no place for him.  */
    virtual void WarnSportRoomFull(int visitorId) = 0;
};

class ISportsmanTrainingPresenter {
public:
    virtual ~ISportsmanTrainingPresenter() = default;
};

class ISportLaneQuestPresenter {
public:
    virtual ~ISportLaneQuestPresenter() = default;
};

class IPresentationSportAgency {
public:
    virtual ~IPresentationSportAgency() = default;

    virtual void UpdateView() = 0;
    virtual void CannotAddSportsmanMessage() = 0;
};

}
