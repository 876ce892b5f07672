/*  What the characters on screen are made of and how they move, from look/people/characters.json. The first entry whose
    key matches a person serves him.  */
#pragma once

#include "engine/motion/AnimationPlan.h"
#include "engine/values/Collections.h"
#include "engine/values/Maths.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/body/PersonAppearance.h"

#include <span>

namespace Quillfen::Liftora {

enum class CharacterTypeKeyMatchType { GenderMatch, TypeNameMatch, FullMatch };

struct CharacterTypeKey {
    CharacterTypeKeyMatchType matchType = CharacterTypeKeyMatchType::GenderMatch;
    PersonAppearance::Gender gender{};
    std::string typeName; /* of the person's own class: "PersonVisitor" */
    static void Describe(RecordType& record);

    bool MatchPerson(const PersonAppearance& appearance, std::string_view personTypeName) const;
};

struct CharacterSetupData {
    std::string name;
    CharacterTypeKey characterTypeKey;
    std::string characterPrefab, portraitPrefab; /* names of templates */
    float exerciseApproachTransitionTime = 0;    /* seconds of the glide to where a machine is mounted */
    /*  A goal too near for a walk, but farther than this, is reached by a glide of that time.  */
    float quickInterpolationDistance = 0, quickInterpolationTime = 0;
    std::vector<std::string> normalWalkNavigationAreas, transferNavigationAreas;
    static void Describe(RecordType& record);
};

/*  These settings are the same for all characters. Turning speeds are degrees a second.  */
struct CharacterActorSettings {
    float rotateToCameraSpeed = 0, interactionRotationSpeed = 0, moveStartRotationSpeed = 0;
    Vector3 selectionPingScale{0};
    float selectionPingTime = 0;
    std::vector<float> movementSpeeds; /* metres a second, by MovementMode */
    static void Describe(RecordType& record);

    float GetMovementSpeed(MovementMode mode) const;
};

/*  An entry with its names looked up.  */
struct RuntimeCharacterSetupData {
    CharacterSetupData csd;
    CharacterActorSettings actorSettings;
    uint32_t normalWalkAreaMask = 0, transferAreaMask = 0;
    Shared<const AnimationPlan> animationPlan;
    Map<std::string, int> animationCategories; /* the value of the animator's "Category" for each */

    /*  Unknown names add nothing.  */
    static uint32_t GetNavigationAreaMask(std::span<const std::string> areas);
};

class CharactersSetupDataSet {
public:
    /*  Throws if the file has no entry.  */
    static CharactersSetupDataSet Load();
    /*  None if no entry serves such a person.  */
    std::shared_ptr<const RuntimeCharacterSetupData> Find(const PersonAppearance& appearance,
                                                          std::string_view typeName) const;

private:
    std::vector<std::shared_ptr<const RuntimeCharacterSetupData>> setups_;
};

}
