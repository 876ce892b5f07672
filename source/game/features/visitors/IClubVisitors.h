/*  The club's visitors, as its room sees them.  */
#pragma once

#include "engine/time/Task.h"
#include "game/features/quests/QuestData.h"

namespace Quillfen::Liftora {

class PersonVisitor;
enum class EntranceMode;

class IClubVisitors {
public:
    virtual ~IClubVisitors() = default;

    /*  The places that are taken: by visitors in the room, and by the wait after one was sent away.  */
    virtual int QuestsCount() const = 0;
    /*  An empty zone is the street. Without objectives his quest is drawn.  */
    virtual Task<Handle<PersonVisitor>> CreateClubVisitor(EntranceMode entranceMode, std::string spawnZoneName = {},
                                                          std::vector<VisitorQuestObjectiveData> predefined = {}) = 0;
};

}
