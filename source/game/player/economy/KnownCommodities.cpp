/*
 * Reads resources strictly: an id that CommodityType would quietly turn into Unknown becomes a
 * read error, so the record can keep the original text.
 */
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

namespace {
// A key type of its own makes the map reader use the strict Read for each key; writing stays that
// of CommodityType.
struct KnownCommodity : CommodityType {
    struct AsJson {
        static void Read(const Json& from, KnownCommodity& into, Reading& reading) {
            KnownCommodities::Read(from, into, reading);
        }
        static Json Write(KnownCommodity value, Writing& writing) {
            return CommodityType::AsJson::Write(value, writing);
        }
    };
};
}

void KnownCommodities::Read(const Json& from, CommodityType& into, Reading& reading) {
    reading.Read(from, into);
    // Null passes, since it reads as None.
    if (into == CommodityType::Unknown) Unexpected(from, "a thing that this version knows");
}

void KnownCommodities::Read(const Json& from, Map<CommodityType, int>& into, Reading& reading) {
    Map<KnownCommodity, int> known;
    reading.Read(from, known);
    // Cleared only once the whole map has been read, so a failed read leaves the old contents.
    into.Clear();
    for (const auto& [kind, count] : known) into.Set(kind, count);
}

}
