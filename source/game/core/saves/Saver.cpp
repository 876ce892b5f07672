#include "game/core/saves/Saver.h"

#include "game/core/framework/Debug.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

Task<> Saver::LoadFromSave(SaveData saveData) {
    const std::vector<Handle<IPersistent>> persistents = logicGuard->Persistents();
    for (const auto& each : persistents) each->OnPreLoad();
    if (saveData.IsInitial()) {
        for (const auto& each : persistents) each->InitDefaultData();
        for (const auto& each : persistents) each->OnLoadSkipped();
        logicGuard->arePersistentsLoaded = true;
        co_return;
    }

    const SaveModel& save = saveData.Result().value();
    loaded_ = save.components;
    ReadComponents();
    Debug::Log("Before OnLoaded persistants");
    for (const auto& each : persistents) each->OnLoaded();
    Debug::Log("After OnLoaded persistants");
    logicGuard->arePersistentsLoaded = true;

    const TimeSpan timeSinceSave = dateTime->UtcNow() - save.header.saveTimestamp;
    for (const auto& each : persistents) co_await each->OnPostLoad(timeSinceSave, dateTime->UtcNow());
}

void Saver::ReadComponents() {
    const Serializer serializer(Rules::Save);
    Reading reading(serializer, "savegame"); // one for all: components refer to each other's records
    for (const Handle<IPersistent>& persistent : logicGuard->Persistents()) {
        auto& component = dynamic_cast<ISaveComponent&>(*persistent);
        const Json* const written = loaded_.Find(component.ComponentName());
        if (written && component.ReadSave(*written, reading)) continue;
        Debug::LogWarning("Could not insert into {0}", component.ComponentName());
        persistent->InitDefaultData();
    }
}

SaveData Saver::CreateSave() {
    const Serializer serializer(Rules::Save);
    Writing writing(serializer);
    SaveModel save{{dateTime->UtcNow()}};
    for (const Handle<IPersistent>& persistent : logicGuard->Persistents()) {
        auto& component = dynamic_cast<ISaveComponent&>(*persistent);
        save.components.Set(component.ComponentName(), component.WriteSave(writing));
    }
    for (const auto& [name, kept] : loaded_.Members())
        if (!save.components.Has(name)) save.components.Set(name, kept);
    return SaveData::Local({std::move(save)});
}

}
