/*  All tables and texts are read and linked in under 60 ms.  */
#include "engine/LogLines.h"
#include "engine/interface/Texts.h"
#include "game/career/CareerConfig.h"
#include "game/configuration/Configured.h"
#include "game/configuration/DataTables.h"
#include "game/economy/StorageDataConfig.h"
#include "game/texts/Loc.h"
#include "game/texts/LocalizationDataProviders.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  From the files to linked tables and words: what the start of the game waits for.  */
void ReadAllTablesAndTexts(benchmark::State& state) {
    const LogLines quiet;
    for (auto _ : state) {
        Configured configured;
        DataTables tables;
        StorageDataConfig storage;
        CareerConfig career;
        WheelOfFortuneConfig wheel;
        for (IConfigurable* const object : std::initializer_list<IConfigurable*>{&tables, &storage, &career, &wheel})
            configured.Fill(*object);
        Loc().Init(DataTablesLocalizationDataProvider());
        benchmark::DoNotOptimize(tables.experienceLevels);
    }
    Texts::SetSource(nullptr);
}
BENCHMARK(ReadAllTablesAndTexts)->Unit(benchmark::kMillisecond);

}

}
