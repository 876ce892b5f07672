/*  Turns a saved record back into a person of its kind. Each feature adds its kinds where it registers its classes:

        PersonFactory::AddKind<PersonVisitor, PersonVisitorData>();  */
#pragma once

#include "game/gym/persons/PersonData.h"

#include <stdexcept>
#include <typeindex>

namespace Quillfen::Liftora {

class Person;

class PersonInstantiateException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class PersonFactory {
public:
    /*  The kind serves records of exactly that class.  */
    template <class TPerson, class TData> static void AddKind() {
        AddKind(typeid(TData), {TypeName<TPerson>(), [](const Shared<PersonData>& data) -> Owned<Person> {
                                    return Make<TPerson>(std::static_pointer_cast<TData>(data));
                                }});
    }
    /*  Throws PersonInstantiateException for a record that no kind takes.  */
    static Owned<Person> InstantiateFromData(const Shared<PersonData>& personData);

private:
    struct Kind {
        std::string_view name;
        Owned<Person> (*instantiate)(const Shared<PersonData>&);
    };
    static void AddKind(std::type_index record, Kind kind);
    static Map<std::type_index, Kind>& Kinds();
};

}
