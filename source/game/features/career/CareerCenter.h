/*  The career's one logic component, and the sport events that it lists. The talents themselves are personas.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/features/career/CareerConfig.h"
#include "game/features/career/ICareerCenter.h"

namespace Quillfen::Liftora {

class Careerist;
class ILootboxGenerator;
class IPersonaManager;
class IPlayerProfileManager;
class Lootbox;

enum class ParticipateResult { CanParticipate, LowOnStats, LowOnLevel, Busy };

class CareerEvent {
public:
    CareerEvent(CareerEventConfig config, IPersonaManager& personaManager);

    const CareerEventConfig config;

    ParticipateResult CanTakeParticipant(const Careerist& careerist) const;
    /*  Some talent has its level.  */
    bool IsCurrenltyAvailable() const;
    /*  Returns a share for each stat, from 0 at the level that the event asks to 1 at `statsGap` above it. A stat that
        it does not name is measured against the lowest that it does.  */
    Map<ExerciseType, float> SuitabilitiesOf(const Careerist& careerist) const;

    int GetXpRewardForPlace(int place, bool isTutorial) const;
    /*  None below the third place.  */
    Shared<Lootbox> PrepareLootboxForPlace(ILootboxGenerator& generator, int place, bool withMaxPrize) const;

private:
    Handle<IPersonaManager> personaManager_;
};

class CareerCenter : public LogicComponent, public ICareerCenter, public ICareerEventProvider {
public:
    bool IsCareerAvailable() const override;
    std::vector<Shared<const CareerEvent>> AvailableEvents() const override;
    Shared<const CareerEvent> FindEvent(std::string_view id) const override;

private:
    Inject<CareerConfig> careerConfig{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
