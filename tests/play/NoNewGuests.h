/*  Keeps new guests out, in playthroughs that must reach every spot. A friend's guests are in his save.  */
#pragma once

#include "game/features/visitors/IClubVisitors.h"
#include "game/features/visitors/PersonVisitor.h"

namespace Quillfen::Liftora {

struct NoNewGuests : Object, IClubVisitors {
    int QuestsCount() const override { return 0; }
    Task<Handle<PersonVisitor>> CreateClubVisitor(EntranceMode, std::string,
                                                  std::vector<VisitorQuestObjectiveData>) override {
        co_return nullptr;
    }
};

}
