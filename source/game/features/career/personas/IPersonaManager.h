/*  The personas of the gym, in the order in which they came.  */
#pragma once

#include "game/features/career/personas/Persona.h"

#include <vector>

namespace Quillfen::Liftora {

class IPersonaManager {
public:
    virtual ~IPersonaManager() = default;

    virtual void RegisterPerson(PersonView& view) = 0;
    /*  Null for a role that no persona has.  */
    virtual PersonView* GetView(const PersonaType& type) const = 0;
    virtual std::vector<PersonaType*> Roles() const = 0;

    template <class T> std::vector<T*> GetAll() const {
        std::vector<T*> found;
        for (PersonaType* role : Roles())
            if (T* const wanted = dynamic_cast<T*>(role)) found.push_back(wanted);
        return found;
    }
};

}
