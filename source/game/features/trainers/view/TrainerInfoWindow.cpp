/*
 * Fills the trainer window's bound properties and passes a new name on. SetData copies everything
 * from the trainer at once, including a preview of the next level from GetNextUnlockInfo. Rename
 * does not touch the trainer: it dispatches a signal, and whoever listens must store the name.
 */
#include "game/features/trainers/view/TrainerInfoWindow.h"

#include "engine/values/Texts.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/trainers/LogicIdleTrainer.h"
#include "game/features/trainers/LogicTrainers.h"
#include "game/features/trainers/TrainerSignals.h"
#include "game/gym/persons/Person.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

namespace {
/*  The table's last row is only the ceiling.  */
int HighestLevel() { return static_cast<int>(DataTables::Instance().trainerLevels.size()) - 1; }
}

void TrainerInfoWindowViewModel::SetData(const Handle<IPersonTrainerInfo>& trainer) {
    // A null trainer leaves the former content in place.
    if (!trainer) return;
    // The cast is to a reference, so a trainer who is not a Person throws std::bad_cast before any
    // property changes.
    Person& shown = dynamic_cast<Person&>(*trainer);
    trainerInfo_ = trainer;
    name_ = shown.Name();
    nameOfPerson.Set(name_);
    person.Set(&shown);
    level.Set(trainer->Level());
    expTxt.Set(trainer->ExpTxt());
    expProgress.Set(trainer->ExpProgress());
    maxClients.Set(trainer->ClientsMax());
    coinsBonus.Set(Format("{0}%", trainer->CoinsBonus()));
    bestWorkstation.Set(Loc::Get(logicTrainers->GetBestEquipmentForTrainerLevel(trainer->Level()).locNameId));
    idleReward.Set(LogicIdleTrainer::GetMaxReward(*trainer));

    const TrainerUnlockInfo next = GetNextUnlockInfo(trainer->Level());
    nextUnlockSprite.Set(next.sprite);
    nextUnlockText.Set(next.text);
    hasNextLevel.Set(trainer->Level() < HighestLevel());
}

TrainerUnlockInfo TrainerInfoWindowViewModel::GetNextUnlockInfo(int level) {
    // With 11 rows in the table the highest level is 10, and a trainer at 10 stops here.
    if (level >= HighestLevel())
        return {ResourcesProvider::GetIcon("achievement", 1), Loc::Get("TrainerMaxLevelReached")};

    const DataTables& tables = DataTables::Instance();
    // Levels count from 1 and rows from 0: at level 4, row 3 is the current one and row 4 the
    // next.
    const TrainerLevels &current = tables.trainerLevels.at(level - 1), &next = tables.trainerLevels.at(level);
    // Only one gain is named, and the order decides which: if the next level brings both a place
    // and a higher bonus, only the place is shown.
    if (next.clients > current.clients)
        return {ResourcesProvider::GetIcon("common", 6),
                Format("{0} {1}", Loc::Get("TrainerNewMaxClients"), next.clients)};
    if (next.coinsBonus > current.coinsBonus)
        return {ResourcesProvider::GetIcon("achievement", 2),
                Format("{0} {1}%", Loc::Get("TrainerNewCoinsBonus"), next.coinsBonus)};
    for (const auto& [id, type] : tables.estateTypes)
        if (type->trainerLevelRequirement == level + 1)
            return {ResourcesProvider::GetEquipmentIcon(type->locNameId),
                    Format("{0} {1}", Loc::Get("TrainerNewEquipment"), Loc::Get(type->locNameId))};
    return {{}, Loc::Get("TrainerMaxLevel")};
}

void TrainerInfoWindowViewModel::Rename(std::string typed) {
    if (const std::string name(Trimmed(typed)); !name.empty() && name != name_) {
        name_ = name;
        trainerChangedNameSignal->Dispatch(trainerInfo_, name_);
    }
    // Also runs when nothing was dispatched, so a typed " Max " ends up as "Max" in the field even
    // if that was the name before.
    nameOfPerson.Set(name_);
}

}
