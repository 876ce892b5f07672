/*  Marks a tutorial during which the bar makes apple juice only, and its orders and trees are skipped for nothing.  */
#pragma once

namespace Quillfen::Liftora {

class ITutorialThatModifiesAvailableJuices {
public:
    virtual ~ITutorialThatModifiesAvailableJuices() = default;
};

}
