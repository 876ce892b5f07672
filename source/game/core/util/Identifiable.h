/*  A value together with the number by which tables and saves know it, such as a paint and its id.  */
#pragma once

#include "game/core/framework/Constants.h"

#include <utility>

namespace Quillfen::Liftora {

template <class T> struct Identifiable {
    Identifiable(int id, T thing)
        : id(id)
        , thing(std::move(thing)) {}
    explicit Identifiable(T thing)
        : thing(std::move(thing)) {}

    int id = Constants::InvalidId;
    T thing;
};

}
