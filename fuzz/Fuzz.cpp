/*  libFuzzer targets for what reads files from outside; "./test --long" runs each of them. FUZZ_TARGET names the target
    and FUZZ_CORPUS the folder that gets its first inputs. Refusing an input with an exception is right; a crash, a hang
    or a great amount of memory is a fault.  */
#include "engine/Engine.h"
#include "engine/records/Bson.h"
#include "engine/records/Table.h"
#include "game/app/wiring/Features.h"
#include "game/core/config/Configured.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/ComponentSaves.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/format/ChunkStream.h"
#include "game/core/saves/format/SaveConverter.h"
#include "game/core/saves/format/SaveParser.h"

namespace Quillfen::Liftora {
namespace {

void ReadSave(Json document) {
    const SaveParser parser;
    const SaveModel save = parser.FromJson(SaveConverter().ConvertToLatest(std::move(document)));
    save.Meta();
    ComponentSaves models;
    parser.CreateSerializer().Read(save.components, models);
    PackSave(parser.CreateSerializer().Write(models));
}

/*  Random bytes never get past the cipher, so the input also serves as the chunk stream behind it.  */
void ReadPacked(ByteView input) {
    Guard("the bytes as they are", [&] { ReadSave(UnpackSave(input)); });
    ReadSave(UnpackSave(Cipher::Encrypt(input, ShippedSaveKey())));
}

void ReadDocument(ByteView input) { ReadSave(Json::Parse(TextOf(input))); }

void ReadTable(ByteView input) {
    Guard("exercises", [&] { Table(TextOf(input)).ById<int, Shared<Exercise>>(); });
    Guard("equipment", [&] { Table(TextOf(input)).ById<int, Shared<EstateType>>(); });
    Table(TextOf(input)).Rows<PlayerLevelData>();
}

/*  Each component of the demo friend's save alone, as of every version: small inputs fuzz faster than one large one.  */
std::vector<Json> SampleSaves() {
    std::vector<Json> saves;
    int version = 17;
    for (const auto& [name, component] : Json::ReadFile("content/Saves/savegame_demo.json").Members())
        for (const int each : {Serialization::CurrentVersion, 17 + version++ % 11})
            saves.push_back(Json::Map({{"header", Json::Map({{"serializationVersion", each}})}, {name, component}}));
    return saves;
}

std::vector<Bytes> SamplesFor(std::string_view target) {
    std::vector<Bytes> samples;
    const auto add = [&samples](ByteView bytes) { samples.emplace_back(bytes.begin(), bytes.end()); };
    if (target == "table")
        for (const auto& table : Resources::LoadAll<std::string>("BalanceTables"))
            add(BytesOf(table.asset->substr(0, 600)));
    else
        for (const Json& save : SampleSaves())
            target == "packed" ? add(ChunkStream::Write(ToBson(save))) : add(BytesOf(save.Write()));
    return samples;
}

void (*fuzzed)(ByteView input) = nullptr;

void Prepare(std::string_view target, const FilePath& corpus) {
    Log::SetSink([](Log::Level, const std::string&) {});
    static auto* const engine = new Engine(Engine::Options{});
    static auto* const configured = (Features::RegisterClasses(), new Configured);
    (void)engine;
    configured->Fill(DataTables::Instance());
    fuzzed = target == "packed" ? ReadPacked : target == "table" ? ReadTable : ReadDocument;
    for (const Bytes& sample : SamplesFor(target))
        if (const FilePath file = corpus / ToHex(Cipher::Md5(sample)); !exists(file)) WriteSafely(file, sample);
}

}
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    const char *const target = std::getenv("FUZZ_TARGET"), *const corpus = std::getenv("FUZZ_CORPUS");
    if (!target || !corpus)
        throw std::runtime_error("FUZZ_TARGET (packed, document, table) and FUZZ_CORPUS are needed");
    Quillfen::Liftora::Prepare(target, corpus);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    try {
        Quillfen::Liftora::fuzzed({bytes, size});
    } catch (const std::exception&) {}
    engine::Graveyard::Empty(); // as the end of a frame would
    return 0;
}
