/*
 * Loads the character setups and animation categories from two JSON resources and picks the setup
 * that suits a person. Load gathers what all setups share in one record, copies it for each entry,
 * reads the entry into the copy and turns its area names into bit masks. Find then tests the keys
 * in file order. The Describe functions pair the name of each field with its member.
 */
#include "game/gym/persons/body/CharacterSetupData.h"

#include "engine/files/Resources.h"
#include "engine/objects/Layers.h"
#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void CharacterTypeKey::Describe(RecordType& record) {
    record.Field("matchType", &CharacterTypeKey::matchType);
    record.Field("gender", &CharacterTypeKey::gender);
    record.Field("typeName", &CharacterTypeKey::typeName);
}

void CharacterSetupData::Describe(RecordType& record) {
    record.Field("name", &CharacterSetupData::name);
    record.Field("characterTypeKey", &CharacterSetupData::characterTypeKey);
    record.Field("characterPrefab", &CharacterSetupData::characterPrefab);
    record.Field("portraitPrefab", &CharacterSetupData::portraitPrefab);
    record.Field("exerciseApproachTransitionTime", &CharacterSetupData::exerciseApproachTransitionTime);
    record.Field("quickInterpolationDistance", &CharacterSetupData::quickInterpolationDistance);
    record.Field("quickInterpolationTime", &CharacterSetupData::quickInterpolationTime);
    record.Field("normalWalkNavigationAreas", &CharacterSetupData::normalWalkNavigationAreas);
    record.Field("transferNavigationAreas", &CharacterSetupData::transferNavigationAreas);
}

void CharacterActorSettings::Describe(RecordType& record) {
    record.Field("rotateToCameraSpeed", &CharacterActorSettings::rotateToCameraSpeed);
    record.Field("interactionRotationSpeed", &CharacterActorSettings::interactionRotationSpeed);
    record.Field("moveStartRotationSpeed", &CharacterActorSettings::moveStartRotationSpeed);
    record.Field("selectionPingScale", &CharacterActorSettings::selectionPingScale);
    record.Field("selectionPingTime", &CharacterActorSettings::selectionPingTime);
    record.Field("movementSpeeds", &CharacterActorSettings::movementSpeeds);
}

bool CharacterTypeKey::MatchPerson(const PersonAppearance& appearance, std::string_view personTypeName) const {
    // Both comparisons are made first, and the match type decides which of them count. For a male
    // "PersonVisitor" key and a female visitor, GenderMatch and FullMatch fail while TypeNameMatch
    // succeeds.
    const bool hasGender = gender == appearance.gender, hasType = typeName == personTypeName;
    switch (matchType) {
    case CharacterTypeKeyMatchType::GenderMatch: return hasGender;
    case CharacterTypeKeyMatchType::TypeNameMatch: return hasType;
    case CharacterTypeKeyMatchType::FullMatch: return hasGender && hasType;
    }
    // Reached only with a value outside the enumeration; such a key matches nobody.
    return false;
}

float CharacterActorSettings::GetMovementSpeed(MovementMode mode) const {
    // With an empty list the upper bound below would be -1, under the lower one, which std::clamp
    // does not allow.
    if (movementSpeeds.empty()) return 0;
    // The mode serves as index and is clamped to the list, so with two speeds mode 3 reads index
    // 1, the last one.
    return movementSpeeds[size_t(std::clamp(int(mode), 0, int(movementSpeeds.size()) - 1))];
}

uint32_t RuntimeCharacterSetupData::GetNavigationAreaMask(std::span<const std::string> areas) {
    uint32_t mask = 0;
    // Area n sets bit n: areas 0 and 3 give 1 + 8 = 9, and naming one twice changes nothing. The
    // remainder keeps the shift within the 32 bits of the mask.
    for (const std::string& name : areas)
        if (const int area = Layers::FindArea(name); area >= 0) mask |= 1u << (area % 32);
    return mask;
}

CharactersSetupDataSet CharactersSetupDataSet::Load() {
    const Shared<Json> file = Resources::Load<Json>("people/characters"), clips = Resources::Load<Json>("people/clips");
    // A missing file and an empty list fail alike, so a set that is returned has at least one
    // setup.
    if (!file || !clips || (*file)["charactersSetupData"].Size() == 0)
        throw std::runtime_error("Character Manager: No character setup data present.");

    RuntimeCharacterSetupData common{.animationPlan = AnimationPlan::OfCategories((*clips)["categories"])};
    ReadJson((*file)["actorSettings"], common.actorSettings);
    for (const auto& [name, category] : (*clips)["categories"].Members())
        common.animationCategories.Set(name, static_cast<int>(category["value"].Whole()));

    CharactersSetupDataSet set;
    for (const Json& entry : (*file)["charactersSetupData"].Elements()) {
        // Each entry is read into its own copy of the common record, so no value is left over from
        // the entry before.
        const auto setup = std::make_shared<RuntimeCharacterSetupData>(common);
        ReadJson(entry, setup->csd);
        // The masks are built from names that ReadJson has just filled in, so these lines must
        // follow it.
        setup->normalWalkAreaMask = setup->GetNavigationAreaMask(setup->csd.normalWalkNavigationAreas);
        setup->transferAreaMask = setup->GetNavigationAreaMask(setup->csd.transferNavigationAreas);
        set.setups_.push_back(setup);
    }
    return set;
}

std::shared_ptr<const RuntimeCharacterSetupData> CharactersSetupDataSet::Find(const PersonAppearance& appearance,
                                                                              std::string_view typeName) const {
    // Order matters: a GenderMatch entry placed before a FullMatch entry of the same gender hides
    // the later one.
    for (const auto& setup : setups_)
        if (setup->csd.characterTypeKey.MatchPerson(appearance, typeName)) return setup;
    return nullptr;
}

}
