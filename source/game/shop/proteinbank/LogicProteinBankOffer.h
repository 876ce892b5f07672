/*  What is saved of the piggy bank: its state, its points, and a copy of the template that runs, so that a change of
    the configuration never alters an offer under way.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/shop/proteinbank/ProteinBankOfferConfig.h"

namespace Quillfen::Liftora {

namespace Signals {
class OnEventStarted;
}

/*  Saves hold the numbers.  */
enum class ProteinBankOfferState {
    FirstEverLaunch,
    New,        /* chosen, and not seen yet */
    InProgress, /* the only one in which actions count */
    Finished,
    ReadyForNew,
    LastChance, /* its time is over, and it can still be claimed */
    Disabled,
};

struct ProteinBankOfferSaveData {
    int number = 0; /* how many banks he has had before this one */
    int currentCurrencyAmount = 0;
    DateTime offerEndTime;              /* the least date: not set */
    std::vector<int> reachedMilestones; /* those that have been reported */
    ProteinBankOfferState offerState = ProteinBankOfferState::FirstEverLaunch;
    /*  When a template may run again; the least date: never.  */
    Map<std::string, DateTime> templatesCooldownAfterCompletion;
    std::optional<std::string> id;
    static void Describe(RecordType& record);
};

struct ProteinBankOfferSaveModel {
    static constexpr std::string_view SaveComponent = "ProteinBankOffer";
    ProteinBankOfferSaveData saveData;
    ProteinBankOfferTemplate offerTemplate;
    static void Describe(RecordType& record);
};

class LogicProteinBankOffer : public LogicComponent, public IPersistentOf<ProteinBankOfferSaveModel> {
public:
    ProteinBankOfferSaveModel data;

    const ProteinBankOfferTemplate& Template() const { return data.offerTemplate; }
    std::string TemplateId() const { return data.saveData.id.value_or(""); }
    Map<std::string, DateTime>& Cooldowns() { return data.saveData.templatesCooldownAfterCompletion; }
    ProteinBankOfferState State() const { return data.saveData.offerState; }
    void SetState(ProteinBankOfferState state);
    void Save() { ScheduleSave(ScheduledSaveType::SaveOnThisFrame); }

    /*  From now on actions count.  */
    void PlayerSeenOffer();
    /*  Makes room for the next bank. The state and the cooldowns stay.  */
    void ResetSaveData();

    void InitDefaultData() override { data = {}; }
    ProteinBankOfferSaveModel Serialize() override { return data; }
    bool Deserialize(ProteinBankOfferSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    Inject<Signals::OnEventStarted> onEventStarted{this};
};

}
