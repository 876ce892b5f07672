/*
 * Keeps one list of model types by component name for the whole program, and uses it to carry
 * models between a save and the running components. A component is matched to its entry by the
 * kind of its model, and that entry gives the name under which it is looked up or written.
 */
#include "game/core/saves/SaveInjector.h"

#include "game/core/framework/Debug.h"
#include "game/core/saves/IPersistentOf.h"

namespace Quillfen::Liftora {

namespace {
struct RegisteredModel {
    std::string_view componentName;
    const ObjectType* type;
};

std::vector<RegisteredModel>& RegisteredModels() {
    // Built on the first call, so the list exists whenever a registration comes.
    static std::vector<RegisteredModel> models;
    return models;
}

const RegisteredModel& ModelOf(IPersistent& persistent) {
    if (const auto* const component = dynamic_cast<ISaveComponent*>(&persistent))
        for (const RegisteredModel& model : RegisteredModels())
            if (*model.type->kind == component->ModelType()) return model;
    throw std::logic_error(Format("No save injector found for type {0} - probably, you forget to register type "
                                  "(SaveInjector::Register<Model>() in its feature's registerClasses)",
                                  ClassName(persistent)));
}
}

void SaveInjector::Register(std::string_view componentName, const ObjectType& model) {
    const ObjectType* const known = FindModel(componentName);
    if (!known)
        RegisteredModels().push_back({componentName, &model});
    else if (*known->kind != *model.kind)
        Debug::LogError("trying to add duplicate injector, ignoring: {0}", componentName);
}

const ObjectType* SaveInjector::FindModel(std::string_view componentName) {
    const auto found = std::ranges::find(RegisteredModels(), componentName, &RegisteredModel::componentName);
    return found == RegisteredModels().end() ? nullptr : found->type;
}

bool SaveInjector::TryInjectSaves(const ComponentSaves& saves, IPersistent& persistent) const {
    const ComponentSave* const save = saves.Find(ComponentName(persistent));
    // The cast cannot fail here: `ComponentName` has already thrown for anything that is not an
    // `ISaveComponent`.
    return save && dynamic_cast<ISaveComponent&>(persistent).TryInject(save->model.get());
}

ComponentSave SaveInjector::GetSave(IPersistent& persistent) const {
    const RegisteredModel& model = ModelOf(persistent);
    return {std::string(model.componentName), model.type, dynamic_cast<ISaveComponent&>(persistent).ExtractSave(), {}};
}

std::string_view SaveInjector::ComponentName(IPersistent& persistent) const {
    return ModelOf(persistent).componentName;
}

}
