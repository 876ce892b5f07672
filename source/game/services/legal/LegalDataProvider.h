/*  The privacy policy and the terms of use. The English ones come with the configuration, so they can change without a
    new build; the translations are among the game's texts.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class LegalDataProvider : public Object {
public:
    /*  The number in the first line of the policy; 0 if there is none.  */
    int Version() const;
    std::string PrivacyPolicy() const;
    std::string TermsOfUse() const;

private:
    Computed<std::string> termsOfUse{this, "TermsOfUse", &LegalDataProvider::TermsOfUse};
};

}
