/*
 * Builds club visitors one at a time. The data record is filled in first, with level, current
 * time, look and name; then the person manager receives it along with a callback that turns it
 * into a visitor and hands over his quest data and wishes. Tutorial visitors take the same path
 * with wishes of their own and are marked once they exist. Outside the main game mode a visitor
 * has no quest data, and any wishes passed in are dropped.
 */
#include "game/features/visitors/VisitorFactory.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonManager.h"

namespace Quillfen::Liftora {

namespace {
constexpr int visitorLevel = 100;
/*  The kind of machine that one of the first visitors wants, by his id, unless a lesson has given him his wishes.  */
constexpr std::pair<int, int> predefinedTasks[] = {{3, 5}, {4, 1}, {5, 5},  {6, 1}, {7, 5},
                                                   {8, 5}, {9, 7}, {10, 1}, {11, 7}};

// Reads the id at the moment of the call. The record starts out with InvalidId, so the real id has
// to be in it by now, or neither the quest data nor the table below would match the visitor.
Owned<Person> MakeVisitor(const Shared<PersonVisitorData>& data, std::vector<VisitorQuestObjectiveData> predefined) {
    Owned<PersonVisitor> visitor = Make<PersonVisitor>(data);
    if (!data->visitorQuestData) return visitor;
    data->visitorQuestData->visitorId = data->id;
    // Visitor 9, when he comes without wishes, gets one objective: kind 7, to be done once.
    for (const auto& [id, equipId] : predefinedTasks)
        if (id == data->id && predefined.empty()) predefined = {VisitorFactory::PrepareQuestData(equipId, 1)};
    visitor->predefinedQuestObjectives = std::move(predefined);
    return visitor;
}
}

// The kind must be in the table and have at least one exercise, since the first is taken
// unchecked.
VisitorQuestObjectiveData VisitorFactory::PrepareQuestData(int equipId, int number) {
    VisitorQuestObjectiveData objective;
    objective.type = VisitorQuestType::Exercise;
    objective.exercise = DataTables::Instance().estateTypes[equipId]->exercises[0];
    objective.iterationsGoal = number;
    return objective;
}

PersonAppearance VisitorFactory::DrawLook() const {
    constexpr int mostDraws = 10; // a full gym may have them all
    PersonAppearance look;
    // The first draw is unconditional because an empty look cannot be compared. After ten draws
    // the last look is kept, even if somebody in the gym has it.
    for (int draw = 0; draw == 0 || (draw < mostDraws && IsSeen(look)); ++draw)
        CostumeChanger::RandomizeAppearance(look, PersonAppearance::ViewType::Gym, /*generateHead=*/true,
                                            /*strictViewType=*/false);
    return look;
}

/*  Whoever has the same head and the same shirt is taken for the same person.  */
bool VisitorFactory::IsSeen(const PersonAppearance& look) const {
    for (const auto& [id, person] : personManager->Persons()) {
        const PersonAppearance& other = person->Data().appearance;
        // The comparison below reads two body parts of the other person, so anybody with fewer has
        // to be ruled out first.
        const bool isAlike = other.gender == look.gender && other.race == look.race && other.bodyParts.size() > 1;
        if (isAlike && std::equal(look.bodyParts.begin(), look.bodyParts.begin() + 2, other.bodyParts.begin()))
            return true;
    }
    return false;
}

int VisitorFactory::QuestsCount() const { return visitorQuestsManager->QuestsCount(); }

Task<Handle<PersonVisitor>> VisitorFactory::CreateClubVisitor(EntranceMode entranceMode, std::string spawnZoneName,
                                                              std::vector<VisitorQuestObjectiveData> predefined) {
    const auto data =
        std::make_shared<PersonVisitorData>(Constants::InvalidId, visitorLevel, RoomType::Club, dateTime->UtcNow());
    if (game->IsInMainMode()) data->visitorQuestData = std::make_shared<VisitorQuestData>(Constants::InvalidId);
    data->appearance = DrawLook();
    data->appearance.bodyType = PersonAppearance::BodyType::Fat;
    // Names go by gender, so the look must have been drawn before this.
    data->name = personManager->GenerateRandomName(data->appearance.gender);

    // Holds copies of its own, so it does not depend on the parameters while the coroutine is
    // suspended.
    const IPersonManager::PersonMaker make = [data, predefined] { return MakeVisitor(data, predefined); };
    const Handle<Person> person = co_await personManager->Create(data, make, spawnZoneName, entranceMode);
    // The cast is unchecked and relies on the callback above, which makes nothing but
    // PersonVisitor.
    co_return static_cast<PersonVisitor*>(person.Get());
}

Task<Handle<Person>> VisitorFactory::CreateTutorialVisitor(std::string spawnZoneName, std::vector<Wish> wishes,
                                                           bool haveVisitorCard) {
    std::vector<VisitorQuestObjectiveData> objectives;
    for (const Wish& wish : wishes) objectives.push_back(PrepareQuestData(wish.estateTypeId, wish.iterations));
    const Handle<PersonVisitor> visitor =
        co_await CreateClubVisitor(EntranceMode::ImmediateEntranceFast, spawnZoneName, objectives);
    // The marks are set after the wait because there is no visitor to carry them before it.
    visitor->isKickingForbidden = true;
    visitor->haveVisitorCard = haveVisitorCard;
    co_return visitor;
}

}
