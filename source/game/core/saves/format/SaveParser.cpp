#include "game/core/saves/format/SaveParser.h"

#include "engine/Log.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/ComponentSaves.h"

namespace Quillfen::Liftora {

namespace {
class MutedLog {
public:
    MutedLog() = default;
    MutedLog(const MutedLog&) = delete;
    ~MutedLog() { Log::SetSink(std::move(before_)); }

private:
    Log::Sink before_ = Log::SetSink([](Log::Level, const std::string&) {});
};
}

SaveModel SaveParser::FromJson(Json document) const {
    constexpr size_t mostComponents = 1000;
    if (!document.IsMap() || document.Size() > mostComponents) throw JsonError("this is no save");
    SaveModel model{{Clock::Current().Utc()}};
    bool hasHeader = false;
    for (auto& [name, value] : document.Members()) {
        if (name != "header") {
            model.components.Set(name, std::move(value));
            continue;
        }
        if (std::exchange(hasHeader, true)) throw JsonError("Duplicate header in save file");
        CreateSerializer().Read(value, model.header, "header");
    }
    CheckComponents(model.components);
    return model;
}

/*  Reads all models once on trial, so that a bad save is known while the backup or the server's copy can still be
    chosen. What is only worth a warning is logged when the gym reads the chosen save.  */
void SaveParser::CheckComponents(const Json& components) const {
    const MutedLog muted;
    ComponentSaves models;
    CreateSerializer().Read(components, models);
}

Json SaveParser::ToJson(const SaveModel& model) const {
    Json document = model.components;
    document.Insert(0, "header", CreateSerializer().Write(model.header));
    return document;
}

Serializer SaveParser::CreateSerializer() const {
    Serializer serializer(Rules::Save);
    serializer.Give<IExerciseProvider>(DataTables::Instance()).Give<IEstateTypeProvider>(DataTables::Instance());
    return serializer;
}

}
