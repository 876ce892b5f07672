/*  The registry of save models, and the bridge between the saver and the typed models of persistent components. A
    feature registers the model of each component that it runs. Every save is tried against the registered models before
    it is chosen, so one that a running component could not read counts as damaged.  */
#pragma once

#include "game/core/saves/ComponentSaves.h"

namespace Quillfen::Liftora {

class IPersistent;

class ISaveInjector {
public:
    virtual ~ISaveInjector() = default;

    /*  Moves the component's model into it. False if the save has none, or if the component refuses it.  */
    virtual bool TryInjectSaves(const ComponentSaves& saves, IPersistent& persistent) const = 0;
    virtual ComponentSave GetSave(IPersistent& persistent) const = 0;
    /*  The name under which the component stands in a save. All three throw if its model was not registered.  */
    virtual std::string_view ComponentName(IPersistent& persistent) const = 0;
};

class SaveInjector : public Object, public ISaveInjector {
public:
    /*  Registering a model again does nothing; another model under the same name is refused with an error line.  */
    template <class Model> static void Register() { Register(Model::SaveComponent, objectType<Model>); }
    /*  Null if no model has that name.  */
    static const ObjectType* FindModel(std::string_view componentName);

    bool TryInjectSaves(const ComponentSaves& saves, IPersistent& persistent) const override;
    ComponentSave GetSave(IPersistent& persistent) const override;
    std::string_view ComponentName(IPersistent& persistent) const override;

private:
    static void Register(std::string_view componentName, const ObjectType& model);
};

}
