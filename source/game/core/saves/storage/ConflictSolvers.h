/*  Which game is played when the device and the server both have one. The more recent one wins, unless it has come less
    far: then the player is asked.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/core/saves/SaveData.h"

#include <compare>

namespace Quillfen::Liftora {

class DebugSettings;
class IConflictView;
class IDateTime;
struct ConflictViewData;

/*  What was paid for with real money is not given up without the player's word.  */
bool HasPurchasesOf(const SaveModel& kept, const SaveModel& other);

/*  Whose player has come further. His level and his share of it tell: a total means another thing in each table of
    levels.  */
std::strong_ordering CompareProgress(const SaveMetaInfo& one, const SaveMetaInfo& other);

/*  What the player is shown of two saves between which he chooses.  */
ConflictViewData ConflictViewDataOf(const SaveMetaInfo& cloud, const SaveMetaInfo& device, DateTime now);

enum class ConflictSolveStatus { Solved, NotSolved, BothCorrupted, BothEmpty };

struct ConflictSolveResult {
    ConflictSolveStatus status;
    std::optional<SaveData> result = {}; /* when it is solved */
};

class IAutoConflictSolver {
public:
    virtual ~IAutoConflictSolver() = default;
    virtual ConflictSolveResult Solve(const SaveData& local, const SaveData& remote) const = 0;
};

class IManualConflictSolver {
public:
    virtual ~IManualConflictSolver() = default;
    virtual Task<SaveData> Solve(SaveData local, SaveData remote) = 0;
};

class AutoConflictSolver : public Object, public IAutoConflictSolver {
public:
    ConflictSolveResult Solve(const SaveData& local, const SaveData& remote) const override;

private:
    InjectOptional<DebugSettings> debugSettings{this};
};

/*  Only debug builds use it, to look at another player's account.  */
class RemoteOnlyConflictSolver : public Object, public IAutoConflictSolver {
public:
    ConflictSolveResult Solve(const SaveData&, const SaveData& remote) const override {
        return {ConflictSolveStatus::Solved, remote};
    }
};

class ManualConflictSolver : public Object, public IManualConflictSolver {
public:
    Task<SaveData> Solve(SaveData local, SaveData remote) override;

private:
    Inject<IConflictView> conflictView{this};
    Inject<IDateTime> dateTime{this};
    Completion<bool> usesCloud_;
};

}
