/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/rooms/IQueueMember.h"

namespace Quillfen::Liftora {

/* Answers for a gym with nobody in it: lists are empty, a lookup gives null, counts are zero, and
   a request that reports success gives false. Callers therefore have to cope with a refusal and
   with a missing person. */
class LogicPersonManagerBase : public Object, public ILogicPersonManager, public IQueueManager {
public:
    std::vector<IQueueMember*> AllMembers() const override { return {}; }
    IPersonInfo* GetPersonById(int) const override { return nullptr; }
    int GetCharactersCount(const PersonFilter&) const override { return 0; }
    std::optional<QuestStage> GetQuestStage(int) const override { return {}; }
    /* Agrees with GetPersonById, which gives null for this id too, so
       Selections::OnRoomDeactivated finds no person to deselect. */
    int SelectedCharacterId() const override { return Constants::InvalidId; }
    bool SelectCharacterRequest(int) override { return false; }
    void DeselectCharacterIfSelectedRequest(int) override {}
    bool MoveCharacterRequest(int, RoomCoordinates) override { return false; }
    void KillCharacterRequest(int) override {}
    bool KickRequest(int) override { return false; }
    bool ClaimQuestRequest(int) override { return false; }
    void SetPersonName(int, std::string) override {}
    void SetSkipAllMode(bool) override {}
    void OnCharacterPositionUpdated(int, RoomCoordinates, float) override {}
};

/* Two separate classes let BindGym choose one by game mode; they add nothing to the base, so both
   behave alike. */
class LogicPersonManagerGame : public LogicPersonManagerBase {};
class LogicPersonManagerDemo : public LogicPersonManagerBase {};
class PersonFactory : public Object {};
class SkipExerciseCommand : public StandInCommand {};

}
