/*  Whether the career is open, and its events.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class CareerEvent;

class ICareerCenter {
public:
    virtual ~ICareerCenter() = default;
    virtual bool IsCareerAvailable() const = 0;
};

class ICareerEventProvider {
public:
    virtual ~ICareerEventProvider() = default;
    /*  New objects each time, in the order of the table: compare their ids.  */
    virtual std::vector<Shared<const CareerEvent>> AvailableEvents() const = 0;
    /*  Null for an unknown id.  */
    virtual Shared<const CareerEvent> FindEvent(std::string_view id) const = 0;
};

}
