#pragma once

#include "engine/container/Inject.h"
#include "game/features/visitors/ISkipAllFeature.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IEquipmentManager;
class IPersonManager;
class IPlayerProfileManager;
class ISportClub;
class IWallet;
class PersonVisitor;
namespace Signals {
class SaveRequested;
}

class SkipAllFeature : public Object, public ISkipAllFeature {
public:
    std::optional<Cost> SkipCostForAllVisitors() const override;
    int TotalSkipExpGain() const override;
    int TotalSkipCoinsGain() const override;
    std::vector<int> VisitorsToSkip() const override;
    void SkipAll(const std::vector<int>& ids, int agreedPrice) override;

private:
    std::vector<Handle<PersonVisitor>> Visitors() const;
    /*  Those whose quests the payment finishes. Who is to join the sport club is left as he is when it has no place for
        him.  */
    std::vector<Handle<PersonVisitor>> Eligible() const;
    int SumOverEligible(int (*value)(const PersonVisitor&)) const;
    void CollectAllVisitorRewards();

    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ISportClub> sportClub{this};
    Inject<IWallet> wallet{this};
    Inject<IAnalytics> analytics{this};
    Inject<Signals::SaveRequested> saveRequested{this};
};

}
