/*  Hands the save that is to be played from whoever has chosen it to the gym that is starting. It also keeps the
    player's own game while a friend's gym is shown, and knows the one that runs.  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/saves/SaveData.h"

namespace Quillfen::Liftora {

class ISaver;

class SaveHolder : public Object {
public:
    /*  A second one before the first was taken is an error.  */
    void SetSave(SaveData save) { pending_.Complete(std::move(save)); }
    /*  Waits until there is one. Each is taken once.  */
    Task<SaveData> RetreiveAsync();

    void MakeSnapshot(SaveData save) { snapshot_ = std::move(save); }
    bool HasSnapshot() const { return snapshot_.has_value(); }
    /*  Makes it the save to be played.  */
    void RestoreSnapshot();

    void SetRunningGame(Handle<ISaver> own) { running_ = own; }
    /*  The player's own game as it stands at this moment, saved or not. None while it is being loaded.  */
    std::optional<SaveData> OwnGame() const;

    /*  Forgets what was to be played, before everything starts anew.  */
    void Clear();

private:
    Completion<SaveData> pending_;
    std::optional<SaveData> snapshot_;
    Handle<ISaver> running_;
};

}
