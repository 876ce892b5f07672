/*  The people of the gym, as their presenter and the interface see them. Requests for an id that nobody has do nothing.
    In a friend's gym nobody can be selected, sent away or paid.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/core/framework/Constants.h"
#include "game/gym/grid/RoomCoordinates.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

class IPersonInfo;
enum class PersonState;
enum class QuestStage;

/*  A member that is left empty lets everybody through.  */
struct PersonFilter {
    std::string_view kindName = {}, roomName = {};
    std::vector<PersonState> states = {};
};

class ILogicPersonManager {
public:
    virtual ~ILogicPersonManager() = default;

    virtual IPersonInfo* GetPersonById(int id) const = 0;
    virtual int GetCharactersCount(const PersonFilter& filter) const = 0; /* Nothing shipped uses it yet. */
    virtual std::optional<QuestStage> GetQuestStage(int id) const = 0;

    /*  Constants::InvalidId is nobody.  */
    virtual int SelectedCharacterId() const = 0;
    bool HasSelection() const { return SelectedCharacterId() != Constants::InvalidId; }
    /*  Selecting somebody who has finished his quest claims it.  */
    virtual bool SelectCharacterRequest(int id) = 0;
    virtual void DeselectCharacterIfSelectedRequest(int id) = 0;
    void DeselectCharacterIfSelectedRequest() { DeselectCharacterIfSelectedRequest(SelectedCharacterId()); }

    virtual bool MoveCharacterRequest(int id, RoomCoordinates coords) = 0;
    virtual void KillCharacterRequest(int id) = 0; /* Nothing shipped uses it yet. */
    virtual bool KickRequest(int id) = 0;
    virtual bool ClaimQuestRequest(int id) = 0;
    virtual void SetPersonName(int id, std::string name) = 0;
    /*  While it is on, selecting somebody claims his quest even if the sport club has no room for him.  */
    virtual void SetSkipAllMode(bool skipAllActive) = 0; /* Nothing shipped uses it yet. */
    /*  The actor says where it stands. The heading is in degrees.  */
    virtual void OnCharacterPositionUpdated(int id, RoomCoordinates position, float heading) = 0;

    /*  Sends who it is, whether he is selected now, and whether another one is about to be.  */
    Event<int, bool, bool> characterSelectionEvent;
    /*  Sends who it is, his old state and his new one.  */
    Event<int, PersonState, PersonState> characterStateChangedEvent;
};

}
