/*  A persistent component with the model that it is saved as. The model says under which name it stands in the save:

        struct WalletSaveModel {
            static constexpr std::string_view SaveComponent = "Wallet";
            static void Describe(RecordType& record);
        };
        class Wallet : public LogicComponent, public IPersistentOf<WalletSaveModel> { … };  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/core/saves/IPersistent.h"

namespace Quillfen::Liftora {

/*  What the saver sees of it.  */
class ISaveComponent {
public:
    virtual ~ISaveComponent() = default;

    virtual std::string_view ComponentName() const = 0;
    virtual Json WriteSave(Writing& writing) = 0;
    virtual bool ReadSave(const Json& save, Reading& reading) = 0;
};

template <class Model> class IPersistentOf : public IPersistent, public ISaveComponent {
public:
    virtual Model Serialize() = 0;
    /*  False refuses it: the component then gets its default data.  */
    virtual bool Deserialize(Model save) = 0;

private:
    std::string_view ComponentName() const final { return Model::SaveComponent; }
    Json WriteSave(Writing& writing) final { return writing.Write(Serialize()); }
    bool ReadSave(const Json& save, Reading& reading) final {
        Model model;
        reading.Read(save, model);
        return Deserialize(std::move(model));
    }
};

}
