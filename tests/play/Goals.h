/*  Daily quests, ranks and trainers in a playthrough: what a good player does about them on the side. Each chore tells
    whether there was something to do.  */
#pragma once

#include "game/features/achievements/LogicRankAchievements.h"
#include "game/features/achievements/RankAchievementViews.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Chores.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {

inline DailyQuestManager& DailyQuestsOf(Playthrough& play) { return play.Gym().Get<DailyQuestManager>(); }
/*  These take the place of the player's own. Each is a kind, what it is about, and how often; it pays 100 coins.  */
inline void GiveDailyQuests(Playthrough& play, const std::vector<std::tuple<DailyQuestType, int, int>>& kinds) {
    DailyQuestsSaveModel save;
    for (const auto& [type, related, goal] : kinds) {
        DailyQuestData& data = *save.questsData.emplace_back(std::make_shared<DailyQuestData>());
        data.dailyQuestType = type;
        data.relatedId = related;
        data.iterationsGoal = goal;
        data.rewardCoins = 100;
    }
    DailyQuestsOf(play).Clear();
    DailyQuestsOf(play).Deserialize(save);
}

inline LogicRankAchievements& RanksOf(Playthrough& play) { return play.Gym().Get<LogicRankAchievements>(); }

inline void TakeWhatTheBackpackHolds(Playthrough& play) {
    play.WaitToRead("Lootbox.TapToTake", 8);
    play.Wait(0.3);
    play.Picture("backpack-open");
    play.Tap(play.Get("Back"));
    play.Wait(1.5);
}

/*  Begins at the HUD's button, which shows him the headquarters.  */
inline bool OpenAchievements(Playthrough& play) {
    if (!TapIfInReach(play, &GUIRoot::View<AchievementsHudButton>().GetObject(), 1.5)) return false;
    if (!TapIfInReach(play, World::Find("City/Places/Hq"))) return false;
    play.Picture("headquarters");
    return TapIfInReach(play, play.Find("Content/Achievements"));
}

inline bool CollectDailyQuests(Playthrough& play) {
    const auto isWaiting = [](const Handle<DailyQuest>& quest) {
        return quest->IsReadyToClaim() && !quest->IsBackPack();
    };
    if (std::ranges::any_of(DailyQuestsOf(play).Quests(), isWaiting))
        return TapIfInReach(play, play.Find("LeftRail/DailyQuests")) && TapIfInReach(play, play.Find("Quests/Collect"));
    const DailyQuest* const backpack = DailyQuestsOf(play).BackPack();
    if (!backpack || !DailyQuestsOf(play).CanClaimQuest(*backpack) || !TapIfInReach(play, play.Find("Backpack/Hint")))
        return false;
    TakeWhatTheBackpackHolds(play);
    return true;
}

/*  False if none can be collected.  */
inline bool CollectAchievements(Playthrough& play) {
    if (!GUIRoot::View<AchievementsHudButton>().GetObject().IsActiveInScene() || !OpenAchievements(play)) return false;
    const SceneObject& list = GUIRoot::View<RankAchievmentsView>().List().GetObject();
    bool isPaid = false;
    while (TapIfInReach(play, FindInReach(list, "btnClaim"))) isPaid = true;
    return isPaid;
}

}
