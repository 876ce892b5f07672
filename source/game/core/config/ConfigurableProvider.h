/*  All that the configuration fills as the game starts: the tables, and what add-ons have of their own.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/config/IConfigurable.h"

#include <vector>

namespace Quillfen::Liftora {

class IConfigurableProvider {
public:
    virtual ~IConfigurableProvider() = default;

    virtual std::vector<Handle<IConfigurable>> Configurables() const = 0;
    virtual void AddObjectToConfigure(Handle<IConfigurable> object) = 0;
};

class ConfigurableProvider : public Object, public IConfigurableProvider {
public:
    ConfigurableProvider();

    std::vector<Handle<IConfigurable>> Configurables() const override { return configurables_; }
    void AddObjectToConfigure(Handle<IConfigurable> object) override { configurables_.push_back(std::move(object)); }

private:
    std::vector<Handle<IConfigurable>> configurables_;
};

}
