/*  What a race has won is paid when the player collects it in the result window. Until a save with the prize is on the
    disk it stands in the preferences, so that the next start offers it again. The talent is saved with the id of the
    race that he was paid for last, so it counts once if the process dies in between.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/features/career/CareerSignals.h"

namespace Quillfen::Liftora {

class Game;
class ICareerEventProvider;
class ILootboxGenerator;
class IPersonaManager;
class LocallySavedData;
class PersonaSpawner;
class SaveReceipt;
namespace Signals {
class WindowWithOptionsRequest;
}

struct MiniGameResultVO {
    static constexpr int runners = 4;

    int id = 0; /* of the persona */
    int place = 0, xp = 0;
    std::vector<std::string> names; /* of the others, in the order of their places */
    std::string eventId;
    std::string raceId;
    static void Describe(RecordType& record);
    bool operator==(const MiniGameResultVO&) const = default;
};

class MiniGameRewards : public Object {
public:
    /*  Names the rivals, and stores the result unless the race was a lesson's, which would be run again.  */
    MiniGameResultVO Record(const MiniGameOptions& race, int place, int xp);
    /*  Opens the result window, with a lootbox that is drawn now.  */
    void Offer(const MiniGameResultVO& result, Careerist& careerist, const CareerEvent& event);
    /*  Offers what is stored, if its event and its talent are there.  */
    void TryRestore();

private:
    void ChooseKey();
    void OnCollected();
    /*  Removes the race from the preferences once it is saved as paid.  */
    Task<> Forget(std::string raceId);

    Inject<LocallySavedData> locallySavedData{this};
    Inject<ICareerEventProvider> careerEventProvider{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<PersonaSpawner> personaSpawner{this};
    Inject<ILootboxGenerator> lootboxGenerator{this};
    Inject<SaveReceipt> saveReceipt{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    // The result on offer. A login meanwhile must not change its key.
    std::string key_, raceId_;
    Handle<Careerist> winner_;
};

class TryRestoreMiniGameRewardCommand : public Command {
    void Execute() override;

    Inject<Game> game{this};
    InjectOptional<MiniGameRewards> rewards{this};
};

}
