/*  Shows the trainers: their list, the card of the selected one and the icons over their heads. A tap on one who finds
    no machine leads to the piece that would help, or to the shop.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/trainers/LogicTrainers.h"
#include "game/ui/overhead/ActionIcon.h"

namespace Quillfen::Liftora {

class CharacterPortrait;
class Equipment;
class Game;
class HUDTrainerPanel;
class IModalDialog;
class IPersonTrainerInfo;
class TrainersViewItem;
enum class PersonState;
namespace Signals {
class SelectPersonSignal;
class TrainerChangedNameSignal;
}

class PresentationTrainers : public BasePresenterOf<ITrainersView, LogicTrainers>, public ITrainersView {
public:
    void OnXpUpdate(PersonTrainer& trainer, int xp) override;

private:
    void Subscribe(LogicTrainers&) override;
    void WireInterface();

    // The list.
    void UpdateTrainersView();
    void FillTrainerRow(TrainersViewItem& row, PersonTrainer& trainer, size_t idx);
    Task<> ShowPortrait(TrainersViewItem& row, int idx);
    void Hire();
    void Assign(size_t trainerIdx);
    void UpdateTrainerInfoView(PersonTrainer& trainer);

    // The card.
    void UpdateTrainerPanelInfo();
    void OnNameChanged(Handle<IPersonTrainerInfo> trainer, std::string newName);
    void OnCharacterLevelUpEvent(Person& person, int);

    // The icons.
    void OnCharacterStateChangedEvent(Person& person, PersonState, PersonState);
    /*  Does it in the next frame, after the presenter of all persons has taken the old icon away.  */
    void UpdateIconSoon(Person& person);
    void UpdateIcon(PersonTrainer& trainer);
    void SetOverheadUIXP(PersonTrainer& trainer, int xp);

    void TryResolveRefusedState(const PersonTrainer& trainer);
    /*  Both tell whether they have found something.  */
    bool FocusOnPieceFor(const PersonTrainerClient& client);
    bool ProposePieceFor(const PersonTrainerClient& client);
    Task<> ConfirmBuyEquip(Handle<const EstateType> type);

    Setting<OverheadIconPrefab> refusedIconPrefab{this, "refusedIconPrefab"};
    Setting<OverheadIconPrefab> levelUpIconPrefab{this, "levelUpIconPrefab"};
    Setting<OverheadIconPrefab> experienceIconPrefab{this, "experienceIconPrefab"};

    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IModalDialog> modalDialog{this};
    Inject<Signals::TrainerChangedNameSignal> trainerChangedNameSignal{this};
    Inject<Signals::SelectPersonSignal> selectPersonSignal{this};

    Map<int, Handle<CharacterPortrait>> portraits_; /* by the place in the list */
};

}
