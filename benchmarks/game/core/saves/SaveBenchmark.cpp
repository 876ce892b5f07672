/*
 * Times a saved game on its way out and back, and the bare compression and encryption of the same
 * bytes for comparison. Each benchmark makes its RichSavedGame before the timed loop, so making it
 * is not counted. What the first two take beyond the last one is the game's own share.
 */
#include "RichSavedGame.h"
#include "engine/records/Bson.h"
#include "engine/records/Lz4.h"
#include "engine/time/Background.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/storage/LocalSaveWorker.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

void SaveBuiltAndPacked(benchmark::State& state) {
    const RichSavedGame game;
    const ISavePacker& packer = game.Gym().Get<ISavePacker>();
    // The document is built anew in each iteration, so building counts along with packing.
    for (auto _ : state) benchmark::DoNotOptimize(packer.Pack(game.Document()));
    state.SetLabel("wanted: 3 ms");
}
BENCHMARK(SaveBuiltAndPacked)->Unit(benchmark::kMillisecond);

/*  The file becomes the models that the components take.  */
void SaveReadAndParsed(benchmark::State& state) {
    const RichSavedGame game;
    Context& gym = game.Gym();
    for (auto _ : state) {
        const auto read = gym.Get<SavePipeline>().GetSaveModelAsync(&gym.Get<ISaveIoWorker>(SaveOrigin::Local), {});
        ComponentSaves models;
        gym.Get<ISaveParser>().CreateSerializer().Read(read.Result().saveModel.value().components, models);
    }
    state.SetLabel("wanted: 20 ms, with the gym's loading");
}
BENCHMARK(SaveReadAndParsed)->Unit(benchmark::kMillisecond);

void SaveWrittenToDisk(benchmark::State& state) {
    const RichSavedGame game;
    const Bytes packed = PackSave(game.Document());
    auto& device = game.Gym().Get<ISaveIoWorker>(SaveOrigin::Local);
    for (auto _ : state) {
        device.Write({}, packed).Detach();
        // The write is detached, so the loop has to wait here for the background work. Without
        // this the time would cover little more than the request.
        BackgroundWorker::FinishAll();
    }
    state.counters["bytes"] = static_cast<double>(packed.size());
}
BENCHMARK(SaveWrittenToDisk)->Unit(benchmark::kMillisecond)->UseRealTime();

/*  The floor under the first two: what the libraries take for the same bytes.  */
void SaveOnlyLz4AndAes(benchmark::State& state) {
    const RichSavedGame game;
    // Both forms are made before the loop: argument 0 packs bson, argument 1 unpacks packed.
    // Decompress also needs the size of the unpacked bytes, which is taken from bson.
    const Bytes bson = ToBson(game.Document()), packed = Cipher::Encrypt(*Compress(bson), ShippedSaveKey());
    for (auto _ : state)
        benchmark::DoNotOptimize(state.range(0) ? *Decompress(*Cipher::Decrypt(packed, ShippedSaveKey()), bson.size())
                                                : Cipher::Encrypt(*Compress(bson), ShippedSaveKey()));
    state.counters["bytes"] = static_cast<double>(bson.size());
}
BENCHMARK(SaveOnlyLz4AndAes)->ArgName("reading")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}

}
