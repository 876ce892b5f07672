/*  Things with a number each, in the order in which they came: persons, machines. It proposes the number for a new one,
    one above the highest in use, so a number that has become free in between stays free:

        const int id = persons.ProposeKey();
        persons.Add(id, context.Create<Visitor>(id));  */
#pragma once

#include "engine/values/Collections.h"
#include "game/Common.h"
#include "game/core/framework/Constants.h"

#include <limits>

namespace Quillfen::Liftora {

template <class T> class AutoKeyIntDictionary : private Map<int, T> {
    using Entries = Map<int, T>;

public:
    using Entries::begin, Entries::end, Entries::Find, Entries::Has, Entries::IsEmpty, Entries::Size;
    using Entries::operator[];

    /*  Throws where the number is taken.  */
    T& Add(int key, T value) {
        if (Has(key)) throw std::invalid_argument(Format("there is a number {0} already", key));
        mostUsed_ = std::max(mostUsed_, key);
        return Entries::Set(key, std::move(value));
    }
    bool Remove(int key) {
        if (!Entries::Remove(key)) return false;
        if (key == mostUsed_) {
            mostUsed_ = Constants::InvalidId;
            for (const auto& [used, value] : *this) mostUsed_ = std::max(mostUsed_, used);
        }
        return true;
    }
    void Clear() {
        Entries::Clear();
        mostUsed_ = Constants::InvalidId;
    }

    /*  It is taken only when something is added under it.  */
    int ProposeKey() const {
        if (mostUsed_ < std::numeric_limits<int>::max()) return mostUsed_ + 1;
        int key = Constants::InvalidId - 1;
        while (Has(key)) --key;
        return key;
    }
    /*  Returns one below the lowest, and never the invalid id. Nothing shipped uses it yet.  */
    int ProposeNegativeKeyAtFirst() const {
        int leastUsed = Constants::InvalidId;
        for (const auto& [used, value] : *this) leastUsed = std::min(leastUsed, used);
        return leastUsed > std::numeric_limits<int>::min() ? leastUsed - 1 : ProposeKey();
    }

private:
    int mostUsed_ = Constants::InvalidId;
};

}
