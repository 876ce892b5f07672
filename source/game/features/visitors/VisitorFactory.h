/*  Makes new visitors, with a look and a name of their own. The first ones of a new game ask for the machines that it
    starts with.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/features/visitors/ITutorialVisitors.h"

namespace Quillfen::Liftora {

class Game;
class IDateTime;
class IPersonManager;
class VisitorQuestsManager;
struct PersonAppearance;

class VisitorFactory : public Object, public IClubVisitors, public ITutorialVisitors {
public:
    /*  The wish to do the first exercise of that kind of machine so many times.  */
    static VisitorQuestObjectiveData PrepareQuestData(int equipId, int number);

    int QuestsCount() const override;
    Task<Handle<PersonVisitor>> CreateClubVisitor(EntranceMode entranceMode, std::string spawnZoneName = {},
                                                  std::vector<VisitorQuestObjectiveData> predefined = {}) override;
    Task<Handle<Person>> CreateTutorialVisitor(std::string spawnZoneName, std::vector<Wish> wishes,
                                               bool haveVisitorCard) override;

private:
    /*  Chosen by chance, among those that nobody in the gym has.  */
    PersonAppearance DrawLook() const;
    bool IsSeen(const PersonAppearance& look) const;

    Inject<IPersonManager> personManager{this};
    Inject<VisitorQuestsManager> visitorQuestsManager{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};
};

}
