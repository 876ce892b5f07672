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
#include "game/services/network/ApiRequest.h"
#include "game/services/network/BootData.h"
#include "game/services/server/Message.h"
#include "game/services/server/ServerRecords.h"
#include "platform/social/AvatarDecoder.h"

namespace Quillfen::Liftora {
namespace {

// Takes a document the whole way round: converted to the latest version, parsed, read into models,
// then written and packed again. Models that came from a damaged input must therefore also survive
// being written. The result of Meta is dropped, as the call is there for the reading it does.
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
    // The guard keeps a refusal here from ending the function, so the second reading gets its
    // turn. There the input is encrypted first, and decryption hands it to the later stages
    // unchanged.
    Guard("the bytes as they are", [&] { ReadSave(UnpackSave(input)); });
    ReadSave(UnpackSave(Cipher::Encrypt(input, ShippedSaveKey())));
}

void ReadDocument(ByteView input) { ReadSave(Json::Parse(TextOf(input))); }

void ReadTable(ByteView input) {
    // The first two readings are guarded, so a table refused as one type is still tried as the
    // next. The last needs no guard, since LLVMFuzzerTestOneInput catches what it throws.
    Guard("exercises", [&] { Table(TextOf(input)).ById<int, Shared<Exercise>>(); });
    Guard("equipment", [&] { Table(TextOf(input)).ById<int, Shared<EstateType>>(); });
    Table(TextOf(input)).Rows<PlayerLevelData>();
}

// Reads the same body as each type in turn, from left to right. Each has its own guard, so a
// refusal by one does not keep the body from the others.
template <class... Answers> void ReadAs(const std::string& body) {
    (Guard("an answer", [&] { ParseResponseData<Answers>(body); }), ...);
}

void ReadAnswer(ByteView input) {
    const std::string body(TextOf(input));
    DecodeAvatar(input);
    CleanName(body);
    ReadAs<Bytes, LoginData, GetProfileResponseData, FriendsApiGetResponseData, PossibleFriendsResponseData,
           LikesResponseData, LeaderboardResponseData, GetSocialStatusResponseData>(body);
    Guard("the boot document", [&] { ParseResponseData<BootData>(body).Judge("1.2"); });
    // The messages are still Json after the answer is parsed, so each is converted here. The first
    // one refused with an exception ends the input.
    for (const Json& message : ParseResponseData<MessagesResponseData>(body).messages)
        MessageJsonConverter::ReadJson(message);
}

// ReadAnswer tries a body as every type, so one text can hold fields of several answers. The
// mutations thus start from names that the parsers look for.
constexpr std::string_view sampleAnswers[] = {
    R"({"versions": {"android": {"minimal": "1.0", "required": "1.1-a"}}, "servers": {"default": "x"}, "message": "m"})",
    R"({"profile_id": "p", "link_saved": "2026-01-01T00:00:00+02:00", "save": "AA==", "likes": 1, "IsLinked": true})",
    R"({"friends": [{"name": "n", "level": 2, "title_network": "Facebook"}], "suggestions": [], "seconds_till_expire": 1.5})",
    R"({"records": [null, {"index": 1, "SocialNetwork": 2}], "myRecord": {"score": 3}, "hasMoreRecords": true})",
    R"({"messages": [{"id": "1", "type": "EquipmentFixed", "equipment_id": 1, "helper_network": "GameCenter"},
        {"id": "2", "type": "NewsMessage", "Message": [{"Text": "t"}], "CurrenciesReward": [{"type": "Coins", "amount": 1}]}]})",
};

/*  Each component of the demo friend's save alone, as of every version: small inputs
    fuzz faster than one large one.  */
std::vector<Json> SampleSaves() {
    std::vector<Json> saves;
    // Each component yields two saves, one at the current version and one at a version that goes
    // round from 17 to 27. The first gets 17 + 17 % 11 = 23, the next 24, and 27 is followed by
    // 17, so eleven components cover the whole round.
    int version = 17;
    for (const auto& [name, component] : Json::ReadFile("content/Saves/savegame_demo.json").Members())
        for (const int each : {Serialization::CurrentVersion, 17 + version++ % 11})
            saves.push_back(Json::Map({{"header", Json::Map({{"serializationVersion", each}})}, {name, component}}));
    return saves;
}

// Tables are cut to their first 600 characters to keep the inputs small. A target without a branch
// of its own gets the samples for documents, which matches the choice in Prepare.
std::vector<Bytes> SamplesFor(std::string_view target) {
    std::vector<Bytes> samples;
    const auto add = [&samples](ByteView bytes) { samples.emplace_back(bytes.begin(), bytes.end()); };
    if (target == "answer") {
        for (const std::string_view answer : sampleAnswers) add(BytesOf(answer));
        add(Image(8, 8).Write());
    } else if (target == "table")
        for (const auto& table : Resources::LoadAll<std::string>("BalanceTables"))
            add(BytesOf(table.asset->substr(0, 600)));
    else
        for (const Json& save : SampleSaves())
            target == "packed" ? add(ChunkStream::Write(ToBson(save))) : add(BytesOf(save.Write()));
    return samples;
}

// Set by Prepare, which libFuzzer reaches through LLVMFuzzerInitialize before the first input.
void (*fuzzed)(ByteView input) = nullptr;

void Prepare(std::string_view target, const FilePath& corpus) {
    Log::SetSink([](Log::Level, const std::string&) {});
    // Neither object is ever deleted, so both serve all inputs and ~Engine, which would write the
    // preferences, does not run. The classes are registered before Configured is made.
    static auto* const engine = new Engine(Engine::Options{});
    static auto* const configured = (Features::RegisterClasses(), new Configured);
    (void)engine;
    configured->Fill(DataTables::Instance());
    fuzzed = target == "packed"   ? ReadPacked
             : target == "table"  ? ReadTable
             : target == "answer" ? ReadAnswer
                                  : ReadDocument;
    // A file is named after the hash of its content, so equal samples share one file, and files
    // already in the folder stay as they are.
    for (const Bytes& sample : SamplesFor(target))
        if (const FilePath file = corpus / ToHex(Cipher::Md5(sample)); !exists(file)) WriteSafely(file, sample);
}

}
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    const char *const target = std::getenv("FUZZ_TARGET"), *const corpus = std::getenv("FUZZ_CORPUS");
    if (!target || !corpus)
        throw std::runtime_error("FUZZ_TARGET (packed, document, table, answer) and FUZZ_CORPUS are needed");
    Quillfen::Liftora::Prepare(target, corpus);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    try {
        Quillfen::Liftora::fuzzed({bytes, size});
    } catch (const std::exception&) {}
    // Stands after the try block so that it also runs for refused inputs. Otherwise what they
    // leave behind would pile up from one input to the next.
    engine::Graveyard::Empty(); // as the end of a frame would
    return 0;
}
