/*  All tables and texts are read and linked in under 60 ms.  */
#include "engine/LogLines.h"
#include "engine/interface/Texts.h"
#include "game/core/config/Configured.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/features/career/CareerConfig.h"
#include "game/features/wheeloffortune/WheelOfFortuneConfig.h"
#include "game/player/storage/StorageDataConfig.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  The start of the game waits until the files have become linked tables and words.  */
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
