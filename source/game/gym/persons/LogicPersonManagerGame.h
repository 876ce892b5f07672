/*  The people of the player's own gym: one of them can be selected, sent to a machine, paid or sent away, and their
    exercises have gone on while the game was closed.  */
#pragma once

#include "game/gym/persons/LogicPersonManager.h"

namespace Quillfen::Liftora {

class IOfflineTrainingProvider;
namespace Signals {
class SelectPersonSignal;
}

class LogicPersonManagerGame : public LogicPersonManagerBase {
public:
    int SelectedCharacterId() const override { return selectedCharacterId_; }
    bool SelectCharacterRequest(int id) override;
    void DeselectCharacterIfSelectedRequest(int id) override;
    void SetCharactersSelectionMode(bool allowSelection, bool deselectCurrent) override;
    bool KickRequest(int id) override;
    bool ClaimQuestRequest(int id) override;

private:
    void PreStart() override;
    void CleanUp() override;
    void Reinit() override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

    void AnnounceSelection(Person* previous, Person* next);
    void OnSelectPerson(Handle<Person> person, bool selected, bool focus);
    void OnEquipmentSelection(Equipment& equipment, bool selected);

    Inject<Signals::SelectPersonSignal> selectPerson{this};
    Inject<IOfflineTrainingProvider> offlineTrainingProvider{this};
    Inject<IEquipmentManager> equipmentManager{this};

    int selectedCharacterId_ = Constants::InvalidId;
    bool characterSelectionEnabled_ = true;
    bool isAnnouncingSelection_ = false; /* listeners cannot start another selection meanwhile */
};

}
