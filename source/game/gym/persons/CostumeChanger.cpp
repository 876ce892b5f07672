/*
 * Fills in a person's looks from the costume tables and the file of known faces. A random
 * appearance settles the body first and then draws clothes that fit it; the other methods change
 * parts of an appearance that exists. All of them rely on one layout of bodyParts: head, torso,
 * legs, with a mesh for the head and textures for the clothes.
 */
#include "game/gym/persons/CostumeChanger.h"

#include "engine/drawing/people/HumanoidLook.h"
#include "engine/files/Resources.h"
#include "engine/records/Convert.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

// Everything earlier is wiped. Gender and race must be set before the costume is drawn, because
// the draw filters by them.
void CostumeChanger::RandomizeAppearance(PersonAppearance& appearance, PersonAppearance::ViewType viewType,
                                         bool generateHead, bool strictViewType) {
    appearance = {};
    appearance.gender = RandomEnumValue<PersonAppearance::Gender>();
    appearance.race = RandomEnumValue<PersonAppearance::Race>();
    appearance.bodyType = RandomEnumValue<PersonAppearance::BodyType>();
    appearance.viewType = viewType;
    RandomizeCostume(appearance, viewType, generateHead, strictViewType);
}

void CostumeChanger::RandomizeCostume(PersonAppearance& appearance, PersonAppearance::ViewType viewType,
                                      bool generateHead, bool strictViewType) {
    using enum PersonAppearance::BodyPart::PartType;
    // Picks among all rows that fit part, gender, race and view. A row for any view type counts
    // only when strictViewType is false. Without a fitting row the result is a default Costume, so
    // its ids are used instead of failing.
    const auto draw = [&](PersonAppearance::BodyPart::PartType part) {
        std::vector<const Costume*> candidates;
        for (const Costume& costume : DataTables::Instance().costumes) {
            const bool fitsBody =
                costume.gender == appearance.gender && (costume.anyRace || costume.race == appearance.race);
            const bool fitsView = costume.viewType == viewType || (costume.anyViewType && !strictViewType);
            if (costume.partType == part && fitsBody && fitsView) candidates.push_back(&costume);
        }
        return candidates.empty() ? Costume() : *RandomElement(candidates);
    };
    // Read before the list is replaced, or the old head would be lost; 0 when there was none.
    const int oldHead = appearance.bodyParts.empty() ? 0 : appearance.bodyParts.front().meshIdx;
    appearance.bodyParts = {{.meshIdx = generateHead ? draw(Head).meshId : oldHead},
                            {.clothesIdx = draw(Torso).textureId},
                            {.clothesIdx = draw(Legs).textureId}};
}

void CostumeChanger::UpdateToClubCostume(PersonAppearance& appearance, SportsmanType sportsmanType) {
    using enum PersonAppearance::BodyPart::PartType;
    // Keeps the parts that exist and adds missing ones, so the indexing by part below stays in
    // range.
    appearance.bodyParts.resize(3);
    const std::vector<SportCostume>& costumes = DataTables::Instance().sportCostumes;
    for (const auto part : {Torso, Legs}) {
        // The first matching row wins, and race plays no role. Without a match the old clothes
        // stay and an error is logged.
        const auto costume = std::ranges::find_if(costumes, [&](const SportCostume& row) {
            return row.sportsmanType == sportsmanType && row.gender == appearance.gender && row.bodyPart == part;
        });
        if (costume != costumes.end())
            appearance.bodyParts[static_cast<size_t>(part)].clothesIdx = costume->costumeId;
        else
            Debug::LogError(
                "Can't find sport costume for {{sportsmanType={0}; gender={1}; bodyPart={2}}}, skip setting "
                "appearance for this",
                NameOf(sportsmanType), NameOf(appearance.gender), NameOf(part));
    }
}

// Replaces race and head together and leaves gender and clothes alone. Gender is not compared, so
// the caller has to pick a fitting person. An unknown name changes nothing.
void CostumeChanger::GiveFaceOf(PersonAppearance& appearance, const std::string& knownPerson) {
    const Shared<Json> looks = Resources::Load<Json>("people/looks");
    if (!looks || !looks->Has(knownPerson)) return Debug::LogError("[Persons] Nobody is called {0}", knownPerson);
    HumanoidLook look;
    ReadJson((*looks)[knownPerson], look);
    appearance.race = static_cast<PersonAppearance::Race>(look.race);
    appearance.bodyParts.resize(3);
    appearance.bodyParts.front().meshIdx = look.head;
}

}
