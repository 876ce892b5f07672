/*
 * Runs the scene of a race. SetupLevel picks the level and must come before SetupParticipant,
 * which dresses the runner and that level's bots. PlayMiniGame hands out a task for the final
 * place; the race starts by itself in auto play, on a tap, or when the tutorial ends. Three state
 * machines share the work: one for the runner, one for the thumb and one that leads the game.
 * OnGameComplete finishes the task and with it the music loop.
 */
#include "game/features/career/race/MiniGameView.h"

#include "engine/interface/widgets/Icon.h"
#include "engine/sound/SoundClip.h"
#include "engine/statemachine/MachineFiles.h"
#include "engine/statemachine/StateMachine.h"
#include "game/core/audio/Music.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/race/Race.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/services/network/Player.h"
#include "game/services/social/AvatarLoader.h"

namespace Quillfen::Liftora {

void BotOverheadIndicator::SetAvatar(std::string picture) {
    if (!picture.empty()) avatar()->SetIcon(std::move(picture));
}

// The machines sit on the same object, so each is kept by its own handle to send it the right
// messages.
void MiniGameView::OnWake() {
    const auto run = [this](const std::string& file) {
        StateMachine& machine = GetObject().Add<StateMachine>();
        machine.Run(file, ReadMachine(file));
        return &machine;
    };
    runnerMachine_ = run(playerCharacterRoot());
    thumbMachine_ = run(playerMGCharacter());
    masterMachine_ = run(gameMaster());
}

void MiniGameView::OnUpdate() {
    // A scene that nobody has set up by its third update unloads itself. The test for equality
    // makes that happen once, although the count goes on.
    if (!host_ && ++framesWithoutHost_ == 3) World::Current().Unload(GetObject().GetScene()->Name());
}

void MiniGameView::SetupLevel(std::string_view levelId, Object& host) {
    host_ = &host;
    // The first level with a matching id is taken, and only that one is switched on.
    for (MiniGameLevel* level : GetObject().GetAllBelow<MiniGameLevel>(Among::All))
        if (!chosenLevel_ && level->id() == levelId) chosenLevel_ = level;
    if (!chosenLevel_) throw std::invalid_argument(Format("the scene has no level \"{0}\"", levelId));
    chosenLevel_->GetObject().SetActive(true);
    GetObject().Get<Race>()->SetUp(levelId, chosenLevel_->GetObject(), player(), chosenLevel_->bots());
}

void MiniGameView::SetupParticipant(const PersonView& talent, bool autoPlay) {
    autoPlay_ = autoPlay;
    runnerMachine_->Set("IsBot", autoPlay);
    GetObject().Get<Race>()->runsAlone.Set(autoPlay);
    player()->Customize(talent.Setup(), talent.Appearance());

    std::vector<Shared<Player>> strangers = friendsManager->Friends();
    std::erase_if(strangers, [](const Shared<Player>& each) { return each->type != PlayerType::Stranger; });
    Shuffle(strangers);
    // Makes the list exactly as long as the row of bots: surplus strangers are cut, missing ones
    // become null. With 3 bots and 1 stranger, two bots have no player behind them.
    strangers.resize(chosenLevel_->bots().size());
    for (size_t at = 0; at < strangers.size(); ++at) {
        // The bots use the talent's setup, so their looks are drawn with his view type and gender.
        PersonAppearance look =
            PersonaSpawner::GenerateRandomAppearance(talent.Appearance().viewType, talent.Appearance().gender);
        // Each rival wears the colours of another club, so that the own runner is found at a glance.
        CostumeChanger::UpdateToClubCostume(look, static_cast<SportsmanType>(at + 1));
        CharacterBodyController& bot = *chosenLevel_->bots()[at];
        bot.Customize(talent.Setup(), look);
        // Detached, so the race does not wait for pictures to load.
        SetUpBotIcon(bot.GetObject().Parent(), strangers[at]).Detach();
    }
}

Task<> MiniGameView::SetUpBotIcon(Handle<SceneObject> bot, Shared<Player> stranger) {
    // The indicator is made before the check for a stranger, so a bot without one has it as well.
    const Handle indicator = World::Copy(*botIndicator(), bot.Get()).GetBelow<BotOverheadIndicator>(Among::All);
    if (!stranger) co_return; // the default picture stays
    std::string picture = co_await avatarLoader->GetAvatarAsync(stranger->socialNetwork, stranger->networkId);
    indicator->SetAvatar(std::move(picture));
}

void MiniGameView::SetupParameters(const Map<ExerciseType, float>& suitabilities) {
    masterMachine_->Set("CharStatArms", suitabilities[ExerciseType::Arms]);
    masterMachine_->Set("CharStatCardio", suitabilities[ExerciseType::Cardio]);
    masterMachine_->Set("CharStatLegs", suitabilities[ExerciseType::Legs]);
    // The machine knows the torso value as "CharStatPress"; the two names must stay paired.
    masterMachine_->Set("CharStatPress", suitabilities[ExerciseType::Torso]);
}

void MiniGameView::PlayMusic(Music& music) {
    if (clips().empty()) return;
    // The counter moves on before it is used: with 3 clips, going from 2 to 3 picks index 0. If
    // that clip is null, nothing plays.
    if (const Shared<SoundClip>& clip = clips()[++soundOrder_ % clips().size()]) StartRoutine(Repeat(&music, clip));
}

Routine MiniGameView::Repeat(Handle<Music> music, Shared<SoundClip> clip) {
    // The end of the race is noticed only between two plays, so a clip that has begun is not
    // stopped here.
    for (; music && !place_.IsDone(); co_await GameSeconds(clip->Length())) music->Play(clip);
}

Task<int> MiniGameView::PlayMiniGame() {
    if (autoPlay_ && !tutorial()->IsActive()) StartGame();
    return place_.GetTask();
}

void MiniGameView::StartGame() {
    // Tap, auto play and the end of the tutorial can all arrive here; only the first sends the
    // start signal.
    if (std::exchange(hasStarted_, true)) return;
    helpButton()->SetActive(false);
    masterMachine_->Send("READYSETGO");
}

void MiniGameView::TapHandler() {
    // Taps during the tutorial do nothing. Afterwards the first tap both starts the race and
    // counts as a tap for the thumb, unless the race plays itself.
    if (tutorial()->IsActive()) return;
    StartGame();
    if (!autoPlay_) thumbMachine_->Send("TAP");
}

void MiniGameView::StartAfterTutorial() { tutorial()->SetActive(true); }

void MiniGameView::CompleteTutorial() {
    tutorial()->SetActive(false);
    StartGame();
}

/*  A race that has been paid for is run to its end.  */
bool MiniGameView::OnBackKey() {
    // Back closes an open tutorial and so starts the race.
    if (tutorial()->IsActive()) CompleteTutorial();
    return true;
}

void MiniGameView::OnGameComplete(int place) {
    Debug::Log("Game complete on {0} place", place);
    // This is the value that the caller of PlayMiniGame is waiting for.
    place_.TryComplete(place);
}

}
