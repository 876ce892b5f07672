/*
 * Measures how a full gym's records are written to JSON and read back. FullGym stretches the lists
 * of the demo save to a fixed size, and a Serializer with the rules for saves goes through them by
 * the Describe function of each type. Visitor has to be registered before reading, because persons
 * are held by their base type and the file names the real one.
 */
#include "engine/files/Resources.h"
#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"

#include <benchmark/benchmark.h>

#include <stdexcept>

using namespace engine;

/*  The two largest parts of a save, as the demo's gym has them, to a full gym's size.  */
namespace rich {
struct Cell {
    int x = 0, y = 0;
    // Ties each name in the file to a member, for reading and writing alike. Renaming a member is
    // harmless, but another quoted name no longer fits the files.
    static void Describe(RecordType& record) {
        record.Field("x", &Cell::x);
        record.Field("y", &Cell::y);
    }
};
struct Placement {
    Cell position;
    int heading = 0;
    static void Describe(RecordType& record) {
        record.Field("Position", &Placement::position);
        record.Field("Heading", &Placement::heading);
    }
};
enum class State { Idle, Working, BrokenHelpRequested, Broken, NotAvailable, Assembling };

struct Piece {
    int id = -1;
    // Empty means that no kind is given, which is not the same as kind 0.
    std::optional<int> kind;
    Placement placement;
    std::string state = "Idle";
    std::string room = "Unused";
    std::string slot;
    bool editable = true;
    int occupant = -1;
    float assemblyTime = 0;
    DateTime assemblyEnd;
    int health = 80;
    int upgrade = 0;
    static void Describe(RecordType& record) {
        record.Field("id", &Piece::id);
        record.Field("estateType", &Piece::kind);
        record.Field("placement", &Piece::placement);
        // A value equal to the one named here is left out of the file. A piece read without it
        // keeps the member's initial value, so the two have to agree: both are "Idle".
        record.Field("state", &Piece::state).OmitWhen("Idle");
        record.Field("roomName", &Piece::room);
        record.Field("staticEquipmentName", &Piece::slot).OmitWhen();
        record.Field("editable", &Piece::editable).OmitWhen(true);
        record.Field("occupantCharacterId", &Piece::occupant).OmitWhen(-1);
        record.Field("assemblyTotalTime", &Piece::assemblyTime).OmitWhen();
        record.Field("assemblyEndTime", &Piece::assemblyEnd).OmitWhen();
        // Health has no OmitWhen, so it is written even when it is still 80.
        record.Field("health", &Piece::health);
        record.Field("upgradeLevel", &Piece::upgrade).OmitWhen();
    }
};

struct Humanoid {
    // Makes the type polymorphic: without a virtual function the language could not tell at run
    // time that a Shared<Humanoid> holds a Visitor.
    virtual ~Humanoid() = default;
    DateTime exerciseEnd, spawned;
    std::string name, room = "Club", state = "Entering";
    float heading = 0;
    int id = 0, level = 0;
    Cell position;
    static void Describe(RecordType& record) {
        record.Field("exerciseEndTime", &Humanoid::exerciseEnd);
        record.Field("heading", &Humanoid::heading);
        record.Field("id", &Humanoid::id);
        record.Field("level", &Humanoid::level);
        record.Field("name", &Humanoid::name);
        record.Field("position", &Humanoid::position);
        record.Field("roomName", &Humanoid::room);
        record.Field("spawnTime", &Humanoid::spawned);
        record.Field("state", &Humanoid::state);
    }
};
struct Visitor : Humanoid {
    // A visitor has no fields of his own and takes over those of the base.
    static void Describe(RecordType& record) { record.Extend<Humanoid>(); }
};

struct Gym {
    std::vector<Piece> pieces;
    std::vector<Shared<Humanoid>> persons;
    static void Describe(RecordType& record) {
        record.Field("equipmentData", &Gym::pieces);
        record.Field("personsData", &Gym::persons);
    }
};

/*  120 pieces and 44 persons.  */
Json FullGym() {
    Resources::SetFolders(Resources::FindFolders({"content", "look"}));
    const auto demo = Resources::Load<Json>("Saves/savegame_demo");
    if (!demo) throw std::runtime_error("there is no demo save");
    // Goes round the list until there are enough entries: from a list of 50, entry 119 is a repeat
    // of entry 19. The list must not be empty, as the index is taken modulo its size. Repeated
    // entries keep their ids, so ids are not unique in this gym.
    const auto repeated = [](const Json& list, size_t count, const char* type) {
        Json all = Json::List();
        for (size_t i = 0; i < count; ++i) {
            all.Add(list[i % list.Size()]);
            // The demo's own type name gives way to the one registered by the benchmarks; what
            // follows the comma is not part of the registered name.
            if (type) all.Elements().back().Set("$type", type);
        }
        return all;
    };
    return Json::Map({{"equipmentData", repeated((*demo)["Equipment"]["equipmentData"], 120, nullptr)},
                      {"personsData", repeated((*demo)["Characters"]["personsData"], 44, "Rich.Visitor, Liftora")}});
}
}

namespace {
/*  Each save writes a full gym's records, and each start reads them.  */
void WriteGymRecords(benchmark::State& state) {
    SavedTypes::Add<rich::Visitor>("Rich.Visitor");
    const Serializer saves(Rules::Save);
    rich::Gym gym;
    // The gym is filled by reading once, before the clock runs, so the loop measures writing
    // alone.
    saves.Read(rich::FullGym(), gym);
    for (auto _ : state) benchmark::DoNotOptimize(saves.Write(gym));
}
BENCHMARK(WriteGymRecords)->Unit(benchmark::kMillisecond);

void ReadGymRecords(benchmark::State& state) {
    SavedTypes::Add<rich::Visitor>("Rich.Visitor");
    const Serializer saves(Rules::Save);
    const Json file = rich::FullGym();
    for (auto _ : state) {
        // A new gym in each round, so nothing is read into lists that are already filled. Its
        // destruction is part of the time.
        rich::Gym gym;
        saves.Read(file, gym);
        benchmark::DoNotOptimize(gym);
    }
}
BENCHMARK(ReadGymRecords)->Unit(benchmark::kMillisecond);
}
