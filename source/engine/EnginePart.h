/*  A part of the engine: there is one while the engine runs, and everybody finds it, as Clock::Current().  */
#pragma once

#include "engine/objects/TypeKey.h"

#include <stdexcept>
#include <string>

namespace engine {

template <class T> class EnginePart {
public:
    EnginePart(const EnginePart&) = delete;
    EnginePart& operator=(const EnginePart&) = delete;

    static bool Exists() { return current_ != nullptr; }
    static T& Current() {
        if (!current_) throw std::logic_error("no engine runs, so there is no " + std::string(TypeName<T>()));
        return *current_;
    }

protected:
    EnginePart() { current_ = static_cast<T*>(this); }
    ~EnginePart() {
        if (current_ == this) current_ = nullptr;
    }

private:
    static inline T* current_ = nullptr;
};

}
