/*  The sportsmen of the club, and their bench. It keeps no list of its own: sportsmen are persons of the person
    manager, which also saves the bench's level. Only transfers and the agency mind the bench's capacity; gifts and
    purchases on the spot may crowd it.  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/framework/LogicComponent.h"
#include "game/features/sport/ISportClub.h"
#include "game/features/sport/ISportPresenters.h"
#include "game/features/sport/SportTables.h"
#include "platform/analytics/SpendingInfo.h"

#include <span>

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IPersonManager;
class IPlayerProfileManager;
class IRoomManager;
class ISportShopOpener;
class PersonSportsman;
class Room;
enum class PersonState;
namespace Signals {
class UserGainedSomething;
class UserSpentSomething;
}

/*  Which sportsmen are meant. A member that is left empty lets everybody through.  */
struct SportsmanFilter {
    std::optional<SportsmanType> type = {};
    std::vector<PersonState> states = {};

    /*  Those of a grade who can be trained, sold or sent to a cup.  */
    static SportsmanFilter Available(SportsmanType type);
};

class LogicSportsmen : public LogicComponentOf<IPresentationSportsmen, LogicSportsmen>, public ISportClub {
public:
    /*  One line of the bench's list. Who trains is listed under the grade that he is going to have.  */
    struct SportsmenSelection {
        bool isTraining = false;
        SportsmanType sportsmanType{};
        int count = 0;

        bool IsSameKindAs(const SportsmenSelection& other) const {
            return isTraining == other.isTraining && sportsmanType == other.sportsmanType;
        }
    };

    CanUseFeatureResult GetCanUseMyFeature() const override;
    const ITimedProcess* Unlocking() const override;

    // Finding. Pointers are null where nobody matches; keep a Handle.
    std::vector<PersonSportsman*> GetSportsmen(const SportsmanFilter& filter = {}) const;
    PersonSportsman* GetSportsman(const SportsmanFilter& filter) const;
    int GetSportsmanCount(const SportsmanFilter& filter) const { return static_cast<int>(GetSportsmen(filter).size()); }
    int CountAvailable(SportsmanType type) const { return GetSportsmanCount(SportsmanFilter::Available(type)); }
    PersonSportsman* GetMember(int id) const;
    bool IsSportsmensId(int id) const { return GetMember(id) != nullptr; }
    std::vector<SportsmenSelection> GetSportsmenTypes(bool includeTraining) const;
    /*  Selects the one at that place of a line, or its first. Returns the place of the next; 0 for an empty line.  */
    int SelectNextSportsman(SportsmanType type, int index, bool isTraining);

    // Coming and going.
    /*  Returns his id. Without a name he gets any, without a zone he comes in from the street; a face is that of
        somebody whom the game knows, see CostumeChanger.  */
    Task<int> CreateSportsman(SportsmanType type, PersonAppearance::Gender gender, SpendingInfo info,
                              std::string name = {}, std::string spawnZoneName = {}, std::string face = {});
    void WelcomeBeginner() override;
    void TakeIn(Person& visitor) override;
    /*  Sends up to so many available ones away.  */
    void RemoveSportsmen(SportsmanType type, int count, const SpendingInfo& info);
    /*  The price in RavUrora for getting them on the spot.  */
    static Cost GetSportsmanCost(std::span<const SportsmanCostUnit> units);
    /*  Puts on the dress of a grade.  */
    static void UpdateSportsmanAppearance(PersonAppearance& appearance, SportsmanType type);

    // The bench.
    /*  Counts all but those who are leaving.  */
    int ActualSportsmenCount() const;
    int GetSportsmenCapacity() const override;
    int FreePlaces() const override { return GetSportsmenCapacity() - ActualSportsmenCount(); }
    /*  "3/5".  */
    std::string CountRatio() const;
    /*  A saved level beyond the table counts as its last.  */
    int Level() const;
    bool CanExpand() const;
    /*  -1 at the last level.  */
    int GetNextCapacity() const;
    /*  Call it only while the bench can expand.  */
    Cost GetExpandCost() const;
    /*  What is missing is paid in RavUrora.  */
    void BuyNextExpand();
    void ShowExpandMembersLimit() { presenter->ShowExpandMembersLimit(); }

private:
    void Start() override;
    void OnCannotTransfer(Person& person, std::string_view roomName, std::string_view kindName);
    Room& ClubRoom() const;

    Inject<IAnalytics> analytics{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IPersonManager> personManager{this};
    Inject<IRoomManager> roomManager{this};
    Inject<ISportShopOpener> sportShopOpener{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
    Inject<Signals::UserSpentSomething> userSpentSomething{this};
};

}
