/*  Reads the things of a save that must not lose them: one that only another version of the game knows cannot be read
    here, and so stays with the record that keeps its unread parts.

        record.Field("resources", &StorageSaveModel::resources).As<KnownCommodities>();
        record.Keep(&StorageSaveModel::unread);  */
#pragma once

#include "engine/values/Collections.h"
#include "game/player/economy/CommodityType.h"

namespace Quillfen::Liftora {

struct KnownCommodities {
    static void Read(const Json& from, CommodityType& into, Reading& reading);
    static void Read(const Json& from, Map<CommodityType, int>& into, Reading& reading);
    static Json Write(const auto& value, Writing& writing) { return writing.Write(value); }
};

}
