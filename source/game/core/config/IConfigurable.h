/*  Something that the configuration fills, once, as the game starts: the balance tables, and what optional features
    have of their own.

        class CareerConfig : public Object, public IConfigurable {
            GeneralCareerConfig general;
            void Configure(ConfigTypeFiller& config) override { config.Document("career", general); }
        };  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ConfigTypeFiller;

class IConfigurable {
public:
    virtual ~IConfigurable() = default;

    /*  Says which of its members has which key.  */
    virtual void Configure(ConfigTypeFiller& config) = 0;
    /*  All members have what there was for them: links them to each other.  */
    virtual void PostProcess() {}
};

}
