/*
 * Measures what saving and starting cost in files and formats: packing the demo save, writing a
 * save to the disk, and going through all balance tables. The save is loaded before the clock
 * runs, while the tables are loaded anew in each round, since reading them is what is measured.
 */
#include "engine/files/Resources.h"
#include "engine/records/Bson.h"
#include "engine/records/Cipher.h"
#include "engine/records/Csv.h"
#include "engine/records/Lz4.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {
void UseGameFolders() { Resources::SetFolders(Resources::FindFolders({"content", "look"})); }

/*  Each save of a rich gym packs its document, and brings it to the disk.  */
void PackSave(benchmark::State& state) {
    UseGameFolders();
    const auto save = Resources::Load<Json>("Saves/savegame_demo");
    const Bytes key = Cipher::RandomBytes(Cipher::keySize);
    // Compression comes before encryption, because encrypted bytes have no patterns left to
    // compress.
    for (auto _ : state) benchmark::DoNotOptimize(Cipher::Encrypt(*Compress(ToBson(*save)), key));
}
BENCHMARK(PackSave)->Unit(benchmark::kMillisecond);

void WriteSave(benchmark::State& state) {
    const FilePath file = std::filesystem::temp_directory_path() / "gym-benchmark.dat";
    const Bytes save = Cipher::RandomBytes(30'000);
    for (auto _ : state) WriteSafely(file, save);
    std::filesystem::remove(file);
    // WriteSafely may leave a backup beside the file, so both are removed.
    std::filesystem::remove(BackupOf(file));
}
BENCHMARK(WriteSave)->Unit(benchmark::kMillisecond);

/*  Each start reads every table and text of the game.  */
void ReadAllTables(benchmark::State& state) {
    UseGameFolders();
    for (auto _ : state) {
        size_t cells = 0;
        for (const auto& [name, text] : Resources::LoadAll<std::string>("BalanceTables")) {
            // The first character tells JSON from CSV, as the folder holds both.
            if (text->starts_with('{') || text->starts_with('[')) {
                cells += Json::Parse(*text).Size();
                continue;
            }
            // These two are running text and not tables, so they are loaded but not split into
            // cells.
            if (name == "terms_of_use" || name == "privacy_policy") continue;
            for (Csv table(*text); table.Next();) cells += table.Cells().size();
        }
        benchmark::DoNotOptimize(cells);
    }
}
BENCHMARK(ReadAllTables)->Unit(benchmark::kMillisecond);
}
