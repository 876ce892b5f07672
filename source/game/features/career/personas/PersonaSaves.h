/*  Personas in the save. What only a role understands is a record of its own, which the serializer of that role makes
    and which applies itself to the respawned persona.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/Signal.h"
#include "engine/records/Unread.h"
#include "game/gym/persons/body/PersonAppearance.h"

#include <functional>
#include <map>

namespace Quillfen::Liftora {

class PersonaType;

struct IApplicableToPersonType {
    virtual ~IApplicableToPersonType() = default;
    virtual void ApplyTo(PersonaType& personaType) const = 0;
    static void Describe(RecordType&) {}
};

class PersonaSaveDataFactory : public Object {
public:
    using Serializer = std::function<Shared<IApplicableToPersonType>(PersonaType&)>;

    void RegisterCreator(std::string typeString, Serializer serializer);
    /*  Null for a role without a serializer; such a persona is not saved.  */
    Shared<IApplicableToPersonType> Create(PersonaType& personaType) const;

private:
    std::map<std::string, Serializer, std::less<>> serializers_;
};

struct PersonaSave {
    PersonAppearance appearance;
    int id = 0;
    std::string name, typeString;
    Shared<IApplicableToPersonType> data;
    static void Describe(RecordType& record);
};

struct PersonasSaveModel {
    static constexpr std::string_view SaveComponent = "Personas";
    std::vector<PersonaSave> personaSaves;
    Unread unread;
    static void Describe(RecordType& record);
};

}
