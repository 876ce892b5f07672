/*  A persistent component with the model that it is saved as. The model says under which name it stands in the save,
    and the component's feature registers it:

        struct WalletSaveModel {
            static constexpr std::string_view SaveComponent = "Wallet";
            static void Describe(RecordType& record);
        };
        class Wallet : public LogicComponent, public IPersistentOf<WalletSaveModel> { … };
        void RegisterClasses() { SaveInjector::Register<WalletSaveModel>(); }  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/core/saves/IPersistent.h"

namespace Quillfen::Liftora {

/*  The same without the model's type, for the SaveInjector.  */
class ISaveComponent {
public:
    virtual ~ISaveComponent() = default;

    virtual const std::type_info& ModelType() const = 0;
    virtual std::shared_ptr<void> ExtractSave() = 0;
    virtual bool TryInject(void* model) = 0;
};

template <class Model> class IPersistentOf : public IPersistent, public ISaveComponent {
public:
    virtual Model Serialize() = 0;
    /*  Returns false to refuse the save: the component then gets its default data.  */
    virtual bool Deserialize(Model save) = 0;

private:
    const std::type_info& ModelType() const final { return typeid(Model); }
    std::shared_ptr<void> ExtractSave() final { return std::make_shared<Model>(Serialize()); }
    bool TryInject(void* model) final { return Deserialize(std::move(*static_cast<Model*>(model))); }
};

}
