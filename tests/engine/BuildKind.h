/*  Lets the game take itself for a debug or a release build for as long as this lives, whatever was built.  */
#pragma once

#include "engine/Facts.h"

#include <utility>

namespace engine {

class BuildKind {
public:
    explicit BuildKind(bool isDebug)
        : before_(std::exchange(Facts::Current().isDebugBuild, isDebug)) {}
    ~BuildKind() { Facts::Current().isDebugBuild = before_; }
    BuildKind(const BuildKind&) = delete;

private:
    const bool before_;
};

}
