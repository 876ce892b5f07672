/*  Builds somebody's mesh from a look: the bare skin that no cloth covers, then face, hair and clothes. It takes a few
    tenths of a millisecond; People keeps what was built.  */
#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/drawing/people/HumanoidBody.h"
#include "engine/drawing/people/Wardrobe.h"

namespace engine {

class BodyBuilder {
public:
    enum class Detail : uint8_t {
        Plain,
        Fine,     /* for those who are near */
        Portrait, /* a face may fill the screen */
    };

    /*  All three must outlive the builder.  */
    BodyBuilder(const Skeleton& skeleton, const HumanoidBody& body, const Wardrobe& wardrobe)
        : skeleton_(skeleton)
        , body_(body)
        , wardrobe_(wardrobe) {}

    SkinnedMesh Build(const HumanoidLook& look, Detail detail = Detail::Plain) const;

private:
    const Skeleton& skeleton_;
    const HumanoidBody& body_;
    const Wardrobe& wardrobe_;
};

}
