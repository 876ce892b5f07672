/*
 * Chooses between the save on the device and the one in the cloud. AutoConflictSolver settles the
 * cases with a clear answer and reports NotSolved when the newer save lacks a purchase or has less
 * progress. ManualConflictSolver shows both saves side by side and waits for a choice; it needs
 * two saves that are not empty, which holds whenever the automatic one has reported NotSolved.
 */
#include "game/core/saves/storage/ConflictSolvers.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/IConflictView.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/IDateTime.h"
#include "game/player/profile/ExpLevel.h"
#include "game/shop/iap/PurchasesSaveModel.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
ConflictSolveResult Solved(const SaveData& save) { return {ConflictSolveStatus::Solved, save}; }

std::optional<SaveMetaInfo> MetaOf(const SaveData& save) {
    return save.IsEmpty() ? std::nullopt : save.Result()->Meta();
}

// Refers into the save, which therefore has to outlive the result.
const Json::Items& PurchasesIn(const SaveModel& save) {
    return save.components[PurchasesSaveModel::SaveComponent]["purchaseHistory"].Elements();
}

/*  The experience that the player will have once this save is loaded.  */
ExpLevel ExperienceOf(const SaveMetaInfo& save) {
    return {save.exp, save.expFract, std::max(save.level, 1), DataTables::Instance().experienceLevels,
            ExpLevel::LevelUp::Automatic};
}
}

// Entries are compared whole, so one that differs in any member counts as lacking. Repeats do not
// matter: a kept A covers A, A. If the other save has no purchases, the answer is true.
bool HasPurchasesOf(const SaveModel& kept, const SaveModel& other) {
    return std::ranges::all_of(PurchasesIn(other),
                               [&](const Json& each) { return std::ranges::count(PurchasesIn(kept), each) > 0; });
}

std::strong_ordering CompareProgress(const SaveMetaInfo& one, const SaveMetaInfo& other) {
    // Experience decides only between equal levels: level 5 with 10 is ahead of level 4 with 900.
    return std::pair(one.level, ExperienceOf(one).Experience()) <=>
           std::pair(other.level, ExperienceOf(other).Experience());
}

ConflictViewData ConflictViewDataOf(const SaveMetaInfo& cloud, const SaveMetaInfo& device, DateTime now) {
    const ExpLevel inCloud = ExperienceOf(cloud), onDevice = ExperienceOf(device);
    return {cloud.level,  std::to_string(inCloud.Experience()),  inCloud.ExpFractF(),  now - cloud.lastSave,
            device.level, std::to_string(onDevice.Experience()), onDevice.ExpFractF(), now - device.lastSave};
}

ConflictSolveResult AutoConflictSolver::Solve(const SaveData& local, const SaveData& remote) const {
    if (local.IsDamaged() && remote.IsDamaged()) {
        Debug::Log("[Saves] Both saves corrupted.");
        return {ConflictSolveStatus::BothCorrupted};
    }
    const std::optional<SaveMetaInfo> device = MetaOf(local), cloud = MetaOf(remote);
    if (!device && !cloud) {
        Debug::Log("[Saves] Both saves empty.");
        return {ConflictSolveStatus::BothEmpty};
    }
    // Exactly one of the two has metadata here, and that one is taken without any comparison.
    if (!device || !cloud) {
        Debug::Log(device ? "[Saves] Remote save is empty." : "[Saves] Local save is empty.");
        return Solved(device ? local : remote);
    }

    Debug::Log("[Saves] Both saves are ok.");
    if (debugSettings && debugSettings->Data().useLocalSave) {
        Debug::LogWarning("[Saves] 'Use Local Save' Flag Set - choosing local");
        return Solved(local);
    }
    // Equal times count in favour of the device.
    const bool isLocalNewer = device->lastSave >= cloud->lastSave;
    const char* const side = isLocalNewer ? "(local)" : "(remote)";
    const SaveData &newer = isLocalNewer ? local : remote, &older = isLocalNewer ? remote : local;
    // Always the newer save measured against the older, so a positive result means that the newer
    // one is ahead, whichever side it is on.
    const auto progress = isLocalNewer ? CompareProgress(*device, *cloud) : CompareProgress(*cloud, *device);
    // Purchases are looked at before progress, so a newer save that lacks one is not taken even if
    // it is further on. At equal progress, newer A against older A, B yields the older save, while
    // newer A against older B is left unsolved.
    if (!HasPurchasesOf(*newer.Result(), *older.Result())) {
        if (progress == 0 && HasPurchasesOf(*older.Result(), *newer.Result())) {
            Debug::Log("[Saves] Exp is the same. Choosing the one with all purchases");
            return Solved(older);
        }
        Debug::Log("[Saves] Solver cannot solve conflict automatically: most recent save lacks a purchase.");
        return {ConflictSolveStatus::NotSolved};
    }
    if (progress == 0) {
        Debug::Log("[Saves] Exp is the same. Choosing most recent {0}", side);
    } else if (progress > 0) {
        Debug::Log("[Saves] Choosing the better progression {0}", side);
    } else {
        Debug::Log("[Saves] Solver cannot solve conflict automatically: most recent save has lower progression.");
        return {ConflictSolveStatus::NotSolved};
    }
    return Solved(newer);
}

// The saves are taken by value because the coroutine still needs them after its wait, when the
// caller's objects may be gone.
Task<SaveData> ManualConflictSolver::Solve(SaveData local, SaveData remote) {
    // Throws if either save is empty, before anything is shown.
    const SaveMetaInfo device = MetaOf(local).value(), cloud = MetaOf(remote).value();
    // Cleared before the view opens, so that the wait below cannot end on the answer to an earlier
    // conflict.
    usesCloud_.Reset();
    conflictView->Show(ConflictViewDataOf(cloud, device, dateTime->UtcNow()),
                       {this, [this] { usesCloud_.Complete(true); }}, {this, [this] { usesCloud_.Complete(false); }});
    const bool usesCloud = co_await usesCloud_;
    co_return usesCloud ? remote : local;
}

}
